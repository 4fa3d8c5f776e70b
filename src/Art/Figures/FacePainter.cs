/*
 * Paints cheeks, wrinkles, eyes, brows and mouth from a spec's choices, for the bodies that
 * FigureBuilder makes with a face. Paint sets the origin on the middle line of the face, then runs
 * once for each side, mirroring the canvas so that Eye, BrowLine and Wrinkles need coordinates for
 * one side only. What lies on the middle line or on one cheek follows after the loop, unmirrored.
 * Later strokes cover earlier ones, so the order of calls matters.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Figures;

/// <summary>
/// Paints a face on one tile, seen from the front: the tile is 0.72 units wide, its middle the centre of the
/// head. Transparent where the skin shows.
/// </summary>
static class FacePainter
{
    public const double Width = 0.72;

    const double EyeX = 88, EyeY = 284; // of the figure's left eye, which is on the right for us
    static readonly SKColor Ink = Palette.Ink, Rouge = Rgb(0xb0281e);

    public static SKImage Paint(FigureSpec spec) => Patterns.Tile(canvas =>
    {
        // From here on x = 0 is the middle of the face, about which the scaling by side mirrors.
        canvas.Translate(256, 0);
        // A blush outweighs the tint of a woman's cheeks; the two don't add up.
        double red = spec.Blush ? 0.55 : spec.Woman ? 0.35 : 0.22;
        foreach (int side in (int[])[-1, 1])
        {
            var blush = Rgb(0xce543c);
            // Drawn before the mirroring, so the side is multiplied in by hand.
            canvas.Cloud(side * 128, 348, 56, 56, (0, blush.At(red)), (0.45, blush.At(0.7 * red)), (1, blush.At(0)));
            // Without this pair of Save and Restore the second side would start from the first
            // one's mirrored, enlarged space, and scar and mouth would be displaced too.
            canvas.Save();
            canvas.Scale(side, 1);
            // Wrinkles count from the middle line, so they must come before the origin moves to
            // the eye.
            if (spec.Old) Wrinkles(canvas, spec);
            canvas.Translate((float)EyeX, (float)EyeY);
            // Enlarges eye and brow about the eye's centre: a brow point at (0, -70) lands 86.8
            // above it, at y = 197.2.
            canvas.Scale(1.24f);
            // Side 1 is the figure's left. Only the eye is left out under a patch; the brow is
            // still drawn.
            if (!(spec.Patch && side == 1)) Eye(canvas, spec.Eyes, side);
            if (spec.BrowMark) canvas.Stroke(Rouge.At(0.75), (3, 15, 2), (6, -36), (40, -44), (72, -62));
            BrowLine(canvas, spec);
            canvas.Restore();
        }
        // Negative x without mirroring: the scar is on the figure's right cheek alone.
        if (spec.Scar) canvas.Stroke(Rgb(0x963c2c).At(0.85), (3, 10, 3), (-60, 330), (-88, 352), (-106, 380));
        if (spec.BrowMark) canvas.Path("M0,188 C12,204 10,222 0,236 C-10,222 -12,204 0,188 Z", Rouge.At(0.9));
        MouthLine(canvas, spec.Mouth);
    });

    /// <summary>Eyes are drawn round the origin; the outer corner is at positive x.</summary>
    static void Eye(SKCanvas canvas, Eyes eyes, int side)
    {
        switch (eyes)
        {
            case Eyes.Round:
                // The iris comes before the lid in each case that has one, so that the lid's ink
                // covers its upper edge.
                Iris(canvas, 0, 0, 24, 32, side);
                canvas.Stroke(Ink, (4, 13, 5), (-30, -20), (0, -38), (34, -18));
                break;
            case Eyes.Gentle:
                Iris(canvas, 0, 2, 21, 26, side);
                canvas.Stroke(Ink, (4, 14, 4), (-32, -10), (0, -30), (38, -4));
                break;
            case Eyes.Phoenix:
                Iris(canvas, 2, 4, 20, 19, side);
                canvas.Stroke(Ink, (5, 18, 3), (-34, 8), (0, -15), (52, -26));
                canvas.Stroke(Ink.At(0.9), (2, 5, 2), (-24, 20), (4, 24), (32, 10));
                break;
            case Eyes.Wide:
                canvas.Oval(0, 0, 36, 38, SKColors.White);
                canvas.Frame(-36, -38, 72, 76, Ink, 9, 37);
                canvas.Oval(-5, 3, 15, 15, Ink);
                // The side undoes the mirroring, so both glints sit 6 to the right of the pupil as
                // we see it: x = 1 beside -5, and -11 beside -5, which are mirrored to 11 and 5.
                canvas.Oval(-5 + side * 6, -3, 5, 5, SKColors.White);
                break;
            case Eyes.Fierce:
                using (var white = SKPath.ParseSvgPathData("M-36,6 Q-4,-22 44,-26 Q34,20 -2,22 Q-24,22 -36,6 Z"))
                using (var fill = Wash.Fill(SKColors.White))
                {
                    canvas.DrawPath(white, fill);
                    canvas.Save();
                    // Keeps the iris within the white: it reaches up to y = -23, but the white
                    // ends near -16 at the middle. A clip can only be lifted by Restore, which
                    // must come before the lids, as they reach beyond the white.
                    canvas.ClipPath(white);
                    Iris(canvas, 2, -2, 17, 21, side);
                    canvas.Restore();
                }
                canvas.Stroke(Ink, (5, 17, 4), (-40, 8), (-4, -20), (56, -34));
                canvas.Stroke(Ink.At(0.9), (2, 5, 2), (-30, 14), (2, 25), (38, 2));
                break;
            case Eyes.Narrow:
                Iris(canvas, 0, 3, 18, 15, side);
                canvas.Stroke(Ink, (4, 15, 4), (-36, 2), (0, -14), (44, -8));
                canvas.Stroke(Ink.At(0.8), (2, 5, 2), (-26, 18), (0, 22), (28, 14));
                break;
            case Eyes.Lash:
                Iris(canvas, 0, 0, 24, 33, side);
                canvas.Stroke(Ink, (4, 15, 3), (-30, -18), (0, -38), (40, -24));
                // Two lashes at the outer corner, which the mirroring turns towards the temple on
                // either side.
                canvas.Stroke(Ink, (6, 7, 1), (28, -28), (42, -34), (54, -46));
                canvas.Stroke(Ink, (5, 6, 1), (32, -20), (46, -22), (60, -30));
                break;
        }
    }

    /// <summary>
    /// Width and height are half sizes, measured from the centre. The side serves only to keep the
    /// glint from being mirrored.
    /// </summary>
    static void Iris(SKCanvas canvas, double x, double y, double width, double height, int side)
    {
        canvas.Oval(x, y, width, height, Ink);
        // A brown glow in the lower half that leaves a dark rim: at a height of 32 it ends 26.2
        // below the centre.
        canvas.Oval(x, y + height * 0.42, width * 0.62, height * 0.4, Rgb(0x704226).At(0.9));
        canvas.Oval(x - side * width * 0.28, y - height * 0.36, width * 0.3, height * 0.27, SKColors.White); // always upper left
    }

    /// <summary>
    /// Works in the eye's enlarged space. The colour is that of the hair, so brows turn grey with
    /// it.
    /// </summary>
    static void BrowLine(SKCanvas canvas, FigureSpec spec)
    {
        var hair = spec.HairColour;
        switch (spec.Brow)
        {
            case Brow.Soft: canvas.Stroke(hair, (5, 15, 4), (-34, -58), (0, -70), (42, -56)); break;
            case Brow.Sword: canvas.Stroke(hair, (8, 21, 3), (-40, -40), (2, -62), (58, -86)); break;
            case Brow.Silkworm: canvas.Stroke(hair, (12, 24, 5), (-42, -46), (-6, -68), (30, -66), (62, -84)); break;
            case Brow.Bushy:
                canvas.Stroke(hair, (16, 34, 6), (-46, -40), (0, -64), (56, -84));
                // Single hairs that climb with the brow, the first from (-30, -56) to (-20, -84),
                // the last from (46, -76) to (60, -108).
                for (int i = 0; i < 5; i++) canvas.Stroke(hair, (10, 12, 1), (-30 + i * 19, -56 - i * 5), (-20 + i * 20, -84 - i * 6));
                break;
            case Brow.Flat: canvas.Stroke(hair, (6, 17, 5), (-40, -50), (0, -56), (44, -56)); break;
            case Brow.Thin: canvas.Stroke(hair, (3, 11, 2), (-34, -54), (4, -72), (50, -66)); break;
        }
    }

    static void Wrinkles(SKCanvas canvas, FigureSpec spec)
    {
        // Darkens the figure's own skin, blue the most and red the least, so that the folds look
        // warm on any tone.
        var fold = new SKColor((byte)(spec.SkinColour.Red * 0.62), (byte)(spec.SkinColour.Green * 0.5),
            (byte)(spec.SkinColour.Blue * 0.45)).At(0.75);
        canvas.Stroke(fold, (2, 7, 2), (4, 168), (34, 163), (66, 170));
        canvas.Stroke(fold, (2, 6, 2), (2, 148), (28, 143), (52, 148));
        canvas.Stroke(fold, (2, 7, 2), (52, 332), (74, 346), (104, 340));
        canvas.Stroke(fold, (2, 7, 2), (40, 356), (58, 376), (62, 402));
    }

    /// <summary>
    /// Drawn once across the middle line, since a smirk lifts only one corner.
    /// </summary>
    static void MouthLine(SKCanvas canvas, Mouth mouth)
    {
        var lip = Rgb(0x843024);
        switch (mouth)
        {
            case Mouth.Smile: canvas.Stroke(lip, (4, 11, 4), (-30, 388), (0, 402), (30, 388)); break;
            case Mouth.Line: canvas.Stroke(lip, (4, 11, 4), (-26, 394), (0, 392), (26, 394)); break;
            case Mouth.Smirk: canvas.Stroke(lip, (4, 11, 4), (-28, 394), (6, 397), (36, 382)); break;
            case Mouth.Frown: canvas.Stroke(lip, (4, 12, 4), (-30, 400), (0, 388), (30, 400)); break;
            case Mouth.Rose: canvas.Path("M-20,388 Q-9,381 0,387 Q9,381 20,388 Q0,408 -20,388 Z", Rgb(0xc43430)); break;
            case Mouth.Shout:
                canvas.Path("M-42,376 Q0,364 42,376 Q36,426 0,428 Q-36,424 -42,376 Z", Rgb(0x601a16));
                canvas.Bar(-30, 374, 60, 12, SKColors.White, 5);
                // The outline comes last, so that its ink covers the edges of the teeth.
                canvas.Path("M-42,376 Q0,364 42,376 Q36,426 0,428 Q-36,424 -42,376 Z", Ink, 7);
                break;
        }
    }
}
