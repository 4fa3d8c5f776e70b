using System.Collections;
using Qingshi.Art.Figures;

namespace Qingshi.Client.UI;

/// <summary>Lets a figure in the interface show what it can, and brings it back to rest. A figure has one layer of movements.</summary>
public sealed class AnimatorPlayer : Component
{
    const string Rest = "Idle", SpeedParameter = "Asp";

    /// <summary>A show gives way to the rest after this share of it, a frame early.</summary>
    const float ShownShare = .95f, OneFrame = .033f;

    const float SpeedAtRest = .5f;

    FigureModel? animator;
    float timer;

    public bool IsPlaying { get; private set; }

    public FigureModel EAnimator => animator ??= Node.Get<FigureModel>()
        ?? throw new InvalidOperationException($"{Node.Path} has no figure to animate");

    Actor Actor => EAnimator.Actor;

    /// <summary>One of the figure's show movements; a running one goes on.</summary>
    /// <param name="reset">Back to rest when it is nearly over.</param>
    public void RandomPlay(bool reset)
    {
        if (timer > 0) return;
        string[] shows = [.. Movements.Shows];
        string chosen = shows[Random.Shared.Next(shows.Length)];
        IsPlaying = true;
        timer = (float)Actor.LengthOf(chosen) * ShownShare;
        foreach (var figure in Node.GetAll<FigureModel>())
        {
            if (!figure.Running) continue;
            figure.Actor.Speed = 1;
            figure.Actor.Play(chosen, 0);
        }
        if (reset) Run(StopAnimation(Rest));
    }

    IEnumerator StopAnimation(string state)
    {
        while (timer > 0)
        {
            timer -= Clock.Delta;
            if (timer <= OneFrame)
            {
                Actor.Play(state);
                Actor.Speed = SpeedAtRest;
                (timer, IsPlaying) = (0, false);
            }
            yield return null;
        }
    }

    /// <param name="normalizedTime">The share of the movement that is skipped.</param>
    public void Play(string state, float normalizedTime = 0) => CrossFade(state, 0, normalizedTime);

    /// <param name="fixedTime">The seconds of the movement that are skipped.</param>
    public void PlayInFixedTime(string state, float fixedTime) => CrossFadeInFixedTime(state, 0, fixedTime);

    /// <param name="duration">Of the change, as a share of the movement that is left.</param>
    public void CrossFade(string state, float duration, float normalizedTime = 0) =>
        Actor.Play(state, duration * Actor.State.Seconds, normalizedTime * Actor.LengthOf(state));

    /// <param name="duration">Of the change, in seconds.</param>
    public void CrossFadeInFixedTime(string state, float duration, float fixedTime = 0) => Actor.Play(state, duration, fixedTime);

    public static bool HasState(string state) => Movements.Has(state);

    /// <summary>One movement is giving way to another.</summary>
    public bool IsInTransition() => Actor.Blended < 1;

    /// <summary>During a change, the movement that is being left.</summary>
    public MovementState GetCurrentAnimatorStateInfo() => IsInTransition() ? Actor.Before : Actor.State;

    /// <summary>The movement that is taking over; null outside a change.</summary>
    public MovementState? GetNextAnimatorStateInfo() => IsInTransition() ? Actor.State : null;

    /// <summary>The share of the pose that the next movement has by now; null outside a change.</summary>
    public double? GetAnimatorTransitionInfo() => IsInTransition() ? Actor.Blended : null;

    /// <summary>"Move" walks or stands.</summary>
    public void SetBool(string name, bool value)
    {
        if (name == Movements.Move) Actor.Moving = value;
        else if (value) Play(name);
    }

    /// <summary>"Asp" is the speed.</summary>
    public void SetFloat(string name, float value)
    {
        if (name == SpeedParameter) Actor.Speed = value;
    }

    public bool GetBool(string name) => name == Movements.Move ? Actor.Moving : Actor.Playing == name;

    public float GetFloat(string name) => name == SpeedParameter ? Actor.Speed : 0;

    public void SetTrigger(string name) => Play(name);
}
