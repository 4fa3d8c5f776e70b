namespace Qingshi.Client.UI;

/// <summary>A band that passes over all screens: while a window is open, it keeps to an edge that no window reaches.</summary>
public sealed class ClearOfWindows : Component
{
    bool _isAside;

    /// <summary>Its usual distance from the top.</summary>
    public float Top { get; set; }

    public Edge Edge { get; set; } = Edge.Top;

    /// <summary>Its distance from that edge.</summary>
    public float Margin { get; set; }

    /// <summary>How far it moves sideways on a page that keeps it aside, where the bar's counters aren't dimmed.</summary>
    public float Shift { get; set; }

    protected override void Enabled() => Frame();

    protected override void Frame()
    {
        float x = KeepsBandsAside.IsShown ? Shift : 0;
        if (Node.Box.Position.X != x) Node.Box.Position = Node.Box.Position with { X = x };
        if (_isAside == (UIFace.GetSingleton().ShowsWindow || KeepsBandsAside.IsShown)) return;
        _isAside = !_isAside;
        Node.Box.Inset(_isAside ? Edge : Edge.Top, _isAside ? Margin : Top, Node.Box.Height);
    }
}
