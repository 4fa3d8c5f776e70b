using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The page of every activity that is a list of goals.</summary>
public sealed class CommonActivityView : CommonActivityViewBase, IActivityView
{
    ActivityType _type;

    public (long Start, long End)? Window => GoalTexts.Window(_type);

    public void InitActivity(ActivityTab row) => (_type, list.Colour) = ((ActivityType)row.ID, row.colour);

    // Among ranks the greatest number is the easiest.
    public void RefreshActivity() => list.Show(ActivityModule.GetSiongleton().GetActivityData(_type)
        .OrderBy(goal => _type == ActivityType.JingJiChangPaiMing ? -goal.Config.Value : goal.Config.Value)
        .Select(goal => goal.Offer(GoalTexts.getTittle(_type, goal.Config.Value)) with
        {
            Progress = GoalTexts.Progress(_type, goal.Pro, goal.Config.Value), Way = GoalTexts.Way(_type),
        }), _type);
}
