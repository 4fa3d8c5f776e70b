/*
 * Makes the looping motions of a figure that stands, walks, runs or rides. Each lays waves over a
 * pose from Stances, and the waves fit a whole number of times into the loop, so its end meets its
 * beginning. Walk, Run and Gallop get their steps from FootPath, with a shift in phase for each
 * foot or hoof. Their Speed comes from the same reach and standing time, so a change to one of
 * these keeps feet and ground together only if both places use it.
 */
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Walking, running and galloping: each foot stands, is carried past the ground, and swings forward again.</summary>
static class Gaits
{
    public static Motion Idle(FigureSpec spec) => Breathing(Stances.Guard(spec));

    /// <summary>Holds a pose, alive.</summary>
    public static Motion Breathing(Pose rest) =>
        new(2.8, second =>
        {
            // The period equals the length of the motion; with another number the pose would jump
            // at each new round.
            double breath = Math.Sin(Math.Tau * second / 2.8);
            return rest with
            {
                Chest = rest.Chest + Point(1.2 * breath, 0, 0),
                Head = rest.Head + Point(-0.8 * breath, 0, 0),
                RightHand = rest.RightHand + Point(0, 0.008 * breath, 0),
                LeftHand = rest.LeftHand + Point(0, 0.008 * breath, 0),
                Cape = rest.Cape + (float)(1.5 * breath),
                Plume = rest.Plume + (float)(3 * breath),
                Horse = rest.Horse with { Neck = (float)(1.5 * breath), Tail = (float)(5 * breath) },
            };
        })
        { Loops = true };

    /// <summary>
    /// A mounted figure gallops here as well as in Run, as there is no slower gait for the horse.
    /// </summary>
    public static Motion Walk(FigureSpec spec) => spec.Mounted ? Gallop(spec) : Walk(Stances.Guard(spec), spec.LongRobe);

    /// <param name="robed">Short steps, so that the knees stay inside the robe.</param>
    static Motion Walk(Pose guard, bool robed)
    {
        // Standing for more than half the time means that both feet are down together for 0.05 of
        // the round, twice in each: a walk never leaves the ground.
        const double seconds = 0.62, standing = 0.55;
        double reach = robed ? 0.17 : 0.30, lift = robed ? 0.05 : 0.15;
        return new(seconds, second =>
        {
            double phase = second / seconds, sway = Math.Cos(Math.Tau * phase); // 1: the left foot is in front
            return guard with
            {
                Shift = Point(0, 0.02 - 0.02 * Math.Cos(2 * Math.Tau * phase), 0.02),
                Hips = Point(3, -7 * sway, 0),
                Chest = guard.Chest + Point(5, 12 * sway, 0),
                Head = guard.Head + Point(-5, -5 * sway, 0),
                RightHand = guard.RightHand + Point(0, 0, 0.05 * sway),
                LeftHand = guard.LeftHand + Point(0, 0, -0.10 * sway * (1 - guard.Hold)),
                LeftFoot = FootPath(phase, reach, standing, lift, 0.02),
                RightFoot = FootPath(phase + 0.5, reach, standing, lift, 0.02),
                Skirt = (float)(3 + 2 * Math.Cos(2 * Math.Tau * phase)),
                Cape = (float)(16 + 4 * Math.Sin(2 * Math.Tau * phase)),
                Plume = (float)(-10 + 5 * Math.Sin(2 * Math.Tau * phase)),
            };
        })
        { Loops = true, Speed = 2 * reach / (standing * seconds) };
    }

    public static Motion Run(FigureSpec spec) => spec.Mounted ? Gallop(spec) : Run(Stances.Guard(spec), spec.LongRobe);

