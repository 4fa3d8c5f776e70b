/*
 * Builds the motions of a figure that is hit, falls, rears its horse or cheers. Each starts from a
 * pose out of Stances and varies it; most hand their poses and times to Motion.Of, while Cheer
 * computes its pose from the running time. Struck is the recoil shared by the hit and both falls.
 * Where Struck or Cheer has altered a rider, Stances.InSaddle must come afterwards, because it
 * restores the seat and feet they overwrite.
 */
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>What happens to a figure: hit, felled, victorious.</summary>
static class Reactions
{
    public static Motion Hit(FigureSpec spec)
    {
        var guard = Stances.Guard(spec);
        var struck = Struck(guard);
        // Robed shortens the step back from 0.30 to 0.12; for a rider, InSaddle then replaces both
        // feet anyway.
        if (spec.LongRobe) struck = Stances.Robed(struck);
        if (spec.Mounted) struck = Stances.InSaddle(struck) with { Horse = new() { Rear = 5, Neck = -14, Head = -10 } };
        // Giving the struck pose twice holds it from 0.07 to 0.16 before the figure returns to its
        // guard.
        return Motion.Of(0, new(0, guard), new(0.07, struck, Pace.Settle), new(0.16, struck), new(0.42, guard));
    }

    /// <summary>
    /// The right hand and weapon move relative to the guard, so a pole turned (62, 22, 0) goes to
    /// (40, 22, 14). Hold must be 0: at 1 the skeleton keeps the left hand on the shaft and ignores
    /// LeftHand.
    /// </summary>
    static Pose Struck(Pose guard) => guard with
    {
        Shift = Point(0, -0.05, -0.12),
        Hips = Point(-6, 0, 0),
        Chest = Point(-20, 16, 0),
        Head = Point(18, -14, 8),
        RightHand = guard.RightHand + Point(0.08, 0.08, 0.04),
        RightWeapon = guard.RightWeapon + Point(-22, 0, 14),
        Hold = 0,
        LeftHand = Point(0.16, 1.08, 0.12),
        RightFoot = Point(0.07, 0, -0.30),
        LeftFoot = Point(0.05, 0, 0.12),
        Cape = -6,
        Plume = 24,
    };

    /// <summary>Thrown on the back; the figure stays there.</summary>
    public static Motion Fall(FigureSpec spec)
    {
        var guard = Stances.Guard(spec);
        if (spec.Mounted) return FallWithHorse(guard);

        var reeling = Struck(guard) with
        {
            Tilt = Point(-12, 0, 0),
            Shift = Point(0, -0.06, -0.06),
            LeftHand = Point(0.30, 1.40, 0.10),
            LeftFoot = Point(0.05, 0.10, 0.24),
        };
        // Hands hang from the chest and weapons turn with the body, so both tip over with Tilt.
        // Feet are measured from the ground and need lying positions of their own.
        var lying = reeling with
        {
            Tilt = Point(-84, 0, 5),
            Shift = Point(0, 0.22, 0.55),
            Hips = default,
            Chest = Point(-4, 6, 0),
            Head = Point(14, 12, 0),
            Broadside = 0,
            RightHand = Point(0.25, 1.28, 0.02),
            RightWeapon = Point(0, 0, 62),
            LeftHand = Point(0.27, 1.20, 0.02),
            LeftWeapon = Point(0, 0, -50),
            RightFoot = Point(0.10, 0.09, 0.52),
            LeftFoot = Point(0.10, 0.02, 0.30),
            Cape = 0,
            Plume = 0,
            Skirt = 0,
        };
        var bounce = lying with
        {
            Shift = Point(0, 0.29, 0.57),
            Chest = Point(8, 6, 0),
            LeftFoot = Point(0.12, 0.26, 0.46),
            RightFoot = Point(0.12, 0.22, 0.54)
        };
        // The body lands at 0.42, bounces 0.07 higher at 0.50 and drops back. The motion ends on
        // the lying pose, not on the guard.
        return Motion.Of(0, new(0, guard), new(0.12, reeling, Pace.Settle), new(0.42, lying, Pace.Blow), new(0.50, bounce, Pace.Settle),
            new(0.60, lying, Pace.Blow), new(0.80, lying));
    }

