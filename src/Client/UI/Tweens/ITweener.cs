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

    List<FinishedEvent>? onFinished = [];
    readonly List<FinishedEvent> onBegining = [];
    bool mStarted;
    double mStartTime;
    float mDuration;
    float mAmountPerDelta = 1000;
    float mFactor;

    /// <summary>Where it is between its start, 0, and its end, 1.</summary>
    public float tweenFactor { get => mFactor; set => mFactor = Math.Clamp(value, 0, 1); }

    /// <summary>Change per second; negative while it runs backwards.</summary>
    public float amountPerDelta
    {
        get
        {
            if (duration == 0) return 1000;
            if (duration == mDuration) return mAmountPerDelta;
            mDuration = duration;
            return mAmountPerDelta = MathF.CopySign(1 / duration, mAmountPerDelta);
        }
    }

    /// <summary>Applies the eased share of the way.</summary>
    protected abstract void OnUpdate(float factor, bool isFinished);

    public virtual void SetStartToCurrentValue() { }
    public virtual void SetEndToCurrentValue() { }

    public void AddOnBegining(FinishedEvent callback) => onBegining.Add(callback);
    public void AddOnFinished(FinishedEvent callback) => (onFinished ??= []).Add(callback);
    public void SetOnFinished(List<FinishedEvent> callbacks) => onFinished = callbacks;
    public void RemoveOnFinished(FinishedEvent callback) => onFinished?.Remove(callback);

    public void ClearOnFinished()
    {
        onFinished?.Clear();
        onFinished = null;
    }

    public void PlayForward() => Play(true);
    public void PlayReverse() => Play(false);

    /// <summary>Goes on from where it is; <see cref="ResetToBeginning"/> first gives the whole way again.</summary>
    public void Play(bool forward)
    {
        for (int i = 0; i < onBegining.Count; i++) onBegining[i]();
        isPlaying = true;
        mAmountPerDelta = MathF.Abs(amountPerDelta) * (forward ? 1 : -1);
        IsOn = true;
        Step();
    }

    public void ResetToBeginning()
    {
        mStarted = false;
        mFactor = amountPerDelta < 0 ? 1 : 0;
        Sample(mFactor, false);
    }

    public void Toggle()
    {
        mAmountPerDelta = mFactor > 0 ? -amountPerDelta : MathF.Abs(amountPerDelta);
        IsOn = true;
    }

    /// <summary>A tween of the kind on the node, ready to run once from its start; one that belongs to a group is left alone.</summary>
    public static T Begin<T>(Node node, float duration) where T : ITweener, new()
    {
        var tween = node.Components.OfType<T>().FirstOrDefault(t => t.tweenGroup == 0) ?? node.Add<T>();
        (tween.mStarted, tween.mFactor, tween.style, tween.animationCurve) = (false, 0, Style.Once, Curve.Straight);
        tween.duration = tween.mDuration = duration;
        tween.mAmountPerDelta = duration > 0 ? 1 / duration : 1000;
        tween.IsOn = true;
        return tween;
    }

    protected override void Started() => Step();

    protected override void Frame() => Step();

    protected override void Disabled() => mStarted = false;

    void Step()
    {
        double now = ignoreTimeScale ? Clock.RealNow : Clock.Now;
        float passed = ignoreTimeScale ? Clock.RealDelta : Clock.Delta;
        if (!mStarted) (mStarted, mStartTime, passed) = (true, now + delay, 0);
        if (now < mStartTime) return;
        mFactor += duration == 0 ? 1 : passed * amountPerDelta;
        if (style == Style.Loop)
        {
            if (mFactor > 1) mFactor -= MathF.Floor(mFactor);
        }
        else if (style == Style.PingPong && mFactor is > 1 or < 0)
        {
            mFactor = mFactor > 1 ? 1 - (mFactor - MathF.Floor(mFactor)) : -mFactor - MathF.Floor(-mFactor);
            mAmountPerDelta = -mAmountPerDelta;
        }
        else if (style == Style.Once && (duration == 0 || mFactor is > 1 or < 0))
        {
            Finish();
            return;
        }
        Sample(mFactor, false);
    }

    void Finish()
    {
        mFactor = Math.Clamp(mFactor, 0, 1);
        Sample(mFactor, true);
        IsOn = false;
        if (current == this) return; // one of its own callbacks has played it again
        var before = current;
        current = this;
        for (int i = 0; i < onFinished?.Count; i++)
        {
            var callback = onFinished[i];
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
            case Method.BounceIn: return BounceLogic(v);
            case Method.BounceOut: return 1 - BounceLogic(1 - v);
            default: return v;
        }
    }

    static float BounceLogic(float v)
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
