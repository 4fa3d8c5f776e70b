namespace Qingshi.Art.Sounds;

/// <summary>Air, paper, friction and simple tones: the rest of what effects are layered from.</summary>
static class Noises
{
    /// <summary>Noise in a band that moves between two frequencies and is strongest at the share top of its time.</summary>
    public static float[] Rush(double seconds, double fromHz, double toHz, double q = 1, double top = 0.5, int seed = 1)
    {
        var noise = new Noise(seed);
        Filter first = new(fromHz, q), second = new(fromHz, q);
        var sound = new float[Dsp.Samples(seconds)];
        for (int n = 0; n < sound.Length; n++)
        {
            double t = (double)n / sound.Length;
            if (n % 16 == 0)
            {
                double hz = fromHz * Math.Pow(toHz / fromHz, t);
                first.Tune(hz, q);
                second.Tune(hz, q);
            }
            double level = t < top ? t / top : (1 - t) / (1 - top);
            sound[n] = (float)(second.Step(first.Step(noise.Next()).Band).Band * level * level);
        }
        return Dsp.Normalize(sound);
    }

    /// <summary>Many short grains at chance times: paper, gravel, sparks, rattling armour.</summary>
    public static float[] Grains(double seconds, double perSecond, double lowHz, double highHz, double t60, double top = 0.4, int seed = 1)
    {
        var chance = new Noise(seed);
        var sound = new float[Dsp.Samples(seconds + t60)];
        for (int i = 0; i < perSecond * seconds; i++)
        {
            double t = (chance.Next() + 1) / 2, level = t < top ? t / top : (1 - t) / (1 - top),
                hz = lowHz * Math.Pow(highHz / lowHz, (chance.Next() + 1) / 2);
            var grain = Struck.Burst(hz * 0.7, hz * 1.4, t60 * chance.Vary(0.5), 0.0004, seed * 1000 + i);
            Dsp.Add(sound, grain, Dsp.Samples(t * seconds), level * (0.4 + 0.6 * Math.Abs(chance.Next())));
        }
        return Dsp.Normalize(Struck.FadeEnd(sound, 0.01));
    }

    /// <summary>A tone that glides from one pitch to another, with a second harmonic.</summary>
    public static float[] Glide(double seconds, double fromHz, double toHz, double rise = 0.01, double waver = 0)
    {
        var sound = new float[Dsp.Samples(seconds)];
        double phase = 0;
        for (int n = 0; n < sound.Length; n++)
        {
            double t = (double)n / sound.Length, time = t * seconds;
            phase += 2 * Math.PI * fromHz * Math.Pow(toHz / fromHz, t) * (1 + waver * Math.Sin(2 * Math.PI * 9 * time)) / Dsp.Rate;
            sound[n] = (float)((Math.Sin(phase) + 0.25 * Math.Sin(2 * phase)) * Math.Min(1, time / rise) * (1 - t) * (1 - t));
        }
        return Dsp.Normalize(sound);
    }

    /// <summary>Wood that sticks and slips: pulses of rising rate through the modes of a beam.</summary>
    public static float[] Creak(double seconds, double fromHz, double toHz, int seed = 1)
    {
        var chance = new Noise(seed);
        Filter[] beam = [new(290, 14), new(610, 16), new(1130, 14), new(1900, 10)];
        var sound = new float[Dsp.Samples(seconds)];
        double phase = 0, speed = 1;
        for (int n = 0; n < sound.Length; n++)
        {
            double t = (double)n / sound.Length, pulse = 0;
            phase += fromHz * Math.Pow(toHz / fromHz, Math.Sin(Math.PI * t)) * speed / Dsp.Rate;
            if (phase >= 1) (phase, speed, pulse) = (phase - 1, chance.Vary(0.25), chance.Vary(0.4));
            double sum = 0;
            for (int i = 0; i < beam.Length; i++) sum += beam[i].Step(pulse).Band / (1 + 0.4 * i);
            sound[n] = (float)(sum * Math.Sin(Math.PI * Math.Sqrt(t)));
        }
        return Dsp.Normalize(sound);
    }
}
