using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Sound;

/// <summary>
/// One playing of a clip. The game thread sets what it wants, the sound device's thread takes samples with
/// <see cref="Fill"/>. What callers see runs by the game's clock and is the same without a device.
/// </summary>
public sealed class SoundVoice
{
    const float Ramp = 0.01f; // seconds in which the level moves from silence to full: a sudden change clicks
    const float Farewell = 0.8f; // music that is stopped dies away, and the next piece rises over it

    readonly float _step;
    readonly bool _isMusic;
    double _start = Clock.RealNow; // while paused: the time played so far
    volatile float _volume;
    volatile bool _muted, _paused, _stopped, _silent;
    volatile int _heard;

    // Touched by the device's thread alone.
    readonly IEnumerator<short[]?> _parts;
    short[] _part = [];
    int _position;
    float _level;

    internal SoundVoice(SoundClip clip, float volume, bool loop, bool muted)
    {
        Clip = clip;
        _volume = volume;
        _muted = muted;
        Loop = loop;
        _isMusic = loop || clip is MusicClip;
        _parts = clip.Parts(loop);
        _step = 1 / (Ramp * clip.Rate);
        // The start of an effect is its stroke and stays sharp; a loop begins in the middle of its own sound.
        _level = loop || muted ? 0 : volume;
    }

    public SoundClip Clip { get; }
    public bool Loop { get; }
    public float Volume { get => _volume; set => _volume = value; }
    public bool Muted { get => _muted; set => _muted = value; }

    public bool Paused
    {
        get => _paused;
        set
        {
            if (_paused == value) return;
            _start = Clock.RealNow - _start; // the same sum turns a moment into a length and back
            _paused = value;
        }
    }

    /// <summary>Seconds played so far, pauses left out.</summary>
    public float Time => (float)(_paused ? _start : Clock.RealNow - _start);

    /// <summary>Seconds that the output has taken, which also runs on while the game stalls; 0 without an output.</summary>
    public double Heard => (double)_heard / Clip.Rate;

    /// <summary>Until the end of the clip or <see cref="Stop"/>; a paused voice plays too.</summary>
    public bool IsPlaying => !_stopped && (Loop || Time < Clip.Length);

    public void Stop() => _stopped = true;

    /// <summary>Nothing more will be heard: the device may let go of the voice.</summary>
    internal bool IsSilent => _silent;

    /// <summary>Writes the next samples, silence after the end.</summary>
    internal void Fill(Span<short> target)
    {
        bool fading = _paused || _stopped, over = false;
        float goal = fading || _muted ? 0 : _volume, step = _isMusic && _stopped && !_muted ? _step * Ramp / Farewell : _step;
        for (int at = 0; at < target.Length; at += Clip.Channels)
        {
            if (fading && _level == 0 || _position == _part.Length && !TakeNextPart(out over))
            {
                target[at..].Clear();
                _heard += at / Clip.Channels;
                _level = 0; // music that is late rises out of the silence
                _silent = _stopped || over;
                return;
            }
            _level = _level < goal ? Math.Min(goal, _level + step) : Math.Max(goal, _level - step);
            for (int channel = 0; channel < Clip.Channels; channel++) target[at + channel] = (short)(_part[_position++] * _level);
        }
        _heard += target.Length / Clip.Channels;
    }

    bool TakeNextPart(out bool over)
    {
        over = !_parts.MoveNext();
        (_part, _position) = (over ? [] : _parts.Current ?? [], 0);
        return _part.Length > 0;
    }
}
