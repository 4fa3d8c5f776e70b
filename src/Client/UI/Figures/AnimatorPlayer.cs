using System.Collections;
using Qingshi.Art.Figures;

namespace Qingshi.Client.UI;

/// <summary>Lets a figure in the interface show what it can, and brings it back to rest.</summary>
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

    /// <summary>One of the figure's show movements; a running one goes on.</summary>
    /// <param name="reset">Back to rest when it is nearly over.</param>
    public void RandomPlay(bool reset)
    {
        if (timer > 0) return;
        string[] shows = [.. Movements.Shows];
        string chosen = shows[Random.Shared.Next(shows.Length)];
        IsPlaying = true;
        timer = (float)EAnimator.Actor.LengthOf(chosen) * ShownShare;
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
                EAnimator.Actor.Play(state);
                EAnimator.Actor.Speed = SpeedAtRest;
                (timer, IsPlaying) = (0, false);
            }
            yield return null;
        }
    }

    public void Play(string state) => EAnimator.Actor.Play(state, 0);

    public void CrossFade(string state, float seconds) => EAnimator.Actor.Play(state, seconds);

    /// <summary>"Move" walks or stands.</summary>
    public void SetBool(string name, bool value)
    {
        if (name == Movements.Move) EAnimator.Actor.Moving = value;
        else if (value) Play(name);
    }

    /// <summary>"Asp" is the speed.</summary>
    public void SetFloat(string name, float value)
    {
        if (name == SpeedParameter) EAnimator.Actor.Speed = value;
    }

    public bool GetBool(string name) => name == Movements.Move ? EAnimator.Actor.Moving : EAnimator.Actor.Playing == name;

    public float GetFloat(string name) => name == SpeedParameter ? EAnimator.Actor.Speed : 0;

    public void SetTrigger(string name) => Play(name);
}
