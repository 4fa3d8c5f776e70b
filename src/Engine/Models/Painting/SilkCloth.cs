/*
 * Paints a glow that stays light up to 0.42 of its radius, then lays faint threads three units
 * apart over it, first upright and then level, all fed by one random sequence.
 */
namespace Qingshi.Engine.Models;

/// <summary>Old silk: a warm ground, darker towards the edges, with a fine weave.</summary>
static class SilkCloth
{
    public static readonly SKColor Light = Palette.Rgb(0xf1e6cc), Dark = Palette.Rgb(0xdfcda4);

    public static void Paint(SKCanvas canvas, int width, int height, SKColor light, SKColor dark)
    {
        using (var ground = Drawing.Glow(Drawing.Spot(width / 2.0, 0.42 * height), 0.72 * Math.Max(width, height), (0, light), (0.42, light), (1, dark)))
            canvas.DrawRect(0, 0, width, height, ground);
        // Seeded with the width, so cloths of one size get the same weave each time.
        var random = new Random(width);
        using var thread = new SKPaint { StrokeWidth = 1 };
        for (int x = 0; x < width; x += 3)
        {
            thread.Color = Thread(random);
            // The half unit centres a line one wide on its pixel column.
            canvas.DrawLine(x + 0.5f, 0, x + 0.5f, height, thread);
        }
        for (int y = 0; y < height; y += 3)
        {
            thread.Color = Thread(random);
            canvas.DrawLine(0, y + 0.5f, width, y + 0.5f, thread);
        }
    }

    static SKColor Thread(Random random) =>
        random.Next(2) == 0 ? Palette.Rgb(0x8a6a3a).Fade(0.075 * random.NextDouble()) : Palette.Rgb(0xfffaf0).Fade(0.095 * random.NextDouble());
}
