namespace Qingshi.Client.UI;

/// <summary>A smaller window that belongs to a screen.</summary>
public sealed class PanelOver : PanelOverBase
{
    protected override void Created() => shade_btn.Clicked = () => Open(false);

    public void Open(bool open) => Node.Active = open;
}
