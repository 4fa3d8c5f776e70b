namespace Qingshi.Art.Sounds;

/// <summary>Loudness, peak limit and WAV files.</summary>
static class Mastering
{
    /// <summary>
    /// K-weighted loudness (ITU-R BS.1770) in LUFS: the gated mean and the loudest 400 ms.
    /// </summary>
    public static (double Mean, double Loudest) Loudness(params float[][] channels)
    {
        int step = Dsp.Samples(0.1), blocks = channels[0].Length / step + 4;
        var energy = new double[blocks];
        foreach (var channel in channels)
        {
            var shelf = Shelf();
            var rumble = new Filter(38.135, 0.5003);
            for (int n = 0; n < channel.Length; n++)
            {
                double y = rumble.Step(shelf(channel[n])).High;
                energy[n / step] += y * y / step;
            }
        }
        var windows = Enumerable.Range(0, blocks)
            .Select(b => Enumerable.Range(b - 3, 4).Where(i => i >= 0).Sum(i => energy[i]) / 4).ToArray();
        double Mean(double gate) => windows.Where(e => Lufs(e) > gate).DefaultIfEmpty(1e-12).Average();
        return (Lufs(Mean(Lufs(Mean(-70)) - 10)), Lufs(windows.Max()));
    }

    static double Lufs(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);

    static Func<double, double> Shelf()
    {
        double k = Math.Tan(Math.PI * 1681.9745 / Dsp.Rate), q = 0.70717524, high = Dsp.Gain(3.99984385), mid = Math.Pow(high, 0.49966677);
        double a0 = 1 + k / q + k * k;
        double b0 = (high + mid * k / q + k * k) / a0, b1 = 2 * (k * k - high) / a0, b2 = (high - mid * k / q + k * k) / a0;
        double a1 = 2 * (k * k - 1) / a0, a2 = (1 - k / q + k * k) / a0, z1 = 0, z2 = 0;
        return x =>
        {
            double y = b0 * x + z1;
            z1 = b1 * x - a1 * y + z2;
            z2 = b2 * x - a2 * y;
            return y;
        };
    }

    /// <summary>
    /// Lowers the surroundings of each peak above the ceiling, 25 ms to either side and, in a loop,
    /// across its seam. No sample passes the ceiling.
    /// </summary>
    public static void Limit(double ceiling, bool loop, params float[][] channels)
    {
        const int Block = 128, Reach = 8;
        int length = channels[0].Length, blocks = (length + Block - 1) / Block;
        var needed = new double[blocks];
        for (int b = 0; b < blocks; b++)
        {
            double peak = 0;
            for (int n = b * Block; n < Math.Min(length, (b + 1) * Block); n++)
                foreach (var channel in channels) peak = Math.Max(peak, Math.Abs(channel[n]));
            needed[b] = Math.Min(1, ceiling / Math.Max(peak, 1e-9));
        }
        double At(double[] list, int b) => list[loop ? (b % blocks + blocks) % blocks : Math.Clamp(b, 0, blocks - 1)];
        double[] Window(double[] list, int reach, Func<IEnumerable<double>, double> join) =>
            [.. Enumerable.Range(0, blocks).Select(b => join(Enumerable.Range(b - reach, 2 * reach + 1).Select(i => At(list, i))))];
        var smooth = Window(Window(needed, Reach + 1, Enumerable.Min), Reach, Enumerable.Average);
        for (int n = 0; n < length; n++)
        {
            double place = (double)n / Block - 0.5, share = place - Math.Floor(place);
            double gain = At(smooth, (int)Math.Floor(place)) * (1 - share) + At(smooth, (int)Math.Floor(place) + 1) * share;
            foreach (var channel in channels) channel[n] *= (float)gain;
        }
    }

    /// <summary>Cuts the end off where the rest stays 62 dB below the peak.</summary>
    public static float[] Trim(float[] sound)
    {
        double floor = sound.Max(Math.Abs) * Dsp.Gain(-62);
        return Struck.FadeEnd(sound[..(Array.FindLastIndex(sound, s => Math.Abs(s) > floor) + 1)], 0.02);
    }

    /// <summary>
    /// Brings a sound to its loudness, measured over the whole or over its loudest 400 ms, and writes it as a
    /// WAV file. The peak of effects stays lower, because several sound at once.
    /// </summary>
    public static byte[] Finish(double loudness, bool whole, bool loop, params float[][] channels)
    {
        double ceiling = Dsp.Gain(whole ? -1 : -5);
        for (int round = 0; round < 2; round++) // the limiter takes a little away: once more
        {
            var now = Loudness(channels);
            double gain = Dsp.Gain(loudness - (whole ? now.Mean : now.Loudest));
            foreach (var channel in channels)
                for (int n = 0; n < channel.Length; n++) channel[n] *= (float)gain;
            Limit(ceiling, loop, channels);
        }
        return Wave(channels);
    }

    static byte[] Wave(float[][] channels)
    {
        int frames = channels[0].Length, bytes = frames * channels.Length * 2;
        var memory = new MemoryStream(44 + bytes);
        var file = new BinaryWriter(memory);
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels.Length);
        file.Write(Dsp.Rate);
        file.Write(Dsp.Rate * channels.Length * 2);
        file.Write((short)(channels.Length * 2));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        for (int n = 0; n < frames; n++)
            foreach (var channel in channels) file.Write((short)Math.Round(Math.Clamp(channel[n], -1, 1) * 32767));
        return memory.GetBuffer();
    }
}
