using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tasks;

/// <summary>The tasks of the day and of the week, their points, and the chests that the points open. A week begins on Monday.</summary>
sealed class DailyTasks(JsonMgr tables) : Feature
{
    const int DaysOfWeek = 7;

    [Kept("tasks.daily", Version = 2)]
    sealed class State
    {
        public Period Day { get; set; } = new();
        public Period Week { get; set; } = new();

        /// <summary>The week's, by the calendar, whose first day was a Monday.</summary>
        public int Number { get; set; }
        public Pages<Period> Weeks { get; } = new();
    }

    sealed class Period
    {
        public Dictionary<TaskKind, long> Counts { get; set; } = [];
        public HashSet<int> Claimed { get; set; } = [];
        public int Points { get; set; }
    }

    readonly ILookup<DeedKind, TaskKind> _fed =
        TaskFeeds.KindsByDeed(tables.GetDailyTaskArray().Select(row => row.tasktype), TaskFeeds.OfPeriod);

    protected internal override void Register(Requests requests)
    {
        var open = requests.From(GameFunction.Tasks);
        open.On(MsgId.CCMD_DAILY_GETAWAERD, ClaimTask);
        open.On(MsgId.CCMD_DAILY_GETBOX, OpenChest);
    }

    protected internal override void AfterRecord(Player player) => Sync(player);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        var state = player.Part<State>();
        if (state.Number == 0) state.Number = last.DayNumber / DaysOfWeek; // older saved games
        player.MailUnfetched("任務", "每日任務換新了", Settle(player, weekly: false));
        state.Day = new();
        Sync(player);
    }

    protected internal override void Refresh(Player player)
    {
        var (state, week) = (player.Part<State>(), player.World.Date.DayNumber / DaysOfWeek);
        if (state.Number == 0) state.Number = week;
        if (state.Number == week) return;
        player.MailUnfetched("任務", "每週任務換新了", Settle(player, weekly: true));
        (state.Week, state.Number) = (state.Weeks.Turn(state.Number, state.Week, week), week);
        Sync(player);
    }

    /// <summary>What he has earned in a period and not claimed: the tasks first, whose points open the chests.</summary>
    List<(int Item, int Count)> Settle(Player player, bool weekly)
    {
        List<(int, int)> left = [];
        if (!player.HasOpen(GameFunction.Tasks)) return left;
        var shown = tables.GetDailyTaskArray().Where(row => IsWeekly(row) == weekly && row.IsShownAt(player.Level));
        foreach (var row in shown.OrderBy(row => row.List() == DailyTaskType.Box))
        {
            if (StateOf(player, row) != TaskState.Claimable) continue;
            Claim(player, row);
            left.AddRange(row.rewardpoint.Select(thing => (thing.item, thing.num)));
        }
        return left;
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (!_fed.Contains(deed.Kind)) return;
        var state = player.Part<State>();
        foreach (var counts in new[] { state.Day.Counts, state.Week.Counts })
            foreach (var kind in _fed[deed.Kind]) counts[kind] = counts.GetValueOrDefault(kind) + deed.Amount;
        Sync(player);
    }

    void ClaimTask(Call call)
    {
        var row = Claim(call, chest: false, "這個任務還沒有完成。");
        call.Send(MsgId.SCMD_DAILY_GETAWAERD, subId: row.id);
    }

    void OpenChest(Call call) => Claim(call, chest: true, "活躍度還不夠。");

    DailyTask Claim(Call call, bool chest, string notYet)
    {
        var (player, row) = (call.Player, tables.GetDailyTask(call.SubId));
        if (row == null || row.List() == DailyTaskType.Box != chest || !row.IsShownAt(player.Level))
            throw new Refusal(notYet) { Correction = Sync };
        if (StateOf(player, row) is not TaskState.Claimable and var state)
            throw new Refusal(state == TaskState.Claimed ? "這份獎勵已經領過了。" : notYet) { Correction = Sync };
        Claim(player, row);
        player.Reward(row.rewardpoint);
        Sync(player);
        return row;
    }

    static void Claim(Player player, DailyTask row)
    {
        var period = PeriodOf(player, row);
        period.Claimed.Add(row.id);
        period.Points += row.point;
        if (row.List() == DailyTaskType.DailyTask) player.Did(DeedKind.DailyTaskDone, row.id);
    }

    void Sync(Player player)
    {
        if (!player.IsOnline) return;
        var state = player.Part<State>();
        var items = tables.GetDailyTaskArray().Select(row => new daily_item
        {
            Id = row.id, Type = row.type, State = (int)StateOf(player, row), Count = (int)Math.Min(Progress(player, row), row.conditions),
        });
        player.Send(MsgId.SCMD_DAILY_SYNC, new DailyTaskMsg { DaysNum = state.Day.Points, WeekNum = state.Week.Points, List = { items } });
    }

    static bool IsWeekly(DailyTask row) => row.List() == DailyTaskType.WeekTask || row.tasktype == (int)DailyTaskType.WeekBox;

    static Period PeriodOf(Player player, DailyTask row) => IsWeekly(row) ? player.Part<State>().Week : player.Part<State>().Day;

    static long Progress(Player player, DailyTask row) => row.List() == DailyTaskType.Box
        ? PeriodOf(player, row).Points
        : PeriodOf(player, row).Counts.GetValueOrDefault((TaskKind)row.tasktype);

    static TaskState StateOf(Player player, DailyTask row) =>
        PeriodOf(player, row).Claimed.Contains(row.id) ? TaskState.Claimed
        : Progress(player, row) >= row.conditions ? TaskState.Claimable
        : TaskState.InProgress;
}
