namespace Qingshi.Art.Figures;

/// <summary>A movement of a figure, and how far it has come.</summary>
/// <param name="Progress">1 at its end; loops count on.</param>
public readonly record struct MovementState(string Name, double Seconds, bool Loops, double Progress);

/// <summary>
/// Plays the movements of one figure by name and blends between them. What has ended gives way to the next: a blow to
/// the stance before it, a bow to standing still.
/// </summary>
public sealed class Actor(FigureSpec spec)
{
    readonly Dictionary<string, Motion> _motions = [];
    Motion? _motion;
    Pose _left; // the pose from which the present movement is reached
    double _blend, _begun, _second;
    bool _struck;

    /// <summary>The movement under way.</summary>
    public string Playing { get; private set; } = "";

    /// <summary>1 = as fast as life, 0 = frozen.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>How much of the movement is done: 1 at its end; loops count on.</summary>
    public double Progress => _motion == null ? 0 : _second / _motion.Seconds;

    public MovementState State => new(Playing, _motion?.Seconds ?? 0, _motion?.Loops ?? false, Progress);

    /// <summary>The movement before the present one, as it stood when it was left.</summary>
    public MovementState Before { get; private set; }

    /// <summary>How far the present movement has taken over from that one, 0 to 1.</summary>
    public double Blended => _second - _begun < _blend ? Space.Step(0, _blend, _second - _begun) : 1;

    /// <summary>Walks or rides until it is set to false; who has marched stands on guard.</summary>
    public bool Moving
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            OnGuard |= value;
            if (value || IsUnderWay) Play(Resting);
        }
    }

    /// <summary>Runs instead of walking, from the next time that it sets out.</summary>
    public bool Hurries { get; set; }

    public bool IsUnderWay => Playing is Movements.Move or Movements.Run;

    /// <summary>Units a second that the ground must pass for the feet not to slide, at a <see cref="Speed"/> of 1.</summary>
    public double Pace => _motion?.Speed ?? 0;

    /// <summary>Rests with the weapon ready, not at ease.</summary>
    public bool OnGuard { get; set; }

    public Pose Pose { get; private set; }

    /// <summary>A movement that does not loop is over.</summary>
    public event Action<string>? Ended;

    /// <summary>A blow lands, an arrow leaves the string, a spell breaks out.</summary>
    public event Action<string>? Struck;

    string Resting => Moving ? (Hurries ? Movements.Run : Movements.Move) : OnGuard ? "Guard" : Movements.Idle;

    /// <summary>How long a movement of this figure takes.</summary>
    public double LengthOf(string name) => Get(name).Seconds;

    /// <summary>The second at which a movement of this figure strikes.</summary>
    public double StrikeOf(string name) => Get(name).Strike;

    /// <param name="blend">Seconds until the new movement has taken over; 0 = at once.</param>
    /// <param name="from">The second of the movement at which it begins; a blow before that is not struck.</param>
    public void Play(string name, double blend = 0.15, double from = 0)
    {
        if (name == Movements.Idle) name = Resting;
        (_left, Before, _blend) = (Pose, State, _motion == null ? 0 : blend);
        (_motion, Playing, _begun, _second) = (Get(name), name, from, from);
        _struck = from > _motion.Strike;
        Advance(0);
    }

    public void Advance(double seconds)
    {
        if (_motion == null) Play(Resting);
        seconds *= Speed;
        double before = _second;
        _second += seconds;
        var pose = _motion!.At(_second);
        Pose = Blended is < 1 and var share ? Pose.Blend(_left, pose, share) : pose;
        if (!_struck && _motion.Strike > 0 && _second >= _motion.Strike)
        {
            _struck = true;
            Struck?.Invoke(Playing);
        }
        if (_motion.Loops || before >= _motion.Seconds || _second < _motion.Seconds) return;
        string ended = Playing;
        if (Movements.After(ended) is { } next) Play(next, 0.2);
        Ended?.Invoke(ended);
    }

    Motion Get(string name)
    {
        if (!_motions.TryGetValue(name, out var found)) _motions[name] = found = Movements.Of(spec, name);
        return found;
    }
}
