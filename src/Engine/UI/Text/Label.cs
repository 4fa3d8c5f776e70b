using Qingshi.Engine.Drawing;

namespace Qingshi.Engine.UI;

/// <summary>What a text does that is larger than its rectangle.</summary>
public enum Overflow
{
    /// <summary>It goes on beyond the lower edge.</summary>
    Spill,
    /// <summary>Smaller letters.</summary>
    Shrink,
    /// <summary>It ends with "…".</summary>
    Shorten,
}

/// <summary>A text. Its looks come from a <see cref="TextStyle"/>; code may change colour, size and alignment.</summary>
public sealed class Label : Visual, IWantsSize
{
    const float LeastSize = 14;

    string _text = "";
    SKColor? _colour;
    float _size;
    SKTextAlign? _align;
    VerticalAlign? _vertical;
    TextStyle? _basis;
    TextStyle _letters = Styles.PlainText;
    Paragraph? _free;
    Paragraph? _set;
    (float Width, float Height) _setFor;

    public string Text
    {
        get => _text;
        set
        {
            if (value == _text) return;
            _text = value ?? "";
            Forget();
        }
    }

    /// <summary>Without one of its own, a label takes the letters of the surface that it stands on.</summary>
    public TextStyle? Style { get; set => Set(ref field, value); }

    public override SKColor Colour { get => _colour ?? Letters.Colour; set => _colour = value; }

    /// <summary>What a heading has beside its words.</summary>
    public Style? Ornament { get; set => Set(ref field, value); }

    /// <summary>In place of the style's own: the height of the letters, and where they stand.</summary>
    public float Size { get => Letters.Size; set => Set(ref _size, value); }
    public SKTextAlign Align { get => Letters.Align; set => Set(ref _align, value); }
    public VerticalAlign Vertical { get => Letters.Vertical; set => Set(ref _vertical, value); }

    /// <summary>Off: a new line only where the text has one.</summary>
    public bool Wraps { get; set => Set(ref field, value); } = true;

    public Overflow Overflow { get; set => Set(ref field, value); }

    public Markup Markup { get; set => Set(ref field, value); }

    /// <summary>Texts let the pointer through to what they stand on, unless asked.</summary>
    public override bool TakesHits { get; set; }

    /// <summary>The width of the longest line while nothing is wrapped.</summary>
    public float WantedWidth => MathF.Ceiling(Free.Width) + Indent;

    public float HeightFor(float width) =>
        !Wraps || Free.Width <= width - Indent ? Free.Height : SetFor(width - Indent, float.PositiveInfinity).Height;

    protected internal override float Reach => Ornament == null ? base.Reach : 200;

    float Indent => Ornament?.Padding.Left ?? 0;

    /// <summary>The letters in use.</summary>
    public TextStyle Letters
    {
        get
        {
            var basis = Style ?? Surface.LettersAt(Node);
            if (ReferenceEquals(basis, _basis)) return _letters;
            (_basis, _free, _set) = (basis, null, null);
            _letters = _size > 0 ? basis.Sized(_size) : basis;
            if (_align != null || _vertical != null)
                _letters = _letters with { Align = _align ?? basis.Align, Vertical = _vertical ?? basis.Vertical };
            return _letters;
        }
    }

    Paragraph Free
    {
        get
        {
            var letters = Letters;
            return _free ??= new(_text, letters, markup: Markup);
        }
    }

    /// <summary>A text may spill over any edge. One that was never near the visible part isn't set to find that out.</summary>
    protected internal override SKRect Extent(SKRect area) => (_set ?? _free) is not { } set ? base.Extent(area)
        : SKRect.Inflate(area, Reach + Math.Max(0, set.Width - area.Width), Reach + Math.Max(0, set.Height - area.Height));

    protected internal override int? Look(SKRect area) => _text.Length == 0 ? 0 : HashCode.Combine(Fitted(area).Look, _colour);

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (_text.Length == 0) return;
        var set = Fitted(area);
        Ornament?.Draw(painter.Canvas, area, traits: new() { Written = set.Width }, opacity: painter.Alpha);
        area.Left += Indent;
        set.Paint(painter, area, Styles.Tone(_colour, _letters));
    }

    /// <summary>The text as it is set in a rectangle of this size.</summary>
    internal Paragraph Fitted(SKRect area)
    {
        area.Left += Indent;
        bool fits = Free.Width <= area.Width + .5f;
        return fits && (Overflow == Overflow.Spill || Free.Height <= area.Height) || !Wraps && Overflow == Overflow.Spill
            ? Free : SetFor(area.Width, area.Height);
    }

    Paragraph SetFor(float width, float height)
    {
        // The layout asks without a height and the drawing with one: it mustn't be set anew for each.
        if (Overflow == Overflow.Spill) height = float.PositiveInfinity;
        if (_set != null && _setFor == (width, height)) return _set;
        _setFor = (width, height);
        float wrapAt = Wraps || Overflow == Overflow.Shorten ? width : float.PositiveInfinity;
        if (Overflow == Overflow.Shorten && !float.IsInfinity(height))
            return _set = new(_text, _letters, width, Markup, Wraps ? Math.Max(1, (int)((height + 1) / _letters.Line)) : 1);
        _set = new(_text, _letters, wrapAt, Markup);
        if (Overflow != Overflow.Shrink) return _set;
        for (float size = _letters.Size - 1; size >= LeastSize && (_set.Height > height || _set.Width > width); size--)
            _set = new(_text, _letters.Sized(size), wrapAt, Markup);
        return _set;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Forget();
    }

    void Forget()
    {
        _basis = null;
        _free = _set = null;
    }
}
