/*
 * Paints food, drink, medicine and a wine cup, each by one method that Table ties to a name and a
 * main colour. The methods build an object from back to front, so that lids, bands and bodies
 * cover the loose ends of what lies beneath. Sack and WineJar always have a character on them,
 * Gourd has one only on request, and the others leave a requested character unwritten.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Food, drink, medicine, fodder.</summary>
static class Provisions
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "糧袋", Rgb(0xd2b382), Sack },
        { "草料", Rgb(0xa5b04a), Fodder },
        { "草料·豆", Rgb(0xc9a45c), BeanCakes },
        { "酒罈", Clay, WineJar },
        { "葫蘆", Rgb(0xcf8a3c), Gourd },
        { "丹藥", Rgb(0x4c8f9e), Elixir },
        { "人參", Rgb(0xdfae6c), Ginseng },
        { "仙桃", Rgb(0xe59a98), Peach },
        { "爵杯", Bronze, WineCup },
    };

    static void Sack(IconPen pen)
    {
        pen.Shape("M36 24 C14 36 8 60 12 78 C14 92 26 94 50 94 C74 94 86 92 88 78 C92 60 86 36 64 24 Z", pen.Colour);
        pen.Shape("M34 8 C42 14 58 14 66 8 L64 26 L36 26 Z", pen.Colour);
        pen.Line("M33 25 C42 30 58 30 67 25", 5.5f, Red);
        // Write prefers a requested character to this one and marks the request as met.
        pen.Write("糧", 50, 62, 38, Rgb(0x5a3a22));
    }

    static void Fodder(IconPen pen)
    {
        foreach (int lean in new[] { -26, -13, 0, 13, 26 })
        {
            // The stalks turn around 50, 74, low in the bundle, so they spread at the top and meet
            // at the band. A lean of 26 degrees moves a tip, 72 above that point, about 32 to the
            // side. The sheaf painted afterwards hides their feet.
            pen.Turned(lean, () =>
            {
                pen.Line("M50 10 V70", 5, pen.Colour.Darker(0.2f));
                pen.Shape("M50 2 C57 10 57 22 50 30 C43 22 43 10 50 2 Z", Rgb(0xd9b14a));
            }, 50, 74);
        }
        pen.Shape("M28 60 L72 60 L80 94 L20 94 Z", pen.Colour);
        pen.Line("M26 68 H74", 7, Red);
    }

    static void BeanCakes(IconPen pen)
    {
        // From the lowest cake to the highest, because each one must cover part of the top face
        // beneath it. The cake at 34 reaches down to 51, over the face of the next, which spans 36
        // to 60.
        foreach (int y in new[] { 74, 54, 34 })
        {
            pen.Shape($"M10 {y - 6} V{y + 8} C10 {y + 20} 90 {y + 20} 90 {y + 8} V{y - 6} Z", pen.Colour.Darker(0.12f));
            // The oval is as wide as the side wall, from 10 to 90, and hides its straight upper
            // edge.
            pen.Oval(50, y - 6, 80, 24, pen.Colour);
        }
        pen.Line("M50 16 V92", 5, Red);
        foreach (var (x, y) in new[] { (28, 26), (36, 32), (64, 24), (72, 30) }) pen.Spot(x, y, 3, pen.Colour.Darker(0.4f));
    }

    static void WineJar(IconPen pen)
    {
        pen.Shape("M32 26 C12 36 10 62 18 80 C22 92 32 94 50 94 C68 94 78 92 82 80 C90 62 88 36 68 26 Z", pen.Colour);
        pen.Shape("M28 14 C36 4 64 4 72 14 L70 30 C60 34 40 34 30 30 Z", Red);
        pen.Line("M29 27 C40 32 60 32 71 27", 3.4f, Gold);
        pen.Shape("M50 36 L77 62 L50 88 L23 62 Z", Rgb(0xd8432f));
        pen.Write("酒", 50, 62, 29, White);
    }

    static void Gourd(IconPen pen)
    {
        pen.Circle(50, 68, 27, pen.Colour);
        pen.Circle(50, 34, 17, pen.Colour);
        // The ink of the upper circle crosses the body at the waist. This patch in the main colour
        // covers it near the sides, and the red band covers the middle.
        pen.Patch("M37 45 C44 50 56 50 63 45 L65 54 C56 48 44 48 35 54 Z", pen.Colour);
        pen.Line("M33 50 C44 55 56 55 67 50", 5.5f, Red);
        pen.Shape("M45 6 L55 6 L56 19 L44 19 Z", DarkWood);
        // There is no character of its own to fall back on, so Write is called only when one was
        // asked for; otherwise the loose end of the band takes the room.
        if (pen.HasCharacter) pen.Write("", 50, 72, 32, Ink);
        else pen.Line("M66 51 C76 54 78 62 76 72", 3, Red);
    }

    static void Elixir(IconPen pen)
    {
        pen.Shape("M36 8 L64 8 L62 24 C80 34 84 50 82 68 C80 86 68 92 50 92 C32 92 20 86 18 68 C16 50 20 34 38 24 Z", pen.Colour);
        pen.Box(34, 6, 32, 11, Red, 3);
        pen.Circle(50, 60, 18, Rgb(0xe6533a));
        pen.Patch("M42 52 C46 47 52 47 55 49 C50 51 46 54 44 58 Z", Rgb(0xffd9c0));
    }

    static void Ginseng(IconPen pen)
    {
        pen.Line("M50 22 L44 6 M50 22 L58 6", 4, Green);
        // Stems and leaves precede the root, whose top edge covers the point where the stems part.
        pen.Shape("M44 8 C34 2 26 6 24 14 C34 18 42 14 44 8 Z", Green);
        pen.Shape("M56 8 C66 2 74 6 76 14 C66 18 58 14 56 8 Z", Green);
        pen.Shape(
            "M38 22 C46 18 56 18 62 22 C68 32 64 42 60 50 C70 58 80 62 88 76 C76 74 66 70 59 66 C60 78 64 86 58 96 C52 90 50 80 49 70 " +
            "C44 80 36 88 24 94 C28 80 36 68 40 56 C32 58 22 56 12 48 C24 48 32 44 37 38 C34 32 35 26 38 22 Z", pen.Colour);
        pen.Line("M46 32 l8 1 M45 42 l10 1 M47 52 l8 1", 2.4f, pen.Colour.Darker(0.45f));
    }

    static void Peach(IconPen pen)
    {
        pen.Shape("M50 18 C76 14 94 34 90 58 C86 80 66 94 50 94 C34 94 14 80 10 58 C6 34 24 14 50 18 Z", pen.Colour);
        // The fold starts at the very edge of the fruit, at 50, 18, where both leaves also begin;
        // they are painted later and cover that end.
        pen.Patch("M50 18 C38 30 36 48 46 66 C44 46 46 30 50 18 Z", pen.Colour.Darker(0.28f));
        pen.Shape("M50 18 C56 4 74 2 86 8 C80 20 64 24 50 18 Z", Green);
        pen.Shape("M50 18 C44 8 32 6 22 12 C28 22 40 24 50 18 Z", Green);
    }

    static void WineCup(IconPen pen)
    {
        pen.Shape("M36 60 L28 94 L36 94 L46 64 Z", pen.Colour);
        pen.Shape("M54 64 L64 94 L72 94 L64 60 Z", pen.Colour);
        pen.Box(40, 4, 5, 18, pen.Colour, 1);
        pen.Box(57, 4, 5, 18, pen.Colour, 1);
        // The bowl comes after legs and posts and hides their ends: the legs start at 60, above
        // its lowest point at 64, and the posts reach down to 22, below its rim at 18.
        pen.Shape("M6 16 C20 22 30 22 40 18 L66 18 L94 10 C90 28 78 38 72 42 C70 56 62 64 50 64 C36 64 30 54 30 40 C20 36 10 28 6 16 Z",
            pen.Colour);
        pen.Line("M34 38 H70", 3.2f, pen.Colour.Darker(0.5f));
        pen.Line("M35 47 H68", 2, pen.Colour.Darker(0.5f));
    }
}
