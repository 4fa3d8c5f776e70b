using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Activities;

/// <summary>The events of the first week that have a goal for each day.</summary>
static class Races
{
    /// <param name="word">Gives a row its words, from the goal and the number of its day.</param>
    public static IEnumerable<AwardOffer> Offers(SevenActivityType race, Func<AwardOffer, SevenChargeData, int, AwardOffer> word) =>
        JsonMgr.GetSingleton().GoalsOf(race).Select((goal, index) => word(Offer(race, goal, index), goal, index + 1));

    /// <summary>A day's row, still without words.</summary>
    public static AwardOffer Offer(SevenActivityType race, SevenChargeData goal, int index) =>
        new("", goal.award.AsItems(), SevendaysMgr.StateOf(race, index), () => SevendaysModule.GetSiongleton().Claim(race, index));
}

public sealed class ActivityLevelView : ActivityLevelViewBase, IActivityView
{
    public (long Start, long End)? Window => SevendaysMgr.Window(chongjikuanghuan);

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() => list.Show(Races.Offers(chongjikuanghuan, (offer, goal, day) =>
        offer with { Title = $"第{day}天主公等級達到{goal.condition[0]}級", Progress = $"{Role.Instance.Level}/{goal.condition[0]}" }));
}

public sealed class ActivityPowerView : ActivityPowerViewBase, IActivityView
{
    public (long Start, long End)? Window => SevendaysMgr.Window(tianxiadiyi);

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() => list.Show(Races.Offers(tianxiadiyi, (offer, goal, day) =>
        offer with { Title = $"第{day}天總戰力達到", Detail = $"{HeroMgr.Instance.GetTeamFighting()}/{goal.condition[0]}" }));
}

public sealed class ContinuousTopUpView : ContinuousTopUpViewBase, IActivityView
{
    public (long Start, long End)? Window => SevendaysMgr.Window(lianxuchongzhi);

    public bool EndsAtMidnight => SevendaysMgr.StateOf(lianxuchongzhi, 0) != DayState.Over;

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() =>
        list.Show(Races.Offers(lianxuchongzhi, (offer, goal, _) => offer with { TitlePicture = goal.days, Way = UIID.Recharge }));
}
