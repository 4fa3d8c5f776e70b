/*
 * Paints pictures of places, chosen by kind in Table. Halls and Cities turn a word into the name
 * of an icon, and like Backdrops they are read by index, so an unknown word throws. A backdrop is
 * painted when first asked for, and the same image is handed out from then on; Flag paints a new
 * one at each call.
 */
using Qingshi.Art.Backdrops;
using Qingshi.Art.Icons;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>Backdrops, flags, the tower and other small signs of places.</summary>
static class Places
{
    static readonly Dictionary<string, string> Halls =
        new() { ["大糧倉"] = "軍糧", ["甲胄庫"] = "鎧甲", ["磨刀坊"] = "大刀", ["祈年壇"] = "銅鼎·香", ["藏書樓"] = "竹簡" };

    static readonly Dictionary<string, string> Cities = new() { ["都"] = "帝都", ["王"] = "王城", ["州"] = "州城", ["縣"] = "縣城", ["關"] = "關隘" };

    /// <summary>What lies behind whole screens.</summary>
    static readonly Dictionary<string, Lazy<SKImage>> Backdrops =
        Landscapes.All.ToDictionary(land => land.Key, land => new Lazy<SKImage>(() => land.Value(1920, 1080)));

    /// <summary>
    /// A flag's hue comes from the code of its first character, so one sign keeps one colour: "A"
    /// is 65, and 65 * 47 % 360 gives 175. The sign may not be empty; "-" asks for a flag without
    /// one.
    /// </summary>
    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["backdrop"] = name => Backdrops[name].Value,
        ["citylevel"] = level => IconPainter.Draw(Cities[level], 96),
        ["flag"] = sign => sign switch
        {
            "-" => Flag("", Rgb(0x8a8478), 256),
            "?" => Flag("？", Rgb(0x8a8478), 256),
            _ => Flag(sign, SKColor.FromHsl(sign[0] * 47 % 360, 46, 38), 256),
        },
        ["hall"] = name => IconPainter.Draw(Halls[name], 256),
        ["emptymine"] = _ => Painting.Of(160, 120, canvas =>
        {
            // From back to front: the hill, the dark opening, then the posts, whose strokes meet
            // its sides.
            canvas.Fill(Shapes.Svg("M4 112 C14 60 44 14 82 12 C122 10 146 66 156 112 Z"),
                Tint.Down(Area.At(0, 0, 160, 120), Rgb(0xa89a84), Rgb(0x6a5c4a)));
            canvas.Fill(Shapes.Svg("M52 112 V72 C52 44 108 44 108 72 V112 Z"), Palette.LacquerDeep);
            canvas.Line("M48 112 V66 H112 V112 M44 64 H116", Rgb(0x7a5230), 8);
        }),
        ["tower"] = Art.Places.BeaconPieces.Paint,
    };

    static SKImage Flag(string sign, SKColor colour, float size) => Painting.Of(size, size, canvas =>
    {
        // The flag is drawn in 100 units; at a size of 256 each is 2.56.
        canvas.Scale(size / 100);
        canvas.Line("M18 96 V6", Palette.Outline, 9);
        canvas.Line("M18 96 V6", Rgb(0xb98a52), 5);
        canvas.Disc(18, 7, 6, Palette.GoldLight);
        using var cloth = Shapes.Svg("M21 12 C44 4 62 20 92 12 L90 70 C64 78 46 62 21 70 Z");
        // Stroked before the fill, which covers the inner half of the line.
        canvas.Line(cloth, Palette.Outline, 7);
        canvas.Fill(cloth, Tint.Down(Area.At(20, 8, 70, 66), colour.Lighter(0.18f), colour.Darker(0.25f)));
        canvas.Line("M26 17 C46 10 62 25 87 18 M26 64 C46 57 62 72 85 65", Palette.GoldLight, 2.5f);
        canvas.WriteCentred(sign, 55, 41, new(Face.Strong, 40, Palette.Cream) { Outline = 4 });
    });
}
