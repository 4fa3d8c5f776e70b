/*
 * Draws the book of tasks: a tab for each kind, its rows, and for daily and weekly tasks the bar
 * of points with chests. UpdataTaskInfo is the centre; opening, choosing a tab and redrawing lead
 * there, and it stores the tab in ITaskMgr, where the rest reads it. A click on a row claims the
 * reward or leads to the task, according to the row's state. The claimed id stays in curId until
 * the server confirms it.
 */
using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

public sealed class TaskView : TaskViewBase
{
    const int ClaimSound = 100620, Clerk = 10202;
    const float FullBar = 100;

    RowPool<DailyActivityView> taskList = null!, dailyList = null!;
    Dictionary<TaskType, Toggle> _tabs = null!;
    SteadyOrder _order = null!;

    /// <summary>The task that was claimed last, and the last that the server has granted.</summary>
    int curId, _granted;

    static DailyTaskMgr Daily => DailyTaskMgr.Instance;
    static TaskType Tab => ITaskMgr.Instance.taskType;
    TaskChest[] boxList => [activeleve20, activeleve40, activeleve60, activeleve80, activeleve100];

    public override void OnCreate()
    {
        (taskList, dailyList, _order) = (new(task_row), new(taskitem), new(this));
        _tabs = new()
        {
            [TaskType.Main] = main_tog, [TaskType.Branch] = branch_tog, [TaskType.Achievement] = achievement_tog,
            [TaskType.Daily] = dailytask_tog, [TaskType.Week] = weektask_tog,
        };
        // Choosing a toggle draws its tab. UpdataTaskInfo in turn sets the toggle silently, so
        // that the two do not call each other.
        foreach (var (tab, toggle) in _tabs) toggle.WhenChosen(() => UpdataTaskInfo(tab));
        figure_obj.Get<FigureStand>()!.Show(Cast.Find(Clerk));
    }

    public override void Redraw()
    {
        OpenDaily();
        UpdataTaskInfo(Tab);
    }

    public void OpenDaily() => dailytask_tog.Node.Active = weektask_tog.Node.Active = ITaskMgr.IsDailyOpen;

    public void UpdataTaskInfo(TaskType tab)
    {
        // Must come before the new tab is stored, since Tab reads that same value. A redraw of the
        // same tab keeps the player's place in the list.
        if (tab != Tab) task_sr.Share = daily_sr.Share = new(0, 1);
        ITaskMgr.Instance.taskType = tab;
        (task_obj.Active, dailytask_obj.Active) = (tab < TaskType.Daily, tab >= TaskType.Daily);
        if (tab < TaskType.Daily) ShowTasks(tab);
        else UpdateDailyTask(tab);
        _tabs[tab].SetSilently(true);
        advice_txt.Text = TaskTexts.Advice(tab, TaskModule.HasAward(tab));
    }

    /// <summary>
    /// The event brings no id, so the confirmation is taken to be for the task in curId.
    /// </summary>
    public void DailyGetAward() => Daily.UpdateState(curId);

    void ShowTasks(TaskType tab)
    {
        var tasks = ITaskMgr.Instance.dicTaskList.GetValueOrDefault(tab)?.Sorted ?? [];
        taskList.Show(InOrder(tasks.Where(task => task.Row.IsShownAt(Role.Instance.Level)), tab), (row, task) =>
            row.SetTask(task, () => ForwardOrGet(row, task, () => TaskWays.ForwardUI(task.Row))), task => task.Id);
    }

    /// <summary>Rows stay where they are, but after each claim the next one stands first: there the player's hand is.</summary>
    T[] InOrder<T>(IEnumerable<T> tasks, TaskType tab) where T : TaskEntry
    {
        // While the claimed task is still Claimable in this list, the claim is pending and the old
        // value stays. Once it is claimed or absent, _granted takes its id, which changes the key
        // given to SteadyOrder and lets the rows be sorted anew. After a claim of task 12 the key
        // thus becomes (tab, 12).
        if (!tasks.Any(task => task.Id == curId && task.State == TaskState.Claimable)) _granted = curId;
        return _order.Of(tasks, task => task.Id, (tab, _granted));
    }

    void UpdateDailyTask(TaskType period)
    {
        Daily.dailyType = DailyTaskMgr.ListOf(period);
        var tasks = (Daily.TasksOf(period)?.Sorted ?? []).Where(task => task.Row.IsShownAt(Role.Instance.Level));
        dailyList.Show(InOrder(tasks, period), (row, task) =>
            row.SetTask(task, () => ForwardOrGet(row, task, () => TaskWays.ForwardUI(task.Row))), task => task.Id);
        none_txt.Node.Active = !dailyList.Rows.Any();
        int enoughFrom = DailyTaskMgr.EnoughFrom(period);
        // If the tasks in the table never give enough points, EnoughFrom returns 0 and the hint
        // stays hidden.
        more_txt.Node.Active = Role.Instance.Level < enoughFrom;
        more_txt.Text = $"任務會隨等級增加，主公 {enoughFrom} 級起足夠開滿五個寶箱。";
        AwardBar(period);
        InitBox();
    }

    void AwardBar(TaskType period)
    {
        int point = Daily.PointsOf(period);
        (active_txt.Text, fill_img.Share) = ($"{point}", Math.Min(point / FullBar, 1));
        period_txt.Text = period == TaskType.Daily ? "今日活躍" : "本週活躍";
    }

    void InitBox()
    {
        // Pairs slots and chests by position, so the table's order decides which chest stands
        // where; Zip stops at the shorter of the two. Tab must already be the new one.
        foreach (var (slot, chest) in boxList.Zip(Daily.ChestsOf(Tab))) slot.UpdataBox(chest, () => SendBox(chest.Id));
    }

    void SendBox(int id)
    {
        TaskModule.GetSiongleton().OpenChest(id);
        // OpenChest has already marked the chest as claimed, so this redraw shows it opened
        // without waiting for an answer.
        InitBox();
    }

    void ForwardOrGet(DailyActivityView row, TaskEntry task, Action forward)
    {
        // Asks the row, not the task: ClickAward may mark only the row as claimed, and a second
        // click then does nothing.
        if (row.State == TaskState.Claimable) ClickAward(row, task.Id);
        else if (row.State == TaskState.InProgress) forward();
    }

    void ClickAward(DailyActivityView row, int id)
    {
        SoundMgr.Instance.PlaySound(ClaimSound);
        // Set before the claim is sent, because DailyGetAward and InOrder both look for this id.
        curId = id;
        // Until the next list says how it stands.
        if (Tab < TaskType.Daily) row.State = TaskState.Claimed;
        TaskModule.GetSiongleton().Claim(Tab, id);
    }
}
