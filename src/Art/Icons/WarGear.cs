/*
 * Draws the icons of an army's gear on an IconPen, one private method for each row of the table.
 * Shapes are laid from back to front, so supports such as legs, poles and masts usually precede
 * what hides their ends. Sticks and arms that lean are drawn level or upright inside a lambda and
 * then turned around a pivot given after it.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>What an army takes along: signals, tents, engines, ships.</summary>
static class WarGear
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "戰鼓", Red, Drum },
        { "軍旗", Red, Banner },
        { "號角", Rgb(0xd8b98a), Horn },
        { "銅鑼", Gold, Gong },
        { "營帳", Rgb(0xe0cda0), Tent },
        { "箭樓", Tile, ArrowTower },
        { "石砲", Wood, Catapult },
        { "戰船", Rgb(0x8f5a36), WarShip },
    };

    static void Drum(IconPen pen)
    {
        // The legs start at y 78, behind the barrel painted after them, so they seem to come from
        // underneath.
        pen.Shape("M20 94 L30 78 L38 82 L30 96 Z", DarkWood);
        pen.Shape("M80 94 L70 78 L62 82 L70 96 Z", DarkWood);
        pen.Shape("M14 30 C6 44 6 62 14 78 C30 88 70 88 86 78 C94 62 94 44 86 30 Z", pen.Colour);
        pen.Line("M14 74 C30 84 70 84 86 74", 5, Gold);
        pen.Oval(50, 30, 72, 26, Rgb(0xf0dcb4));
        foreach (var (x, y) in new[] { (20, 46), (35, 50), (50, 52), (65, 50), (80, 46) }) pen.Spot(x, y, 3.6f, Gold);
        // The stick is drawn upright and turned around (62, 16), close to its own middle, so it
        // tilts in place instead of swinging across the icon. Coming last, it lies on top of the
        // drum.
        pen.Turned(-32, () =>
        {
            pen.Box(60, -2, 5, 34, Wood);
            pen.Circle(62, 30, 6, White);
        }, 62, 16);
    }

    static void Banner(IconPen pen)
    {
        pen.Shaft(20, 4, 97, 7);
        pen.Circle(20, 5, 5.5f, Gold);
        pen.Shape("M24 12 C44 4 58 22 92 12 L82 38 L92 64 C58 74 44 56 24 64 Z", pen.Colour);
        // This character is fixed and does not depend on HasCharacter. It must follow the cloth,
        // which would cover it.
        pen.Write("漢", 54, 38, 37, Rgb(0xfbe9c4));
    }

    static void Horn(IconPen pen)
    {
        pen.Shape("M6 74 C30 84 66 72 74 20 L94 10 L96 46 C84 84 44 106 8 88 Z", pen.Colour);
        pen.Shape("M72 16 L95 4 L98 50 L86 58 C88 44 84 30 72 16 Z", Gold);
        pen.Line("M46 70 L54 88 M28 79 L32 92", 4.6f, Gold);
    }

    static void Gong(IconPen pen)
    {
        pen.Line("M30 14 L50 4 L70 14", 4, Red);
        // Disc, ring and boss share the centre (48, 52); move all three together.
        pen.Circle(48, 52, 38, pen.Colour);
        pen.Ring(48, 52, 28, 3, pen.Colour.Darker(0.4f));
        pen.Circle(48, 52, 10, pen.Colour.Lighter(0.4f));
        // The pivot's x of 83 is the mallet's own axis, 80 plus half its width of 6.
        pen.Turned(-40, () =>
        {
            pen.Box(80, 56, 6, 40, Wood);
            pen.Circle(83, 54, 9, Red);
        }, 83, 70);
    }

    static void Tent(IconPen pen)
    {
        pen.Line("M50 12 V2", 4, Ink);
        pen.Shape("M50 0 L70 6 L50 13 Z", Red);
        pen.Shape("M50 10 L94 86 L6 86 Z", pen.Colour);
        pen.Patch("M50 34 L68 85 L32 85 Z", Rgb(0x4a2d20));
        // The flap hangs from the same peak as the dark opening and covers its left part, leaving
        // it dark from x 40 to 68 at the ground.
        pen.Shape("M50 34 L40 86 L26 86 Z", Red);
    }

    static void ArrowTower(IconPen pen)
    {
        pen.Shape("M28 54 L72 54 L80 94 L20 94 Z", Rgb(0xc9ab7a));
        pen.Patch("M42 92 V76 C42 68 58 68 58 76 V92 Z", Rgb(0x3a241a));
        pen.Box(22, 36, 56, 18, Rgb(0xa8573a), 1);
        pen.Patch("M32 41 h8 v8 h-8 Z M46 41 h8 v8 h-8 Z M60 41 h8 v8 h-8 Z", Ink);
        // The roof comes last so that it lies over the gallery wall wherever the two meet.
        pen.Roof(50, 10, 88, 28, pen.Colour);
    }

    static void Catapult(IconPen pen)
    {
        // The arm turns around (60, 44), a point inside the head of the frame. The frame is
        // painted afterwards and hides the pivot, so the arm seems to hang in it.
        pen.Turned(-28, () =>
        {
            pen.Box(10, 36, 76, 7, pen.Colour);
            pen.Shape("M4 30 L18 30 L20 46 L2 46 Z", DarkWood);
            pen.Circle(11, 28, 9, Stone);
        }, 60, 44);
        pen.Shape("M56 34 L64 34 L84 78 L74 78 L60 46 L46 78 L36 78 Z", pen.Colour);
        pen.Box(18, 72, 74, 10, DarkWood);
        foreach (int x in new[] { 32, 78 })
        {
            pen.Circle(x, 84, 11, pen.Colour);
            pen.Spot(x, 84, 3, Ink);
        }
    }

    static void WarShip(IconPen pen)
    {
        pen.Box(47, 8, 5, 58, DarkWood, 1);
        pen.Shape("M52 10 C74 16 84 32 82 54 L52 58 Z", Rgb(0xe8d3a0));
        pen.Shape("M47 16 C34 22 24 36 22 54 L47 56 Z", Red);
        pen.Shape("M4 62 L96 62 C92 78 84 88 74 90 L24 90 C14 86 8 76 4 62 Z", pen.Colour);
        pen.Line("M10 72 H90", 3, pen.Colour.Darker(0.5f));
        // Each "t" mirrors the control point before it, so crest and trough alternate while x goes
        // 4, 26, 48, 70, 92.
        pen.Line("M4 96 q11 -7 22 0 t22 0 t22 0 t22 0", 4, Blue);
    }
}
