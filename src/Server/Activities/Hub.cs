using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;
using static Qingshi.Tables.ActivityType;

namespace Qingshi.Server.Activities;

/// <summary>The goals of the activity hub. An activity lasts for ever or begins anew every so many days; none ends for good.</summary>
sealed class Hub(JsonMgr tables) : Feature
{
    const int ForEver = 36500;

    protected internal override void Register(Requests requests)
    {
        requests.WithoutRole.On(MsgId.CCMD_ACTIVITY_CONFIG_REQUEST, Configure);
        requests.From(GameFunction.Activities).On(MsgId.CCMD_ACTIVITY_GETAWARD, Claim);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        var state = player.Part<State>();
        var renewed = tables.GetAllActivity().Select(row => (ActivityType)row.ID)
            .Where(type => RoundOf(player, type, last) != RoundOf(player, type, day)).ToHashSet();
        var goals = tables.GetActivityGoals().Where(goal => renewed.Contains(ActivityRules.TypeOf(goal.subject))).ToArray();
        foreach (var activity in goals.GroupBy(goal => ActivityRules.TypeOf(goal.subject)))
            MailTheRest(player, tables.GetActivity((int)activity.Key)!.name, activity);
        state.Taken.ExceptWith(goals.Select(goal => goal.ID));
        foreach (var type in renewed) state.Counts.Remove(type);
        if (renewed.Contains(ChongZhiFuDai)) state.Charges.Clear();
        if (goals.Length > 0) player.Send(MsgId.SCMD_ACTIVITY_UPDATE, Configs(player, goals));
        SendCounters(player);
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        switch (deed.Kind)
        {
            case DeedKind.Recruited: Count(player, ZhaoMuXianShi, deed.Amount); break;
            case DeedKind.ItemSpent when deed.Subject == (int)ItemID.Gold: Count(player, LeiJiXiaoFei, deed.Amount); break;
            case DeedKind.Recharged when tables.GetChargeByID((int)deed.Subject) is { } offer:
                if (offer.type == ActivityRules.GoldCharge) player.Part<State>().Charges.Add(offer.cost);
                player.Part<State>().LastCharge = offer.cost;
                Count(player, KaiFuLeiChong, offer.cost);
                Count(player, MeiRiChongZhi, offer.cost);
                break;
            default: return;
        }
        SendCounters(player);
    }

    /// <summary>Of an activity that begins anew. What has a price was only on offer.</summary>
    void MailTheRest(Player player, string name, IEnumerable<ActivityGoal> goals)
    {
        if (!player.HasOpen(GameFunction.Activities)) return;
        var earned = goals.Where(goal => goal.payfor.Length == 0 && !player.Part<State>().Taken.Contains(goal.ID) && IsMet(player, goal));
        player.MailUnfetched(name, $"這一期的{name}已經結束", earned.SelectMany(goal => goal.reward.For(player)));
    }

    void Configure(Call call)
    {
        call.Send(MsgId.SCMD_ACTIVITY_CONFIG, call.Player.HasRole ? Configs(call.Player, tables.GetActivityGoals()) : null);
        if (call.Player.HasRole) SendCounters(call.Player);
    }

    void Claim(Call call)
    {
        var (player, goal) = (call.Player, tables.GetActivityGoal(call.SubId));
        if (goal == null || ActivityRules.TypeOf(goal.subject) == CangBaoGe) throw new Refusal("沒有這項獎勵。");
        Refusal.Unless(player.Part<State>().Taken.Add(goal.ID), "這份獎勵已經領過了。");
        Refusal.Unless(!ActivityRules.IsPersonalFund(goal.subject) || Fund.IsHeld(player), "請先購買成長基金。");
        Refusal.Unless(IsMet(player, goal), "還沒有達成條件。");
        if (goal.payfor is [_, var price]) player.Take(ItemID.Gold, price);
        player.Reward(goal.reward.For(player));
        call.Send(MsgId.SCMD_ACTIVITY_AWARD_OVER, subId: goal.ID);
    }

    static bool IsMet(Player player, ActivityGoal goal) =>
        ActivityRules.Reaches(ActivityRules.TypeOf(goal.subject), Progress(player, goal), goal.value);

    static long Progress(Player player, ActivityGoal goal) => ActivityRules.TypeOf(goal.subject) switch
    {
        ChaoZhiGouMai or JinZhuTeQuanLiBao => player.VipLevel,
        ChengZhangJiJin => ActivityRules.IsPersonalFund(goal.subject) ? player.Level : Fund.Buyers(player.World),
        ChongZhiFuDai => player.Part<State>().Charges.Contains(goal.value) ? 1 : 0,
        DengJiJiangLi => player.Level,
        JingJiChangPaiMing => player.Role.MaxArenaRank,
        ZhanLiJiangLi => player.Power(LineUpKind.Pve),
        var counted => Counted(player, counted),
    };

    static int Counted(Player player, ActivityType type) => player.Part<State>().Counts.GetValueOrDefault(type);

    static void Count(Player player, ActivityType type, long amount) =>
        player.Part<State>().Counts[type] = (int)Math.Min(int.MaxValue, Counted(player, type) + amount);

    /// <summary>The first day of the activity's round on that day, and the first of the next.</summary>
    (DateOnly Begins, DateOnly Next) RoundOf(Player player, ActivityType type, DateOnly day)
    {
        int days = tables.GetActivity((int)type)?.days is > 0 and var length ? length : ForEver;
        var begins = player.FirstDay().AddDays(player.DayIndex(day) / days * days);
        return (begins, begins.AddDays(days));
    }

    Msg.ActivityCfgs Configs(Player player, IEnumerable<ActivityGoal> goals) =>
        new() { Acts = { goals.Select(goal => Config(player, goal)) } };

    Msg.ActivityCfg Config(Player player, ActivityGoal goal)
    {
        var (begins, next) = RoundOf(player, ActivityRules.TypeOf(goal.subject), player.World.Day);
        return new()
        {
            Id = goal.ID, Subject = goal.subject, Value = goal.value, Payfor = { goal.payfor },
            State = player.Part<State>().Taken.Contains(goal.ID) ? 1 : 0,
            Starttime = player.World.Began(begins), Endtime = player.World.Midnight(next) - 1,
            Reward = { goal.reward.Select(Listed) },
        };
    }

    static Msg.awardItem Listed(JsonData.Reward gift) => new() { Id = (uint)gift.item, Number = (uint)gift.num, Camp = (uint)gift.camp };

    void SendCounters(Player player)
    {
        var state = player.Part<State>();
        var offers = tables.GetChargeArray().Where(offer => offer.type == ActivityRules.GoldCharge);
        player.Send(MsgId.SCMD_EVENT_DATA_CHANGE, new Msg.RoleActivityData
        {
            Fund = Fund.IsHeld(player), FundNum = Fund.Buyers(player.World), OnceNum = state.LastCharge,
            DayNum = Counted(player, MeiRiChongZhi), TotalNum = Counted(player, KaiFuLeiChong),
            Recruit = Counted(player, ZhaoMuXianShi), TotalPay = Counted(player, LeiJiXiaoFei),
            ChargeRec = { offers.Select(offer => state.Charges.Contains(offer.cost) ? 1 : 0) },
        });
    }

    [Kept("activities.hub")]
    sealed class State
    {
        public HashSet<int> Taken { get; } = [];
        public Dictionary<ActivityType, int> Counts { get; } = [];

        /// <summary>The prices of the offers of gold that were bought in this round of the lucky bags.</summary>
        public HashSet<int> Charges { get; } = [];
        public int LastCharge { get; set; }
    }
}
