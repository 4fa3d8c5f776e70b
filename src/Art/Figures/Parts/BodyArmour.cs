/*
 * Dresses the trunk in armour: a shell and a neck ring, then one kind of chest piece chosen by the
 * spec, then the panels that hang from the belt. The radii of the shell are set just outside the
 * robe of Body.Trunk, and the panels take their width from SkirtLine, so changes to either must be
 * carried over here. Angles of plates are in radians from straight ahead.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>What is worn over the trunk, and the panels that hang from the belt.</summary>
static class BodyArmour
{
    public static void Build(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // At height 1.04 the shell has a radius of 0.318 against the robe's 0.30, and it is
        // slightly deeper, so the robe does not poke through. Crowd figures in armour have no robe
        // under it.
        mesh.Add(Joint.Chest, outfit.Armour, shapes.Lathe(
            [(0.272, 0.90), (0.318, 1.04), (0.352, 1.18), (0.325, 1.285), (0.235, 1.355)],
            18, spec.Build, 0.82, open: true, tilesAround: 5, tilesUp: 6));
        mesh.Add(Joint.Chest, outfit.Trim with { Outline = 1 },
            shapes.Lathe([(0.25, 1.335), (0.215, 1.385), (0.17, 1.425), (0.145, 1.44)], 14, spec.Build, 0.84, open: true));
        // The case with Skins must stand before the plain Vest, which would otherwise take its
        // figures. Kinds of armour not named here get the mirror.
        switch (spec.Armour)
        {
            case Armour.Plate: Plates(shop); break;
            case Armour.Vest when spec.Skins: Hide(shop); break;
            case Armour.Vest: Straps(shop); break;
            default: Mirror(shop); break;
        }
        Panels(shop);
    }

    /// <summary>A round mirror on the chest, hung from two cords.</summary>
    static void Mirror(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        mesh.Add(Joint.Chest, outfit.Metal, shapes.Ball(0, 1.17, 0.262, 0.10, 0.10, 0.045, 12));
        // Build moves just the upper end of the cord, which follows the shoulder; the lower points
        // stay with the mirror, whose size is fixed.
        foreach (int side in (int[])[-1, 1])
            mesh.Add(Joint.Chest, outfit.Trim, shapes.Sweep(
                [(side * 0.19 * spec.Build, 1.33, 0.16, 0.028, 0.016), (side * 0.12, 1.24, 0.262, 0.028, 0.016),
                    (side * 0.06, 1.19, 0.285, 0.024, 0.014)],
                6, 2));
    }

    /// <summary>A large boss on the chest and two bands across the belly.</summary>
    static void Plates(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // A lathe turns round the upright axis, so the boss is tipped 84 degrees to face forwards
        // and a little up. The turn must come before the move, or the place on the chest would be
        // turned too.
        var chest = Turn(84) * Move(0, 1.175, 0.252);
        mesh.Add(Joint.Chest, outfit.Trim with { Outline = 1 },
            shapes.Lathe([(0.158, -0.02), (0.158, 0.022), (0.128, 0.036)], 16).By(chest));
        mesh.Add(Joint.Chest, outfit.Metal, shapes.Lathe([(0.122, 0), (0.122, 0.038), (0.05, 0.052), (0, 0.07)], 14).By(chest));
        foreach (double y in (double[])[0.985, 1.045])
        {
            // Follows the slope of the shell between 0.90 and 1.04, where the radius grows by
            // 0.046 over 0.14, about 0.33. At 0.985 it gives 0.312 against the shell's 0.300, so
            // the band lies on top.
            double radius = 0.284 + (y - 0.9) * 0.33;
            mesh.Add(Joint.Chest, outfit.Armour with { Gloss = 0.5 }, shapes.Lathe(
                [(radius, y - 0.022), (radius + 0.018, y - 0.016), (radius + 0.024, y + 0.02), (radius + 0.006, y + 0.03)],
                18, spec.Build, 0.83, open: true));
        }
    }

    /// <summary>Two broad straps and a bar of a leather vest.</summary>
    static void Straps(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        double build = spec.Build;
        // Build scales x but not z, just as it widens the shell without deepening it.
        foreach (int side in (int[])[-1, 1])
            mesh.Add(Joint.Chest, outfit.Trim, shapes.Sweep(
            [
                (side * 0.17 * build, 1.35, 0.10, 0.035, 0.018), (side * 0.15 * build, 1.25, 0.235, 0.035, 0.018),
                (side * 0.13 * build, 1.12, 0.285, 0.035, 0.016), (side * 0.11 * build, 0.93, 0.255, 0.035, 0.014),
            ], 6, 2));
        mesh.Add(Joint.Chest, outfit.Trim, shapes.Box(0, 1.14, 0.288, 0.16, 0.05, 0.03, 0.012));
    }

    /// <summary>A strap of hide over one shoulder, closed with a tooth.</summary>
    static void Hide(Workshop shop)
    {
        var (spec, _, shapes, mesh) = shop;
        double build = spec.Build;
        // The strap runs from his left shoulder down to the right flank. The point near the middle
        // is not scaled by build, as it hardly moves sideways.
        mesh.Add(Joint.Chest, new Paint(Rgb(0x8a5a34)) { Pattern = Pattern.Fur, Outline = 0.9 }, shapes.Sweep(
        [
            (0.22 * build, 1.38, -0.02, 0.06, 0.03), (0.19 * build, 1.33, 0.16, 0.065, 0.035), (0.04, 1.17, 0.285, 0.065, 0.03),
            (-0.12 * build, 1.02, 0.272, 0.06, 0.026), (-0.22 * build, 0.92, 0.17, 0.05, 0.02),
        ], 7, 3));
        mesh.Add(Joint.Chest, new(Palette.Silk),
            shapes.Sweep([(0, 1.24, 0.31, 0.03, 0.03), (-0.03, 1.15, 0.33, 0.028, 0.028), (-0.07, 1.08, 0.31, 0.003, 0.003)], 6, 2));
    }

    /// <summary>Three armour panels round the hips and a strip of cloth in front.</summary>
    static void Panels(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        var skirt = new SkirtLine(spec);
        // The 0.255 and 0.88 repeat the waist and belt height of SkirtLine and must change with
        // them. On foot without a long robe the radius is 0.42, so the middle lies at 0.3375 and
        // height 0.64.
        double hem = spec.Mounted ? 0.56 : 0.40, radius = skirt.HemRadius, middle = (radius + 0.255) / 2, middleY = (hem + 0.88) / 2;
        // Two panels mirror each other at the sides and the third is centred on the back at pi.
        // The gap of 0.52 on either side of the front leaves room for the apron, which reaches
        // 0.26.
        foreach (var (from, to) in ((double, double)[])[(0.52, 2.25), (-2.25, -0.52), (2.42, 3.86)])
        {
            mesh.Add(Joint.Skirt, outfit.Armour, shapes.Plate(
                [(radius + 0.045, hem), (middle + 0.075, middleY), (0.285, 0.885)], from, to, 0.035, 6, spec.Build, 0.88, 2, 6));
            mesh.Add(Joint.Skirt, outfit.Trim with { Outline = 0.8 }, shapes.Plate(
                [(radius + 0.053, hem - 0.012), (radius + 0.045, hem + 0.05)], from - 0.02, to + 0.02, 0.05, 6, spec.Build, 0.88));
        }
        mesh.Add(Joint.Skirt, outfit.Apron, shapes.Plate(
            [(radius + 0.038, hem - 0.06), (middle + 0.05, middleY), (0.285, 0.86)], -0.26, 0.26, 0.02, 3, spec.Build, 0.88));
    }
}
