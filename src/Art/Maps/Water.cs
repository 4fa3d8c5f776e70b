/*
 * Paints the water over the land, then the islands back on top. Paint lays banks and outlines,
 * fills the beds with one picture from Wash and lets Current and Waves add strokes. Wash and Waves
 * read Site.Shore, which is negative on water, so colour and waves depend on the distance from the
 * shore. Islands come last and cover strokes that run across them.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Sea, lakes and rivers, sunk a little below their banks.</summary>
static class Water
{
    static readonly SKColor Silt = Rgb(0xcfa04e), Foam = Rgb(0xf4f3df);

    /// <param name="land">What the islands are painted with.</param>
    public static void Paint(SKCanvas canvas, Site site, SKPaint land)
    {
        SKPath[] beds = [.. site.Lakes, .. site.Rivers.Select(river => river.Bed)];
        SKColor bank = site.Season.Rock.Foot.Darker(0.12f), ink = FineBrush.Ink.Mix(bank, 0.35f);
        float unit = site.Scale, drop = 4 * unit;
        // The two are disposed in reverse order, the paint before the picture it was made from.
        using var wash = Wash(site);
        using var water = wash.Spread(site.Chart.Size);

        // All lines go before all fills, so that none is left where two waters meet.
        canvas.Placed(new(0, -drop), 1, () =>
        {
            // This copy lies 4 units higher than the water, which leaves a strip of bank along the
            // upper shore. For islands the copy lies lower and the strip shows below.
            foreach (var bed in beds) canvas.Line(bed, ink.At(0.6f), 1.8f * unit);
            foreach (var bed in beds) canvas.Fill(bed, bank);
        });
        foreach (var bed in beds) canvas.Line(bed, ink.At(0.8f), 2.2f * unit);
        foreach (var bed in beds) canvas.DrawPath(bed, water);
        foreach (var river in site.Rivers) Current(canvas, site, river);
        Waves(canvas, site);
        foreach (var island in site.Islands)
        {
            canvas.Placed(new(0, drop), 1, () => canvas.Inked(new(island), bank, unit));
            canvas.DrawPath(island, land);
            canvas.Line(island, ink.At(0.6f), unit);
        }
    }

    static SKImage Wash(Site site)
    {
        var silt = new Field(site.Chart.Size, canvas =>
        {
            foreach (var river in site.Rivers.Where(river => river.Silty))
            {
                canvas.Line(river.Bed, SKColors.Black, 8);
                canvas.Glow(river.Bed, SKColors.Black, 26);
                canvas.Fill(river.Bed, SKColors.Black);
                canvas.Haze(river.Course[^1].X, river.Course[^1].Y, 380, 240, SKColors.Black);
            }
        });
        Vector3 shallows = site.Season.Shallows.Vector(), deeps = site.Season.Deeps.Vector(), foam = Foam.Vector();
        return Ground.Pointwise(site.Chart.Size, 2, (x, y) =>
        {
            float depth = -site.Shore[x, y] / site.Scale;
            if (depth < -8) return shallows;
            float swell = Mottle.At(x / 420, y / 110);
            // Depth colours in two parts: one over the first 18 units, the other slowly out to 190
            // and shifted by the swell.
            float deep = 0.38f * Noise.Step(0, 18, depth) + 0.66f * Noise.Step(10, 190, depth * (1 + 1.4f * swell));
            var colour = Vector3.Lerp(shallows, deeps, deep);
            colour = Vector3.Lerp(colour, Vector3.Lerp(Silt.Lighter(0.42f).Vector(), Silt.Vector(), Noise.Step(0, 14, depth)), silt[x, y]);
            // Lines of foam follow the shore.
            float surf = Noise.Step(0.55f, 1, MathF.Cos(MathF.Sqrt(MathF.Max(depth, 0)) * 4.6f + 5 * swell))
                * Noise.Step(7, 14, depth) * Noise.Step(60, 20, depth);
            // The root spaces the foam bands wider outwards: without swell they peak near 17, 30
            // and 47. Land up to 8 from the shore gets here with a negative depth, hence the floor
            // of 0 under the root.
            return Vector3.Lerp(colour, foam, 0.3f * surf) * (1 + 0.1f * swell);
        });
    }

    /// <summary>Long fine lines that run with the stream.</summary>
    static void Current(SKCanvas canvas, Site site, River river)
    {
        var chance = new Random(river.Course.Length);
        var dark = river.Silty ? Rgb(0x8f5a1e) : site.Season.Deeps.Darker(0.2f);
        // The count follows the river's area: 300 points and a width of 60 give 200 strokes at
        // scale 1.
        for (int stroke = 0; stroke < river.Course.Length * river.Width(0.7f) / 90 / site.Scale; stroke++)
        {
            // A course shorter than the stroke starts at 0 and is used whole, so the index stays
            // inside it: 10 points and length 20 give 0 to 9.
            int length = chance.Next(9, 24), start = chance.Next(Math.Max(1, river.Course.Length - length));
            float side = chance.Spread(0.38f), phase = chance.Spread(3);
            SKPoint[] line = [.. Enumerable.Range(start, Math.Min(length, river.Course.Length)).Select(i =>
                river.Course[i] + river.Course.Across(i)
                    .Times(side * river.Width(i / (river.Course.Length - 1f)) + 1.2f * MathF.Sin(i * 0.7f + phase)))];
            canvas.Stroke(line, stroke % 2 == 0 ? Foam.At(0.55f) : dark.At(0.4f), 1.1f * site.Scale);
        }
    }

    /// <summary>Open water wears rows of waves like fish scales, which come and go in drifts.</summary>
    static void Waves(SKCanvas canvas, Site site)
    {
        float width = 46 * site.Scale, pitch = 13 * site.Scale;
        for (int row = 0; row * pitch < site.Chart.Size.Height; row++)
        {
            // Odd rows start half a width in, which staggers the scales like bricks.
            for (float across = row % 2 * width / 2; across < site.Chart.Size.Width + width; across += width)
            {
                float x = across + 30 * Mottle.At(across / 500, row / 14f), y = row * pitch + 26 * Mottle.At(across / 300 + 4, row / 20f);
                // Waves fade in from 24 to 70 units off shore, so land and narrow rivers stay
                // smooth.
                float strength =
                    Noise.Step(24, 70, -site.Shore[x, y] / site.Scale) * Noise.Step(-0.3f, 0.14f, Mottle.At(x / 340, y / 150 + 9));
                if (strength < 0.06f) continue;
                for (int arc = 0; arc < 3; arc++)
                {
                    // At scale 1 the three arcs reach 23, 17.9 and 12.9 to a side and 13, 9.1 and
                    // 5.2 high, nested on one base line.
                    float half = width * (0.5f - 0.11f * arc), rise = pitch * (1 - 0.3f * arc);
                    SKPoint[] crest = Curve.Through([new(x - half, y), new(x - half * 0.45f, y - rise * 0.72f),
                        new(x + half * 0.1f, y - rise), new(x + half * 0.6f, y - rise * 0.55f), new(x + half, y)], 4);
                    canvas.Stroke(crest, Foam.At(strength * (arc == 0 ? 0.55f : 0.3f)), (arc == 0 ? 1.7f : 1.1f) * site.Scale);
                }
            }
        }
    }
}
