/*
 * Carries task messages between the server and the two task managers. Incoming lists replace what
 * ITaskMgr and DailyTaskMgr hold, while confirmations of claims go out as events to the screen.
 * Claims and chest openings leave from here, each with a change to DailyTaskMgr that its later
 * answers rely on. It also answers which tabs have a red dot and which tab still gives an item.
 */
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>The messages about tasks, and their red dots.</summary>
public sealed class TaskModule : ModuleBase<TaskModule>
{
    protected override void Register()
    {
        On<taskList>(MsgId.SCMD_TASK_SYNC, OnTask);
        On<DailyTaskMsg>(MsgId.SCMD_DAILY_SYNC, OnDaily);
        RegistEvent(MsgId.SCMD_TASK_GETAWAERD, OnTaskAward);
        RegistEvent(MsgId.SCMD_DAILY_GETAWAERD, GetAward);
    }

    protected override void Connect()
    {
        // tab[0] is the task type that ITaskNotify stored with the dot.
        Dot(NotifyCheckType.Task, tab => HasAward((TaskType)tab[0]));
        ItemWays.Supply(UIID.Task, new(
            way => TabWith(way) != TaskType.None ? "" : "現有任務裡沒有", way => TaskCtrl.Open(TabWith(way))));
    }

    /// <summary>Where a task or a chest still gives an item, among the tabs for which the way stands.</summary>
    static TaskType TabWith(Way way)
    {
        TaskType[] tabs = (TaskType)way.Parameter == TaskType.Daily
            ? [TaskType.Daily, TaskType.Week] : [TaskType.Main, TaskType.Branch, TaskType.Achievement];
        // When no tab fits, Array.Find gives the default of the enum. Connect compares that with
        // TaskType.None, so None must keep the value zero.
        return Array.Find(tabs, tab => AwardsOf(tab).Any(gift => gift.item == way.Item));
    }

    /// <summary>What can still be earned on a tab.</summary>
    static IEnumerable<JsonData.RewardPoint> AwardsOf(TaskType tab)
    {
        var (level, daily) = (Role.Instance.Level, DailyTaskMgr.Instance);
        // Relies on the order of TaskType: what stands below Daily lives in ITaskMgr, the rest in
        // DailyTaskMgr. Chests join the daily tasks here because they hold rewards too.
        return tab < TaskType.Daily
            ? (ITaskMgr.Instance.dicTaskList.GetValueOrDefault(tab)?.Sorted ?? [])
                .Where(task => task.State != TaskState.Claimed && task.Row.IsShownAt(level)).SelectMany(task => task.Row.award)
            : (daily.TasksOf(tab)?.Sorted ?? []).Concat(daily.ChestsOf(tab))
                .Where(task => task.State != TaskState.Claimed && task.Row.IsShownAt(level)).SelectMany(task => task.Row.rewardpoint);
    }

    protected override void AddDots(NotifyMgr tree) => ITaskMgr.ITaskNotify(tree);

    protected override void SignedOut()
    {
        ITaskMgr.Instance.Clear();
        DailyTaskMgr.Instance.Clear();
    }

    /// <summary>
    /// Clearing isAddPoint lets the points of this claim count once. If the confirmation comes
    /// first, UpdateState adds them; if the lists come first, SyncDaily takes the server's totals.
    /// Either sets the flag again, so the other does not count them twice.
    /// </summary>
    public void Claim(TaskType list, int id)
    {
        Send(list < TaskType.Daily ? MsgId.CCMD_TASK_GETAWAERD : MsgId.CCMD_DAILY_GETAWAERD, id, openWait: true);
        DailyTaskMgr.Instance.isAddPoint = false;
    }

    /// <summary>It shows as opened at once; a refusal brings the true lists.</summary>
    public void OpenChest(int id)
    {
        DailyTaskMgr.Instance.ChangeBoxState(id);
        // TaskView sets dailyType when it draws a daily tab, so it names the list whose chests the
        // player sees.
        Send(MsgId.CCMD_DAILY_GETBOX, id, 0, (int)DailyTaskMgr.Instance.dailyType, openWait: false);
    }

    public static bool HasAward(TaskType tab) =>
        tab < TaskType.Daily ? ITaskMgr.Instance.ShowRedPoint(tab) : DailyTaskMgr.Instance.DailyRedPointData(tab);

    void OnTask(taskList list) => ITaskMgr.Instance.SyncTask(list);

    void OnDaily(DailyTaskMsg lists) => DailyTaskMgr.Instance.SyncDaily(lists);

    void OnTaskAward() => Tell(EventConst.TASKGETAWARD);

    void GetAward() => Tell(EventConst.DAILYGETAWARD);
}
