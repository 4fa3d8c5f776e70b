using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// A ground in one of the interface's styles: windows, sheets, buttons, slots, bars. A style that answers the pointer follows
/// the control on the same node or the nearest one above.
/// </summary>
public sealed class Surface : Visual
{
    const float HoverTime = .09f, PressTime = .06f, ReleaseTime = .12f;

    Control? _control;
    ControlState _shown, _before;
    double _since;
    float _time;
    bool _isNew;

    public Style? Style { get; set { (field, _control) = (value, null); } }

    /// <summary>What the game says of it: chosen, locked, empty. The pointer's part comes from the control.</summary>
    public ControlState State { get; set; }

    /// <summary>Grade, party, counts and shares, for the styles that show them.</summary>
    public Traits Traits { get; set; }

    /// <summary>How much of a bar is filled, 0 to 1.</summary>
    public float Share { get => Traits.Share; set => Traits = Traits with { Share = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1) }; }

    /// <summary>Everything that holds now.</summary>
    public ControlState Shown => State | (Style is { IsControl: true } && Control is { } control ? control.State : ControlState.Normal);

    /// <summary>How text on it looks now; none where that is up to what lies below.</summary>
    public TextStyle? Letters => Style is { HasLetters: true } ? Style.Letters(Node.Box.Height, Shown) : null;

    /// <summary>How text without a style of its own looks at a node.</summary>
    internal static TextStyle LettersAt(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Get<Surface>()?.Letters is { } letters) return letters;
        return Styles.PlainText;
    }

    protected internal override float Reach => Style?.Reach ?? 0;

    protected internal override bool IsOpaque => Style is { IsOpaque: true } && Colour.Alpha == byte.MaxValue;

    protected internal override bool IsVeil => Style is { IsVeil: true };

    protected internal override bool HasCover => Style is { HasCover: true };

    Control? Control => _control is { Gone: false } ? _control : _control = Node.GetAbove<Control>();

    protected override void Enabled() => (_control, _isNew) = (null, true);

    protected internal override int? Look(SKRect area) => HashCode.Combine(Style, _shown, Traits, Colour, Progress);

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (Style == null) return;
        float opacity = painter.Alpha * Colour.Alpha / 255, done = Progress;
        if (done < 1) Style.Draw(painter.Canvas, area, _before, Traits, opacity);
        Style.Draw(painter.Canvas, area, _shown, Traits, opacity * done);
    }

    protected internal override void PaintCover(Painter painter, SKRect area) =>
        Style!.DrawOver(painter.Canvas, area, _shown, Traits, painter.Alpha);

    protected internal override bool Covers(SKRect area, SKPoint point) => Style?.Hits(area, point) ?? area.Contains(point);

    /// <summary>How the node with all that lies on it is moved now; false when it stands still.</summary>
    internal bool Moves(out Nudge nudge)
    {
        nudge = Nudge.Still;
        if (Style == null) return false;
        var now = Shown;
        if (now != _shown)
        {
            bool pressed = now.HasFlag(ControlState.Pressed), released = _shown.HasFlag(ControlState.Pressed) && !pressed;
            _time = _isNew ? 0 : pressed ? PressTime : released ? ReleaseTime : HoverTime;
            (_before, _shown, _since) = (_shown, now, Clock.RealNow);
        }
        _isNew = false;
        float done = Progress;
        nudge = Style.Nudge(_shown);
        if (done < 1)
        {
            var from = Style.Nudge(_before);
            if (_time == ReleaseTime) done = Ease.Overshoot(done);
            nudge = new(from.Scale + (nudge.Scale - from.Scale) * done, from.Down + (nudge.Down - from.Down) * done);
        }
        return nudge != Nudge.Still;
    }

    float Progress => _time > 0 ? (float)Math.Min(1, (Clock.RealNow - _since) / _time) : 1;
}
