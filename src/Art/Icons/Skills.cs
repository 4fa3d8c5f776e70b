/*
 * Paints the skill medals. Each row of Table gives a name, a colour and a lambda that calls Medal
 * with a default character and an emblem; Medal hands the emblem to IconPen.Disc, which runs it
 * clipped to the disc. Emblems may therefore run past the rim, and many do. In the silhouette step
 * Disc returns before it calls the emblem, and only the plain disc is left.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Skills: a round medal in the colour of its element, a plain emblem, one great character.</summary>
static class Skills
{
    /// <summary>
    /// Emblems use fixed colours, so a requested colour changes the disc alone. The character in a
    /// row is a default that Write replaces by a requested one.
    /// </summary>
    public static readonly IconFamily Table = new(IconGround.Bare)
    {
        { "烈火", Rgb(0xb5402a), pen => Medal(pen, "焚", () => pen.Flame(Rgb(0xe86a3a), Rgb(0xffb648), Rgb(0xfff0b8))) },
        { "洪流", Rgb(0x2f5f94), pen => Medal(pen, "洪", () => Flood(pen)) },
        { "驚雷", Rgb(0x5a4a8c), pen => Medal(pen, "雷", () => pen.Patch("M58 4 L26 52 L46 52 L34 96 L78 40 L56 40 L70 4 Z", Rgb(0xf6dc7a))) },
        { "寒冰", Rgb(0x4f8a9e), pen => Medal(pen, "冰", () => Around(pen, 6, "M50 50 V10 M50 26 L40 18 M50 26 L60 18", 5, Rgb(0xd8f0f4))) },
        { "疾風", Rgb(0x4a8a78), pen => Medal(pen, "疾", () => Gale(pen)) },
        { "落石", Rgb(0x8a6a44), pen => Medal(pen, "崩", () => Rocks(pen)) },
        { "毒霧", Rgb(0x5c7a34), pen => Medal(pen, "毒", () => PoisonFog(pen)) },
        { "回春", Rgb(0x3f8a55), pen => Medal(pen, "癒", () => Sprout(pen)) },
        { "斬擊", Rgb(0x8c2f2a), pen => Medal(pen, "斬", () => Slash(pen)) },
        { "箭雨", Rgb(0x7a5230), pen => Medal(pen, "箭", () => Arrows(pen)) },
        { "衝陣", Rgb(0xa35a24), pen => Medal(pen, "衝", () => Charge(pen)) },
        { "怒吼", Rgb(0xa83a3a), pen => Medal(pen, "吼", () => Roar(pen)) },
        { "鐵壁", Rgb(0x5a6a78), pen => Medal(pen, "守", () => Bricks(pen)) },
        { "連環", Rgb(0x6a4a86), pen => Medal(pen, "計", () => Chain(pen)) },
        { "鼓舞", Rgb(0xb87a24), pen => Medal(pen, "勇", () => Rays(pen)) },
        { "空城", Rgb(0x3f5a70), pen => Medal(pen, "謀", () => OpenGate(pen)) },
    };

    static void Medal(IconPen pen, string character, Action emblem)
    {
        pen.Disc(46, pen.Colour, emblem);
        // The rings are drawn after Disc has lifted its clip, so they lie over the cut ends of the
        // emblem.
        pen.Ring(50, 50, 42.4f, 3.2f, Rgb(0xd8b45e));
        pen.Ring(50, 50, 40, 1.2f, Ink.At(0.8f));
        // Written last and with a wide ink rim, so that it stands out from whatever emblem lies
        // behind it.
        pen.Write(character, 50, 51, 50, White, outline: 4);
    }

    /// <summary>Repeats a line around the middle.</summary>
    static void Around(IconPen pen, int times, string svg, float width, SKColor colour)
    {
        // The line is given once, as it stands at the top, and turned around 50, 50. Six times
        // means steps of 60 degrees; 360f keeps the fraction for counts that do not divide 360.
        for (int i = 0; i < times; i++) pen.Turned(i * 360f / times, () => pen.Line(svg, width, colour));
    }

    static void Flood(IconPen pen)
    {
        // Each t mirrors the control point before it, so crests and troughs alternate. Four pieces
        // of 25 span the box from 0 to 100, and the disc cuts off both ends.
        pen.Line("M0 30 q12 -14 25 0 t25 0 t25 0 t25 0", 7, Rgb(0x8fc2e6));
        pen.Line("M0 50 q12 -14 25 0 t25 0 t25 0 t25 0", 8, Rgb(0x6aa6d6));
        pen.Line("M0 70 q12 -14 25 0 t25 0 t25 0 t25 0", 9, Rgb(0x4f8cc4));
    }

    static void Gale(IconPen pen)
    {
        pen.Line("M6 40 H58 C74 40 74 20 60 20 C52 20 50 28 54 32", 6, Rgb(0xcfeadd));
        pen.Line("M4 56 H76 C94 56 92 80 76 78 C70 76 70 70 74 67", 6, Rgb(0xa8d6c3));
        pen.Line("M12 72 H46 C56 72 56 88 46 88", 6, Rgb(0xcfeadd));
    }

    static void Rocks(IconPen pen)
    {
        pen.Shape("M20 28 L46 12 L72 22 L78 50 L52 64 L24 54 Z", Rgb(0xb09a80));
        pen.Shape("M60 68 L78 62 L88 76 L74 88 L58 82 Z", Rgb(0xb09a80));
    }

    static void PoisonFog(IconPen pen)
    {
        foreach (var (x, y, radius) in new[] { (32, 34, 15), (62, 28, 12), (70, 60, 17), (32, 70, 13) })
        {
            // Without ink, but still shaded and lit at the edges, since outlined only governs the
            // ink line.
            pen.Circle(x, y, radius, Rgb(0xa4bf62), outlined: false);
        }
    }

    static void Sprout(IconPen pen) =>
        pen.Shape("M50 92 C46 60 20 56 12 26 C40 22 54 44 54 62 C58 40 70 26 90 22 C90 50 68 60 56 92 Z", Rgb(0x9fd48a), outlined: false);

    static void Slash(IconPen pen)
    {
        pen.Patch("M6 80 C34 70 66 44 92 10 C80 54 48 84 10 92 Z", White);
        // Slightly narrower than the white stroke beneath, which remains visible as a bright rim.
        pen.Patch("M8 84 C40 74 68 50 90 14 C74 54 46 80 10 90 Z", Rgb(0xe88a70));
    }

    static void Arrows(IconPen pen)
    {
        foreach (var (x, y) in new[] { (18, 6), (42, -4), (66, 6), (30, 40), (56, 34), (80, 38) })
        {
            // Shaft and head are both placed from x, y, so one pair moves the whole arrow. For 18,
            // 6 the shaft runs from 28, 6 to 12, 48 and the tip lies at 9, 58.
            pen.Line($"M{x + 10} {y} L{x - 6} {y + 42}", 4, Rgb(0xf0dcb4));
            pen.Patch($"M{x - 9} {y + 52} L{x - 11} {y + 36} L{x} {y + 41} Z", Rgb(0xdfe6e8));
        }
    }

    static void Charge(IconPen pen)
    {
        pen.Line("M14 14 L52 50 L14 86", 9, Rgb(0xf4c46a));
        pen.Line("M40 14 L78 50 L40 86", 9, Rgb(0xf9dc9c));
    }

    static void Roar(IconPen pen)
    {
        foreach (int radius in new[] { 16, 27, 38 }) pen.Ring(50, 50, radius, 5, Rgb(0xf2b39a));
        // Eight strokes stand 45 degrees apart. The outer turn adds to each of theirs, so they
        // begin at 22 degrees, about half a step, and none points straight up.
        pen.Turned(22, () => Around(pen, 8, "M50 4 V18", 5, Rgb(0xf9dcb8)));
    }

    static void Bricks(IconPen pen)
    {
        for (int row = 0; row < 5; row++)
        {
            for (int brick = 0; brick < 4; brick++)
            {
                // Bricks of 28 by 15 in steps of 30 by 17 leave joints of 2. Odd rows move half a
                // step: row 0 starts at -8, row 1 at 7. Bricks that pass the rim are cut off by
                // the disc.
                pen.Shape($"M{-8 + brick * 30 + row % 2 * 15} {10 + row * 17} h28 v15 h-28 Z", Rgb(0x9fb0bc), outlined: false);
            }
        }
    }

    static void Chain(IconPen pen)
    {
        foreach (var (x, y) in new[] { (26, 26), (50, 50), (74, 74), (26, 74), (74, 26) }) pen.Ring(x, y, 16, 7, Rgb(0xd8c0ea));
    }

    static void Rays(IconPen pen)
    {
        for (int i = 0; i < 12; i++) pen.Turned(i * 30, () => pen.Patch("M47 2 L53 2 L51 34 L49 34 Z", Rgb(0xfbe29a)));
        // The wedges end 16 from the middle, so this spot of radius 20 covers their inner ends.
        pen.Spot(50, 50, 20, Rgb(0xf0c25a));
    }

    static void OpenGate(IconPen pen)
    {
        pen.Shape("M8 44 L26 24 L74 24 L92 44 Z", Rgb(0x9db4c4), outlined: false);
        // The gateway is a notch in the path itself, so the medal's colour shows through it.
        pen.Shape("M16 46 H84 V92 H62 V72 C62 60 38 60 38 72 V92 H16 Z", Rgb(0x86a0b2), outlined: false);
    }
}
