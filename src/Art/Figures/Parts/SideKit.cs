/*
 * Adds the figure's secondary item, chosen by one value of its table. Build is the way in and runs
 * a single method, which makes its shapes and passes them to Hold or Wear. Held things go to the
 * left hand and are measured from a point near the grip; worn things name the hips or chest and
 * use heights of the whole figure, or a matrix that carries them there. Pieces of one object share
 * that matrix, so moving the matrix moves the object as a whole.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>What is in the left hand, at the belt or on the back.</summary>
sealed class SideKit(Workshop shop) : HandPart(shop)
{
    public void Build()
    {
        // A value without a case adds nothing.
        switch (Spec.OffHand)
        {
            case OffHand.TallShield: TallShield(); break;
            case OffHand.RoundShield: RoundShield(); break;
            case OffHand.Scroll: Scroll(); break;
            case OffHand.Censer: Censer(); break;
            case OffHand.CountingRods: CountingRods(); break;
            case OffHand.Talisman: Talisman(); break;
            case OffHand.MedicineBox: MedicineBox(); break;
            case OffHand.ToolBelt: ToolBelt(); break;
            case OffHand.Bells: Bells(); break;
            case OffHand.Quiver: Quiver(); break;
            case OffHand.BackFlags: BackFlags(); break;
            case OffHand.ShortHalberds: ShortHalberds(); break;
        }
    }

    void TallShield()
    {
        // The taper narrows the board from 0.50 at the foot to 0.43 at the top. The metal bars
        // follow it with 0.53 and 0.46, so both stick out 0.015 on either side.
        Hold(Side.Left, Outfit.PlainRobe with { Pattern = Pattern.Planks }, Shapes.Box(0, 0.02, 0.12, 0.50, 0.86, 0.05, taper: 0.86));
        Hold(Side.Left, Outfit.Metal,
            Shapes.Ball(0, 0.02, 0.15, 0.12, 0.12, 0.05, 10), Shapes.Box(0, 0.42, 0.14, 0.46, 0.05, 0.05, 0.015),
            Shapes.Box(0, -0.38, 0.14, 0.53, 0.05, 0.05, 0.015));
    }

    void RoundShield()
    {
        // The lathe turns its profiles around the upright axis; this tips them over to face
        // forwards before moving them out. The boss is flattened along y for the same reason, as y
        // becomes the depth.
        var place = Turn(90) * Move(0, 0.05, 0.10);
        Hold(Side.Left, Outfit.Armour with { Pattern = Pattern.Folds },
            Shapes.Lathe([(0.34, -0.01), (0.345, 0.02), (0.22, 0.075), (0, 0.10)], 16, tilesAround: 4, tilesUp: 3).By(place));
        Hold(Side.Left, Outfit.Metal, Shapes.Lathe([(0.355, -0.02), (0.36, 0.03), (0.32, 0.045)], 16, open: true).By(place),
            Shapes.Ball(0, 0.10, 0, 0.09, 0.045, 0.09).By(place));
    }

    /// <summary>Rolled up, ready for the next quiet hour.</summary>
    void Scroll() => Hold(Side.Left, new(Rgb(0xdcc48a)) { Shade = 0.15, Pattern = Pattern.Planks },
        Shapes.Rod(Point(0, -0.16, 0.05), Point(0, 0.22, 0.05), 0.065, sides: 10));

    /// <summary>A little burner on three feet, with a thread of smoke.</summary>
    void Censer()
    {
        Hold(Side.Left, Paint.Gold with { Shade = 0.3 },
            Shapes.Lathe([(0.05, 0.03), (0.12, 0.08), (0.13, 0.16), (0.10, 0.19), (0.075, 0.26), (0.02, 0.30), (0, 0.33)], 12)
                .At(0, 0.02, 0.06));
        // Starts at 0.34, just inside the burner's tip at 0.33 + 0.02 = 0.35, so the smoke does
        // not float free.
        Hold(Side.Left, new(Rgb(0xf2ead8)) { Shade = 0.05, Gloss = -1, Outline = 0.5 }, Shapes.Sweep(
            [(0, 0.34, 0.06, 0.008, 0.008), (0.05, 0.44, 0.08, 0.014, 0.014), (0.01, 0.54, 0.10, 0.015, 0.015),
                (0.07, 0.66, 0.12, 0.002, 0.002)], 6, 4));
    }

    void CountingRods()
    {
        // The rods are turned after they are placed, so they pivot about the hand and spread like
        // a fan. The sign of x also picks the colour: two pale rods, three red ones.
        foreach (var (x, tilt) in ((double, double)[])[(-0.04, 12), (-0.015, 5), (0.01, -3), (0.035, -10), (0.06, -18)])
            Hold(Side.Left, new(Rgb(x > 0 ? 0xb5382au : 0xe6d4a0u)) { Outline = 0.75, Vital = true },
                Shapes.Box(x, 0.14, 0.04, 0.022, 0.44, 0.022, 0.005).Turned(0, 0, tilt));
    }

    /// <summary>A strip of yellow paper with a red spell.</summary>
    void Talisman()
    {
        Hold(Side.Left, new(Rgb(0xf2cf5a)) { Shade = 0.05, Gloss = -1 }, Shapes.Box(0, 0.16, 0.06, 0.17, 0.44, 0.012, 0.004));
        // The paper's front lies at 0.06 + 0.006 = 0.066 and the strokes reach from there to
        // 0.070. Set any deeper, they would sink into the paper.
        Hold(Side.Left, Outfit.Ruby with { Gloss = 0, Outline = 0 },
            Shapes.Box(0, 0.30, 0.068, 0.10, 0.022, 0.004, 0.001), Shapes.Box(0, 0.18, 0.068, 0.022, 0.24, 0.004, 0.001),
            Shapes.Box(0, 0.16, 0.068, 0.11, 0.022, 0.004, 0.001), Shapes.Box(0, 0.05, 0.068, 0.08, 0.022, 0.004, 0.001));
    }

    /// <summary>A chest with drawers on a strap.</summary>
    void MedicineBox()
    {
        // Box, drawers and knobs all use this place, so their numbers count from the middle of the
        // box. Its offset grows with the build to clear a broader hip.
        var hip = Turn(0, 14) * Move(0.44 * Spec.Build, 0.66, 0.02);
        Wear(Joint.Hips, hip, Outfit.Wood, Shapes.Box(0, 0, 0, 0.20, 0.34, 0.36));
        for (int drawer = -1; drawer <= 1; drawer++)
        {
            // The drawer fronts are centred on the box's side at 0.10 and stand out by 0.01; at
            // 0.085 high and 0.10 apart they leave narrow gaps.
            Wear(Joint.Hips, hip, new(Rgb(0x9a6a42)), Shapes.Box(0.10, 0.10 * drawer, 0, 0.02, 0.085, 0.30, 0.006));
            Wear(Joint.Hips, hip, Paint.Gold, Shapes.Ball(0.118, 0.10 * drawer, 0, 0.018, 0.018, 0.018, 6));
        }
        // The strap belongs to the chest and the box to the hips, so the two can shift against
        // each other when the body twists.
        Wear(Joint.Chest, Matrix4x4.Identity, Outfit.Leather, Shapes.Sweep(
            [(0.40 * Spec.Build, 0.84, 0.10, 0.03, 0.014), (0.22 * Spec.Build, 1.06, 0.27, 0.03, 0.014), (-0.04, 1.26, 0.265, 0.03, 0.014),
             (-0.20 * Spec.Build, 1.40, 0.05, 0.03, 0.014)], 5));
    }

    void ToolBelt()
    {
        double x = 0.27 * Spec.Build;
        Wear(Joint.Hips, Matrix4x4.Identity, Outfit.Leather, Shapes.Box(x, 0.79, 0.16, 0.14, 0.17, 0.08),
            Shapes.Box(-x, 0.79, 0.16, 0.14, 0.17, 0.08));
        // The handle's lower end, at 0.85, is below the pouch's top at 0.875, so the hammer looks
        // stuck into the pouch.
        Wear(Joint.Hips, Matrix4x4.Identity, Outfit.Steel, Shapes.Box(x - 0.03, 0.93, 0.17, 0.03, 0.16, 0.03, 0.008),
            Shapes.Box(x - 0.03, 1.00, 0.17, 0.12, 0.05, 0.05, 0.01));
        Wear(Joint.Hips, Matrix4x4.Identity, Outfit.Wood, Shapes.Rod(Point(-x, 0.84, 0.17), Point(-x, 1.00, 0.17), 0.02));
        Wear(Joint.Hips, Matrix4x4.Identity, Paint.Gold,
            Shapes.Hoop(angle => Point(-x + 0.05, 0.94 + 0.06 * Math.Sin(angle), 0.20 + 0.06 * Math.Cos(angle)),
                0.012, 0.012, flat: Vector3.UnitX));
    }

    /// <summary>They announce him from afar.</summary>
    void Bells()
    {
        // Five bells hang in an arc around the front, 0.42 radians apart, with the outer ones a
        // little lower. For a build of 1, bell 2 comes to x 0.223, y 0.73 and z 0.194.
        for (int bell = -2; bell <= 2; bell++)
        {
            double angle = 0.42 * bell;
            Wear(Joint.Hips, Move(0.30 * Spec.Build * Math.Sin(angle), 0.77 - 0.02 * Math.Abs(bell), 0.29 * Math.Cos(angle)),
                Paint.Gold with { Vital = true, Outline = 0.75 }, Shapes.Ball(0, 0, 0, 0.055, 0.06, 0.055, 9));
        }
    }

    /// <summary>On the back, the feathers over the right shoulder.</summary>
    void Quiver()
    {
        var back = Turn(0, 0, 24) * Move(0.08, 1.14, -0.32);
        Wear(Joint.Chest, back, Outfit.Leather, Shapes.Lathe([(0.085, -0.32), (0.11, 0.22)], 9));
        Wear(Joint.Chest, back, Paint.Gold with { Outline = 0.75 }, Shapes.Lathe([(0.118, 0.18), (0.118, 0.23)], 9));
        // The remainder by 3 sets the column and the first three arrows form the back row, so
        // arrow 3 starts a second row at -0.055. The turn that follows is about the quiver's axis
        // and also moves the feathers round it.
        for (int arrow = 0; arrow < 5; arrow++)
            Wear(Joint.Chest, back, new(arrow % 2 == 0 ? Palette.Silk : Palette.Vermilion) { Outline = 0.75, Vital = true },
                Shapes.Box(0.055 * (arrow % 3 - 1), 0.36 + 0.025 * (arrow % 2), arrow < 3 ? -0.035 : 0.035, 0.05, 0.20, 0.022, 0.006)
                    .Turned(0, 40 * arrow));
    }

    /// <summary>Four little flags in a frame on the back: the sign of a herald.</summary>
    void BackFlags()
    {
        foreach (var (side, tilt, length) in ((int, double, double)[])[(-1, 44, 0.98), (-1, 17, 1.16), (1, 17, 1.16), (1, 44, 0.98)])
        {
            // The pole is built upright, leaned outwards by its own tilt and a little out of the
            // upright by 8 degrees, then moved to the back. The inner pair leans less and is
            // longer, so its tips stand above the outer pair.
            var place = Turn(-8, 0, -side * tilt) * Move(side * 0.05, 1.18, -0.34);
            Wear(Joint.Chest, place, Outfit.Wood, Shapes.Rod(default, Point(0, length, 0), 0.017));
            Wear(Joint.Chest, place, Paint.Gold, Shapes.Ball(0, length + 0.03, 0, 0.028, 0.045, 0.028, 6));
            Wear(Joint.Chest, place, Outfit.Plume with { Crease = 10 },
                new Shape().Sheet(Point(0, length - 0.02, 0), Point(0, length - 0.46, 0), Point(side * 0.38, length - 0.20, 0)));
        }
    }

    void ShortHalberds()
    {
        foreach (int side in (int[])[-1, 1])
        {
            // The sign flips both lean and offset, so the two weapons mirror each other.
            var back = Turn(0, 0, side * 36) * Move(-side * 0.14, 0.98, -0.33);
            Wear(Joint.Chest, back, Outfit.Wood, Shapes.Rod(Point(0, -0.20, 0), Point(0, 0.66, 0), 0.024));
            // Each blade row gives a height, two edges and a thickness. The second blade is a
            // crescent beside the shaft; its turn uses the sign, so it changes sides with the
            // weapon, while the symmetrical point needs no such care.
            Wear(Joint.Chest, back, Outfit.Steel,
                Shapes.Blade([(0.62, -0.04, 0.04, 0.02), (0.74, -0.055, 0.055, 0.022), (0.96, -0.003, 0.003, 0.003)]).Turned(0, 90),
                Shapes.Blade(
                    [(0.46, 0.13, 0.135, 0.004), (0.54, 0.04, 0.16, 0.014), (0.62, 0.02, 0.165, 0.014), (0.70, 0.13, 0.135, 0.004)])
                    .Turned(0, side * 90));
        }
    }
}
