using static Qingshi.Engine.Models.Space;

namespace Qingshi.Engine.Models;

/// <summary>One peak; all parts of the picture's width or the range's height.</summary>
readonly record struct Peak(double X, double Height, double Width)
{
    public static implicit operator Peak((double X, double Height, double Width) peak) => new(peak.X, peak.Height, peak.Width);
}

/// <summary>
/// One range of ink-wash mountains: a wash that fades to nothing at its foot, short brush strokes that run downhill,
/// and a crest line that breaks off here and there. Sizes count in pixels of a picture 1920 wide.
/// </summary>
sealed record MountainRange(double Foot, double Height, SKColor Crest, SKColor Slope, int Seed, Peak[] Peaks) : IScrollLayer
{
    const int Step = 3; // pixels between two points of the crest

    /// <summary>How much the crest trembles.</summary>
    public double Roughness { get; init; } = 1;

    public double Strokes { get; init; } = 1;

    /// <summary>Far ranges are soft.</summary>
    public double Blur { get; init; }

    /// <summary>Where the wash has vanished: 1 = at the foot.</summary>
    public double Fade { get; init; } = 1;

    public void Paint(SKCanvas canvas, double width)
    {
        double[] crest = CrestLine(width);
        var corners = new SKPoint[crest.Length + 2];
        for (int i = 0; i < crest.Length; i++) corners[i] = Drawing.Spot(i * Step, crest[i]);
        corners[^2] = Drawing.Spot(width + 8, Foot + 0.3 * Height);
        corners[^1] = Drawing.Spot(-4, Foot + 0.3 * Height);
        using var shape = Drawing.Polygon(corners);
        using (var wash = Drawing.Run(Drawing.Spot(0, crest.Min()), Drawing.Spot(0, Foot), (0, Crest), (0.55 * Fade, Slope.Fade(Slope.Alpha / 340.0)),
            (Fade, Slope.Fade(0))))
        {
            wash.MaskFilter = Softness(1);
            canvas.DrawPath(shape, wash);
        }
        if (Strokes == 0) return;
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        PaintStrokes(canvas, crest, width);
        canvas.Restore();
        PaintCrest(canvas, crest);
    }

    double[] CrestLine(double width)
    {
        var crest = new double[(int)(width / Step) + 2];
        for (int i = 0; i < crest.Length; i++)
        {
            double x = i * Step / width, rise = 0;
            foreach (var peak in Peaks)
            {
                double slope = peak.Height * Math.Exp(-1.3 * Math.Pow(Math.Abs(x - peak.X) / peak.Width, 1.55));
                rise = Math.Max(rise, slope) + 0.22 * Math.Min(rise, slope);
            }
            double tremble = 0.20 * (Noise.Sum(x * 22, Seed) - 0.5) + 0.07 * (Noise.Sum(x * 90, Seed + 5, 4) - 0.5);
            crest[i] = Foot - Height * Math.Max(0, rise + tremble * Roughness * (0.35 + rise));
        }
        return crest;
    }

    /// <summary>The "hemp-fibre" strokes that give a painted mountain its body.</summary>
    void PaintStrokes(SKCanvas canvas, double[] crest, double width)
    {
        var random = new Random(Seed);
        double small = Math.Min(1, width / 1000), tall = Height / 300;
        for (int count = (int)(0.55 * width * Strokes); count > 0; count--)
        {
            int i = random.Next(4, crest.Length - 4);
            double free = Foot - crest[i], depth = random.NextDouble() * random.NextDouble() * free * 0.62;
            double slope = (crest[i + 3] - crest[i - 3]) / (6 * Step), downhill = slope > 0 ? 1 : -1;
            double length = (10 + 34 * random.NextDouble()) * tall * small;
            double x = i * Step, y = crest[i] + depth;
            using var paint = Drawing.Line(Crest.Fade(0.22 * Math.Max(0, 1 - depth / (free + 1))), (1 + 3.2 * random.NextDouble() * tall) * small);
            paint.MaskFilter = Softness(0.7);
            using var builder = new SKPathBuilder();
            builder.MoveTo(Drawing.Spot(x, y));
            builder.QuadTo(Drawing.Spot(x + downhill * length * 0.25, y + length * 0.5),
                Drawing.Spot(x + downhill * length * (0.35 + 0.1 * Math.Abs(slope)), y + length));
            using var stroke = builder.Detach();
            canvas.DrawPath(stroke, paint);
        }
    }

    void PaintCrest(SKCanvas canvas, double[] crest)
    {
        for (int i = 2; i < crest.Length - 3; i += 2)
        {
            double width = 1.2 + 4.2 * Noise.Sum(i * 0.11, Seed + 9, 2) * Height / 300;
            double strength = Math.Clamp((Foot - crest[i]) / (0.18 * Height), 0, 1);
            using var paint = Drawing.Line(Crest.Fade(0.55 * strength * Crest.Alpha / 255), width);
            paint.MaskFilter = Softness(0.6);
            canvas.DrawLine(Drawing.Spot(i * Step, crest[i]), Drawing.Spot((i + 2) * Step, crest[i + 2]), paint);
        }
    }

    SKMaskFilter? Softness(double part) => Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, (float)(Blur * part)) : null;
}

/// <summary>Even random waves, always the same for the same seed.</summary>
static class Noise
{
    /// <summary>Several waves, each twice as fine and half as high as the one before; 0 … 1.</summary>
    public static double Sum(double x, int seed, int waves = 5)
    {
        double sum = 0, height = 0.5;
        for (int i = 0; i < waves; i++, x *= 2.03, height /= 2) sum += height * Wave(x, seed + 17 * i);
        return sum;
    }

    static double Wave(double x, int seed)
    {
        int i = (int)Math.Floor(x);
        return Mix(Value(i, seed), Value(i + 1, seed), Step(0, 1, x - i));
    }

    static double Value(int x, int seed)
    {
        uint hash = (uint)(x * 374761393 + seed * 668265263);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xffffff) / 16777215.0;
    }
}
