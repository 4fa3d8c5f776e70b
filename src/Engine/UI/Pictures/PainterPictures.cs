/*
 * Draws sprites, images and filled rectangles, with the painter's Alpha multiplied into the
 * opacity of the given colour. Sprite hands unsliced pictures to Image and stretches sliced ones
 * itself; both get tint and grey from PaintFor, which takes its filter from the cache in Filter.
 * They share one _paint with Fill, so what PaintFor returns holds only until the next call.
 */
namespace Qingshi.Engine.UI;

// What visuals draw with. The paints are shared, so that drawing allocates nothing.
public sealed partial class Painter
{
    const int MostFilters = 256;

    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    static readonly Dictionary<(SKColor, bool), SKColorFilter> s_filters = [];

    readonly SKPaint _paint = new() { IsAntialias = true };

    public void Sprite(Sprite sprite, SKRect area, SKColor colour, bool grey = false)
    {
        if (!sprite.Sliced)
        {
            Image(sprite.Image, sprite.Part, area, colour, grey);
            return;
        }
        var paint = PaintFor(colour, grey);
        if (sprite.Density == 1)
        {
            Canvas.DrawImageLattice(sprite.Image, sprite.Slices, area, SKFilterMode.Linear, paint);
            return;
        }
        // Unstretched edges take one unit per pixel, so the canvas shrinks as the area grows: at
        // density 2, 100 units are drawn as 200 at half scale, and a 20 pixel edge covers 10.
        float scale = sprite.Density;
        int saved = Canvas.Save();
        Canvas.Translate(area.Left, area.Top);
        Canvas.Scale(1 / scale);
        Canvas.DrawImageLattice(sprite.Image, sprite.Slices, SKRect.Create(area.Width * scale, area.Height * scale),
            SKFilterMode.Linear, paint);
        Canvas.RestoreToCount(saved);
    }

    public void Image(SKImage image, SKRect part, SKRect area, SKColor colour, bool grey = false) =>
        Canvas.DrawImage(image, part, area, s_smooth, PaintFor(colour, grey));

    public void Fill(SKRect area, SKColor colour, float radius = 0)
    {
        // A tint left by PaintFor would otherwise colour the fill.
        _paint.ColorFilter = null;
        _paint.Color = colour.WithAlpha((byte)(colour.Alpha * Alpha + .5f));
        if (radius > 0) Canvas.DrawRoundRect(area, radius, radius, _paint);
        else Canvas.DrawRect(area, _paint);
    }

    SKPaint PaintFor(SKColor colour, bool grey)
    {
        _paint.Color = SKColors.White.WithAlpha((byte)(colour.Alpha * Alpha + .5f));
        // Opacity stays in the paint, so a colour that only fades keeps one filter.
        var tint = colour.WithAlpha(255);
        _paint.ColorFilter = tint == SKColors.White && !grey ? null : Filter(tint, grey);
        return _paint;
    }

    static SKColorFilter Filter(SKColor tint, bool grey)
    {
        if (s_filters.TryGetValue((tint, grey), out var filter)) return filter;
        if (s_filters.Count >= MostFilters) s_filters.Clear(); // a colour in motion fills the list; the finalizers free the old ones
        var (r, g, b) = (tint.Red / 255f, tint.Green / 255f, tint.Blue / 255f);
        const float Red = .299f, Green = .587f, Blue = .114f;
        // Grey gives each colour row the same weighted sum times its tint: pure red under white
        // becomes .299 in all three.
        return s_filters[(tint, grey)] = SKColorFilter.CreateColorMatrix(grey
            ? [Red * r, Green * r, Blue * r, 0, 0, Red * g, Green * g, Blue * g, 0, 0, Red * b, Green * b, Blue * b, 0, 0, 0, 0, 0, 1, 0]
            : [r, 0, 0, 0, 0, 0, g, 0, 0, 0, 0, 0, b, 0, 0, 0, 0, 0, 1, 0]);
    }
}
