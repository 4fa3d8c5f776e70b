using static Qingshi.Art.Sounds.Dsp;
using static Qingshi.Art.Sounds.Noises;
using static Qingshi.Art.Sounds.Struck;

namespace Qingshi.Art.Sounds;

/// <summary>What goes on sounding in a place: wind, fire, steps, flags, small animals.</summary>
static class Places
{
    /// <summary>Seconds between two steps of somebody who walks.</summary>
    const double Step = .31;

    /// <summary>Air in gusts. The stronger the higher; a high q makes it howl round the corners.</summary>
    public static float[] Wind(double seconds, double lowHz, double highHz, double q, int seed)
    {
        const double Gust = 1.3;
        Noise noise = new(seed), chance = new(seed + 100);
        Filter first = new(lowHz, q), second = new(lowHz, q);
        var sound = new float[Samples(seconds)];
        double from = .3, to = .3, strength = 0;
        for (int n = 0; n < sound.Length; n++)
        {
            int since = n % Samples(Gust);
            if (since == 0) (from, to) = (to, (chance.Next() + 1) / 2);
            if (n % 16 == 0)
            {
                strength = from + (to - from) * (1 - Math.Cos(Math.PI * since / Samples(Gust))) / 2;
                double hz = lowHz * Math.Pow(highHz / lowHz, strength);
                first.Tune(hz, q);
                second.Tune(hz, q);
            }
            sound[n] = (float)(second.Step(first.Step(noise.Next()).Band).Band * (.2 + .8 * strength));
        }
        return Normalize(sound);
    }

    /// <summary>A low roar, and wood that cracks: mostly softly, sometimes aloud.</summary>
    public static float[] Fire(double seconds, int seed)
    {
        var crackle = Scatter(seconds, 22, seed, (force, i) =>
            (force * force * force, Burst(900 + 1400 * (1 - force), 7000, .006 + .03 * force, .0004, seed * 1000 + i)));
        return Mix((0, -15, Wind(seconds, 80, 190, .6, seed)), (0, 0, Normalize(crackle)));
    }

    /// <summary>People who walk in step, as far as many do.</summary>
    public static float[] Steps(double seconds, int people)
    {
        var chance = new Noise(people);
        var feet = Enumerable.Range(1, 12).Select(i => Normalize(Mix((0, 0, Burst(70, 420, .07, .003, i)),
            (.01, -7, Grains(.09, 260, 900, 4200, .008, .3, i))), chance.Vary(.3))).ToArray();
        return Mix([.. from step in Enumerable.Range(0, (int)(seconds / Step))
                       from man in Enumerable.Range(0, people)
                       let late = people == 1 ? 0 : .035 * (1 + chance.Next())
                       select (step * Step + late, 0.0, feet[(step * 5 + man * 7) % feet.Length])]);
    }

    /// <summary>Cloth that beats in the wind.</summary>
    public static float[] Flag(double seconds, int seed) => Scatter(seconds, 7, seed, (force, i) =>
        (.3 + .7 * force, Mix((0, 0, Burst(110, 900, .09, .012, 1000 * seed + i)), (.02, -10, Burst(900, 3000, .04, .006, i + 1)))));

    /// <summary>Chirps of three strokes each.</summary>
    public static float[] Cricket(double seconds, double hz)
    {
        var stroke = Glide(.022, hz, hz * 1.02, .006);
        return Mix([.. from chirp in Enumerable.Range(0, (int)(seconds / .52))
                       from beat in Enumerable.Range(0, 3)
                       select (chirp * .52 + beat * .036, 2.0 * beat - 4, stroke)]);
    }

    public static float[] Crow(int seed) =>
        Mix([.. Enumerable.Range(0, 3).Select(i =>
            (.42 * i, -1.5 * i, Throat.Cry(.24, [480, 540, 430], Throat.E, Throat.A, .02, 2400, 1.35, .9, seed * 10 + i, 34)))]);

    /// <summary>A drop that falls into still water.</summary>
    public static float[] Drop(double hz) => Mix((0, -8, Glide(.03, hz * 2.2, hz * 1.6, .002)), (.035, 0, Glide(.11, hz, hz * 2.1, .004)));

    /// <summary>Porridge over a fire.</summary>
    public static float[] Bubbles(double seconds, int seed) =>
        Scatter(seconds, 6, seed, (force, i) => (.3 + .7 * force, Glide(.05 + .05 * force, 330 - 150 * force, 620 - 250 * force, .006)));

    /// <summary>The like of a sound at chance times, so many a second.</summary>
    /// <param name="one">Makes one of a force from 0 to 1, and says how loud it is.</param>
    static float[] Scatter(double seconds, double perSecond, int seed, Func<double, int, (double Gain, float[] Sound)> one)
    {
        var chance = new Noise(seed);
        var sound = new float[Samples(seconds)];
        double at = 0;
        for (int i = 0; at < seconds; i++)
        {
            var (gain, grain) = one(Math.Abs(chance.Next()), i);
            Add(sound, grain, Samples(at), gain);
            at -= Math.Log(Math.Max(1e-3, Math.Abs(chance.Next()))) / perSecond;
        }
        return sound;
    }
}
