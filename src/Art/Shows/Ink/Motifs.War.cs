/*
 * Draws weapons and signs of war as motifs, each with the width and height of its box and a
 * callback that paints inside it. Later calls cover earlier ones, so the order of statements is
 * the order of layers: rims and shafts come first, collars and grips that hide joins come last.
 * Symmetrical motifs describe their right half alone, with x counted from the middle, and
 * BothHalves runs that callback twice. Their paths begin a little left of zero, so that the inner
 * edge falls outside the clip and no ink line shows down the middle.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

// Weapons and signs of war, in their own colours.
static partial class Motifs
{
    static SKColor Red => Rgb(0xc8341f);

    static SKColor Gold => Rgb(0xf0c452);

    /// <summary>Placed by its tip, like the spear.</summary>
    public static readonly Motif Arrow = new(200, 36, 1.2f, static canvas =>
    {
        // The shaft runs to 166 and the head's notch lies at 165, so the head closes the gap. Root
        // is counted in fractions of the box: 0.97 * 200 = 194 and 0.5 * 36 = 18, one unit behind
        // the tip at 195,18. If the tip moves, Root has to move with it.
        canvas.Inked("M12,16 H166 V20 H12 Z", Rgb(0xe0b070), 2.6f);
        canvas.Inked("M5,5 H34 L54,18 L34,31 H5 L16,18 Z", Palette.Silk, 2.4f);
        canvas.Path("M22,5 H34 L54,18 L34,31 H22 L36,18 Z", Red);
        canvas.Inked("M195,18 L158,6 L165,18 L158,30 Z", Rgb(0xf2f6f8), 2.6f);
    }) { Root = new(0.97f, 0.5f), Keen = true };

    /// <summary>Shoots upwards; its string would run along the lower edge.</summary>
    public static readonly Motif Bow = new(280, 96, 1.6f, static canvas => canvas.BothHalves(140, () =>
    {
        (double, double)[] limb = [(-2, 26), (22, 20), (56, 18), (88, 44), (108, 78), (124, 86), (135, 72)];
        // Ink goes first with numbers larger by 6, 6 and 3.5 than the red's along the same points,
        // which leaves a dark rim. The gold line takes five points from the second on, so it stops
        // short of the middle and of the limb's end.
        canvas.Stroke(Ink, (20, 21, 5), limb);
        canvas.Stroke(Red, (14, 15, 1.5), limb);
        canvas.Stroke(Gold, (0, 4.5, 0), limb.AsSpan(1, 5));
        // Covers the place where the limbs meet. Mirrored, the 14 units right of the middle become
        // a grip 28 wide.
        canvas.Inked("M-3,15 H14 V35 H-3 Z", Gold, 2);
    })) { Root = new(0.5f, 0.88f), Keen = true };

    public static readonly Motif Spear = new(320, 80, 1.6f, static canvas =>
    {
        canvas.Inked("M5,40 L190,34 V46 Z", Rgb(0x7a2a22), 2.4f);
        canvas.Inked("M196,32 C176,10 150,18 122,8 C132,18 138,22 146,26 C130,28 118,24 100,28 C116,36 126,38 138,40 C126,46 118,52 104,54 "
            +
            "C122,58 134,54 148,54 C142,62 136,66 128,72 C156,66 178,68 196,48 Z", Red, 2.2f);
        canvas.Inked("M204,36 C214,32 220,18 232,16 C256,26 286,34 315,40 C286,46 256,54 232,64 C220,62 214,48 204,44 Z", White, 2.6f);
        // Shades the blade below its axis at y 40. The lower curve repeats that of the white shape
        // above, so both must be changed together.
        canvas.Path("M204,40 H315 C286,46 256,54 232,64 C220,62 214,48 204,44 Z", Rgb(0x9fb2c0));
        // Painted last to hide three ends: the shaft's at 190, the tassel's at 196 and the blade's
        // at 204.
        canvas.Inked("M190,29 H205 V51 H190 Z", Gold, 2.2f);
    }) { Root = new(0.98f, 0.5f), Keen = true };

    public static readonly Motif Tiger = new(200, 200, 1.9f, static canvas => canvas.BothHalves(100, () =>
    {
        canvas.Inked("M38,30 C44,4 78,2 82,24 C84,38 78,48 70,54 Z", Rgb(0xe07c22), 3);
        canvas.Path("M52,30 C56,16 72,16 72,28 C72,34 70,38 66,42 Z", Ink);
        canvas.Inked("M-4,60 H70 L92,84 L82,88 L96,114 L82,114 L88,142 L72,136 L68,164 L54,156 L40,184 L26,180 L0,195 H-4 Z",
            Palette.Silk, 3);
        canvas.Inked("M-4,20 C30,18 62,30 72,60 C80,84 76,108 58,126 L30,104 H-4 Z", Rgb(0xf59a2c), 2.6f);
        canvas.Inked("M-4,118 H42 C48,142 38,172 20,180 H-4 Z", Rgb(0x5c1014), 2.6f);
        canvas.Path("M-2,152 C10,146 22,154 20,176 H-2 Z", Rgb(0xe2564a));
        // Teeth lie over the mouth but under the muzzle that follows. Its lower edge reaches to
        // about y 127 and so covers the tops of the upper teeth, which start at 124.
        canvas.Inked("M24,124 H39 Q38,144 29,156 Z M17,178 L29,172 L22,156 Z M-2,124 H20 L16,134 L11,128 L6,134 L-2,128 Z", White, 1.5f);
        canvas.Inked("M-2,108 C10,92 40,92 48,112 C50,128 20,134 -2,120 Z", Palette.Silk, 2.2f);
        canvas.Inked("M-2,96 H15 Q12,108 -2,113 Z", Rgb(0x9a3028), 2);
        canvas.Inked("M16,82 L56,60 C56,80 40,90 16,82 Z", Rgb(0xfff4a0), 2.6f);
        canvas.Oval(37, 76, 5, 6.5, Ink);
        canvas.Stroke(Ink, (3, 9, 1), (10, 84), (32, 68), (62, 50));
        // Stripes on the forehead, half of each: 32 and 24 give the points -1,32 then 12,32 then
        // 24,30, so the end lifts by 2 and the mirrored stripe is 48 wide.
        foreach (var (y, length) in ((double, double)[])[(32, 24), (45, 18), (58, 22)])
            canvas.Stroke(Ink, (6, 5, 1), (-1, y), (length / 2, y), (length, y - 2));
        canvas.Path("M0,32 V58", Ink, 6);
        canvas.Stroke(Ink, (9, 6, 0.5), (75, 78), (64, 90), (48, 94));
        canvas.Stroke(Ink, (8, 5, 0.5), (72, 104), (62, 110), (52, 108));
        canvas.Stroke(Ink, (8, 5, 0.5), (52, 33), (44, 44), (34, 48));
        canvas.Stroke(Ink, (1, 5, 0.5), (72, 122), (62, 136), (52, 146));
    }));

    public static readonly Motif Shield = new(110, 200, 1.6f, static canvas => canvas.BothHalves(55, () =>
    {
        canvas.Inked("M-3,5 C16,6 22,20 40,22 C54,46 40,70 42,96 C44,124 56,160 46,190 L-3,195 Z", Gold, 3);
        // Follows the gold outline some 8 to 12 units further in, and what stays uncovered is the
        // rim.
        canvas.Inked("M-3,15 C14,16 20,28 34,30 C44,48 32,70 34,96 C36,124 46,156 40,182 L-3,186 Z", Rgb(0x2c4a68), 1.2f);
        canvas.Path("M0,16 V186", Gold, 5);
        canvas.Path("M8,62 V42 H26 V56 H17 V50 M8,138 V170 H31 V150 H18 V160", Gold, 3.4);
        canvas.Inked("M-2,72 L14,76 L26,68 L25,104 L12,124 L-2,128 Z", Gold, 2);
        canvas.Path("M4,96 L20,86 Q19,100 4,96 Z M-1,108 H13 L9,119 L6,113 H-1 Z", Ink);
    })) { Root = Foot };

    /// <summary>The eight trigrams on a wheel whose middle is open.</summary>
    public static readonly Motif Trigrams = new(200, 200, 2.2f, static canvas =>
    {
        SKColor night = Rgb(0x2e1c4a), light = Rgb(0xf2dcff);
        // The band reaches 17.5 to either side of radius 81, from 63.5 to 98.5. Both gold rings
        // and the bars, at radius 71.6 to 90, lie within it.
        canvas.Ring(100, 100, 81, night, 35);
        foreach (float radius in (float[])[66.5f, 95.5f]) canvas.Ring(100, 100, radius, Gold, 1.6f);
        // Clockwise from the top, three bits for each sign. Signs that face each other add up to
        // 7, as 6 and 1 do, so where one has a whole line the other has a broken one.
        foreach (int trigram in (int[])[7, 6, 2, 4, 0, 1, 5, 3])
        {
            // Bit 0 is the innermost line, at y 24, and bit 2 the outermost, at y 10. A set bit
            // gives a bar 28 wide, a clear one two bars of 11.5 with a gap of 5. So 6, binary 110,
            // has its broken line nearest the hub.
            for (int line = 0; line < 3; line++)
                canvas.Path($"M86,{24 - 7 * line} "
                    + ((trigram >> line & 1) == 1 ? "h28 v4.4 h-28 Z" : "h11.5 v4.4 h-11.5 Z m16.5,0 h11.5 v4.4 h-11.5 Z"), light);
            // Each sign is painted at the top and the canvas turned beneath it. The half step
            // leaves room for a diamond between two signs; eight times 45 degrees bring the canvas
            // back to where it began.
            canvas.RotateDegrees(22.5f, 100, 100);
            canvas.Path("M100,13 l3.5,6 l-3.5,6 l-3.5,-6 Z", Gold);
            canvas.RotateDegrees(22.5f, 100, 100);
        }
    });

    public static readonly Motif Talisman = new(48, 120, 1.1f, static canvas =>
    {
        canvas.Inked("M6,6 H42 V114 L24,106 L6,114 Z", Rgb(0xf8dc78), 2.8f);
        canvas.Path(
            "M14,16 l10,7 l10,-7 M13,32 H35 M24,26 V50 C8,50 12,64 24,60 C40,56 38,74 24,72 C10,72 14,84 24,84 V98 M14,42 H34", Red, 3.4);
    });

    public static readonly Motif Flag = new(130, 240, 1.6f, static canvas =>
    {
        canvas.Inked(
            "M16,34 L40,26 L46,36 L66,32 L70,44 L92,42 L94,56 L124,62 L106,74 L110,88 L88,90 L88,106 L66,104 L62,122 L42,118 " +
            "L36,136 L16,130 Z",
            Gold, 2.2f);
        canvas.Inked("M16,42 C44,38 76,52 106,64 C78,88 48,104 16,120 Z", Red, 1.2f);
        canvas.Ring(44, 73, 15, Gold, 4);
        canvas.Disc(44, 73, 6, Gold);
        // The pole covers the straight edge of the cloth at x 16, and the point after it covers
        // the pole's upper end.
        canvas.Inked("M12,26 H17 V235 H12 Z", Rgb(0x6a3424), 2);
        canvas.Inked("M14.5,4 L21,22 L14.5,30 L8,22 Z", White, 2);
    }) { Root = new(0.11f, 0.97f) };

    public static readonly Motif Drum = new(120, 120, 1.5f, static canvas =>
    {
        canvas.Disc(60, 60, 57, Ink);
        // Half a unit up and to the left of the ink disc, so the rim of about 3.5 is thicker at
        // the lower right, as with Inked.
        canvas.Disc(59.5f, 59.5f, 53.5f, Red);
        canvas.Disc(60, 60, 42, Ink);
        canvas.Disc(60, 60, 39.5f, Rgb(0xf8e6b8));
        canvas.Ring(60, 60, 32, Red, 2);
        for (int i = 0; i < 12; i++)
        {
            // Twelve turns of 30 degrees make a full circle. The stud sits at radius 47.5, on the
            // red between 42 and 53.5.
            canvas.RotateDegrees(30, 60, 60);
            canvas.Disc(60, 12.5f, 3.4f, Gold);
            canvas.Path("M55,52 L60,32 L65,52 L60,61 Z", Red);
        }
    });

    /// <summary>A figure fits into its arch.</summary>
    public static readonly Motif Gate = new(260, 240, 1.9f, static canvas => canvas.BothHalves(130, () =>
    {
        // Used twice, as the painted shape and as the clip for the bricks, so that both keep the
        // same battlements and arch.
        const string wall =
            "M-3,104 H12 V94 H30 V104 H42 V94 H60 V104 H72 V94 H90 V104 H100 V94 H114 L125,234 H44 V166 C44,138 24,122 -3,122 Z";
        SKColor tiles = Rgb(0x44626c);
        canvas.Inked("M-3,62 H62 V106 H-3 Z", Rgb(0x4a2018), 2);
        foreach (int x in (int[])[14, 38, 58]) canvas.Path($"M{x},66 V104", Red, 7);
        canvas.Inked("M-3,26 H42 V50 H-3 Z", Red, 2);
        canvas.Inked("M-3,46 H50 C62,60 80,64 98,56 C94,72 80,76 66,75 H-3 Z", tiles, 2.4f);
        canvas.Inked("M-3,10 H26 L32,4 L34,12 C44,26 58,28 72,22 C68,36 58,38 46,38 H-3 Z", tiles, 2.4f);
        // Ribs of both roofs, fanning out: the first is upright and each next one leans further,
        // up to 12 units on the lower roof and 13 on the upper.
        for (int i = 0; i < 6; i++) canvas.Path($"M{4 + 9 * i},49 l{2.4 * i},22 M{3 + 5 * i},14 l{2.6 * i},21", Rgb(0x8fb0b0), 1.5);
        canvas.Inked(wall, Rgb(0xcdb98e), 2.6f);
        canvas.Within(wall, () =>
        {
            for (int row = 0; row < 9; row++)
                for (int column = 0; column < 6; column++)
                {
                    // Odd rows shift by half a brick. Six columns reach at least x 143, past the
                    // wall's edge at 125, and nine rows end at y 234, just at its foot; a larger
                    // wall needs more of them.
                    double x = 26 * column - 13 * (row % 2), y = 108 + 14 * row;
                    canvas.Bar(x, y, 26, 14, Rgb(0x6a5438).At(0.04 * row + 0.2 * Noise.Speck(row, column, 3)));
                    canvas.Frame(x, y, 26, 14, Rgb(0x5c4430), 1);
                }
            // This line runs along the edge of the arch, and the clip keeps the half that lies on
            // the wall: 9.5 of ink, then 8 of pale stone over it, which leaves 1.5 of ink. It must
            // follow the bricks to cover them.
            canvas.Path("M44,236 V166 C44,138 24,122 -3,122", Ink, 19);
            canvas.Path("M44,236 V166 C44,138 24,122 -3,122", Rgb(0xf0e2bc), 16);
        });
    })) { Root = Foot };

    public static readonly Motif Brick = new(80, 52, 1, static canvas =>
    {
        canvas.Inked("M6,18 L18,6 H74 V34 L62,46 H6 Z", Rgb(0xb8a47c), 3.2f);
        // The top face, then the side in shade. The front keeps the colour of the first shape.
        canvas.Path("M6,18 L18,6 H74 L62,18 Z", Rgb(0xf0e2bc));
        canvas.Path("M62,18 L74,6 V34 L62,46 Z", Rgb(0x7a6446));
    });
}
