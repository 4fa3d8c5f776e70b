/*
 * Paints two pointers from layered strokes and fills. Finger draws its hand upright round the
 * origin and lets the canvas turn it; Halo is made of rings about one centre.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Pictures;

/// <summary>What the tutorial points with.</summary>
static class Pointers
{
    /// <summary>A hand out of a red sleeve. Its fingertip lies near the upper right corner.</summary>
    public static SKImage Finger() => Painting.Of(144, 144, canvas =>
    {
        // The middle becomes the origin before the turn, so the hand turns about it: the fingertip
        // at 0, -76 lands near 126, 18.
        canvas.Translate(72, 72);
        canvas.RotateDegrees(45);
        using var hand = Shapes.Svg(
            "M-9 -66 Q-9 -76 0 -76 Q9 -76 9 -66 V-28 Q24 -36 25 -21 Q39 -27 39 -12 Q52 -16 52 -1 V14 Q52 32 40 44 H-2 "
            + "Q-16 32 -31 2 Q-35 -8 -26 -11 Q-17 -13 -9 2 Z");
        using var sleeve = Shapes.Svg("M-7 40 H45 L48 58 Q19 68 -10 58 Z");
        canvas.Shadow(hand, 3, 4, .5f);
        canvas.Fill(hand, Colours.Rgb(0xf9dfc2));
        canvas.Line("M46 2 V14 Q46 29 36 39 H4", Colours.Rgb(0xe6b78f), 8);
        canvas.Line("M9 -28 V-12 M25 -21 V-7 M39 -12 V0 M-9 2 V10 M-4 -62 Q0 -59 4 -62", Colours.Rgb(0xa8704a), 2.5f);
        canvas.Line(hand, Palette.Outline, 3.5f);
        // Painted after the hand, so that it covers the wrist.
        canvas.Fill(sleeve, Palette.Vermilion);
        canvas.Line("M-6 45 H44", Palette.BrightGold, 5);
        canvas.Line(sleeve, Palette.Outline, 3.5f);
    });

    public static SKImage Halo() => Painting.Of(160, 160, canvas =>
    {
        // Six faint rings, from 26 down to 6 wide, lie over each other, so the glow is strongest
        // at the radius of 64 and fades to both sides.
        for (int width = 26; width > 4; width -= 4) canvas.Ring(80, 80, 64, Palette.Glow.At(.07f), width);
        canvas.Ring(80, 80, 64, Palette.Selected, 4);
        canvas.Ring(80, 80, 72, Palette.Selected.At(.5f), 1.5f);
    });
}
