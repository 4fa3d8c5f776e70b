using System.Runtime.InteropServices;

namespace Qingshi.Art.Figures;

/// <summary>
/// How a figure holds itself at one moment. Turns are (pitch, yaw, roll) in degrees. Points of hands and feet are
/// (outwards from shoulder or hip, up from the ground, forwards) in units, the same for both sides and every build.
/// </summary>
public record struct Pose
{
    /// <summary>The whole body moved away from its place, and turned about its feet.</summary>
    public Vector3 Shift, Tilt;

    public Vector3 Hips, Chest, Head;

    /// <summary>Where the hands are; they follow the chest. The elbows find their own place.</summary>
    public Vector3 RightHand, LeftHand;

    /// <summary>Where the things in the hands point, independent of the arm; (0, 0, 0) is upright with the edge forwards.</summary>
    public Vector3 RightWeapon, LeftWeapon;

    /// <summary>1 = the right weapon turns about its own length until its flat side is seen.</summary>
    public float Broadside;

    /// <summary>1 = the left hand is on the shaft of the right weapon, "Grip" above the right hand.</summary>
    public float Hold, Grip;

    /// <summary>1 = the right hand has drawn the bowstring; 1 = an arrow lies on it.</summary>
    public float Draw, Arrow;

    /// <summary>Where the soles are. The body sinks as far as they need.</summary>
    public Vector3 RightFoot, LeftFoot;

    /// <summary>Cloth and feathers blown back, in degrees.</summary>
    public float Skirt, Cape, Plume;

    public Horse Horse;

    /// <summary>Every value between those of two poses.</summary>
    public static Pose Blend(Pose from, Pose to, double t)
    {
        // A pose is nothing but floats, so it blends as one row of numbers.
        var result = MemoryMarshal.Cast<Pose, float>(new Span<Pose>(ref from));
        var other = MemoryMarshal.Cast<Pose, float>(new Span<Pose>(ref to));
        for (int i = 0; i < result.Length; i++) result[i] += (other[i] - result[i]) * (float)t;
        return from;
    }
}

/// <summary>The horse's part of a pose. Hooves are (outwards, up, forwards) from where they stand at rest.</summary>
public record struct Horse
{
    /// <summary>The whole horse lifted, in units; its front lifted, and horse and rider tipped to the right, in degrees.</summary>
    public float Rise, Rear, Roll;

    public float Neck, Head, Tail;

    public Vector3 RightFore, LeftFore, RightHind, LeftHind;

    internal readonly Vector3 Hoof(HorseLeg leg) => leg.Front
        ? leg.Sign < 0 ? RightFore : LeftFore
        : leg.Sign < 0 ? RightHind : LeftHind;
}
