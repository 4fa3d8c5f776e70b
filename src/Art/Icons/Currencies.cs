/*
 * Draws the icons for money and points on a bare ground. The table gives each name a base colour
 * and a painter, which takes the colour from pen.Colour and derives its engraving or highlights
 * from it, so metals are changed in the table alone. Paths use a square of about 100 with y down.
 * What is painted later lies on top: holes are patches of Hollow over finished metal, and cords
 * lose their ends under coins and tags.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Money and points. They stand without a frame beside their amounts.</summary>
static class Currencies
{
    public static readonly IconFamily Table = new(IconGround.Bare)
    {
        { "元寶", Gold, Ingot },
        { "銅錢", Copper, Coin },
        { "銅錢·屑", Copper, CoinScraps },
        { "銅錢·貫", Copper, StringOfCoins },
        { "軍糧", Red, BowlOfRice },
        { "刀幣", Bronze, KnifeCoin },
        { "布幣", Bronze, SpadeCoin },
        { "貝幣", Rgb(0xf0dcc0), Cowrie },
        { "功勳", Gold, MeritTag },
        { "將魂", Rgb(0x4f86c8), Soul },
    };

    static void Ingot(IconPen pen)
    {
        pen.Shape("M6 38 C12 70 28 82 50 82 C72 82 88 70 94 38 C84 46 76 50 69 51 C67 35 59 27 50 27 C41 27 33 35 31 51 " +
            "C24 50 16 46 6 38 Z", pen.Colour);
        // Starts and ends where the outline's dome meets the rim, at 31 and 69, so it closes the
        // dome's front.
        pen.Crease("M31 51 C38 58 62 58 69 51");
        pen.Patch("M42 36 C46 32 52 32 55 35 C50 36 46 39 44 44 Z", pen.Colour.Lighter(0.75f));
    }

    static void Coin(IconPen pen)
    {
        var engraving = pen.Colour.Darker(0.5f);
        pen.Circle(50, 50, 42, pen.Colour);
        pen.Ring(50, 50, 34, 3, engraving);
        // The hole must follow the disc. It spans 37 to 63, and the ring's radius of 34 leaves the
        // engraved strokes a strip on either side.
        pen.Patch("M37 37 H63 V63 H37 Z", Hollow);
        pen.Line("M22 42 V58 M28 40 V60 M17 50 H33", 3, engraving);
        pen.Line("M70 41 H82 M70 59 H82 M72 42 L80 58 M80 42 L72 58", 3, engraving);
    }

    static void CoinScraps(IconPen pen)
    {
        var engraving = pen.Colour.Darker(0.5f);
        // Three sides of the square hole, from 64 to 38, belong to the outline itself, because the
        // break runs through it; no Hollow patch is needed.
        pen.Shape("M10 52 C10 26 28 8 52 8 C76 8 92 26 92 46 L76 56 L64 46 V38 H38 V58 L24 66 Z", pen.Colour);
        pen.Line("M20 50 C20 30 34 18 52 18 C68 18 80 28 82 44", 3, engraving);
        pen.Shape("M8 90 L16 74 L38 70 L44 88 Z", pen.Colour);
        pen.Shape("M56 92 L60 70 L78 66 L92 82 L84 92 Z", pen.Colour);
    }

    /// <summary>Ten thousand of them, as the tag says.</summary>
    static void StringOfCoins(IconPen pen)
    {
        var engraving = pen.Colour.Darker(0.5f);
        pen.Rod("M20 34 C2 20 12 4 30 12", 5, Red);
        // Runs from right to left with centres about 16 apart and a radius of 22, so each coin
        // overlaps the one before and the leftmost lies on top.
        foreach (var (x, y) in ((float, float)[])[(70, 36), (54, 32), (38, 32), (24, 38)])
        {
            pen.Circle(x, y, 22, pen.Colour);
            pen.Ring(x, y, 17, 2.4f, engraving);
        }
        // Only the top coin shows its hole. The patch is centred on 24, 38, the last pair in the
        // list, and must move with it.
        pen.Patch("M18 32 H30 V44 H18 Z", Hollow);
        pen.Rod("M78 40 C92 44 88 54 70 56", 5, Red);
        // Covers the end of the cord at 70, 56, so the tag seems to hang from it.
        pen.Shape("M34 52 L40 46 H74 L80 52 V94 H34 Z", Rgb(0xf3dc9c));
        pen.Write("萬", 57, 73, 36, Red);
    }

    static void BowlOfRice(IconPen pen)
    {
        pen.Shape("M18 48 C22 26 36 18 50 18 C64 18 78 26 82 48 Z", Rgb(0xf3dc9c));
        pen.Line("M36 32 l3 5 M50 27 l3 5 M62 34 l3 5 M44 40 l3 4 M70 42 l2 3 M29 42 l3 3", 2.6f, Rgb(0xb98a3c));
        // The rim at 47 overlaps the heap's flat base at 48, so the rice sits in the bowl.
        pen.Shape("M8 47 L92 47 C91 70 76 86 64 87 L36 87 C24 86 9 70 8 47 Z", pen.Colour);
        pen.Line("M16 58 C34 64 66 64 84 58", 3, Gold);
    }

    /// <summary>
    /// Drawn upright and tilted as a whole by 24 degrees, so these coordinates are those before the
    /// turn. The handle runs from 66 to 80 and overlaps both the blade, which ends at 68, and the
    /// ring, which starts at 78.
    /// </summary>
    static void KnifeCoin(IconPen pen) => pen.Turned(24, () =>
    {
        pen.Shape("M40 4 C58 8 66 26 62 48 L58 68 L42 68 C46 46 44 22 34 10 Z", pen.Colour);
        pen.Box(45, 66, 10, 14, pen.Colour, 1);
        pen.Circle(50, 87, 9, pen.Colour);
        pen.Spot(50, 87, 4, Hollow);
        pen.Line("M52 26 L54 46", 3, pen.Colour.Darker(0.5f));
    });

    static void SpadeCoin(IconPen pen)
    {
        // The arch rising to 74 between the feet is part of the outline, so the ground shows
        // through it.
        pen.Shape("M40 6 L60 6 L60 26 C68 30 76 30 84 28 L84 92 L64 92 C62 80 57 74 50 74 C43 74 38 80 36 92 L16 92 L16 28 " +
            "C24 30 32 30 40 26 Z", pen.Colour);
        pen.Line("M50 16 V62 M32 42 V66 M68 42 V66", 3, pen.Colour.Darker(0.5f));
    }

    static void Cowrie(IconPen pen)
    {
        pen.Shape("M50 6 C74 8 86 30 86 52 C86 76 70 94 50 94 C30 94 14 76 14 52 C14 30 26 8 50 6 Z", pen.Colour);
        pen.Line("M50 16 C46 36 54 58 50 84", 5, Rgb(0x5a3626));
        // Four teeth on each side, at matching heights, stop at 48 or 49 and at 52 to meet the
        // winding slit.
        pen.Line("M40 28 l8 2 M38 40 l10 2 M38 54 l11 1 M40 68 h9 M60 28 l-8 2 M62 40 l-10 2 M62 54 l-10 1 M60 68 h-8",
            2.8f, Rgb(0x5a3626));
    }

    static void MeritTag(IconPen pen)
    {
        // Runs on to 16, below the tag's upper edge at 12, so the tag hides the cord's end.
        pen.Line("M50 2 V16", 4, Red);
        pen.Shape("M36 12 L64 12 L80 26 L80 66 L66 80 L34 80 L20 66 L20 26 Z", pen.Colour);
        pen.Line("M39 20 L61 20 L72 30 L72 62 L62 72 L38 72 L28 62 L28 30 Z", 2.6f, GoldLine);
        pen.Write("功", 50, 46, 36, Rgb(0x6b3410));
        pen.Shape("M44 80 L56 80 L60 98 L40 98 Z", Red);
    }

    /// <summary>
    /// Has no path of its own: the pen's flame gets the table's colour, a tone halfway lighter and
    /// white.
    /// </summary>
    static void Soul(IconPen pen) => pen.Flame(pen.Colour, pen.Colour.Lighter(0.5f), White);
}
