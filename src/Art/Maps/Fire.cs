/*
 * Sets the fires of a chart burning on the painted map. Paint passes over the places of a feature
 * three times, with smoke, then glow and reflection, then flames, so that no smoke lies over a
 * neighbour's flames. One Random runs through all the passes, so a draw added in one changes what
 * follows.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Flames as a muralist paints them, tongue within tongue. They come after the night, so that they light it.</summary>
static class Fire
{
    static readonly SKColor[] Heats = [Rgb(0xb92c18), Rgb(0xf07a20), Rgb(0xffd768)];

    public static void Paint(SKCanvas canvas, Feature fire, Site site)
    {
        var chance = fire.Chance();
        // A place 70 or less from a stop is left out; a chart without stops keeps them all.
        SKPoint[] places = [.. fire.Points.Where(place => site.Chart.Stops.All(stop => (stop - place).Length > 70))];
        foreach (var place in places) Smoke(canvas, place, fire.Size, chance);
        foreach (var place in places)
        {
            canvas.Haze(place.X, place.Y, fire.Size * 5.5f, fire.Size * 3.4f,
                Rgb(0xff5410).At(site.Chart.Hour == Hour.Day ? 0.25f : 0.42f), SKBlendMode.Screen);
            // Shore is negative over water, so only fires out there are mirrored.
            if (site.Shore[place] < 0) Reflection(canvas, place, fire.Size, chance);
        }
        foreach (var place in places) canvas.Placed(place, fire.Size / 100, () => Flames(canvas, chance));
    }

    /// <summary>100 high, blown to the left.</summary>
    public static void Flames(SKCanvas canvas, Random chance)
    {
        for (int heat = 0; heat < Heats.Length; heat++)
        {
            for (int i = 0; i < 7; i++)
            {
                // Inner heats shrink to 0.74 and 0.48, which nests them in the red. Outer tongues
                // are shorter: at x = 42 the base height is 41 instead of 104.
                float size = 1 - 0.26f * heat, x = (i - 3 + chance.Spread(0.5f)) * 12 * size,
                    height = (104 - MathF.Abs(x) * 1.5f) * size * chance.Between(0.6f, 1.1f), phase = chance.Spread(3);
                SKPoint[] spine = [.. Enumerable.Range(0, 17).Select(step => step / 16f)
                    .Select(t => new SKPoint(x - 0.3f * height * t * t + 7 * t * MathF.Sin(t * 8 + phase), -height * t))];
                using var tongue = spine.Ribbon(t => 27 * size * MathF.Sqrt(MathF.Min(1, t * 6 + 0.1f)) * (1 - t));
                // The colour fades out at the root, so a tongue has no hard lower edge.
                canvas.Fill(tongue, Tint.Down(new SKRect(0, -height, 0, 2),
                    [Heats[heat], Heats[heat].Mix(Heats[^1], 0.3f), Heats[^1].At(0)], [0, 0.78f, 1]));
            }
        }
        for (int spark = 0; spark < 22; spark++)
        {
            float up = chance.Between(50, 200);
            // Opacity falls from 0.95 at 50 up to 0.2 at 200.
            canvas.Disc(chance.Spread(44) - up * 0.4f, -up, chance.Between(0.8f, 2.2f), Heats[^1].At(1.2f - up / 200));
        }
    }

    static void Smoke(SKCanvas canvas, SKPoint place, float size, Random chance)
    {
        // Each puff is wider, fainter and further left than the last, since the drift grows with
        // the square of the rise.
        for (float up = 0.5f; up < 3.2f; up += 0.27f)
        {
            float width = size * (0.7f + 0.5f * up);
            canvas.Haze(place.X - size * (0.3f * up * up + chance.Spread(0.2f)), place.Y - size * up,
                width * 1.2f, width * 0.8f, Rgb(0x2a201e).At(0.38f - 0.1f * up));
        }
    }

    static void Reflection(SKCanvas canvas, SKPoint place, float size, Random chance)
    {
        for (float down = 0.3f; down < 1.3f; down += 0.07f)
        {
            SKPoint middle = place + new SKPoint(chance.Spread(0.25f), down).Times(size), half = new(size * chance.Between(0.1f, 0.4f), 0);
            canvas.Stroke([middle - half, middle, middle + half], Heats[1 + chance.Next(2)].At(0.9f - 0.6f * down), 2.6f);
        }
    }
}
