namespace Qingshi.Client.Activities;

public sealed class UIActivityView : UIActivityViewBase
{
    public override void Redraw() => tabs.Refresh();
}
