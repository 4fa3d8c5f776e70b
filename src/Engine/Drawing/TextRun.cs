namespace Qingshi.Engine.Drawing;

/// <summary>One line of text, measured and ready to be drawn again and again. Keep it as long as the text stays.</summary>
public sealed class TextRun
{
    readonly SKTextBlob? _letters;
    readonly Stamp? _stamp;

    internal TextRun(string text, TextStyle style)
    {
        Style = style;
        var font = Lettering.Font(style);
        using var builder = new SKTextBlobBuilder();
        var ids = new List<ushort>();
        var places = new List<SKPoint>();
        SKFont? owner = null;
        float x = 0, y = 0;

        void Finish()
        {
            if (owner != null) builder.AddPositionedRun(ids.ToArray(), owner, places.ToArray());
            ids.Clear();
            places.Clear();
        }

        foreach (var character in text.EnumerateRunes())
        {
            var glyph = font[character];
            if (glyph.Font != owner) Finish();
            owner = glyph.Font;
            ids.Add(glyph.Id);
            places.Add(style.Upright > 0 ? new((style.Size - glyph.Width) / 2, y) : new(x, 0));
            x += glyph.Width + style.Tracking;
            y += style.Upright;
        }
        Finish();
        _letters = builder.Build();
        Width = style.Upright > 0 ? style.Size : Math.Max(0, x - style.Tracking);
        Height = style.Upright > 0 ? y : style.Line;
        // Gilding and shadows take several passes, so they are kept as a picture.
        if (style.Gilded || style.Shadow > 0)
        {
            _stamp = new(style.Size * 0.1f + style.Outline + 2 * style.Shadow,
                (canvas, _) => Write(canvas, 0, style.Size, style.Colour, style.Gilded, 1));
        }
    }

    public TextStyle Style { get; }
    public float Width { get; }
    public float Height { get; }

    /// <summary>Draws the letters from their left side on a baseline (of upright text: that of the first letter).</summary>
    public void Draw(SKCanvas canvas, float x, float baseline, SKColor? colour = null, float opacity = 1)
    {
        if (_stamp != null && colour == null && Stamp.IsExact(canvas))
        {
            var area = Area.At(x, baseline - Style.Size, Width, (Style.Upright > 0 ? Height : Style.Size) + 0.3f * Style.Size);
            _stamp.Draw(canvas, area, default, default, opacity);
        }
        else if (opacity > 0) Write(canvas, x, baseline, colour ?? Style.Colour, Style.Gilded && colour == null, opacity);
    }

    void Write(SKCanvas canvas, float x, float baseline, SKColor colour, bool gilded, float opacity)
    {
        if (_letters == null) return;
        var inks = Inks.Mine;
        if (Style.Shadow > 0)
        {
            float fall = Style.Shadow * 0.6f;
            canvas.DrawText(_letters, x, baseline + fall, inks.Shadow(fall, opacity));
        }
        if (Style.Outline > 0) canvas.DrawText(_letters, x, baseline, inks.Outline(Style, opacity));
        if (!gilded)
        {
            canvas.DrawText(_letters, x, baseline, inks.Fill(colour, opacity));
            return;
        }
        canvas.Save();
        canvas.Translate(x, baseline); // the gradient lies around the baseline
        canvas.DrawText(_letters, 0, 0, inks.Gilding(Style, opacity));
        canvas.Restore();
    }

    /// <summary>The paints that all runs share, one set for each thread, so that drawing text allocates nothing.</summary>
    sealed class Inks
    {
        [ThreadStatic] static Inks? s_mine;

        readonly SKPaint _fill = new() { IsAntialias = true };
        readonly SKPaint _outline = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
        readonly Dictionary<float, SKPaint> _shadows = [];
        readonly Dictionary<(float Size, SKColor[]? Colours), SKPaint> _gildings = [];

        public static Inks Mine => s_mine ??= new();

        public SKPaint Fill(SKColor colour, float opacity)
        {
            _fill.Color = Faded(colour, opacity);
            return _fill;
        }

        public SKPaint Outline(TextStyle style, float opacity)
        {
            _outline.Color = Faded(style.OutlineColour, opacity);
            _outline.StrokeWidth = style.Outline * 2; // the inner half lies under the letters
            return _outline;
        }

        public SKPaint Shadow(float blur, float opacity)
        {
            if (!_shadows.TryGetValue(blur, out var paint))
            {
                _shadows[blur] = paint = new() { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) };
            }
            paint.Color = Colours.Shade.At(0.75f * opacity);
            return paint;
        }

        public SKPaint Gilding(TextStyle style, float opacity)
        {
            if (!_gildings.TryGetValue((style.Size, style.Gilding), out var paint))
            {
                float middle = -Lettering.Font(style).Baseline;
                paint = Tint.Down(Area.Around(0, middle, 0, style.Size * 0.9f), style.Gilding!).Paint();
                _gildings[(style.Size, style.Gilding)] = paint;
            }
            paint.Color = SKColors.White.At(opacity);
            return paint;
        }

        static SKColor Faded(SKColor colour, float opacity) => opacity >= 1 ? colour : colour.At(colour.Alpha / 255f * opacity);
    }
}
