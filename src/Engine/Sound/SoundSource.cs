using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Sound;

/// <summary>Plays one clip at a time and falls silent with its node.</summary>
public sealed class SoundSource : Component
{
    SoundVoice? _voice;

    public SoundClip? Clip { get; set; }

    /// <summary>Counts from the next <see cref="Play"/>.</summary>
    public bool Loop { get; set; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            if (_voice != null) _voice.Volume = value;
        }
    } = 1;

    public bool Mute
    {
        get;
        set
        {
            field = value;
            if (_voice != null) _voice.Muted = value;
        }
    }

    public bool IsPlaying => _voice is { IsPlaying: true };

    /// <summary>Seconds since the start, pauses left out.</summary>
    public float Time => _voice?.Time ?? 0;

    /// <inheritdoc cref="SoundVoice.Heard"/>
    public double Heard => _voice?.Heard ?? 0;

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && Running) _voice = SoundDevice.Current.Play(Clip, Volume, Loop, Mute);
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    public void Pause()
    {
        if (_voice != null) _voice.Paused = true;
    }

    public void Resume()
    {
        if (_voice != null) _voice.Paused = false;
    }

    protected override void Disabled() => Stop();
}
