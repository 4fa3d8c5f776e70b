/*
 * Draws weapons and a feather fan on an IconPen, each through a private method named in the table.
 * Most shafted weapons are built upright around x 50 and then tilted as a group by Diagonal, so
 * their coordinates describe the upright weapon. Within a group the shaft comes first, then the
 * head, then the collar or tassel that hides the joint. Both sword icons leave the blade to the
 * pen's own Sword method and choose only colour and angle.
 */
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Long weapons lie along the diagonal. The main colour is that of grip, shaft or bow.</summary>
static class Weapons
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "長劍", Rgb(0x35577f), Sword },
        { "雙劍", Rgb(0x35577f), TwinSwords },
        { "大刀", Wood, Glaive },
        { "長槍", Wood, Spear },
        { "畫戟", Wood, Halberd },
        { "戰斧", Wood, Axe },
        { "強弓", Rgb(0xa8573a), Bow },
        { "連弩", Rgb(0xa8573a), Crossbow },
        { "羽扇", White, FeatherFan },
    };

    static void Sword(IconPen pen) => pen.Diagonal(40, 1.2f, () => pen.Sword(pen.Colour));

    static void TwinSwords(IconPen pen)
    {
        // Equal and opposite angles make the blades cross. The red sword is drawn first and lies
        // underneath; only the upper one takes the table's colour.
        pen.Turned(38, () => pen.Sword(Red));
        pen.Turned(-38, () => pen.Sword(pen.Colour));
    }

    static void Glaive(IconPen pen) => pen.Diagonal(36, 1.22f, () =>
    {
        pen.Box(43, 40, 6, 58, pen.Colour);
        pen.Shape("M43 48 C30 30 34 10 56 2 C50 12 54 16 62 20 C72 28 68 44 52 50 Z", Steel);
        pen.Patch("M47 46 C37 32 40 16 52 8 C47 20 48 32 54 46 Z", Rgb(0x9eaab2));
        // The collar spans y 46 to 54 and covers the root of the blade, which ends at y 50 on the
        // shaft.
        pen.Box(39, 46, 14, 8, Gold);
        pen.Line("M40 56 C34 62 34 68 30 72", 5, Red);
    });

    static void Spear(IconPen pen) => pen.Diagonal(40, 1.26f, () =>
    {
        pen.Box(47, 30, 6, 68, pen.Colour);
        pen.Shape("M50 2 L59 18 L54 34 L46 34 L41 18 Z", Steel);
        // The red fringe starts at y 34, where the spearhead ends, and hides the passage from
        // steel to shaft.
        pen.Shape("M42 34 L58 34 L66 52 L58 48 L54 56 L50 49 L46 56 L42 48 L34 52 Z", Red);
    });

    static void Halberd(IconPen pen) => pen.Diagonal(36, 1.24f, () =>
    {
        pen.Box(47, 20, 6, 78, pen.Colour);
        // The two crescents mirror each other around x 50 (54 and 46, 76 and 24), so a change to
        // one needs its counterpart in the other.
        pen.Shape("M54 20 C70 14 76 30 70 46 C68 38 62 34 54 34 Z", Steel);
        pen.Shape("M46 20 C30 14 24 30 30 46 C32 38 38 34 46 34 Z", Steel);
        pen.Shape("M50 0 L57 14 L54 28 L46 28 L43 14 Z", Steel);
        pen.Box(44, 34, 12, 8, Gold);
        pen.Tassel(50, 46, 16);
    });

    static void Axe(IconPen pen) => pen.Diagonal(30, 1.16f, () =>
    {
        pen.Box(46.5f, 6, 7, 92, pen.Colour);
        pen.Shape("M52 14 C70 2 90 8 94 34 C92 50 84 58 74 60 C74 46 66 40 52 42 Z", Steel);
        pen.Shape("M48 16 L28 10 L30 38 L48 38 Z", Iron);
        // Blade and back piece stop at x 52 and 48, on either side of the shaft's axis; the collar
        // from 43 to 57 binds them together.
        pen.Box(43, 22, 14, 16, Gold);
    });

    static void Bow(IconPen pen)
    {
        // The string comes before the bow so that the tips of the limbs cover its ends.
        pen.Line("M26 8 V92", 2.6f, White);
        pen.Shape("M20 4 C64 10 84 30 84 50 C84 70 64 90 20 96 L20 88 C54 82 70 66 70 50 C70 34 54 18 20 12 Z", pen.Colour);
        pen.Box(69, 40, 16, 20, Gold, 3);
        pen.Line("M6 50 H90", 4, DarkWood);
        pen.Shape("M86 41 L99 50 L86 59 Z", Steel);
    }

    static void Crossbow(IconPen pen) => pen.Turned(-38, () =>
    {
        pen.Shape("M6 34 C26 14 74 14 94 34 L88 40 C70 24 30 24 12 40 Z", pen.Colour);
        pen.Line("M10 37 L50 52 L90 37", 2.6f, White);
        // The stock hides the bend of the drawn string at (50, 52), and the bolt is laid on the
        // stock afterwards.
        pen.Box(43, 14, 14, 80, Wood, 3);
        pen.Line("M50 10 V48", 4, Steel);
        pen.Shape("M50 -2 L58 12 L42 12 Z", Steel);
        pen.Box(38, 58, 24, 10, Gold);
    });

    static void FeatherFan(IconPen pen)
    {
        // Seven feathers, from -54 to 54 in steps of 18, turn around (50, 76), just below their
        // quills. Each overlaps the one before, and the jade piece then covers the point where
        // they converge.
        for (int lean = -54; lean <= 54; lean += 18)
        {
            pen.Turned(lean, () => pen.Shape("M50 4 C60 18 58 50 52 68 L48 68 C42 50 40 18 50 4 Z", pen.Colour), 50, 76);
        }
        pen.Shape("M36 62 C42 54 58 54 64 62 L56 76 L44 76 Z", Jade);
        pen.Box(46, 74, 8, 22, DarkWood, 3);
    }
}
