/*
 * Builds the motions with which a figure strikes, shoots or casts. Of picks one by weapon and
 * grip, Spell takes the cast whatever the weapon, and both pass the result through Fitted, which
 * adapts it to a full left hand, a long robe or a horse. Each motion starts and ends in the guard
 * pose, so it joins on to a figure standing on guard. Its key poses are copies of one another with
 * changes, so a value that is not named carries over from the pose copied. The first argument of
 * Motion.Of is the second of the strike and has to be kept in step with the keys.
 */
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Blows, shots and spells; which one a figure uses follows from its weapon.</summary>
static class Attacks
{
    /// <summary>The usual attack.</summary>
    public static Motion Of(FigureSpec spec)
    {
        var guard = Stances.Guard(spec);
        // The order of the cases matters. Those that ask for a weapon come before the grip that
        // could also match, so a spear thrusts and a staff casts even if held as a pole. What no
        // case names ends in the last one and casts.
        return Fitted(spec, guard, Stances.GripOf(spec.Weapon) switch
        {
            _ when spec.Weapon is Weapon.Serpent or Weapon.Spear or Weapon.Lance or Weapon.HookSpear => Thrust(guard),
            _ when spec.Weapon == Weapon.Staff => Cast(guard, false),
            Grip.Pole => Swing(guard),
            _ when spec.Weapon is Weapon.Knives or Weapon.Chain => Cut(guard),
            Grip.Blade or Grip.Empty => Cut(guard),
            Grip.Pair => DoubleCut(guard),
            Grip.Bow => Shot(guard),
            Grip.Crossbow => Bolt(guard),
            var grip => Cast(guard, grip == Grip.Light),
        });
    }

    /// <summary>Calls up a skill.</summary>
    public static Motion Spell(FigureSpec spec)
    {
        var guard = Stances.Guard(spec);
        return Fitted(spec, guard, Cast(guard, Stances.GripOf(spec.Weapon) == Grip.Light));
    }

    /// <summary>A shield stays where it is, a long robe shortens the steps, a horse rears while its rider winds up.</summary>
    static Motion Fitted(FigureSpec spec, Pose guard, Motion attack)
    {
        // Hold goes to 0 as well, since otherwise the left hand would still be put on the shaft of
        // the right weapon.
        if (spec.LeftHandFull)
            attack = attack.Altered((_, pose) => pose with { Hold = 0, LeftHand = guard.LeftHand, LeftWeapon = guard.LeftWeapon });
        if (spec.LongRobe) attack = attack.Altered((_, pose) => Stances.Robed(pose));
        if (!spec.Mounted) return attack;
        // This change comes last, so it gets poses in which the shield and the robe are already
        // settled.
        return attack.Altered((second, pose) =>
        {
            // Up during the first 0.7 of the wind-up, down within 0.25 seconds after the strike.
            // For a strike at 0.42 the horse is fully up at 0.294, stays so until 0.42 and stands
            // again at 0.67, before the swing ends at 0.90.
            float rise = (float)(Step(0, 0.7 * attack.Strike, second) * (1 - Step(attack.Strike, attack.Strike + 0.25, second)));
            // The chest is taken from the pose before it was seated, so the turn of the blow is
            // kept, with up to 10 degrees of pitch added.
            return Stances.InSaddle(pose) with { Chest = pose.Chest + Point(10 * rise, 0, 0), Horse = Rearing(17 * rise) };
        });
    }

    /// <summary>Hind legs on the ground, forelegs beating the air.</summary>
    public static Horse Rearing(float degrees)
    {
        // 17 degrees is the full height, for which the numbers below are meant. Everything grows
        // in proportion: 8.5 degrees lifts the right foreleg by 0.31, and 0 gives a horse at rest.
        float high = degrees / 17;
        return new()
        {
            Rear = degrees,
            Neck = -6 * high,
            Head = 12 * high,
            Tail = -24 * high,
            RightFore = Point(0, 0.62, 0.10) * high,
            LeftFore = Point(0, 0.42, 0.24) * high,
            RightHind = Point(0, 0, 0.05) * high,
            LeftHind = Point(0, 0, -0.04) * high,
        };
    }

