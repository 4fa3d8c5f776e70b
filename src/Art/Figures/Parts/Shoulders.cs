/*
 * Adds armour to the upper arms and collars to the chest. Build goes over both sides and picks one
 * style of shoulder piece from the figure's table, then adds the collars, which do not depend on
 * that style. Pieces made on the lathe stand upright around the origin and are brought to the
 * shoulder by a matrix, while leaves and collars are written straight in the figure's space.
 * Positions start from the rig's arm joint and widths grow with the figure's build, so one set of
 * numbers fits slim and broad figures.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Shoulder pieces; they move with the upper arm.</summary>
static class Shoulders
{
    public static void Build(Workshop shop)
    {
        // A style without a case adds no shoulder piece, but the collars below are still
        // considered.
        foreach (var side in Side.Both)
            switch (shop.Spec.Shoulder)
            {
                case Shoulder.Cap: Cap(shop, side, 16, 0, 0); break;
                case Shoulder.Layered: Layers(shop, side); break;
                case Shoulder.Beast: Beast(shop, side); break;
                case Shoulder.Leaf: Leaves(shop, side); break;
            }
        if (shop.Spec.Head == HeadStyle.Phoenix) CloudCollar(shop);
        if (shop.Spec.FurCollar) FurCollar(shop);
    }

    /// <summary>Where a piece sits: tilted outwards, moved out and down from the top of the shoulder.</summary>
    static Matrix4x4 Place(Workshop shop, Side side, double tilt, double outwards, double down) =>
        Turn(0, 0, side.Sign * tilt) * Move(shop.Rig[side.Arm].X + side.Sign * (0.035 + outwards), 1.25 - down, 0);

    /// <summary>
    /// The build scales the radii and leaves the heights alone. The trim is wider than the cap,
    /// 0.178 against 0.165, and reaches below its edge, so it shows as a rim.
    /// </summary>
    static void Cap(Workshop shop, Side side, double tilt, double outwards, double down)
    {
        var (spec, outfit, shapes, mesh) = shop;
        var place = Place(shop, side, tilt, outwards, down);
        double size = spec.Build;
        mesh.Add(side.Arm, outfit.Armour with { Shade = 0.2, Gloss = 0.35 },
            shapes.Lathe([(0.165 * size, -0.05), (0.16 * size, 0.03), (0.115 * size, 0.10), (0.04, 0.13)],
                12, 1, 1.05, tilesAround: 2, tilesUp: 3).By(place));
        mesh.Add(side.Arm, outfit.Trim, shapes.Lathe([(0.178 * size, -0.065), (0.174 * size, -0.025)], 12, 1, 1.05).By(place));
    }

    /// <summary>
    /// Stacks caps from the lowest up: three, or two in a crowd. Each lower one leans 7 degrees
    /// more and sits further out and down, so layer 2 has a tilt of 28, 0.028 outwards and 0.17
    /// down.
    /// </summary>
    static void Layers(Workshop shop, Side side)
    {
        for (int layer = shop.Crowd ? 1 : 2; layer >= 0; layer--) Cap(shop, side, 14 + layer * 7, layer * 0.014, layer * 0.085);
    }

    /// <summary>Two leaves of armour, one under the other, bent over the shoulder.</summary>
    static void Leaves(Workshop shop, Side side)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // Has length 1, since 0.36 + 0.64 = 1, so the 0.016 further down is a true distance.
        var over = Point(side.Sign * 0.6, 0.8, 0);
        for (int leaf = 1; leaf >= 0; leaf--)
        {
            double x = shop.Rig[side.Arm].X + side.Sign * (0.02 + 0.035 * leaf), y = -0.10 * leaf;
            Ring[] path = [Bent(-0.12, 1.37, 0.07), Bent(0.01, 1.395, 0.155), Bent(0.115, 1.32, 0.175),
                Bent(0.165, 1.19, 0.12), Bent(0.185, 1.06, 0.004)];
            mesh.Add(side.Arm, outfit.Armour with { Shade = 0.25, Gloss = 0.35 }, shapes.Sweep(path, 8, 3, over, 3));
            // Reuses the path for the border, so the armour has to be swept before this loop. Each
            // ring sinks 0.016 below the leaf and widens by 0.022, which lets the trim peep out
            // all round; the tip grows from 0.004 to 0.026.
            for (int i = 0; i < path.Length; i++)
                path[i] = path[i] with { Centre = path[i].Centre - over * 0.016f, Width = path[i].Width + 0.022 };
            mesh.Add(side.Arm, outfit.Trim with { Outline = 1 }, shapes.Sweep(path, 8, 3, over));

            Ring Bent(double outwards, double up, double width) =>
                new(Point(x + side.Sign * outwards * spec.Build, up + y, 0), width, 0.03);
        }
    }

    /// <summary>A lion's mask of bronze in a ruff of curls; it looks forwards and out and seems to swallow the arm.</summary>
    static void Beast(Workshop shop, Side side)
    {
        var (spec, outfit, shapes, mesh) = shop;
        double size = spec.Build;
        mesh.Add(side.Arm, outfit.Armour with { Shade = 0.2, Gloss = 0.35 }, shapes.Lathe(
            [(0.18 * size, -0.19), (0.165 * size, -0.04), (0.12 * size, 0.02)], 12, 1, 1.05, tilesAround: 2,
            tilesUp: 3).By(Place(shop, side, 14, 0, 0.05)));

        var bronze = outfit.Metal with { Shade = 0.3, Gloss = 0.4 };
        // Tips the upright axis forwards and then turns it 44 degrees to the figure's outer side,
        // so the two masks mirror each other.
        var place = Turn(78, side.Sign * 44) * Move(shop.Rig[side.Arm].X + side.Sign * 0.07, 1.265, 0.06);
        var front = Vector3.TransformNormal(Vector3.UnitY, place);
        // Dropping the height of the front vector makes this one level, which keeps the face
        // upright although the mask is tilted. It needs a front that is not vertical, or there
        // would be nothing left to normalise.
        var right = Vector3.Cross(Vector3.UnitY, Vector3.Normalize(front with { Y = 0 }));
        var centre = Vector3.Transform(default, place);
        // The wave has nine humps, since the absolute sine of 4.5 times the angle peaks nine times
        // in a turn; it takes the radius from 0.90 to 1.04 of its value.
        mesh.Add(side.Arm, bronze with { Colour = Palette.GoldShade, Crease = 70 }, shapes.Lathe(
            [(0.12 * size, -0.06), (0.20 * size, -0.02), (0.20 * size, 0.03), (0.13 * size, 0.07)],
            22, wave: (angle, _) => 0.90 + 0.14 * Math.Abs(Math.Sin(4.5 * angle))).By(place));
        mesh.Add(side.Arm, bronze with { Pattern = Pattern.BeastMask, PatternSide = front }, shapes.Lathe(
            [(0.148 * size, 0.03), (0.142 * size, 0.075), (0.10 * size, 0.115), (0, 0.13)], 16,
            open: true).By(place).Projected(centre, right, 0.34 * size));
    }

    /// <summary>A princess's embroidered collar with four cloud-shaped lobes, two of them over the shoulders.</summary>
    static void CloudCollar(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // Height runs from 0 at the hem to 1 at the neck. The hem swells by up to 26 percent at
        // four angles, from 0.36 to about 0.454, and the neckline stays round.
        double Lobes(double angle, double height) => 1 + (1 - height) * 0.26 * Math.Abs(Math.Cos(2 * angle));
        // Lies on the shoulders.
        Vector3 Raised(double angle, double height) => Point(0, (1 - height) * 0.12 * Math.Pow(Math.Sin(angle), 2), 0);
        mesh.Add(Joint.Chest, new(spec.TrimColour) { Shade = 0.15, Pattern = Pattern.Flowers, Crease = 60 },
            shapes.Lathe([(0.36, 1.20), (0.30, 1.32), (0.18, 1.41), (0.125, 1.435)],
                24, spec.Build, 0.92, open: true, tilesAround: 4, tilesUp: 3, wave: Lobes, shift: Raised));
        // Passes height 0 for both of its rings so that the border follows the collar's hem. With
        // its own height the upper ring would lose lobes and lift and come away from the cloth.
        mesh.Add(Joint.Chest, outfit.Metal,
            shapes.Lathe([(0.368, 1.18), (0.366, 1.215)],
                24, spec.Build, 0.92, open: true, wave: (angle, _) => Lobes(angle, 0), shift: (angle, _) => Raised(angle, 0)));
    }

    static void FurCollar(Workshop shop)
    {
        var (spec, _, shapes, mesh) = shop;
        // The hoop leaves out half a radian on either side of the front, so the fur is open at the
        // throat; it also lies lower in front than at the nape.
        mesh.Add(Joint.Chest, Outfit.TigerSkin, shapes.Hoop(
            angle => Point(Math.Sin(angle) * 0.235 * spec.Build, 1.365 - 0.03 * Math.Cos(angle), Math.Cos(angle) * 0.20),
            0.07, 0.085, 0.5, Math.Tau - 0.5, 12, 8));
    }
}
