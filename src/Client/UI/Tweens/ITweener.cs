namespace Qingshi.Client.UI;

/// <summary>
/// Runs one value of its node from a start to an end. This base keeps the time, the direction and the callbacks; a
/// subclass applies the eased share of the way.
/// </summary>
public abstract class ITweener : Component
{
    public enum Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut }

    public enum Style { Once, Loop, PingPong }

    public delegate void FinishedEvent();

    /// <summary>The tween whose callbacks run right now.</summary>
    public static ITweener? current { get; private set; }

    public Method method { get; set; }
    public Style style { get; set; }
    public Curve? animationCurve { get; set; } = Curve.Straight;
    public bool ignoreTimeScale { get; set; }
    public float delay { get; set; }
    public float duration { get; set; } = 1;
    public bool steeperCurves { get; set; }
    public int tweenGroup { get; set; }
    public bool isPlaying { get; private set; }

    public float Duration { get => duration; set => duration = value; }
    public float Delay { get => delay; set => delay = value; }

    List<FinishedEvent>? _onFinished = [];
    readonly List<FinishedEvent> _onBegining = [];
    bool _started;
    double _startTime;
    float _durationOfAmount;
    float _amount = 1000;
    float _factor;

    /// <summary>Where it is between its start, 0, and its end, 1.</summary>
    public float tweenFactor { get => _factor; set => _factor = Math.Clamp(value, 0, 1); }

    /// <summary>Change per second; negative while it runs backwards.</summary>
    public float amountPerDelta
    {
        get
        {
            if (duration == 0) return 1000;
            if (duration == _durationOfAmount) return _amount;
            _durationOfAmount = duration;
            return _amount = MathF.CopySign(1 / duration, _amount);
        }
    }

    /// <summary>Applies the eased share of the way.</summary>
    protected abstract void OnUpdate(float factor, bool isFinished);

    public virtual void SetStartToCurrentValue() { }
    public virtual void SetEndToCurrentValue() { }

    public void AddOnBegining(FinishedEvent callback) => _onBegining.Add(callback);
    public void AddOnFinished(FinishedEvent callback) => (_onFinished ??= []).Add(callback);
    public void SetOnFinished(List<FinishedEvent> callbacks) => _onFinished = callbacks;
    public void RemoveOnFinished(FinishedEvent callback) => _onFinished?.Remove(callback);

    public void ClearOnFinished()
    {
        _onFinished?.Clear();
        _onFinished = null;
    }

    public void PlayForward() => Play(true);
    public void PlayReverse() => Play(false);

    /// <summary>Goes on from where it is; <see cref="ResetToBeginning"/> first gives the whole way again.</summary>
    public void Play(bool forward)
    {
        for (int i = 0; i < _onBegining.Count; i++) _onBegining[i]();
        isPlaying = true;
        _amount = MathF.Abs(amountPerDelta) * (forward ? 1 : -1);
        IsOn = true;
        Step();
    }

    public void ResetToBeginning()
    {
        _started = false;
        _factor = amountPerDelta < 0 ? 1 : 0;
        Sample(_factor, false);
    }

    public void Toggle()
    {
        _amount = _factor > 0 ? -amountPerDelta : MathF.Abs(amountPerDelta);
        IsOn = true;
    }

    /// <summary>A tween of the kind on the node, ready to run once from its start; one that belongs to a group is left alone.</summary>
    public static T Begin<T>(Node node, float duration) where T : ITweener, new()
    {
        var tween = node.Components.OfType<T>().FirstOrDefault(t => t.tweenGroup == 0) ?? node.Add<T>();
        (tween._started, tween._factor, tween.style, tween.animationCurve) = (false, 0, Style.Once, Curve.Straight);
        tween.duration = tween._durationOfAmount = duration;
        tween._amount = duration > 0 ? 1 / duration : 1000;
        tween.IsOn = true;
        return tween;
    }

    protected override void Started() => Step();

    protected override void Frame() => Step();

    protected override void Disabled() => _started = false;

    void Step()
    {
        double now = ignoreTimeScale ? Clock.RealNow : Clock.Now;
        float passed = ignoreTimeScale ? Clock.RealDelta : Clock.Delta;
        if (!_started)
        {
            (_started, _startTime, passed) = (true, now + delay, 0);
        }
        if (now < _startTime) return;
        _factor += duration == 0 ? 1 : passed * amountPerDelta;
        if (style == Style.Loop)
        {
            if (_factor > 1) _factor -= MathF.Floor(_factor);
        }
        else if (style == Style.PingPong && _factor is > 1 or < 0)
        {
            _factor = _factor > 1 ? 1 - (_factor - MathF.Floor(_factor)) : -_factor - MathF.Floor(-_factor);
            _amount = -_amount;
        }
        else if (style == Style.Once && (duration == 0 || _factor is > 1 or < 0))
        {
            Finish();
            return;
        }
        Sample(_factor, false);
    }

    void Finish()
    {
        _factor = Math.Clamp(_factor, 0, 1);
        Sample(_factor, true);
        IsOn = false;
        if (current == this) return; // one of its own callbacks has played it again
        var before = current;
        current = this;
        for (int i = 0; i < _onFinished?.Count; i++)
        {
            var callback = _onFinished[i];
            Guarded.Call(() => callback());
        }
        isPlaying = false;
        current = before;
    }

    public void Sample(float factor, bool isFinished)
    {
        float eased = Ease(Math.Clamp(factor, 0, 1));
        OnUpdate(animationCurve?.At(eased) ?? eased, isFinished);
    }

    float Ease(float v)
    {
        switch (method)
        {
            case Method.EaseIn:
                v = 1 - MathF.Sin(MathF.PI / 2 * (1 - v));
                return steeperCurves ? v * v : v;
            case Method.EaseOut:
                v = MathF.Sin(MathF.PI / 2 * v);
                return steeperCurves ? 1 - (1 - v) * (1 - v) : v;
            case Method.EaseInOut:
                v -= MathF.Sin(2 * MathF.PI * v) / (2 * MathF.PI);
                if (!steeperCurves) return v;
                float both = 2 * v - 1, rest = 1 - MathF.Abs(both);
                return (both < 0 ? -1 : 1) * (1 - rest * rest) * .5f + .5f;
            case Method.BounceIn: return Bounce(v);
            case Method.BounceOut: return 1 - Bounce(1 - v);
            default: return v;
        }
    }

    static float Bounce(float v)
    {
        const float Steep = 7.5625f;
        return v switch
        {
            < .363636f => Steep * v * v,
            < .727272f => Steep * (v - .545454f) * (v - .545454f) + .75f,
            < .90909f => Steep * (v - .818181f) * (v - .818181f) + .9375f,
            _ => Steep * (v - .9545454f) * (v - .9545454f) + .984375f,
        };
    }
}
