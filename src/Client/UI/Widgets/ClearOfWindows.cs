using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>A band that passes over all screens: from a window that is open at its place it keeps to an edge that none reaches.</summary>
public sealed class ClearOfWindows : Component
{
    (bool IsAside, bool IsFlat) _shown;
    Vector2? _usualSize;

    /// <summary>Its usual distance from the top.</summary>
    public float Top { get; set; }

    public Edge Edge { get; set; } = Edge.Top;

    /// <summary>Its distance from that edge.</summary>
    public float Margin { get; set; }

    /// <summary>How far it moves sideways on a page that keeps it aside, where the bar's counters aren't dimmed.</summary>
    public float Shift { get; set; }

    /// <summary>Its size on such a page, if the margin there is too narrow for its usual one.</summary>
    public Vector2 FlatSize { get; set; }

    protected override void Enabled() => Frame();

    protected override void Frame()
    {
        _usualSize ??= Node.Box.Size;
        float room = Display.Units.Y - 2 * (Top + _usualSize.Value.Y); // for a window in the middle
        bool isFlat = KeepsBandsAside.IsShown, isAside = isFlat || UIFace.GetSingleton().WindowHeight > room;
        if (_shown == (isAside, isFlat)) return;
        _shown = (isAside, isFlat);
        var box = Node.Box;
        box.Size = isFlat && FlatSize != default ? FlatSize : _usualSize.Value;
        box.Position = box.Position with { X = isFlat ? Shift : 0 };
        box.Inset(isAside ? Edge : Edge.Top, isAside ? Margin : Top, box.Height);
    }
}
