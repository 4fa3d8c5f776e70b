/*
 * Paints borders and a sheen on clear pictures. Table chooses the painter: Slot, Card and Sheen
 * turn their words into a rarity, which decides the look, while Portrait looks its name up in
 * Earned. Card and Portrait lay down a broad metal band first and then thin dark lines along its
 * two edges.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>Frames that are laid over portraits and cards; their middle is clear. The number is that of the rarity.</summary>
static class Frames
{
    /// <summary>Frames that players earn: two metals and the sign on the lower edge.</summary>
    static readonly Dictionary<string, (uint Light, uint Dark, string Sign)> Earned = new()
    {
        ["素木框"] = (0xc9a27a, 0x7a5634, ""), ["竹節框"] = (0xb9c27a, 0x5d7a3a, ""), ["青銅框"] = (0x9fc0a4, 0x3f6a58, ""),
        ["錯銀框"] = (0xeef2f4, 0x7f8c96, ""), ["錯金框"] = (0xffe9a6, 0xa8772a, ""), ["白玉框"] = (0xffffff, 0xa8c4b4, ""),
        ["魏・玄甲框"] = (0x8fb4dc, 0x24456e, "魏"), ["蜀・錦官框"] = (0x9ad0a4, 0x25603a, "蜀"), ["吳・樓船框"] = (0xf0a698, 0x84261f, "吳"),
        ["國戰先登"] = (0xffd9a0, 0x9a3a1c, "先"), ["擂台魁首"] = (0xfff0b0, 0xb07a1c, "魁"), ["烽火之巔"] = (0xffb08a, 0x8c1f18, "巔"),
    };

    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["frame"] = rarity => Slot(rarity, 128),
        ["fightframe"] = rarity => Slot(rarity, 136),
        ["cardborder"] = rarity => Card(rarity, 10),
        ["cardframe"] = rarity => Card(rarity, 14),
        ["cardsheen"] = Sheen,
        ["portraitframe"] = Portrait,
    };

    /// <summary>
    /// Takes the number of the enum's member; int.Parse throws on words that are no whole number.
    /// </summary>
    static Rarity Rarity(string number) => (Rarity)int.Parse(number);

    /// <summary>
    /// Leaves 4 round the slot: a size of 128 gives a picture of 136 with its centre at 68.
    /// </summary>
    static SKImage Slot(string rarity, float size) => Painting.Of(size + 8, size + 8, canvas =>
        Styles.Get("slot hero")
            .DrawOver(canvas, Area.Around(size / 2 + 4, size / 2 + 4, size, size), default, new() { Rarity = Rarity(rarity) }));

    static SKImage Card(string rarity, float width) => Painting.Of(320, 400, canvas =>
    {
        var area = Area.At(1, 1, 318, 398);
        var colour = Palette.Of(Rarity(rarity));
        // The stroke is centred on its rectangle, so an inset of half the width keeps the band
        // within the area. For a width of 10 the three insets are 5, 11 and 15.
        canvas.Frame(area.Inset(width / 2), Tint.Slanting(area, colour.Lighter(0.5f), colour, colour.Darker(0.4f)), width, 12);
        canvas.Frame(area, Palette.Outline, 2, 13);
        canvas.Frame(area.Inset(width + 1), Palette.Outline.At(0.8f), 2, 6);
        canvas.Frame(area.Inset(width + 5), colour.Lighter(0.5f).At(0.85f), 1.5f, 4);
    });

    /// <summary>Light that falls over a card.</summary>
    static SKImage Sheen(string rarity) => Painting.Of(320, 400, canvas =>
    {
        var colour = Palette.Of(Rarity(rarity)).Lighter(0.4f);
        var area = Area.At(0, 0, 320, 400);
        canvas.Fill(area, Tint.Slanting(area, colour.At(0.42f), colour.At(0), colour.At(0.3f)), 12);
    });

    static SKImage Portrait(string name) => Painting.Of(160, 168, canvas =>
    {
        // A name that is not in Earned gets the plain wooden frame instead of an error.
        var (light, dark, sign) = Earned.GetValueOrDefault(name, Earned["素木框"]);
        // The square ends at 152; the rest of the height of 168 is for the sign, whose disc
        // reaches down to 167.
        var area = Area.At(6, 4, 148, 148);
        canvas.Frame(area.Inset(6), Tint.Slanting(area, Rgb(light), Rgb(dark), Rgb(light)), 11, 16);
        canvas.Frame(area, Palette.Outline, 2.5f, 20);
        canvas.Frame(area.Inset(12.5f), Palette.Outline.At(0.85f), 2, 10);
        // The studs sit 7 in from the corners, at 13 and 147 across, and are painted over the
        // lines that bend there.
        foreach (float x in new[] { area.Left + 7, area.Right - 7 })
            foreach (float y in new[] { area.Top + 7, area.Bottom - 7 })
            {
                canvas.Disc(x, y, 8, Palette.Outline);
                canvas.Disc(x, y, 6, Tint.Down(Area.Square(x, y, 12), Rgb(light), Rgb(dark)));
            }
        // Ends the painting here for frames without a sign.
        if (sign == "") return;
        canvas.Disc(80, 148, 19, Palette.Outline);
        canvas.Disc(80, 148, 17, Tint.Down(Area.Square(80, 148, 34), Rgb(light), Rgb(dark)));
        canvas.WriteCentred(sign, 80, 148, new(Face.Title, 22, Palette.Outline));
    });
}
