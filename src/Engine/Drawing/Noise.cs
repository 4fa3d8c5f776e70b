namespace Qingshi.Engine.Drawing;

/// <summary>Repeatable chance: the same place and seed always give the same value, from 0 to 1.</summary>
public static class Noise
{
    /// <summary>An independent value for each whole-numbered place.</summary>
    public static float Speck(int x, int y, uint seed)
    {
        uint hash = (uint)x * 374761393u + (uint)y * 668265263u + seed * 2246822519u;
        hash = (hash ^ (hash >> 13)) * 1274126177u;
        hash ^= hash >> 16;
        hash *= 2654435761u;
        hash ^= hash >> 15;
        return (hash & 0xffffff) / (float)0x1000000;
    }

    /// <summary>Values that flow into each other. With a period, the noise repeats and tiles without a seam.</summary>
    public static float Smooth(float x, float y, uint seed, int periodX = 0, int periodY = 0)
    {
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        float across = Ease(x - left), down = Ease(y - top);
        int x0 = Wrap(left, periodX), x1 = Wrap(left + 1, periodX), y0 = Wrap(top, periodY), y1 = Wrap(top + 1, periodY);
        float upper = float.Lerp(Speck(x0, y0, seed), Speck(x1, y0, seed), across);
        float lower = float.Lerp(Speck(x0, y1, seed), Speck(x1, y1, seed), across);
        return float.Lerp(upper, lower, down);
    }

    /// <summary>Smooth noise with ever finer detail on top, like clouds and stains.</summary>
    public static float Cloudy(float x, float y, int octaves, uint seed, int periodX = 0, int periodY = 0)
    {
        float sum = 0, weight = 0.5f, total = 0;
        for (uint octave = 0; octave < octaves; octave++)
        {
            sum += weight * Smooth(x, y, seed + octave * 17, periodX, periodY);
            total += weight;
            weight /= 2;
            (x, y, periodX, periodY) = (2 * x, 2 * y, 2 * periodX, 2 * periodY);
        }
        return sum / total;
    }

    /// <summary>Sharp crests with rounded valleys, like crags.</summary>
    public static float Craggy(float x, float y, int octaves, uint seed)
    {
        float sum = 0, weight = 0.5f, total = 0;
        for (uint octave = 0; octave < octaves; octave++)
        {
            float crest = 1 - MathF.Abs(2 * Smooth(x, y, seed + octave * 31) - 1);
            sum += weight * crest * crest;
            total += weight;
            weight /= 2;
            (x, y) = (2.03f * x, 2.03f * y);
        }
        return sum / total;
    }

    /// <summary>0 at the first value and before it, 1 at the second and beyond, a soft step between.</summary>
    public static float Step(float from, float to, float value)
    {
        value = Math.Clamp((value - from) / (to - from), 0, 1);
        return value * value * (3 - 2 * value);
    }

    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static int Wrap(int value, int period) => period > 0 ? (value % period + period) % period : value;
}
