using System.Runtime.Intrinsics;

namespace Qingshi.Art.Sounds;

/// <summary>One way in which a struck body vibrates. Rise is the time in which it builds up: without any, the stroke would click.</summary>
readonly record struct Mode(double Hz, double Gain, double T60, double Rise = 0.0004);

/// <summary>Drums, wood, gongs, bells, metal: sums of decaying sines with a noise at the stroke.</summary>
static class Struck
{
    /// <summary>Bend gives the factor on all frequencies at a time in seconds.</summary>
    public static float[] Body(double seconds, IEnumerable<Mode> modes, Func<double, double>? bend = null)
    {
        var sound = new float[Dsp.Samples(seconds)];
        foreach (var four in modes.Chunk(Vector256<double>.Count)) AddFour(sound, four, bend);
        return FadeEnd(sound, seconds * 0.15);
    }

    /// <summary>Four at once, because a gong has eighty.</summary>
    static void AddFour(float[] sound, Mode[] modes, Func<double, double>? bend)
    {
        const int Block = 32;
        Vector256<double> re = Vector256<double>.One, im = default, build = default, hz = Each(m => m.Hz),
            level = Each(m => m.Gain), decay = Each(m => Dsp.Decay(m.T60)), rising = Each(m => Dsp.Toward(m.Rise));
        for (int start = 0; start < sound.Length; start += Block)
        {
            var now = hz * (bend?.Invoke((double)start / Dsp.Rate) ?? 1);
            level = Vector256.ConditionalSelect(Vector256.GreaterThan(now, Vector256.Create(19000.0)), default, level);
            var (sin, cos) = Vector256.SinCos(now * (2 * Math.PI / Dsp.Rate));
            for (int n = start; n < Math.Min(start + Block, sound.Length); n++)
            {
                sound[n] += (float)Vector256.Sum(im * level * build);
                (re, im) = (re * cos - im * sin, re * sin + im * cos);
                level *= decay;
                build += rising * (Vector256<double>.One - build);
            }
        }

        Vector256<double> Each(Func<Mode, double> of)
        {
            var values = new double[Vector256<double>.Count];
            for (int i = 0; i < modes.Length; i++) values[i] = of(modes[i]);
            return Vector256.Create(values);
        }
    }

    /// <summary>Noise between two frequencies that rises and dies away.</summary>
    public static float[] Burst(double lowHz, double highHz, double t60, double rise = 0.0005, int seed = 1)
    {
        var noise = new Noise(seed);
        Filter low = new(highHz), high = new(lowHz);
        var sound = new float[Dsp.Samples(t60 + rise * 3)];
        double level = 1, decay = Dsp.Decay(t60), build = 0, rising = Dsp.Toward(rise);
        for (int n = 0; n < sound.Length; n++)
        {
            build += rising * (1 - build);
            sound[n] = (float)(high.Step(low.Step(noise.Next()).Low).High * level * build);
            level *= decay;
        }
        return Dsp.Normalize(sound);
    }

    public static float[] FadeEnd(float[] sound, double seconds)
    {
        int length = Math.Min(sound.Length, Dsp.Samples(seconds));
        for (int i = 0; i < length; i++) sound[^(i + 1)] *= (float)i / length;
        return sound;
    }

    /// <summary>Skin drum. 62 Hz is the war drum, 120 Hz a hand drum. Force 0 to 1; ring scales the decay.</summary>
    public static float[] Drum(double hz = 62, double force = 1, int seed = 1, double ring = 1)
    {
        var noise = new Noise(seed);
        ring *= Math.Pow(62 / hz, 0.6);
        double f = hz * noise.Vary(0.012), over = 0.35 + 0.65 * force;
        Mode[] modes =
        [
            new(f, 0.8, 1.25 * ring), new(f * 1.59, 0.7 * over, 0.8 * ring), new(f * 2.14, 0.6 * over, 0.6 * ring),
            new(f * 2.30, 0.65 * over, 0.5 * ring), new(f * 2.92, 0.5 * over, 0.4 * ring), new(f * 3.60, 0.4 * over, 0.32 * ring),
            new(f * 4.23, 0.3 * over, 0.26 * ring), new(f * 5.1, 0.2 * over, 0.2 * ring), new(220 * noise.Vary(0.005), 0.35, 0.2),
        ];
        var skin = Body(1.5 * ring, modes, t => 1 + 0.24 * force * Math.Exp(-t / 0.028));
        var sound = Dsp.Mix((0, 0, skin), (0, -4 + 5 * force, Burst(150, 1100, 0.09, 0.0008, seed)),
            (0, -19 + 9 * force, Burst(1500, 4500, 0.035, 0.0003, seed + 1)));
        var rumble = new Filter(25);
        for (int n = 0; n < sound.Length; n++) sound[n] = (float)rumble.Step(Math.Tanh(sound[n] * 1.1)).High;
        return Dsp.Normalize(sound, 0.35 + 0.65 * force);
    }

