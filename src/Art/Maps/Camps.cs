/*
 * Draws military structures and troops around the origin, for a caller who has already placed the
 * canvas. Draft.At turns a ground position, x and depth, into a canvas point, and greater depth
 * lies farther back. Things are therefore painted from the far side to the near side, with Fence
 * called once before and once after what it encloses. The army's colour goes to pennants, roofs,
 * trim and clothing, while timber, canvas and straw keep their own.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>What armies put up, around the origin and in their colour.</summary>
static class Camps
{
    public static void Camp(Draft draft, SKColor colour)
    {
        draft.Canvas.Haze(0, 0, 190, 84, Rgb(0xcdb078).At(0.9f));
        Fence(draft, 60, 44, 8, behind: true);
        draft.Pennant(-40, 30, 0, colour, 34);
        draft.Pennant(24, 36, 0, colour, 40);
        // The tents run from the back (depth 18) to the front (-20), so nearer ones overlap those
        // behind. Each is drawn around its own origin, and Placed moves and scales it.
        foreach (var (x, depth, size) in new[] { (-4f, 18f, 1.35f), (-38, 8, 0.85f), (36, 10, 0.85f), (-28, -20, 0.85f), (28, -18, 0.85f) })
            draft.Canvas.Placed(Draft.At(x, depth), size, () => Tent(draft, colour));
        Fence(draft, 60, 44, 8, behind: false);
        // Depth -44 is the front of the fence, and the gap there reaches 0.16 × 60 = 9.6 to either
        // side, so pennants at -10 and 10 flank the gate. Change the fence's width and these
        // should move too.
        foreach (float x in new[] { -10f, 10 }) draft.Pennant(x, -44, 0, colour, 22);
    }

    public static void Tent(Draft draft, SKColor colour)
    {
        var canvas = draft.Canvas;
        canvas.Haze(4, 1, 42, 14, FineBrush.Ink.At(0.4f));
        canvas.Inked(Shapes.Svg("M-12 -8 V0 Q0 6 12 0 V-8 Z"), Cloth(), 0.7f);
        canvas.Inked(Shapes.Svg("M-4 3 L-1 -6 L2 3 Z"), Palette.LacquerLight, 0.5f);
        // The roof follows the walls and door because its lower edge hangs over them.
        canvas.Inked(Shapes.Svg("M-14 -8 Q-5 -12 0 -20 Q5 -12 14 -8 Q0 -2 -14 -8 Z"), Cloth(), 0.7f);
        canvas.Line("M0 -19 L-5 -6 M0 -19 L5 -6", FineBrush.Ink.At(0.3f), 0.5f);
        canvas.Line("M-13 -7.5 Q0 -2 13 -7.5 M0 -20 V-21", colour, 2);

        static Tint Cloth() => Tint.Across(Area.Around(0, 0, 28, 1), Rgb(0xfbf3dc), Rgb(0xf0e3c2), Rgb(0xb9a47e));
    }

    /// <summary>The far or the near half of a ring of stakes. The near one has a gap.</summary>
    public static void Fence(Draft draft, float across, float deep, float height, bool behind)
    {
        // The step puts stakes about 3 units apart along the flatter front and back: with across
        // 60 it is 0.05 radians, some 63 stakes for the half ring. The width must be positive,
        // since a negative one would step backwards and never reach the end.
        for (float angle = 0; angle < MathF.PI; angle += 3 / across)
        {
            var (sin, cos) = MathF.SinCos(angle);
            // The cosine is near zero at the middle of the near side, so this leaves out the
            // stakes there and opens the gate.
            if (!behind && MathF.Abs(cos) < 0.16f) continue;
            // Sine is not negative over this half turn, so its sign alone decides whether the
            // stakes stand behind or in front of the origin.
            var foot = Draft.At(across * cos, deep * (behind ? sin : -sin));
            // A fast sine varies the stakes by up to a fifth, 6.4 to 9.6 for height 8. It needs no
            // random source, so a fence comes out the same each time.
            SKPoint[] stake = [foot, foot - new SKPoint(0, height * (1 + 0.2f * MathF.Sin(angle * 90)))];
            draft.Canvas.Trace(stake, Palette.LacquerLight, 2.2f);
            draft.Canvas.Trace(stake, Draft.Timber.Lighter(0.3f), 1);
        }
    }

    /// <summary>
    /// Built from the ground up: braced legs, platform, posts, then the roof, which must come last
    /// to cover the heads of the posts.
    /// </summary>
    public static void Lookout(Draft draft, SKColor colour)
    {
        draft.Canvas.Line("M-9 2 L-6 -34 M7 2 L5 -34 M12 -3 L8 -36 M-9 0 L6 -16 L-6 -32 M7 0 L-8 -16 L5 -32 M-8 -16 H6",
            Draft.Timber.Darker(0.3f), 1.5f);
        draft.Block(0, 0, 33, 17, 12, 5, Draft.Timber.Lighter(0.25f));
        draft.Canvas.Line("M-8 -36 V-45 M5 -36 V-45", Draft.Timber.Darker(0.3f), 1.3f);
        draft.Roof(0, 0, 46, 25, 18, 8, colour);
    }

    public static void Catapult(Draft draft, SKColor colour)
    {
        draft.Shade(36, 20);
        draft.Block(0, 0, 3, 32, 14, 3, Draft.Timber.Lighter(0.2f));
        foreach (float x in new[] { -13f, 8 }) draft.Canvas.Inked(Shapes.Circle(x, 2, 4), Draft.Timber);
        draft.Canvas.Line("M-13 -4 L0 -28 L9 -4 M-7 -14 H5 M-20 -52 L11 -15", Draft.Timber.Darker(0.3f), 2.2f);
        // The sling hangs from the arm's high end at (-20, -52) and ends just above the stone; the
        // pulling ropes start at the other end, (11, -15). Move the arm and these points must
        // follow.
        draft.Canvas.Line("M-20 -52 Q-27 -48 -27 -40 M11 -15 L18 0 M11 -15 L22 -2", FineBrush.Ink, 0.6f);
        draft.Canvas.Inked(Shapes.Circle(-27, -38, 3), Draft.Brick);
        draft.Pennant(16, 10, 0, colour, 22);
    }

    /// <summary>Round bins of grain inside a fence.</summary>
    public static void Granary(Draft draft, SKColor colour)
    {
        draft.Shade(100, 60);
        Fence(draft, 58, 40, 7, behind: true);
        draft.Pennant(44, 24, 0, colour, 36);
        // Bins at positive depth come first, so the front row overlaps the back one.
        foreach (var (x, depth) in new[] { (-26f, 18f), (2, 22), (28, 14), (-32, -10), (-4, -6), (26, -14) })
        {
            draft.Canvas.Placed(Draft.At(x, depth), 1, () =>
            {
                draft.Canvas.Inked(Shapes.Svg("M-10 -14 L-9 0 Q0 5 9 0 L10 -14 Z"),
                    Tint.Across(Area.Around(0, 0, 20, 1), Rgb(0xe6cf9a), Rgb(0x9c7a48)));
                // The straw lid is 26 wide over a bin 20 wide, so it must follow the bin to show
                // its eaves.
                draft.Canvas.Inked(Shapes.Svg("M-13 -13 L0 -26 L13 -13 Q0 -7 -13 -13 Z"),
                    Tint.Across(Area.Around(0, 0, 26, 1), Draft.Thatch.Lighter(0.3f), Draft.Thatch.Darker(0.3f)));
            });
        }
        Fence(draft, 58, 40, 7, behind: false);
    }

    /// <summary>Spearmen in ranks.</summary>
    public static void Host(Draft draft, SKColor colour)
    {
        draft.Shade(60, 36);
        foreach (float x in new[] { -22f, 18 }) draft.Pennant(x, 22, 0, colour, 32);
        // Four ranks of eight, the farthest first. The remainder picks the file and the whole
        // quotient the rank: man 9 stands in file 1 of rank 1, at x -18.5 and depth 5.
        for (int man = 0; man < 32; man++)
        {
            var foot = Draft.At(man % 8 * 7.5f - 26, 16 - man / 8 * 11);
            var (x, y) = (foot.X, foot.Y);
            draft.Canvas.Line(x + 2.6f, y, x + 3.4f, y - 17, FineBrush.Ink, 0.6f);
            draft.Face(colour, new(x - 2.4f, y), new(x - 1.6f, y - 6.5f), new(x + 1.6f, y - 6.5f), new(x + 2.4f, y));
            // The dark disc is larger and sits 0.9 higher than the face drawn over it, so a rim of
            // it remains as hair or cap.
            draft.Canvas.Disc(x, y - 8.6f, 1.9f, FineBrush.Ink);
            draft.Canvas.Disc(x, y - 7.7f, 1.3f, Rgb(0xf0cfa4));
        }
    }
}
