using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

delegate void Painter(SKCanvas canvas, SKRect area, ControlState state, Traits traits);

/// <summary>
/// A drawing that is painted once for each size and state, and from then on only copied. Shadows and glow may reach out
/// of the area by the given distance.
/// </summary>
sealed class Stamp
{
    static int count;

    readonly int id = Interlocked.Increment(ref count);
    readonly float reach;
    readonly Painter paint;
    readonly bool minds, varies, even;

    Stamp(float reach, Painter paint, bool minds, bool varies, bool even) =>
        (this.reach, this.paint, this.minds, this.varies, this.even) = (reach, paint, minds, varies, even);

    /// <summary>Looks the same in every state.</summary>
    public Stamp(float reach, Action<SKCanvas, SKRect> paint) : this(reach, (canvas, area, _, _) => paint(canvas, area), false, false, false) { }

    public Stamp(float reach, Action<SKCanvas, SKRect, ControlState> paint)
        : this(reach, (canvas, area, state, _) => paint(canvas, area, state), true, false, false) { }

    /// <summary>Also depends on rarity, kingdom or count.</summary>
    public Stamp(float reach, Painter paint) : this(reach, paint, true, true, false) { }

    /// <summary>A ground that looks the same at every x. It is painted narrow and stretched.</summary>
    public static Stamp Even(Action<SKCanvas, SKRect> paint) => new(0, (canvas, area, _, _) => paint(canvas, area), false, false, true);

    /// <summary>From and to are shares of the width that are to be seen.</summary>
    public void Draw(SKCanvas canvas, SKRect area, ControlState state, in Traits traits, float opacity = 1, float from = 0, float to = 1)
    {
        float density = Styles.Density;
        int width = even ? 4 : (int)MathF.Round(area.Width * density), height = (int)MathF.Round(area.Height * density);
        if (width <= 0 || height <= 0 || opacity <= 0 || to <= from) return;

        int look = (minds ? (int)state : 0) | (varies ? (int)traits.Rarity << 8 | (int)traits.Kingdom << 12 | traits.Count << 16 : 0);
        var key = new StampKey(id, width, height, look);
        var stamps = StampCache.Mine;
        int margin = (int)MathF.Ceiling(reach * density);
        var image = stamps.Find(key) ?? stamps.Keep(key, Paint(width, height, margin, state, traits));

        var place = even ? area : Place(canvas, area, width, height, margin, density);
        var ink = opacity < 1 ? stamps.Faded(opacity) : null;
        if (from <= 0 && to >= 1)
        {
            canvas.DrawImage(image, place, StampCache.Sampling, ink);
            return;
        }
        var seen = new SKRect(margin + from * width, 0, margin + to * width, image.Height);
        float scale = place.Width / image.Width;
        canvas.DrawImage(image, seen, new SKRect(place.Left + seen.Left * scale, place.Top, place.Left + seen.Right * scale, place.Bottom), StampCache.Sampling, ink);
    }

    SKImage Paint(int width, int height, int margin, ControlState state, Traits traits)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width + 2 * margin, height + 2 * margin, SKColorType.Rgba8888, SKAlphaType.Premul));
        float density = Styles.Density;
        surface.Canvas.Translate(margin, margin);
        surface.Canvas.Scale(density);
        paint(surface.Canvas, Area.At(0, 0, width / density, height / density), state, traits);
        return surface.Snapshot();
    }

    /// <summary>Where the image goes. Unless the canvas turns or scales it, its pixels fall onto those of the screen, which keeps it sharp.</summary>
    static SKRect Place(SKCanvas canvas, SKRect area, int width, int height, int margin, float density)
    {
        float around = margin / density;
        var matrix = canvas.TotalMatrix;
        if (MathF.Abs(matrix.ScaleX - density) > 0.0005f || matrix.SkewX != 0 || matrix.ScaleY != matrix.ScaleX)
        {
            return new(area.Left - around, area.Top - around, area.Right + around, area.Bottom + around);
        }
        float left = MathF.Round(matrix.TransX + area.Left * density) - margin, top = MathF.Round(matrix.TransY + area.Top * density) - margin;
        return SKRect.Create((left - matrix.TransX) / density, (top - matrix.TransY) / density, (width + 2 * margin) / density, (height + 2 * margin) / density);
    }
}
