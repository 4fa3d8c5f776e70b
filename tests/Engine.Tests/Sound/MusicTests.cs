/*
 * Tests packed music by packing a made-up piece, reading it back and listening to the result.
 * Heard collects the samples that a clip hands out part by part. Packing loses detail, so the
 * tests compare loudness and smoothness instead of single samples. The last test damages a packed
 * file and expects silence and a log entry.
 */
namespace Qingshi.Engine.Sound;

public class MusicTests
{
    const int Rate = 44100, Length = 130 * MusicClip.PacketLength, Window = Length / 60, Header = 7;

    /// <summary>Tones that swell and fade and go round without a seam, on the left loudest at the very start.</summary>
    static readonly WaveClip s_piece = new("piece", [.. Enumerable.Range(0, 2 * Length).Select(i => Tone(i / 2, i % 2))], 2, Rate);

    static short Tone(int moment, int side)
    {
        double turn = 2 * Math.PI * moment / Length, swell = .6 + .4 * Math.Cos(3 * turn + side);
        // All frequencies are whole turns per Length, so the end meets the start. The three waves
        // reach at most 3 * 7000 = 21000, which fits a short.
        return (short)(7000 * swell * (Math.Cos(600 * turn) + Math.Sin(901 * turn) + Math.Sin((1502 + side) * turn)));
    }

    static MusicClip Packed() => MusicClip.Read("piece", MusicClip.Pack(s_piece));

    static short[] Heard(MusicClip music, int samples, bool loop = true)
    {
        List<short> heard = [];
        for (var parts = music.Parts(loop); heard.Count < samples && parts.MoveNext();)
            if (parts.Current is { } part) heard.AddRange(part);
            else Thread.Sleep(1);
        return [.. heard.Take(samples)];
    }

    [Fact]
    public void Packed_music_is_small_and_sounds_as_it_was_made()
    {
        Assert.InRange(MusicClip.Pack(s_piece).Length, 1, s_piece.Samples.Length * 2 / 8);
        var music = Packed();
        Assert.Equal((s_piece.Length, 2, Rate), (music.Length, music.Channels, music.Rate));
        short[] heard = Heard(music, int.MaxValue, loop: false);
        // The length must match exactly, so no filling of the last packet may be heard.
        Assert.Equal(s_piece.Samples.Length, heard.Length);
        for (int side = 0; side < 2; side++)
            foreach (var (now, then) in Levels(heard, side).Zip(Levels(s_piece.Samples, side))) Assert.Equal(then, now, then * .1);
    }

    static double[] Levels(short[] samples, int side) =>
        [.. samples.Where((_, i) => i % 2 == side).Chunk(Window).Select(window => Math.Sqrt(window.Average(s => (double)s * s)))];

    [Fact]
    public void Packed_music_goes_round_without_a_click()
    {
        short[] heard = Heard(Packed(), 3 * 2 * Length);
        // The second and third rounds must be equal; the first is left out.
        Assert.Equal(heard[(2 * Length)..(4 * Length)], heard[(4 * Length)..]);
        // The fourth difference leaves of smooth tones next to nothing, of a leap all.
        int[] bends = [.. Enumerable.Range(4, 2 * Length).Select(moment => Math.Abs(
            At(moment) - 4 * At(moment - 1) + 6 * At(moment - 2) - 4 * At(moment - 3) + At(moment - 4)))];
        // A leap of 1000 gives a bend of up to 3000, a steady slope gives 0. The seam may bend no
        // more than the inside of the piece.
        int seam = bends[(Length - 300)..(Length + 300)].Max();
        Assert.InRange(seam, 0, bends[1000..(Length - 1000)].Max());

        int At(int moment) => heard[2 * moment];
    }

    [Fact]
    public void Damaged_music_falls_silent_and_the_game_goes_on()
    {
        byte[] file = MusicClip.Pack(s_piece);
        // Read accepts this damage, and it only comes to light while the voice plays. A file cut
        // in half is refused by Read itself.
        file.AsSpan(Header + 2, 2).Fill(255); // the first packet says that it holds more than one can
        var log = new StringWriter();
        Log.Output = log;
        var voice = new SoundVoice(MusicClip.Read("torn", file), 1, true, false);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            voice.Fill(new short[2000]);
            return voice.IsSilent;
        }, 10_000), "the torn piece never falls silent");
        Log.Output = TextWriter.Null;
        Assert.Contains("music torn", log.ToString());
        Assert.Throws<InvalidDataException>(() => MusicClip.Read("cut off", file[..^(file.Length / 2)]));
    }
}
