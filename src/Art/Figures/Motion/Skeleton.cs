using Qingshi.Art.Models;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Turns poses into one matrix per joint.</summary>
sealed class Skeleton
{
    const float Squat = 0.15f; // how low somebody crouches before his skirt touches the ground
    const float HalfHorse = 0.30f; // thickness of a lying horse, from its middle to the ground

    readonly Rig _rig;

    public Skeleton(Rig rig)
    {
        _rig = rig;
        Joints = new Matrix4x4[rig.Joints];
        Array.Fill(Joints, Matrix4x4.Identity);
    }

    /// <summary>The matrices that carry the mesh from its upright rest into the world.</summary>
    public Matrix4x4[] Joints { get; }

    /// <param name="place">Where the figure stands, which way it looks and how large it is.</param>
    public void Take(in Pose pose, Matrix4x4 place)
    {
        var seat = Matrix4x4.Identity; // where the figure would stand upright: on the ground, or over a moving saddle
        if (_rig.Mounted)
        {
            TakeHorse(pose.Horse);
            seat = Move(Rig.Saddle) * this[Joint.HorseBody];
            place = Turn(0, 0, pose.Horse.Roll) * Move(0, HalfHorse * Math.Abs(pose.Horse.Roll) / 80, 0) * place;
        }
        var root = Turn(pose.Tilt) * Move(pose.Shift) * seat;
        this[Joint.Root] = root *= Move(0, -Sinking(pose, root, seat), 0);
        var hips = Hang(Joint.Hips, pose.Hips, root);
        var chest = Hang(Joint.Chest, pose.Chest, hips);
        var head = Hang(Joint.Head, pose.Head, chest);
        Hang(Joint.Plume, new(pose.Plume, 0, 0), head);
        Hang(Joint.Skirt, new(pose.Skirt, 0, 0), hips);
        if (!_rig.Mounted && pose.Shift.Y < -Squat) this[Joint.Skirt] = Gathered(_rig[Joint.Skirt].Y, pose.Shift.Y) * this[Joint.Skirt];
        var cape = Hang(Joint.Cape, new(pose.Cape, 0, 0), chest);
        Hang(Joint.CapeEnd, new(pose.Cape * 0.7f, 0, 0), cape);

        foreach (var side in Side.Both)
            Reach(side.Leg, side.Shin, Sole(_rig[side.Shin]), hips, FootOf(side, pose, seat), Point(side.Sign * 0.15, 0.2, 1));

        var toViewer = Vector3.Normalize(new(place.M13, place.M23, place.M33));
        var rightTurn = Flat(Held(pose.RightWeapon, root), toViewer, pose.Broadside);
        var rightHand = TakeArm(Side.Right, chest, HandOf(Side.Right, pose.RightHand, chest), rightTurn);
        var onShaft = rightHand + Vector3.Transform(new(0, pose.Grip, 0), rightTurn);
        var leftTurn = Quaternion.Slerp(Held(pose.LeftWeapon, root), rightTurn, pose.Hold);
        var leftHand = TakeArm(Side.Left, chest, Vector3.Lerp(HandOf(Side.Left, pose.LeftHand, chest), onShaft, pose.Hold), leftTurn);
        TakeString(pose, leftHand, leftTurn, rightHand);

        for (int i = 0; i < Joints.Length; i++) Joints[i] *= place;
    }

    /// <summary>
    /// Cloth that lies over the knees and on the ground, instead of sinking into it, when somebody sits down.
    /// </summary>
    static Matrix4x4 Gathered(float belt, float sunk)
    {
        const float lap = 1.45f, ahead = .1f;
        float tall = (belt + sunk) / belt, wide = 1 / MathF.Sqrt(tall);
        return Matrix4x4.CreateScale(wide, tall, wide * lap, new(0, belt, 0)) * Move(0, 0, ahead);
    }

    Matrix4x4 this[Joint joint]
    {
        get => Joints[(int)joint];
        set => Joints[(int)joint] = value;
    }

    /// <summary>Turns a part about its joint, which follows its parent.</summary>
    Matrix4x4 Hang(Joint joint, Vector3 turn, Matrix4x4 parent) =>
        this[joint] = Move(-_rig[joint]) * Turn(turn) * Move(_rig[joint]) * parent;

    void TakeHorse(Horse horse)
    {
        var body = Hang(Joint.HorseBody, new(-horse.Rear, 0, 0), Move(0, horse.Rise, 0));
        var neck = Hang(Joint.HorseNeck, new(horse.Neck, 0, 0), body);
        Hang(Joint.HorseHead, new(horse.Head, 0, 0), neck);
        Hang(Joint.HorseTail, new(horse.Tail, 0, 0), body);
        foreach (var leg in HorseLeg.All)
        {
            var sole = Sole(_rig[leg.Upper]);
            var hoof = horse.Hoof(leg);
            Reach(leg.Upper, leg.Lower, sole, body, sole + new Vector3(leg.Sign * hoof.X, hoof.Y, hoof.Z), Point(0, 0, leg.Front ? 1 : -1));
        }
    }

    Vector3 TakeArm(Side side, Matrix4x4 chest, Vector3 target, Quaternion held)
    {
        var downOutAndBack = Vector3.TransformNormal(Point(side.Sign * 0.55, -1, -0.45), chest);
        var hand = Reach(side.Arm, side.Forearm, _rig[side.Hand], chest, target, downOutAndBack);
        this[side.Hand] = Move(-_rig[side.Hand]) * Matrix4x4.CreateFromQuaternion(held) * Move(hand);
        return hand;
    }

