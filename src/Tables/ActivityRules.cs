using System.Globalization;
using JsonData;

namespace Qingshi.Tables;

/// <summary>The activities of the hub. A goal's subject is ten times its activity, plus 1 or 2.</summary>
public enum ActivityType
{
    ChaoZhiGouMai = 1, ChengZhangJiJin, ChongZhiFuDai, DengJiJiangLi, JingJiChangPaiMing, JinZhuTeQuanLiBao, KaiFuLeiChong,
    LeiJiXiaoFei, MeiRiChongZhi, ZhanLiJiangLi, ZhaoMuXianShi, CangBaoGe = 13,
}

/// <summary>The events of a player's first week: top-ups, power, level, bargains, the ranking and the days of login.</summary>
public enum SevenActivityType { lianxuchongzhi = 1, tianxiadiyi, chongjikuanghuan, qitianchaozhi, zhanlidiyi, qitiandenglu }

/// <summary>The states of a day or goal of the first week, as messages carry them.</summary>
public static class DayState
{
    public const int Over = -1, Unmet = 0, Claimable = 1, Claimed = 2, NotOpen = 5;
}

/// <summary>The free stamina of noon and evening, as the player record carries it.</summary>
public static class MealState
{
    public const int None = 0, Served = 1, Eaten = 2;
}

/// <summary>What client and server must hold alike about the activities.</summary>
public static class ActivityRules
{
    public const int CompassTicket = 71011;

    /// <summary>The sub ids of a draw on either wheel.</summary>
    public const int OneDraw = 1, TenDraws = 2;

    /// <summary>The tickets that <see cref="TenDraws"/> takes.</summary>
    public const int ManyTurns = 10;

    /// <summary>The type of the offers that sell plain gold.</summary>
    public const int GoldCharge = 1;

    /// <summary>Global numbers of the growth fund and of the limited hero.</summary>
    public const int FundVip = 2092, FundPrice = 2093, FundReturn = 2094, LimitOnePrice = 2125, LimitTenPrice = 2126;

    /// <summary>Why nobody buys it a second time.</summary>
    public const string FundOnce = "成長基金只能購買一次。";

    /// <summary>The global number of a meal's stamina.</summary>
    public const int MealPower = 9062;

    const int FeaturedHeroes = 10005;

    public static string FundNeedsVip(int vip) => $"VIP {vip} 才能購買成長基金。";

    public static ActivityType TypeOf(int subject) => (ActivityType)(subject / 10);

    /// <summary>A goal of the fund that asks for a level and for the purchase; the others count its buyers.</summary>
    public static bool IsPersonalFund(int subject) => TypeOf(subject) == ActivityType.ChengZhangJiJin && subject % 2 == 1;

    public static bool Reaches(ActivityType type, long progress, int goal) => type switch
    {
        ActivityType.JingJiChangPaiMing => progress > 0 && progress <= goal,
        ActivityType.ChongZhiFuDai => progress > 0,
        _ => progress >= goal,
    };

    public static IEnumerable<SevenChargeData> GoalsOf(this JsonMgr tables, SevenActivityType type) =>
        tables.Getsevendaysvity((int)type)?.param.Select(id => tables.GetSevenChargesvity(id)!) ?? [];

