/*
 * Builds the clothed body of a figure from the belt down and the trunk above it, adding shapes to
 * the mesh that the Workshop carries. Build calls one method per garment; they share nothing but
 * the Workshop, and none reads what another has made. Heights run up along y and the front looks
 * along positive z, so neighbouring garments meet by matching numbers. SkirtLine holds the curve
 * of the skirt, which Skirt here and the panels in BodyArmour both follow.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Legs, trunk, skirt, belt and collar.</summary>
static class Body
{
    /// <summary>
    /// A dress takes the sash in place of the belt, and armour drops the collar because BodyArmour
    /// puts its own ring round the neck.
    /// </summary>
    public static void Build(Workshop shop)
    {
        Legs(shop);
        Trunk(shop);
        Skirt(shop);
        if (shop.Spec.Dress) Sash(shop);
        else Belt(shop);
        if (!shop.Spec.Armoured) Collar(shop);
    }

    /// <summary>In a crowd only what shows under the skirt.</summary>
    static void Legs(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        double build = spec.Build;
        foreach (var side in Side.Both)
        {
            double x = shop.Rig[side.Leg].X;
            // A crowd figure on foot has its thighs hidden by the skirt, while a rider's show
            // below the shorter hem at 0.50.
            if (!shop.Crowd || spec.Mounted)
                mesh.Add(side.Leg, outfit.Trousers,
                    shapes.Lathe([(0.105 * build, 0.36), (0.135 * build, 0.52), (0.14 * build, 0.72)], 10).At(x, 0, 0));
            // The boot shaft is left out where a long robe covers it, but the trim band and the
            // foot below are still added.
            if (!shop.Crowd || !spec.LongRobe)
                mesh.Add(side.Shin, outfit.Boots,
                    shapes.Lathe([(0.085, 0.12), (0.10, 0.30), (0.112 * build, 0.385), (0.10 * build, 0.43)], 10).At(x, 0, 0));
            mesh.Add(side.Shin, outfit.Trim, shapes.Lathe([(0.122 * build, 0.365), (0.122 * build, 0.41)], 10).At(x, 0, 0));
            mesh.Add(side.Shin, outfit.Boots, shapes.Sweep(
                [(x, 0.075, -0.10, 0.075, 0.07), (x, 0.08, 0.02, 0.098, 0.085), (x, 0.074, 0.15, 0.098, 0.072),
                    (x, 0.102, 0.265, 0.026, 0.024)],
                8, 2, Vector3.UnitY));
            if (!shop.Crowd)
                mesh.Add(side.Shin, new(Rgb(0xd9c9a6)) { Outline = 0.7 }, shapes.Box(x, 0.018, 0.025, 0.165, 0.036, 0.255, 0.014));
        }
    }

    static void Trunk(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // Returning here leaves out the neck as well as the robe.
        if (shop.Crowd && spec.Armoured) return; // hidden by the armour
        mesh.Add(Joint.Chest, outfit.Robe, shapes.Lathe(
            [(0.235, 0.70), (0.262, 0.80), (0.258, 0.90), (0.30, 1.04), (0.335, 1.18), (0.305, 1.30), (0.20, 1.385), (0.12, 1.43)],
            16, spec.Build, 0.80, tilesAround: 4, tilesUp: 3));
        // No build is passed, so the neck keeps its width on broad and slight figures. It starts
        // at 1.36, below the top of the robe at 1.43, so that no gap opens between them.
        mesh.Add(Joint.Chest, outfit.Skin, shapes.Lathe([(0.115, 1.36), (0.105, 1.46)], 10));
    }

    static void Skirt(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        var skirt = new SkirtLine(spec);
        // The two lowest points of the skirt are kept apart because the hem trimming below is
        // measured from them.
        var (hem, hemY) = skirt.At(1);
        var (above, aboveY) = skirt.At(0.82);
        mesh.Add(Joint.Skirt, spec.Dress ? outfit.Lining with { Shade = 0.2, Pattern = Pattern.Folds } : outfit.Robe, shapes.Lathe(
            [skirt.At(1), skirt.At(0.82), skirt.At(0.6), skirt.At(0.3), skirt.At(0)],
            22, spec.Build, 0.86, open: true, tilesAround: 4, tilesUp: 3, wave: SkirtLine.Fold));
        // The trimming covers 0.55 of the lowest 0.18 of the skirt, about a tenth of its length.
        // Its own height from 0 to 1 is therefore scaled by 0.1 before it goes to Fold, so that it
        // ripples with the cloth beneath; the extra 0.008 of radius keeps it outside that cloth.
        mesh.Add(Joint.Skirt, outfit.Trim with { Outline = 0.5 }, shapes.Lathe(
            [(hem + 0.008, hemY - 0.005), (Mix(hem, above, 0.55) + 0.008, Mix(hemY, aboveY, 0.55))],
            22, spec.Build, 0.86, open: true, wave: (angle, height) => SkirtLine.Fold(angle, 0.1 * height)));
        // Armour hangs its own apron in front, and Sash adds the hanging ends of a dress.
        if (spec.Armoured || spec.Dress) return;

        if (spec.LongRobe)
        {
            // The lining shows as a narrow front panel, 0.30 radians to either side of straight
            // ahead. It stands 0.045 outside the skirt at the hem and 0.035 halfway up, so a
            // change to SkirtLine carries it along.
            var (middle, middleY) = skirt.At(0.5);
            mesh.Add(Joint.Skirt, outfit.Lining with { Shade = 0.2, Pattern = Pattern.Folds }, shapes.Plate(
                [(hem + 0.045, hemY - 0.015), (middle + 0.035, middleY), (0.28, 0.86)], -0.30, 0.30, 0.03, 5, spec.Build, 0.86));
        }
        if (shop.Crowd && spec.LongRobe) return;
        // The depth grows from 0.245 to 0.40 on the way down, to keep the ends in front of the
        // flaring skirt.
        foreach (int side in (int[])[-1, 1]) // ends of the sash
            mesh.Add(Joint.Skirt, outfit.Trim, shapes.Sweep(
                [(side * 0.05, 0.88, 0.245, 0.035, 0.014), (side * 0.07, 0.66, 0.325, 0.042, 0.014),
                    (side * 0.085, 0.42, 0.40, 0.05, 0.014)], 6, 2));
    }

    static void Belt(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        var belt = spec.Armoured ? new Paint(Rgb(0x4a2b22)) : new Paint(spec.TrimColour);
        // The band runs from 0.835 to 0.93 and so covers the seam at 0.88, where the skirt of a
        // figure without a dress begins.
        mesh.Add(Joint.Hips, belt with { Shade = 0.1, Gloss = 0.1 }, shapes.Lathe(
            [(0.268, 0.835), (0.285, 0.85), (0.285, 0.915), (0.268, 0.93)], 18, spec.Build, 0.84, open: true));
        mesh.Add(Joint.Hips, outfit.Metal, shapes.Box(0, 0.882, 0.245, 0.13, 0.10, 0.05, 0.022));
    }

    /// <summary>A lady's sash sits high; its ends hang to the knees, and a long shawl floats over both arms.</summary>
    static void Sash(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        mesh.Add(Joint.Hips, outfit.Trim with { Outline = 1 }, shapes.Lathe(
            [(0.275, 0.90), (0.29, 0.915), (0.298, 1.03), (0.285, 1.05)], 18, spec.Build, 0.82, open: true));
        mesh.Add(Joint.Hips, outfit.Metal, shapes.Ball(0, 0.975, 0.245, 0.05, 0.05, 0.03, 10));
        // As with the belt's ends, the depth grows downwards, here from 0.25 to 0.44, because a
        // dress flares more.
        foreach (int side in (int[])[-1, 1])
            mesh.Add(Joint.Skirt, outfit.Trim, shapes.Sweep(
                [(side * 0.03, 0.95, 0.25, 0.035, 0.012), (side * 0.05, 0.66, 0.36, 0.04, 0.012), (side * 0.07, 0.36, 0.44, 0.045, 0.012)],
                6, 2));
        // The shawl is one sweep from beside one hand, up over the arm, behind the back at z -0.40
        // and down the other side. The left elbow's x is mirrored for the right, so the rig sets
        // its width.
        double elbow = shop.Rig[Joint.LeftForearm].X;
        mesh.Add(Joint.Cape, new(spec.CapeColour ?? spec.TrimColour) { Shade = 0.1, Gloss = -1 }, shapes.Sweep(
        [
            (-elbow - 0.10, 0.16, 0.22, 0.085, 0.012), (-elbow - 0.15, 0.55, 0.14, 0.07, 0.012), (-elbow - 0.10, 0.98, 0.08, 0.06, 0.014),
            (-elbow + 0.02, 1.12, -0.22, 0.075, 0.014), (0, 1.02, -0.40, 0.09, 0.014), (elbow - 0.02, 1.12, -0.22, 0.075, 0.014),
            (elbow + 0.10, 0.98, 0.08, 0.06, 0.014), (elbow + 0.15, 0.55, 0.14, 0.07, 0.012), (elbow + 0.10, 0.16, 0.22, 0.085, 0.012),
        ], 6, 4, Vector3.UnitZ));
    }

    /// <summary>Two flat bands, crossed, his left over his right, and a thin white one under them.</summary>
    static void Collar(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // The forward offsets stack the bands where they cross: -0.02 lies under -0.006, and that
        // under 0.008. Bringing two of them together would make the bands cut into each other.
        Band(-1, -0.006, outfit.Lining);
        Band(1, 0.008, outfit.Trim);
        if (!shop.Crowd) Band(-0.72, -0.02, new(Rgb(0xf2e8d4)));

        // A band changes sides between the heights 1.20 and 1.02, going from 0.07 on its own side
        // to 0.05 on the other. The offset is left out of the two points at the neck, and build
        // widens just the last point, at the flank.
        void Band(double side, double forward, Paint paint) => mesh.Add(Joint.Chest, paint with { Outline = 0.8 }, shapes.Sweep(
        [
            (side * 0.085, 1.43, 0.02, 0.045, 0.018), (side * 0.125, 1.36, 0.155, 0.045, 0.02),
            (side * 0.07, 1.20, 0.268 + forward, 0.048, 0.018),
            (side * -0.05, 1.02, 0.262 + forward, 0.046, 0.016), (side * -0.13 * spec.Build, 0.90, 0.215 + forward, 0.04, 0.012),
        ], 6));
    }
}

/// <summary>The line of a skirt from the belt (0) to the hem (1); the armour hangs along it too.</summary>
readonly struct SkirtLine(FigureSpec spec)
{
    const double Waist = 0.255;

    readonly bool _dress = spec.Dress;

    /// <summary>
    /// The order of the tests matters: riding overrides the dress, and the dress overrides the long
    /// robe.
    /// </summary>
    public double HemRadius { get; } = spec.Mounted ? 0.40 : spec.Dress ? 0.52 : spec.LongRobe ? 0.47 : 0.42;

    public double HemY { get; } = spec.Mounted ? 0.50 : spec.LongRobe ? 0.07 : 0.36;

    /// <summary>
    /// The power bends the side of the skirt: 0.8 makes it swell soon below the belt, 1.1 keeps a
    /// dress slim for longer. For a plain figure on foot, At(0.5) gives a radius of 0.255 + 0.165 *
    /// 0.574, about 0.35, at height 0.62.
    /// </summary>
    public (double Radius, double Y) At(double down) =>
        (Mix(Waist, HemRadius, Math.Pow(down, _dress ? 1.1 : 0.8)), Mix(_dress ? 0.95 : 0.88, HemY, down));

    /// <summary>Nine folds that fade towards the belt.</summary>
    public static double Fold(double angle, double height) =>
        1 + (1 - height) * (0.045 * Math.Cos(9 * angle) + 0.02 * Math.Cos(4 * angle + 1));
}
