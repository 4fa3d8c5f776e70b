using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>The entrances to the game's screens, on lacquer dishes. Only things that the Han knew.</summary>
static class Functions
{
    public static readonly IconFamily Table = new(IconGround.Dish)
    {
        { "武將", Gold, General },
        { "陣型", Rgb(0xd9b87c), BattleArray },
        { "背包", Rgb(0x4a7f8f), Bundle },
        { "任務", Paper, OrderScroll },
        { "軍團", Rgb(0xe0cda0), GeneralsTent },
        { "商城", Red, MarketStall },
        { "好友", Green, Friends },
        { "郵件", Paper, Letters },
        { "戰役", RawSilk, Campaign },
        { "國戰", Stone, Fortress },
        { "競技", Lacquer, CrossedSpears },
        { "招募", Paper, RecruitingBoard },
        { "鍛造", Iron, Forge },
        { "排行", Gold, ThreeBanners },
        { "活動", Rgb(0xd8402c), FestiveLantern },
        { "禮包", Rgb(0xcf4a34), LacquerBox },
        { "簽到", Paper, Calendar },
        { "公告", Gold, Bell },
        { "聊天", Rgb(0x4f9a5e), Parrot },
        { "帳號", Rgb(0xd9b27a), NameSlip },
        { "設定", Rgb(0x7fae9a), ChariotWheel },
    };

    static void General(IconPen pen)
    {
        pen.Shape("M50 0 C62 6 64 18 56 26 L44 26 C36 18 38 6 50 0 Z", Red);
        pen.Shape("M16 96 C18 78 34 72 50 72 C66 72 82 78 84 96 Z", Rgb(0x7d8c96));
        pen.Shape("M24 50 C24 40 36 36 50 36 C64 36 76 40 76 50 C76 70 66 82 50 82 C34 82 24 70 24 50 Z", Skin);
        pen.Shape("M16 66 C10 34 28 20 50 20 C72 20 90 34 84 66 L74 70 L74 50 C62 44 38 44 26 50 L26 70 Z", pen.Colour);
        pen.Circle(50, 36, 7, Red);
        pen.Patch("M34 56 l11 2 l-1 5 h-8 Z M66 56 l-11 2 l1 5 h8 Z", Ink);
        pen.Patch("M40 72 C44 68 56 68 60 72 L54 90 L50 96 L46 90 Z", Rgb(0x33231c));
    }

    static void BattleArray(IconPen pen)
    {
        pen.Shape("M50 34 L96 62 L50 92 L4 62 Z", pen.Colour);
        pen.Line("M27 48 L73 77 M73 48 L27 77", 2.6f, pen.Colour.Darker(0.4f));
        foreach (var (x, y, colour) in new[] { (45, 44, Red), (21, 62, Blue), (69, 62, Blue), (45, 78, Red) })
        {
            pen.Line($"M{x} {y} v-34", 4, Ink);
            pen.Shape($"M{x} {y - 36} l21 8 l-21 9 Z", colour);
        }
    }

    static void Bundle(IconPen pen)
    {
        pen.Shape("M20 40 C6 58 8 90 26 92 L74 92 C92 90 94 58 80 40 Z", pen.Colour);
        pen.Shape("M50 42 C34 36 20 30 14 14 C32 10 46 20 50 34 C54 20 68 10 86 14 C80 30 66 36 50 42 Z", pen.Colour.Lighter(0.15f));
        pen.Circle(50, 40, 10, pen.Colour.Lighter(0.15f));
        pen.Line("M22 62 C40 56 62 58 80 66 M26 80 C42 72 60 72 76 82", 3, pen.Colour.Darker(0.45f));
        pen.Patch("M34 70 l5 -5 l5 5 l-5 5 Z M56 76 l5 -5 l5 5 l-5 5 Z", Rgb(0xf0dca8));
    }

    static void OrderScroll(IconPen pen)
    {
        pen.Shape("M20 12 L80 12 L80 88 L20 88 Z", pen.Colour);
        pen.Line("M68 26 V64 M50 26 V54 M32 26 V70", 5, Rgb(0x5a4030));
        foreach (var (x, y) in new[] { (68, 75), (50, 66) }) pen.Ring(x, y, 5.5f, 4, Red); // struck off in vermilion
        pen.Box(12, 5, 76, 12, Wood, 5);
        pen.Box(12, 83, 76, 12, Wood, 5);
    }

