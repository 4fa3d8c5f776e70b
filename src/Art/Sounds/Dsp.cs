namespace Qingshi.Art.Sounds;

/// <summary>White noise that is the same in every build.</summary>
sealed class Noise(int seed)
{
    uint _state = ((uint)seed * 2654435761u) ^ 0x9E3779B9u | 1;

    /// <summary>−1 to 1.</summary>
    public double Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state * (2.0 / uint.MaxValue) - 1;
    }

    /// <summary>1 ± spread.</summary>
    public double Vary(double spread) => 1 + spread * Next();
}

/// <summary>State variable filter. It stays stable while its frequency moves.</summary>
sealed class Filter
{
    double _a1, _a2, _a3, _k, _s1, _s2;

    public Filter(double hz, double q = 0.707) => Tune(hz, q);

    public double Low { get; private set; }
    /// <summary>Gain 1 at the centre, whatever the q.</summary>
    public double Band { get; private set; }
    public double High { get; private set; }

    public void Tune(double hz, double q)
    {
        double g = Math.Tan(Math.PI * Math.Clamp(hz, 5, 20000) / Dsp.Rate);
        _k = 1 / q;
        _a1 = 1 / (1 + g * (g + _k));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }

    public Filter Step(double x)
    {
        double v3 = x - _s2, v1 = _a1 * _s1 + _a2 * v3, v2 = _s2 + _a2 * _s1 + _a3 * v3;
        _s1 = 2 * v1 - _s1;
        _s2 = 2 * v2 - _s2;
        (Low, Band, High) = (v2, _k * v1, x - _k * v1 - v2);
        return this;
    }
}

static class Dsp
{
    public const int Rate = 44100;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);
    public static double Gain(double db) => Math.Pow(10, db / 20);
    public static double Hertz(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);

    /// <summary>Factor per sample that lowers a level by 60 dB in the given time.</summary>
    public static double Decay(double t60) => Math.Pow(10, -3 / (t60 * Rate));

    /// <summary>Share of the way to its goal that a smoothed value goes per sample.</summary>
    public static double Toward(double seconds) => 1 - Math.Exp(-1 / (seconds * Rate));

    public static float[] Normalize(float[] sound, double peak = 1)
    {
        double top = sound.Max(Math.Abs);
        for (int i = 0; top > 0 && i < sound.Length; i++) sound[i] *= (float)(peak / top);
        return sound;
    }

    /// <summary>Lays sounds over each other: start in seconds, level in dB.</summary>
    public static float[] Mix(params (double At, double Db, float[] Sound)[] layers)
    {
        var sum = new float[layers.Max(l => Samples(l.At) + l.Sound.Length)];
        foreach (var (at, db, sound) in layers) Add(sum, sound, Samples(at), Gain(db));
        return sum;
    }

    public static void Add(float[] target, float[] sound, int at, double gain)
    {
        int end = Math.Min(sound.Length, target.Length - at);
        for (int i = 0; i < end; i++) target[at + i] += (float)(sound[i] * gain);
    }

    /// <summary>
    /// A room: four all-passes that break up single echoes, then sixteen delays, each of which feeds all.
    /// For a loop the sound goes through twice and the second pass is kept, so that the start carries the
    /// reverberation of the end.
    /// </summary>
    /// <param name="size">1 for a hall; scales all delays. Each channel returns as much energy as went in.</param>
    public static (float[] Left, float[] Right) Room(float[] sound, double t60, double size, bool loop)
    {
        const int Lines = 16;
        var lines = Enumerable.Range(0, Lines).Select(i => new double[Samples(0.0171 * Math.Pow(1.1063, i) * size) | 1]).ToArray();
        var gains = lines.Select(l => Math.Pow(10, -3 * l.Length / (t60 * Rate)) / Math.Sqrt(Lines)).ToArray();
        var diffusers = new[] { 0.0043, 0.0067, 0.0109, 0.0151 }.Select(s => new double[Samples(s * size)]).ToArray();
        double[] tone = new double[Lines], taps = new double[Lines];
        var position = new int[Lines];
        float[] left = new float[sound.Length], right = new float[sound.Length];
        for (int pass = loop ? 0 : 1; pass < 2; pass++)
        {
            for (int n = 0; n < sound.Length; n++)
            {
                double input = sound[n];
                foreach (var line in diffusers)
                {
                    int at = n % line.Length;
                    double held = line[at], kept = input + 0.62 * held;
                    line[at] = kept;
                    input = held - 0.62 * kept;
                }
                double l = 0, r = 0;
                for (int i = 0; i < Lines; i++)
                {
                    tone[i] += 0.65 * (lines[i][position[i]] - tone[i]); // air and walls take the highs
                    taps[i] = tone[i] * gains[i];
                    if (i % 2 == 0) l += i % 4 == 0 ? tone[i] : -tone[i];
                    else r += i % 4 == 1 ? tone[i] : -tone[i];
                }
                for (int half = 1; half < Lines; half *= 2) // Hadamard matrix
                    for (int first = 0; first < Lines; first += 2 * half)
                        for (int i = first; i < first + half; i++)
                            (taps[i], taps[i + half]) = (taps[i] + taps[i + half], taps[i] - taps[i + half]);
                for (int i = 0; i < Lines; i++)
                {
                    lines[i][position[i]] = input + taps[i];
                    if (++position[i] == lines[i].Length) position[i] = 0;
                }
                left[n] = (float)(0.35 * l);
                right[n] = (float)(0.35 * r);
            }
        }
        return (left, right);
    }
}
