using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Places;

/// <summary>What is written and painted on props. Each is one tile, clear where the prop's own colour shows.</summary>
static class Motifs
{
    /// <summary>Characters in a thin frame, below each other if the ground is taller than wide.</summary>
    public static SKImage Words(string words, double width, double height, SKColor ink) => Patterns.Tile(canvas =>
    {
        double narrow = Math.Min(width, height), wide = 100 * width / narrow, tall = 100 * height / narrow;
        double pitch = Math.Min(80, (Math.Max(wide, tall) - 24) / words.Length);
        canvas.Scale((float)(Patterns.Size / wide), (float)(Patterns.Size / tall));
        canvas.Frame(7, 7, wide - 14, tall - 14, ink.At(0.7), 2.5);
        using var font = new SKFont(Typefaces.Of(Face.Title), (float)Math.Min(68, 0.9 * pitch));
        using var paint = Wash.Fill(ink);
        foreach (var (i, character) in words.Index())
        {
            double along = pitch * (i - (words.Length - 1) / 2.0);
            canvas.DrawText($"{character}",
                Wash.Spot(wide / 2 + (wide > tall ? along : 0), tall / 2 + (wide > tall ? 0 : along) + 0.37 * font.Size),
                SKTextAlign.Center, font, paint);
        }
    });

    /// <summary>Four pointed petals in a ring of key fret, as on bronze mirrors: on drums, floors and screens.</summary>
    public static SKImage Rosette(SKColor ink) => Patterns.Tile(canvas =>
    {
        canvas.Translate(256, 256);
        canvas.Frame(-232, -232, 464, 464, ink, 12, 232);
        canvas.Frame(-168, -168, 336, 336, ink, 6, 168);
        canvas.Oval(0, 0, 22, 22, ink);
        for (int i = 0; i < 24; i++)
        {
            canvas.Path("M-18,-182 v-34 h34 v24 h-20 v-11", ink, 5);
            if (i % 6 == 0)
                canvas.Path(
                    "M-10,-38 C-40,-30 -74,-52 -60,-86 C-48,-114 -14,-116 0,-152 C14,-116 48,-114 60,-86 C74,-52 40,-30 10,-38 Z", ink);
            if (i % 6 == 3) canvas.Oval(0, -132, 11, 11, ink);
            canvas.RotateDegrees(15);
        }
    });

    /// <summary>Ink mountains under a red sun, for a ground that is so many times as wide as tall.</summary>
    public static SKImage Landscape(double aspect) => Patterns.Tile(canvas =>
    {
        double width = 600 * aspect;
        canvas.Scale((float)(Patterns.Size / width), Patterns.Size / 600f);
        canvas.Oval(0.66 * width, 150, 52, 52, Crimson.At(0.85));
        new PaintedRange(430, 300, Rgb(0x5d7472).At(0.7), Rgb(0x8a9a8c).At(0.5), 3,
            [(0.12, 0.7, 0.12), (0.4, 1, 0.1), (0.85, 0.7, 0.14)]) { Strokes = 0.4 }.Paint(canvas, width);
        new PaintedRange(600, 330, Rgb(0x263634), Rgb(0x4a605a).At(0.8), 8,
            [(0.05, 0.6, 0.1), (0.22, 0.95, 0.09), (0.72, 0.5, 0.1), (0.95, 0.8, 0.08)]) { Strokes = 0.5 }.Paint(canvas, width);
    });

    /// <summary>A field of lozenges within a border.</summary>
    public static SKImage Rug(SKColor thread) => Patterns.Tile(canvas =>
    {
        canvas.Frame(26, 26, 460, 460, Palette.Ink.At(0.5), 36);
        canvas.Frame(8, 8, 496, 496, thread, 3);
        canvas.Frame(46, 46, 420, 420, thread, 3);
        for (int along = 26; along < 500; along += 23)
            foreach (var (x, y) in ((int, int)[])[(along, 26), (along, 486), (26, along), (486, along)])
                canvas.Path($"M{x},{y - 8} l8,8 l-8,8 l-8,-8 Z", thread.At(0.7));
        using var rosette = Rosette(thread.At(0.34));
        canvas.Picture(rosette, SKRect.Create(96, 96, 320, 320));
    });
}
