/*
 * Writes the chart's names and seals over the map. Plot gives the column a name fills, and Paint
 * divides it into one cell for each sign, choosing the ink by what lies beneath. Large signs are
 * brushed as pictures and small ones set in type.
 */
using Qingshi.Art.Backdrops;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>Names of seas, rivers and ranges, written downwards on the silk itself.</summary>
static class Inscriptions
{
    /// <summary>
    /// Pitch is the height of a cell as a share of the sign's size; names smaller than
    /// SmallestBrushed are set in type.
    /// </summary>
    const float Pitch = 1.08f, SmallestBrushed = 60;

    public static SKRect Plot(Feature name) =>
        Area.Around(name.Points[0].X, name.Points[0].Y, name.Size * 1.1f, name.Size * Pitch * name.Word.Length);

    public static void Paint(SKCanvas canvas, Site site)
    {
        foreach (var name in site.Chart.All("name"))
        {
            var plot = Plot(name);
            // Only the middle of the plot is tested, so a name has one ink throughout. Dark ink
            // gets a pale haze behind it.
            bool onDark = site.Shore[plot.Middle()] < -40 || site.Chart.Hour == Hour.Night;
            if (!onDark) canvas.Haze(plot.MidX, plot.MidY, plot.Width * 2.4f, plot.Height * 1.7f, site.Season.Mist.At(0.55f));
            for (int i = 0; i < name.Word.Length; i++)
            {
                // At size 40 a cell is 43.2 high, so the first sign is centred 21.6 below the top
                // of the plot.
                var (sign, middle, ink) =
                    (name.Word[i..(i + 1)], plot.Top + (i + 0.5f) * Pitch * name.Size, onDark ? Palette.Cream : Palette.Ink);
                if (name.Size < SmallestBrushed)
                {
                    canvas.WriteCentred(sign, plot.MidX, middle, new(Face.Strong, name.Size, ink.At(0.85f)));
                    continue;
                }
                using var letter = Calligraphy.Write(sign, name.Size, ink, seed: (uint)(15 + i));
                // The area is widened by a whole sign on every side, so that strokes overrunning
                // the plot are not clipped.
                canvas.Faded(0.82f, plot.Inset(-name.Size),
                    () => canvas.Picture(letter, Area.Around(plot.MidX, middle, letter.Width, letter.Height)));
            }
        }
        foreach (var seal in site.Chart.All("seal"))
            canvas.Faded(0.9f, Area.Square(seal.Points[0].X, seal.Points[0].Y, seal.Size + 4),
                () => Calligraphy.Seal(canvas, seal.Points[0].X, seal.Points[0].Y, seal.Size, seal.Word));
    }

    /// <summary>Within an area, since a layer as large as the land takes long.</summary>
    static void Faded(this SKCanvas canvas, float opacity, SKRect area, Action draw)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(area);
        canvas.Faded(opacity, draw);
    }
}