    static void GeneralsTent(IconPen pen)
    {
        pen.Line("M12 94 V14 M88 94 V14", 5, DarkWood);
        pen.Shape("M12 12 L38 20 L12 32 Z", Blue);
        pen.Shape("M88 12 L62 20 L88 32 Z", Blue);
        pen.Shape("M50 20 C58 34 76 46 92 52 L84 94 L16 94 L8 52 C24 46 42 34 50 20 Z", pen.Colour);
        pen.Patch("M50 44 L66 93 L34 93 Z", Rgb(0x3a241a));
        pen.Shape("M8 52 C24 46 42 34 50 20 C58 34 76 46 92 52 L90 62 C74 58 58 48 50 38 C42 48 26 58 10 62 Z", Red);
        pen.Circle(50, 17, 6, Gold);
    }

    static void MarketStall(IconPen pen)
    {
        const string awning =
            "M14 10 L86 10 L96 42 C96 52 80 52 78 42 C76 52 60 52 59 42 C58 52 42 52 41 42 C40 52 24 52 22 42 C20 52 4 52 4 42 Z";
        pen.Box(14, 44, 72, 50, Rgb(0xc99a62));
        pen.Patch("M24 56 H76 V78 H24 Z", Rgb(0x4a2d20));
        pen.Circle(37, 70, 8, Rgb(0xd8402c));
        pen.Circle(53, 70, 8, Gold);
        pen.Circle(67, 71, 7, Green);
        pen.Box(10, 76, 80, 10, DarkWood);
        pen.Shape(awning, pen.Colour);
        pen.Patch("M30 12 L43 12 L40 44 C38 50 26 50 23 42 Z M57 12 L70 12 L77 42 C74 50 62 50 60 44 Z", Rgb(0xf3e2bd));
        pen.Outline(awning);
    }

    static void Friends(IconPen pen)
    {
        var hair = Rgb(0x33231c);
        foreach (var (x, robe) in new[] { (72, Blue), (29, pen.Colour) })
        {
            pen.Shape($"M{x - 23} 92 C{x - 23} 74 {x - 12} 66 {x} 66 C{x + 12} 66 {x + 23} 74 {x + 23} 92 Z", robe);
            pen.Circle(x, 46, 19, Skin);
            pen.Circle(x, 13, 6, hair);
            pen.Shape(
                $"M{x - 19} 44 C{x - 21} 22 {x - 8} 17 {x} 17 C{x + 12} 17 {x + 21} 26 {x + 19} 44 C{x + 8} 34 {x - 8} 34 {x - 19} 44 Z",
                hair);
            pen.Line($"M{x - 6} 48 v3 M{x + 6} 48 v3", 3.4f, Ink);
            pen.Line($"M{x - 5} 56 q5 4 10 0", 2.4f, Ink);
        }
    }

    static void Letters(IconPen pen)
    {
        pen.Turned(10, () => pen.Box(30, 10, 50, 80, Rgb(0xd9b87c), 3));
        pen.Turned(-8, () =>
        {
            pen.Box(20, 8, 56, 84, pen.Colour, 3);
            pen.Line("M35 18 H61 V82 H35 Z", 3.6f, Red);
            pen.Line("M42 32 H54 M42 46 H54 M42 60 H54 M48 26 V68", 3.2f, Rgb(0x4a3428));
            pen.Box(62, 10, 12, 14, Red, 1);
        });
    }

    static void Campaign(IconPen pen)
    {
        pen.Placed(2, 26, 0.96f, () =>
        {
            pen.Shape("M4 20 L32 12 L66 22 L96 12 L96 66 L66 76 L32 66 L4 74 Z", pen.Colour);
            pen.Line("M32 12 V66 M66 22 V76", 2.2f, Rgb(0x8a6a40));
        });
        pen.Placed(8, -4, 0.84f, () =>
        {
            pen.Turned(40, () => pen.Sword(Red));
            pen.Turned(-40, () => pen.Sword(Red));
        });
    }

