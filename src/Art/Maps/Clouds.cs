/*
 * Paints clouds in three steps: Bank strews places along a curve and hands each to Paint, Paint
 * sets position, size and direction, and Cloud draws one around the origin. Mist stands apart: it
 * paints nothing itself but yields uprights whose actions run later. Chance comes from the feature
 * or the chart's seed, so a chart gives the same clouds each time, and an added or removed draw
 * changes those that follow.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Outlined clouds with curled heads and long tails, and the plain mist that lies between ridges.</summary>
static class Clouds
{
    /// <summary>One cloud for each point; the size is its length.</summary>
    public static void Paint(SKCanvas canvas, Feature clouds, SKColor mist)
    {
        var chance = clouds.Chance();
        foreach (var place in clouds.Points)
        {
            // Cloud draws at a length of 400, so a size of 200 gives a scale between 0.4 and
            // 0.575.
            canvas.Placed(place, clouds.Size / 400 * chance.Between(0.8f, 1.15f), () =>
            {
                if (chance.Next(2) == 0) canvas.Scale(-1, 1);
                Cloud(canvas, mist, chance);
            });
        }
    }

    /// <summary>Clouds great and small, crowded along a line.</summary>
    public static void Bank(SKCanvas canvas, Feature bank, SKColor mist)
    {
        var chance = bank.Chance();
        // The places are fixed in an array because they are walked twice, and a second evaluation
        // would draw new offsets.
        SKPoint[] places = [.. Curve.Through(bank.Points, bank.Size * 0.4f)
            .Select(point => point + new SKPoint(chance.Spread(0.15f), chance.Spread(0.11f)).Times(bank.Size))];
        // The bank's haze goes down before its first cloud, so that it veils no outline.
        foreach (var place in places) canvas.Haze(place.X, place.Y, bank.Size * 1.7f, bank.Size * 0.6f, mist.At(0.7f));
        // Lower clouds come last and overlap the higher ones. A single point in each copy also
        // gives each cloud a seed of its own.
        foreach (var place in places.OrderBy(place => place.Y))
            Paint(canvas, bank with { Size = bank.Size * chance.Between(0.55f, 1.1f), Points = [place] }, mist);
    }

    /// <summary>It stands among the mountains, so that the nearer ones rise out of it.</summary>
    public static IEnumerable<Upright> Mist(Upright[] mountains, Site site)
    {
        var chance = new Random(site.Chart.Seed + 6);
        // Three in five of the tall mountains get mist; low ones are passed over without drawing a
        // number.
        foreach (var (foot, _, bulk) in mountains.Where(mountain => mountain.Bulk.Height > 80 * site.Scale && chance.Next(5) < 3))
        {
            float x = foot.X + chance.Spread(bulk.Width * 0.3f);
            // One pixel below the mountain's foot, the mist follows its own mountain when uprights
            // are ordered by their feet.
            yield return new(foot + new SKPoint(0, 1),
                canvas => canvas.Haze(x, foot.Y - bulk.Height * 0.1f, bulk.Width * 1.7f, bulk.Height * 0.46f, site.Season.Mist.At(0.72f)));
        }
    }

    /// <summary>400 long.</summary>
    static void Cloud(SKCanvas canvas, SKColor mist, Random chance)
    {
        SKColor light = mist.Lighter(0.6f), shade = mist.Mix(Rgb(0xc9ab8a), 0.42f), line = Rgb(0x97744a).At(0.75f);
        canvas.Haze(0, 6, 560, 150, mist.At(0.7f));
        // One tail runs left and two run right; they come before the curls, which cover their
        // roots.
        foreach (var (end, y) in new[] { (-chance.Between(170, 230), 8f), (chance.Between(200, 280), 18f),
            (chance.Between(120, 190), -8f) })
            Tail(end, y);
        foreach (var (x, y, size) in new[] { (-22f, -26f, 34f), (34, -16, 28), (-70, -6, 27), (78, 4, 21),
            (-108, 10, 17), (-26, 10, 28), (28, 16, 23) })
            Curl(x + chance.Spread(8), y + chance.Spread(4), size * chance.Between(0.85f, 1.15f), x < 0 ? 1 : -1);

        void Tail(float end, float y)
        {
            var spine = Curve.Through([new(0, y), new(end * 0.4f, y + 7), new(end * 0.7f, y - 3), new(end, y + 3)], 5);
            // The width falls from 34 at the root through about 18 halfway to 0 at the tip.
            using var tail = spine.Ribbon(t => 34 * MathF.Pow(1 - t, 0.9f));
            canvas.Fill(tail, Tint.Down(tail.Bounds, light, mist, shade));
            canvas.Line(tail, line, 1.1f);
            canvas.Stroke(spine[..(spine.Length * 4 / 5)], line.At(0.4f), 1.1f);
        }

        void Curl(float x, float y, float size, int turn)
        {
            float phase = chance.Spread(3);
            // The absolute sine of three times the angle gives six lobes, and it repeats evenly,
            // so the outline closes without a jump.
            using var head = Shapes.Polygon([.. Enumerable.Range(0, 80)
                .Select(i => Round(i * MathF.Tau / 80, size * (0.86f + 0.17f * MathF.Abs(MathF.Sin(i * MathF.Tau / 80 * 3 + phase)))))]);
            canvas.Fill(head, Tint.Down(head.Bounds, light, light, shade));
            canvas.Line(head, Tint.Down(head.Bounds, line, line, line.At(0.15f)), 1.3f);
            // The spiral makes nearly one and a half turns while its radius shrinks from 0.72 to
            // about 0.1 of the size.
            canvas.Stroke([.. Enumerable.Range(0, 44).Select(i => Round(1.2f + i * 0.2f, size * (0.72f - i * 0.0145f)))], line, 1.5f);

            SKPoint Round(float angle, float radius) =>
                new(x + turn * 1.3f * radius * MathF.Cos(angle), y + 0.78f * radius * MathF.Sin(angle));
        }
    }
}
