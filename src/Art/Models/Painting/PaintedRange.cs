/*
 * Paints a mountain range from one array of heights. CrestLine gives the y of the crest for every
 * third pixel; Paint closes these points to a shape and fills it with the wash, then PaintStrokes
 * works inside the shape and PaintCrest along its upper edge, both from the same array. As y grows
 * downwards, a higher crest has a smaller value. Seed steers noise and strokes, so equal records
 * paint equal pictures.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Models;

/// <summary>One peak; all parts of the picture's width or the range's height.</summary>
readonly record struct Summit(double X, double Height, double Width)
{
    public static implicit operator Summit((double X, double Height, double Width) peak) => new(peak.X, peak.Height, peak.Width);
}

/// <summary>
/// One range of ink-wash mountains: a wash that fades to nothing at its foot, short brush strokes that run downhill,
/// and a crest line that breaks off here and there. Sizes count in pixels of a picture 1920 wide.
/// </summary>
sealed record PaintedRange(double Foot, double Height, SKColor Crest, SKColor Slope, uint Seed, Summit[] Peaks) : IScrollLayer
{
    const int Step = 3; // pixels between two points of the crest

    /// <summary>How much the crest trembles.</summary>
    public double Roughness { get; init; } = 1;

    /// <summary>
    /// A factor on 0.55 strokes per pixel of width. At 0 the crest line is left out as well.
    /// </summary>
    public double Strokes { get; init; } = 1;

    /// <summary>Far ranges are soft.</summary>
    public double Blur { get; init; }

    /// <summary>Where the wash has vanished: 1 = at the foot.</summary>
    public double Fade { get; init; } = 1;

    public void Paint(SKCanvas canvas, double width)
    {
        double[] crest = CrestLine(width);
        var corners = new SKPoint[crest.Length + 2];
        for (int i = 0; i < crest.Length; i++) corners[i] = Wash.Spot(i * Step, crest[i]);
        // The lower corners lie below the foot, where the wash has already vanished if Fade is at
        // most 1, so the shape shows no bottom edge.
        corners[^2] = Wash.Spot(width + 8, Foot + 0.3 * Height);
        corners[^1] = Wash.Spot(-4, Foot + 0.3 * Height);
        using var shape = Wash.Polygon(corners);
        using (var wash = Wash.Run(Wash.Spot(0, crest.Min()), Wash.Spot(0, Foot), (0, Crest), (0.55 * Fade, Slope.At(Slope.Alpha / 340.0)),
            (Fade, Slope.At(0))))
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
        // Two points more than whole steps, so that the crest passes the right edge: at 1920 there
        // are 642, the last at 1923.
        var crest = new double[(int)(width / Step) + 2];
        for (int i = 0; i < crest.Length; i++)
        {
            double x = i * Step / width, rise = 0;
            foreach (var peak in Peaks)
            {
                // A bell with its full height at the peak; one Width away exp(−1.3), about 27 %,
                // is left.
                double slope = peak.Height * Math.Exp(-1.3 * Math.Pow(Math.Abs(x - peak.X) / peak.Width, 1.55));
                // The higher slope wins and gains 22 % of the lower, which fills the saddles: 0.8
                // and 0.5 give 0.91. With three or more peaks their order matters.
                rise = Math.Max(rise, slope) + 0.22 * Math.Min(rise, slope);
            }
            double tremble = 0.20 * (Noise.Cloudy((float)(x * 22), 0, 5, Seed) - 0.5)
                + 0.07 * (Noise.Cloudy((float)(x * 90), 0, 4, Seed + 5) - 0.5);
            // High ground trembles more than low ground, and the crest cannot sink below the foot.
            crest[i] = Foot - Height * Math.Max(0, rise + tremble * Roughness * (0.35 + rise));
        }
        return crest;
    }

    /// <summary>The "hemp-fibre" strokes that give a painted mountain its body.</summary>
    void PaintStrokes(SKCanvas canvas, double[] crest, double width)
    {
        var random = new Random((int)Seed);
        double small = Math.Min(1, width / 1000), tall = Height / 300;
        for (int count = (int)(0.55 * width * Strokes); count > 0; count--)
        {
            // The margin keeps i − 3 and i + 3 inside the array.
            int i = random.Next(4, crest.Length - 4);
            // The product of two random numbers is mostly small, so strokes crowd below the crest;
            // none starts deeper than 62 % of the way to the foot.
            double free = Foot - crest[i], depth = random.NextDouble() * random.NextDouble() * free * 0.62;
            // A positive slope means that the ground falls to the right: 18 pixels lower over
            // these six steps of 3 gives 1.
            double slope = (crest[i + 3] - crest[i - 3]) / (6 * Step), downhill = slope > 0 ? 1 : -1;
            double length = (10 + 34 * random.NextDouble()) * tall * small;
            double x = i * Step, y = crest[i] + depth;
            // Strokes pale with depth. The + 1 avoids a division by zero where the crest touches
            // the foot.
            using var paint =
                Wash.Line(Crest.At(0.22 * Math.Max(0, 1 - depth / (free + 1))), (1 + 3.2 * random.NextDouble() * tall) * small);
            paint.MaskFilter = Softness(0.7);
            using var builder = new SKPathBuilder();
            builder.MoveTo(Wash.Spot(x, y));
            builder.QuadTo(Wash.Spot(x + downhill * length * 0.25, y + length * 0.5),
                Wash.Spot(x + downhill * length * (0.35 + 0.1 * Math.Abs(slope)), y + length));
            using var stroke = builder.Detach();
            canvas.DrawPath(stroke, paint);
        }
    }

    void PaintCrest(SKCanvas canvas, double[] crest)
    {
        for (int i = 2; i < crest.Length - 3; i += 2)
        {
            // Each piece has its own width from the noise, which makes the line swell and thin
            // like a brush; it ends where the next begins.
            double width = 1.2 + 4.2 * Noise.Cloudy(i * 0.11f, 0, 2, Seed + 9) * Height / 300;
            // Full strength from 18 % of Height above the foot, fading to nothing at the foot
            // itself.
            double strength = Math.Clamp((Foot - crest[i]) / (0.18 * Height), 0, 1);
            using var paint = Wash.Line(Crest.At(0.55 * strength * Crest.Alpha / 255), width);
            paint.MaskFilter = Softness(0.6);
            canvas.DrawLine(Wash.Spot(i * Step, crest[i]), Wash.Spot((i + 2) * Step, crest[i + 2]), paint);
        }
    }

    /// <summary>
    /// Without blur there is no filter, and edges stay sharp.
    /// </summary>
    SKMaskFilter? Softness(double part) => Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, (float)(Blur * part)) : null;
}
