namespace Qingshi.Engine.UI;

/// <summary>A point of a curve and the slopes with which the curve comes and goes.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn, float SlopeOut);

/// <summary>A smooth line through keys; it stays level before the first and after the last.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    readonly CurveKey[] _keys = [.. keys.OrderBy(static key => key.Time)];

    /// <summary>Gives back what it gets, from 0 to 1.</summary>
    public static Curve Straight { get; } = new(new(0, 0, 0, 1), new(1, 1, 1, 0));

    public IReadOnlyList<CurveKey> Keys => _keys;

    public float At(float time)
    {
        if (_keys.Length == 0) return 0;
        if (!(time > _keys[0].Time)) return _keys[0].Value;
        int next = 1;
        while (next < _keys.Length && _keys[next].Time <= time) next++;
        if (next == _keys.Length) return _keys[^1].Value;
        var (from, to) = (_keys[next - 1], _keys[next]);
        float length = to.Time - from.Time;
        if (float.IsInfinity(from.SlopeOut) || float.IsInfinity(to.SlopeIn) || length <= 0) return from.Value; // a step
        float t = (time - from.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.SlopeOut
            + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.SlopeIn;
    }
}
