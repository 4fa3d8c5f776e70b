/*
 * Holds the pictures of fire, water, lightning, ice, rock, snake and lotus that shows stamp. Each
 * field is only a recipe: its painter runs when MotifSheet puts the motif on the sheet, on an
 * empty canvas scaled by the sharpness, so coordinates are steps of the motif's own box and what
 * lies beyond it is lost. Painters run in parallel, so they must not share anything that changes.
 * Within a painter, order is depth: the outline and ground colour come first, lights and details
 * last. Burn and Strike hold the layers that two motifs have in common.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

// The elements, in their own colours.
static partial class Motifs
{
    /// <summary>
    /// Three outlines nested from the outside in, all standing on y 218. At sharpness 2 the box
    /// takes 208 by 440 pixels of the sheet; a larger one leaves less room for the others, and
    /// Arrange throws when they don't fit.
    /// </summary>
    public static readonly Motif Flame = new(104, 220, 2, static canvas => Burn(canvas,
        "M26,218 C14,204 4,184 9,158 C12,140 20,128 10,104 C24,110 31,122 32,134 C44,112 20,90 34,62 C38,72 42,76 45,76 C40,50 " +
        "66,38 54,5 C80,24 78,50 69,68 " +
        "C63,82 66,96 72,102 C82,92 86,80 81,62 C102,88 88,112 88,134 C92,132 96,126 97,120 C104,160 92,196 76,218 Z",
        "M32,218 C20,202 15,182 21,152 C25,162 31,166 36,164 C36,146 50,134 44,104 C50,108 52,110 54,112 C50,90 54,72 61,56 " +
        "C56,84 60,104 70,120 C75,116 79,110 82,102 C84,128 74,144 78,164 C82,162 85,158 87,154 C88,180 80,202 70,218 Z",
        "M40,218 C30,204 30,192 33,180 C36,184 39,186 42,185 C44,166 58,152 54,126 C68,146 61,164 66,184 C69,182 71,180 73,176 " +
        "C73,194 68,208 62,218 Z"))
        { Root = Foot, Frayed = 0.2f, Streaked = 0.1f };

    public static readonly Motif Tongue = new(84, 220, 1.7f, static canvas => Burn(canvas,
        "M24,218 C12,204 4,188 9,166 C14,142 30,128 26,106 C20,104 10,92 12,74 C17,86 24,88 28,86 C22,58 48,46 46,26 C45,18 40,12 32,5 " +
        "C60,12 68,38 58,62 C50,82 56,98 62,116 C64,124 64,132 62,142 C70,136 74,128 74,116 C84,156 72,198 58,218 Z",
        "M30,218 C20,204 15,190 21,170 C28,148 42,132 39,108 C36,86 42,70 50,56 C44,84 50,104 52,122 " +
        "C53,138 50,150 53,162 C58,160 63,156 66,150 C68,180 60,204 52,218 Z",
        "M35,218 C27,206 26,194 31,182 C35,172 41,164 42,148 C44,168 52,178 54,190 C54,202 50,210 46,218 Z")) { Root = Foot,
            Frayed = 0.2f, Streaked = 0.1f };

    /// <summary>
    /// Lays a flame in three layers, each over the last. The gradient runs from y 0 to 220, the box
    /// height of both flames, and a flame of another height would need its own range.
    /// </summary>
    static void Burn(SKCanvas canvas, string outer, string middle, string core)
    {
        canvas.Inked(outer, White, 2.2f, Rgb(0x38100c));
        using var heat = Wash.Run(default, new(0, 220), (0, Rgb(0xa81c14)), (0.45, Rgb(0xdc3a1c)), (1, Rgb(0xf2681e)));
        // DrawPaint fills all it can reach, so only the clip keeps the heat inside the flame.
        canvas.Within(outer, () => canvas.DrawPaint(heat));
        canvas.Path(middle, Rgb(0xff9a28));
        canvas.Path(core, Rgb(0xfff0a0));
    }

    /// <summary>A wave that breaks to the right.</summary>
    public static readonly Motif Breaker = new(200, 204, 2.1f, static canvas =>
    {
        // The box is slightly taller than wide, so the sheet treats the wave as standing and runs
        // the brush streaks from top to bottom. A box wider than high would turn them sideways.
        const string body =
            "M5,192 C28,168 22,112 44,68 C64,28 110,10 148,24 C178,36 188,64 176,84 C168,96 150,98 142,88 C152,86 156,76 150,68 " +
            "C138,52 108,58 98,88 C88,124 104,172 160,190 C120,202 50,202 5,192 Z";
        var navy = Rgb(0x12284a);
        canvas.Inked(body, Rgb(0x1f5a9a), 2.4f, navy);
        canvas.Within(body, () =>
        {
            // The bands of water start 24 apart at the foot, are 13.5 apart at the next point and
            // 10.5 at the third, so they draw together as they climb.
            for (int i = 0; i < 5; i++)
                canvas.Stroke(Rgb(i < 2 ? 0x8fdcecu : i < 4 ? 0x4ba6d8u : 0x347ec0u), (0.5, 8.5 - 0.7 * i, 1),
                    (18 + 24 * i, 196), (36 + 13.5 * i, 142),
                    (50 + 10.5 * i, 76 + 3 * i), (88 + 6 * i, 34 + 6 * i), (138, 30 + 6 * i), (170 - 4 * i, 54 + 3 * i));
        });
        (double X, double Y, double Size)[] crest =
            [(45, 66, 5), (53, 53, 7), (65, 41, 9), (81, 31, 10), (99, 23, 12), (120, 20, 13), (141, 23, 13),
                (160, 33, 13), (174, 49, 12), (179, 67, 10),
                (173, 83, 8),
             (16, 188, 9), (34, 186, 12), (55, 190, 10), (76, 187, 12), (98, 191, 9), (118, 188, 11), (138, 190, 9), (154, 191, 6)];
        // All foam is painted in navy first, 2 larger, and then again in white. Overlapping blobs
        // so merge into one mass with a rim only on its outside; blob by blob, the rims would cut
        // through their neighbours.
        foreach (var (colour, more) in ((SKColor, double)[])[(navy, 2), (Rgb(0xf6fcf8), 0)])
        {
            foreach (var (x, y, size) in crest) canvas.Oval(x, y, size + more, size + more, colour);
            // The slice takes the last six blobs of the crest, before the eight along the foot, so
            // a blob added to the list shifts it. The lower the blob, the further its finger bends
            // back: at y 20 it ends 9 to the right, at y 83 it ends 3.6 to the left.
            foreach (var (x, y, _) in crest[5..11])
                canvas.Stroke(colour, (11 + 2 * more, 7 + 2 * more, 1 + more), (x, y), (x + 11 - y / 14, y + 10), (x + 13 - y / 5, y + 25));
        }
        foreach (var (x, y, size) in crest.Where(foam => foam.Size >= 10))
            canvas.Stroke(Rgb(0x4ba6d8), (0.4, 2.2, 0.6), (x - 0.6 * size, y + 2), (x - 1, y - 0.45 * size),
                (x + 0.45 * size, y), (x, y + 0.35 * size));
    }) { Root = new(0.4f, 0.95f) };

    /// <summary>
    /// Shares its box, sharpness and root with Fork, so that ThunderEmblem can swap the two at any
    /// flash without the foot or the size jumping.
    /// </summary>
    public static readonly Motif Bolt = new(100, 300, 1.5f, static canvas => Strike(canvas,
        "M40,6 L72,6 L52,62 L78,58 L50,124 L68,122 L92,160 L94,196 L84,164 L62,138 L50,172 L72,168 L46,232 L60,232 L50,294 " +
        "L44,246 L28,246 L48,186 L26,190 " +
        "L42,138 L26,140 L50,78 L32,82 L14,116 L7,146 L8,112 L26,70 Z")) { Root = Foot, Streaked = 0, Keen = true };

    public static readonly Motif Fork = new(100, 300, 1.5f, static canvas => Strike(canvas,
        "M30,6 L60,6 L74,52 L54,60 L78,116 L56,124 L74,178 L90,200 L93,240 L82,204 L64,190 L56,194 L68,238 L54,242 L50,294 " +
        "L42,232 L52,228 L36,182 L54,174 " +
        "L40,130 L22,150 L24,178 L8,208 L16,176 L13,146 L36,114 L54,106 L30,52 L50,44 Z")) { Root = Foot, Streaked = 0, Keen = true };

    /// <summary>
    /// Lines lie half inside and half outside the shape. The dark one adds 5.5 outside and the
    /// violet one covers 3.2 of that, which leaves a dark rim of 2.3. The points of both bolts keep
    /// at least 6 from the edges of the box to make room.
    /// </summary>
    static void Strike(SKCanvas canvas, string bolt)
    {
        canvas.Path(bolt, Rgb(0x24143c), 11);
        canvas.Path(bolt, Rgb(0x9a6cf0), 6.4);
        // The fill must follow the lines, because it covers their inner halves.
        canvas.Path(bolt, Rgb(0xfffbe0));
        // Clipped to the bolt, a line of 8 leaves a yellow border 4 wide inside it and a pale
        // core.
        canvas.Within(bolt, () => canvas.Path(bolt, Rgb(0xffd838), 8));
    }

    public static readonly Motif Icicle = new(70, 220, 1.8f, static canvas =>
    {
        canvas.Inked("M38,5 L56,74 L60,132 L65,122 L64,176 L50,212 L22,215 L7,178 L5,136 L13,148 L16,84 Z",
            Rgb(0x9adcf0), 2.2f, Rgb(0x16345a));
        // The facets reuse corners of the outline above, so a corner that moves must move in each
        // of them, or the ground colour shows through.
        canvas.Path("M38,5 L56,74 L60,132 L65,122 L64,176 L50,212 L38,214 L44,96 Z", Rgb(0x4f9fd4));
        canvas.Path("M38,5 L30,92 L22,186 L13,148 L16,84 Z", Rgb(0xf2fdff));
        canvas.Path("M44,150 L60,132 L56,186 L38,214 Z", Rgb(0x3776b4));
        canvas.Path("M38,8 L44,96 L38,212 M30,92 L44,96 L56,76 M31,140 L42,128", White, 1.3);
    }) { Root = Foot, Frayed = 0.16f, Streaked = 0.1f, Keen = true };

    public static readonly Motif Snowflake = new(100, 100, 1.2f, static canvas =>
    {
        foreach (var (colour, line) in ((SKColor, double)[])[(Rgb(0x16345a), 9.5), (Rgb(0xf2fdff), 4.6)])
            for (int i = 0; i < 6; i++)
            {
                // The turns add up: six of 60 degrees bring the canvas back to where it began, so
                // the light arms fall exactly on the dark ones. All dark arms come first, or they
                // would cross the light middle.
                canvas.RotateDegrees(60, 50, 50);
                canvas.Path("M50,50 V7 M39,16 L50,26 L61,16", colour, line);
            }
    });

    public static readonly Motif Pillar = new(100, 220, 1.8f, static canvas =>
    {
        const string rock = "M34,16 L60,5 L76,24 L78,70 L88,84 L86,142 L95,160 L90,208 L52,215 L8,208 L6,166 L16,150 L14,96 L27,80 Z";
        canvas.Inked(rock, Rgb(0x94806c), 3);
        canvas.Path("M58,32 L76,24 L78,70 L88,84 L86,142 L95,160 L90,208 L52,215 L62,164 L54,140 L62,92 Z", Rgb(0x4e4248));
        canvas.Path("M34,16 L60,5 L76,24 L58,32 Z M14,96 L27,80 L46,88 L36,102 Z M6,166 L16,150 L42,158 L30,172 Z", Rgb(0xdcc8a0));
        canvas.Stroke(Ink, (1, 3.2, 0.6), (58, 32), (61, 90), (55, 138), (61, 166), (54, 206));
        // The fixed seed gives the same cracks whenever the sheet is painted. The generator
        // belongs to this call alone, since motifs are painted on several threads and Random isn't
        // made for sharing.
        var random = new Random(2);
        // The marks are strewn over a plain rectangle, x from 18 to 84, which is wider than the
        // rock in places, so they are clipped to it.
        canvas.Within(rock, () =>
        {
            for (int i = 0; i < 20; i++)
            {
                double x = 18 + 66 * random.NextDouble(), y = 30 + 8.5 * i;
                canvas.Stroke(Ink.At(0.8), (4, 2.4, 0.2), (x, y), (x - 2, y + 9), (x - 6, y + 14 + 12 * random.NextDouble()));
            }
        });
    }) { Root = Foot, Frayed = 0.1f, Streaked = 0.3f };

    public static readonly Motif Stone = new(80, 80, 1.2f, static canvas =>
    {
        // The outline, then its dark and its lit side; the two meet at the inner corner 44,38, and
        // what they leave free keeps the middle tone.
        canvas.Inked("M8,46 L18,16 L48,6 L72,26 L70,58 L38,73 Z", Rgb(0x94806c), 3.6f);
        canvas.Path("M44,38 L72,26 L70,58 L38,73 Z", Rgb(0x4e4248));
        canvas.Path("M18,16 L48,6 L72,26 L44,38 Z", Rgb(0xdcc8a0));
    });

    /// <summary>Rears and strikes to the right.</summary>
    public static readonly Motif Snake = new(120, 230, 1.8f, static canvas =>
    {
        (double, double)[] spine = [(44, 224), (66, 196), (62, 160), (30, 128), (20, 84), (32, 44), (60, 30)];
        SKColor violet = Rgb(0x6a3a94), lime = Rgb(0xb8e04a);
        // One spine from tail to head, painted three times and thinner each time. Lime is 6
        // narrower than ink at the middle and the head, which leaves a rim of 3; violet is also
        // moved 4 to the left, so lime stays visible on the right as the belly.
        canvas.Stroke(Ink, (5, 35, 27), spine);
        canvas.Stroke(lime, (1, 29, 21), spine);
        canvas.Stroke(violet, (1, 21, 17), [.. spine.Select(point => (point.Item1 - 4, point.Item2 - 1))]);
        foreach (var (x, y) in ((int, int)[])[(62, 186), (56, 159), (40, 143), (24, 124), (16, 102), (15, 80), (21, 58)])
            canvas.Path($"M{x},{y - 6} l4,6 l-4,6 l-4,-6 Z", Rgb(0xc59ae6));
        // The open mouth comes first, then fangs and tongue. The jaws follow and cover the roots
        // of the fangs.
        canvas.Inked("M60,34 L104,30 L96,66 L58,50 Z", Rgb(0x8f1f2a), 1.6f);
        canvas.Inked("M96,30 l5,0 l-4,17 Z M84,32 l5,0 l-3,11 Z M90,62 l4,2 l1,-11 Z", White, 1);
        canvas.Path("M72,44 Q94,52 106,48 L116,42 M106,48 L115,54", Rgb(0xf05a48), 2.4);
        canvas.Inked("M46,44 C60,46 80,56 98,64 C92,74 62,66 46,54 Z", lime, 2.2f);
        canvas.Inked("M38,34 C40,14 60,4 80,9 C94,12 106,20 110,30 C94,34 76,32 62,44 C52,50 40,46 38,34 Z", violet, 2.2f);
        canvas.Inked("M66,16 L86,23 C78,28 68,26 66,16 Z", Rgb(0xffe45c), 1.4f);
        canvas.Line(76, 19, 76, 25, Ink, 2.2);
    }) { Root = new(0.38f, 0.97f), Frayed = 0.25f };

    /// <summary>Of a lotus.</summary>
    public static readonly Motif Petal = new(90, 160, 1.7f, static canvas =>
    {
        const string petal = "M45,5 C54,24 84,48 84,90 C84,124 62,148 45,155 C28,148 6,124 6,90 C6,48 36,24 45,5 Z";
        var rose = Rgb(0xe2668a);
        canvas.Inked(petal, White, 2, Rgb(0x6a2438));
        // Rose at the tip, pale green at the foot. The range is the height of the box, 160, and
        // has to change with it.
        using var blush = Wash.Run(default, new(0, 160), (0, rose), (0.42, Rgb(0xfbc4cc)), (0.75, Rgb(0xfff6e6)), (1, Rgb(0xdff2b8)));
        canvas.Within(petal, () => canvas.DrawPaint(blush));
        // Five veins fan out from the tip and close again: the outermost is 4 from the middle
        // line, then 26, then 12. They stay inside the petal and so need no clip.
        for (int i = -2; i <= 2; i++) canvas.Stroke(rose.At(0.55), (0.3, 1.5, 0.2), (45 + 2 * i, 20), (45 + 13 * i, 80), (45 + 6 * i, 132));
    }) { Root = Foot, Streaked = 0.04f };
}
