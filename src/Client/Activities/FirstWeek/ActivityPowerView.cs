using JsonData;
using Qingshi.Client.Heroes;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Activities;

public sealed class ActivityPowerView : ActivityPowerViewBase, IActivityView
{
    public (long Start, long End)? Window => SevendaysMgr.Window(tianxiadiyi);

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() => list.Show(Races.Offers(tianxiadiyi, (offer, goal, day) =>
        offer with
        {
            Title = $"第{day}天全軍戰力",
            Detail = $"達到 {Util.Amount(long.Parse(goal.condition[0]))}，目前 {Util.Amount(HeroMgr.Instance.GetTeamFighting())}",
        }));
}
