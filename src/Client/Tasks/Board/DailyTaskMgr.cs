using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>Daily and weekly tasks, the points that they give, and the chests that the points open.</summary>
public sealed class DailyTaskMgr : Singleton<DailyTaskMgr>
{
    public Dictionary<DailyTaskType, DailyTaskData> dicDailyList { get; } = [];

    /// <summary>The list that the screen showed last.</summary>
    public DailyTaskType dailyType { get; set; } = DailyTaskType.DailyTask;

    public int dailyPoint { get; private set; }
    public int weeklyPoint { get; private set; }

    /// <summary>Whether the points of the last claim are counted. Its confirmation and the new lists may come in either order.</summary>
    public bool isAddPoint { get; set; }

    /// <summary>Replaces all three lists; one with an unknown task changes nothing.</summary>
    public void SyncDaily(DailyTaskMsg message)
    {
        var tasks = message.List.Select(item => new DailyTaskSever(item)).ToLookup(task => task.Row.List());
        if (message.DaysNum == 0 || message.WeekNum == 0 || !isAddPoint)
            (dailyPoint, weeklyPoint, isAddPoint) = (message.DaysNum, message.WeekNum, true);
        foreach (var kind in (DailyTaskType[])[DailyTaskType.DailyTask, DailyTaskType.WeekTask, DailyTaskType.Box])
            UpdateData(kind, new(tasks[kind]));
        UpdateBoxState();
        var shown = dailyType == DailyTaskType.WeekTask ? TaskType.Week : TaskType.Daily;
        if (ITaskMgr.Instance.taskType == shown) ZEventSystem.Dispatch(EventConst.UPDATATASKINFO, shown);
    }

    public void UpdateData(DailyTaskType kind, DailyTaskData list) => dicDailyList[kind] = list;

    public int PointsOf(TaskType period) => period == TaskType.Daily ? dailyPoint : weeklyPoint;

    public DailyTaskData? TasksOf(TaskType period) => dicDailyList.GetValueOrDefault(ListOf(period));

    /// <summary>The level from which the tasks of a period give the points for all its chests.</summary>
    public static int EnoughFrom(TaskType period)
    {
        var rows = JsonMgr.GetSingleton();
        int missing = rows.GetBoxByType((int)BoxesOf(period)).Max(chest => chest.conditions);
        return rows.GetDailyTaskArray().Where(row => row.List() == ListOf(period)).OrderBy(row => row.open)
            .SkipWhile(row => (missing -= row.point) > 0).Select(row => row.open).FirstOrDefault();
    }

    public static DailyTaskType ListOf(TaskType period) => period == TaskType.Daily ? DailyTaskType.DailyTask : DailyTaskType.WeekTask;

    /// <summary>In the order of the table, which is that of their points.</summary>
    public IEnumerable<DailyTaskSever> ChestsOf(TaskType period) =>
        JsonMgr.GetSingleton().GetBoxByType((int)BoxesOf(period))
            .Select(row => dicDailyList.GetValueOrDefault(DailyTaskType.Box)?.GetData(row.id)).OfType<DailyTaskSever>();

    /// <summary>Unlocks the chests whose points are reached.</summary>
    public void UpdateBoxState()
    {
        foreach (var period in (TaskType[])[TaskType.Daily, TaskType.Week])
            foreach (var chest in ChestsOf(period))
                if (chest.State != TaskState.Claimed && PointsOf(period) >= chest.Row.conditions) chest.State = TaskState.Claimable;
    }

    /// <summary>The server has confirmed the claim of this task.</summary>
    public void UpdateState(int id)
    {
        if (JsonMgr.GetSingleton().GetDailyTask(id) is not { } row) return;
        dicDailyList.GetValueOrDefault(row.List())?.ChangeBoxState(id);
        if (!isAddPoint && row.List() == DailyTaskType.WeekTask) weeklyPoint += row.point;
        else if (!isAddPoint) dailyPoint += row.point;
        isAddPoint = true;
        UpdateBoxState();
    }

    public void ChangeBoxState(int id) => dicDailyList.GetValueOrDefault(DailyTaskType.Box)?.ChangeBoxState(id);

    public bool DailyRedPointData(TaskType period) =>
        ITaskMgr.IsDailyOpen && TasksOf(period) is { } tasks && dicDailyList.TryGetValue(DailyTaskType.Box, out var chests)
        && (tasks.MayClaim(Role.Instance.Level) || chests.MayClaim(Role.Instance.Level, (int)BoxesOf(period)));

    static DailyTaskType BoxesOf(TaskType period) => period == TaskType.Daily ? DailyTaskType.DailyBox : DailyTaskType.WeekBox;

    public void Clear()
    {
        dicDailyList.Clear();
        (dailyPoint, weeklyPoint, isAddPoint) = (0, 0, false);
    }
}
