namespace Qingshi.Client.UI;

/// <summary>On a page that needs its whole height: bands make way for it as they do for windows (<see cref="ClearOfWindows"/>).</summary>
public sealed class KeepsBandsAside : Component
{
    static readonly List<KeepsBandsAside> s_pages = [];

    /// <summary>Closed pages run on unseen, and count for nothing.</summary>
    public static bool IsShown => s_pages.Exists(static page => page.Node.Layer != Layers.HideUI);

    protected override void Enabled() => s_pages.Add(this);

    protected override void Disabled() => s_pages.Remove(this);
}