    /// <summary>The first wheel of eight gates that turns on this day; its first and its last day both count.</summary>
    public static CompassLottery? WheelOn(this JsonMgr tables, DateOnly day)
    {
        int today = day.Year * 10000 + day.Month * 100 + day.Day;
        return Array.Find(tables.GetCompassLotteryArray(),
            row => row.ID != 0 && Number(row.start_time) <= today && today <= Number(row.end_time));

        // Dates are written as 2025.03.09.
        static int Number(string date) =>
            int.TryParse(date.Replace(".", ""), NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;
    }

    /// <summary>The days that end the stages of the power ranking.</summary>
    public static readonly int[] StageEnds = [3, 5, 7];

    /// <summary>Its gifts begin with those of the stages; that of the last is also the first rank's.</summary>
    public static int FirstRankGift => StageEnds.Length - 1;

    /// <param name="place">Which sign-in of the month, from 1.</param>
    public static LoginReward? SignInGift(this JsonMgr tables, int month, int place) => tables.GetLoginRewardByID(100 * month + place);

    public static int SignInCount(this LoginReward gift, int vip) => gift.ItemNum * (gift.vipLevel > 0 && vip >= gift.vipLevel ? 2 : 1);

    /// <summary>A window of the limited hero is a week from Monday on.</summary>
    public static int LimitHeroWindow(DateOnly day) => day.DayNumber / 7;

    /// <summary>The heroes on offer, who take turns at being the first: the window is his.</summary>
    public static int[] Featured(this JsonMgr tables, int window)
    {
        int[] items = tables.Numbers(FeaturedHeroes);
        return [.. items.Select((_, i) => items[(window + i) % items.Length] - HeroRules.AsItem)];
    }

    /// <summary>The pieces among a bracket's rewards are always those of the window's hero.</summary>
    public static IEnumerable<AwardData> RewardsOf(this JsonMgr tables, LimitHero bracket, int window) => bracket.reward.Select(gift =>
        tables.IsPieces(gift.item) ? new() { item = tables.Featured(window)[0], num = gift.num } : gift);

    /// <summary>The pieces of a hero have his id.</summary>
    public static bool IsPieces(this JsonMgr tables, int item) => tables.GetItemConfigByID(item)?.type == (int)FuncType.PIECES;
}

public static class QuizRules
{
    public const int Questions = 10;

    /// <summary>Global numbers of what one answer earns.</summary>
    public const int RightGold = 2706, RightCopper = 2707, WrongCopper = 2708;

    /// <summary>The states in the player record.</summary>
    public const int Closed = 0, Open = 1, Taken = 2;

    /// <summary>Null between the sittings.</summary>
    public static DateTime? SittingEnds(this JsonMgr tables, DateTime now) =>
        tables.OpenAt(DailyHours.Quiz, now) is { } sitting ? now.Date.AddHours(sitting.to) : null;

    public static (int Gold, int Copper) QuizPay(this JsonMgr tables, int right, int wrong) =>
        (right * (int)tables.Number(RightGold), right * (int)tables.Number(RightCopper) + wrong * (int)tables.Number(WrongCopper));
}

/// <summary>A part of each day, from one full hour until another.</summary>
public sealed class DailyHours
{
    /// <summary>The kinds.</summary>
    public const string Meal = "meal", Quiz = "quiz";

    public int ID;
    public string kind = "", name = "";
    public int from, to;

    public override string ToString() => $"{from:00}:00–{to:00}:00";
}

/// <summary>A goal of the hub with what it pays.</summary>
public sealed class ActivityGoal
{
    public int ID, subject, value;
    /// <summary>Of a pack: the usual price in gold, and what it costs.</summary>
    public int[] payfor = [];
    public Reward[] reward = [];
}

partial class JsonMgr
{
    readonly Table<DailyHours> _dailyHours = new(texts, "DailyHours", r => r.ID);
    public IEnumerable<DailyHours> HoursOf(string kind) => _dailyHours.Rows.Where(r => r.kind == kind);
    public DailyHours? OpenAt(string kind, DateTime now) => HoursOf(kind).FirstOrDefault(r => r.from <= now.Hour && now.Hour < r.to);

    /// <summary>The next to begin, today or tomorrow.</summary>
    public DailyHours NextOf(string kind, DateTime now) => HoursOf(kind).OrderBy(r => (r.from <= now.Hour, r.from)).First();

    readonly Lazy<Table<ActivityGoal>> _activityGoal = new(() => new(texts, "ActivityGoal", r => r.ID));
    public ActivityGoal[] GetActivityGoals() => _activityGoal.Value.Rows;
    public ActivityGoal? GetActivityGoal(int id) => _activityGoal.Value[id];

    readonly Lazy<Table<DropGroup>> _wheel = new(() => new(texts, "Wheel", r => r.ID));
    /// <summary>The prizes of the wheel that this ticket turns, in the order of its slots.</summary>
    public DropGroup? GetWheel(int ticket) => _wheel.Value[ticket];
}
