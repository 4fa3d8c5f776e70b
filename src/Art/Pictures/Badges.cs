/*
 * Draws small pictures on demand from a kind and a few words. Table maps each kind to a function
 * that takes the rest of the request as text, looks up its colour or sign in the dictionaries
 * above it and paints. Most kinds end in Medal or Tablet, which share the look of round and square
 * signs; Count turns numbers into the characters on them. Nothing is cached here: each call paints
 * a new image.
 */
using Qingshi.Art.Backdrops;
using Qingshi.Art.Icons;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>Small signs of rank, kingdom and state.</summary>
static class Badges
{
    /// <summary>
    /// The sign is both the key and what is drawn, so "crest" and "emblem" take the character
    /// itself. An unknown one throws.
    /// </summary>
    static readonly Dictionary<string, Kingdom> Kingdoms =
        new() { ["魏"] = Kingdom.Wei, ["蜀"] = Kingdom.Shu, ["吳"] = Kingdom.Wu, ["群"] = Kingdom.Qun };

    static readonly Dictionary<string, uint> Lamps =
        new() { ["grey"] = 0x8a8478, ["green"] = 0x5fb06a, ["yellow"] = 0xe8c24a, ["red"] = 0xd93524, ["blue"] = 0x4f9fe0 };

    static readonly Dictionary<string, uint> Channels = new() { ["世"] = 0xb07a2c, ["國"] = 0x3f6fa8, ["軍"] = 0x3f8a55, ["私"] = 0x9a62bd };

    /// <summary>
    /// From the word in a request to the sign that names the icon. "skill" falls back to the word
    /// itself if it is not listed.
    /// </summary>
    static readonly Dictionary<string, string> Elements = new()
    {
        ["fire"] = "烈火", ["flood"] = "洪流", ["thunder"] = "驚雷", ["ice"] = "寒冰", ["wind"] = "疾風", ["rock"] = "落石",
        ["poison"] = "毒霧", ["heal"] = "回春",
        ["slash"] = "斬擊", ["arrow"] = "箭雨", ["charge"] = "衝陣", ["roar"] = "怒吼", ["wall"] = "鐵壁",
        ["scheme"] = "連環", ["inspire"] = "鼓舞", ["city"] = "空城",
    };