    /// <summary>The string follows the right hand; the arrow points from it to the bow.</summary>
    void TakeString(in Pose pose, Vector3 bow, Quaternion bowTurn, Vector3 hand)
    {
        var nock = Vector3.Lerp(bow + Vector3.Transform(Rig.BowString, bowTurn), hand, pose.Draw);
        var turn = Between(Vector3.Transform(Vector3.UnitZ, bowTurn), bow - nock) * bowTurn;
        this[Joint.Nock] = Move(-_rig[Joint.Nock]) * Scale(pose.Arrow) * Matrix4x4.CreateFromQuaternion(turn) * Move(nock);
    }

    Vector3 HandOf(Side side, Vector3 hand, Matrix4x4 chest) =>
        Vector3.Transform(new(_rig[side.Arm].X + side.Sign * hand.X, hand.Y, hand.Z), chest);

    Vector3 FootOf(Side side, in Pose pose, Matrix4x4 seat)
    {
        var foot = side.Sign < 0 ? pose.RightFoot : pose.LeftFoot;
        return Vector3.Transform(new(_rig[side.Leg].X + side.Sign * foot.X, foot.Y, foot.Z), seat);
    }

    static Vector3 Sole(Vector3 joint) => joint with { Y = 0 };

    /// <summary>How far the body must come down until both legs are long enough.</summary>
    float Sinking(in Pose pose, Matrix4x4 root, Matrix4x4 seat)
    {
        float sinking = 0;
        foreach (var side in Side.Both)
        {
            float leg = 0.995f * _rig[side.Leg].Y;
            var way = Vector3.Transform(_rig[side.Leg], root) - FootOf(side, pose, seat);
            float upright = MathF.Sqrt(MathF.Max(0, leg * leg - way.X * way.X - way.Z * way.Z));
            sinking = MathF.Max(sinking, way.Y - upright);
        }
        return sinking;
    }

    /// <summary>Bends a limb of two parts so that its end reaches a target, or as far towards it as it can.</summary>
    /// <param name="end">Where the limb ends at rest.</param>
    /// <param name="bend">Where elbow or knee should point.</param>
    /// <returns>Where the limb ends now.</returns>
    Vector3 Reach(Joint upper, Joint lower, Vector3 end, Matrix4x4 parent, Vector3 target, Vector3 bend)
    {
        var start = Vector3.Transform(_rig[upper], parent);
        float first = Vector3.Distance(_rig[upper], _rig[lower]), second = Vector3.Distance(_rig[lower], end);
        var direction = Vector3.Normalize(target - start);
        float distance = Math.Clamp(Vector3.Distance(start, target), MathF.Abs(first - second) + 0.02f, (first + second) * 0.998f);

        float along = (first * first - second * second + distance * distance) / (2 * distance);
        float aside = MathF.Sqrt(MathF.Max(0, first * first - along * along));
        var elbow = start + direction * along + Vector3.Normalize(bend - direction * Vector3.Dot(bend, direction)) * aside;
        var reached = start + direction * distance;

        var turn = Quaternion.CreateFromRotationMatrix(parent);
        turn = Between(Vector3.Transform(_rig[lower] - _rig[upper], turn), elbow - start) * turn;
        this[upper] = Move(-_rig[upper]) * Matrix4x4.CreateFromQuaternion(turn) * Move(start);
        turn = Between(Vector3.Transform(end - _rig[lower], turn), reached - elbow) * turn;
        this[lower] = Move(-_rig[lower]) * Matrix4x4.CreateFromQuaternion(turn) * Move(elbow);
        return reached;
    }

    static Quaternion Held(Vector3 weapon, Matrix4x4 root) => Quaternion.CreateFromRotationMatrix(Turn(weapon) * root);

    /// <summary>Turns a weapon about its own length until the viewer sees its flat side: edge-on, a blade vanishes.</summary>
    static Quaternion Flat(Quaternion held, Vector3 toViewer, float weight)
    {
        var up = Vector3.Transform(Vector3.UnitY, held);
        var flat = toViewer - up * Vector3.Dot(toViewer, up);
        if (weight == 0 || flat.LengthSquared() < 0.01f) return held;
        flat = Vector3.Normalize(flat);
        var edge = Vector3.Cross(flat, up);
        if (Vector3.Dot(edge, Vector3.Transform(Vector3.UnitZ, held)) < 0) (flat, edge) = (-flat, -edge);
        var seen = new Matrix4x4(flat.X, flat.Y, flat.Z, 0, up.X, up.Y, up.Z, 0, edge.X, edge.Y, edge.Z, 0, 0, 0, 0, 1);
        return Quaternion.Slerp(held, Quaternion.CreateFromRotationMatrix(seen), weight);
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    static Quaternion Between(Vector3 from, Vector3 to)
    {
        (from, to) = (Vector3.Normalize(from), Vector3.Normalize(to));
        float dot = Vector3.Dot(from, to);
        if (dot < -0.9999f) return Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);
        var axis = Vector3.Cross(from, to);
        return Quaternion.Normalize(new(axis, 1 + dot));
    }
}
