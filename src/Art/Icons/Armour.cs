/*
 * Draws the icons of worn gear, each from a few flat shapes. The table ties an item's name to a
 * base colour and a painting method, and the method reads that colour back as pen.Colour and
 * darkens it for seams and folds. Coordinates lie in a square of about 100 with y pointing down.
 * Later strokes cover earlier ones, and the painters rely on this to hide loose ends under bands,
 * belts and clasps, so the order of calls is part of each drawing.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Worn by heroes: cloth for scholars, leather for archers, iron for the front rank.</summary>
static class Armour
{
    /// <summary>
    /// Variants of one item have their own painters as well as their own colours. Leather pieces
    /// share one brown and the scholar's cap and shoe one blue, so that they look like sets.
    /// </summary>
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "頭盔", Iron, Helmet },
        { "頭盔·皮", Rgb(0xa4703f), LeatherCap },
        { "頭盔·布", Rgb(0x3d4a5c), ScholarCap },
        { "鎧甲", Rgb(0x7d8c96), Cuirass },
        { "鎧甲·皮", Rgb(0xa4703f), LeatherCoat },
        { "絲綢·袍", Rgb(0x4f7fa6), Robe },
        { "戰靴", Rgb(0x8a5a38), Boot },
        { "戰靴·鐵", Iron, IronBoot },
        { "戰靴·履", Rgb(0x3d4a5c), Shoe },
        { "腰帶", Lacquer, Belt },
        { "披風", Red, Cape },
        { "盾牌", Lacquer, Shield },
    };

    static void Helmet(IconPen pen)
    {
        // The plume comes first because its foot at 24 must vanish behind the dome, which starts
        // at 20.
        pen.Shape("M50 2 C60 8 60 18 55 24 L45 24 C40 18 40 8 50 2 Z", Red);
        pen.Shape("M14 62 C12 34 28 20 50 20 C72 20 88 34 86 62 L86 86 L70 92 L66 64 L34 64 L30 92 L14 86 Z", pen.Colour);
        // The band spans 54 to 66 and so covers the upper edge of the face opening at 64.
        pen.Box(12, 54, 76, 12, Gold, 3);
        pen.Circle(50, 50, 8, Red);
        pen.Line("M50 26 V40", 3, pen.Colour.Darker(0.4f));
    }

    static void LeatherCap(IconPen pen)
    {
        // Painted before the cap, which then hides the quill's lower end.
        pen.Shape("M72 46 C90 34 94 18 88 4 C74 12 62 26 62 42 Z", White);
        pen.Line("M86 8 C80 22 74 32 68 42", 2.6f, Rgb(0x8a6a40));
        pen.Shape("M14 62 C12 38 28 22 50 22 C72 22 88 38 86 62 L86 82 L72 90 L68 64 L32 64 L28 90 L14 82 Z", pen.Colour);
        pen.Line("M50 24 V54 M30 30 C26 40 24 48 24 56 M70 30 C74 40 76 48 76 56", 3, pen.Colour.Darker(0.45f));
        pen.Box(12, 54, 76, 12, Rgb(0xe6d3ae), 6);
    }

    static void ScholarCap(IconPen pen)
    {
        pen.Shape("M22 62 L28 30 C40 24 58 6 84 8 C86 26 84 46 80 62 Z", pen.Colour);
        pen.Line("M42 26 L40 58 M56 18 L54 58 M70 12 L68 58", 3.4f, Gold);
        pen.Rod("M14 50 H88", 3.4f, Gold);
        // The brim has to follow the gold ribs: they run down to 58, a little below its upper
        // edge.
        pen.Shape("M16 58 C36 54 66 54 86 58 L84 76 C66 72 36 72 18 76 Z", pen.Colour.Darker(0.25f));
        pen.Circle(51, 64, 6, Jade);
        pen.Line("M20 76 C14 82 20 90 14 96 M82 76 C88 82 82 90 88 96", 5, Red);
    }

    static void Cuirass(IconPen pen)
    {
        pen.Shape("M30 8 L42 18 L58 18 L70 8 L94 22 L86 46 L76 42 L78 92 L22 92 L24 42 L14 46 L6 22 Z", pen.Colour);
        for (int row = 0; row < 4; row++)
        {
            for (int plate = 0; plate < 4; plate++)
            {
                // Each scale is 11 wide and 11 below the last, so neighbours share a side. The
                // last one starts at 61, 77 and its curve ends near 86.5, just above the red cord.
                // Whole numbers keep a culture's decimal comma out of the path.
                pen.Line($"M{28 + plate * 11} {44 + row * 11} v7 q5.5 5 11 0 v-7", 2.4f, pen.Colour.Darker(0.5f));
            }
        }
        pen.Circle(50, 34, 9, Gold);
        pen.Line("M24 88 H76", 4.5f, Red);
    }

    static void LeatherCoat(IconPen pen)
    {
        pen.Shape("M30 8 L50 26 L70 8 L94 24 L84 46 L76 42 L80 92 L20 92 L24 42 L16 46 L6 24 Z", pen.Colour);
        // The second edge stops at 50, 38, which is exactly where the first one passes, so one
        // side of the coat lies over the other. The belt then covers the first edge's end at 62.
        pen.Line("M30 8 L66 62 M70 8 L50 38", 4, Rgb(0xe6d3ae));
        pen.Box(20, 60, 60, 11, DarkWood, 3);
        pen.Box(43, 57, 14, 17, Gold, 3);
        pen.Line("M34 76 V90 M50 78 V90 M66 76 V90", 3, pen.Colour.Darker(0.45f));
    }

    static void Robe(IconPen pen)
    {
        pen.Shape("M34 8 L66 8 L96 50 L82 64 L70 50 L76 94 L24 94 L30 50 L18 64 L4 50 Z", pen.Colour);
        pen.Line("M36 10 L60 58 M64 10 L44 48", 6, Paper);
        // Hides the collar's longer end at 58; the two sash ends start at 64, the belt's lower
        // edge.
        pen.Box(28, 54, 44, 10, Red, 3);
        pen.Line("M48 64 V88 M56 64 V84", 4, Red);
        pen.Line("M10 51 L20 61 M90 51 L80 61", 4, Paper);
    }

    static void Boot(IconPen pen)
    {
        pen.Shape("M30 6 L62 6 L60 52 C76 58 90 64 92 80 L92 86 L26 86 Z", pen.Colour);
        pen.Box(24, 84, 70, 9, Rgb(0x3a241a));
        pen.Box(27, 6, 38, 13, Red, 3);
        pen.Line("M32 34 H60 M31 46 H60", 4, Gold);
    }

    static void IronBoot(IconPen pen)
    {
        // The same outline as in Boot; change both to keep the pair alike.
        pen.Shape("M30 6 L62 6 L60 52 C76 58 90 64 92 80 L92 86 L26 86 Z", pen.Colour);
        pen.Box(24, 84, 70, 9, Rgb(0x3a241a));
        pen.Line("M31 22 H61 M30 36 H60 M30 50 H60 M29 64 C46 60 66 60 80 66", 3.2f, pen.Colour.Darker(0.5f));
        // Wider than the leg and painted last, so its point, reaching down to 28, covers the
        // middle of the top plate line at 22.
        pen.Shape("M26 4 L66 4 L62 18 L46 28 L30 18 Z", Gold);
    }

    static void Shoe(IconPen pen)
    {
        pen.Shape("M6 44 C18 40 30 42 38 54 C52 62 68 60 78 52 C74 42 80 32 92 34 C98 42 96 60 92 74 L8 74 Z", pen.Colour);
        // The lining repeats the first curve of the shoe's outline, so their edges meet exactly. A
        // change to one needs the other.
        pen.Shape("M6 44 C18 40 30 42 38 54 C30 60 16 58 7 56 Z", Rgb(0xe6d3ae));
        pen.Box(4, 72, 90, 11, White, 3);
        pen.Line("M80 44 c6 -4 10 2 6 6", 3.4f, Gold);
    }

    static void Belt(IconPen pen)
    {
        pen.Shape("M4 36 C30 50 70 50 96 36 L96 62 C70 76 30 76 4 62 Z", pen.Colour);
        // Buckle and jade are both centred on 50, 55, which leaves an even gold rim 7 wide.
        pen.Box(36, 34, 28, 42, Gold, 5);
        pen.Box(43, 43, 14, 24, Jade, 3);
        pen.Circle(17, 54, 4.4f, Gold);
        pen.Circle(83, 54, 4.4f, Gold);
    }

    static void Cape(IconPen pen)
    {
        // The hem is cut into waves by the curves between 86 and 96. The clasp, painted last,
        // covers the straight neck at 12.
        pen.Shape(
            "M32 12 L68 12 C78 36 92 68 90 92 C80 86 72 96 62 90 C54 86 46 96 38 90 C28 86 20 96 10 92 C8 68 22 36 32 12 Z", pen.Colour);
        pen.Line("M42 28 C38 50 36 66 36 80 M58 28 C62 50 64 66 64 80", 3, pen.Colour.Darker(0.45f));
        pen.Box(28, 6, 44, 13, Gold, 6);
        pen.Circle(50, 13, 6, Jade);
    }

    static void Shield(IconPen pen)
    {
        pen.Shape("M50 4 C64 12 78 14 88 14 C90 50 78 78 50 96 C22 78 10 50 12 14 C22 14 36 12 50 4 Z", pen.Colour);
        // Follows the outline about 9 further in at the sides; it is a separate path and does not
        // adapt when the shield's shape changes.
        pen.Line("M50 15 C60 21 70 23 79 24 C79 50 70 70 50 84 C30 70 21 50 21 24 C30 23 40 21 50 15 Z", 4, Gold);
        pen.Circle(50, 46, 14, Gold);
        pen.Circle(50, 46, 6, Red);
    }
}
