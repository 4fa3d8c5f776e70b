namespace Qingshi.Art.Sounds;

/// <summary>
/// Plucked zither: a delay line as the string (Karplus-Strong) whose length may move while it
/// sounds, in two planes with different decay, on a wooden body.
/// </summary>
static class Strings
{
    static readonly (double Hz, double Q, double Gain)[] Body =
        [(98, 9, 0.5), (186, 13, 0.6), (272, 15, 0.5), (410, 16, 0.45), (575, 14, 0.35), (820, 12, 0.3), (1240, 9, 0.3)];

    /// <summary>Seconds until the fundamental has lost 60 dB.</summary>
    public static double Ring(double hz) => 8.5 * Math.Pow(110 / hz, 0.62);

    /// <param name="cents">Bend over time in seconds; null for none.</param>
    /// <param name="again">Times at which the same string is plucked again (tremolo).</param>
    public static float[] Pluck(double hz, double seconds, double force = 0.7, Func<double, double>? cents = null,
        double[]? again = null, int seed = 1)
    {
        double[] plucks = [0, .. again ?? []];
        var fast = String(hz * 1.0004, seconds, force, 0.38, cents, plucks, seed);
        var slow = String(hz, seconds, force, 1, cents, plucks, seed);
        var body = Body.Select(b => new Filter(b.Hz, b.Q)).ToArray();
        var nail = new Noise(seed);
        var scratch = new Filter(3200);
        var sound = new float[slow.Length];
        int next = 0, since = int.MaxValue;
        for (int n = 0; n < sound.Length; n++)
        {
            if (next < plucks.Length && n >= plucks[next] * Dsp.Rate) (since, next) = (0, next + 1);
            double direct = 0.55 * fast[n] + 0.45 * slow[n], knock = since < 66 ? Math.Sin(Math.PI * since / 66) * 0.55 * force : 0;
            double wood = 0;
            for (int i = 0; i < body.Length; i++) wood += body[i].Step(direct + knock).Band * Body[i].Gain;
            double click = since < 400 ? scratch.Step(nail.Next()).High * 0.08 * force * Math.Exp(-since / 70.0) : 0;
            sound[n] = (float)(0.8 * direct + wood + click);
            if (since < int.MaxValue) since++;
        }
        return Struck.FadeEnd(sound, Math.Min(0.4, seconds * 0.15));
    }

    static float[] String(double hz, double seconds, double force, double ring, Func<double, double>? cents, double[] plucks, int seed)
    {
        // The loop filter (one pole a, gain g) follows from two decay times: fundamental and 5 kHz.
        double t60 = Ring(hz) * ring, high = Math.Min(t60 * 0.8, 1.5 * ring + 0.1), top = Math.Max(5000, hz * 3);
        double wanted = Math.Pow(10, -3 / hz * (1 / high - 1 / t60)), a = 0, w = 2 * Math.PI * hz / Dsp.Rate,
            v = 2 * Math.PI * top / Dsp.Rate;
        static double Size(double a, double w) => (1 - a) / Math.Sqrt(1 - 2 * a * Math.Cos(w) + a * a);
        for (double step = 0.5; step > 1e-5; step /= 2)
            if (Size(a + step, v) / Size(a + step, w) > wanted) a += step;
        double g = Math.Pow(10, -3 / (hz * t60)) / Size(a, w), lag = Math.Atan2(a * Math.Sin(w), 1 - a * Math.Cos(w)) / w;

        var stroke = Stroke(hz, force, seed);
        var line = new double[4096];
        var sound = new float[Dsp.Samples(seconds)];
        double delay = Dsp.Rate / hz - lag, tone = 0, twang = 0, hand = 1; // hand: strokes back are weaker
        int next = 0, since = int.MaxValue, touch = Dsp.Samples(0.006);
        for (int n = 0; n < sound.Length; n++)
        {
            if (next < plucks.Length && n >= plucks[next] * Dsp.Rate)
                (since, next, twang, hand) = (0, next + 1, 14 * force * force, next % 2 == 0 ? 1 : 0.78);
            if (n % 16 == 0)
            {
                twang *= 0.995; // a hard stroke stretches the string: some cents sharp for a tenth of a second
                delay = Dsp.Rate / (hz * Math.Pow(2, (twang + (cents?.Invoke((double)n / Dsp.Rate) ?? 0)) / 1200)) - lag;
            }
            double place = n - delay, whole = Math.Floor(place), x = place - whole;
            int p = (int)whole + 8192;
            double y0 = line[(p - 1) & 4095], y1 = line[p & 4095], y2 = line[(p + 1) & 4095], y3 = line[(p + 2) & 4095];
            double read = y1 * (1 - x * x) * (2 - x) / 2 + y2 * x * (1 + x) * (2 - x) / 2
                - y0 * x * (1 - x) * (2 - x) / 6 - y3 * x * (1 - x) * (1 + x) / 6;
            tone = (1 - a) * read + a * tone;
            double now = tone * g;
            if (next < plucks.Length && plucks[next] * Dsp.Rate - n < touch) now *= 0.9955; // the nail touches the string first
            if (since < stroke.Length) now += hand * stroke[since++];
            line[n & 4095] = now;
            sound[n] = (float)now;
        }
        return sound;
    }

    /// <summary>
    /// One period of a string plucked at 9 % of its length by a hard nail. The phases 0.4 h² spread the
    /// pulse over the period: 4 dB less peak at the same loudness.
    /// </summary>
    static double[] Stroke(double hz, double force, int seed)
    {
        var noise = new Noise(seed);
        var wave = new double[(int)Math.Round(Dsp.Rate / hz)];
        double edge = 3000 + 9000 * force;
        for (int h = 1; h * hz < 16000 && h < 60; h++)
        {
            double gain = Math.Sin(Math.PI * h * 0.09 * noise.Vary(0.01)) / Math.Pow(h, 0.85) * Math.Exp(-h * hz / edge) * noise.Vary(0.12);
            for (int i = 0; i < wave.Length; i++) wave[i] += gain * Math.Sin(2 * Math.PI * h * i / wave.Length + 0.4 * h * h);
        }
        double power = Math.Sqrt(wave.Sum(s => s * s) / wave.Length);
        int zero = Array.IndexOf(wave, wave.MinBy(Math.Abs)); // begin there: a stroke that starts with a step clicks
        return [.. wave[zero..].Concat(wave[..zero]).Select(s => s * 0.28 * force / power)];
    }
}
