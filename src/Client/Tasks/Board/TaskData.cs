using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>A task or chest as the server sent it.</summary>
public abstract class TaskEntry(int id, int state, long count)
{
    public int Id => id;
    public TaskState State { get; set; } = (TaskState)state;
    public long Count => count;

    /// <summary>The level from which it counts.</summary>
    public virtual int OpensAt => 0;

    /// <summary>What it counts; of a chest, whether it is the day's or the week's.</summary>
    public abstract int Kind { get; }
}

public sealed class TaskSever(task_item item) : TaskEntry(item.Id, item.State, item.Count)
{
    public int TaskId => Id;
    public int PreTask => item.Pretask;
    public int TaskType => item.TaskType;
    public ulong Condition => item.Condition;

    public override int OpensAt => Row.open;

    public override int Kind => TaskType;

    /// <summary>A stage is one step, though its number stands for the goal.</summary>
    public (long Done, long Goal) Steps =>
        Row.IsStageTask() ? (State == TaskState.InProgress && Count < Row.condition ? 0 : 1, 1) : (Count, Row.condition);

    /// <exception cref="KeyNotFoundException">The server knows other tables.</exception>
    public JsonData.Task Row { get; } =
        JsonMgr.GetSingleton().GetTaskByID(item.Id) ?? throw new KeyNotFoundException($"There is no task {item.Id}.");
}

public sealed class DailyTaskSever(daily_item item) : TaskEntry(item.Id, item.State, item.Count)
{
    public int DailyTaskId => Id;
    public override int Kind => Row.tasktype;
    public int Type => item.Type;

    /// <exception cref="KeyNotFoundException">The server knows other tables.</exception>
    public JsonData.DailyTask Row { get; } =
        JsonMgr.GetSingleton().GetDailyTask(item.Id) ?? throw new KeyNotFoundException($"There is no daily task {item.Id}.");
}

/// <summary>One list by id. Of two entries with one id the later stays.</summary>
public abstract class TaskEntries<T> where T : TaskEntry
{
    readonly Dictionary<int, T> _entries = [];

    protected TaskEntries(IEnumerable<T> entries)
    {
        foreach (var entry in entries) UpdataDailyData(entry);
    }

    /// <summary>What can be claimed comes first, what was claimed last.</summary>
    public IEnumerable<T> Sorted => _entries.Values.OrderBy(entry => entry.State switch
    {
        TaskState.Claimable => 0,
        TaskState.InProgress => 1,
        _ => 2,
    }).ThenBy(entry => entry.Id);

    /// <summary>Red dots ask it at each news, so it makes no lists.</summary>
    public bool MayClaim(int level, int kind = 0)
    {
        foreach (var entry in _entries.Values)
            if (entry.State == TaskState.Claimable && entry.OpensAt <= level && (kind == 0 || entry.Kind == kind)) return true;
        return false;
    }

    public void UpdataDailyData(T entry) => _entries[entry.Id] = entry;

    public T? GetData(int id) => _entries.GetValueOrDefault(id);

    /// <summary>Marks it as claimed.</summary>
    public void ChangeBoxState(int id) => GetData(id)?.State = TaskState.Claimed;
}

public sealed class TaskData(IEnumerable<TaskSever> tasks) : TaskEntries<TaskSever>(tasks);

public sealed class DailyTaskData(IEnumerable<DailyTaskSever> tasks) : TaskEntries<DailyTaskSever>(tasks);
