/*
 * Paints the roads of a surveyed chart. Paint has Stretches cut the roads into dry and wet runs of
 * points; dry runs become bands of earth with Ruts on top, wet ones go to Bridge or Ferry by their
 * number of points. Site supplies the curves and the distance from water, and its scale sizes the
 * bands. Wet runs come last, so decks and dots lie over the ends of the earth.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Beaten earth between broken ink lines. Narrow water is bridged; over wide water a row of dots leads on.</summary>
static class Roads
{
    static readonly SKColor Dust = Rgb(0xfaedc8), Verge = Rgb(0x7a4e28), Planks = Rgb(0xc79a5e);

    public static void Paint(SKCanvas canvas, Site site)
    {
        float unit = site.Scale;
        var stretches = site.Roads.SelectMany(road => Stretches(road, site)).ToArray();
        SKPoint[][] tracks = [.. stretches.Where(stretch => !stretch.Wet).Select(stretch => stretch.Line)];
        var dust = Dust.Mix(site.Season.Earth, 0.2f).Mix(Rgb(0xb9b0a0), site.Season.Snowy ? 0.6f : 0);
        // Widest first, and one layer on all tracks before the next: where two roads cross, the
        // dark margin of one cannot lie over the dust of the other.
        foreach (var (tint, width) in new[] { (Verge.At(0.07f), 28f), (Verge.At(0.16f), 17f), (dust, 12f) })
        {
            foreach (var line in tracks)
            {
                using var band = line.Ribbon(t => unit * width * (1 + 0.5f * Mottle.At(t * line.Length / 20, line[0].X)));
                canvas.Fill(band, tint);
            }
        }
        foreach (var line in tracks) Ruts(canvas, line, unit);
        foreach (var stop in site.Chart.Stops) canvas.Haze(stop.X, stop.Y, 130, 66, dust);
        foreach (var (line, _) in stretches.Where(stretch => stretch.Wet))
        {
            if (line.Length < 24 * unit) Bridge(canvas, line, unit);
            else Ferry(canvas, line, unit);
        }
    }

    /// <summary>
    /// Neighbouring runs share the point where wetness changes, so no gap opens between them. Dry,
    /// dry, wet, wet, dry gives points 0 to 2 as dry and 2 to 4 as wet; the last point ends a run
    /// whatever it is. A run has at least two points, which Bridge needs for its division.
    /// </summary>
    static IEnumerable<(SKPoint[] Line, bool Wet)> Stretches(SKPoint[] road, Site site)
    {
        for (int start = 0, i = 1; i < road.Length; i++)
        {
            if (i < road.Length - 1 && IsWet(i) == IsWet(start)) continue;
            yield return (road[start..(i + 1)], IsWet(start));
            start = i;
        }

        // Five units of bank count as wet too, so a crossing starts on firm ground.
        bool IsWet(int i) => site.Shore[road[i]] < 5 * site.Scale;
    }

    /// <summary>Strokes along both verges, and a faint one where wheels have run.</summary>
    static void Ruts(SKCanvas canvas, SKPoint[] line, float unit)
    {
        var chance = new Random(line.Length);
        foreach (var (side, opacity) in new[] { (-6.2f, 0.62f), (6.2f, 0.62f), (0, 0.14f) })
        {
            // At least five points must remain for a stroke, so a shorter line gets no ruts.
            for (int start = chance.Next(4), length; start + 4 < line.Length; start += length + chance.Next(-1, 7))
            {
                length = Math.Min(chance.Next(7, 22), line.Length - start);
                float aside = (side + chance.Spread(0.9f)) * unit;
                canvas.Stroke([.. Enumerable.Range(start, length).Select(i => line[i] + line.Across(i).Times(aside))],
                    Verge.At(opacity), chance.Between(1, 1.7f) * unit);
            }
        }
    }

    static void Ferry(SKCanvas canvas, SKPoint[] line, float unit)
    {
        for (int i = 1; i < line.Length; i += (int)(4 * unit)) canvas.Inked(Shapes.Circle(line[i].X, line[i].Y, 3.8f * unit), Dust, 0.6f);
    }

    static void Bridge(SKCanvas canvas, SKPoint[] line, float unit)
    {
        // A half sine lifts the middle and leaves both ends level with the road: at unit 1, 15
        // points rise by 6 and 5 points by 2.
        SKPoint[] deck = [.. line.Select((point, i) =>
            point - new SKPoint(0, MathF.Sin(i * MathF.PI / (line.Length - 1)) * MathF.Min(line.Length * 0.4f, 6 * unit)))];
        using var shade = line.Ribbon(_ => 13 * unit);
        canvas.Placed(new(1, 3 * unit), 1, () => canvas.Fill(shade, FineBrush.Ink.At(0.3f)));
        canvas.Inked(deck.Ribbon(_ => 13 * unit), Planks, unit);
        for (int i = 0; i < deck.Length; i++)
            canvas.Trace([deck[i] + deck.Across(i).Times(6 * unit), deck[i] - deck.Across(i).Times(6 * unit)], Verge.At(0.6f), 0.8f);
        foreach (int side in new[] { -1, 1 })
        {
            SKPoint[] rail = [.. deck.Select((point, i) => point + deck.Across(i).Times(side * 6 * unit) - new SKPoint(0, 4 * unit))];
            canvas.Trace(rail, Palette.Vermilion, 1.5f * unit);
            for (int i = 0; i < rail.Length; i += 3)
                canvas.Line(rail[i].X, rail[i].Y - unit, rail[i].X, rail[i].Y + 4 * unit, Palette.Vermilion.Darker(0.3f), 1.3f * unit);
        }
    }
}
