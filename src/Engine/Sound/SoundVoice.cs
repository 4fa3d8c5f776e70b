using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Sound;

/// <summary>
/// One playing of a clip. The game thread sets what it wants, the sound device's thread takes samples with
/// <see cref="Fill"/>. What callers see runs by the game's clock and is the same without a device.
/// </summary>
public sealed class SoundVoice
{
    const float Ramp = 0.01f; // seconds in which the level moves from silence to full: a sudden change clicks

    readonly float step;
    double start = Clock.RealNow; // while paused: the time played so far
    volatile float volume;
    volatile bool muted, paused, stopped, silent;

    // Touched by the device's thread alone.
    int position;
    float level;

    internal SoundVoice(SoundClip clip, float volume, bool loop, bool muted)
    {
        Clip = clip;
        this.volume = volume;
        this.muted = muted;
        Loop = loop;
        step = 1 / (Ramp * clip.Rate);
        // The start of an effect is its stroke and stays sharp; a loop begins in the middle of its own sound.
        level = loop || muted ? 0 : volume;
    }

    public SoundClip Clip { get; }
    public bool Loop { get; }
    public float Volume { get => volume; set => volume = value; }
    public bool Muted { get => muted; set => muted = value; }

    public bool Paused
    {
        get => paused;
        set
        {
            if (paused == value) return;
            start = Clock.RealNow - start; // the same sum turns a moment into a length and back
            paused = value;
        }
    }

    /// <summary>Seconds played so far, pauses left out.</summary>
    public float Time => (float)(paused ? start : Clock.RealNow - start);

    /// <summary>Until the end of the clip or <see cref="Stop"/>; a paused voice plays too.</summary>
    public bool IsPlaying => !stopped && (Loop || Time < Clip.Length);

    public void Stop() => stopped = true;

    /// <summary>Nothing more will be heard: the device may let go of the voice.</summary>
    internal bool IsSilent => silent;

    /// <summary>Writes the next samples, silence after the end.</summary>
    internal void Fill(Span<short> target)
    {
        var samples = Clip.Samples;
        bool fading = paused || stopped;
        float goal = fading || muted ? 0 : volume;
        for (int at = 0; at < target.Length; at += Clip.Channels)
        {
            if (position >= samples.Length && Loop) position = 0;
            if (position >= samples.Length || fading && level == 0)
            {
                target[at..].Clear();
                silent = stopped || position >= samples.Length;
                return;
            }
            level = level < goal ? Math.Min(goal, level + step) : Math.Max(goal, level - step);
            for (int channel = 0; channel < Clip.Channels; channel++) target[at + channel] = (short)(samples[position++] * level);
        }
    }
}
