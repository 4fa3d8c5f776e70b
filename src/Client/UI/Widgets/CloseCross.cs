namespace Qingshi.Client.UI;

/// <summary>Clicks the <see cref="WayOut"/> of the window in whose corner it stands.</summary>
public sealed class CloseCross : CloseCrossBase
{
    protected override void Created() => Node.Get<Button>()!.Clicked = Leave;

    void Leave() => Node.Parent!.GetBelow<WayOut>()!.Node.Get<Button>()!.Click();
}
