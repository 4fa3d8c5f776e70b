/*
 * Paints large ornaments from shapes, tints and icons, each from back to front. Table splits the
 * words for a banner or a dial at blanks and reads them by position, so their order and number
 * matter. Banner and Pot share Rays for the glow. Rays and Dial repeat a part by drawing it in one
 * place and turning the canvas.
 */
using Qingshi.Art.Icons;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>The finery of the activities: banners, the wheels and the treasure pot.</summary>
static class Festivals
{
    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        // A colour and three icons.
        ["festival"] = words => Painting.Of(1100, 200, canvas => Banner(canvas, words.Split(' '))),
        // Grey, so that it takes the colour of its page.
        ["pennant"] = _ => Painting.Of(380, 104, Pennant),
        // A colour and a character for each slot.
        ["dial"] = words => Painting.Of(880, 880, canvas => Dial(canvas, SKColor.Parse(words.Split(' ')[0]), words.Split(' ')[1])),
        ["ladle"] = _ => Painting.Of(280, 280, Ladle),
        ["pot"] = _ => Painting.Of(480, 440, Pot),
        // An icon that fills a part of the screen.
        ["large"] = name => IconPainter.Draw(name, 320),
    };

    static void Banner(SKCanvas canvas, string[] words)
    {
        // words[0] is the colour, words[1] the icon in the middle, words[2] the one to its left
        // and words[3] the one to its right.
        var (area, silk) = (Area.At(2, 2, 1096, 196), SKColor.Parse(words[0]));
        using var shape = Shapes.Tablet(area, 14);
        canvas.Save();
        // Keeps rays, waves and lines inside the rounded shape. Restore lifts the clip before the
        // border is drawn, because half of that stroke lies outside the shape and would be cut
        // off.
        canvas.ClipPath(shape, antialias: true);
        canvas.Fill(area, Tint.Across(area, silk.Darker(.55f), silk.Darker(.15f), silk, silk.Darker(.2f)));
        Rays(canvas, 900, 112, 420);
        // Rows go from the top down, so each covers the lower part of the one before. Odd rows
        // start 32 further right, half the step of 64, which puts their crests between those
        // above.
        for (int row = 0; row < 3; row++)
            for (float x = row % 2 * 32; x < area.Right + 32; x += 64) Wave(canvas, x, 186 + 16 * row, silk.Darker(.3f + .1f * row));
        canvas.Texture(area, Textures.Fibre);
        canvas.Line("M560 0 Q700 62 840 0 M960 0 Q1040 44 1110 14", Palette.Gold, 2);
        foreach (var (x, y) in new[] { (616, 44), (700, 56), (784, 44), (1044, 50) }) Icon.Draw(canvas, "燈籠", x, y, 58);
        Icon.Draw(canvas, words[2], 786, 138, 92);
        Icon.Draw(canvas, words[3], 1014, 140, 88);
        Icon.Draw(canvas, words[1], 900, 104, 172);
        canvas.Restore();
        canvas.Line(shape, Palette.Night, 3);
        using var line = Shapes.Tablet(area.Inset(5), 13);
        canvas.Line(line, Palette.GoldLine(area), 2);
    }

    static void Wave(SKCanvas canvas, float x, float y, SKColor colour)
    {
        canvas.Disc(x, y + 16, 34, colour);
        for (int radius = 34; radius > 8; radius -= 9) canvas.Ring(x, y + 16, radius, Palette.Gold.At(.28), 1.5f);
    }

    static void Rays(SKCanvas canvas, float x, float y, float reach)
    {
        const int Count = 20;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Disc(0, 0, reach / 2, Tint.Round(0, 0, reach / 2, Palette.Glow.At(.7), Palette.Glow.At(0)));
        using var ray = Shapes.Polygon(new(0, 0), new(reach, -reach / 14), new(reach, reach / 14));
        // Twenty turns of 18 degrees make a full circle. A ray spreads over about 8 degrees, so
        // gaps of some 10 degrees stay between them.
        for (int i = 0; i < Count; i++, canvas.RotateDegrees(360f / Count))
            canvas.Fill(ray, Tint.Round(0, 0, reach, Palette.Glow.At(.35), Palette.Glow.At(0)));
        canvas.Restore();
    }

    static void Pennant(SKCanvas canvas)
    {
        var area = Area.At(0, 0, 380, 104);
        using var cloth = Shapes.Svg("M2 2 H377 L349 52 L377 102 H2 Z");
        canvas.Fill(cloth, Tint.Down(area, SKColors.White, Rgb(0xd0d0d0), Rgb(0xa0a0a0)));
        canvas.Texture(cloth, Textures.Fibre);
        canvas.Line(cloth, Rgb(0x484848), 2.5f);
        canvas.Line("M16 9 H364 L340 52 L364 95 H16 Z", Rgb(0x787878), 1.5f);
        canvas.Fill(Area.At(2, 2, 8, 100), Rgb(0x585858));
    }

    static void Dial(SKCanvas canvas, SKColor colour, string signs)
    {
        const float Rim = 428, Face = 396, Heart = 196;
        float step = 360f / signs.Length;
        canvas.Translate(440, 440);
        canvas.Disc(0, 0, Rim, Tint.Round(0, 0, Rim, Palette.LacquerBright, Palette.LacquerWarm));
        canvas.Ring(0, 0, Rim, Palette.Night, 6);
        canvas.Ring(0, 0, Rim - 6, Palette.Gold, 3);
        // The turn follows each sector, so the first is centred on the top, and after the last the
        // canvas is upright again, as the loop over the signs below needs.
        for (int i = 0; i < signs.Length; i++, canvas.RotateDegrees(step))
        {
            // The right corner of a sector lies half a step from the vertical, and step * PI / 360
            // is that half in radians. Eight signs give 22.5 degrees, so x is about 151.5 and y
            // about -365.9.
            var (x, y) = (Face * MathF.Sin(step * MathF.PI / 360), -Face * MathF.Cos(step * MathF.PI / 360));
            // Invariant formatting keeps the decimal point, since a comma would separate two
            // numbers in the path. The arc takes the short way round, so a sector may not be wider
            // than half a circle.
            using var sector = Shapes.Svg(FormattableString.Invariant($"M0 0 L{-x} {y} A{Face} {Face} 0 0 1 {x} {y} Z"));
            var silk = i % 2 == 0 ? colour : colour.Darker(.35f);
            canvas.Fill(sector, Tint.Round(0, 0, Face, silk.Darker(.6f), silk.Darker(.2f), silk.Lighter(.1f)));
            canvas.Texture(sector, Textures.Fibre);
            canvas.Line(sector, Palette.Gold, 3);
        }
        canvas.Disc(0, 0, Heart, Tint.Round(0, 0, Heart, Palette.LacquerBright, Palette.LacquerDeep));
        foreach (float radius in (float[])[Heart, Heart - 8, 124]) canvas.Ring(0, 0, radius, Palette.Gold, radius == Heart ? 5 : 2);
        canvas.Disc(0, 0, 116, Tint.Round(-30, -40, 170, Rgb(0x7fae98), Rgb(0x2f5a4c)));
        // Each sign stands midway between the rings at 188 and 124. Its three studs then turn the
        // canvas by a third of a step each, which brings the next sector to the top.
        foreach (char sign in signs)
        {
            canvas.WriteCentred($"{sign}", 0, -156, TextStyles.Gold(38));
            for (int stud = 0; stud < 3; stud++, canvas.RotateDegrees(step / 3))
                canvas.Disc(0, -409, 7, Tint.Round(-2, -411, 9, Palette.Cream, Palette.DeepGold));
        }
    }

    /// <summary>The spoon of a compass, whose handle points up.</summary>
    static void Ladle(SKCanvas canvas)
    {
        using var spoon = Shapes.Svg("M140 8 L154 40 Q148 90 158 112 C198 132 190 208 140 208 C90 208 82 132 122 112 Q132 90 126 40 Z");
        canvas.Shadow(spoon, 5, 6, .6f);
        canvas.Fill(spoon, Tint.Across(Area.At(94, 0, 92, 280), Palette.GoldShade, Palette.Cream, Palette.Gold, Palette.GoldShade));
        canvas.Line(spoon, Palette.Outline, 3.5f);
        using var hollow = Shapes.Oval(Area.Around(140, 160, 60, 70));
        canvas.Fill(hollow, Tint.Round(148, 172, 52, Palette.BrightGold, Palette.GoldShade.Darker(.3f)));
        canvas.Line(hollow, Palette.InkOnGold, 2);
    }

    static void Pot(SKCanvas canvas)
    {
        Rays(canvas, 240, 210, 210);
        // The rows hold 2, 3, 4 and 5 pieces, each row centred on 240: the first has them at 209
        // and 271. The pot is painted afterwards and hides part of the lowest.
        for (int row = 0; row < 4; row++)
            for (int i = 0; i <= row + 1; i++)
                Icon.Draw(canvas, (i + row) % 3 == 0 ? "元寶" : "銅錢", 240 + 62 * (i - (row + 1) / 2f), 108 + 36 * row, 96);
        // One area serves all three parts, so that the shine runs across foot, belly and rim as on
        // one piece. The rim comes last and covers the belly's upper edge.
        var body = Area.At(40, 220, 400, 200);
        foreach (string part in (string[])["M150 380 H330 L352 420 H128 Z", "M66 246 C50 350 140 392 240 392 C340 392 430 350 414 246 Z",
            "M48 226 H432 Q444 240 428 256 H52 Q36 240 48 226 Z"])
        {
            using var shape = Shapes.Svg(part);
            canvas.Fill(shape, Tint.Across(body, Palette.GoldShade, Palette.GoldLight, Palette.Gold, Palette.GoldShade.Darker(.3f)));
            canvas.Texture(shape, Textures.Grain);
            canvas.Line(shape, Palette.Outline, 5);
        }
        for (float x = 92; x < 400; x += 37)
        {
            using var lozenge = Shapes.Diamond(x, 284, 13);
            canvas.Line(lozenge, Palette.InkOnGold.At(.6), 2.5f);
        }
        canvas.Picture(Badges.Medal("寶", Palette.Vermilion, 112), Area.Square(240, 320, 112));
    }
}
