/*
 * Chooses the pose of a figure at rest or on guard from its weapon, off hand, robe, age and mount.
 * Rest lays the weapon's grip over Upright, then applies the off hand, the stoop of age and the
 * saddle, in that order. Guard starts from the result of Rest and overrides what fighting changes.
 * Hand positions count outwards from the shoulder and feet outwards from the hip, so equal numbers
 * left and right are mirrored, but the turns of weapons are not.
 */
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>How a weapon is held.</summary>
enum Grip { Empty, Pole, Blade, Pair, Bow, Crossbow, Light, Cradle, Flute, Sleeves, Planted, Shoulder }

/// <summary>Poses at rest: calm on a stand or card, on guard in battle.</summary>
static class Stances
{
    /// <summary>
    /// The ranges follow the order of the Weapon enum and the first match wins, so a weapon's place
    /// in that enum decides its grip. Whatever no arm catches is held as Light.
    /// </summary>
    public static Grip GripOf(Weapon weapon) => weapon switch
    {
        Weapon.None => Grip.Empty,
        <= Weapon.Staff => Grip.Pole,
        <= Weapon.Torch => Grip.Blade,
        <= Weapon.TwinHalberds => Grip.Pair,
        Weapon.Bow => Grip.Bow,
        Weapon.Crossbow => Grip.Crossbow,
        Weapon.Zither or Weapon.Bundle => Grip.Cradle,
        Weapon.Flute => Grip.Flute,
        Weapon.Sleeves => Grip.Sleeves,
        Weapon.SheathedSword => Grip.Planted,
        Weapon.RiceSack => Grip.Shoulder,
        _ => Grip.Light,
    };

    /// <summary>
    /// X is added outside the shoulder: with a build of 1 the shoulder is 0.365 from the middle, so
    /// 0.115 puts the right hand at -0.48. A negative X brings a hand in front of the body, as the
    /// grips for two hands need.
    /// </summary>
    static readonly Pose Upright = new()
    {
        RightHand = Point(0.115, 0.86, 0.20),
        LeftHand = Point(0.095, 0.80, 0.06),
        RightFoot = Point(0.03, 0, 0.03),
        LeftFoot = Point(0.03, 0, -0.02),
        Head = Point(-1, 0, 0),
        Cape = 2,
    };

    /// <summary>Standing at ease.</summary>
    public static Pose Rest(FigureSpec spec)
    {
        // Each grip changes only what differs from Upright, so a value left out here, such as the
        // feet, comes from there.
        var pose = GripOf(spec.Weapon) switch
        {
            Grip.Pole => Upright with
            {
                RightHand = Point(0.175, 0.96, 0.10),
                RightWeapon = Point(0, 0, 3),
                Broadside = 1,
                LeftHand = Point(0.115, 0.86, 0.02)
            },
            Grip.Blade =>
                Upright with { RightHand = Point(0.135, 0.84, 0.18), RightWeapon = Point(64, -16, 0), LeftHand = Point(0.075, 0.92, 0.10) },
            Grip.Pair => Upright with
            {
                RightHand = Point(0.155, 0.82, 0.16),
                RightWeapon = Point(112, -14, 0),
                LeftHand = Point(0.155, 0.82, 0.16),
                LeftWeapon = Point(112, 14, 0),
            },
            Grip.Bow =>
                Upright with { LeftHand = Point(0.135, 0.88, 0.18), LeftWeapon = Point(8, 0, -6), RightHand = Point(0.095, 0.80, 0.05) },
            Grip.Crossbow =>
                Upright with { RightHand = Point(0.02, 0.98, 0.30), RightWeapon = Point(-30, 0, -28), LeftHand = Point(0.02, 0.90, 0.28) },
            Grip.Light => Upright with
            {
                RightHand = Point(-0.065, 0.98, 0.38),
                RightWeapon = Point(-14, 0, 0),
                Broadside = 1,
                LeftHand = Point(0.015, 0.92, 0.22)
            },
            Grip.Cradle => Upright with { RightHand = Point(-0.06, 0.98, 0.30), LeftHand = Point(-0.06, 0.96, 0.34) },
            Grip.Sleeves => Upright with
            {
                RightHand = Point(0.17, 1.30, 0.22),
                RightWeapon = Point(0, 0, 20),
                LeftHand = Point(0.22, 1.02, 0.18),
                LeftWeapon = Point(0, 0, -10),
                Chest = Point(0, 0, 5),
                Head = Point(-4, 0, -8)
            },
            Grip.Planted => Upright with
            {
                RightHand = Point(-0.30, 0.99, 0.40),
                RightWeapon = Point(-14, 0, 0),
                Broadside = 1,
                LeftHand = Point(-0.33, 1.07, 0.38)
            },
            Grip.Shoulder => Upright with { RightHand = Point(0.06, 1.36, 0.22), LeftHand = Point(0.075, 0.92, 0.10) },
            Grip.Flute => Upright with
            {
                RightHand = Point(-0.24, 1.16, 0.44),
                RightWeapon = Point(-17, 0, 0),
                LeftHand = Point(-0.26, 1.28, 0.42),
                Head = Point(6, 0, 0)
            },
            _ => Upright,
        };
        // This runs after the grip because a full left hand overrules where the weapon would put
        // it. The order matters here too: shields are matched before the general case of a full
        // hand.
        pose = spec.OffHand switch
        {
            OffHand.RoundShield or OffHand.TallShield => pose with { LeftHand = Point(0.015, 0.96, 0.26), LeftWeapon = Point(0, 8, 0) },
            _ when spec.LeftHandFull => pose with { LeftHand = Point(0.0, 1.00, 0.32), LeftWeapon = Point(8, 0, 0) },
            _ when spec.Weapon == Weapon.GoBowl => pose with { LeftHand = Point(-0.02, 0.94, 0.34) },
            _ => pose,
        };
        // Added to the grip's own turns, not set, so that a tilt such as that of Sleeves survives.
        // The head hangs from the chest, so 6 forwards and 4 back leave it looking 2 lower than
        // before.
        if (spec.Old) pose = pose with { Chest = pose.Chest + Point(6, 0, 0), Head = pose.Head + Point(-4, 0, 0) };
        return spec.Mounted ? Riding(pose, spec.Weapon == Weapon.Bow) : pose;
    }

