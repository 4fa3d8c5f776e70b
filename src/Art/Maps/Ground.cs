/*
 * Colours the bare land before anything is built on it. Wash reckons a colour for each coarse
 * pixel from noise, nearness to water, the chart's patches and the feet of the mountains, and
 * Pointwise turns these into a small image. Spread makes a paint that stretches the image back
 * over the map, and Tufts then draws grass straight on the canvas.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>The first washes: ochre silk, and green where the land is moist.</summary>
static class Ground
{
    /// <summary>
    /// One pixel of the wash covers 2 by 2 of the map, which asks for a quarter of the colours.
    /// </summary>
    const int Coarse = 2;

    public static SKImage Wash(Site site, Upright[] mountains)
    {
        var chart = site.Chart;
        Field lush = Patches(chart, "lush"), arid = Patches(chart, "arid");
        // Each mountain leaves a soft dark oval around its foot; the field is read below to tint
        // the ground there like rock.
        var upland = new Field(chart.Size, canvas =>
        {
            foreach (var (foot, _, bulk) in mountains)
                canvas.Haze(foot.X, foot.Y, 2.6f * bulk.Width, 2.2f * bulk.Height, SKColors.Black.At(0.5f));
        });
        var shade = site.Season.Rock.Slope.Mix(site.Season.Rock.Foot, 0.4f).Darker(0.1f).Vector();
        Vector3 earth = site.Season.Earth.Vector(), grass = site.Season.Grass.Vector(),
            sand = Vector3.Lerp(earth, new(0.9f, 0.74f, 0.47f), 0.6f);
        return Pointwise(chart.Size, Coarse, (x, y) =>
        {
            // Noise is read in unscaled units, so its patterns grow with the map, while the fields
            // take the map's own coordinates.
            float u = x / site.Scale, v = y / site.Scale, dry = arid[x, y];
            float broad = Mottle.At(u / 700, v / 380), streaks = Mottle.At(u / 260 + 3, v / 46 + 2 * broad),
                fine = Mottle.At(u / 40, v / 12);
            float bank = 1 - Noise.Step(0, 70 * site.Scale, site.Shore[x, y]);
            // With flat noise, far from water and patches, moist is 0.36 and crosses none of the
            // three sharp edges below. Full lushness makes it 0.81, past the edges at 0.43 and
            // 0.65. The four weights add up to 1, so the driest ground stays earth and the wettest
            // is all grass.
            float moist = 0.36f + 0.8f * broad + 0.55f * streaks + 0.14f * fine + 0.36f * bank + 0.45f * lush[x, y] - 0.9f * dry;
            // Each layer of a wash dries with an edge of its own.
            float layers = 0.55f * Noise.Step(0, 1, moist) + 0.16f * Noise.Step(0.40f, 0.43f, moist)
                + 0.16f * Noise.Step(0.62f, 0.65f, moist) + 0.13f * Noise.Step(0.84f, 0.87f, moist);
            var colour = Vector3.Lerp(Vector3.Lerp(earth, sand, dry), grass, layers);
            return Vector3.Lerp(colour, shade, upland[x, y] * (0.55f + streaks) * (1 - dry)) * (1 + 0.06f * fine - 0.1f * streaks);
        });
    }

    /// <summary>A soft picture with one pixel for so many of the map's.</summary>
    public static SKImage Pointwise(SKSizeI size, int coarse, Func<float, float, Vector3> colourAt)
    {
        // Whole division drops a remainder: 1001 wide at 2 gives 500 columns, which Spread
        // stretches over the full width.
        int width = size.Width / coarse, height = size.Height / coarse;
        var pixels = new uint[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) pixels[y * width + x] = Pixels.Pack(new(colourAt((x + 0.5f) * coarse, (y + 0.5f) * coarse), 1));
        return Pixels.ToImage(pixels, width, height);
    }

    /// <summary>Lays such a picture on shapes, as large as the map.</summary>
    public static SKPaint Spread(this SKImage wash, SKSizeI size)
    {
        // The paint holds its own reference to the shader, so this one can be disposed of; the
        // caller must dispose of the paint.
        using var shader = wash.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScale(size.Width / (float)wash.Width, size.Height / (float)wash.Height));
        return new() { IsAntialias = true, Shader = shader };
    }

    /// <summary>Tufts of grass and short level strokes, so that no plain is blank.</summary>
    public static void Tufts(SKCanvas canvas, Site site)
    {
        var chance = new Random(site.Chart.Seed + 1);
        var ink = site.Season.Grass.Darker(0.5f);
        float unit = site.Scale;
        foreach (var (x, y) in site.Scatter(chance, 34 * unit, 18 * unit).Where(place => site.IsFree(place, 4))
            .Select(place => (place.X, place.Y)))
        {
            // Level strokes come below -0.12, blades from 0.06 upwards; within 16 units of the
            // shore blades grow whatever the noise.
            float dense = Mottle.At(x / 200 / unit + 7, y / 80 / unit), reach = chance.Between(10, 30) * unit;
            if (dense < -0.12f)
                canvas.Stroke(Curve.Through([new(x - reach, y), new(x, y - chance.Between(0, 3) * unit), new(x + reach, y + unit)], 6),
                    ink.At(0.2f), 1.1f * unit);
            if (dense < 0.06f && site.Shore[x, y] > 16 * unit) continue;
            for (int blade = -1; blade <= 2; blade++)
                canvas.Line(x + blade * 1.8f * unit, y, x + blade * 3 * unit, y - chance.Between(2.5f, 6) * unit,
                    ink.At(0.38f), 0.8f * unit);
        }
    }

    static Field Patches(Chart chart, string kind) => Field.Patches(chart, kind, across: 3, down: 2);
}