    public static float[] Wood(double hz = 900, double force = 1, int seed = 1)
    {
        double f = hz * new Noise(seed).Vary(0.01), t = 0.1 * Math.Pow(900 / hz, 0.5);
        var block = Body(2 * t, [new(f, 1, t), new(f * 1.52, 0.3, t * 0.6), new(f * 2.71, 0.45, t * 0.4), new(f * 4.1, 0.15, t * 0.3)]);
        return Dsp.Normalize(Dsp.Mix((0, 0, block), (0, -14, Burst(1200, 6000, 0.012, 0.0002, seed))), force);
    }

    /// <summary>
    /// Opera gong: all modes glide together by a bend in semitones (up for a small gong, down for a
    /// large one), and the high ones swell after the stroke.
    /// </summary>
    public static float[] Gong(double hz, double seconds, double bend, double glide, double force = 1, int seed = 1)
    {
        var noise = new Noise(seed);
        double swell = Math.Clamp(200 / hz, 0.08, 1);
        var modes = new List<Mode>();
        for (int i = 0; i < 70; i++)
        {
            double ratio = (1 + 0.36 * Math.Pow(i, 1.08)) * (i == 0 ? 1 : noise.Vary(0.05)), f = hz * ratio;
            double gain = Math.Pow(ratio, -0.95 + 0.75 * force) * (i < 4 ? 1.6 : 1) * (0.65 + 0.35 * noise.Next());
            double t60 = seconds * Math.Pow(ratio, -0.55), rise = i < 3 ? 0.002 : 0.004 + 0.22 * swell * Math.Min(1, f / 2500);
            modes.Add(new(f, gain, t60, rise));
            if (i < 12) modes.Add(new(f + 0.7 + 2 * Math.Abs(noise.Next()), gain * 0.5, t60 * 0.9, rise));
        }
        var metal = Body(seconds * 0.75, modes, t => Math.Pow(2, -bend * Math.Exp(-t / glide) / 12));
        // Above 3 kHz the modes lie so close together that noise does.
        var crash = Burst(3000, 9000, seconds * 0.4, 0.01 + 0.07 * swell, seed);
        var sound = Dsp.Mix((0, 0, Dsp.Normalize(metal)), (0, -36 + 20 * force, crash), (0, -16, Burst(300, 3000, 0.03, 0.0008, seed)));
        return Dsp.Normalize(FadeEnd(sound, seconds * 0.25), force);
    }

    public static float[] SmallGong(double force = 1, int seed = 1) => Gong(620, 1.6, 1.8, 0.09, force, seed);
    public static float[] LargeGong(double force = 1, int seed = 1) => Gong(98, 7, -1.6, 0.35, force, seed);

    /// <summary>Bronze chime bell with its weak second tone a minor third higher.</summary>
    public static float[] Bell(double hz, double force = 1, double ring = 1, int seed = 1)
    {
        double t = 2.6 * ring * Math.Pow(523 / hz, 0.5);
        Mode[] modes =
        [
            new(hz, 1, t), new(hz * 1.0021, 0.35, t * 0.9), new(hz * 1.19, 0.07, t * 0.5),
            new(hz * 2.0, 0.12, t * 0.5), new(hz * 3.0, 0.4 * force, t * 0.42),
            new(hz * 3.02, 0.15 * force, t * 0.4), new(hz * 4.21, 0.22 * force, t * 0.25),
            new(hz * 5.43, 0.15 * force, t * 0.17), new(hz * 7.1, 0.1 * force, t * 0.1),
        ];
        return Dsp.Normalize(Dsp.Mix((0, 0, Body(t * 0.85, modes)), (0, -26, Burst(1500, 7000, 0.015, 0.0003, seed))), force);
    }
}
