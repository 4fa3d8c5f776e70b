using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

/// <summary>One named look: how a surface or control is drawn in every state, and the measures that a layout needs.</summary>
public class Style
{
    const float LeastHit = 56, UsualReach = 60;

    static readonly Func<float, ControlState, TextStyle> s_unsaid = static (_, _) => Styles.PlainText;

    SKSize _size;

    /// <summary>The words that layouts use.</summary>
    public string Name { get; internal set; } = "";

    /// <summary>The usual size. 0 leaves a length to the layout.</summary>
    public SKSize Size { get => _size; init => _size = value; }

    /// <summary>From the edges to the content.</summary>
    public Edges Padding { get; init; }

    /// <summary>How letters on this surface look in a state, for a surface of the given height.</summary>
    public Func<float, ControlState, TextStyle> Letters { get; init; } = s_unsaid;

    /// <summary>Off for thin grounds such as rows and shades: letters on them look as on what lies below.</summary>
    public bool HasLetters => Letters != s_unsaid;

    /// <summary>How the whole control moves in a state.</summary>
    public Func<ControlState, Nudge> Nudge { get; init; } = static _ => Engine.Nudge.Still;

    /// <summary>Answers the pointer. Its hit area is at least 56 wide and high, also where the drawing is smaller.</summary>
    public bool IsControl { get; init; }

    /// <summary>Concave corners that don't belong to the control.</summary>
    public Func<SKRect, float> Notch { get; init; } = static _ => 0;

    public Stamp? Ground { get; init; }
    public Stamp? Cover { get; init; }

    /// <summary>Its ground hides everything behind its area.</summary>
    public bool IsOpaque { get; init; }

    /// <summary>Its ground dims everything behind its area.</summary>
    public bool IsVeil { get; init; }

    /// <summary>How far shadows and glows reach beyond the area.</summary>
    internal float Reach => Math.Max(Ground?.Reach ?? UsualReach, Cover?.Reach ?? 0);

    /// <summary>Whether something lies over the content: <see cref="DrawOver"/> then has to be called after it.</summary>
    public bool HasCover => Cover != null;

    /// <summary>Draws what lies under the content. Cheap after the first time for a size and state.</summary>
    public virtual void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1) =>
        Ground?.Draw(canvas, area, state, traits, opacity);

    public void DrawOver(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1) =>
        Cover?.Draw(canvas, area, state, traits, opacity);

    public bool Hits(SKRect area, SKPoint point)
    {
        float notch = Notch(area);
        if (IsControl) area.Inflate(MathF.Max(0, (LeastHit - area.Width) / 2), MathF.Max(0, (LeastHit - area.Height) / 2));
        if (!area.Contains(point)) return false;
        float right = MathF.Min(point.X - area.Left, area.Right - point.X), down = MathF.Min(point.Y - area.Top, area.Bottom - point.Y);
        return right * right + down * down >= notch * notch;
    }

    /// <summary>The same look at another usual size: both lengths of a square, else the height.</summary>
    internal Style Sized(float length)
    {
        var copy = (Style)MemberwiseClone();
        copy._size = new(Size.Width == Size.Height ? length : Size.Width, length);
        return copy;
    }
}
