/*
 * Draws the icons of bronzes, jades, instruments and divination pieces as vector shapes on an
 * IconPen. The table ties each Chinese name to a main colour and to one private drawing method,
 * and nothing else in the class calls those methods. A method reads its main colour from the pen
 * and adds fixed accents. Coordinates run roughly from 0 to 100 with y growing downwards. Later
 * shapes cover earlier ones, so the order of calls is part of the picture. No state is kept
 * between drawings.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Bronzes, jades and instruments of scholars and diviners.</summary>
static class Treasures
{
    /// <summary>
    /// Rows with a dot in the name are variants of the row named before the dot and keep its
    /// colour, except 卜甲·碎, which is Stone while 卜甲 is tan.
    /// </summary>
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "銅鼎", Bronze, Tripod },
        { "銅鼎·香", Bronze, HillCenser },
        { "銅鼎·漏", Bronze, WaterClock },
        { "銅鏡", Bronze, Mirror },
        { "銅鏡·勺", Bronze, SouthPointingSpoon },
        { "玉璧", Jade, JadeDisc },
        { "玉璧·枕", Jade, JadePillow },
        { "玉佩", Jade, Pendant },
        { "編鐘", Gold, ChimeBell },
        { "古琴", Rgb(0x6b3a26), Zither },
        { "棋局", Rgb(0xd8ab66), GoBoard },
        { "卜甲", Rgb(0xd9bd8c), OracleShell },
        { "卜甲·碎", Stone, BrokenTile },
    };

    /// <summary>
    /// Handles and legs come first so that the bowl and rim cover their inner ends: the handles
    /// reach down to y 30, while the rim starts at y 26.
    /// </summary>
    static void Tripod(IconPen pen)
    {
        // The two handles mirror each other around x 50, spanning 20 to 34 and 66 to 80. The hole
        // starts 4 in and is 6 wide, which leaves 4 of bronze on either side of it.
        foreach (int left in new[] { 20, 66 })
        {
            pen.Box(left, 6, 14, 24, pen.Colour, 3);
            pen.Patch($"M{left + 4} 12 h6 v12 h-6 Z", Hollow);
        }
        pen.Shape("M20 62 L16 94 L28 94 L34 64 Z", pen.Colour);
        pen.Shape("M80 62 L84 94 L72 94 L66 64 Z", pen.Colour);
        pen.Shape("M12 32 L88 32 C88 58 74 72 50 72 C26 72 12 58 12 32 Z", pen.Colour);
        pen.Box(8, 26, 84, 10, pen.Colour, 3);
        // The character and the three hook marks would fall on the same band of the belly, so one
        // excludes the other.
        if (pen.HasCharacter) pen.Write("", 50, 53, 30, Ink);
        else pen.Line("M24 48 h8 v8 h-5 M42 48 h8 v8 h-5 M60 48 h8 v8 h-5", 3, pen.Colour.Darker(0.55f));
    }

    static void HillCenser(IconPen pen)
    {
        // Smoke is drawn before the hill, whose summit at y 12 hides the start of the left wisp at
        // y 14. That wisp ends at y -6, above the nominal top edge.
        pen.Line("M50 14 C40 8 60 2 50 -6 M66 20 C74 14 62 8 72 2", 3.4f, White);
        pen.Shape("M24 50 L30 36 L36 42 L42 22 L50 12 L58 24 L64 40 L70 34 L76 50 Z", pen.Colour.Lighter(0.12f));
        pen.Patch("M40 40 h4 v5 h-4 Z M54 32 h4 v5 h-4 Z M60 44 h4 v4 h-4 Z M48 24 h4 v4 h-4 Z", Hollow);
        pen.Shape("M18 50 L82 50 C82 66 70 72 50 72 C30 72 18 66 18 50 Z", pen.Colour);
        pen.Box(44, 70, 12, 16, pen.Colour);
        pen.Shape("M22 94 C26 86 38 84 50 84 C62 84 74 86 78 94 Z", pen.Colour);
        pen.Line("M28 58 C40 62 60 62 72 58", 3, Gold);
    }

    static void WaterClock(IconPen pen)
    {
        // The rod reaches down to y 42, but the tank and its lid are painted over it, so it seems
        // to rise out of the lid at y 20.
        pen.Box(45, 2, 10, 40, Bamboo);
        pen.Line("M47 10 h5 M47 18 h5 M47 26 h5", 2.4f, Ink);
        pen.Shape("M26 26 H74 V80 H26 Z", pen.Colour);
        pen.Box(21, 20, 58, 10, pen.Colour, 3);
        pen.Line("M30 42 H70 M30 64 H70", 3, pen.Colour.Darker(0.5f));
        pen.Shape("M74 66 L92 70 L90 77 L74 75 Z", pen.Colour);
        // Lowercase path commands are relative to the current point. The drop starts and ends at
        // (90, 80), just under the spout, whose lowest corner is at y 77, so moving it means
        // changing the first pair only.
        pen.Shape("M90 80 c6 8 4 14 -1 14 c-5 0 -6 -7 1 -14 Z", Blue);
        pen.Shape("M28 80 L24 95 L36 95 L38 80 Z M72 80 L76 95 L64 95 L62 80 Z", pen.Colour);
    }

    static void Mirror(IconPen pen)
    {
        // The tassel hangs from the lowest point of the disc, centre 44 plus radius 38, which is y
        // 82. The knob drawn last sits on the highest point, near y 6. Move or resize the disc and
        // both must follow.
        pen.Tassel(50, 82, 16);
        pen.Circle(50, 44, 38, pen.Colour);
        pen.Circle(50, 44, 28, Rgb(0xcfe3dc));
        if (pen.HasCharacter) pen.Write("", 50, 44, 36, Ink);
        else pen.Patch("M34 34 L50 20 L56 24 L36 44 Z", White);
        pen.Circle(50, 7, 5, pen.Colour);
    }

    static void SouthPointingSpoon(IconPen pen)
    {
        // A square plate seen at a slant becomes this rhombus, 92 wide and 54 high. The inlay and
        // the round field inside it are flattened in the same way to keep the view consistent.
        pen.Shape("M50 34 L96 58 L50 88 L4 58 Z", pen.Colour);
        pen.Line("M50 43 L81 59 L50 79 L19 59 Z", 2.6f, Gold);
        pen.Oval(50, 60, 36, 18, pen.Colour.Darker(0.25f));
        pen.Shape("M30 60 C30 42 50 38 62 46 C70 40 80 26 90 22 L95 28 C88 34 78 48 72 58 C66 72 30 76 30 60 Z", Rgb(0x5d666e));
        pen.Patch("M38 56 C42 48 52 46 58 50 C50 52 44 56 42 62 Z", Rgb(0x9aa5ad));
    }

    static void JadeDisc(IconPen pen)
    {
        pen.Circle(50, 50, 42, pen.Colour);
        pen.Spot(50, 50, 15, Hollow);
        // Twelve studs, 30 degrees apart, circle the hole: step 3 has sine 1 and cosine 0 and
        // lands at (50, 79). Radius 29 lies about midway between the hole's edge at 15 and the rim
        // at 42, so a stud of 3.4 touches neither.
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
            pen.Spot(50 + 29 * cos, 50 + 29 * sin, 3.4f, pen.Colour.Darker(0.38f));
        }
    }

    static void JadePillow(IconPen pen)
    {
        // The upper edge sags from y 46 at both ends to y 55 in the middle, which gives the slab
        // its saddle form.
        pen.Shape("M8 46 C22 58 78 58 92 46 L96 78 C78 86 22 86 4 78 Z", pen.Colour);
        pen.Line("M16 64 C30 72 70 72 84 64", 3, pen.Colour.Darker(0.4f));
        pen.Shape("M34 42 C28 30 36 18 48 20 C50 10 62 8 66 18 L74 22 L66 26 C66 38 60 44 52 44 Z", pen.Colour.Lighter(0.3f));
        pen.Spot(60, 18, 2.4f, Ink);
        pen.Circle(40, 46, 6, Gold);
        pen.Circle(58, 46, 6, Gold);
    }

    static void Pendant(IconPen pen)
    {
        // The cord ends at y 24, slightly below the upper edge of the jade at about y 22.5, so the
        // jade painted next hides its end.
        pen.Line("M50 4 V24", 4, Red);
        pen.Shape("M18 36 C30 18 70 18 82 36 C90 50 84 62 76 66 C70 52 60 46 50 46 C40 46 30 52 24 66 C16 62 10 50 18 36 Z", pen.Colour);
        pen.Spot(50, 34, 4, Hollow);
        pen.Tassel(50, 54, 40);
    }

    static void ChimeBell(IconPen pen)
    {
        pen.Circle(50, 12, 8, pen.Colour);
        pen.Spot(50, 12, 3.4f, Ink);
        pen.Shape("M30 20 L70 20 L84 88 C74 80 62 76 50 76 C38 76 26 80 16 88 Z", pen.Colour);
        // The bands widen with the bell and stop just inside its sloping sides: at y 44 the left
        // side is near x 25 and the band starts at 27. The studs at y 51 sit midway between the
        // two lower bands.
        pen.Line("M33 30 H67 M27 44 H73 M24 58 H76", 3, pen.Colour.Darker(0.45f));
        foreach (int x in new[] { 33, 44, 55, 66 }) pen.Spot(x, 51, 2.8f, pen.Colour.Darker(0.45f));
    }

    /// <summary>
    /// The instrument is drawn lying level and Diagonal tilts the finished group, so the
    /// coordinates here are those before the tilt.
    /// </summary>
    static void Zither(IconPen pen) => pen.Diagonal(-34, 1.06f, () =>
    {
        pen.Shape("M4 40 C10 34 18 34 24 38 L78 36 C88 34 96 40 96 50 C96 60 88 66 78 64 L24 62 C18 66 10 66 4 60 Z", pen.Colour);
        pen.Line("M14 45 H90 M14 50 H90 M14 55 H90", 1.8f, Rgb(0xf0dcb4));
        foreach (int x in new[] { 30, 42, 54, 66, 78 }) pen.Spot(x, 40.5f, 2.2f, Gold);
        pen.Box(82, 38, 5, 24, Gold, 1);
    });

    static void GoBoard(IconPen pen)
    {
        // Both side faces hang 14 below the top and share its near corner at (50, 70). Their
        // different darkening makes that corner read as an edge.
        pen.Shape("M4 46 L50 70 L50 84 L4 60 Z", pen.Colour.Darker(0.25f));
        pen.Shape("M96 46 L50 70 L50 84 L96 60 Z", pen.Colour.Darker(0.45f));
        pen.Shape("M50 24 L96 46 L50 70 L4 46 Z", pen.Colour);
        // Line ends lie at thirds of the top's edges: a third of the way from (4, 46) to (50, 24)
        // is (19.3, 38.7), two thirds is about (34.6, 31.4). They are worked out by hand, so a
        // change to the top needs new numbers.
        pen.Line("M19.3 38.7 L65.3 62.3 M34.6 31.4 L80.6 54.6 M19.3 53.9 L65.3 31.3 M34.6 62 L80.6 38.6", 2, pen.Colour.Darker(0.45f));
        foreach (var (x, y, black) in new[] { (50, 42, true), (34, 36, false), (66, 36, false), (50, 54, false), (66, 48, false) })
        {
            pen.Oval(x, y, 16, 11, black ? Rgb(0x33302e) : White);
        }
    }

    static void OracleShell(IconPen pen)
    {
        pen.Shape("M50 6 C72 6 88 24 88 50 C88 76 70 94 50 94 C30 94 12 76 12 50 C12 24 28 6 50 6 Z", pen.Colour);
        pen.Line("M50 8 V92 M16 36 C30 42 40 42 50 38 C60 42 70 42 84 36 M16 64 C30 58 40 58 50 62 C60 58 70 58 84 64",
            3, pen.Colour.Darker(0.38f));
        // The cracks follow no symmetry, unlike the seams, and come after them so that they run
        // across the pattern.
        pen.Line("M32 22 L36 30 L30 36 M66 70 L62 78 M70 46 L64 52 L68 58", 2.8f, Rgb(0x4a2a18));
        pen.Spot(33, 50, 4, Rgb(0x4a2a18));
        pen.Spot(62, 26, 4, Rgb(0x4a2a18));
    }

    static void BrokenTile(IconPen pen)
    {
        // From (92, 50) to (34, 88) the outline zigzags along the break; the rest follows the
        // round rim.
        pen.Shape("M50 8 C74 8 92 26 92 50 L78 46 L74 60 L60 58 L54 74 L42 70 L34 88 C18 80 8 66 8 50 C8 26 26 8 50 8 Z", pen.Colour);
        pen.Line("M50 20 C34 20 20 32 20 50 C20 56 22 62 26 68 M50 20 C64 20 74 28 78 38", 3, pen.Colour.Darker(0.4f));
        pen.Circle(48, 46, 8, pen.Colour.Darker(0.1f));
        pen.Line("M48 28 c-8 0 -8 8 -2 8 M30 44 c-4 8 4 12 8 6 M64 40 c6 -6 0 -12 -6 -8", 3, pen.Colour.Darker(0.4f));
        // The loose shard keeps its distance from the break: its corner at (74, 72) lies 12 below
        // the broken corner at (74, 60).
        pen.Shape("M62 84 L74 72 L90 76 L86 92 L68 94 Z", pen.Colour);
    }
}
