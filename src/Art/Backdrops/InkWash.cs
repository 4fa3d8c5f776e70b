using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Backdrops;

/// <summary>Place and radius as shares of the picture's width and height.</summary>
sealed record Sun(float X, float Y, float Radius, SKColor Colour, float Opacity);

/// <summary>Water begins at a share of the height; 1 means none. Stains are the cloudy spots of old paper.</summary>
sealed record Sky(SKColor Top, SKColor Low, Sun Sun, float WaterFrom = 1, float Stains = 1);

/// <summary>Paints sky, sun and mountains pixel by pixel, from the back to the front, like washes of ink on paper.</summary>
sealed class InkWash(Sky sky, Crest[] crests, int width, int height)
{
    const uint Seed = 5;

    readonly Vector3 _skyTop = sky.Top.Vector();
    readonly Vector3 _skyLow = sky.Low.Vector();
    readonly Vector3 _sun = sky.Sun.Colour.Vector();
    readonly Vector3[] _inks = [.. crests.Select(crest => crest.Range.Ink.Vector())];

    public SKImage Paint()
    {
        var pixels = new uint[width * height];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++) pixels[y * width + x] = Pixels.Pack(new Vector4(At(x, y), 1));
        });
        return Pixels.ToImage(pixels, width, height);
    }

    Vector3 At(int x, int y)
    {
        // Both as shares of the height, so that all patterns keep their proportions.
        float across = x / (float)height, down = y / (float)height;
        var colour = SkyAt(x, y, across, down);
        for (int i = 0; i < crests.Length; i++) colour = RangeAt(crests[i], _inks[i], x, y, across, down, colour);
        if (down > sky.WaterFrom)
        {
            float near = Noise.Step(0, 0.2f, (down - sky.WaterFrom) / (1 - sky.WaterFrom));
            float ripple = Noise.Step(0.56f, 0.8f, Noise.Cloudy(across * 2.2f, down * 60, 3, Seed + 120));
            colour = Vector3.Lerp(colour, new Vector3(0.3f, 0.34f, 0.36f), 0.16f * ripple * near);
        }
        return colour + new Vector3(Paper(x, y));
    }

    Vector3 SkyAt(int x, int y, float across, float down)
    {
        float stain = (Noise.Cloudy(across * 2.2f, down * 2.2f, 5, Seed + 90) - 0.5f) * 0.1f * sky.Stains;
        var colour = Vector3.Lerp(_skyTop, _skyLow, Noise.Step(0, 0.75f, down)) + new Vector3(stain, stain, stain * 1.1f);

        var disc = sky.Sun;
        float right = (x - disc.X * width) / (disc.Radius * height), below = (y - disc.Y * height) / (disc.Radius * height);
        float distance = MathF.Sqrt(right * right + below * below);
        float halo = MathF.Exp(-distance * distance * 0.32f) * 0.27f * disc.Opacity;
        colour = Vector3.Lerp(colour, Vector3.Lerp(new Vector3(1, 0.8f, 0.55f), _sun, 0.45f), halo);

        float wobble = (Noise.Cloudy(across * 14, down * 14, 3, Seed + 33) - 0.5f) * 0.02f;
        float inside = 1 - Noise.Step(0.985f, 1.01f, distance + wobble);
        float wash = 0.86f + 0.28f * (Noise.Cloudy(across * 5, down * 9, 4, Seed + 44) - 0.5f);
        float setting = 1 - 0.35f * Noise.Step(0, 1, (below + 1) / 2); // paler towards its lower edge
        return Vector3.Lerp(colour, _sun, inside * disc.Opacity * wash * setting);
    }

    Vector3 RangeAt(Crest crest, Vector3 ink, int x, int y, float across, float down, Vector3 behind)
    {
        var range = crest.Range;
        float depth = (y - crest.Top(x)) / height;
        float rise = crest.Rise(x);
        if (depth < -0.004f || rise == 0) return behind;
        float edge = Noise.Step(-0.0012f, 0.0012f, depth);

        // Misty paper covers what lies behind; far below the crest it grows thin.
        float cover = rise * edge * (1 - 0.55f * Noise.Step(range.Depth * 0.6f, range.Depth * 2.2f, depth));
        var colour = Vector3.Lerp(behind, Vector3.Lerp(_skyLow, ink, 0.05f), cover);

        // The flank that faces the sun takes less ink.
        float shadow = MathF.Tanh(crest.Slope(x, 34) * 1.4f) * (x < sky.Sun.X * width ? 1 : -1);
        float bend = Noise.Cloudy(across * 5, down * 5, 3, range.Seed + 60) - 0.5f;
        float rock = Noise.Cloudy(across * range.Grain * 5 + bend * 0.7f, down * range.Grain * 2 + depth * 2, 5, range.Seed + 70);
        rock = Noise.Step(0.3f, 0.74f, rock - 0.1f * shadow);
        float streak =
            Noise.Step(0.55f, 0.8f, Noise.Cloudy(across * range.Grain * 70 + bend * 1.5f, down * range.Grain * 8, 2, range.Seed + 75));

        float body = MathF.Exp(-depth / range.Depth), rim = MathF.Exp(-depth / 0.01f) * 0.2f;
        float amount = body * float.Lerp(0.62f, 0.12f + 1.15f * rock, range.Relief)
            + streak * body * 0.16f * range.Relief * (0.4f + rock) + rim;
        float wash = 0.74f + 0.52f * Noise.Cloudy(across * 3.1f + 9, down * 5.2f, 4, range.Seed + 80);
        float banks = Noise.Cloudy(across * 1.2f + range.Seed, down * 5, 4, range.Seed + 99);
        float mist = Noise.Step(0.42f, 0.78f, banks) * Noise.Step(0.03f, 0.22f, depth);
        return Vector3.Lerp(colour, ink, Math.Clamp(rise * range.Strength * amount * wash * (1 - 0.8f * mist), 0, 0.97f) * edge);
    }

    /// <summary>Grain and threads of the paper.</summary>
    static float Paper(int x, int y) =>
        (Noise.Speck(x, y, Seed + 7) - 0.5f) * 0.018f
        + (Noise.Smooth(x * 0.02f, y * 0.6f, Seed + 8) - 0.5f) * 0.014f
        + (Noise.Smooth(x * 0.6f, y * 0.02f, Seed + 9) - 0.5f) * 0.014f;
}
