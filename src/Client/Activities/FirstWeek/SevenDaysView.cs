namespace Qingshi.Client.Activities;

public sealed class SevenDaysView : SevenDaysViewBase
{
    public override void Redraw() => tabs.Refresh();
}
