using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Tables.ActivityType;

namespace Qingshi.Client.Activities;

/// <summary>In the order in which lists show them: claimable, goal not met, claimed.</summary>
public enum AwardState { Award, UnAward, Awarded }

/// <summary>How far the player is with one goal.</summary>
public sealed record ActivityData(Msg.ActivityCfg Config, int Pro, AwardState State)
{
    public int ID => Config.Id;
}

// What is open, and what can be claimed.
partial class ActivityModule
{
    static readonly string[] s_owners = ["Fuli", "Act", "Jinzhu"];

    public Dictionary<ActivityType, List<Msg.ActivityCfg>> CActivity { get; } = [];

    public bool HasBuyFund => _counters.Fund;

    /// <summary>How many have bought the fund on this server.</summary>
    public int FundNum => _counters.FundNum;

    /// <summary>Today's top-ups, in hundredths.</summary>
    public int DayNum => _counters.DayNum;

    /// <summary>All top-ups, in hundredths.</summary>
    public int TotalNum => _counters.TotalNum;

    public int TotalPay => _counters.TotalPay;

    public int RecruitNum => _counters.Recruit;

    /// <summary>Single top-ups, all together and by the place of their price.</summary>
    public int OnceNum => _counters.OnceNum;

    public IList<int> ChargeRec => _counters.ChargeRec;

    /// <summary>Which of the hub's three doors leads to it; -1 for none.</summary>
    public static int GetActivityOwner(ActivityType type) => type switch
    {
        ChengZhangJiJin or DengJiJiangLi or JingJiChangPaiMing or ZhanLiJiangLi or ZhaoMuXianShi or CangBaoGe => 0,
        ChongZhiFuDai or KaiFuLeiChong or LeiJiXiaoFei or MeiRiChongZhi => 1,
        ChaoZhiGouMai or JinZhuTeQuanLiBao => 2,
        _ => -1,
    };

    public static string GetOwnerName(ActivityType type) => s_owners.ElementAtOrDefault(GetActivityOwner(type)) ?? "";

    public IReadOnlyList<Msg.ActivityCfg> Configs(ActivityType type) => CActivity.GetValueOrDefault(type) ?? [];

    /// <summary>The window of its first goal counts, with both ends; 0 is no bound.</summary>
    public bool IsActivityOpen(ActivityType type)
    {
        if (Configs(type) is not [var first, ..]) return false;
        var (now, start, end) = (TimeMgr.GetUtcServerTime(), first.Starttime, first.Endtime);
        if (now < start) EDebug.LogFormat("Activity {0} has not begin, start time {1}", type, start);
        else if (end != 0 && now > end) EDebug.LogFormat("Activity {0} has finished, end time {1}", type, end);
        else return true;
        return false;
    }

    public int GetActivityPro(Msg.ActivityCfg goal) => ActivityRules.TypeOf(goal.Subject) switch
    {
        ChaoZhiGouMai or JinZhuTeQuanLiBao => Me.Vip,
        ChengZhangJiJin => ActivityRules.IsPersonalFund(goal.Subject) ? Me.Level : FundNum,
        ChongZhiFuDai => HasBought(goal.Value) ? 1 : 0,
        DengJiJiangLi => Me.Level,
        JingJiChangPaiMing => Me.BestArenaRank,
        KaiFuLeiChong => TotalNum,
        LeiJiXiaoFei => TotalPay,
        MeiRiChongZhi => DayNum,
        ZhanLiJiangLi => Me.GetStubFightPower(StubType.PVE),
        ZhaoMuXianShi => RecruitNum,
        _ => 0,
    };

    bool HasBought(int cost)
    {
        int place = JsonMgr.GetSingleton().GetChargeIdx(cost, ActivityRules.GoldCharge);
        if (place < 0) Log.Error($"充值福袋活动，充值表找不到档位{cost}");
        return ChargeRec.ElementAtOrDefault(place) > 0;
    }

    public IEnumerable<ActivityData> GetActivityData(ActivityType type) => Configs(type).Select(goal =>
    {
        var state = goal.State != 0 ? AwardState.Awarded : IsMet(type, goal) ? AwardState.Award : AwardState.UnAward;
        return new ActivityData(goal, GetActivityPro(goal), state);
    });

    bool IsMet(ActivityType type, Msg.ActivityCfg goal) => ActivityRules.Reaches(type, GetActivityPro(goal), goal.Value)
        && (HasBuyFund || !ActivityRules.IsPersonalFund(goal.Subject));

    /// <summary>The fund's goals for the whole server, or those of the player's own level.</summary>
    public IEnumerable<ActivityData> FundData(bool isGlobal) =>
        GetActivityData(ChengZhangJiJin).Where(goal => ActivityRules.IsPersonalFund(goal.Config.Subject) != isGlobal);

    public bool HasAward(ActivityType type) => IsActivityOpen(type) && MayClaim(type);

    public bool HasFund(bool isGlobal) => IsActivityOpen(ChengZhangJiJin) && MayClaim(ChengZhangJiJin, isGlobal);

    /// <summary>For nothing: what is only on sale would light the greeter's house until it is bought.</summary>
    bool HasAnything()
    {
        foreach (var type in CActivity.Keys)
            if (type is not (CangBaoGe or ChaoZhiGouMai) && HasAward(type)) return true;
        return false;
    }

    /// <summary>Red dots ask it at each news, so it makes no lists.</summary>
    bool MayClaim(ActivityType type, bool? ofAll = null)
    {
        if (!CActivity.TryGetValue(type, out var goals)) return false;
        foreach (var goal in goals)
        {
            bool counts = ofAll == null || ofAll != ActivityRules.IsPersonalFund(goal.Subject);
            if (counts && goal.State == 0 && IsMet(type, goal)) return true;
        }
        return false;
    }
}
