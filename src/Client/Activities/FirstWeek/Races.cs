using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The events of the first week that have a goal for each day.</summary>
static class Races
{
    /// <param name="word">Gives a row its words, from the goal and the number of its day.</param>
    public static IEnumerable<AwardOffer> Offers(SevenActivityType race, Func<AwardOffer, SevenChargeData, int, AwardOffer> word) =>
        JsonMgr.GetSingleton().GoalsOf(race).Select((goal, index) => word(Offer(race, goal, index), goal, index + 1));

    /// <summary>A day's row, still without words.</summary>
    public static AwardOffer Offer(SevenActivityType race, SevenChargeData goal, int index) =>
        new(index, "", goal.award.AsItems(), SevendaysMgr.StateOf(race, index), () => SevendaysModule.GetSiongleton().Claim(race, index));
}
