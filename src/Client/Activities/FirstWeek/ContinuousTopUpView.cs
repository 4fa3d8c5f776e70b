using JsonData;
using Qingshi.Tables;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Activities;

public sealed class ContinuousTopUpView : ContinuousTopUpViewBase, IActivityView
{
    public (long Start, long End)? Window => SevendaysMgr.Window(lianxuchongzhi);

    public bool EndsAtMidnight => SevendaysMgr.StateOf(lianxuchongzhi, 0) != DayState.Over;

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() =>
        list.Show(Races.Offers(lianxuchongzhi, (offer, goal, _) => offer with { TitlePicture = goal.days, Way = UIID.Recharge }));
}
