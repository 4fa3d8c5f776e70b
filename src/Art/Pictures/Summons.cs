/*
 * Paints four pictures in code, each reached through a table that maps a name to a function giving
 * a finished image. An entry ignores the string it is handed and passes a fixed size and one
 * private paint method to Painting.Of. The paint methods share no state; each works in fixed pixel
 * coordinates that fit the size in its entry, so the two must be changed together. Within a method
 * the later calls cover the earlier ones.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>What recruiting shows besides its heroes: the scroll, the back of a card and the light behind it.</summary>
static class Summons
{
    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["cardback"] = _ => Painting.Of(400, 500, CardBack),
        ["roller"] = _ => Painting.Of(72, 700, Roller),
        ["brocade"] = _ => Painting.Of(1240, 580, Brocade),
        // White, so that it takes any colour.
        ["rays"] = _ => Painting.Of(512, 512, Rays),
    };

    static void CardBack(SKCanvas canvas)
    {
        var area = Area.At(1, 1, 398, 498);
        canvas.Fill(area, Tint.Round(200, 230, 340, Rgb(0x9c2f22), Rgb(0x5a1a14), Palette.LacquerDeep), 14);
        canvas.Texture(area.Inset(6), Textures.Grain);
        // Even rows hold 8 lozenges and odd rows 7, shifted by half a step of 42. Centres run from
        // 53 to 347 or from 74 to 326, so both kinds of row stay centred on x = 200.
        for (int y = 0; y < 11; y++)
            for (int x = 0; x < 8 - y % 2; x++)
            {
                using var lozenge = Shapes.Diamond(53 + 42 * x + 21 * (y % 2), 50 + 40 * y, 13);
                canvas.Line(lozenge, Palette.Gold.At(0.22f), 1.5f);
            }
        canvas.Frame(area.Inset(7), Tint.Slanting(area, Palette.GoldLight, Palette.GoldShade, Palette.GoldLight), 12, 10);
        canvas.Frame(area, Palette.Outline, 2, 14);
        canvas.Frame(area.Inset(22), Palette.Gold, 2, 4);
        canvas.Ring(200, 250, 126, Palette.Gold, 3);
        // Drawn last to cover the lozenges in the middle; at 232 across it leaves a narrow gap
        // inside the ring of radius 126.
        canvas.Picture(Badges.Medal("賢", Palette.LacquerWarm, 232), Area.Square(200, 250, 232));
    }

    static void Roller(SKCanvas canvas)
    {
        var silk = Area.At(10, 52, 52, 596);
        foreach (var knob in (SKRect[])[Area.At(20, 3, 32, 60), Area.At(20, 637, 32, 60), Area.At(3, 34, 66, 20), Area.At(3, 646, 66, 20)])
        {
            canvas.Fill(knob, Tint.Across(knob, Palette.GoldShade, Palette.GoldLight, Palette.Gold, Palette.GoldShade), 9);
            canvas.Frame(knob, Palette.Outline, 2.5f, 9);
        }
        // The silk comes after the knobs because it must hide their inner ends: it starts at y =
        // 52, while the upper crosspiece reaches down to 54.
        canvas.Fill(silk, Tint.Across(silk, Rgb(0x4a1510), Rgb(0xc8503c), Rgb(0x8e271b), Rgb(0x3a100c)), 4);
        canvas.Texture(silk, Textures.Fibre);
        canvas.Frame(silk, Palette.Outline, 2.5f, 4);
    }

    static void Brocade(SKCanvas canvas)
    {
        var area = Area.At(0, 0, 1240, 580);
        canvas.Fill(area, Tint.Down(area, Rgb(0x9c2f22), Rgb(0x6e1d15)));
        for (float x = 16; x < area.Right; x += 32)
            foreach (float y in (float[])[22, 558])
            {
                using var lozenge = Shapes.Diamond(x, y, 11);
                canvas.Line(lozenge, Palette.Gold.At(0.8f), 2);
            }
        var paper = Area.At(64, 44, 1112, 492);
        canvas.Fill(paper, Tint.Round(620, 280, 700, Palette.PaperLight, Palette.PaperLight, Palette.PaperShade));
        // The texture covers the whole area, paper included, but goes on before the frames, which
        // stay smooth.
        canvas.Texture(area, Textures.Fibre);
        canvas.Frame(paper, Palette.Gold, 3);
        canvas.Frame(paper.Inset(14), Palette.Vermilion.At(0.45f), 1.5f);
    }

    static void Rays(SKCanvas canvas)
    {
        const int Count = 18;
        // With the origin in the middle, each turn of the canvas below swings the next ray round
        // the centre.
        canvas.Translate(256, 256);
        canvas.Disc(0, 0, 200, Tint.Round(0, 0, 200, SKColors.White.At(0.9f), SKColors.White.At(0.3f), SKColors.White.At(0)));
        for (int i = 0; i < Count; i++)
        {
            // Length alternates every 2 rays and width every 3, so the pattern repeats after 6 and
            // closes without a seam at 18. The longest corners lie about 255 from the centre, just
            // inside the 256 available.
            float reach = i % 2 == 0 ? 254 : 200, width = i % 3 == 0 ? 24 : 13;
            using var ray = Shapes.Polygon(new(0, 0), new(reach, -width), new(reach, width));
            canvas.Fill(ray, Tint.Round(0, 0, reach, SKColors.White.At(0.9f), SKColors.White.At(0.5f), SKColors.White.At(0)));
            canvas.RotateDegrees(360f / Count);
        }
    }
}
