using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine.Sound;

/// <summary>
/// Plays clips on the system's sound output, one audio stream for each. Without an output everything behaves the
/// same, unheard.
/// </summary>
public sealed unsafe class SoundDevice : IDisposable
{
    const float Again = 0.05f; // the same effect twice within this time is only louder

    readonly List<Playing> _playing = [];
    readonly SDL_AudioDeviceID _output;
    readonly GCHandle _limiter;

    readonly record struct Playing(SoundVoice Voice, IntPtr Stream, GCHandle Handle);

    /// <summary>Voices that the output is asked to sound.</summary>
    internal int Heard => _playing.Count(p => p.Stream != 0);

    /// <summary>What the game's sounds play on: nothing, until a host with an output sets it.</summary>
    public static SoundDevice Current { get => field ??= new(audible: false); set; }

    /// <param name="audible">False for a device that opens no output.</param>
    public SoundDevice(bool audible = true)
    {
        if (!audible) return;
        bool ready = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (ready) _output = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (_output != 0)
        {
            _limiter = GCHandle.Alloc(new Limiter());
            SDL_SetAudioPostmixCallback(_output, &Limit, GCHandle.ToIntPtr(_limiter));
            return;
        }
        Missing = SDL_GetError() is { Length: > 0 } error ? error : "no sound output";
        if (ready) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Why nothing is heard; null when something is.</summary>
    public string? Missing { get; }

    public SoundVoice Play(SoundClip clip, float volume = 1, bool loop = false, bool muted = false)
    {
        CloseSilent();
        var voice = new SoundVoice(clip, volume, loop, muted);
        bool repeated = !loop && _playing.Exists(p => p.Stream != 0 && p.Voice.Clip == clip && p.Voice.Time < Again);
        var handle = GCHandle.Alloc(voice);
        var stream = _output == 0 || repeated ? null : Open(clip, handle);
        if (stream != null && !SDL_BindAudioStream(_output, stream))
        {
            SDL_DestroyAudioStream(stream);
            stream = null;
        }
        _playing.Add(new(voice, (IntPtr)stream, handle));
        return voice;
    }

    void CloseSilent()
    {
        for (int i = _playing.Count - 1; i >= 0; i--)
        {
            var (voice, stream, _) = _playing[i];
            if (voice.IsPlaying || stream != 0 && !voice.IsSilent) continue;
            Close(_playing[i]);
            _playing.RemoveAt(i);
        }
    }

    /// <summary>A stream that takes its samples from the voice behind the handle.</summary>
    internal static SDL_AudioStream* Open(SoundClip clip, GCHandle voice)
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = clip.Channels, freq = clip.Rate };
        var stream = SDL_CreateAudioStream(&format, &format);
        if (stream != null) SDL_SetAudioStreamGetCallback(stream, &Feed, GCHandle.ToIntPtr(voice));
        return stream;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(IntPtr voice, SDL_AudioStream* stream, int needed, int total)
    {
        var source = (SoundVoice)GCHandle.FromIntPtr(voice).Target!;
        var samples = stackalloc short[1024];
        for (; needed > 0; needed -= 2048)
        {
            source.Fill(new(samples, 1024));
            SDL_PutAudioStreamData(stream, (IntPtr)samples, 2048);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Limit(IntPtr limiter, SDL_AudioSpec* format, float* mix, int bytes) =>
        ((Limiter)GCHandle.FromIntPtr(limiter).Target!).Apply(new(mix, bytes / sizeof(float)), format->channels, format->freq);

    static void Close(Playing playing)
    {
        // Waits for a callback under way, so nobody uses the handle afterwards.
        if (playing.Stream != 0) SDL_DestroyAudioStream((SDL_AudioStream*)playing.Stream);
        playing.Handle.Free();
    }

    public void Dispose()
    {
        foreach (var one in _playing) Close(one);
        _playing.Clear();
        if (_output == 0) return;
        SDL_CloseAudioDevice(_output);
        _limiter.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