    static Motion FallWithHorse(Pose guard)
    {
        var rearing = Stances.InSaddle(Struck(guard)) with { Horse = Attacks.Rearing(14) };
        // A new Horse drops the rearing. The skeleton applies Roll to horse and rider together and
        // lifts them by 0.30 * 78 / 80, about 0.29, so that the horse lies on the ground and not
        // in it.
        var lying = rearing with
        {
            Chest = Point(4, 0, -10),
            Head = Point(0, 0, -22),
            Broadside = 0,
            RightHand = Point(0.24, 1.20, 0.10),
            RightWeapon = Point(70, 20, 0),
            Horse = new()
            {
                Roll = 78,
                Neck = 10,
                Head = -10,
                Tail = -10,
                RightFore = Point(0, 0.16, 0.26),
                LeftFore = Point(0, 0.26, 0.16),
                RightHind = Point(0, 0.12, 0.14),
                LeftHind = Point(0, 0.2, -0.10),
            },
        };
        return Motion.Of(0, new(0, guard), new(0.20, rearing, Pace.Settle), new(0.62, lying, Pace.Blow),
            new(0.70, lying with { Horse = lying.Horse with { Roll = 72 } }, Pace.Settle), new(0.80, lying, Pace.Blow), new(1.0, lying));
    }

    /// <summary>A horse shows itself: it rears, comes down and shakes its head. Somebody on foot cheers.</summary>
    public static Motion Rear(FigureSpec spec)
    {
        // Cheer loops, but this reaction is meant to play a single time.
        if (!spec.Mounted) return Cheer(spec).Once();
        var rest = Stances.Rest(spec);
        var shaking = new Horse { Neck = 12, Head = -10, Tail = -20 };
        return Motion.Of(0, new(0, rest), new(0.35, rest with { Horse = Attacks.Rearing(24) }),
            new(0.75, rest with { Horse = Attacks.Rearing(28) }),
            new(1.0, rest with { Horse = shaking }, Pace.Blow), new(1.3, rest with { Horse = shaking with { Neck = -8, Head = 8 } }),
            new(1.7, rest));
    }

    /// <summary>Jumps for joy, weapon in the air.</summary>
    public static Motion Cheer(FigureSpec spec)
    {
        const double seconds = 0.70;
        var guard = Stances.Guard(spec);
        bool upright = Stances.GripOf(spec.Weapon) is Grip.Pole or Grip.Blade or Grip.Pair or Grip.Light;
        var arms = guard with
        {
            Chest = Point(-8, 0, 0),
            Head = Point(-10, 0, 0),
            Broadside = upright ? 1 : 0,
            Hold = 0,
            RightHand = Point(0.14, 1.50, 0.30),
            RightWeapon = upright ? Point(30, 0, 6) : guard.RightWeapon,
            LeftHand = Point(0.20, 1.54, 0.08),
            LeftWeapon = Point(0, 0, -14),
        };
        // The crouch has its arms not quite halfway up, and bends the chest forward where the
        // cheer leans it back.
        var crouch = Pose.Blend(guard, arms, 0.45) with { Chest = Point(10, 0, 0), Head = Point(-8, 0, 0) };
        return new(seconds, second =>
        {
            // One sine gives both halves of the cycle: jump is above 0 from phase 0.22 to 0.72 and
            // peaks at 0.47, bend fills the rest. The feet must rise with the jump, or
            // Skeleton.Sinking would pull the body down again until the legs reached the ground.
            double phase = second / seconds, jump = Math.Max(0, Math.Sin(Math.Tau * (phase - 0.22))),
                bend = Math.Max(0, -Math.Sin(Math.Tau * (phase - 0.22)));
            // The arms go up between phases 0.15 and 0.40 and come down between 0.72 and 0.98, so
            // the cycle starts and ends in the crouch and loops without a jerk.
            var pose = Pose.Blend(crouch, arms, Step(0.15, 0.40, phase) * (1 - Step(0.72, 0.98, phase)));
            if (spec.Mounted) return Stances.InSaddle(pose) with { Horse = Attacks.Rearing((float)(20 * jump)) };
            return pose with
            {
                Shift = Point(0, 0.20 * jump - 0.09 * bend, 0),
                Cape = (float)(10 - 14 * jump),
                Plume = (float)(8 - 20 * jump),
                RightFoot = Point(0.05 + 0.03 * jump, 0.15 * jump, -0.06 * jump),
                LeftFoot = Point(0.05 + 0.03 * jump, 0.18 * jump, -0.10 * jump),
            };
        })
        { Loops = true };
    }
}