    /// <summary>A long blade comes down from over the shoulder.</summary>
    static Motion Swing(Pose guard)
    {
        // The chest turns by −34 and the head by 30, so the face stays nearly on the target. The
        // negative Grip puts the left hand below the right one.
        var windUp = guard with
        {
            Shift = Point(0, -0.03, -0.05),
            Chest = Point(-8, -34, 0),
            Head = Point(4, 30, 0),
            RightHand = Point(0.055, 1.36, 0.02),
            RightWeapon = Point(-38, -10, 14),
            Hold = 1,
            Grip = -0.34f,
            Broadside = 0,
            RightFoot = Point(0.05, 0, -0.22),
            LeftFoot = Point(0.05, 0, 0.16),
            Cape = 0,
        };
        // Angles blend as plain numbers, so the pitch from −38 to 76 carries the blade over the
        // top, through upright, and not round behind.
        var hit = windUp with
        {
            Shift = Point(0, -0.06, 0.14),
            Chest = Point(20, 26, 0),
            Head = Point(-16, -22, 0),
            RightHand = Point(-0.245, 1.06, 0.44),
            RightWeapon = Point(76, 8, 10),
            LeftFoot = Point(0.05, 0, 0.42),
            Cape = 28,
            Plume = -18,
            Skirt = 4,
        };
        var through = hit with
        {
            Chest = Point(26, 32, 0),
            Head = Point(-20, -26, 0),
            RightHand = Point(-0.26, 0.96, 0.40),
            RightWeapon = Point(98, 12, 6),
            Cape = 20
        };
        // The wind-up is listed twice to hold it from 0.24 to 0.31. Blow then squares the time, so
        // most of the way is covered just before 0.42, which is also the strike.
        return Motion.Of(0.42, new(0, guard), new(0.24, windUp), new(0.31, windUp), new(0.42, hit, Pace.Blow),
            new(0.52, through, Pace.Settle),
            new(0.90, guard));
    }

    static Motion Thrust(Pose guard)
    {
        // The weapon is nearly level already, at 84 degrees, and stays so until the hit at 88: the
        // point goes straight forwards instead of sweeping.
        var windUp = guard with
        {
            Shift = Point(0, -0.05, -0.08),
            Chest = Point(-2, -38, 0),
            Head = Point(0, 34, 0),
            RightHand = Point(0.02, 1.04, -0.14),
            RightWeapon = Point(84, 8, 0),
            Hold = 1,
            Grip = 0.44f,
            Broadside = 1,
            RightFoot = Point(0.05, 0, -0.24),
            LeftFoot = Point(0.05, 0, 0.14),
            Cape = 2,
        };
        // The right hand comes forward by 0.54, from −0.14 to 0.40, while Grip shrinks from 0.44
        // to 0.34, so the shaft slides through the left hand.
        var hit = windUp with
        {
            Shift = Point(0, -0.06, 0.16),
            Chest = Point(14, 24, 0),
            Head = Point(-12, -20, 0),
            RightHand = Point(-0.14, 1.08, 0.40),
            RightWeapon = Point(88, 2, 0),
            Grip = 0.34f,
            LeftFoot = Point(0.05, 0, 0.42),
            Cape = 26,
            Plume = -18,
            Skirt = 4,
        };
        return Motion.Of(0.36, new(0, guard), new(0.22, windUp), new(0.27, windUp), new(0.36, hit, Pace.Blow),
            new(0.46, hit), new(0.80, guard));
    }

    /// <summary>One hand, from over the shoulder.</summary>
    static Motion Cut(Pose guard)
    {
        var windUp = guard with
        {
            Shift = Point(0, -0.02, -0.04),
            Chest = Point(-8, -32, 0),
            Head = Point(4, 28, 0),
            RightHand = Point(0.095, 1.46, -0.04),
            RightWeapon = Point(-52, 0, 10),
            Broadside = 0,
            RightFoot = Point(0.05, 0, -0.20),
            LeftFoot = Point(0.05, 0, 0.14),
            Cape = 0,
        };
        // The left hand swings out and back from its place on guard, against the arm that strikes.
        var hit = windUp with
        {
            Shift = Point(0, -0.05, 0.14),
            Chest = Point(18, 30, 0),
            Head = Point(-14, -26, 0),
            RightHand = Point(-0.165, 1.08, 0.46),
            RightWeapon = Point(80, 8, 0),
            LeftHand = guard.LeftHand + Point(0.10, 0, -0.12),
            LeftFoot = Point(0.05, 0, 0.38),
            Cape = 26,
            Plume = -16,
            Skirt = 4,
        };
        // The blade passes level, 90 degrees, and goes on to 112, so that the blow does not stop
        // dead at the hit.
        var through = hit with { Chest = Point(22, 38, 0), RightHand = Point(-0.22, 0.92, 0.42), RightWeapon = Point(112, 16, 0) };
        return Motion.Of(0.34, new(0, guard), new(0.20, windUp), new(0.25, windUp), new(0.34, hit, Pace.Blow),
            new(0.43, through, Pace.Settle),
            new(0.75, guard));
    }