    static void Fortress(IconPen pen)
    {
        pen.Line("M50 22 V2", 4, Ink);
        pen.Shape("M50 0 L78 6 L70 12 L78 19 L50 19 Z", Red);
        pen.Box(26, 38, 48, 20, Rgb(0xa8573a), 1);
        pen.Roof(50, 20, 80, 22, Tile);
        pen.Shape("M4 52 L4 96 L96 96 L96 52 L84 52 L84 60 L72 60 L72 52 L28 52 L28 60 L16 60 L16 52 Z", pen.Colour);
        pen.Patch("M37 94 V78 C37 65 63 65 63 78 V94 Z", Rgb(0x2f1d15));
    }

    static void CrossedSpears(IconPen pen)
    {
        foreach (int lean in new[] { 44, -44 })
        {
            pen.Turned(lean, () =>
            {
                pen.Shaft(50, 18, 94);
                pen.Shape("M50 -8 L60 8 L54 24 L46 24 L40 8 Z", Steel);
                pen.Box(42, 22, 16, 8, Red);
            }, 50, 42);
        }
        pen.Circle(50, 62, 25, pen.Colour);
        pen.Ring(50, 62, 18.5f, 3, Gold);
        pen.Write("武", 50, 62, 26, Rgb(0xfbe9c4));
    }

    static void RecruitingBoard(IconPen pen)
    {
        pen.Box(12, 20, 7, 76, DarkWood, 1);
        pen.Box(81, 20, 7, 76, DarkWood, 1);
        pen.Box(20, 28, 60, 60, pen.Colour, 1);
        pen.Write("賢", 50, 58, 44, Red);
        pen.Roof(50, 4, 98, 26, Tile);
    }

    static void Forge(IconPen pen)
    {
        pen.Shape("M20 66 L80 66 L74 96 L26 96 Z", Wood);
        pen.Line("M24 76 H76", 4, DarkWood);
        pen.Box(12, 52, 76, 16, pen.Colour.Darker(0.3f), 3);
        pen.Shape("M4 46 L70 44 L84 50 L70 54 L4 52 Z", Rgb(0xff9a3c));
        pen.Turned(24, () =>
        {
            pen.Box(52, 16, 44, 8, Wood);
            pen.Box(38, 4, 20, 32, pen.Colour, 3);
        });
        pen.Patch("M18 22 l3 8 l8 3 l-8 3 l-3 8 l-3 -8 l-8 -3 l8 -3 Z M34 6 l2 6 l6 2 l-6 2 l-2 6 l-2 -6 l-6 -2 l6 -2 Z", Rgb(0xffd98a));
    }

    static void ThreeBanners(IconPen pen)
    {
        foreach (var (x, top, colour, rank) in new[] { (20, 34, Blue, "二"), (80, 46, Green, "三"), (50, 6, pen.Colour, "一") })
        {
            pen.Rod($"M{x} {top} V95", 3.4f, DarkWood);
            pen.Shape($"M{x - 15} {top + 4} h30 v34 l-15 9 l-15 -9 Z", colour);
            pen.Write(rank, x, top + 23, 25, rank == "一" ? Rgb(0x5a3410) : White);
            pen.Rod($"M{x - 15} {top + 3} h30", 2.6f, Gold);
        }
    }

    static void FestiveLantern(IconPen pen)
    {
        pen.Rod("M50 2 V14", 3, Gold);
        pen.Oval(50, 48, 78, 58, pen.Colour);
        pen.Line("M26 26 C16 38 16 58 26 70 M74 26 C84 38 84 58 74 70", 2.6f, pen.Colour.Darker(0.4f));
        pen.Box(32, 13, 36, 9, Gold);
        pen.Box(32, 74, 36, 8, Gold);
        pen.Write("慶", 50, 48, 40, Rgb(0xffe9b8));
        pen.Line("M40 84 V94 M50 84 V98 M60 84 V94", 4, Gold);
        pen.Patch("M10 6 l3 8 l8 3 l-8 3 l-3 8 l-3 -8 l-8 -3 l8 -3 Z M90 4 l2 7 l7 2 l-7 2 l-2 7 l-2 -7 l-7 -2 l7 -2 Z", Rgb(0xffd98a));
    }

