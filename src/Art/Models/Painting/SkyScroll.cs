/*
 * Holds two ready-made backdrops as data and paints them to an image of the wanted size. Paint
 * scales the canvas so that all numbers stay in a picture 1920 wide, fills the sky, then moves
 * down by Down and lays sun, layers and birds over it in that order. Each layer covers those
 * before it, so the order of the Layers array is the depth of the scene. The ranges and mists do
 * their own painting behind IScrollLayer; the scroll only hands them the canvas.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>
/// The painted scroll behind a scene: sky, a low sun, ranges that get darker and sharper towards the viewer, mist
/// between them. Smooth hills built in 3D look like plastic, painted ones do not. Sizes count in pixels of a picture
/// 1920 wide.
/// </summary>
sealed record SkyScroll(SKPoint Sun, double SunRadius, SKPoint Birds, (double At, SKColor Colour)[] Sky,
    double SkyEnd, double Down, IScrollLayer[] Layers)
{
    /// <summary>
    /// Must stay above Battle: static fields are set in the order of the text, and below it Battle
    /// would be built with empty colours.
    /// </summary>
    static readonly SKColor FarCrest = Rgb(0x8f9c9a), NearCrest = Rgb(0x62757a), Hills = Rgb(0x7f8c6a);

    /// <summary>
    /// Feet sink from 262 over 300 to 336 while the crests gain opacity from 0.50 to 0.85, which
    /// makes the depth. The sun at 1372 is 0.71 of the width and sits in the farthest range's gap
    /// between the summits at 0.60 and 0.80; move both together.
    /// </summary>
    public static readonly SkyScroll Battle = new(
        new(1372, 84), 34, new(985, 62),
        [(0, Rgb(0xdccba4)), (0.33, Rgb(0xeddbb4)), (0.69, Rgb(0xf6e8ca)), (1, Rgb(0xead9b2))], 390, 24,
        [
            new PaintedRange(262, 235, FarCrest.At(0.50), Rgb(0xcdc9b2).At(0.30), 11,
                [(0.05, 0.62, 0.06), (0.145, 0.98, 0.045), (0.21, 0.70, 0.05), (0.33, 0.44, 0.07),
                    (0.47, 0.58, 0.05), (0.535, 0.82, 0.04), (0.60, 0.5, 0.05),
                 (0.80, 0.58, 0.06), (0.885, 0.96, 0.045), (0.95, 0.64, 0.05)])
                { Strokes = 0.5, Blur = 2.4 },
            new Mist(232, 60, Rgb(0xf7ebcf).At(0.62), 3, 14),
            new PaintedRange(300, 190, NearCrest.At(0.78), Rgb(0xa3ab9c).At(0.42), 23,
                [(0, 0.98, 0.055), (0.085, 0.66, 0.05), (0.26, 0.48, 0.06), (0.315, 0.78, 0.035),
                    (0.37, 0.42, 0.05), (0.66, 0.46, 0.06), (0.725, 0.80, 0.038),
                 (0.78, 0.44, 0.05), (1, 0.94, 0.06)])
                { Roughness = 1.1, Strokes = 1.3, Blur = 0.7 },
            new Mist(286, 50, Rgb(0xf4e7c8).At(0.72), 8, 16),
            new PaintedRange(336, 62, Hills.At(0.85), Rgb(0xb0ad82).At(0.95), 31,
                [(0.04, 0.9, 0.12), (0.22, 0.55, 0.12), (0.42, 0.7, 0.13), (0.60, 0.55, 0.10), (0.80, 0.78, 0.13), (0.97, 0.9, 0.10)])
                { Roughness = 0.5, Strokes = 0.8, Fade = 1.6 },
            new Mist(312, 30, Rgb(0xf0e2bf).At(0.55), 18, 10),
        ]);

    /// <summary>
    /// Built like Battle, with feet lower in the picture (300, 352, 400) and no shift down. The sun
    /// at 0.77 of the width again has a gap in the farthest range, between 0.66 and 0.86.
    /// </summary>
    public static readonly SkyScroll City = new(
        new(1475, 150), 36, new(1180, 96),
        [(0, Rgb(0xe2d5b6)), (0.33, Rgb(0xefe2c4)), (0.67, Rgb(0xf8edd4)), (1, Rgb(0xf0e3c4))], 420, 0,
        [
            new PaintedRange(300, 250, Rgb(0x9aa5a3).At(0.40), Rgb(0xd3cfba).At(0.25), 41,
                [(0.04, 0.66, 0.07), (0.13, 0.95, 0.05), (0.21, 0.6, 0.06), (0.34, 0.50, 0.06),
                    (0.44, 0.72, 0.05), (0.52, 0.48, 0.06), (0.66, 0.42, 0.07),
                 (0.86, 0.56, 0.06), (0.94, 0.9, 0.05), (1, 0.6, 0.05)])
                { Strokes = 0.5, Blur = 2.6 },
            new Mist(262, 70, Rgb(0xfaf0d8).At(0.70), 4, 16),
            new PaintedRange(352, 205, Rgb(0x6b7f80).At(0.70), Rgb(0xaab3a2).At(0.40), 53,
                [(0, 0.96, 0.06), (0.08, 0.60, 0.05), (0.17, 0.46, 0.06), (0.27, 0.80, 0.04), (0.33, 0.46, 0.05),
                    (0.60, 0.50, 0.05), (0.655, 0.74, 0.035),
                 (0.71, 0.40, 0.05), (0.90, 0.62, 0.05), (0.985, 0.98, 0.055)])
                { Roughness = 1.1, Strokes = 1.3, Blur = 0.8 },
            new Mist(332, 60, Rgb(0xf7ecd0).At(0.80), 9, 18),
            new PaintedRange(400, 80, Rgb(0x8a9878).At(0.85), Rgb(0xb7b78e).At(0.95), 61,
                [(0.03, 0.9, 0.12), (0.2, 0.6, 0.12), (0.40, 0.75, 0.13), (0.62, 0.6, 0.10), (0.8, 0.85, 0.13), (0.97, 0.9, 0.10)])
                { Roughness = 0.5, Strokes = 0.8, Fade = 1.6 },
            new Mist(376, 40, Rgb(0xf4e9cc).At(0.62), 19, 14),
        ]);

    /// <summary>Paints the scroll at any size; its lower part, hidden by the ground, stays plain.</summary>
    public SKImage Paint(int width, int height) => Painting.InStrips(width, height, canvas =>
    {
        // Only the width sets the scale: 3840 wide doubles everything, while a greater height just
        // shows more below.
        canvas.Scale(width / 1920f);
        using (var sky = Wash.Run(default, Wash.Spot(0, SkyEnd), Sky)) canvas.DrawPaint(sky);
        // Comes after the sky, so the sky's run still starts at the top edge while sun, layers and
        // birds all sink together; Battle's sun lands at 84 + 24 = 108.
        canvas.Translate(0, (float)Down);
        PaintSun(canvas);
        foreach (var layer in Layers) layer.Paint(canvas, 1920);
        PaintBirds(canvas);
    });

    /// <summary>
    /// Glow and disc are both sized by SunRadius, so the copy with radius 0 that Battleground uses
    /// for ScrollBeyond has no sun.
    /// </summary>
    void PaintSun(SKCanvas canvas)
    {
        var glow = Rgb(0xf6c98a);
        canvas.Cloud(Sun.X, Sun.Y, 5.5 * SunRadius, 5.5 * SunRadius, (0, glow.At(0.60)), (0.4, glow.At(0.18)), (1, glow.At(0)));
        // The light centre sits up and to the left, so the disc looks round. Its lower right rim
        // is about 1.28 radii from that centre, just past the run's 1.25, and so gets the full
        // dark red.
        using var disc = Wash.Glow(Wash.Spot(Sun.X - 0.2 * SunRadius, Sun.Y - 0.2 * SunRadius), 1.25 * SunRadius, (0, Rgb(0xe98a5e)),
            (1, Rgb(0xd4583c)));
        canvas.DrawCircle(Sun, (float)SunRadius, disc);
    }

    void PaintBirds(SKCanvas canvas)
    {
        foreach (var (x, y) in ((int, int)[])[(0, 17), (29, 9), (52, 3), (84, 10), (104, 19)])
            canvas.Path($"M{Birds.X + x - 8},{Birds.Y + y - 3} q5,-1 8,3 q3,-4 8,-2", Rgb(0x3a2a24).At(0.7), 1.8);
    }
}

/// <summary>Part of a scroll, painted from the farthest to the nearest.</summary>
interface IScrollLayer
{
    /// <summary>
    /// The canvas is already scaled when a layer is called, so width is in the canvas's units, here
    /// 1920, and not in pixels of the image.
    /// </summary>
    void Paint(SKCanvas canvas, double width);
}