    /// <summary>Both weapons at once, crossing in front.</summary>
    static Motion DoubleCut(Pose guard)
    {
        // Points of hands count outwards on either side, so both hands take the same numbers.
        // Turns are not mirrored, so the roll of the left weapon needs the opposite sign.
        var windUp = guard with
        {
            Shift = Point(0, -0.02, -0.05),
            Chest = Point(-12, 0, 0),
            Head = Point(6, 0, 0),
            RightHand = Point(0.14, 1.46, 0),
            RightWeapon = Point(-42, 0, 20),
            LeftHand = Point(0.14, 1.46, 0),
            LeftWeapon = Point(-42, 0, -20),
            RightFoot = Point(0.06, 0, -0.18),
            LeftFoot = Point(0.06, 0, 0.12),
            Cape = 0,
        };
        // Negative outwards values bring each hand in past its shoulder. The left one is 0.08
        // higher, so the arms cross at different heights.
        var hit = windUp with
        {
            Shift = Point(0, -0.06, 0.16),
            Chest = Point(22, 0, 0),
            Head = Point(-18, 0, 0),
            RightHand = Point(-0.14, 1.04, 0.42),
            RightWeapon = Point(82, 22, 0),
            LeftHand = Point(-0.14, 1.12, 0.40),
            LeftWeapon = Point(74, -22, 0),
            LeftFoot = Point(0.06, 0, 0.40),
            Cape = 28,
            Plume = -18,
            Skirt = 4,
        };
        return Motion.Of(0.38, new(0, guard), new(0.22, windUp), new(0.28, windUp), new(0.38, hit, Pace.Blow),
            new(0.48, hit), new(0.82, guard));
    }

    static Motion Shot(Pose guard)
    {
        // Draw is 1 from here on; the pull itself is the right hand going from −0.36 here to 0.02
        // in the next pose.
        var raised = guard with
        {
            Shift = Point(0, -0.02, 0),
            Chest = Point(0, -62, 0),
            Head = Point(0, 56, 0),
            LeftHand = Point(0.235, 1.27, 0.22),
            LeftWeapon = Point(0, 0, 0),
            RightHand = Point(-0.36, 1.25, 0.36),
            Draw = 1,
            Arrow = 1,
            RightFoot = Point(0.06, 0, -0.17),
            LeftFoot = Point(0.06, 0, 0.17),
        };
        var drawn = raised with { Chest = Point(-3, -66, 0), RightHand = Point(0.02, 1.28, 0.24) };
        var loosed = drawn with
        {
            Chest = Point(-4, -72, 0),
            RightHand = Point(0.18, 1.24, 0.10),
            LeftWeapon = Point(10, 0, 0),
            Draw = 0,
            Arrow = 0,
            Cape = 10
        };
        // The strike lies between the last drawn key and the loosed one. At 0.62 half of that time
        // is over, Settle makes it 0.75, and Draw and Arrow are down to 0.25.
        return Motion.Of(0.62, new(0, guard), new(0.20, raised), new(0.46, drawn), new(0.60, drawn),
            new(0.64, loosed, Pace.Settle), new(0.80, loosed),
            new(1.05, guard));
    }

    static Motion Bolt(Pose guard)
    {
        var aimed = guard with
        {
            Chest = Point(4, -18, 0),
            Head = Point(4, 16, -4),
            RightHand = Point(-0.08, 1.22, 0.22),
            RightWeapon = Point(90, 14, 0),
            LeftFoot = Point(0.05, 0, 0.20)
        };
        var kick = aimed with
        {
            Chest = Point(-4, -20, 0),
            RightHand = Point(-0.06, 1.26, 0.12),
            RightWeapon = Point(80, 14, 0),
            Shift = Point(0, -0.03, -0.05)
        };
        // The aim is held up to 0.46, the very moment of the strike, so the recoil begins only
        // when the bolt leaves.
        return Motion.Of(0.46, new(0, guard), new(0.24, aimed), new(0.46, aimed), new(0.52, kick, Pace.Settle), new(0.90, guard));
    }

    /// <summary>Gathers the air, then throws it open.</summary>
    /// <param name="light">A fan or the like is stretched forwards, so that it never hides the face.</param>
    static Motion Cast(Pose guard, bool light)
    {
        var gather = guard with
        {
            Shift = Point(0, -0.05, -0.02),
            Chest = Point(10, -12, 0),
            Head = Point(8, 8, 0),
            RightHand = Point(-0.14, 0.98, 0.34),
            LeftHand = Point(-0.14, 1.02, 0.34),
            Hold = 0,
            Cape = 0,
        };
        // Made from the guard and not from the gathering pose, so it has to name again whatever
        // that one changed, such as Hold and the hands.
        var open = guard with
        {
            Shift = Point(0, 0.03, 0.03),
            Chest = Point(-12, 0, 0),
            Head = Point(-8, 0, 0),
            Broadside = 1,
            Hold = 0,
            RightHand = light ? Point(-0.06, 1.30, 0.48) : Point(0.20, 1.54, 0.18),
            RightWeapon = light ? Point(52, 0, 0) : Point(10, 0, 4),
            LeftHand = Point(0.16, 1.20, 0.38),
            LeftWeapon = Point(40, 0, 0),
            Cape = 26,
            Plume = 10,
            Skirt = 3,
        };
        // The open pose is not held still: cape and chest sink back a little until 0.95, and only
        // then does the figure return to guard.
        return Motion.Of(0.50, new(0, guard), new(0.30, gather), new(0.50, open, Pace.Blow),
            new(0.95, open with { Cape = 14, Chest = Point(-9, 0, 0) }, Pace.Settle), new(1.25, guard));
    }
}
