using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

public delegate void StampPainter(SKCanvas canvas, SKRect area, ControlState state, Traits traits);

/// <summary>
/// A drawing that is painted once for each size and state, and from then on only copied. Shadows and glow may reach out
/// of the area by the given distance.
/// </summary>
public sealed class Stamp
{
    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest), Smooth = new(SKFilterMode.Linear);

    static int s_count;

    readonly int _id = Interlocked.Increment(ref s_count);
    readonly float _reach;
    readonly StampPainter _paint;
    readonly bool _minds, _varies, _even;

    Stamp(float reach, StampPainter paint, bool minds, bool varies, bool even) =>
        (_reach, _paint, _minds, _varies, _even) = (reach, paint, minds, varies, even);

    /// <summary>Looks the same in every state.</summary>
    public Stamp(float reach, Action<SKCanvas, SKRect> paint)
        : this(reach, (canvas, area, _, _) => paint(canvas, area), false, false, false) { }

    public Stamp(float reach, Action<SKCanvas, SKRect, ControlState> paint)
        : this(reach, (canvas, area, state, _) => paint(canvas, area, state), true, false, false) { }

    /// <summary>Also depends on grade, party or count.</summary>
    public Stamp(float reach, StampPainter paint) : this(reach, paint, true, true, false) { }

    internal float Reach => _reach;

    /// <summary>A ground that looks the same at every x. It is painted narrow and stretched.</summary>
    public static Stamp Even(Action<SKCanvas, SKRect> paint) => new(0, (canvas, area, _, _) => paint(canvas, area), false, false, true);

    /// <summary>From and to are shares of the width that are to be seen.</summary>
    public void Draw(SKCanvas canvas, SKRect area, ControlState state, in Traits traits, float opacity = 1, float from = 0, float to = 1)
    {
        float density = Styles.Density;
        int width = _even ? 4 : (int)MathF.Round(area.Width * density), height = (int)MathF.Round(area.Height * density);
        if (width <= 0 || height <= 0 || opacity <= 0 || to <= from) return;

        int look = (_minds ? (int)state : 0) | (_varies ? traits.Grade << 8 | traits.Party << 12 | traits.Count << 16 : 0);
        var key = new StampKey(_id, width, height, look);
        var stamps = StampCache.Mine;
        var print = stamps.Find(key) ?? stamps.Keep(key, Paint(width, height, state, traits));

        var image = print.Image;
        var ink = opacity < 1 ? stamps.Faded(opacity) : null;
        var matrix = canvas.TotalMatrix;
        var seen = new SKRect(0, 0, image.Width, image.Height);
        if (from > 0) seen.Left = Math.Clamp(from * width - print.Left, 0, image.Width);
        if (to < 1) seen.Right = Math.Clamp(to * width - print.Left, 0, image.Width);
        if (_even || !IsExact(matrix))
        {
            float across = area.Width / width, down = area.Height / height, left = area.Left + print.Left * across,
                top = area.Top + print.Top * down;
            canvas.DrawImage(image, seen,
                new SKRect(left + seen.Left * across, top, left + seen.Right * across, top + seen.Height * down), Smooth, ink);
            return;
        }

        // Pixels fall onto those of the screen. That keeps them sharp and makes the copy several times as fast.
        float x = MathF.Round(matrix.TransX + area.Left * density) + print.Left,
            y = MathF.Round(matrix.TransY + area.Top * density) + print.Top;
        canvas.Save();
        canvas.ResetMatrix();
        if (from <= 0 && to >= 1) canvas.DrawImage(image, x, y, Exact, ink);
        else canvas.DrawImage(image, seen, new SKRect(x + seen.Left, y, x + seen.Right, y + seen.Height), Exact, ink);
        canvas.Restore();
    }

    /// <summary>Whether the canvas shows stamps as they were painted, neither turned nor scaled.</summary>
    public static bool IsExact(SKCanvas canvas) => IsExact(canvas.TotalMatrix);

    static bool IsExact(in SKMatrix matrix) =>
        MathF.Abs(matrix.ScaleX - Styles.Density) < 0.0005f && matrix.ScaleY == matrix.ScaleX && matrix.SkewX == 0;

    Print Paint(int width, int height, ControlState state, Traits traits)
    {
        float density = Styles.Density;
        int margin = (int)MathF.Ceiling(_reach * density);
        using var surface =
            SKSurface.Create(new SKImageInfo(width + 2 * margin, height + 2 * margin, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(margin, margin);
        surface.Canvas.Scale(density);
        _paint(surface.Canvas, Area.At(0, 0, width / density, height / density), state, traits);
        if (margin == 0) return new(surface.Snapshot(), 0, 0);
        var used = Used(surface, margin);
        return new(surface.Snapshot(used), used.Left - margin, used.Top - margin);
    }

    /// <summary>The part inside the margins and what can be seen around it: every needless pixel costs time in each frame.</summary>
    static SKRectI Used(SKSurface surface, int margin)
    {
        using var pixels = surface.PeekPixels();
        int width = pixels.Width, height = pixels.Height;
        int left = 0, top = 0, right = width, bottom = height;
        while (top < margin && IsClear(pixels, 0, top, width, top + 1)) top++;
        while (bottom > height - margin && IsClear(pixels, 0, bottom - 1, width, bottom)) bottom--;
        while (left < margin && IsClear(pixels, left, top, left + 1, bottom)) left++;
        while (right > width - margin && IsClear(pixels, right - 1, top, right, bottom)) right--;
        return new(left, top, right, bottom);
    }

    static bool IsClear(SKPixmap pixels, int left, int top, int right, int bottom)
    {
        const uint visible = 4; // of 255
        var all = pixels.GetPixelSpan<uint>();
        for (int y = top; y < bottom; y++)
        {
            foreach (uint pixel in all.Slice(y * pixels.Width + left, right - left))
            {
                if (pixel >> 24 >= visible) return false;
            }
        }
        return true;
    }
}
