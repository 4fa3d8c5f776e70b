namespace Qingshi.Art.Sounds;

/// <summary>Voices without words: pulses of the vocal folds through the resonances (formants) of the throat.</summary>
static class Throat
{
    public static readonly double[] A = [840, 1280, 2650, 3500, 4300], O = [520, 880, 2500, 3350, 4100],
        E = [560, 1750, 2550, 3500, 4300], U = [380, 760, 2400, 3300, 4000];
    static readonly double[] Width = [95, 110, 170, 230, 300], Level = [1, 0.75, 0.5, 0.4, 0.22];

    /// <param name="hz">Pitch at the begin, at its highest and at the end.</param>
    /// <param name="hiss">Seconds of the sh or h before the vowel; hissHz is its pitch.</param>
    /// <param name="size">Factor on the formants: above 1 a smaller throat.</param>
    /// <param name="tremble">Shakes a second, as in a neigh.</param>
    public static float[] Cry(double seconds, double[] hz, double[] from, double[] to, double hiss,
        double hissHz, double size, double rough, int seed, double tremble = 0)
    {
        var noise = new Noise(seed);
        var mouth = Width.Select((w, i) => new Filter(from[i] * size, from[i] / w)).ToArray();
        Filter teeth = new(hissHz, 1.3), tilt = new(3800);
        var sound = new float[Dsp.Samples(hiss + seconds)];
        double phase = 0, last = 0, cycle = 1, strength = 1;
        for (int n = 0; n < sound.Length; n++)
        {
            double time = (double)n / Dsp.Rate, t = Math.Clamp((time - hiss) / seconds, 0, 1);
            if (n % 64 == 0)
                for (int i = 0; i < mouth.Length; i++)
                    mouth[i].Tune((from[i] + (to[i] - from[i]) * Math.Clamp(t * 2.2 - 0.3, 0, 1)) * size, from[i] / Width[i]);
            double pitch = t < 0.3
                ? hz[0] + (hz[1] - hz[0]) * Math.Sin(t / 0.3 * Math.PI / 2)
                : hz[1] + (hz[2] - hz[1]) * Math.Pow((t - 0.3) / 0.7, 1.6);
            double shake = tremble > 0 ? Math.Sin(2 * Math.PI * tremble * time) : 0;
            phase += pitch * (1 + 0.1 * shake) * cycle / Dsp.Rate;
            if (phase >= 1) (phase, cycle, strength) = (phase - 1, noise.Vary(rough * 0.12), noise.Vary(rough));
            double flow = phase < 0.45 ? Math.Pow(Math.Sin(Math.PI * phase / 0.9), 2)
                : phase < 0.62 ? Math.Cos(Math.PI * (phase - 0.45) / 0.34) : 0;
            double voiced = time < hiss ? 0 : Math.Min(1, t / 0.06) * Math.Pow(1 - t, 0.6) * (1 + 0.55 * shake), white = noise.Next();
            double source = (flow - last) * 8 * strength * voiced + white * 0.10 * rough * voiced * (0.4 + flow);
            last = flow;
            double sum = 0;
            for (int i = 0; i < mouth.Length; i++) sum += (i % 2 == 0 ? 1 : -1) * mouth[i].Step(source).Band * Level[i];
            double breath = time < hiss + 0.03 ? Math.Sin(Math.PI * time / (hiss + 0.03)) : 0;
            sound[n] = (float)(tilt.Step(sum).Low + teeth.Step(white).Band * breath * 0.13);
        }
        return Dsp.Normalize(Struck.FadeEnd(sound, 0.02));
    }

    /// <summary>Nine men at once: "shā!"</summary>
    public static float[] Charge() =>
        Crowd(9, 0.07, (n, i) =>
            Cry(0.62 * n.Vary(0.18), [210 * n.Vary(0.1), 315 * n.Vary(0.14), 215 * n.Vary(0.1)], A, A, 0.09, 3300, n.Vary(0.08), 0.3, i));

    /// <summary>A crowd that calls "hǎo!", some twice.</summary>
    public static float[] Cheer() =>
        Crowd(42, 0.85, (n, i) =>
            Cry(0.55 * n.Vary(0.35), [190 * n.Vary(0.25), 300 * n.Vary(0.3), 200 * n.Vary(0.25)], A, O, 0.05, 1900, n.Vary(0.13), 0.3, i));

    /// <param name="pitch">Above 1 a lighter horse, which calls higher and shorter.</param>
    /// <param name="tremble">Shakes a second.</param>
    public static float[] Horse(double pitch, double tremble) =>
        Cry(1.15 / pitch, [780 * pitch, 1250 * pitch, 430 * pitch], E, A, 0.05, 2200, 1.15 * Math.Sqrt(pitch), 0.35, 5, tremble);

    public static float[] Dragon() => Cry(1.5, [62, 96, 48], A, U, 0.1, 700, 0.62, 0.8, 6, 17);

    /// <summary>One man struck down.</summary>
    public static float[] Groan(int seed = 1) => Cry(0.42, [215, 230, 105], E, U, 0.02, 1500, 0.97, 0.5, seed);

    static float[] Crowd(int count, double spread, Func<Noise, int, float[]> cry)
    {
        var chance = new Noise(count);
        return Dsp.Normalize(Dsp.Mix([.. Enumerable.Range(1, count)
            .Select(i => (spread * Math.Pow((chance.Next() + 1) / 2, 1.3), 4 * chance.Next() - 3, cry(chance, i)))]));
    }
}
