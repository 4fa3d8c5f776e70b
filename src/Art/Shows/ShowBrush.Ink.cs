using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Shows;

// Painting with motifs. Angles are in degrees, clockwise; a colour multiplies those of the motif.
partial class ShowBrush
{
    /// <summary>How flat a circle on the ground looks from the battle's camera.</summary>
    internal const float Ground = 0.42f;

    static readonly SKPaint s_plain = new() { Color = SKColors.White };

    TriangleBatch? _batch, _washes;

    /// <summary>How far the ink of what follows has run out: 0 is whole, 1 is gone.</summary>
    internal float Dry { get; set; }

    /// <summary>Of the whole show, for what is painted on the canvas directly.</summary>
    internal float Opacity => _opacity;

    /// <summary>−1 while a show is mirrored. Writing is stretched by it, so that it can still be read.</summary>
    internal float Facing { get; private set; } = 1;

    /// <summary>Begins to paint the motifs on other processors; otherwise the first show waits for them.</summary>
    public static void Prepare() => Task.Run(static () => MotifSheet.Paint);

    /// <param name="size">Of the motif's longer side.</param>
    /// <param name="wide">Factor on its width; below 0 it is mirrored.</param>
    internal void Stamp(Motif motif, float x, float y, float size, float degrees = 0, SKColor? colour = null,
        float wide = 1, float tall = 1)
    {
        if (size <= 0 || !Dip(motif, colour, out var area, out var tint)) return;
        float step = size / Math.Max(motif.Width, motif.Height);
        Vector2 way = Way(degrees), across = way * (motif.Width * step * wide),
            down = new Vector2(-way.Y, way.X) * (motif.Height * step * tall);
        var corner = new Vector2(x, y) - across * motif.Root.X - down * motif.Root.Y;
        _batch!.Rung(corner, corner + across, new(area.Left, area.Top), new(area.Right, area.Top), tint, tint, false);
        _batch.Rung(corner + down, corner + down + across, new(area.Left, area.Bottom), new(area.Right, area.Bottom), tint, tint, true);
    }

    /// <summary>An upright motif that waves: a flame, a snake, a flag.</summary>
    /// <param name="lean">How far its tip hangs to the right, in parts of its height.</param>
    /// <param name="wave">Where the wave is that runs up through it, in turns.</param>
    internal void Wave(Motif motif, float x, float y, float height, float lean, float wave, float wide = 1,
        float sway = 0.06f, SKColor? colour = null)
    {
        if (height <= 0 || !Dip(motif, colour, out var area, out var tint)) return;
        int steps = height > 2 ? 7 : 4;
        float width = wide * height * motif.Width / motif.Height;
        for (int i = 0; i <= steps; i++)
        {
            float up = (float)i / steps, row = area.Bottom - up * area.Height;
            float aside = height * up * (lean * (1.4f - 0.4f * up) + sway * MathF.Sin(MathF.Tau * (0.9f * up - wave)));
            var left = new Vector2(x + aside - width * motif.Root.X, y + height * (1 - motif.Root.Y - up));
            _batch!.Rung(left, left + new Vector2(width, 0), new(area.Left, row), new(area.Right, row), tint, tint, i > 0);
        }
    }

    /// <summary>A lying motif from its tail to its head.</summary>
    internal void Streak(Motif motif, Vector2 tail, Vector2 head, float width, SKColor? colour = null)
    {
        if (tail == head || width <= 0 || !Dip(motif, colour, out var area, out var tint)) return;
        var way = Vector2.Normalize(head - tail);
        var half = new Vector2(-way.Y, way.X) * (width / 2);
        _batch!.Rung(tail - half, tail + half, new(area.Left, area.Top), new(area.Left, area.Bottom), tint, tint, false);
        _batch.Rung(head - half, head + half, new(area.Right, area.Top), new(area.Right, area.Bottom), tint, tint, true);
    }

    /// <summary>A lying motif bent along an oval, from its tail to its head; 0 degrees is at the right.</summary>
    /// <param name="flat">Height of the oval for a width of 1.</param>
    /// <param name="tilt">Turns the whole oval.</param>
    internal void Arc(Motif motif, float x, float y, float radius, float from, float to, float width,
        SKColor colour, float flat = 1, float tilt = 0)
    {
        if (radius <= 0 || width <= 0 || from == to || !Dip(motif, colour, out var area, out var tint)) return;
        int steps = Math.Clamp((int)(MathF.Abs(to - from) * MathF.Sqrt(radius) / 17), 3, 30);
        Vector2 middle = new(x, y), right = Way(tilt), down = new Vector2(-right.Y, right.X) * flat;
        for (int i = 0; i <= steps; i++)
        {
            float along = (float)i / steps, column = area.Left + along * area.Width;
            var way = Way(float.Lerp(from, to, along));
            var outwards = right * way.X + down * way.Y;
            _batch!.Rung(middle + outwards * (radius + width / 2), middle + outwards * Math.Max(0, radius - width / 2),
                new(column, area.Top), new(column, area.Bottom), tint, tint, i > 0);
        }
    }

    /// <summary>
    /// A wash that changes from one colour on an inner oval to another on an outer one. It lies under all motifs and needs nothing of
    /// their sheet, which takes most of their time.
    /// </summary>
    internal void Wash(float x, float y, float inner, float outer, SKColor inside, SKColor outside, float flat = 1)
    {
        if (inside.Alpha + outside.Alpha == 0) return;
        _washes ??= new(s_plain);
        for (int i = 0; i <= 20; i++)
        {
            Vector2 middle = new(x, y), way = Way(18 * i) * new Vector2(1, flat);
            _washes.Rung(middle + way * inner, middle + way * outer, default, default, Thinned(inside), Thinned(outside), i > 0);
        }
    }

    /// <summary>One unit in a direction.</summary>
    internal static Vector2 Way(float degrees)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(cosine, sine);
    }

    /// <summary>Finds the motif on the sheet; false if nothing of it would be seen.</summary>
    bool Dip(Motif motif, SKColor? colour, out SKRect area, out SKColor tint)
    {
        _batch ??= new(MotifSheet.Paint);
        (area, tint) = (motif.Area, Thinned(colour ?? SKColors.White));
        area.Offset(0, MotifSheet.Down(Dry));
        return Dry < 1 && tint.Alpha > 0;
    }

    SKColor Thinned(SKColor colour) => colour.At(colour.Alpha / 255f * _opacity);
}
