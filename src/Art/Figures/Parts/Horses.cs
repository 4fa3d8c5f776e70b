/*
 * Builds a horse with its tack as painted shapes hung on the horse joints of the figure's mesh.
 * Build mixes coat and mane once and hands them to the steps for the body, while saddle and
 * harness use the figure's cloth colours and the shared paints of Outfit. The shapes are given in
 * one common space, y up from the ground and z towards the muzzle, so pieces on different joints
 * have to overlap where they meet. Cloth and straps are sized just above the body under them, so a
 * change to trunk or head must be carried over to them.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>A sturdy little horse with saddle and harness.</summary>
static class Horses
{
    public static void Build(Workshop shop)
    {
        var (spec, _, _, _) = shop;
        // A table without a horse colour gives a coat in the hair tone. Head looks at the table's
        // colour again, not at this paint, so such a horse gets the dark muzzle.
        var coat = new Paint(spec.HorseColour ?? Tones.Hair) { Shade = 0.16, Crease = 75 };
        var mane = new Paint(spec.ManeColour) { Shade = 0.2, Pattern = Pattern.Hair };
        Trunk(shop, coat, mane);
        Head(shop, coat, mane);
        Legs(shop, coat);
        Saddle(shop);
        Harness(shop);
    }

    /// <summary>
    /// The roots of neck and tail start inside the trunk, which hides the seam when those joints
    /// move. The vector given to each sweep lies across its path: Y for the level trunk, X for the
    /// parts that climb or fall.
    /// </summary>
    static void Trunk(Workshop shop, Paint coat, Paint mane)
    {
        var (_, _, shapes, mesh) = shop;
        mesh.Add(Joint.HorseBody, coat, shapes.Sweep(
        [
            (0, 0.86, -0.76, 0.12, 0.13), (0, 0.85, -0.62, 0.28, 0.29), (0, 0.82, -0.34, 0.335, 0.335), (0, 0.79, 0.02, 0.315, 0.305),
            (0, 0.84, 0.36, 0.33, 0.34), (0, 0.90, 0.60, 0.22, 0.24), (0, 0.92, 0.70, 0.06, 0.08),
        ], 14, 2, Vector3.UnitY));
        mesh.Add(Joint.HorseNeck, coat, shapes.Sweep(
            [(0, 0.88, 0.34, 0.20, 0.30), (0, 1.14, 0.56, 0.18, 0.26), (0, 1.40, 0.68, 0.155, 0.205), (0, 1.60, 0.74, 0.14, 0.165)],
            12, 2, Vector3.UnitX));
        mesh.Add(Joint.HorseNeck, mane, shapes.Sweep(
            [(0, 1.86, 0.84, 0.04, 0.06), (0, 1.89, 0.66, 0.075, 0.12), (0, 1.62, 0.50, 0.085, 0.15),
                (0, 1.32, 0.36, 0.08, 0.14), (0, 1.10, 0.20, 0.03, 0.05)],
            7, 3, Vector3.UnitX, 2));
        // The last ring shrinks to 0.006, which draws the hair out to a point.
        mesh.Add(Joint.HorseTail, mane, shapes.Sweep(
            [(0, 0.98, -0.70, 0.05, 0.05), (0, 1.02, -0.88, 0.10, 0.10), (0, 0.82, -1.04, 0.135, 0.125), (0, 0.50, -1.06, 0.115, 0.10),
             (0, 0.26, -0.96, 0.006, 0.006)],
            8, 3, Vector3.UnitX, 2));
    }

    static void Head(Workshop shop, Paint coat, Paint mane)
    {
        var (spec, _, shapes, mesh) = shop;
        mesh.Add(Joint.HorseHead, coat, shapes.Sweep(
        [
            (0, 1.72, 0.64, 0.11, 0.11), (0, 1.67, 0.79, 0.19, 0.20), (0, 1.55, 0.97, 0.165, 0.175),
            (0, 1.42, 1.13, 0.125, 0.13), (0, 1.34, 1.23, 0.13, 0.12), (0, 1.30, 1.29, 0.06, 0.06),
        ], 12, 2, Vector3.UnitX));
        // Only a light coat, such as red 220 with blue 200, gets the pink muzzle; both limits are
        // exclusive, and a missing colour fails the test.
        bool pale = spec.HorseColour is { Red: > 200, Blue: > 180 };
        // Its half width of 0.134 is a hair more than the head's 0.13 here, so the colour shows at
        // the sides.
        mesh.Add(Joint.HorseHead, new(Rgb(pale ? 0xdcb9a4u : 0x5a3a30u)) { Shade = 0.1 },
            shapes.Ball(0, 1.335, 1.215, 0.134, 0.09, 0.095, 10));
        // The forelock uses the mane's paint but hangs on the head's joint, so it follows the head
        // and not the neck.
        mesh.Add(Joint.HorseHead, mane,
            shapes.Sweep([(0, 1.87, 0.74, 0.06, 0.04), (0, 1.79, 0.95, 0.08, 0.04), (0, 1.60, 1.03, 0.004, 0.004)], 6, 2, Vector3.UnitX));
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Add(Joint.HorseHead, coat, shapes.Sweep(
                [(side * 0.10, 1.80, 0.70, 0.045, 0.035), (side * 0.125, 1.92, 0.69, 0.05, 0.035), (side * 0.13, 2.04, 0.66, 0.004, 0.004)],
                6, 2, Vector3.UnitX));
            mesh.Add(Joint.HorseHead, Outfit.Dark with { Outline = 0.5, Vital = true },
                shapes.Ball(side * 0.168, 1.60, 0.915, 0.032, 0.056, 0.048, 9));
            // The glint reaches out to 0.206, just past the eye's 0.200; moved further in, it
            // would vanish inside the eye.
            mesh.Add(Joint.HorseHead, new(SKColors.White) { Outline = 0 }, shapes.Ball(side * 0.194, 1.625, 0.93, 0.012, 0.017, 0.015, 5));
            mesh.Add(Joint.HorseHead, Outfit.Dark with { Outline = 0 }, shapes.Ball(side * 0.06, 1.36, 1.298, 0.02, 0.02, 0.014, 5));
        }
    }

    /// <summary>
    /// Profiles are pairs of radius and height above the ground. Upper and lower leg overlap
    /// between 0.28 and 0.41, which keeps the knee closed when it bends, and the hoof covers the
    /// lower leg's end at 0.08.
    /// </summary>
    static void Legs(Workshop shop, Paint coat)
    {
        var (_, _, shapes, mesh) = shop;
        foreach (var leg in HorseLeg.All)
        {
            // The sideways position comes from the rig, so the leg stays on its joint; hind legs
            // get the thicker thigh.
            double x = shop.Rig[leg.Upper].X, thigh = leg.Front ? 0.145 : 0.175;
            mesh.Add(leg.Upper, coat,
                shapes.Lathe([(0.085, 0.28), (0.11, 0.42), (thigh, 0.62), (thigh, 0.78), (0.09, 0.88)], 11, 1, 1.15).At(x, 0, leg.Z));
            mesh.Add(leg.Lower, coat,
                shapes.Lathe([(0.10, 0.08), (0.08, 0.18), (0.085, 0.28), (0.098, 0.36), (0.07, 0.41)], 11).At(x, 0, leg.Z));
            mesh.Add(leg.Lower, new(Rgb(0x3a2c26)), shapes.Lathe([(0.13, 0), (0.108, 0.125)], 11).At(x, 0, leg.Z + 0.01));
        }
    }

    static void Saddle(Workshop shop)
    {
        var (spec, _, shapes, mesh) = shop;
        var cloth = new Paint(spec.CapeColour ?? spec.RobeColour) { Shade = 0.2, Pattern = Pattern.Roundels };
        mesh.Add(Joint.HorseBody, cloth, Round(-0.14, 0.362, 0.30, 0.03));
        // The two hems lie 0.01 further out than the cloth and straddle its edges: the cloth ends
        // at -0.44 and 0.16, the hems are centred on -0.45 and 0.17.
        mesh.Add(Joint.HorseBody, Paint.Gold with { Outline = 0.6 }, Round(-0.45, 0.372, 0.03, 0.045), Round(0.17, 0.372, 0.03, 0.045));
        // The seat dips to 1.165 in the middle, below the cloth's top at 0.82 + 0.362 = 1.182, so
        // no gap shows under it.
        mesh.Add(Joint.HorseBody, Outfit.Leather, shapes.Sweep(
            [(0, 1.32, -0.46, 0.18, 0.05), (0, 1.20, -0.34, 0.20, 0.055), (0, 1.165, -0.12, 0.19, 0.055), (0, 1.21, 0.05, 0.15, 0.05),
             (0, 1.31, 0.11, 0.08, 0.04)],
            8, 2, Vector3.UnitX));

        // A bent plate laid over the barrel: its axis is turned to lie along the horse.
        Shape Round(double z, double radius, double half, double thickness) =>
            shapes.Plate([(radius, -half), (radius, half)], -1.75, 1.75, thickness, 12, tilesAround: 2, tilesUp: 2)
                .Turned(-90).At(0, 0.82, z);
    }

    static void Harness(Workshop shop)
    {
        var (_, _, shapes, mesh) = shop;
        // Both straps tilt by 54 degrees to lie across the sloping head, and clear it by roughly
        // 0.02.
        mesh.Add(Joint.HorseHead, Outfit.Leather with { Outline = 0.6 }, Strap(1.455, 1.085, 0.152, 0.160, -54),
            Strap(1.655, 0.81, 0.205, 0.218, -54));
        mesh.Add(Joint.HorseNeck, Outfit.Leather with { Outline = 0.6 }, Strap(0.96, 0.47, 0.335, 0.36, 43, 0.035));
        if (!shop.Crowd)
            foreach (int side in (int[])[-1, 1]) // reins
                mesh.Add(Joint.HorseNeck, Outfit.Leather with { Outline = 0.5 }, shapes.Sweep(
                    [(side * 0.155, 1.43, 1.05, 0.012, 0.016), (side * 0.225, 1.34, 0.80, 0.012, 0.016),
                        (side * 0.245, 1.26, 0.52, 0.012, 0.016),
                     (side * 0.15, 1.42, 0.26, 0.012, 0.016)], 4, 2));
        mesh.Add(Joint.HorseNeck, Outfit.RedTuft,
            shapes.Sweep([(0, 0.84, 0.75, 0.03, 0.03), (0, 0.76, 0.79, 0.085, 0.075), (0, 0.62, 0.78, 0.07, 0.06),
                (0, 0.54, 0.76, 0.01, 0.01)], 8, 1));
        mesh.Add(Joint.HorseNeck, Paint.Gold, shapes.Ball(0, 0.86, 0.755, 0.045));

        // Draws an ellipse in the level plane, tilts it and only then moves it into place; moved
        // first, it would swing about the origin. The same turn is applied to the flat direction,
        // so the band keeps lying in the plane of its ring.
        Shape Strap(double y, double z, double width, double height, double tilt, double thickness = 0.02)
        {
            var turn = Turn(tilt);
            return shapes.Hoop(angle =>
                Vector3.Transform(Point(Math.Sin(angle) * width, 0, Math.Cos(angle) * height), turn) + Point(0, y, z),
                0.012, thickness, flat: Vector3.Transform(Vector3.UnitY, turn));
        }
    }
}