    /// <summary>Leans into it, and flies for a moment between two steps.</summary>
    static Motion Run(Pose guard, bool robed)
    {
        const double seconds = 0.52;
        // Each foot stands for well under half the round, so both are in the air in between:
        // without a robe for 0.5 − 0.28 = 0.22 of the round, or 0.11 seconds.
        var (reach, standing, lift) = robed ? (0.20, 0.22, 0.08) : (0.34, 0.28, 0.26);
        return new(seconds, second =>
        {
            // Sink is 1 in the middle of each foot's stand, where the body is lowest, and −1 in
            // the middle of the flight.
            double phase = second / seconds, sway = Math.Cos(Math.Tau * phase), sink = Math.Cos(2 * Math.Tau * (phase - standing / 2));
            return guard with
            {
                Shift = Point(0, 0.02 - 0.04 * sink, 0.06),
                Hips = Point(robed ? 4 : 8, -9 * sway, 0),
                Chest = guard.Chest + Point(11, 15 * sway, 0),
                Head = guard.Head + Point(-14, -6 * sway, 0),
                RightHand = guard.RightHand + Point(0, 0, 0.08 * sway),
                LeftHand = guard.LeftHand + Point(0, 0, -0.16 * sway * (1 - guard.Hold)),
                LeftFoot = FootPath(phase, reach, standing, lift, 0.02),
                RightFoot = FootPath(phase + 0.5, reach, standing, lift, 0.02),
                Skirt = (float)(7 + 3 * sink),
                Cape = (float)(36 + 6 * sink),
                Plume = (float)(-20 + 5 * sink),
            };
        })
        { Loops = true, Speed = 2 * reach / (standing * seconds) };
    }

    /// <summary>Hind legs push off one after the other, the forelegs catch the weight, then the horse flies for a moment.</summary>
    static Motion Gallop(FigureSpec spec)
    {
        const double seconds = 0.52, reach = 0.34, standing = 0.36;
        var rider = Stances.Guard(spec);
        return new(seconds, second =>
        {
            // Rock tips the horse and moves the rider with it, so chest and head follow the same
            // wave as Rear and Neck.
            double phase = second / seconds, rock = Math.Sin(Math.Tau * (phase - 0.10));
            return rider with
            {
                Shift = Point(0, 0.03 + 0.03 * rock, 0.02),
                Chest = rider.Chest + Point(16 + 4 * rock, 0, 0),
                Head = rider.Head + Point(-14 - 3 * rock, 0, 0),
                Cape = (float)(38 + 6 * rock),
                Plume = -20,
                Horse = new()
                {
                    Rise = (float)(0.02 + 0.07 * Math.Sin(Math.Tau * (phase + 0.12))),
                    Rear = (float)(-7 * rock),
                    Neck = (float)(12 + 8 * rock),
                    Head = (float)(-8 - 5 * rock),
                    Tail = (float)(-48 + 8 * rock),
                    RightHind = FootPath(phase, reach, standing, 0.20),
                    LeftHind = FootPath(phase - 0.12, reach, standing, 0.20),
                    RightFore = FootPath(phase - 0.42, reach, standing, 0.26),
                    LeftFore = FootPath(phase - 0.56, reach, standing, 0.26),
                },
            };
        })
        { Loops = true, Speed = 2 * reach / (standing * seconds) };
    }

    /// <summary>The path of one foot. It comes down in front at phase 0.</summary>
    /// <param name="reach">How far it goes before and behind the body.</param>
    /// <param name="standing">Part of the time that it is on the ground.</param>
    static Vector3 FootPath(double phase, double reach, double standing, double lift, double outwards = 0)
    {
        // Brings any phase into 0 … 1, negative ones too: −0.56 becomes 0.44.
        phase -= Math.Floor(phase);
        // On the ground the foot must move evenly, as Speed is one constant number; any easing
        // here would make it slide.
        if (phase < standing) return Point(outwards, 0, Mix(reach, -reach, phase / standing));
        double swing = (phase - standing) / (1 - standing);
        // Forwards it starts and ends gently. The power of 0.8 puts the highest point at about
        // 0.42 of the swing, so the foot is picked up faster than it is set down. Both ends meet
        // the standing part at height 0.
        return Point(outwards, lift * Math.Sin(Math.PI * Math.Pow(swing, 0.8)), Mix(-reach, reach, swing * swing * (3 - 2 * swing)));
    }
}
