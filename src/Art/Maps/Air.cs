/*
 * Paints the air of a map: misty distance, faded rims, the light of the hour and the weather. The
 * chart's Horizon decides between Distance, which needs a sky, and Rim, which works without one.
 * Light tints what is already on the canvas, so it belongs after the landscape; it uses Lamps
 * twice, once to warm the glaze and once to spare lit places from cooling. Disc serves both the
 * sun in Distance and the moon in Light. Random numbers are seeded from the chart, so equal charts
 * get equal ranges and weather.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Sky, distance, the hour's light and the weather.</summary>
static class Air
{
    /// <summary>The ground melts into mist, and pale ranges stand in it.</summary>
    public static void Distance(SKCanvas canvas, Chart chart)
    {
        if (chart.Horizon == 0) return;
        // This seed differs from the one in Weather, so extra draws here leave the snow or rain
        // unchanged. Within this method, though, an added draw shifts all ranges after it.
        var (mist, chance) = (chart.Season.Mist, new Random(chart.Seed + 7));
        // The area reaches below the horizon so that the mist also lies over the ground. It is
        // full at 0.52 × 1.7, about 0.88 of the horizon's height, and gone at 1.7.
        var sky = Area.At(0, 0, chart.Size.Width, chart.Horizon * 1.7f);
        canvas.Fill(sky, Tint.Down(sky, [mist.Mix(chart.Season.Rock.Foot, 0.3f), mist, mist.At(0)], [0, 0.52f, 1]));
        // The condition tests the hour, not the feature: at night nothing is drawn here, and Light
        // paints the same features as moons.
        foreach (var sun in chart.All("sun").Where(_ => chart.Hour != Hour.Night)) Disc(canvas, sun, Rgb(0xcf4a34));

        var blue = chart.Season.Rock.Summit.Mix(Rgb(0x5f8796), 0.6f);
        // The copy leaves the season's own rock untouched. Its foot has the colour of the mist, so
        // the ranges dissolve downwards.
        var far = chart.Season.Rock with { Summit = blue, Slope = blue.Mix(mist, 0.25f), Foot = mist };
        // The fainter row stands higher up and comes first; the stronger one, with its foot at
        // 1.14 of the horizon, overlaps it as the nearer range.
        foreach (var (opacity, foot) in new[] { (0.26f, 0.95f), (0.5f, 1.14f) })
        {
            for (float x = 0; x < chart.Size.Width + 100; x += chance.Between(40, 130))
            {
                // Mottle gives neighbouring peaks related heights, and the random part roughens
                // them. The seed shifts where the noise is read, and foot × 9 gives each row its
                // own line, 8.55 and 10.26. Peaks of 20 or less are dropped, which leaves gaps in
                // the range.
                float height = chart.Horizon * (chance.Between(0.3f, 0.6f) + 0.9f * Mottle.At(x / 400 + chart.Seed % 9, foot * 9)),
                    half = height * chance.Between(0.9f, 1.7f);
                if (height > 20)
                    new Fold(far, new(x, chart.Horizon * foot - height), height, half, half, chance).Paint(canvas, 1, 1.5f, opacity);
            }
        }
    }

    /// <summary>A map without a sky fades to bare silk at its rim.</summary>
    public static void Rim(SKCanvas canvas, Chart chart)
    {
        if (chart.Horizon > 0) return;
        const float breadth = 130;
        // Clear is the mist's own colour at zero opacity, so the fade changes only in strength and
        // not in hue.
        SKColor mist = chart.Season.Mist.At(0.75f), clear = mist.At(0);
        var (width, height) = (chart.Size.Width, chart.Size.Height);
        // The flag puts the dense end of the fade at the map's edge: first stop for the upper
        // strip, last stop for the lower one.
        foreach (var (strip, outer) in new[] { (Area.At(0, 0, width, breadth), true),
            (Area.At(0, height - breadth, width, breadth), false) })
            canvas.Fill(strip, outer ? Tint.Down(strip, mist, mist.At(0.25f), clear) : Tint.Down(strip, clear, mist.At(0.25f), mist));
        var west = Area.At(0, 0, breadth, height);
        canvas.Fill(west, Tint.Across(west, mist, mist.At(0.25f), clear));
    }

    /// <summary>Glazes the whole picture; around stages and landmarks there is lamplight.</summary>
    public static void Light(SKCanvas canvas, Site site)
    {
        var chart = site.Chart;
        // By day the method ends here, so star trails too are drawn only at other hours.
        if (chart.Hour == Hour.Day) return;
        bool night = chart.Hour == Hour.Night;
        SKColor[] glaze = night ? [Rgb(0x46588f), Rgb(0x788cb4), Rgb(0x52628f)] : [Rgb(0xffc496), Rgb(0xe2c8b8), Rgb(0x9494bc)];
        // The lamps are drawn once onto a sheet of their own, so the glaze below can look up at
        // each point how far to lean towards lamp colour.
        var lamps = new Field(chart.Size, sheet => Lamps(sheet, site, SKBlendMode.SrcOver));

        // Ochre under a blue glaze would be mud: where no lamp shines, the colours are cooled first.
        using var cooling = new SKPaint { BlendMode = SKBlendMode.Color };
        // The layer keeps Clear and DstOut away from the map itself: Clear fills only the layer,
        // and DstOut then erases the tint around lamps. On Restore the Color blend takes hue and
        // saturation from the layer but keeps the brightness of the painting.
        canvas.SaveLayer(cooling);
        canvas.Clear(night ? Rgb(0x4f88b0).At(0.46f) : Rgb(0x7c84b0).At(0.2f));
        Lamps(canvas, site, SKBlendMode.DstOut);
        canvas.Restore();
        using var light = Ground.Pointwise(chart.Size, 8, (x, y) =>
        {
            // Runs from 0 at the top to 2 at the bottom, to cross three colours: a quarter of the
            // way down it is 0.5, halfway between the first two; at three quarters it is 1.5,
            // halfway between the last two.
            float down = 2 * y / chart.Size.Height;
            return (down < 1 ? glaze[0].Mix(glaze[1], down) : glaze[1].Mix(glaze[2], down - 1)).Mix(Rgb(0xffd9a8), lamps[x, y]).Vector();
        });
        using var paint = light.Spread(chart.Size);
        // Multiply can only darken or keep a colour, so the moon and stars are painted after it to
        // stay bright.
        paint.BlendMode = SKBlendMode.Multiply;
        canvas.DrawPaint(paint);
        foreach (var moon in chart.All("sun").Where(_ => night)) Disc(canvas, moon, Palette.Cream);
        foreach (var star in chart.All("star"))
        {
            // The width grows with the square of t: a quarter of the size halfway along, the full
            // size at the last point, where the head glows.
            using var trail = Curve.Through(star.Points, 6).Ribbon(t => star.Size * t * t);
            canvas.Fill(trail, Palette.Glow.At(0.85f));
            canvas.Haze(star.Points[^1].X, star.Points[^1].Y, star.Size * 14, star.Size * 14, Palette.Glow.At(0.7f), SKBlendMode.Screen);
            canvas.Disc(star.Points[^1].X, star.Points[^1].Y, star.Size * 0.8f, Palette.Cream);
        }
    }

    public static void Weather(SKCanvas canvas, Chart chart)
    {
        var chance = new Random(chart.Seed + 8);
        // An empty weather name skips the loop, and a name the switch doesn't know draws nothing.
        // Petals and leaves stop after 130 pieces, while snow and rain use all 1100.
        for (int i = 0; i < 1100 && chart.Season.Weather != ""; i++)
        {
            // The product of two random numbers averages 0.25, so small, distant flakes outnumber
            // large ones. Starting at y -40 lets rain enter from above the edge.
            float x = chance.Between(0, chart.Size.Width), y = chance.Between(-40, chart.Size.Height),
                near = chance.NextSingle() * chance.NextSingle();
            switch (chart.Season.Weather)
            {
                case "snow": canvas.Disc(x, y, 1.2f + 2.6f * near, SKColors.White.At(0.85f)); break;
                case "rain": canvas.Line(x, y, x - 10 - 14 * near, y + 34 + 48 * near, Rgb(0xeef2ee).At(0.16f + 0.3f * near), 1.1f); break;
                case "petals" or "leaves" when i < 130:
                    canvas.Stroke([new(x, y), new(x + 3 + 2 * near, y + 1), new(x + 6 + 5 * near, y + chance.Spread(6))],
                        chart.Season.Weather == "petals" ? Rgb(0xfbd0d0) : Rgb(0xd4552a), 3 + 3 * near);
                    break;
            }
        }
    }

    /// <summary>
    /// For DstOut only the opacity of the black matters, as the share to erase. Landmarks throw
    /// light in proportion to their width, stops have a fixed and weaker glow, and "glow" features
    /// set their own size.
    /// </summary>
    static void Lamps(SKCanvas canvas, Site site, SKBlendMode blend)
    {
        foreach (var stop in site.Chart.Stops) canvas.Haze(stop.X, stop.Y, 400, 270, SKColors.Black.At(0.42f), blend);
        foreach (var (place, width) in site.Landmarks.Select(landmark => (landmark.Place, landmark.Plot.Width)))
            canvas.Haze(place.X, place.Y - 20, width * 1.9f, width * 1.3f, SKColors.Black.At(0.8f), blend);
        foreach (var glow in site.Chart.All("glow"))
            foreach (var place in glow.Points) canvas.Haze(place.X, place.Y, 2 * glow.Size, 2 * glow.Size, SKColors.Black.At(0.9f), blend);
    }

    /// <summary>The sun, or at night the moon in its place.</summary>
    static void Disc(SKCanvas canvas, Feature sun, SKColor colour)
    {
        // The feature needs at least one point; any further ones are ignored.
        var (x, y) = (sun.Points[0].X, sun.Points[0].Y);
        canvas.Haze(x, y, sun.Size * 9, sun.Size * 6, colour.Lighter(0.4f).At(0.4f));
        canvas.Disc(x, y, sun.Size, Tint.Down(Area.Square(x, y, 2 * sun.Size), colour.At(0.92f), colour.At(0.6f)));
    }
}
