/*
 * Assembles helmets in layers. Build calls Bowl first for the styles with an iron bowl and then
 * adds one or two toppings, whose coordinates are absolute and fitted to that bowl; none of them
 * asks where it ends. BeastHead is complete in itself and is used without Bowl, and Tuft takes its
 * height from the caller because a straw hat wears it too. Angles round the head start at the
 * face, so a range about 0 covers the front and one about pi the neck.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Helmets: a bowl with a neck guard, and what sits on it.</summary>
partial class HeadDress
{
    /// <summary>
    /// The tip reaches 0.08 + 0.47 = 0.55. Tufts, spikes and tails start a little below that and
    /// sink into the metal, so a lower or narrower bowl would leave them floating.
    /// </summary>
    void Bowl()
    {
        Add(Outfit.Helmet, Shapes.Lathe(
            [(0.385, 0), (0.392, 0.06), (0.375, 0.16), (0.30, 0.29), (0.16, 0.385), (0.05, 0.42), (0.04, 0.47)], 20).At(0, 0.08, -0.01));
        // Same centre and same 20 sides as the bowl, but 0.02 wider at the rim, so the trim
        // follows its facets and lies outside it.
        Add(Outfit.Trim with { Outline = 1 },
            Shapes.Lathe([(0.40, -0.02), (0.412, 0), (0.412, 0.055), (0.395, 0.07)], 20, open: true).At(0, 0.08, -0.01));
        Add(Outfit.Trim, Shapes.Blade([(0.06, 0.37, 0.415, 0.05), (0.20, 0.36, 0.43, 0.07), (0.33, 0.30, 0.36, 0.006)]));
        // From about 87 to 273 degrees, the guard goes round the back and leaves the face open.
        // Its upper edge at 0.085 just overlaps the bowl's foot at 0.08.
        Add(Outfit.Helmet with { Pattern = Pattern.Lamellae, Gloss = 0.2 },
            Shapes.Plate([(0.45, -0.32), (0.425, -0.16), (0.395, 0.085)], 1.52, 4.76, 0.035, 12, depth: 0.97, tilesAround: 6, tilesUp: 6));
    }

    /// <summary>A tuft of dyed hair on the top of a helmet or hat.</summary>
    void Tuft(double y, double size)
    {
        // The foot stays at y while size scales the rise, the fall and the thickness. With y =
        // 0.54 and size 1 the hair climbs to 0.64 and ends at 0.29, well behind the bowl.
        AddLoose(Outfit.Plume with { Pattern = Pattern.Hair }, Shapes.Sweep(
        [
            (0, y, -0.01, 0.025 * size, 0.025 * size), (0, y + 0.10 * size, -0.05 * size, 0.065 * size, 0.065 * size),
            (0, y + 0.07 * size, -0.20 * size, 0.085 * size, 0.08 * size), (0, y - 0.10 * size, -0.30 * size, 0.06 * size, 0.055 * size),
            (0, y - 0.25 * size, -0.32 * size, 0.006, 0.006),
        ], 8, 2, Vector3.UnitX));
        // Hides the root of the hair; this ball does not grow with size.
        Add(Outfit.Trim, Shapes.Ball(0, y + 0.01, -0.01, 0.045));
    }

    /// <summary>
    /// The three feathers on a side turn outward by 22, 39 and 56 degrees and shrink from 0.38 to
    /// 0.32 and 0.26. They are turned about their own root before they move to the temple, and the
    /// sign of side mirrors the turn as well as the place.
    /// </summary>
    void Wings()
    {
        foreach (int side in BothSides)
            for (int feather = 0; feather < 3; feather++)
                Add(Outfit.Metal,
                    Shapes.Blade([(-0.02, -0.05, 0.05, 0.025), (0.15, -0.085, 0.06, 0.03), (0.38 - feather * 0.06, -0.085, -0.04, 0.004)])
                    .Turned(0, 0, -side * (22 + feather * 17)).At(side * 0.385, 0.13 - feather * 0.035, -0.02 - feather * 0.02));
    }

    /// <summary>Two dark horns that rise from the brow like a dragon's.</summary>
    void Horns()
    {
        foreach (int side in BothSides)
        {
            Add(Outfit.Metal, Shapes.Lathe([(0.085, -0.03), (0.07, 0.05)], 10).Turned(12, 0, -side * 34).At(side * 0.235, 0.355, 0.10));
            Add(Outfit.Dark with { Colour = Rgb(0x3a2c2c) }, Shapes.Sweep(
                [(side * 0.22, 0.34, 0.09, 0.06, 0.06), (side * 0.34, 0.50, 0.14, 0.056, 0.056), (side * 0.37, 0.70, 0.09, 0.042, 0.042),
                 (side * 0.30, 0.92, -0.06, 0.004, 0.004)], 9, 3));
            // This ring sits close to the horn's third point and is wider than the horn there,
            // 0.053 against 0.042. If the horn's path changes, the ring must follow.
            Add(Outfit.Metal, Shapes.Ball(side * 0.372, 0.68, 0.10, 0.053, 0.028, 0.053, 10));
        }
        // Reaches from 0.475 to 0.585 and so covers the bowl's tip.
        Add(Outfit.Trim, Shapes.Ball(0, 0.53, -0.01, 0.055));
    }

    /// <summary>A tall point with a ring of dyed hair at its foot.</summary>
    void Spike()
    {
        Add(Outfit.Metal, Shapes.Lathe([(0.10, 0.44), (0.055, 0.52), (0.035, 0.62), (0.05, 0.66), (0.035, 0.70), (0.02, 0.88), (0, 1.00)],
            10).At(0, 0, -0.01));
        // The wave makes nine tufts, 10 percent in and out at the foot and none at the top. Nine
        // must stay a whole number, or the ring would not close where the angle starts again.
        Add(Outfit.Plume with { Pattern = Pattern.Hair },
            Shapes.Lathe([(0.20, 0.37), (0.205, 0.41), (0.13, 0.50), (0.05, 0.53)], 16,
                wave: (angle, height) => 1 + 0.10 * (1 - height) * Math.Cos(9 * angle))
                .At(0, 0, -0.01));
    }

    /// <summary>A stiff brush of hair from the brow to the neck.</summary>
    void Comb()
    {
        // The hair's underside follows the metal ridge added next, which hides where it meets the
        // bowl; the two paths should be changed together.
        Add(Outfit.Plume with { Pattern = Pattern.Hair, Crease = 60 }, Shapes.Sweep(
            [(0, 0.36, 0.33, 0.045, 0.02), (0, 0.52, 0.26, 0.05, 0.10), (0, 0.62, 0.05, 0.05, 0.13),
                (0, 0.56, -0.20, 0.05, 0.13), (0, 0.34, -0.40, 0.05, 0.11),
             (0, 0.10, -0.46, 0.03, 0.03)],
            8, 3, Vector3.UnitX, 3));
        Add(Outfit.Metal, Shapes.Sweep(
            [(0, 0.30, 0.35, 0.03, 0.03), (0, 0.46, 0.18, 0.035, 0.03), (0, 0.50, -0.02, 0.035, 0.03), (0, 0.42, -0.24, 0.035, 0.03),
             (0, 0.18, -0.39, 0.03, 0.03)], 6, 3, Vector3.UnitX));
    }

    /// <summary>A long spike with a horse's tail that falls to the shoulders.</summary>
    void HorseTail()
    {
        // The rod starts inside the bowl at 0.46, and the blade starts at 0.84, below the rod's
        // end at 0.88, so neither joint shows a gap.
        Add(Outfit.Metal, Shapes.Rod(Point(0, 0.46, -0.01), Point(0, 0.88, -0.01), 0.032, 0.018),
            Shapes.Blade([(0.84, -0.03, 0.03, 0.02), (0.92, -0.05, 0.05, 0.02), (1.06, 0, 0, 0.003)]).At(0, 0, -0.01));
        AddLoose(Outfit.Plume with { Pattern = Pattern.Hair }, Shapes.Sweep(
            [(0, 0.78, -0.01, 0.04, 0.04), (0, 0.74, -0.10, 0.12, 0.10), (0, 0.56, -0.34, 0.15, 0.10), (0, 0.22, -0.52, 0.13, 0.09),
             (0, -0.18, -0.54, 0.005, 0.005)],
            9, 3, Vector3.UnitX, 2));
    }

    /// <summary>An iron face with slits for the eyes.</summary>
    void IronMask()
    {
        // The shift is the same for the whole plate: it moves the mask 0.02 forward without
        // changing its curve.
        Add(Outfit.Helmet with { Crease = 60 },
            Shapes.Plate([(0.20, -0.37), (0.31, -0.28), (0.362, -0.14), (0.368, 0.10)], -1.25, 1.25, 0.02,
                14, depth: 1.0, shift: (_, _) => Point(0, 0, 0.02)));
        foreach (int side in BothSides)
        {
            // The eye slits are dark shapes that stand out a little from the plate, not holes in
            // it. Turning at the origin slants them in place; turned after the move, they would
            // slide round the head.
            Add(Outfit.Dark with { Vital = true },
                Shapes.Ball(0, 0, 0, 0.075, 0.022, 0.02, 10).Turned(0, side * 20, -side * 10).At(side * 0.135, -0.02, 0.355));
            // The outer breathing slit lies 0.02 further back to follow the curve of the plate.
            for (int slit = 0; slit < 2; slit++) Add(Outfit.Dark with { Outline = 0 },
                Shapes.Ball(side * (0.035 + 0.06 * slit), -0.23, 0.335 - 0.02 * slit, 0.012, 0.05, 0.02, 6));
        }
        Add(Outfit.Helmet, Shapes.Blade([(-0.16, 0.36, 0.41, 0.035), (-0.10, 0.35, 0.43, 0.045), (0.06, 0.35, 0.385, 0.02)]));
    }

    /// <summary>A beast's upper jaw over the brow; its mane falls on the neck.</summary>
    void BeastHead(Paint hide, Paint mane)
    {
        Add(hide, Shapes.Lathe([(0.39, 0.06), (0.40, 0.16), (0.37, 0.30), (0.27, 0.42), (0.12, 0.47), (0, 0.475)],
            18, open: true, tilesAround: 2, tilesUp: 1.5));
        Add(hide, Shapes.Ball(0, 0.235, 0.36, 0.205, 0.105, 0.20, 14, 0.85));
        Add(Outfit.Dark, Shapes.Ball(0, 0.285, 0.545, 0.065, 0.045, 0.035));
        foreach (int side in BothSides)
        {
            Add(Outfit.Ivory, Shapes.Sweep([(side * 0.135, 0.17, 0.47, 0.035, 0.035), (side * 0.13, 0.05, 0.475, 0.004, 0.004)], 6, 1));
            Add(Paint.Gold, Shapes.Ball(0, 0, 0, 0.062, 0.032, 0.03).Turned(0, 0, -side * 24).At(side * 0.155, 0.345, 0.345));
            // The pupil's front is at 0.384 and the golden eye's at 0.375, so the dark shows on
            // top.
            Add(Outfit.Dark, Shapes.Ball(side * 0.15, 0.343, 0.372, 0.018, 0.028, 0.012, 6), Shapes.Sweep(
                [(side * 0.06, 0.345, 0.375, 0.025, 0.02), (side * 0.15, 0.395, 0.36, 0.035, 0.025),
                    (side * 0.25, 0.425, 0.28, 0.004, 0.004)], 6, 2));
            Add(hide, Shapes.Ball(side * 0.275, 0.445, -0.02, 0.095, 0.105, 0.05, 10));
        }
        // The range is the same on both sides of the neck and leaves the face free. The wave
        // widens the foot by up to 7 percent, and the shift moves only the lowest tenth, up or
        // down by 0.06, which cuts the edge into points.
        Add(mane, Shapes.Plate([(0.50, -0.46), (0.47, -0.22), (0.42, 0.08), (0.38, 0.24)], 1.35, Math.Tau - 1.35,
            0.06, 14, tilesAround: 3, tilesUp: 2,
            wave: (angle, height) => 1 + 0.07 * (1 - height) * Math.Cos(9 * angle),
            shift: (angle, height) => Point(0, height < 0.1 ? 0.06 * Math.Cos(9 * angle) : 0, 0)));
        // Here the angle is measured from straight up, so the seven strands fan over the top of
        // the head to about 72 degrees on either side. The middle one starts at a height of 0.44,
        // the outermost at about 0.34.
        for (int strand = -3; strand <= 3; strand++)
        {
            double angle = strand * 0.42;
            Add(mane, Shapes.Sweep(
            [
                (Math.Sin(angle) * 0.30, 0.30 + 0.14 * Math.Cos(angle), -0.06, 0.09, 0.09),
                (Math.Sin(angle) * 0.40, 0.36 + 0.19 * Math.Cos(angle), -0.20, 0.08, 0.08),
                (Math.Sin(angle) * 0.46, 0.30 + 0.20 * Math.Cos(angle), -0.38, 0.004, 0.004),
            ], 6, 2));
        }
    }
}
