namespace Qingshi.Art.Figures;

/// <summary>How a pose is reached from the one before.</summary>
public enum Pace
{
    /// <summary>Starts and ends gently.</summary>
    Even,
    /// <summary>Gets faster until it hits.</summary>
    Blow,
    /// <summary>Swings out.</summary>
    Settle,
}

/// <summary>A pose, and the second at which it is reached.</summary>
public readonly record struct KeyPose(double Second, Pose Pose, Pace Pace = Pace.Even);

/// <summary>A movement from its beginning to its end. Scenes blend from one to the next in 0.12 … 0.2 seconds.</summary>
public sealed class Motion(double seconds, Func<double, Pose> poseAt)
{
    public double Seconds => seconds;

    /// <summary>The second at which a blow lands, an arrow leaves the string or a spell breaks out.</summary>
    public double Strike { get; init; }

    /// <summary>Begins again when it is over; other motions stay in their last pose.</summary>
    public bool Loops { get; init; }

    /// <summary>Units per second at which the ground must pass, so that the feet do not slide.</summary>
    public double Speed { get; init; }

    public Pose At(double second) => poseAt(Loops ? second % seconds : Math.Min(second, seconds));

    /// <summary>One round of a loop.</summary>
    public Motion Once() => new(seconds, poseAt) { Strike = Strike, Speed = Speed };

    /// <summary>The same movement in longer or shorter time.</summary>
    public Motion Stretched(double factor) =>
        new(seconds * factor, second => poseAt(second / factor)) { Strike = Strike * factor, Loops = Loops, Speed = Speed / factor };

    /// <summary>The same movement with every pose changed; the change also gets the second.</summary>
    public Motion Altered(Func<double, Pose, Pose> change) =>
        new(seconds, second => change(second, poseAt(second))) { Strike = Strike, Loops = Loops, Speed = Speed };

    public static Motion Of(double strike, params KeyPose[] keys) =>
        new(keys[^1].Second, second => Between(keys, second)) { Strike = strike };

    static Pose Between(KeyPose[] keys, double second)
    {
        int next = 1;
        while (next < keys.Length - 1 && keys[next].Second < second) next++;
        var (from, to) = (keys[next - 1], keys[next]);
        double t = Math.Clamp((second - from.Second) / (to.Second - from.Second), 0, 1);
        return Pose.Blend(from.Pose, to.Pose, to.Pace switch
        {
            Pace.Blow => t * t,
            Pace.Settle => 1 - (1 - t) * (1 - t),
            _ => t * t * (3 - 2 * t),
        });
    }
}
