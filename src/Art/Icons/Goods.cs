using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Raw materials, cloth, boxes and lights.</summary>
static class Goods
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "寶箱", Lacquer, Chest },
        { "鐵礦", Rgb(0x8b979f), Ore },
        { "木材", Wood, Logs },
        { "絲綢", Rgb(0xc76a8a), RollOfSilk },
        { "香囊", Rgb(0x8f66b0), ScentedPouch },
        { "翎羽", Rgb(0x3f9a8a), Feather },
        { "火把", Wood, Torch },
        { "燈籠", Rgb(0xd8402c), Lantern },
        { "燈籠·雁", Bronze, GooseLamp },
        { "燈籠·星", Bronze, SevenStarLamp },
    };

    static void Chest(IconPen pen)
    {
        pen.Shape("M10 44 C10 24 20 14 32 14 L68 14 C80 14 90 24 90 44 Z", pen.Colour.Lighter(0.12f));
        pen.Box(8, 44, 84, 46, pen.Colour, 3);
        pen.Box(16, 15, 9, 75, Gold, 0);
        pen.Box(75, 15, 9, 75, Gold, 0);
        pen.Shape("M8 42 H92 V50 H8 Z", Gold);
        if (pen.HasCharacter)
        {
            pen.Box(30, 34, 40, 40, Paper, 3);
            pen.Write("", 50, 54, 34, Red);
            return;
        }
        pen.Box(40, 40, 20, 24, Gold, 3);
        pen.Patch("M50 46 a4 4 0 1 0 .1 0 Z M48 50 h4 v8 h-4 Z", Ink);
    }

    static void Ore(IconPen pen)
    {
        const string rock = "M8 72 L22 40 L44 30 L58 44 L78 40 L94 74 L84 90 L16 90 Z";
        pen.Shape(rock, pen.Colour);
        pen.Patch("M22 40 L44 30 L40 56 L24 62 Z", pen.Colour.Lighter(0.5f));
        pen.Patch("M58 44 L78 40 L94 74 L70 66 Z", pen.Colour.Darker(0.3f));
        pen.Patch("M40 56 L58 44 L70 66 L48 76 Z", pen.Colour.Lighter(0.22f));
        pen.Patch("M48 76 L70 66 L94 74 L84 90 L50 90 Z", pen.Colour.Darker(0.45f));
        pen.Outline(rock);
        pen.Crease("M40 56 L24 62 M40 56 L58 44");
        pen.Patch("M62 10 l4 10 l10 4 l-10 4 l-4 10 l-4 -10 l-10 -4 l10 -4 Z", White);
    }

    static void Logs(IconPen pen)
    {
        foreach (var (x, y) in new[] { (28, 68), (72, 68), (50, 32) })
        {
            pen.Circle(x, y, 22, pen.Colour);
            pen.Spot(x, y, 15, Rgb(0xe2b67c));
            pen.Ring(x, y, 9.5f, 2.4f, Rgb(0x9a6a38));
            pen.Ring(x, y, 4, 2.4f, Rgb(0x9a6a38));
        }
    }

    static void RollOfSilk(IconPen pen)
    {
        pen.Shape("M10 30 C10 18 20 14 30 16 L78 16 C90 16 92 28 92 36 L92 64 L30 64 L10 64 Z", pen.Colour);
        pen.Circle(24, 38, 15, pen.Colour.Lighter(0.45f));
        pen.Crease("M24 38 m-7 0 a7 7 0 1 1 7 7");
        pen.Shape("M36 62 L92 62 L92 90 C84 84 76 94 66 88 C56 84 46 94 36 88 Z", pen.Colour);
        pen.Line("M52 26 l6 6 l-6 6 l-6 -6 Z M74 26 l6 6 l-6 6 l-6 -6 Z M64 42 l6 6 l-6 6 l-6 -6 Z", 2.6f, pen.Colour.Lighter(0.6f));
    }

    static void ScentedPouch(IconPen pen)
    {
        pen.Line("M50 4 V18", 4, Gold);
        pen.Shape("M34 18 L66 18 C62 26 62 28 64 32 C84 42 86 70 50 78 C14 70 16 42 36 32 C38 28 38 26 34 18 Z", pen.Colour);
        pen.Line("M36 31 H64", 4.6f, Gold);
        pen.Line("M50 42 l9 9 l-9 9 l-9 -9 Z", 3, Rgb(0xf0dca8));
        pen.Tassel(50, 80, 18);
    }

    static void Feather(IconPen pen) => pen.Diagonal(30, 1.14f, () =>
    {
        pen.Shape("M50 4 C70 18 74 46 62 72 L50 80 L38 72 C26 46 30 18 50 4 Z", pen.Colour);
        pen.Spot(50, 30, 11, Rgb(0x3f63a8));
        pen.Spot(50, 30, 5, Gold);
        pen.Line("M50 42 V97", 4.4f, White);
        pen.Line("M40 52 l10 8 M60 52 l-10 8 M38 62 l12 9 M62 62 l-12 9", 2.4f, pen.Colour.Darker(0.5f));
    });

    static void Torch(IconPen pen) => pen.Turned(18, () =>
    {
        pen.Shape("M42 46 L58 46 L54 98 L46 98 Z", pen.Colour);
        pen.Shape("M37 40 L63 40 L60 54 L40 54 Z", DarkWood);
        pen.Line("M39 47 H61", 3, Gold);
        pen.Placed(22, -12, 0.56f, () => pen.Flame(Rgb(0xe0602e), Rgb(0xffb648), Rgb(0xfff0b8)));
    });

    static void Lantern(IconPen pen)
    {
        pen.Line("M50 2 V14", 4, Gold);
        pen.Box(34, 12, 32, 9, Gold, 3);
        pen.Oval(50, 46, 72, 54, pen.Colour);
        pen.Line("M50 20 V72 M34 22 C24 36 24 56 34 70 M66 22 C76 36 76 56 66 70", 2.6f, pen.Colour.Darker(0.4f));
        pen.Box(34, 70, 32, 8, Gold, 3);
        pen.Line("M42 80 V94 M50 80 V98 M58 80 V94", 3.6f, Gold);
        pen.Patch("M28 36 C32 28 38 25 42 25 C36 32 34 40 33 50 Z", pen.Colour.Lighter(0.55f));
    }

    static void GooseLamp(IconPen pen)
    {
        pen.Placed(33, -4, 0.34f, () => pen.Flame(Rgb(0xe0602e), Rgb(0xffb648), Rgb(0xfff0b8)));
        pen.Shape("M18 30 L82 30 L74 46 L26 46 Z", pen.Colour);
        pen.Box(45, 45, 10, 32, pen.Colour);
        pen.Box(40, 54, 20, 7, pen.Colour, 3);
        pen.Shape("M44 74 L56 74 L64 82 L90 92 L66 92 L50 88 L34 92 L10 92 L36 82 Z", pen.Colour);
    }

    static void SevenStarLamp(IconPen pen)
    {
        (int X, int Y)[] dipper = [(18, 36), (34, 28), (46, 38), (54, 52), (52, 70), (72, 76), (78, 56)];
        pen.Circle(50, 50, 45, pen.Colour);
        pen.Spot(50, 50, 36, Rgb(0x26343c));
        pen.Line("M" + string.Join(" L", dipper.Select(star => $"{star.X} {star.Y}")) + " Z", 2.6f, Gold);
        foreach (var (x, y) in dipper) pen.Shape($"M{x} {y - 13} c9 9 8 19 0 19 c-8 0 -9 -10 0 -19 Z", Rgb(0xffb648));
    }
}
