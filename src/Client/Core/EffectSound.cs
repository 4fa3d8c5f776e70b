namespace Qingshi.Client.Core;

/// <summary>A sound that belongs to the appearance of an effect.</summary>
/// <param name="Delay">Seconds after the effect appears.</param>
public sealed record EffectSoundPair(int SoundId, float Delay = 0, float Volumn = 1);

/// <summary>Plays the sounds of an effect each time it appears; muted ones are left out.</summary>
public sealed class EffectSound : Component
{
    double enableTime;
    int played;

    /// <summary>In the order of their delays.</summary>
    public IReadOnlyList<EffectSoundPair> Sounds { get; set => field = [.. value.OrderBy(pair => pair.Delay)]; } = [];

    protected override void Enabled() => (enableTime, played) = (Clock.Now, 0);

    protected override void Frame()
    {
        for (; played < Sounds.Count && Sounds[played].Delay <= Clock.Now - enableTime; played++)
        {
            var (id, _, volume) = Sounds[played];
            if (id != 0 && !SoundMgr.Instance.MuteSound) SoundMgr.Instance.PlayOnce(id, volume);
        }
    }
}
