/*
 * Gives the shows their white shapes, the list of motifs, and the drawing helpers that coloured
 * motifs share. Most depth comes from painting twice: ink first and wider, then the colour over
 * it, so that a rim is left. Inked does this for a closed shape, Within confines a callback to a
 * shape, and BothHalves mirrors one. Signs makes a motif of each character by way of Write, which
 * builds its outline from a font.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>What shows are made of. The motifs of this file are white and take any colour; lying ones point to the right.</summary>
static partial class Motifs
{
    /// <summary>
    /// Builds a new array at each call, so a caller that needs it often should keep it. Being a
    /// property, it reads the fields when asked and not while they are still being set. Nothing
    /// collects motifs by itself: a new field has to be named here, while a new character in Signs
    /// comes along through its values.
    /// </summary>
    public static Motif[] All =>
    [
        Solid, Stroke, Sliver, Ray, Splash, Burst, Drop, Twinkle, Cloud, Curl, Leaf, Bubble, .. Signs.Values,
        Flame, Tongue, Breaker, Bolt, Fork, Icicle, Snowflake, Pillar, Stone, Snake, Petal,
        Arrow, Bow, Spear, Tiger, Shield, Trigrams, Talisman, Flag, Drum, Gate, Brick,
    ];

    static SKColor Ink => Rgb(0x1f130e);

    static SKColor White => SKColors.White;

    /// <summary>
    /// Must stay a property: field initialisers in another part of this class read it, and C#
    /// doesn't define which part's static fields are set first. A field could still be zero by
    /// then.
    /// </summary>
    static Vector2 Foot => new(0.5f, 0.97f);

    /// <summary>
    /// DrawColor fills the whole clip, whatever the size given here.
    /// </summary>
    public static readonly Motif Solid = new(24, 24, 1, static canvas => canvas.DrawColor(White)) { Streaked = 0 };

    /// <summary>A loaded brush pulled fast: a blunt head, and bristles that part towards the tail.</summary>
    public static readonly Motif Stroke = new(320, 56, 2, static canvas =>
    {
        canvas.Path(
            "M2,20 C90,10 200,5 276,6 L296,10 L290,14 L310,18 L304,22 L317,29 L306,33 L309,39 L292,43 L280,49 C200,52 90,46 2,36 Z", White);
        canvas.Stroke(White, (0, 2, 0), (110, 6), (180, 3), (250, 2));
        canvas.Stroke(White, (0, 2.2, 0), (60, 48), (140, 52.5), (230, 54));
    }) { Frayed = 0.72f, Streaked = 0.12f };

    /// <summary>Sharp at both ends, with an ink line: a spark, the way of a blade.</summary>
    public static readonly Motif Sliver = new(240, 40, 2, static canvas =>
    {
        // The white shape over this one is shorter, from 34 to 222 instead of 1 to 239, so both
        // points are pure ink.
        canvas.Path("M1,10 C60,5 120,1 156,2 C190,3 218,7 239,12 C212,24 186,38 150,38 C110,37 56,20 1,10 Z", Ink);
        canvas.Path("M34,11.5 C76,9 120,6 156,7 C184,8 204,10 222,13 C202,22 180,33 150,33 C114,32 76,19 34,11.5 Z", White);
    }) { Keen = true, Streaked = 0.1f };

    /// <summary>The same without the line.</summary>
    public static readonly Motif Ray = new(200, 24, 1.5f,
        static canvas => canvas.Path("M1,12 Q100,8 150,2 L199,12 L150,22 Q100,16 1,12 Z", White))
        { Keen = true };

    /// <summary>Thrown from the lower left, so that it spatters to the upper right.</summary>
    public static readonly Motif Splash = new(200, 200, 2, static canvas =>
    {
        // The fixed seed gives the same splash at each painting. Both random loops draw from this
        // one sequence, so another count or an extra call in the first changes the droplets of the
        // second as well.
        var random = new Random(14);
        canvas.Oval(100, 100, 54, 52, White);
        for (int i = 0; i < 16; i++)
        {
            // SinCos returns the sine first, hence y before x. Each lump is shifted at random only
            // within its own sixteenth of the circle, so no side stays bare.
            var (y, x) = Math.SinCos(Math.Tau * (i + random.NextDouble()) / 16);
            double lump = 9 + 13 * random.NextDouble();
            canvas.Oval(100 + 44 * x, 100 + 44 * y, lump, lump, White);
        }
        // Degrees run clockwise from the right, because y grows downwards. The longest arm, -44
        // with reach 118, ends in a drop at about 185,18, in the upper right; 143 points the
        // opposite way.
        foreach (var (degrees, reach, width) in ((int, int, int)[])
                 [(-62, 92, 16), (-44, 118, 24), (-27, 90, 14), (12, 78, 16), (128, 84, 14), (143, 104, 20), (205, 76, 14), (-105, 74, 12)])
        {
            var (y, x) = Math.SinCos(double.DegreesToRadians(degrees));
            // The arm tapers from the body to 0.86 of its reach, and the drop sits beyond its thin
            // end.
            canvas.Stroke(White, (1.6 * width, 0.4 * width, 1), (100 + 42 * x, 100 + 42 * y),
                (100 + 0.86 * reach * x, 100 + 0.86 * reach * y));
            canvas.Oval(100 + reach * x, 100 + reach * y, width / 4.4, width / 4.4, White);
        }
        for (int i = 0; i < 34; i++)
        {
            // Even droplets fly around -0.75 radians, to the upper right, and odd ones half a turn
            // away, each up to 0.95 radians to either side.
            var (y, x) = Math.SinCos(i % 2 * Math.PI - 0.75 + 1.9 * (random.NextDouble() - 0.5));
            double away = 68 + 26 * random.NextDouble(), size = 0.7 + 1.8 * random.NextDouble();
            canvas.Oval(100 + away * x, 100 + away * y, size, size, White);
        }
    });

    public static readonly Motif Burst = new(200, 200, 1.2f, static canvas => canvas.Inked(
        "M100,6 Q106,62 118,68 Q130,66 164,30 Q138,74 140,84 Q150,92 194,90 Q148,106 140,116 Q140,128 160,160 Q126,138 114,140 " +
        "Q104,150 96,194 " +
        "Q90,148 82,140 Q70,138 30,170 Q62,128 60,116 Q52,108 8,104 Q54,94 62,84 Q62,72 44,42 Q76,66 86,64 Q94,56 100,6 Z", White, 4));

    public static readonly Motif Drop = new(60, 32, 1,
        static canvas => canvas.Inked("M4,16 C20,12 32,4 44,4 A12,12 0 0 1 44,28 C32,28 20,20 4,16 Z", White, 3));

    public static readonly Motif Twinkle =
        new(64, 64, 1, static canvas => canvas.Inked("M32,4 Q36,28 60,32 Q36,36 32,60 Q28,36 4,32 Q28,28 32,4 Z", White, 2));

    /// <summary>A cloud as it is carved and woven, with curls: dust, smoke, fumes.</summary>
    public static readonly Motif Cloud = new(200, 112, 1.4f, static canvas =>
    {
        const string shape = "M6,92 C24,90 30,84 32,76 C18,58 36,36 58,44 C58,12 104,-2 122,28 C142,14 170,28 166,52 C194,50 204,88 176,98 "
            +
            "C160,108 140,104 130,98 C112,110 86,108 74,98 C52,106 24,102 6,92 Z";
        canvas.Inked(shape, Rgb(0xc4bcb8), 3.4f);
        // The white is clipped to the outline so that it can't cross the ink line; where it falls
        // short, at the left and below, the grey remains as shade.
        canvas.Within(shape,
            () => canvas.Path("M36,74 C24,56 42,40 61,49 C58,16 104,2 121,34 C140,18 168,30 162,56 C186,52 196,74 182,84 " +
            "C160,94 142,86 132,80 C112,96 88,92 76,80 C60,90 44,86 36,74 Z", White));
        canvas.Stroke(Ink, (3.5, 3.5, 1), (122, 28), (122, 52), (104, 66), (86, 58), (86, 42), (100, 39), (104, 49));
        canvas.Stroke(Ink, (3, 3, 1), (166, 52), (150, 56), (144, 72), (156, 82), (166, 72));
        canvas.Stroke(Ink, (3, 3, 1), (58, 44), (68, 60), (60, 74), (50, 68));
    });

    /// <summary>A gust that rolls up.</summary>
    public static readonly Motif Curl = new(200, 100, 1.3f, static canvas =>
    {
        // All ink is laid before any white, so where the gust crosses itself or its neighbour the
        // white runs together without a line between.
        foreach (var (colour, more) in ((SKColor, double)[])[(Ink, 5), (White, 0)])
        {
            canvas.Stroke(colour, (0.3 * more, 15 + more, 2 + more), (4, 70), (60, 82), (130, 86), (176, 70),
                (184, 34), (154, 12), (124, 28), (130, 54),
                (154, 54), (154, 38));
            canvas.Stroke(colour, (0.3 * more, 7 + more, 0.3 * more), (24, 50), (66, 62), (112, 62));
        }
    });

    public static readonly Motif Leaf = new(72, 32, 1, static canvas =>
    {
        canvas.Inked("M4,18 C20,0 48,2 68,14 C48,30 22,32 4,18 Z", White, 2.6f);
        canvas.Stroke(Ink, (2, 1.6, 0.4), (4, 18), (30, 15), (56, 15));
    });

    public static readonly Motif Bubble = new(64, 64, 1, static canvas =>
    {
        // Two half circles, since an SVG arc whose ends coincide draws nothing. The white oval
        // sits up and to the left, which leaves a grey crescent at the lower right.
        canvas.Inked("M5,32 a27,27 0 1 1 54,0 a27,27 0 1 1 -54,0 Z", Rgb(0xc8c8c8), 3);
        canvas.Oval(29, 28, 20, 19, White);
    });

    /// <summary>Written characters, by character.</summary>
    public static readonly Dictionary<char, Motif> Signs = "火水雷冰風山毒癒斬箭突喝守謀勇城戰勝敗功".ToDictionary(
        sign => sign,
        sign => new Motif(100, 100, sign is '戰' or '勝' or '敗' ? 3.6f : 1.9f, canvas => Write(canvas, sign)) { Streaked = 0.08f });

    /// <summary>Thickened, slanted and frayed, so that print looks brushed.</summary>
    static void Write(SKCanvas canvas, char sign)
    {
        // The path starts at the origin and is then centred by its tight bounds, not by the font's
        // metrics. Canvas transforms act on the shape in reverse order: it is centred on zero,
        // slanted there, and only then moved to 50,50, so the slant doesn't push it aside.
        using var font = new SKFont(Typefaces.Of(Face.Strong), 88);
        using var letter = font.GetTextPath(sign.ToString(), new SKPoint());
        using var fray = SKPathEffect.CreateDiscrete(2.5f, 0.5f);
        canvas.Translate(50, 50);
        canvas.Skew(-0.06f, -0.07f);
        canvas.Translate(-letter.TightBounds.MidX, -letter.TightBounds.MidY);
        foreach (var (colour, width) in ((SKColor, float)[])[(Ink, 8), (White, 2)])
        {
            // Stroke and fill together thicken the letter by half the width: 4 for ink and 1 for
            // white, so about 3 of ink show. The effect is shared by both paints and must outlive
            // them.
            using var paint = Wash.Line(colour, width);
            (paint.Style, paint.PathEffect) = (SKPaintStyle.StrokeAndFill, fray);
            canvas.DrawPath(letter, paint);
        }
    }

    /// <summary>A shape with an ink line that swells at the lower right, as a brush's does.</summary>
    static void Inked(this SKCanvas canvas, string svg, SKColor colour, float line, SKColor? ink = null)
    {
        // With a line of 2, ink 3 wide is shifted by 1 and 0.6, then ink 2.4 wide is laid
        // unshifted, and the colour covers the inner half. About 1.2 stays at the upper left and
        // more at the lower right. In a mirrored half the shift is mirrored too and goes to the
        // lower left.
        canvas.Translate(0.5f * line, 0.3f * line);
        canvas.Path(svg, ink ?? Ink, 1.5f * line);
        canvas.Translate(-0.5f * line, -0.3f * line);
        canvas.Path(svg, ink ?? Ink, 1.2f * line);
        canvas.Path(svg, colour);
    }

    static void Within(this SKCanvas canvas, string svg, Action paint)
    {
        // A clip can only be undone by restoring the canvas, so the callback must balance its own
        // saves, or Restore ends the wrong one.
        using var shape = Shapes.Svg(svg);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        paint();
        canvas.Restore();
    }

    /// <summary>Paints the right half of something, x counted from its middle, and then the left.</summary>
    static void BothHalves(this SKCanvas canvas, float middle, Action paint)
    {
        // The callback runs twice and must paint the same each time, or the halves differ. With a
        // middle of 140, x 124 lands at 264 and at 16.
        foreach (int side in (int[])[1, -1])
        {
            canvas.Save();
            canvas.Translate(middle, 0);
            canvas.Scale(side, 1);
            // Set after the mirroring, so it cuts in the half's own coordinates. Each half reaches
            // 0.5 over the middle, which hides the seam; 999 just has to exceed the size of a
            // motif.
            canvas.ClipRect(new(-0.5f, 0, 999, 999));
            paint();
            canvas.Restore();
        }
    }
}
