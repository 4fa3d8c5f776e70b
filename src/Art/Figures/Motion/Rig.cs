using Qingshi.Art.Models;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>One half of the body. Its sign is that of its x coordinates.</summary>
sealed record Side(int Sign, Joint Arm, Joint Forearm, Joint Hand, Joint Leg, Joint Shin)
{
    public static readonly Side Right = new(-1, Joint.RightArm, Joint.RightForearm, Joint.RightHand, Joint.RightLeg, Joint.RightShin);
    public static readonly Side Left = new(1, Joint.LeftArm, Joint.LeftForearm, Joint.LeftHand, Joint.LeftLeg, Joint.LeftShin);
    public static readonly Side[] Both = [Right, Left];
}

/// <summary>Where the joints are while the figure stands upright with hanging arms.</summary>
sealed class Rig
{
    public const int JointsOnFoot = (int)Joint.Nock + 1, AllJoints = (int)Joint.LeftHindshin + 1;

    /// <summary>How a rider sits on his horse, measured from where he would stand.</summary>
    public static readonly Vector3 Saddle = Point(0, 0.47, -0.10);

    /// <summary>Where the string of a bow is, seen from its grip.</summary>
    public static readonly Vector3 BowString = Point(0, 0, -0.19);

    readonly Vector3[] _places = new Vector3[AllJoints];

    public Rig(FigureSpec spec)
    {
        double build = spec.Build;
        this[Joint.Hips] = Point(0, 0.74, 0);
        this[Joint.Chest] = Point(0, 0.90, 0);
        this[Joint.Head] = Point(0, 1.40, 0);
        this[Joint.Skirt] = Point(0, 0.86, 0);
        this[Joint.Cape] = Point(0, 1.34, -0.16);
        this[Joint.CapeEnd] = Point(0, 0.84, -0.40);
        this[Joint.Plume] = Point(0, 2.08, 0);
        foreach (var side in Side.Both)
        {
            double shoulder = 0.335 * build + 0.03;
            this[side.Arm] = Point(side.Sign * shoulder, 1.265, 0);
            this[side.Forearm] = Point(side.Sign * (shoulder + 0.03), 1.00, 0);
            this[side.Hand] = Point(side.Sign * (shoulder + 0.04), 0.745, 0);
            this[side.Leg] = Point(side.Sign * 0.15 * build, 0.72, 0);
            this[side.Shin] = Point(side.Sign * 0.155 * build, 0.42, 0);
        }

        this[Joint.Nock] = this[Joint.LeftHand] + BowString;

        Mounted = spec.Mounted;
        this[Joint.HorseBody] = Point(0, 0.80, -0.50);
        this[Joint.HorseNeck] = Point(0, 0.98, 0.46);
        this[Joint.HorseHead] = Point(0, 1.56, 0.80);
        this[Joint.HorseTail] = Point(0, 1.00, -0.68);
        foreach (var leg in HorseLeg.All)
        {
            this[leg.Upper] = Point(leg.Sign * 0.185, 0.68, leg.Z);
            this[leg.Lower] = Point(leg.Sign * 0.185, 0.36, leg.Z);
        }
    }

    public bool Mounted { get; }

    public int Joints => Mounted ? AllJoints : JointsOnFoot;

    public Vector3 this[Joint joint]
    {
        get => _places[(int)joint];
        private set => _places[(int)joint] = value;
    }
}

/// <param name="Z">How far the leg stands in front of the horse's middle.</param>
sealed record HorseLeg(int Sign, double Z, Joint Upper, Joint Lower)
{
    public static readonly HorseLeg[] All =
    [
        new(-1, 0.42, Joint.RightForeleg, Joint.RightForeshin), new(1, 0.42, Joint.LeftForeleg, Joint.LeftForeshin),
        new(-1, -0.48, Joint.RightHindleg, Joint.RightHindshin), new(1, -0.48, Joint.LeftHindleg, Joint.LeftHindshin),
    ];

    public bool Front => Z > 0;
}
