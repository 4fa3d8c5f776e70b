using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Backdrops;

/// <summary>The outline of a range at every column of a picture.</summary>
sealed class Crest
{
    readonly float[] _top;
    readonly float[] _rise;

    public Crest(MountainRange range, int width, int height)
    {
        Range = range;
        _top = new float[width];
        _rise = new float[width];
        for (int x = 0; x < width; x++)
        {
            float across = x / (float)height, rough = Noise.Cloudy(across * range.Grain * 9, range.Seed, 4, range.Seed + 9) - 0.5f;
            float peak = 1, outline;
            if (range.Peaks.Length == 0)
            {
                outline = Chain(range, across) + 0.13f * rough;
            }
            else
            {
                peak = Highest(range.Peaks, x / (float)width);
                float crags = Noise.Craggy(across * range.Grain * 6, range.Seed * 3.3f, 3, range.Seed + 15) - 0.5f;
                outline = peak * (1 + 0.28f * crags) + 0.1f * rough * (0.3f + peak);
            }
            _top[x] = (range.Foot - range.Height * outline) * height;
            _rise[x] = Noise.Step(0.03f, 0.2f, peak);
        }
    }

    public MountainRange Range { get; }

    /// <summary>The crest's distance from the picture's upper edge, in pixels.</summary>
    public float Top(int x) => _top[Math.Clamp(x, 0, _top.Length - 1)];

    /// <summary>1 on a mountain, falling to 0 in the gaps, where mist lies.</summary>
    public float Rise(int x) => _rise[Math.Clamp(x, 0, _rise.Length - 1)];

    /// <summary>Pixels down for each pixel to the right, over a stretch to both sides.</summary>
    public float Slope(int x, int reach) => (Top(x + reach) - Top(x - reach)) / (2 * reach);

    static float Highest(Peak[] peaks, float x)
    {
        float height = 0;
        foreach (var peak in peaks)
        {
            float here = peak.At(x);
            height = MathF.Max(height, here) + 0.18f * MathF.Min(height, here); // flanks that meet fill the gap a little
        }
        return height;
    }

    static float Chain(MountainRange range, float across)
    {
        float wide = MathF.Pow(Noise.Smooth(across * range.Grain + range.Seed * 7.3f, range.Seed * 1.7f, range.Seed), 1.3f);
        float narrow = 1 - MathF.Abs(2 * Noise.Smooth(across * range.Grain * 2.3f + 3.1f, range.Seed * 2.1f, range.Seed + 5) - 1);
        return wide * (0.72f + 0.22f * narrow);
    }
}
