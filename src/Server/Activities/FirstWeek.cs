using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Server.Activities;

/// <summary>
/// The goals and bargains of a player's first seven days. A goal opens on its day and can be met until the week ends; what was
/// earned and not taken by then comes by mail.
/// </summary>
sealed class FirstWeek(JsonMgr tables) : Feature
{
    public const int Length = 7;

    static readonly SevenActivityType[] s_races = [lianxuchongzhi, tianxiadiyi, chongjikuanghuan];

    public static int PowerOf(IContender who) => who.OwnedHeroes.Sum(hero => hero.Fighting);

    public static int Needs(SevenChargeData goal) => int.Parse(goal.condition[^1]);

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_SEVENDAYS_AWARD, Claim);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        if (player.DayIndex(last) >= Length) return;
        Judge(player);
        if (player.DayIndex(day) >= Length) MailTheRest(player);
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind is not (DeedKind.LevelReached or DeedKind.PowerChanged or DeedKind.Recharged) || player.DayIndex() >= Length) return;
        if (deed.Kind == DeedKind.Recharged) player.Part<State>().TopUpDays.Add(player.DayIndex());
        if (Judge(player)) Sync(player);
    }

    /// <summary>The pages stay for one more day, to show that they are over.</summary>
    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        if (!player.HasRole) return;
        record.OpenAreaTime = player.World.Midnight(player.FirstDay());
        if (player.DayIndex() > Length) return;
        record.TopUp = Race(player, lianxuchongzhi);
        record.ActivityPower = Race(player, tianxiadiyi);
        record.ActivityLevel = Race(player, chongjikuanghuan);
        record.SevenDaysOverflow = Bargains(player);
    }

    IEnumerable<SevenChargeData> Opened(Player player, SevenActivityType race) => tables.GoalsOf(race).Take(player.DayIndex() + 1);

    /// <summary>Notes the goals that are met; true if there is a new one.</summary>
    bool Judge(Player player)
    {
        var state = player.Part<State>();
        int known = state.Goals.Count;
        var met = Opened(player, lianxuchongzhi).Take(state.TopUpDays.Count)
            .Concat(Opened(player, tianxiadiyi).Where(goal => PowerOf(player) >= Needs(goal)))
            .Concat(Opened(player, chongjikuanghuan).Where(goal => player.Level >= Needs(goal)));
        foreach (var goal in met) state.Goals.TryAdd(goal.id, DayState.Claimable);
        return state.Goals.Count > known;
    }

    void MailTheRest(Player player)
    {
        var states = player.Part<State>().Goals;
        foreach (var race in s_races)
        {
            var left = tables.GoalsOf(race).Where(goal => states.GetValueOrDefault(goal.id) == DayState.Claimable).ToArray();
            foreach (var goal in left) states[goal.id] = DayState.Claimed;
            player.MailUnfetched(tables.Getsevendaysvity((int)race)!.name, "七日盛典已經結束",
                left.SelectMany(goal => goal.award).Select(gift => (gift.item, gift.num)));
        }
    }

    void Claim(Call call)
    {
        var (player, type, day) = (call.Player, (SevenActivityType)call.Param1, call.Param2);
        var states = player.Part<State>().Goals;
        var goal = type <= qitianchaozhi ? tables.GoalsOf(type).ElementAtOrDefault(day) : null;
        if (goal == null) throw new Refusal("沒有這項獎勵。");
        Refusal.Unless(player.DayIndex() < Length, "七日盛典已經結束。");
        Refusal.Unless(states.GetValueOrDefault(goal.id) != DayState.Claimed, "這份獎勵已經領過了。");
        if (type == qitianchaozhi)
        {
            Refusal.Unless(day == player.DayIndex(), "這份禮包今天沒有出售。");
            player.Take(ItemID.Gold, Needs(goal));
        }
        else Refusal.Unless(states.ContainsKey(goal.id), "還沒有達成條件。");
        states[goal.id] = DayState.Claimed;
        player.Reward(goal.award.Select(gift => (gift.item, gift.num)));
        Sync(player);
        call.Send(MsgId.SCMD_SEVENDAYS_AWARD);
    }

    /// <summary>Who has recharged today can reach no further day of that race before midnight.</summary>
    Msg.SevenDays Race(Player player, SevenActivityType race)
    {
        var state = player.Part<State>();
        int open = race == lianxuchongzhi && state.TopUpDays.Contains(player.DayIndex()) ? DayState.NotOpen : DayState.Unmet;
        return Record(player, Opened(player, race).Select(goal => state.Goals.GetValueOrDefault(goal.id, open)));
    }

    /// <summary>The client shows the last day before the first 0: so a missed day is not 0, and one more 0 ends the list.</summary>
    Msg.SevenDays Bargains(Player player) => Record(player, tables.GoalsOf(qitianchaozhi).Select((goal, day) =>
        player.Part<State>().Goals.ContainsKey(goal.id) ? DayState.Claimed
        : day < player.DayIndex() ? DayState.Over
        : day == player.DayIndex() ? DayState.Claimable : DayState.Unmet).Append(DayState.Unmet));

    static Msg.SevenDays Record(Player player, IEnumerable<int> states) => new()
    {
        StartTime = player.World.Began(player.FirstDay()), EndTime = player.World.Midnight(player.FirstDay().AddDays(Length)) - 1,
        State = { states },
    };

    void Sync(Player player)
    {
        var records = new Msg.RoleMsg();
        Complete(player, records);
        player.Send(MsgId.SCMD_SEVENDAYS_ROLE_DATA, records);
    }

    [Kept("activities.first-week")]
    sealed class State
    {
        /// <summary>The states of the goals that were met and of the bargains that were bought.</summary>
        public Dictionary<int, int> Goals { get; } = [];
        public HashSet<int> TopUpDays { get; } = [];
    }
}
