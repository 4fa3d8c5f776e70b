using JsonData;
using Qingshi.Client.Players;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Activities;

public sealed class ActivityLevelView : ActivityLevelViewBase, IActivityView
{
    public (long Start, long End)? Window => SevendaysMgr.Window(chongjikuanghuan);

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() => list.Show(Races.Offers(chongjikuanghuan, (offer, goal, day) =>
        offer with { Title = $"第{day}天主公等級達到{goal.condition[0]}級", Progress = $"{Role.Instance.Level}/{goal.condition[0]}" }));
}
