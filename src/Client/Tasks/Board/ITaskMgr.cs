using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>The main line, the branches and the achievements, as the server last sent them.</summary>
public sealed class ITaskMgr : Singleton<ITaskMgr>
{
    public Dictionary<TaskType, TaskData> dicTaskList { get; } = [];

    /// <summary>The tab that the screen shows.</summary>
    public TaskType taskType { get; set; } = TaskType.Main;

    /// <summary>Whether the player has the level for daily tasks. No tab has a red dot before.</summary>
    public static bool IsDailyOpen => Role.Instance.HasOpen(GameFunction.Tasks);

    /// <summary>Replaces all three lists; one with an unknown task changes nothing.</summary>
    public void SyncTask(taskList list)
    {
        var tasks = list.Items.Select(item => new TaskSever(item)).ToLookup(task => task.Row.List());
        foreach (var kind in (TaskType[])[TaskType.Main, TaskType.Branch, TaskType.Achievement]) UpdateData(kind, new(tasks[kind]));
        ZEventSystem.Dispatch(EventConst.UPDATATASKINFO, taskType);
    }

    public void UpdateData(TaskType kind, TaskData list) => dicTaskList[kind] = list;

    public bool ShowRedPoint(TaskType kind) =>
        IsDailyOpen && dicTaskList.TryGetValue(kind, out var list) && list.MayClaim(Role.Instance.Level);

    /// <summary>The red dots.</summary>
    public static void ITaskNotify(NotifyMgr tree)
    {
        (string Tab, TaskType Tasks)[] tabs =
        [
            ("main_tog", TaskType.Main), ("branch_tog", TaskType.Branch), ("achievement_tog", TaskType.Achievement),
            ("dailytask_tog", TaskType.Daily), ("weektask_tog", TaskType.Week),
        ];
        foreach (var (tab, tasks) in tabs) tree.Add($"task_btn/{tab}", NotifyCheckType.Task, (int)tasks);
    }

    public void Clear() => dicTaskList.Clear();
}