    static void LacquerBox(IconPen pen)
    {
        var black = Rgb(0x2f2019);
        pen.Shape("M12 40 C20 50 80 50 88 40 V84 C80 97 20 97 12 84 Z", pen.Colour);
        pen.Line("M14 82 C26 93 74 93 86 82", 5, black);
        pen.Shape("M8 32 C14 14 34 8 50 8 C66 8 86 14 92 32 V40 C82 52 18 52 8 40 Z", black);
        pen.Line("M12 36 C26 46 74 46 88 36 M28 22 q7 -8 12 0 t10 -2 t10 2 t12 0", 3, Gold);
        pen.Circle(50, 7, 6, Gold);
        pen.Write("禮", 50, 68, 35, Rgb(0xffe6ac));
    }

    static void Calendar(IconPen pen)
    {
        pen.Line("M22 16 L50 2 L78 16", 3.4f, Red);
        pen.Shape("M16 20 L84 20 L84 94 L16 94 Z", pen.Colour);
        pen.Patch("M18 24 H82 V38 H18 Z", Red);
        pen.Crease("M18 39 H82");
        pen.Box(8, 13, 84, 11, Wood, 5);
        pen.Write("吉", 50, 66, 46, Rgb(0x4a2d20));
    }

    static void Bell(IconPen pen)
    {
        pen.Circle(50, 90, 8, Rgb(0x7a4a1c));
        pen.Box(45, 3, 10, 30, Wood, 3);
        pen.Circle(50, 8, 6, Gold);
        pen.Shape("M36 30 L64 30 C68 54 74 66 84 78 L16 78 C26 66 32 54 36 30 Z", pen.Colour);
        pen.Box(14, 74, 72, 10, pen.Colour, 3);
        pen.Line("M36 46 H64", 3, GoldLine);
        pen.Line("M8 44 C4 50 4 58 8 64 M92 44 C96 50 96 58 92 64", 4, Red);
    }

    /// <summary>The bird that talks: scholars of the age kept parrots and wrote of them.</summary>
    static void Parrot(IconPen pen)
    {
        pen.Shape("M58 64 L78 98 L62 98 L48 70 Z", Blue);
        pen.Rod("M6 78 H94", 6, Wood);
        pen.Shape("M30 30 C30 12 46 2 62 6 C82 12 90 38 80 60 C74 74 58 82 44 76 C32 68 40 56 36 46 Z", pen.Colour);
        pen.Shape("M52 40 C66 36 80 42 82 54 C80 68 68 78 58 76 C50 66 46 52 52 40 Z", pen.Colour.Darker(0.3f));
        pen.Line("M58 50 C64 50 72 54 76 60 M56 60 C62 60 66 64 68 70", 3, Gold);
        pen.Shape("M34 22 C18 20 10 34 18 50 C22 42 30 40 38 40 Z", Red);
        pen.Circle(48, 25, 7.5f, White);
        pen.Spot(47, 25, 3.4f, Ink);
        pen.Rod("M46 76 V83 M58 77 V83", 3.4f, Gold);
    }

    static void NameSlip(IconPen pen)
    {
        pen.Turned(9, () => pen.Box(34, 6, 46, 84, pen.Colour.Darker(0.25f), 3));
        pen.Turned(-5, () =>
        {
            pen.Box(20, 6, 52, 88, pen.Colour, 3);
            pen.Write("名", 46, 36, 40, Ink);
            pen.Line("M46 62 V80", 5, Rgb(0x6a4420));
            pen.Box(54, 74, 13, 14, Red, 1);
        });
    }

    static void ChariotWheel(IconPen pen)
    {
        pen.Circle(50, 50, 45, pen.Colour);
        pen.Spot(50, 50, 33, Hollow);
        for (int spoke = 0; spoke < 4; spoke++) pen.Turned(spoke * 45, () => pen.Rod("M50 16 V84", 6, pen.Colour.Lighter(0.2f)));
        for (int clasp = 0; clasp < 8; clasp++) pen.Turned(clasp * 45 + 22.5f, () => pen.Box(45, 4, 10, 15, Gold, 1));
        pen.Circle(50, 50, 14, Gold);
        pen.Spot(50, 50, 5, Hollow);
    }
}
