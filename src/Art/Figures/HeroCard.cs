/*
 * Paints a hero's card in layers from back to front, at fixed positions for 512 × 640. Paint lays
 * down Ground and Frame, draws the hero over both, darkens the bottom for the lettering, then
 * calls Frame again for the lower part only. So the hero stands before the frame at the top and
 * behind it at his feet. The seal, the name and the stars come last, and each Save has its own
 * Restore, which ends the clip set after it.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Figures;

/// <summary>A card of 512 × 640: silk and mountains in the kingdom's colour, the hero before the frame, the name over his feet.</summary>
static class HeroCard
{
    public const int Width = 512, Height = 640;

    static readonly PaintedRange s_mountains = new(470, 250, Rgb(0x7d8a86).At(0.55), Rgb(0xc3bfa6).At(0.20), 10,
        [(0.08, 0.7, 0.14), (0.24, 0.42, 0.12), (0.80, 0.5, 0.13), (0.95, 0.86, 0.13)])
    { Strokes = 0.5, Blur = 1.4 };

    static readonly TextStyle s_name = new(Face.Strong, 78, Rgb(0xfff6e0)) { Shadow = 3 };

    public static void Paint(SKCanvas canvas, FigureSpec spec, Rarity rarity, int stars, SKImage hero)
    {
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(Width, Height), 18), antialias: true);
        Ground(canvas, spec.Kingdom);
        Frame(canvas, rarity);
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(3, 3, Width - 6, Height - 6), 15), antialias: true);
        // Drawn unscaled from the corner, so the picture must already be laid out for 512 × 640.
        // The clip keeps the outermost 3 pixels of the frame free of it.
        canvas.DrawImage(hero, 0, 0, SKSamplingOptions.Default);
        canvas.Restore();
        // The wash runs from y = 486 to 640 and reaches 0.88 at 486 + 0.4 × 154 = 547.6, about
        // where the name is written.
        using (var strip = Wash.Run(new(0, 486), new(0, Height), (0, Palette.LacquerDeep.At(0)), (0.4, Palette.LacquerDeep.At(0.88)),
            (1, Palette.LacquerDeep.At(0.98))))
            canvas.DrawRect(15, 486, Width - 30, Height - 501, strip);
        canvas.Save();
        canvas.ClipRect(SKRect.Create(0, 470, Width, Height - 470));
        Frame(canvas, rarity); // its lower part lies over the feet
        canvas.Restore();
        Seal(canvas, spec.Kingdom, 60, 62, 52);
        canvas.WriteCentred(spec.Name, Width / 2, 543, s_name.Sized(spec.Name.Length > 4 ? 58 : 78));
        // The stars stand at x = 196, 226, 256, 286 and 316. With stars = 3 the first three are
        // lit; zero leaves all five dark, and a number above five looks like five.
        for (int i = 0; i < 5; i++) Star(canvas, Width / 2 + 30 * (i - 2), 600, i < stars);
        canvas.Restore();
    }

    /// <summary>A kingdom's sign in a small square, as a seal would print it.</summary>
    public static void Seal(SKCanvas canvas, Kingdom kingdom, double x, double y, double size)
    {
        canvas.Bar(x - size / 2, y - size / 2, size, size, Palette.Of(kingdom), 0.14 * size);
        canvas.Frame(x - size / 2 + 2.5, y - size / 2 + 2.5, size - 5, size - 5, Palette.Silk.At(0.55), 1.2, 0.08 * size);
        canvas.WriteCentred(kingdom.Sign(), (float)x, (float)y, new(Face.Title, (float)(0.68 * size), Palette.Silk));
    }

    static void Ground(SKCanvas canvas, Kingdom kingdom)
    {
        using (var silk =
            Wash.Glow(Wash.Spot(Width / 2, 0.42 * Height), 0.72 * Height, (0, Rgb(0xf4e9d0)), (0.42, Rgb(0xf4e9d0)), (1, Rgb(0xd9c494))))
            canvas.DrawRect(0, 0, Width, Height, silk);
        canvas.Texture(SKRect.Create(Width, Height), Textures.Fibre, 0.8f);
        var colour = Palette.Of(kingdom);
        // The last two stops lie close together, so the disc of the kingdom's colour keeps a
        // visible rim instead of fading out.
        canvas.Cloud(256, 232, 196, 196, (0, colour.At(0.27)), (0.7, colour.At(0.20)), (0.97, colour.At(0.12)), (1, colour.At(0)));
        s_mountains.Paint(canvas, Width);
        new Mist(452, 70, Rgb(0xf6ecd4).At(0.7), 5, 12).Paint(canvas, Width);
        using var floor = Wash.Run(new(0, 440), new(0, Height), (0, Rgb(0xe9d9b2).At(0)), (1, Rgb(0xcdb583).At(0.9)));
        canvas.DrawRect(0, 440, Width, 200, floor);
    }

    static void Frame(SKCanvas canvas, Rarity rarity)
    {
        var (light, main, dark) = Metal(rarity);
        using (var band = Wash.Run(default, new(Width, Height), (0, light), (0.22, main), (0.5, dark), (0.78, main), (1, light)))
        {
            band.IsStroke = true;
            // Centred 7 pixels inside the edge, a stroke of 16 covers −1 … 15. The two dark lines
            // that follow, at 15.5 and 1, lie on its inner and outer borders.
            band.StrokeWidth = 16;
            canvas.DrawRoundRect(7, 7, Width - 14, Height - 14, 14, 14, band);
        }
        canvas.Frame(15.5, 15.5, Width - 31, Height - 31, Palette.LacquerDeep.At(0.85), 2, 9);
        canvas.Frame(1, 1, Width - 2, Height - 2, Palette.LacquerDeep.At(0.85), 2, 17);
        canvas.Frame(20, 20, Width - 40, Height - 40, light.At(0.85), 1.5, 6);
        foreach (int x in (int[])[-1, 1])
            foreach (int y in (int[])[-1, 1])
            {
                canvas.Save();
                // Sign 1 gives 26, sign −1 gives 486 across or 614 down. The negative scale then
                // mirrors the ornament, which is drawn for the top left corner, so that it points
                // inwards from all four.
                canvas.Translate(Width / 2 * (1 - x) + 26 * x, Height / 2 * (1 - y) + 26 * y);
                canvas.Scale(0.72f * x, 0.72f * y);
                canvas.Path("M0,58 V0 H58 M10,46 V10 H46 M10,30 H22 V22 H30 V10", light.At(0.9), 3);
                canvas.Restore();
            }
    }

    static (SKColor Light, SKColor Main, SKColor Dark) Metal(Rarity rarity) => rarity switch
    {
        Rarity.Green => (Rgb(0xb6dcae), Rgb(0x5f9e62), Rgb(0x2f5f3c)),
        Rarity.Blue => (Rgb(0xaed0ee), Rgb(0x4a83b8), Rgb(0x264d78)),
        Rarity.Violet => (Rgb(0xd6bdf0), Rgb(0x8a62b6), Rgb(0x4d3272)),
        Rarity.Orange => (Rgb(0xfbd8a0), Rgb(0xd98a34), Rgb(0x8a4a18)),
        Rarity.Red => (Rgb(0xffe6a6), Rgb(0xd8443a), Rgb(0x7c1c1e)),
        _ => (Rgb(0xeceae4), Rgb(0xb9b6ad), Rgb(0x77746c)),
    };

    static void Star(SKCanvas canvas, float x, float y, bool lit)
    {
        using var star = Shapes.Star(x, y, 12.5f);
        // The ink goes first: the filling then covers the inner half of the line and leaves a rim
        // of about 1.7 pixels.
        canvas.Line(star, Palette.Ink, 3.4f);
        canvas.Fill(star, lit
            ? Tint.Down(Area.Square(x, y, 24), Rgb(0xfff0b8), Rgb(0xe0a032))
            : Tint.Down(Area.Square(x, y, 24), Rgb(0x5a4034), Rgb(0x3c2820)));
    }
}
