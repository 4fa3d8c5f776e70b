/*
 * Draws boats and a lotus patch around the origin, with y growing downwards. The caller places and
 * scales them through the canvas, as Strongholds.Ford does with Junk. A boat starts with Wake,
 * then adds what stands on deck, then Hull, which hides the feet of masts and roofs. Keep that
 * order when adding a part.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Boats, with the middle of their waterline at the origin.</summary>
static class Ships
{
    public static void Junk(Draft draft, SKColor sail)
    {
        Wake(draft.Canvas, 34);
        Sail(draft.Canvas, new(-13, -5), 0.68f, sail);
        Sail(draft.Canvas, new(5, -5), 1, sail);
        Hull(draft.Canvas, 1);
    }

    /// <summary>A floating fortress with a tower, shields and oars.</summary>
    public static void Warship(Draft draft, SKColor colour)
    {
        var canvas = draft.Canvas;
        Wake(canvas, 56);
        Sail(canvas, new(-24, -8), 1.25f, Draft.Plaster.Mix(colour, 0.25f));
        draft.Hall(10, 4, 7, 27, Draft.Slate, 2);
        draft.Pennant(38, 0, 14, colour);
        Hull(canvas, 1.65f);
        // Steps of 6.5 hit 26 exactly, so nine oars and shields stand evenly from end to end. They
        // follow the hull, or it would cover them.
        for (float x = -26; x <= 26; x += 6.5f)
        {
            canvas.Line(x, -2, x + 5, 7, Palette.LacquerDeep, 0.8f);
            canvas.Inked(Shapes.Circle(x, -8, 2.6f), colour, 0.6f);
        }
    }

    public static void Skiff(Draft draft)
    {
        Wake(draft.Canvas, 20);
        draft.Canvas.Inked(Shapes.Svg("M-4 -2 C-4 -11 10 -11 10 -2 Z"), Draft.Thatch, 0.6f);
        draft.Canvas.Line("M-10 -3 V-9 M-13 -10 L-10 -12 L-7 -10 Z M-5 -16 L-17 5", FineBrush.Ink, 1.1f);
        Hull(draft.Canvas, 0.55f);
    }

    public static void Lotus(Draft draft, Random chance)
    {
        // Leaves run from y -17 down to 16, so nearer ones overlap farther ones. The spread
        // narrows from 46 in the middle to 18.8 at the top, which rounds the patch.
        for (int leaf = 0; leaf < 34; leaf++)
        {
            float y = leaf - 17, x = chance.Spread(46 - MathF.Abs(y) * 1.6f), size = chance.Between(7, 12);
            draft.Canvas.Inked(Shapes.Oval(Area.Around(x, y, size, size * 0.5f)),
                Rgb(0x3f8458).Mix(Rgb(0x8fbf74), chance.NextSingle()), 0.35f);
            if (leaf % 5 == 0)
                draft.Canvas.Placed(new(x, y - 3), 1, () =>
                    draft.Canvas.Inked(Shapes.Svg("M0 0 Q-4 -1 -4 -5 L-1.5 -3 L0 -6.5 L1.5 -3 L4 -5 Q4 -1 0 0 Z"), Rgb(0xf5a9b4), 0.3f));
        }
    }

    static void Hull(SKCanvas canvas, float size) => canvas.Placed(default, size, () =>
    {
        // The ink is divided by the size that enlarges the canvas, so big and small hulls get the
        // same 0.8 outline.
        canvas.Inked(Shapes.Svg("M-30 -10 Q-18 -4 0 -4.5 Q16 -4.5 27 -12 L22 -1 Q0 4 -21 0 Z"),
            Tint.Down(new SKRect(0, -9, 0, 2), Draft.Timber.Lighter(0.25f), Draft.Timber.Darker(0.45f)), 0.8f / size);
        canvas.Line("M-26 -7 Q0 1 24.5 -8", Draft.Red, 1);
    });

    static void Sail(SKCanvas canvas, SKPoint foot, float size, SKColor colour) => canvas.Placed(foot, size, () =>
    {
        canvas.Line(0, 2, 0, -42, Palette.LacquerLight, 1.2f);
        canvas.Inked(Shapes.Svg("M-7 -35 L8 -40 Q15 -22 13 -5 L-9 -4 Q-6 -20 -7 -35 Z"),
            Tint.Across(Area.Around(2, 0, 24, 1), colour.Darker(0.18f), colour.Lighter(0.3f)), 0.7f);
        canvas.Line("M-7 -29 L10 -33 M-7 -23 L12 -26 M-7 -17 L13 -19 M-8 -10 L13 -12", Draft.Timber.At(0.8f), 0.6f);
    });

    static void Wake(SKCanvas canvas, float half)
    {
        canvas.Haze(0, 4, 2.2f * half, 16, Rgb(0x16343c).At(0.4f));
        // With half 34 the first ripple spans -34 to 34 and the third -18 to 46: they trail to the
        // right as they fade.
        for (int i = 0; i < 3; i++)
            canvas.Stroke(Curve.Through([new(-half + 8 * i, 2 + 3 * i), new(0, 4 + 3.5f * i), new(half + 6 * i, 2 + 3 * i)], 5),
                Palette.Cream.At(0.6f - 0.15f * i), 1.1f);
    }
}