    /// <summary>Ready to fight: knees bent, left foot forward, a long weapon slanting forwards so that it never crosses the face.</summary>
    public static Pose Guard(FigureSpec spec)
    {
        // For a rider this pose already sits in the saddle, with the turns of Riding in its chest
        // and head.
        var calm = Rest(spec);
        double step = spec.LongRobe ? 0.05 : 0.15; // a wider one would show through a long robe
        // The feet stand as far behind as in front, and the lowered body makes the skeleton bend
        // the knees. For riders InSaddle later replaces the feet and the shift.
        var pose = calm with { RightFoot = Point(0.05, 0, -step), LeftFoot = Point(0.05, 0, step), Shift = Point(0, -0.035, 0), Cape = 6 };
        // The one-handed pole must come first, since the next arm sets Hold to 1, which takes the
        // left hand off reins or shield and puts it on the shaft, 0.36 along from the right. Where
        // the chest turns aside, the head turns back nearly as far: -30 and 26 leave the face only
        // about 4 off the front. Arms that set Chest and Head also replace the stoop of age. The
        // last arm stands upright again but keeps the step.
        pose = GripOf(spec.Weapon) switch
        {
            Grip.Pole when spec.Mounted || spec.LeftHandFull => pose with
            { RightHand = Point(0.09, 0.92, 0.16), RightWeapon = Point(50, 4, 0), Broadside = 1 },
            Grip.Pole => pose with
            {
                Chest = Point(3, -30, 0),
                Head = Point(-3, 26, 0),
                RightHand = Point(-0.02, 0.90, 0.04),
                RightWeapon = Point(62, 22, 0),
                Broadside = 1,
                Hold = 1,
                Grip = 0.36f,
            },
            Grip.Blade => pose with
            {
                Chest = Point(3, -14, 0),
                Head = Point(-3, 12, 0),
                RightHand = Point(0.05, 0.94, 0.28),
                RightWeapon = Point(64, 10, 0),
                Broadside = 1,
                LeftHand = spec.LeftHandFull ? calm.LeftHand : Point(0.0, 0.98, 0.20),
            },
            Grip.Pair => pose with
            {
                Chest = Point(4, -10, 0),
                Head = Point(-4, 8, 0),
                RightHand = Point(0.08, 0.96, 0.26),
                RightWeapon = Point(62, 10, 8),
                LeftHand = Point(0.06, 0.88, 0.30),
                LeftWeapon = Point(78, -10, -6),
            },
            Grip.Bow => pose with
            {
                Chest = Point(0, -24, 0),
                Head = Point(0, 20, 0),
                LeftHand = Point(0.02, 0.98, 0.38),
                LeftWeapon = Point(24, 0, 14),
                RightHand = Point(-0.10, 0.98, 0.30),
                Draw = 0.4f,
                Arrow = 1
            },
            Grip.Crossbow => pose with { RightHand = Point(-0.06, 1.00, 0.26), RightWeapon = Point(62, 4, 0), Hold = 1, Grip = 0.26f },
            _ => pose with { Shift = default },
        };
        // Riding adds 10 to the chest's turn and 26 to the head's, and Rest has already done so
        // once. Without clearing both first, a rider on guard would be turned by 20 and 52.
        return spec.Mounted ? Riding(pose with { Chest = default, Head = default }, spec.Weapon == Weapon.Bow) : pose;
    }

    /// <summary>Legs round the horse, one hand on the reins, the rider looking past the horse's head.</summary>
    static Pose Riding(Pose pose, bool bow) => InSaddle(pose) with
    {
        LeftHand = bow ? Point(0.10, 0.94, 0.24) : Point(-0.245, 0.98, 0.36),
        LeftWeapon = Point(12, 0, -40),
        RightHand = bow ? Point(-0.245, 0.98, 0.36) : pose.RightHand,
        Chest = pose.Chest + Point(0, 10, 0),
        Head = pose.Head + Point(0, 26, 0),
    };

    /// <summary>Steps that stay inside a long robe.</summary>
    public static Pose Robed(Pose pose)
    {
        // Only Z, the length of the step, shrinks: a foot 0.30 behind ends up 0.12 behind, with
        // its width and height kept.
        var shorter = new Vector3(1, 1, 0.4f);
        return pose with { RightFoot = pose.RightFoot * shorter, LeftFoot = pose.LeftFoot * shorter };
    }

    /// <summary>Only the legs and the seat.</summary>
    public static Pose InSaddle(Pose pose) => pose with
    {
        Shift = default,
        RightFoot = Point(0.24, 0.13, 0.26),
        LeftFoot = Point(0.24, 0.13, 0.26),
        Skirt = -4,
    };
}
