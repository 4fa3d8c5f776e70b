using System.Globalization;
using Qingshi.Tables;
using static Qingshi.Tables.ActivityType;

namespace Qingshi.Client.Activities;

/// <summary>How the goals of the hub read in a list.</summary>
static class GoalTexts
{
    public static (long, long)? Window(ActivityType type) =>
        ActivityModule.GetSiongleton().Configs(type) is [var first, ..] ? (first.Starttime, first.Endtime) : null;

    public static AwardOffer Offer(this ActivityData goal, string title) => new(goal.ID, title, goal.Config.Reward.AsItems(),
        goal.State switch { AwardState.Award => DayState.Claimable, AwardState.Awarded => DayState.Claimed, _ => DayState.Unmet },
        () => ActivityModule.GetSiongleton().Claim(goal.ID));

    public static string getTittle(ActivityType type, int goal) => type switch
    {
        ChongZhiFuDai => $"{Money(goal)}元",
        DengJiJiangLi => $"主公等級達到<color=ffffff>{goal}</color>級",
        JingJiChangPaiMing => $"競技場排名 第<color=ffffff>{goal}</color>名",
        JinZhuTeQuanLiBao => $"VIP <color=ffffff>{goal}</color>",
        KaiFuLeiChong => $"累計儲值 <color=ffffff>{Money(goal)}元</color>",
        LeiJiXiaoFei => $"累計消費 <color=ffffff>{goal}金錠</color>",
        MeiRiChongZhi => $"今日累計儲值 <color=ffffff>{Money(goal)}元</color>",
        ZhanLiJiangLi => $"上陣戰力達到<color=ffffff>{Util.Amount(goal)}</color>",
        ZhaoMuXianShi => $"招賢 <color=ffffff>{goal}次</color>",
        _ => "",
    };

    public static string Progress(ActivityType type, int progress, int goal) => type switch
    {
        JinZhuTeQuanLiBao => $"當前 VIP:{progress}",
        KaiFuLeiChong or MeiRiChongZhi => $"{Money(progress)}/{Money(goal)}",
        ChongZhiFuDai => $"{progress}/1",
        _ => $"{progress}/{goal}",
    };

    public static UIID? Way(ActivityType type) => type switch
    {
        ChongZhiFuDai or JinZhuTeQuanLiBao or KaiFuLeiChong or MeiRiChongZhi => UIID.Recharge,
        JingJiChangPaiMing => UIID.Arena,
        ZhaoMuXianShi => UIID.Recruiting,
        _ => null,
    };

    static string Money(int hundredths) => (hundredths / 100m).ToString("0.##", CultureInfo.InvariantCulture);
}
