using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Sound;

/// <summary>Plays one clip at a time and falls silent with its node.</summary>
public sealed class SoundSource : Component
{
    SoundVoice? voice;

    public SoundClip? Clip { get; set; }

    /// <summary>Counts from the next <see cref="Play"/>.</summary>
    public bool Loop { get; set; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            if (voice != null) voice.Volume = value;
        }
    } = 1;

    public bool Mute
    {
        get;
        set
        {
            field = value;
            if (voice != null) voice.Muted = value;
        }
    }

    public bool IsPlaying => voice is { IsPlaying: true };

    /// <summary>Seconds since the start, pauses left out.</summary>
    public float Time => voice?.Time ?? 0;

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && Running) voice = SoundDevice.Current.Play(Clip, Volume, Loop, Mute);
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
    }

    public void Pause()
    {
        if (voice != null) voice.Paused = true;
    }

    public void Resume()
    {
        if (voice != null) voice.Paused = false;
    }

    protected override void Disabled() => Stop();
}
