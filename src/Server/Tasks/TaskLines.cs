using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;
using TaskRow = JsonData.Task;

namespace Qingshi.Server.Tasks;

/// <summary>The main line, the branches and the achievements: chains of tasks that are done once.</summary>
sealed class TaskLines(JsonMgr tables) : Feature
{
    const int StepsAhead = 5;

    [Kept("tasks")]
    sealed class State
    {
        public Dictionary<TaskKind, long> Counts { get; set; } = [];
        public HashSet<long> Stages { get; set; } = [];
        public HashSet<int> Claimed { get; set; } = [];
    }

    readonly TaskRow[][] _chains =
        [.. tables.GetTaskArray().Where(row => row.pretask == 0).Select(first => ChainFrom(first, tables).ToArray())];
    readonly ILookup<DeedKind, TaskKind> _fed = TaskFeeds.KindsByDeed(tables.GetTaskArray().Select(row => row.tasktype), TaskFeeds.OfLife);

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_TASK_GETAWAERD, Claim);

    protected internal override void AfterRecord(Player player) => Sync(player);

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (!_fed.Contains(deed.Kind)) return;
        var state = player.Part<State>();
        foreach (var kind in _fed[deed.Kind]) state.Counts[kind] = state.Counts.GetValueOrDefault(kind) + deed.Amount;
        if (deed.Kind is DeedKind.StageWon or DeedKind.EliteStageWon && !state.Stages.Add(deed.Subject)) return;
        Sync(player);
    }

    void Claim(Call call)
    {
        var player = call.Player;
        var row = Shown(player).FirstOrDefault(shown => shown.ID == call.SubId && shown.IsShownAt(player.Level));
        if (row == null || StateOf(player, row) != TaskState.Claimable)
            throw new Refusal(player.Part<State>().Claimed.Contains(call.SubId) ? "這份獎勵已經領過了。" : "這個任務還沒有完成。") { Correction = Sync };
        player.Part<State>().Claimed.Add(row.ID);
        player.Reward(row.award);
        call.Send(MsgId.SCMD_TASK_GETAWAERD, subId: row.ID);
        Sync(player);
    }

    void Sync(Player player)
    {
        if (!player.IsOnline) return;
        var items = Shown(player).Select(row => new task_item
        {
            Id = row.ID, Pretask = row.pretask, TaskType = row.tasktype, Condition = (ulong)row.condition,
            State = (int)StateOf(player, row), Count = Progress(player, row),
        });
        player.Send(MsgId.SCMD_TASK_SYNC, new taskList { Items = { items } });
    }

    /// <summary>The next steps of each chain; of one that is finished, its last.</summary>
    IEnumerable<TaskRow> Shown(Player player)
    {
        var claimed = player.Part<State>().Claimed;
        return _chains.SelectMany(chain =>
            chain.Where(row => !claimed.Contains(row.ID)).Take(StepsShown(chain[0].List())).DefaultIfEmpty(chain[^1]));
    }

    static int StepsShown(TaskType list) => list == TaskType.Achievement ? 1 : StepsAhead;

    static TaskState StateOf(Player player, TaskRow row) =>
        player.Part<State>().Claimed.Contains(row.ID) ? TaskState.Claimed
        : Progress(player, row) >= row.condition ? TaskState.Claimable
        : TaskState.InProgress;

    static long Progress(Player player, TaskRow row) => (TaskKind)row.tasktype switch
    {
        TaskKind.Stage or TaskKind.EliteStage => player.Part<State>().Stages.Contains(row.condition) ? row.condition : 0,
        TaskKind.PlayerLevel => player.Level,
        TaskKind.Heroes => player.Heroes().Owned.Count(),
        TaskKind.Stars => player.Heroes().Owned.Sum(hero => hero.Star),
        var counted => player.Part<State>().Counts.GetValueOrDefault(counted),
    };

    static IEnumerable<TaskRow> ChainFrom(TaskRow first, JsonMgr tables)
    {
        for (var row = first; row != null; row = Array.Find(tables.GetTaskArray(), next => next.pretask == row.ID)) yield return row;
    }
}
