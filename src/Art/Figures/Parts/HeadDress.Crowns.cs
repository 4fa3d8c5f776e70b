/*
 * Forms crowns from metal shapes laid round the hair, with gems, pearls, plumes or flames on top.
 * Build adds the hair first, a plain knot for Crown and PheasantCrown and a tower of coils for
 * PhoenixCrown, and the numbers here are fitted to that hair. Fixed parts go through Add and
 * hanging ones through AddLoose. In these coordinates x runs to the side, y up and z forward to
 * the brow, so a part mirrored over both sides only changes the sign of x.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Crowns; they leave the hair free.</summary>
partial class HeadDress
{
    /// <summary>A golden cap over the topknot, held by a jade pin.</summary>
    void Crown()
    {
        // The knot's ball reaches up to 0.46 + 0.115 = 0.575 and this rim ends at 0.385 + 0.135 =
        // 0.52, so a little hair shows above the gold.
        Add(Outfit.Metal,
            Shapes.Lathe([(0.155, -0.03), (0.14, 0.02), (0.15, 0.12), (0.165, 0.135)], 12, depth: 0.9, open: true).At(0, 0.385, -0.05),
            Shapes.Lathe([(0.13, -0.02), (0.12, 0.10)], 12, depth: 0.9).At(0, 0.385, -0.05));
        Add(Outfit.Metal, Shapes.Blade([(0.42, -0.01, 0.11, 0.015), (0.52, 0.02, 0.12, 0.02), (0.61, 0.05, 0.085, 0.004)]));
        Pin(0.26, 0.45, -0.05, Outfit.Jade);
        Add(Outfit.Trim with { Outline = 0.5 }, Band(0.165, 0.225, 0.37, 0.02));
    }

    /// <summary>A bird with spread tail over the brow and strings of pearls at the temples.</summary>
    void PhoenixCrown()
    {
        Add(Outfit.Metal, Shapes.Plate([(0.368, 0.16), (0.37, 0.20), (0.345, 0.255)], -1.35, 1.35, 0.02, 12));
        for (int feather = -3; feather <= 3; feather++)
        {
            // The tail is longest in the middle, 0.36, and loses 0.035 a step, down to 0.255 for
            // the outermost feathers.
            double length = 0.36 - 0.035 * Math.Abs(feather);
            // The order matters: the quarter turn brings the flat of the blade to the front, then
            // the feather leans back and fans out by up to 57 degrees, and only then moves to the
            // brow. Moved first, it would swing round the middle of the head.
            var place = Turn(0, 90) * Turn(-14, 0, -feather * 19) * Move(0, 0.27, 0.25);
            Add(Outfit.Metal,
                Shapes.Blade([(0, -0.018, 0.018, 0.012), (length * 0.7, -0.042, 0.042, 0.014), (length, -0.004, 0.004, 0.003)]).By(place));
            Add(Outfit.Ruby with { Outline = 0.5 }, Shapes.Ball(0, length * 0.68, 0, 0.022, 0.036, 0.024, 6).By(place));
        }
        Add(Outfit.Metal, Shapes.Sweep(
            [(0, 0.24, 0.33, 0.05, 0.04), (0, 0.32, 0.37, 0.035, 0.035), (0, 0.385, 0.355, 0.035, 0.035), (0, 0.40, 0.42, 0.004, 0.004)],
            7, 3, Vector3.UnitX));
        // Five beads a side run from 0.14 down to -0.10. The step of 0.06 is just more than a
        // bead's height of 0.056, so they do not touch.
        foreach (int side in BothSides)
            for (int pearl = 0; pearl < 5; pearl++)
                AddLoose((pearl == 4 ? Outfit.Ruby : new(Palette.Silk)) with { Outline = 0.5 },
                    Shapes.Ball(side * 0.385, 0.14 - 0.06 * pearl, 0.09, 0.022, 0.028, 0.022, 6));
    }

    /// <summary>Golden prongs round the topknot and two pheasant plumes as long as an arm.</summary>
    void PheasantCrown()
    {
        Add(Outfit.Metal, Band(0.155, 0.22, 0.376, 0.008));
        Add(Outfit.Metal, Shapes.Blade([(0.11, 0.365, 0.375, 0.004), (0.19, 0.36, 0.40, 0.06), (0.29, 0.345, 0.375, 0.004)], 0.6));
        Add(Outfit.Ruby, Shapes.Ball(0, 0.19, 0.395, 0.028, 0.036, 0.02));
        Add(Outfit.Metal, Shapes.Lathe([(0.175, -0.03), (0.16, 0.02), (0.17, 0.06)], 14, depth: 0.95, open: true).At(0, 0.355, -0.04));
        for (int prong = -2; prong <= 2; prong++)
        {
            // Zero is even too, so the middle prong must be tested first. The remainder of -1 is
            // -1, not 1, but the test against 0 still gives both odd prongs 0.15.
            double height = prong == 0 ? 0.33 : prong % 2 == 0 ? 0.22 : 0.15;
            // Pushed out to the ring's radius before the turn, the prongs spread from -60 to 60
            // degrees along its front; the last move brings them to the ring's own centre.
            Add(Outfit.Metal, Shapes.Blade(
                [(-0.03, -0.015, 0.015, 0.05), (height * 0.45, -0.005, 0.03, 0.045), (height * 0.62, -0.01, 0.02, 0.05),
                    (height, 0.02, 0.03, 0.004)])
                .At(0, 0, 0.158).Turned(0, prong * 30).At(0, 0.39, -0.04));
        }
        foreach (int side in BothSides)
        {
            AddLoose(new(Rgb(0xd8913f)) { Shade = 0.25, Pattern = Pattern.Bars, Outline = 0.9 }, Shapes.Sweep(
            [
                (side * 0.13, 0.36, 0.02, 0.022, 0.018), (side * 0.21, 0.72, -0.03, 0.045, 0.012), (side * 0.38, 1.04, -0.24, 0.052, 0.012),
                (side * 0.62, 1.17, -0.60, 0.045, 0.012), (side * 0.86, 1.04, -0.96, 0.03, 0.01), (side * 1.0, 0.78, -1.18, 0.003, 0.003),
            ], 5, 5, Point(-0.3 * side, 0.3, 1), 2.4));
            Add(Outfit.Ruby, Shapes.Ball(side * 0.13, 0.37, 0.02, 0.05));
        }
    }

    /// <summary>Tongues of flame that lick back from the brow, cut from dyed leather.</summary>
    void FlameCrown()
    {
        Add(Outfit.Metal, Band(0.13, 0.215, 0.38, 0));
        // Two layers make a tongue: the dyed one, and a yellow one at 0.62 of its size, set 0.02
        // forward so that it shows in front. The middle tongue is 0.62 tall, its yellow core about
        // 0.38.
        foreach (var (turn, height) in ((double, double)[])[(0, 0.62), (-34, 0.46), (34, 0.50), (-68, 0.34), (68, 0.30)])
            foreach (var (size, forward, colour) in ((double, double, SKColor)[])[(1, 0, Outfit.Plume.Colour), (0.62, 0.02, Rgb(0xf6c04a))])
            {
                double tall = height * size, wide = 0.13 * size;
                Add(new(colour) { Shade = 0.15, Gloss = -1, Crease = 60, Outline = size }, Shapes.Sweep(
                [
                    (0, 0, 0, 0.6 * wide, 0.03), (-0.03 * size, 0.28 * tall, 0, wide, 0.035),
                    (0.05 * size, 0.62 * tall, -0.07, 0.6 * wide, 0.028),
                    (-0.02 * size, 0.86 * tall, -0.16, 0.25 * wide, 0.015), (0.03 * size, tall, -0.24, 0.002, 0.002),
                ], 8, 4).At(0, 0.16, 0.345 + forward).Turned(0, turn));
            }
        Add(Outfit.Ruby, Shapes.Ball(0, 0.17, 0.40, 0.04, 0.045, 0.02));
    }
}
