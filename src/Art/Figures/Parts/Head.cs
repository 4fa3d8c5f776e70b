/*
 * Shapes the head as a lathe and adds nose, ears, an optional eye patch and, for crowd figures, a
 * face of flat triangles. Build works from the height Centre, which the face helpers also use.
 * SimpleFace places eyes and brows through OnFace, which finds the depth of the skin, so a change
 * to the size of the head must be matched there.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Head, nose, ears and eye patch. The face itself is painted.</summary>
static class Head
{
    /// <summary>Height of the middle of the head.</summary>
    public const double Centre = 1.765;

    public static void Build(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // The first arm wins, so a woman gets the slender jaw whatever her build.
        ReadOnlySpan<(double, double)> jaw = spec.Build switch
        {
            _ when spec.Woman || spec.Build < 0.95 =>
                [(0, -0.335), (0.10, -0.325), (0.205, -0.262), (0.29, -0.155), (0.332, -0.02), (0.33, 0.12)],
            > 1.13 => [(0, -0.36), (0.20, -0.35), (0.312, -0.265), (0.352, -0.13), (0.35, 0), (0.334, 0.13)],
            _ => [(0, -0.34), (0.14, -0.328), (0.25, -0.255), (0.322, -0.14), (0.343, -0.01), (0.33, 0.13)],
        };
        // The jaws end with a radius of 0.33 or 0.334 near height 0.13, so the same crown fits
        // them.
        ReadOnlySpan<(double, double)> profile = [.. jaw, (0.28, 0.25), (0.235, 0.30), (0.17, 0.34), (0.09, 0.362), (0, 0.37)];
        var centre = Point(0, Centre, 0.015);
        // The projection uses the same centre as the move, which keeps the painted face in the
        // middle of the head.
        mesh.Add(Joint.Head, outfit.Skin with { Shade = 0.05, Pattern = Pattern.Own, PatternSide = Vector3.UnitZ },
            shapes.Lathe(profile, 24, depth: 0.97, square: 0.93, open: true).At(centre)
                .Projected(centre, Vector3.UnitX, FacePainter.Width));
        mesh.Add(Joint.Head, outfit.Skin with { Outline = 0 }, shapes.Ball(0, Centre - 0.095, 0.333, 0.031, 0.034, 0.036));
        foreach (int side in (int[])[-1, 1])
            mesh.Add(Joint.Head, outfit.Skin with { Outline = 0.7 }, shapes.Ball(side * 0.345, Centre - 0.03, -0.01, 0.04, 0.085, 0.055));
        if (spec.Patch) Patch(shop);
        if (shop.Crowd) SimpleFace(shop);
    }

    static void Patch(Workshop shop)
    {
        var (_, _, shapes, mesh) = shop;
        mesh.Add(Joint.Head, Outfit.Dark, shapes.Ball(0.128, Centre - 0.04, 0.306, 0.105, 0.10, 0.045, 10));
        // The strap slants: 0.165 above the middle of the head on his right, 0.075 below it on his
        // left, where the patch is. The back half is raised by a further 0.05.
        mesh.Add(Joint.Head, Outfit.Dark with { Outline = 0.3 }, shapes.Hoop(
            angle => Point(Math.Sin(angle) * 0.36, Centre + 0.045 - 0.12 * Math.Sin(angle) + (Math.Cos(angle) < 0 ? 0.05 : 0),
                0.01 + 0.355 * Math.Cos(angle)),
            0.008, 0.028, steps: 16));
    }

    /// <summary>In a crowd, eyes and brows are a dozen flat triangles.</summary>
    static void SimpleFace(Workshop shop)
    {
        var (spec, _, _, mesh) = shop;
        var dark = new Paint(Rgb(0x211816)) { Outline = 0, Vital = true };
        bool slits = spec.Eyes is Eyes.Phoenix or Eyes.Narrow;
        double rise = spec.Brow is Brow.Sword or Brow.Bushy or Brow.Silkworm ? 0.055 : spec.Brow is Brow.Soft ? -0.012 : 0.01;
        double thickness = spec.Brow is Brow.Bushy or Brow.Silkworm ? 0.030 : 0.017;
        foreach (int side in (int[])[-1, 1])
        {
            // The patch sits at positive x, so that eye and its brow are left out.
            if (spec.Patch && side > 0) continue;
            if (spec.Eyes is Eyes.Wide or Eyes.Fierce)
            {
                bool wide = spec.Eyes == Eyes.Wide;
                mesh.Add(Joint.Head, dark with { Colour = SKColors.White }, Spot(side, 0.127, -0.035, 0.062, wide ? 0.066 : 0.040, 6));
                // The pupil is set 0.006 further forward, or it would fight with the white for the
                // same depth.
                mesh.Add(Joint.Head, dark, Spot(side, 0.12, -0.04, 0.029, 0.034, 5, 0.006));
            }
            else mesh.Add(Joint.Head, dark, Spot(side, 0.125, -0.04, slits ? 0.045 : 0.036, slits ? 0.028 : 0.052, 6));

            // A positive rise lifts the outer end and lowers the inner one: 0.055 gives heights of
            // 0.10 and 0.0285. The soft brow's -0.012 makes the outer end droop.
            Vector3 inner = OnFace(side, 0.062, 0.045 - 0.3 * rise), outer = OnFace(side, 0.20, 0.045 + rise);
            Vector3 outerTop = outer + Point(0, thickness, 0), innerTop = inner + Point(0, 1.6 * thickness, 0);
            // Mirroring a shape reverses the turn of its corners, so they are listed the other way
            // round for the second side and both brows face forwards.
            var brow = side > 0
                ? new Shape().Picture(inner, outer, outerTop, innerTop)
                : new Shape().Picture(outer, inner, innerTop, outerTop);
            mesh.Add(Joint.Head, dark with { Colour = spec.HairColour }, brow);
        }
    }

    static Shape Spot(int side, double x, double y, double width, double height, int corners, double forward = 0)
    {
        var spot = new Shape();
        for (int i = 0; i < corners; i++)
            spot.Triangle(new(OnFace(side, x, y, forward)), new(Rim(i)), new(Rim(i + 1)));
        return spot;

        Vector3 Rim(int i)
        {
            // OnFace multiplies x by side again, which cancels the side used here. Both eyes thus
            // run round in the same direction and face forwards.
            double angle = Math.Tau * i / corners;
            return OnFace(side, x + side * Math.Cos(angle) * width, y + Math.Sin(angle) * height, forward);
        }
    }

    /// <summary>A point a little in front of the skin; x counts outwards.</summary>
    static Vector3 OnFace(int side, double x, double y, double forward = 0)
    {
        // Treats the face as an oval; 0.1176 is 0.343 squared, the widest radius of the middle
        // jaw. Max keeps the root from failing outside the oval, where the depth becomes 0.
        double depth = Math.Sqrt(Math.Max(0, 1 - x * x / 0.1176 - y * y / 0.40));
        return Point(side * x, Centre + y, 0.029 + 0.333 * depth + forward);
    }
}
