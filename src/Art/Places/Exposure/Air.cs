using System.Runtime.CompilerServices;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Places;

/// <summary>Light that is added to a negative: what stands in the air, and what the floor throws back.</summary>
static class Air
{
    const int Coarseness = 4, BeamSteps = 24;

    /// <summary>The bloom of bright things, the halos of lamps, and sunbeams.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Layer Glow(Set set, Negative negative)
    {
        Layer glow = new(Coarseness), bloom = new(Coarseness);
        var sun = set.Mood.Sun.Vector() * (float)set.Mood.Beams;
        for (int i = 0; i < glow.Values.Length; i++)
        {
            int x = i % glow.Width, y = i / glow.Width, pixel = (y * Lens.Across + x) * Coarseness;
            bloom.Values[i] = Vector3.Max(negative.Colours[pixel] - new Vector3(0.95f), default);
            if (set.Mood.Beams > 0)
                glow.Values[i] = sun * Beam(set.Lens, negative, x * Coarseness, y * Coarseness, (x % 3 * 3 + y % 3 + 0.5f) / 9);
        }
        foreach (var lamp in set.Lamps) Halo(glow, lamp, set.Lens, negative);
        bloom.Blurred(4, 4);
        for (int i = 0; i < glow.Values.Length; i++) glow.Values[i] += 0.7f * bloom.Values[i];
        return glow.Blurred(1, 1);
    }

    /// <summary>
    /// The picture upside down, smeared as on polished wood or water. The lens is level, so everything stays in its column.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Layer Reflection(Set set, Negative negative)
    {
        var mirrored = new Layer(Coarseness);
        var nearest = new float[mirrored.Values.Length];
        float level = (float)set.Mood.MirrorLevel;
        for (int y = 0; y < Lens.Down; y += 2)
            for (int x = 0; x < mirrored.Width; x++)
            {
                int pixel = y * Lens.Across + x * Coarseness + 2;
                var point = set.Lens.Behind(x * Coarseness, y, negative.Depths[pixel]);
                var seen = set.Lens.See(point with { Y = 2 * level - point.Y });
                int at = (int)(seen.Y / Coarseness) * mirrored.Width + x;
                if (point.Y < level + 0.05f || seen.Y is < 0 or >= Lens.Down || seen.Z < nearest[at]) continue;
                (nearest[at], mirrored.Values[at]) = (seen.Z, negative.Colours[pixel]);
            }
        // Where the lens can't see what is mirrored, what lies above it goes on and fades.
        for (int i = mirrored.Width; i < nearest.Length; i++)
            if (nearest[i] == 0) mirrored.Values[i] = mirrored.Values[i - mirrored.Width] * 0.97f;
        return mirrored.Blurred(1, 4);
    }

    /// <summary>How many units of the way to a pixel lie in the sun.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Beam(Lens lens, Negative negative, int x, int y, float offset)
    {
        float start = lens.Eye.Z - 3, step = (MathF.Min(negative.Depths[y * Lens.Across + x], start + 14) - start) / BeamSteps, lit = 0;
        for (int i = 0; i < BeamSteps && step > 0; i++)
            if (negative.Sun.Reaches(lens.Behind(x, y, start + step * (i + offset)))) lit += step;
        return lit;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Halo(Layer glow, Lamp lamp, Lens lens, Negative negative)
    {
        var seen = lens.See(lamp.At);
        var middle = new Vector2(seen.X, seen.Y) / Coarseness;
        var colour = lamp.Colour.Vector() * 0.36f;
        float reach = 4 * (float)lamp.Halo * Lens.Focal * seen.Z / Coarseness;
        for (int y = Math.Max(0, (int)(middle.Y - reach)); y < Math.Min(glow.Height, middle.Y + reach); y++)
            for (int x = Math.Max(0, (int)(middle.X - reach)); x < Math.Min(glow.Width, middle.X + reach); x++)
            {
                float left = 1 - Vector2.Distance(new(x, y), middle) / reach,
                    behind = negative.Depths[(y * Lens.Across + x) * Coarseness] - 1 / seen.Z;
                if (left > 0)
                    glow.Values[y * glow.Width + x] += colour * (left * left * left * (0.2f + 0.8f * Lighting.Step(-2.5f, 0, behind)));
            }
    }
}
