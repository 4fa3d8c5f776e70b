/*
 * Builds the soft headgear from lathes, curved plates and sweeps, with positions measured from the
 * middle of the head. Bands and rims are given slightly larger radii than the cloth they lie on,
 * and they cover its lower edge, so cloth and band must be resized together. Wave and shift
 * receive a height that runs from 0 at the first point of a profile to 1 at the last, which lets
 * cloth flutter below and sit still above, or lean more the higher it goes.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Hoods, caps and veils of soft cloth.</summary>
partial class HeadDress
{
    /// <summary>Caps match the trimming of the robe, unless that is nearly white.</summary>
    Paint CapCloth => Outfit.Light(Spec.TrimColour) ? Outfit.PlainRobe : Outfit.Trim with { Gloss = 0, Shade = 0.22, Outline = 1 };

    /// <summary>A cloth over a high knot, falling on the neck.</summary>
    void Hood()
    {
        Add(Outfit.Plume with { Pattern = Pattern.Clouds }, Shapes.Lathe(
            [(0.375, -0.02), (0.385, 0.08), (0.36, 0.20), (0.27, 0.315), (0.12, 0.375), (0, 0.385)], 20,
            depth: 0.98, open: true, tilesAround: 3, tilesUp: 2)
                .At(0, 0.09, -0.03));
        // Moved by the same offset as the cloth and 0.013 wider at its foot, so it hugs the edge.
        Add(Outfit.Trim with { Outline = 1 },
            Shapes.Lathe([(0.388, -0.03), (0.40, 0), (0.402, 0.07), (0.39, 0.09)], 20, depth: 0.985, open: true).At(0, 0.09, -0.03));
        Add(Outfit.Jade, Shapes.Box(0, 0.125, 0.385, 0.10, 0.115, 0.045));
        Add(Outfit.Plume, Shapes.Sweep(
            [(0, 0.30, 0.20, 0.10, 0.06), (0, 0.46, 0.07, 0.13, 0.09), (0, 0.46, -0.12, 0.11, 0.09), (0, 0.33, -0.28, 0.06, 0.05)],
            8, 2, Vector3.UnitX));
        // The neck cloth spans 2.1 to 4.18 radians, centred on the back. It ripples by 0.03 at its
        // lower end and not at all under the hood, where it must meet the cloth.
        Add(Outfit.Plume, Shapes.Plate(
            [(0.40, -0.625), (0.385, -0.365), (0.378, -0.085), (0.372, 0.135)], 2.1, 4.18, 0.03, 8, depth: 0.98,
            wave: (angle, height) => 1 + 0.03 * (1 - height) * Math.Cos(10 * angle)));
    }

    /// <summary>The hood of a traveller's cloak; it hides half the face in its shade.</summary>
    void Cowl()
    {
        // Starting and ending 0.62 from straight ahead leaves an opening of 1.24 radians, about 71
        // degrees, for the face.
        Add(Outfit.Plume with { Crease = 70 }, Shapes.Plate(
            [(0.50, -0.46), (0.43, -0.36), (0.42, -0.10), (0.425, 0.12), (0.39, 0.30), (0.27, 0.43), (0.10, 0.49), (0.01, 0.50)],
            0.62, Math.Tau - 0.62, 0.05, 20,
            wave: (angle, height) => 1 + 0.04 * (1 - height) * Math.Cos(9 * angle), shift: (_, height) => Point(0, 0, 0.05 * height)));
        // A thick rim that runs up one side, over the brow and down the other, in front of the cut
        // edges of the plate.
        Add(Outfit.Plume, Shapes.Sweep(
            [(-0.27, -0.40, 0.40, 0.05, 0.05), (-0.29, -0.05, 0.42, 0.045, 0.05), (-0.20, 0.28, 0.42, 0.05, 0.055),
                (0, 0.40, 0.37, 0.055, 0.06),
             (0.20, 0.28, 0.42, 0.05, 0.055), (0.29, -0.05, 0.42, 0.045, 0.05), (0.27, -0.40, 0.40, 0.05, 0.05)],
            7, 3));
    }

    /// <summary>Thin silk, held by a golden band, open before the face.</summary>
    void Veil()
    {
        // The opening is wider than the cowl's: 0.98 to either side, about 112 degrees in all. The
        // silk is drawn back by up to 0.06 towards the top.
        Add(new(Spec.TrimColour.Mix(SKColors.White, 0.72f)) { Shade = 0.14, Pattern = Pattern.Folds, Gloss = -1, Crease = 62 },
            Shapes.Plate(
            [(0.52, -0.95), (0.46, -0.50), (0.40, 0), (0.375, 0.24), (0.29, 0.47), (0.17, 0.58), (0.02, 0.61)],
            0.98, Math.Tau - 0.98, 0.015, 20, tilesAround: 4,
            wave: (angle, height) => 1 + 0.05 * (1 - height) * Math.Cos(12 * angle), shift: (_, height) => Point(0, 0, -0.06 * height)));
        // At height 0.20 the veil has a radius of about 0.379, so the band at 0.385 lies just
        // outside it.
        Add(Outfit.Metal, Band(0.175, 0.225, 0.385, 0));
        Add(Outfit.Ruby, Shapes.Ball(0, 0.20, 0.39, 0.035, 0.04, 0.02));
    }

    /// <summary>The pleated cap of a counsellor, wider at the top and leaning back.</summary>
    void TallCap()
    {
        // The lean grows with the square of the height: 0.0325 back at the middle and 0.13 at the
        // top. The foot therefore stays put on the head, under the band.
        Add(CapCloth with { Pattern = Pattern.Folds, Crease = 62 }, Shapes.Lathe(
            [(0.358, -0.03), (0.352, 0.05), (0.318, 0.15), (0.312, 0.34), (0.335, 0.50), (0.27, 0.535)], 22, depth: 0.96, tilesAround: 5,
            shift: (_, height) => Point(0, 0, -0.13 * height * height)).At(0, 0.18, 0));
        Add(Outfit.Trim with { Outline = 1 }, Band(0.125, 0.225, 0.377, 0));
        Add(Outfit.Jade, Shapes.Box(0, 0.175, 0.372, 0.09, 0.105, 0.04));
        Tails(CapCloth, 0.16, 0.60, 0.055);
    }

    /// <summary>A scholar's soft cap with four corners and two tails.</summary>
    void ScholarCap()
    {
        // The square value of 0.72 gives the cap its four corners. The band below repeats it along
        // with the depth; without that it would cut through the corners or stand off from them.
        Add(CapCloth with { Crease = 40 }, Shapes.Lathe(
            [(0.372, 0.10), (0.375, 0.20), (0.35, 0.44), (0.30, 0.50)],
            24, depth: 0.94, square: 0.72, shift: (_, height) => Point(0, 0.05 * height, -0.08 * height)));
        Add(Outfit.Gauze with { Gloss = 0 }, Shapes.Lathe([(0.388, 0.09), (0.392, 0.165)], 24, depth: 0.94, square: 0.72, open: true));
        Tails(CapCloth, 0.14, 0.50, 0.05);
    }

    /// <summary>A soldier's kerchief: low over the brow, rising to a soft peak at the back, tied behind.</summary>
    void PeakCap()
    {
        const double rim = 0.72; // where the sides end and the lid begins
        // The tilt falls by up to 0.17 in front and rises as much at the back. Its weight climbs
        // from 0 at the foot to 1 at the rim, then returns to 0 at the middle of the lid, where
        // the angles meet in one point and must agree. At the back of the rim the cloth is lifted
        // by 0.041 + 0.17, about 0.21.
        Add(Outfit.Plume with { Crease = 55 }, Shapes.Lathe(
            [(0.372, 0.10), (0.38, 0.20), (0.365, 0.33), (0.31, 0.42), (0.22, 0.45)],
            22, depth: 0.98, square: 0.86, shift: (angle, height) => Point(
                0,
                0.08 * height * height - 0.17 * Math.Cos(angle) * (height < rim ? height * height / rim / rim : (1 - height) / (1 - rim)),
                -0.05 * height)));
        Add(Outfit.Trim with { Outline = 1 }, Band(0.10, 0.20, 0.388, 0));
        Add(Outfit.Metal, Shapes.Ball(0, 0.15, 0.385, 0.05, 0.05, 0.03));
        Add(Outfit.Plume, Shapes.Ball(-0.09, 0.17, -0.41, 0.09, 0.06, 0.05, 10), Shapes.Ball(0.09, 0.17, -0.41, 0.09, 0.06, 0.05, 10));
        Tails(Outfit.Plume, 0.16, 0.46, 0.06);
    }

    void RoundCap()
    {
        Add(Outfit.Plume,
            Shapes.Lathe([(0.372, -0.02), (0.38, 0.07), (0.35, 0.20), (0.24, 0.31), (0.10, 0.35)], 18, depth: 0.98).At(0, 0.10, -0.02));
        // The crown's edge lies at -0.02 + 0.10 = 0.08, and this band, from 0.07 to 0.19, hides
        // it.
        Add(Outfit.Trim with { Outline = 1 },
            Shapes.Lathe([(0.385, 0.07), (0.392, 0.10), (0.392, 0.17), (0.38, 0.19)], 18, depth: 0.98, open: true).At(0, 0, -0.015));
        Add(Outfit.Plume, Shapes.Ball(0, 0.46, -0.06, 0.10, 0.09, 0.10));
    }

    /// <summary>Cloth wound three times round the head and knotted at the side.</summary>
    void Turban()
    {
        // The ball fills the inside, so that no gap shows between the three coils.
        Add(Outfit.Plume, Shapes.Ball(0, 0.20, -0.02, 0.34, 0.24, 0.33, 16));
        // The coils shrink as they climb and tilt to alternate sides, which makes them look wound
        // rather than stacked.
        foreach (var (y, radius, tilt) in ((double, double, double)[])[(0.15, 0.345, 9), (0.235, 0.325, -10), (0.32, 0.26, 6)])
            Add(Outfit.Plume with { Crease = 70 },
                Shapes.Hoop(angle => Vector3.Transform(Point(Math.Sin(angle) * radius, 0, Math.Cos(angle) * radius), Turn(0, 0, tilt)),
                    0.062, 0.075, steps: 18,
                    sides: 8)
                .At(0, y, -0.015));
        Add(Outfit.Plume, Shapes.Ball(0.33, 0.22, 0.12, 0.075, 0.07, 0.07, 10));
        // Both ends leave the knot at one point and spread as they fall: at the bottom they hang
        // at x 0.40 and 0.50.
        foreach (int end in BothSides)
            AddLoose(Outfit.Plume, Shapes.Sweep(
                [(0.36, 0.20, 0.10, 0.03, 0.014), (0.43 + end * 0.03, 0.06, 0.08 + end * 0.05, 0.05, 0.014),
                 (0.45 + end * 0.05, -0.13, 0.05 + end * 0.07, 0.055, 0.014)], 4, 2));
    }
}
