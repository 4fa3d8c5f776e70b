using System.Runtime.InteropServices;
using Qingshi.Engine.Nodes;
using static SDL.SDL3;

namespace Qingshi.Engine.Sound;

public unsafe class SoundTests
{
    const int Rate = 8000;

    /// <summary>One channel; each sample is its own number from a thousand up.</summary>
    static WaveClip Steps(int count) => new("steps", [.. Enumerable.Range(1000, count).Select(i => (short)i)], 1, Rate);

    static short[] Take(SoundVoice voice, int count)
    {
        var samples = new short[count];
        voice.Fill(samples);
        return samples;
    }

    [Fact]
    public void A_loop_has_no_gap_and_an_effect_starts_sharp_and_ends_in_silence()
    {
        var loop = new SoundVoice(Steps(300), 1, true, false);
        var heard = Take(loop, 1000);
        Assert.Equal(1000 + 299, heard[299 + 300]);
        Assert.Equal(1000, heard[600]);
        Assert.True(loop.IsPlaying);

        var effect = new SoundVoice(Steps(300), 1, false, false);
        heard = Take(effect, 400);
        Assert.Equal((1000, 1299, 0), (heard[0], heard[299], heard[300]));
        Assert.True(effect.IsSilent);
    }

    [Fact]
    public void Changes_of_level_take_ten_milliseconds_and_a_pause_keeps_the_place()
    {
        var clip = new WaveClip("flat", [.. Enumerable.Repeat((short)10000, Rate)], 1, Rate);
        var voice = new SoundVoice(clip, 1, false, false);
        Action[] changes = [() => voice.Muted = true, () => voice.Muted = false, () => voice.Paused = true,
            () => voice.Paused = false, () => voice.Volume = 0.5f, voice.Stop];
        int last = Take(voice, 10)[^1];
        foreach (var change in changes)
        {
            change();
            foreach (short now in Take(voice, 100))
            {
                Assert.InRange(Math.Abs(now - last), 0, 10000 / 80 + 1);
                last = now;
            }
            Assert.Equal(voice.Muted || voice.Paused || !voice.IsPlaying ? 0 : 10000 * voice.Volume, last);
        }
        Assert.True(voice.IsSilent);

        var steps = new SoundVoice(Steps(1000), 1, false, false);
        Take(steps, 100);
        steps.Paused = true;
        Take(steps, 400);
        steps.Paused = false;
        Assert.InRange(Take(steps, 100)[^1], 1000 + 100 + 80 + 98, 1000 + 100 + 81 + 99);
    }

    [Fact]
    public void A_stopped_loop_dies_away_unless_it_is_muted()
    {
        var loop = new SoundVoice(Steps(300), 1, true, false);
        Take(loop, 1000);
        loop.Stop();
        Assert.InRange(Take(loop, Rate / 4)[^1], 500, 1000);
        loop.Muted = true;
        Assert.Equal(0, Take(loop, 100)[^1]);
        Take(loop, 1);
        Assert.True(loop.IsSilent);
    }

    [Fact]
    public void Many_loud_sounds_at_once_stay_below_the_ceiling_and_quiet_ones_are_left_alone()
    {
        var limiter = new Limiter();
        float[] quiet = [.5f, -.5f, .3f, .2f], loud = [.5f, -3, .5f, .5f];
        limiter.Apply(quiet, 2, Rate);
        Assert.Equal([.5f, -.5f, .3f, .2f], quiet);
        limiter.Apply(loud, 2, Rate);
        Assert.Equal(-Limiter.Ceiling, loud[1], 1e-4);
        Assert.InRange(loud[2], .1f, .2f);
        var later = Enumerable.Repeat(.5f, 4 * Rate).ToArray();
        limiter.Apply(later, 2, Rate);
        Assert.Equal(.5f, later[^1], .01f);
    }

    [Fact]
    public void The_output_takes_its_samples_from_the_voice()
    {
        var clip = Steps(3000);
        var handle = GCHandle.Alloc(new SoundVoice(clip, 1, false, false));
        var stream = SoundDevice.Open(clip, handle);
        var heard = new short[3000];
        fixed (short* to = heard) Assert.Equal(6000, SDL_GetAudioStreamData(stream, (IntPtr)to, 6000));
        Assert.Equal(clip.Samples, heard);
        SDL_DestroyAudioStream(stream);
        handle.Free();
    }

    [Theory]
    [InlineData("dummy")]
    [InlineData("none such")]
    public void Callers_see_no_difference_between_an_output_and_none(string driver)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        NodeTree.Reset();
        using var device = new SoundDevice();
        bool audible = driver == "dummy";
        Assert.True(audible == (device.Missing == null), device.Missing);
        var clip = Steps(Rate / 10);
        SoundVoice first = device.Play(clip), second = device.Play(clip), music = device.Play(clip, loop: true);
        Assert.Equal(audible ? 2 : 0, device.Heard); // the second is too close to the first
        NodeTree.Step(0.06);
        Assert.True(first.IsPlaying && second.IsPlaying);
        device.Play(clip);
        Assert.Equal(audible ? 3 : 0, device.Heard);
        NodeTree.Step(0.06);
        Assert.True(!first.IsPlaying && !second.IsPlaying && music.IsPlaying);
    }

    [Fact]
    public void A_source_is_silent_with_its_node()
    {
        NodeTree.Reset();
        var source = new Node("sound_obj", NodeTree.Scene).Add<SoundSource>();
        source.Clip = Steps(Rate);
        source.Play();
        NodeTree.Step(0.2);
        source.Pause();
        NodeTree.Step(0.2);
        Assert.True(source.IsPlaying);
        source.Resume();
        NodeTree.Step(0.2);
        Assert.Equal(0.4f, source.Time, 0.001f);
        NodeTree.OpenScene("next");
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData("", "no WAV file")]
    [InlineData("RIFF....WAVE", "no samples")]
    [InlineData("RIFF....WAVEdata\u0001\0\0\0x", "without a format")]
    [InlineData("RIFF....WAVEdata\u007f\u007f\u007f\u007f", "cut off")]
    [InlineData("RIFF....WAVEfmt \u0010\0\0\0\u0002\0\u0001\0............", "not 16-bit")]
    public void Bytes_that_are_no_sound_are_refused_with_a_reason(string text, string reason) =>
        Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => WaveClip.Read("x", [.. text.Select(c => (byte)c)])).Message);
}