    /// <summary>
    /// "skill" expects one character, a separator and the element: "X fire" asks for the icon
    /// "烈火·X". Numbers count from 1, and their signs are picked at number - 1, so "rarity" takes 1
    /// to 6 and "grade" 1 to 4. Grades begin at Blue: 1 + 2 = 3, up to 4 + 2 = 6, Red. For
    /// "insignia" ranks 1 and 2 give colour 1, 11 and 12 give 6, and higher ones stay at 6.
    /// </summary>
    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["skill"] = words => IconPainter.Draw($"{Elements.GetValueOrDefault(words[2..], words[2..])}·{words[0]}", 128),
        ["bond"] = name => Medal(name[..1], Palette.Jade, 128),
        ["rarity"] = number => Tablet("凡良精珍絕神"[int.Parse(number) - 1].ToString(), Palette.Of((Rarity)int.Parse(number))),
        ["grade"] = number => Tablet("士將名神"[int.Parse(number) - 1].ToString(), Palette.Of((Rarity)(int.Parse(number) + 2))),
        // Two ranks share a colour.
        ["insignia"] = rank => Medal(Count(rank), Palette.Of((Rarity)Math.Min(6, (int.Parse(rank) + 1) / 2)), 96),
        ["stamp"] = rank => Painting.Of(96, 96, canvas => Calligraphy.Seal(canvas, 48, 48, 88, Count(rank))),
        ["seal"] = text => Painting.Of(120, 120, canvas => Calligraphy.Seal(canvas, 60, 60, 112, text)),
        ["crest"] = kingdom => Medal(kingdom, Palette.Of(Kingdoms[kingdom]), 160),
        ["emblem"] = kingdom => Painting.Of(56, 56, canvas =>
        {
            canvas.Fill(Area.At(2, 2, 52, 52), Palette.Of(Kingdoms[kingdom]), 9);
            canvas.Frame(Area.At(6, 6, 44, 44), Palette.Silk.At(0.6f), 1.5f, 5);
            canvas.WriteCentred(kingdom, 28, 28, new(Face.Title, 34, Palette.Silk));
        }),
        ["channel"] = sign => Medal(sign, Rgb(Channels[sign]), 48),
        ["lamp"] = colour => Painting.Of(32, 32, canvas =>
        {
            canvas.Disc(16, 16, 13, Palette.Outline);
            // The smaller disc leaves a dark rim of 2.5, and the light sits up and to the left of
            // the middle.
            canvas.Disc(16, 16, 10.5f, Tint.Round(13, 12, 14, Rgb(Lamps[colour]).Lighter(0.5f), Rgb(Lamps[colour])));
        }),
        // A spark of a fire.
        ["ember"] = _ => Painting.Of(32, 32, canvas =>
            canvas.Fill(Area.At(0, 0, 32, 32),
                Tint.Round(16, 16, 16, [Rgb(0xfff0c0), Rgb(0xff9a4a).At(0.8f), Rgb(0xff5a2a).At(0)], [0, 0.3f, 1]))),
        ["medal"] = place => Medal(Count(place), Rgb(int.Parse(place) switch { 1 => 0xd9a032u, 2 => 0xa9b3ba, _ => 0xb5763fu }), 72),
        ["vip"] = level => Painting.Of(92, 36, canvas =>
        {
            var style = Styles.Get("vip");
            style.Draw(canvas, Area.At(2, 2, 88, 32));
            canvas.WriteCentred($"VIP {level}", 46, 18, style.Letters(32, default));
        }),
    };

    /// <summary>1 to 19 as it is written.</summary>
    static string Count(string number)
    {
        int value = int.Parse(number);
        // A round ten has no ones. Without this test the index would be -1 and throw.
        string ones = value % 10 == 0 ? "" : "一二三四五六七八九"[value % 10 - 1].ToString();
        // 7 gives "七", 10 gives "十", 12 gives "十二".
        return value < 10 ? ones : "十" + ones;
    }

    /// <summary>A round piece of lacquer with a gold ring and a sign.</summary>
    public static SKImage Medal(string sign, SKColor colour, float size) => Painting.Of(size, size, canvas =>
    {
        // All measures are parts of size. With its dark edge the disc reaches 0.46 + 0.03 = 0.49
        // of it, just inside the picture.
        float middle = size / 2, radius = size * 0.46f;
        canvas.Disc(middle, middle, radius + size * 0.03f, Palette.Outline);
        canvas.Disc(middle, middle, radius, Tint.Round(middle * 0.8f, middle * 0.7f, size, colour.Lighter(0.25f), colour.Darker(0.35f)));
        // Small medals keep a ring of at least 1.5: at 48 the share would be only 1.44.
        canvas.Ring(middle, middle, radius - size * 0.035f, Palette.GoldLight, MathF.Max(1.5f, size * 0.03f));
        // Two characters, as from rank 11 on, need smaller letters to fit inside the ring.
        canvas.WriteCentred(sign, middle, middle,
            new(Face.Title, size * (sign.Length > 1 ? 0.34f : 0.5f), Palette.Cream) { Outline = size * 0.03f });
    });

    /// <summary>
    /// The square counterpart of Medal, in one fixed size.
    /// </summary>
    static SKImage Tablet(string sign, SKColor colour) => Painting.Of(64, 64, canvas =>
    {
        var area = Area.At(4, 4, 56, 56);
        using var shape = Shapes.Tablet(area, 9);
        canvas.Fill(shape, Tint.Down(area, colour.Lighter(0.2f), colour.Darker(0.35f)));
        canvas.Line(shape, Palette.Outline, 3);
        // Inset by 4, so that the light line runs clear of the dark edge, which is 3 wide.
        using var line = Shapes.Tablet(area.Inset(4), 8);
        canvas.Line(line, colour.Lighter(0.6f), 1.8f);
        canvas.WriteCentred(sign, 32, 32, new(Face.Title, 32, Palette.Cream) { Outline = 2.5f });
    });
}
