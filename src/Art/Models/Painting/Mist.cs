/*
 * Builds mist from overlapping, half-transparent clouds with fixed seeds, so that each picture
 * repeats. Wisp goes through the same Paint as a scroll layer, while Bank places its own clouds.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>Wisps of mist at one height.</summary>
sealed record Mist(double Y, double Height, SKColor Colour, int Seed, int Wisps) : IScrollLayer
{
    public void Paint(SKCanvas canvas, double width)
    {
        var random = new Random(Seed);
        for (int i = 0; i < Wisps; i++)
        {
            // Centres lie up to a tenth of the width outside, so that the mist does not thin out
            // at the sides.
            double wisp = width * (0.07 + 0.15 * random.NextDouble()), x = width * (1.2 * random.NextDouble() - 0.1);
            double y = Y + Height * (random.NextDouble() - 0.5), thickness = Height * (0.08 + 0.15 * random.NextDouble());
            canvas.Cloud(x, y, wisp, thickness, (0, Colour), (0.5, Colour.At(0.55 * Colour.Alpha / 255)), (1, Colour.At(0)));
        }
    }

    /// <summary>A small bank that ends before the picture does.</summary>
    public static SKImage Wisp() => Painting.Of(512, 128, static canvas =>
    {
        // Centres fall between −26 and 282 and clouds reach 56 further at most, so 128 free pixels
        // on either side hold them all.
        canvas.Translate(128, 0);
        new Mist(64, 60, Rgb(0xf2e5c6).At(0.5), 2, 14).Paint(canvas, 256);
    });

    /// <summary>A broad bank of round clouds.</summary>
    public static SKImage Bank() => Painting.Of(1024, 256, static canvas =>
    {
        var random = new Random(3);
        var white = Rgb(0xf9f0da);
        // Clouds stay between 0 and 1024 across and 62 and 248 down, so none is cut off.
        for (int i = 0; i < 34; i++)
            canvas.Cloud(
                150 + 724 * random.NextDouble(), 150 + 50 * random.NextDouble() - 80 * Math.Abs(random.NextDouble() - 0.5),
                90 + 60 * random.NextDouble(), 22 + 26 * random.NextDouble(), (0, white.At(0.20)), (0.5, white.At(0.10)), (1, white.At(0)));
    });
}
