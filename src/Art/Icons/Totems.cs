/*
 * Paints a carved pole and twelve beasts, some as a face seen from the front and some from the
 * side. Faces are symmetrical about x = 50: OnBothSides mirrors ears, horns and wings, and Eyes
 * sets pairs of spots. The methods paint from back to front, so a part that belongs behind the
 * head must be drawn before it, and eyes, noses and stripes after it. Tones made from pen.Colour
 * follow a requested colour, while beaks, horns and eyes keep theirs.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>The carved beasts of the divination trees.</summary>
static class Totems
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "圖騰", Wood, Pole },
        { "圖騰·龜", Rgb(0x9aa07a), Tortoise },
        { "圖騰·鹿", Rgb(0xb98650), Deer },
        { "圖騰·犬", Rgb(0xc08a5c), Dog },
        { "圖騰·雀", Bronze, BronzeSparrow },
        { "圖騰·狼", Rgb(0x8a959e), Wolf },
        { "圖騰·牛", Rgb(0x6f8fa0), Ox },
        { "圖騰·玄", Rgb(0x4d6270), DarkWarrior },
        { "圖騰·朱", Rgb(0xd2452f), VermilionBird },
        { "圖騰·虎", Rgb(0xf1ebdd), WhiteTiger },
        { "圖騰·龍", Rgb(0x3f8f86), AzureDragon },
        { "圖騰·麟", Rgb(0xe0a63e), Qilin },
        { "圖騰·鳳", Rgb(0xe08a35), Phoenix },
    };

    static void Pole(IconPen pen)
    {
        // The mirror turns x into 100 - x, so the wing from 4 to 34 appears again from 66 to 96.
        // Both come before the trunk, whose edge lies over their roots.
        pen.OnBothSides(() => pen.Shape("M34 30 C20 18 10 20 4 30 C12 34 22 42 33 44 Z", Rgb(0x4f8f74)));
        pen.Shape("M30 92 L34 22 C34 8 66 8 66 22 L70 92 Z", pen.Colour);
        Eyes(pen, 8, 32, 6, White);
        pen.Shape("M44 42 L56 42 L50 53 Z", Gold);
        pen.Line("M34 62 H66 M33 76 H67", 5, Red);
        // The base is drawn last and hides the foot of the trunk.
        pen.Box(22, 88, 56, 9, DarkWood);
    }

    static void Tortoise(IconPen pen)
    {
        // Both legs are one path. Legs and neck reach under the shell, which is painted after them
        // and hides their inner ends.
        pen.Shape("M20 66 L16 88 L34 88 L36 70 Z M80 66 L84 88 L66 88 L64 70 Z", pen.Colour.Lighter(0.15f));
        pen.Shape("M26 56 C12 58 2 50 4 40 C6 30 18 30 22 38 L34 48 Z", pen.Colour.Lighter(0.15f));
        pen.Spot(12, 39, 2.8f, Ink);
        pen.Shape("M16 68 C16 36 34 20 54 20 C76 20 94 38 94 68 C76 76 34 76 16 68 Z", pen.Colour);
        Shell(pen);
    }

    static void Deer(IconPen pen)
    {
        pen.OnBothSides(() =>
        {
            // The antler and its branches are one path, so Rod lays the ink for all of them before
            // the colour. As separate rods, the ink of a branch would cut across the stem.
            pen.Rod("M42 36 C32 28 26 18 26 4 M33 26 C24 24 16 18 12 8 M29 14 L36 6", 5, Rgb(0xe6d3ae));
            pen.Shape("M34 46 L12 40 C14 52 22 58 36 56 Z", pen.Colour);
        });
        // The head follows antlers and ears, so that it covers the places where they are attached.
        pen.Shape("M50 32 C64 32 70 42 68 56 C66 72 62 88 50 94 C38 88 34 72 32 56 C30 42 36 32 50 32 Z", pen.Colour);
        pen.Shape("M50 72 C58 72 62 80 58 88 L50 94 L42 88 C38 80 42 72 50 72 Z", Rgb(0xe6d3ae));
        Eyes(pen, 11, 56, 4.2f, Ink);
        pen.Spot(50, 82, 4.6f, Ink);
        pen.Line("M50 38 V50", 4, Red);
    }

    static void Dog(IconPen pen)
    {
        pen.Shape("M50 18 C74 18 82 36 80 54 C78 78 66 92 50 92 C34 92 22 78 20 54 C18 36 26 18 50 18 Z", pen.Colour);
        // These ears come after the head, because they hang down over its sides.
        pen.OnBothSides(() => pen.Shape("M32 20 C14 16 4 36 8 64 C20 66 28 54 30 40 Z", pen.Colour.Darker(0.35f)));
        pen.Shape("M50 56 C64 56 68 68 64 78 C60 86 40 86 36 78 C32 68 36 56 50 56 Z", Rgb(0xf0dcb4));
        Eyes(pen, 13, 46, 4.6f, Ink);
        pen.Patch("M41 58 C44 54 56 54 59 58 C58 64 54 67 50 67 C46 67 42 64 41 58 Z", Ink);
        // Nose line and mouth exist only in the inked step; in the earlier steps the dog has none.
        pen.Crease("M50 67 V74 M40 75 C44 80 48 78 50 74 C52 78 56 80 60 75");
    }

    static void BronzeSparrow(IconPen pen)
    {
        pen.Rod("M46 74 V88 M60 74 V88", 3, Gold);
        // The ridge covers the feet, which end at 88, and the body painted next covers the tops of
        // the legs.
        pen.Box(10, 86, 80, 10, Tile);
        pen.Shape(
            "M10 34 L2 40 L12 44 C14 64 30 78 52 76 C70 74 80 62 80 48 L98 20 L68 34 C56 36 46 34 42 26 C36 14 12 16 10 34 Z", pen.Colour);
        pen.Shape("M40 46 C54 40 70 44 82 42 C78 58 64 66 50 62 C42 60 38 54 40 46 Z", pen.Colour.Darker(0.22f));
        pen.Line("M50 52 C58 52 66 52 72 48", 3, Gold);
        pen.Spot(24, 32, 3.4f, Ink);
    }

    static void Wolf(IconPen pen)
    {
        pen.OnBothSides(() => pen.Shape("M20 44 L16 4 L44 26 Z", pen.Colour.Darker(0.2f)));
        pen.Shape(
            "M50 20 C66 20 80 32 84 48 L96 62 L82 66 L76 80 L58 95 L42 95 L24 80 L18 66 L4 62 L16 48 C20 32 34 20 50 20 Z", pen.Colour);
        pen.Patch("M50 40 L64 62 L58 91 L42 91 L36 62 Z", pen.Colour.Lighter(0.6f));
        // The slanted eyes need a mirrored shape, as Eyes only sets round spots. They overlap the
        // pale muzzle and therefore follow it.
        pen.OnBothSides(() => pen.Shape("M26 48 L42 56 L40 62 C34 62 28 56 26 48 Z", Rgb(0xf2c95c)));
        pen.Patch("M41 78 H59 L54 87 H46 Z", Ink);
    }

    static void Ox(IconPen pen)
    {
        pen.OnBothSides(() =>
        {
            pen.Shape("M34 34 C16 36 2 26 4 6 C12 18 24 20 38 20 Z", Rgb(0xe6d3ae));
            pen.Shape("M30 42 L8 44 C12 56 24 58 32 52 Z", pen.Colour);
        });
        pen.Shape("M50 18 C66 18 76 30 74 46 L68 74 L66 90 L34 90 L32 74 L26 46 C24 30 34 18 50 18 Z", pen.Colour);
        // The muzzle reaches from 27 to 73, wider than the head at this height, so it stands out
        // on both sides.
        pen.Oval(50, 78, 46, 28, pen.Colour.Lighter(0.45f));
        Eyes(pen, 13, 50, 4.4f, Ink);
        // Eyes serves for the nostrils as well, here at 41 and 59.
        Eyes(pen, 9, 76, 3.2f, Ink);
        // The ring starts below the nostrils and hangs down to about 94.5, over the muzzle.
        pen.Rod("M43 84 C43 98 57 98 57 84", 3.4f, Gold);
    }

    static void DarkWarrior(IconPen pen)
    {
        // Much like the tortoise, but set lower and with a flatter shell. Its plates are not
        // drawn, since Shell has fixed coordinates that fit the other animal.
        pen.Shape("M20 70 L14 90 L32 90 L36 74 Z M80 70 L86 90 L68 90 L64 74 Z", pen.Colour.Lighter(0.15f));
        pen.Shape("M26 60 C12 62 2 54 4 44 C6 34 18 34 22 42 L34 52 Z", pen.Colour.Lighter(0.15f));
        pen.Spot(12, 43, 2.8f, Ink);
        pen.Shape("M16 72 C16 42 34 28 54 28 C76 28 94 44 94 72 C76 80 34 80 16 72 Z", pen.Colour);
        // The snake is a rod, with ink along both sides but no shading. It comes after the shell
        // in order to wind across it.
        pen.Rod("M96 88 C84 60 72 92 58 66 C46 44 74 40 66 24 C60 12 42 14 30 22", 8, Rgb(0x6fae6a));
        // The head covers the end of the rod at 30, 22, so eye and tongue have to follow.
        pen.Shape("M36 14 C24 10 12 16 10 26 C18 32 30 32 38 28 Z", Rgb(0x6fae6a));
        pen.Spot(24, 20, 2.6f, Ink);
        pen.Line("M10 26 L2 30", 2.6f, Red);
    }

    static void VermilionBird(IconPen pen)
    {
        pen.Shape("M50 58 L66 96 L50 84 L34 96 Z", Gold);
        // The gold feather lines stand inside the mirrored action, so each wing gets its own. The
        // body comes later and covers the inner ends of both wings.
        pen.OnBothSides(() =>
        {
            pen.Shape("M46 56 C24 66 6 44 2 10 C14 20 22 20 26 12 C30 24 38 26 42 20 L50 44 Z", pen.Colour);
            pen.Line("M12 26 C18 40 28 48 40 50 M26 24 C30 34 36 40 43 42", 3, Gold);
        });
        pen.Shape("M50 14 C58 14 62 20 60 28 C66 44 62 66 50 78 C38 66 34 44 40 28 C38 20 42 14 50 14 Z", pen.Colour.Lighter(0.14f));
        pen.Shape("M50 14 C44 8 44 2 50 -2 C56 2 56 8 50 14 Z", Gold);
        Eyes(pen, 4.6f, 24, 2.4f, Ink);
        pen.Shape("M46 29 L54 29 L50 39 Z", Gold);
    }

    static void WhiteTiger(IconPen pen)
    {
        pen.OnBothSides(() => pen.Circle(21, 25, 14, pen.Colour));
        pen.Shape("M50 14 C76 14 90 32 90 54 C90 78 70 92 50 92 C30 92 10 78 10 54 C10 32 24 14 50 14 Z", pen.Colour);
        // Three bars and one upright form the sign 王 on the brow.
        pen.Line("M40 22 H60 M42 30 H58 M40 38 H60 M50 22 V38", 4, Ink);
        pen.OnBothSides(() => pen.Line("M12 46 L24 50 M11 58 L22 59 M15 70 L25 67", 4.6f, Ink));
        Eyes(pen, 15, 51, 5, Rgb(0x3d78bf));
        // The same places as the blue spots, but smaller; drawn the other way round, the blue
        // would hide the pupils.
        Eyes(pen, 15, 51, 2.4f, Ink);
        pen.Patch("M42 62 H58 L50 71 Z", Red);
        pen.Crease("M50 70 V76 M36 76 C42 84 48 82 50 76 C52 82 58 84 64 76");
    }

    static void AzureDragon(IconPen pen)
    {
        // Horns and mane are mirrored here, before the head, and eyes and whiskers in a second
        // pass after it. One pass could not put the former behind the head and the latter in
        // front.
        pen.OnBothSides(() =>
        {
            pen.Rod("M40 26 C34 18 36 10 26 2 M34 14 L24 16", 5, Gold);
            pen.Shape("M34 30 L10 20 L18 38 L2 42 L16 54 L4 66 L26 68 Z", Rgb(0xd9a03c));
        });
        pen.Shape("M50 22 C68 22 76 34 74 50 L82 68 C82 86 66 94 50 94 C34 94 18 86 18 68 L26 50 C24 34 32 22 50 22 Z", pen.Colour);
        pen.OnBothSides(() =>
        {
            pen.Shape("M26 40 L46 50 L44 58 C34 60 28 52 26 40 Z", White);
            pen.Spot(38, 53, 3, Ink);
            pen.Line("M22 76 C10 78 8 90 2 88", 3.4f, Gold);
        });
        Eyes(pen, 9, 70, 4, Ink);
        pen.Line("M28 82 C40 88 60 88 72 82", 3, Ink);
        // Both fangs are written out in one path, mirrored by hand: the left from 36 to 44, the
        // right from 64 to 56. They cover part of the mouth line.
        pen.Patch("M36 84 l4 7 l4 -6 Z M64 84 l-4 7 l-4 -6 Z", White);
    }

    static void Qilin(IconPen pen)
    {
        pen.OnBothSides(() =>
        {
            pen.Shape("M36 34 L14 14 L16 32 L2 36 L14 50 L6 64 L30 66 Z", Red);
            pen.Shape("M32 46 L12 46 C16 56 24 58 34 56 Z", pen.Colour);
        });
        pen.Shape("M50 28 C66 28 72 40 70 54 L66 78 C64 90 58 94 50 94 C42 94 36 90 34 78 L30 54 C28 40 34 28 50 28 Z", pen.Colour);
        // The horn comes after the head and its curved foot overlaps the brow, so it seems to grow
        // from the front.
        pen.Shape("M50 -2 L58 32 C54 36 46 36 42 32 Z", White);
        pen.Line("M45 20 l10 -3 M44 28 l13 -4", 2.6f, Rgb(0xb9a27a));
        // Each q sags between two points 10 apart: two scales from 40 to 60, and one centred below
        // them.
        pen.Line("M40 44 q5 5 10 0 q5 5 10 0 M45 52 q5 5 10 0", 2.6f, pen.Colour.Darker(0.4f));
        Eyes(pen, 12, 59, 4.2f, Ink);
        Eyes(pen, 6, 82, 2.8f, Ink);
        pen.Crease("M42 88 C46 91 54 91 58 88");
    }

    static void Phoenix(IconPen pen)
    {
        // The three tail feathers start beneath the body, which is painted later and hides their
        // roots; the gold discs are set on them before that.
        pen.Shape("M44 60 C64 60 88 48 96 20 C84 26 66 28 52 44 Z", Rgb(0x3f8f86));
        pen.Shape("M46 66 C66 76 88 72 98 52 C84 52 64 50 52 54 Z", Red);
        pen.Shape("M42 70 C54 90 76 98 92 86 C80 82 66 72 54 62 Z", Blue);
        foreach (var (x, y) in new[] { (84, 32), (86, 60), (77, 86) }) pen.Circle(x, y, 5, Gold);
        pen.Shape("M22 12 C34 10 40 20 38 32 C36 42 44 44 54 50 C62 58 58 74 44 78 C26 82 16 68 18 54 C20 42 24 36 22 28 L6 26 L18 18 Z",
            pen.Colour);
        pen.Shape("M26 12 C22 4 28 -2 36 0 C32 4 36 8 34 14 Z", Red);
        // The wing lies on the body and must follow it.
        pen.Shape("M24 56 C34 48 48 52 54 60 C46 72 32 72 24 56 Z", Gold);
        pen.Spot(27, 20, 2.6f, Ink);
        pen.Rod("M34 80 V94 M42 79 V92", 2.6f, Gold);
    }

    static void Shell(IconPen pen)
    {
        // A five-sided plate with a seam from each corner towards the rim. The points are fixed
        // and fit the tortoise's shell, so the two must be moved together.
        pen.Line("M54 32 L70 44 L64 62 L44 62 L38 44 Z M54 32 V21 M70 44 L86 40 M64 62 L70 74 M44 62 L38 74 M38 44 " +
            "L24 42", 3, pen.Colour.Darker(0.45f));
    }

    /// <summary>Two eyes or nostrils, so far from the middle.</summary>
    static void Eyes(IconPen pen, float apart, float y, float radius, SKColor colour)
    {
        // The distance counts from the middle to one spot: 13 gives 37 and 63. This suits faces
        // centred on 50; beasts seen from the side set a single spot themselves.
        pen.Spot(50 - apart, y, radius, colour);
        pen.Spot(50 + apart, y, radius, colour);
    }
}
