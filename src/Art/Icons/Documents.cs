using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>What is written and what proves a right: books, letters, seals, tallies.</summary>
static class Documents
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "卷軸", Red, Scroll },
        { "竹簡", Bamboo, BambooSlips },
        { "殘簡", Rgb(0xa89878), BambooSlips },
        { "漆簡", Rgb(0x4a2e28), BambooSlips },
        { "青簡", Rgb(0x8fae62), BambooSlips },
        { "玉簡", Rgb(0xa9dcc3), BambooSlips },
        { "帛書", Rgb(0x5fa585), Scroll },
        { "注本", Rgb(0x2f4f7f), Scroll },
        { "兵書", Rgb(0x35577f), Book },
        { "軍書", Rgb(0xd9ab68), SealedLetter },
        { "地圖", RawSilk, Map },
        { "官印", Jade, OfficialSeal },
        { "鑰匙", Gold, Key },
        { "虎符", Gold, TigerTally },
        { "虎符·首", Gold, TallyHead },
        { "虎符·身", Gold, TallyBody },
        { "虎符·爪", Gold, TallyPaw },
        { "虎符·尾", Gold, TallyTail },
    };

    static readonly SKColor Stripes = Rgb(0x5a3418);

    static void Scroll(IconPen pen) => pen.Turned(-14, () =>
    {
        pen.Shape("M18 22 L82 22 L82 78 L18 78 Z", Paper);
        if (pen.HasCharacter) pen.Write("", 50, 50, 48, Ink);
        else pen.Line("M32 38 H68 M32 50 H68 M32 62 H56", 3.4f, Rgb(0x6a5038));
        foreach (int left in new[] { 10, 78 })
        {
            pen.Box(left, 12, 12, 76, pen.Colour, 4);
            pen.Box(left + 2, 5, 8, 8, Gold);
            pen.Box(left + 2, 87, 8, 8, Gold);
        }
    });

    static void BambooSlips(IconPen pen)
    {
        for (int i = 0; i < 6; i++) pen.Box(10 + i * 13.4f, 12 + i % 2, 12.4f, 76, pen.Colour);
        pen.Line("M8 28 H92 M8 72 H92", 5, Red);
        if (pen.HasCharacter)
        {
            pen.Box(27, 27, 46, 46, Paper, 3);
            pen.Write("", 50, 50, 40, Ink);
            return;
        }
        for (int i = 0; i < 6; i++) pen.Line($"M{16.2f + i * 13.4f} 38 v5 m0 6 v11", 2.6f, Rgb(0x4b3a1a));
    }

    static void Book(IconPen pen)
    {
        pen.Shape("M20 10 L78 6 L84 84 L26 92 Z", Paper);
        pen.Shape("M14 12 L74 8 L80 86 L20 92 Z", pen.Colour);
        pen.Shape("M37 18 L67 16 L70 62 L40 65 Z", Paper);
        pen.Turned(-4, () => pen.Write("兵", 53.5f, 41, 31, Ink), 53.5f, 41);
        pen.Line("M22 20 l7 -1 M24 38 l7 -1 M25 56 l7 -1 M27 74 l7 -1", 3, Paper);
    }

    static void SealedLetter(IconPen pen) => pen.Turned(-18, () =>
    {
        pen.Box(24, 4, 52, 92, pen.Colour, 3);
        pen.Line("M36 12 V24 M50 10 V24 M64 12 V20 M36 76 V88 M50 76 V90 M64 76 V90", 3, Rgb(0x6a4420));
        pen.Line("M24 30 H76 M24 70 H76", 4, Rgb(0xf3e2bd));
        pen.Box(31, 31, 38, 38, Red, 3);
        pen.Write("令", 50, 50, 30, Rgb(0xfbe4c4));
    });

    static void Map(IconPen pen)
    {
        pen.Shape("M8 20 L34 12 L64 22 L92 12 L92 78 L64 88 L34 78 L8 86 Z", pen.Colour);
        pen.Patch("M34 14 L64 24 L64 86 L34 76 Z", pen.Colour.Darker(0.14f));
        pen.Line("M34 12 V78 M64 22 V88", 2.2f, Rgb(0x8a6a40));
        pen.Line("M16 66 C26 52 36 64 46 50 C56 38 62 50 74 38", 4, Blue);
        pen.Line("M72 28 l10 10 M82 28 l-10 10", 5, Red);
    }

    static void OfficialSeal(IconPen pen)
    {
        pen.Shape("M34 14 C34 2 66 2 66 14 L70 32 L30 32 Z", pen.Colour);
        pen.Spot(50, 18, 5.5f, pen.Colour.Darker(0.62f));
        pen.Box(18, 30, 64, 38, pen.Colour, 3);
        pen.Write("", 50, 49, 34, pen.Colour.Darker(0.72f));
        pen.Box(14, 66, 72, 14, pen.Colour.Darker(0.16f));
        pen.Shape("M12 86 H88 V95 H12 Z", Red);
    }

    static void Key(IconPen pen) => pen.Diagonal(40, 1.12f, () =>
    {
        pen.Box(45, 34, 10, 58, pen.Colour);
        pen.Box(54, 70, 16, 8, pen.Colour, 1);
        pen.Box(54, 82, 12, 8, pen.Colour, 1);
        pen.Circle(50, 23, 18, pen.Colour);
        pen.Patch("M43 16 H57 V30 H43 Z", Hollow);
    });

    static void TigerTally(IconPen pen)
    {
        pen.Shape("M8 62 C6 44 14 30 28 30 L30 20 L38 28 C56 28 66 36 78 36 C86 36 88 26 82 20 C92 20 97 34 92 44 C88 52 82 54 80 60 " +
            "L82 82 L68 82 L66 66 " +
            "C54 70 46 70 38 66 L36 82 L20 82 L20 70 C12 70 8 68 8 62 Z", pen.Colour);
        pen.Spot(18, 48, 3.6f, Ink);
        pen.Crease("M10 58 C15 60 19 59 22 56");
        if (pen.HasCharacter) pen.Write("", 53, 48, 32, Ink);
        else pen.Line("M44 36 l-3 14 M56 38 l-3 15 M68 42 l-3 13", 4.4f, Stripes);
    }

    static void TallyHead(IconPen pen)
    {
        pen.Shape("M8 66 C6 40 18 22 38 20 L42 4 L54 18 C66 18 74 22 80 26 L70 38 L80 50 L68 62 L78 76 L66 88 C50 90 38 88 30 80 " +
            "C16 82 8 78 8 66 Z", pen.Colour);
        pen.Spot(32, 44, 6, Ink);
        pen.Crease("M12 66 C20 70 30 68 36 60 M18 52 h3");
        pen.Line("M50 26 l-3 14 M62 28 l-4 15 M56 56 l6 12 M46 62 l4 12", 5, Stripes);
    }

    static void TallyBody(IconPen pen)
    {
        pen.Shape("M12 24 C34 18 62 18 88 26 L78 38 L90 52 L80 64 L88 76 C62 86 36 86 12 78 L22 64 L10 52 L22 38 Z", pen.Colour);
        pen.Line("M32 26 C28 38 30 46 34 54 M48 24 C44 38 46 50 50 60 M64 26 C60 38 62 48 66 58", 5.6f, Stripes);
        pen.Line("M34 68 H70", 3, Stripes);
    }

    static void TallyPaw(IconPen pen)
    {
        pen.Shape("M38 8 L48 18 L60 8 L70 20 L82 10 C80 34 74 50 72 62 C86 66 92 76 90 90 L16 90 C10 76 18 66 32 64 C38 48 36 26 38 8 Z",
            pen.Colour);
        pen.Crease("M34 90 V76 M52 90 V74 M70 90 V76");
        pen.Line("M46 30 l24 4 M44 44 l24 4", 5, Stripes);
    }

    static void TallyTail(IconPen pen)
    {
        pen.Shape("M10 90 L8 66 L20 72 L24 58 L38 62 C56 62 66 52 64 40 C62 30 50 32 50 40 C40 34 42 12 62 10 C84 8 96 30 88 54 " +
            "C80 78 48 92 10 90 Z", pen.Colour);
        pen.Line("M62 12 l4 14 M86 30 l-16 6 M84 56 l-16 -8 M66 76 l-8 -12 M44 86 l-4 -14", 5, Stripes);
    }
}
