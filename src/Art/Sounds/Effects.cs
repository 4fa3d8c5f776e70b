/*
 * Synthesises the game's short sounds from code instead of recordings. All maps a name to a
 * loudness and a function; nothing is computed until that function is called, and each call builds
 * the samples anew. A recipe places struck, plucked, sung and noise layers with Mix, often through
 * the small instruments at the end of the class, and may pass the sum through Wet for a room or
 * Around for a loop. The instruments return sounds of peak 1, so that the levels in a recipe
 * compare, but the finished sum is not normalised, and the loudness is only handed out beside it.
 * Noise comes from fixed seeds.
 */
using static Qingshi.Art.Sounds.Dsp;
using static Qingshi.Art.Sounds.Noises;
using static Qingshi.Art.Sounds.Struck;

namespace Qingshi.Art.Sounds;

/// <summary>
/// One-shot effects: name, loudness of the loudest 400 ms, recipe. A recipe lays sounds of peak 1 over each
/// other: start in seconds, level in dB, sound. The moment that the eye sees lies at 0; where something leads up
/// to it, at: red_envelope 0.2 s, chest 0.3, recruit_3 0.36, level_up 0.45, recruit_4 0.58, fireworks 0.66, gate 1.05.
/// Pitched ones use D and A, in runs also E and B, which fit every piece of music.
/// </summary>
static class Effects
{
    /// <summary>The one effect that is made to be repeated.</summary>
    public const string Loop = "hooves";

    /// <summary>
    /// Loudness by group, in dB, so that one number moves a whole group; entries shift from it, as
    /// Fight - 3 gives -29. They run from Touch at -33 up to recruit_4 at Great + 1, which is -16.
    /// Gain is such a level here, not the method Dsp.Gain that turns dB into a factor.
    /// </summary>
    const double Touch = -33, Sheet = -29, Gain = -25, Progress = -21, Fight = -26, Great = -17;

    /// <summary>
    /// Entries are set through the indexer, so a name that is used twice keeps the later recipe
    /// without an error. Runs compute start, level and pitch from the layer's number, often with
    /// integer division on purpose. In hooves, layer 4 starts at 0.48 * (4 / 3) + 0.115 = 0.595 s,
    /// the second beat of the second group; three groups of 0.48 s fill exactly the 1.44 s given to
    /// Around, and both must change together. In cast, layer 3 rings at 587 * 2 * 1.498, about 1759
    /// Hz, a fifth above layer 2.
    /// </summary>
    public static readonly Dictionary<string, (double Loudness, Func<float[]> Make)> All = new()
    {
        // Screens
        ["click"] = (Touch, () => Mix((0, 0, Wood(1250)), (0, -5, Wood(430, 1, 2)), (0, -16, Burst(2000, 7000, 0.015)))),
        ["tab"] = (Touch, () => Mix((0, 0, Wood(1700)), (0.012, -7, Grains(0.05, 260, 1500, 4000, 0.006)))),
        ["panel_open"] = (Sheet, () =>
            Mix((0, -3, Rush(0.24, 500, 2800, 0.8, 0.55)), (0.015, -2, Wood(520)), (0.15, -6, Wood(780)), (0.15, -20, Bell(1175, 1, 0.4)))),
        ["panel_close"] = (Sheet, () => Mix((0, -3, Rush(0.17, 2400, 500, 0.8, 0.35)), (0.1, 0, Wood(430)))),
        ["error"] = (Sheet, () => Mix((0, 0, Wood(330)), (0, -4, Mute(110)), (0.12, -1, Wood(277)), (0.12, -4, Mute(92.5)))),
        ["page"] = (Sheet, () => Mix((0, 0, Grains(0.26, 420, 1500, 6000, 0.008, 0.6)),
            (0, -6, Rush(0.3, 900, 3500, 0.9, 0.65)), (0.25, -9, Burst(200, 1500, 0.04)))),
        ["scroll"] = (Sheet,
            () => Mix([(0, -4, Wood(300)), (0.05, -10, Grains(0.55, 300, 1200, 6000, 0.008)),
                .. Range(11, i => (0.06 + 0.5 * Math.Pow(i / 11.0, 0.8), -6 - 0.5 * i, Wood(1050 + 45 * (i % 4), 1, i + 1)))])),
        ["mail"] = (Gain,
            () => Mix((0, -9, Grains(0.14, 380, 1800, 7000, 0.008)), (0.1, -2, Bell(1175, 0.8, 0.5)), (0.22, 0, Bell(880, 0.8, 0.6)))),
        ["chat"] = (Touch, () => Mix((0, -2, Wood(740)), (0.075, 0, Wood(988)))),
        ["right"] = (Gain, () => Wet(Mix((0, 0, Pluck(74)), (0.09, 0, Pluck(81)), (0.09, -9, Bell(1760, 0.8, 0.6))), 0.6, -14)),
        ["horn"] = (Progress, () => Wet(Sung.Play(Sung.Horn, [new(0, 0.28, 50, 0.7), new(0.28, 0.95, 57, 0.95)], 1.6), 1.5, -8)),
        ["tick"] = (Sheet, () => Mix((0, 0, Wood(980)), (0, -12, Wood(2400)))),
        ["wheel_tick"] = (Touch, () => Mix((0, 0, Wood(1500)), (0, -6, Burst(900, 5000, 0.02)), (0.004, -9, Wood(620)))),

        // Money and rewards
        ["coin"] = (Gain, () => Mix((0, 0, Coin(1)), (0.07, -3, Coin(1.09)))),
        ["copper"] = (Gain,
            () => Mix([(0, -8, Wood(380)),
                .. Range(9, i => (0.03 * i + 0.008 * (i % 3), -1.2 * (i % 4), Coin(0.66 + 0.05 * (i % 5), 0.35, i)))])),
        ["gold"] = (Gain,
            () => Mix([.. Range(5, i => (0.045 * i, -3.0 * (i % 2), Coin(0.92 + 0.07 * (i % 4), 1.2, i))),
                (0.02, -6, Bell(1175, 0.7, 0.5)), (0.11, -5, Bell(1319, 0.7, 0.5)), (0.2, -3, Bell(1760, 0.8, 0.7))])),
        ["chest"] = (Progress,
            () => Wet(Mix((0, 0, Wood(250)), (0.04, -5, Creak(0.3, 45, 90)), (0.3, -3, Wood(190)), (0.3, -6, Bell(1175)),
                (0.37, -6, Bell(1319)), (0.44, -5, Bell(1760)), (0.34, -9, Coin(1)), (0.42, -10, Coin(1.1))), 1, -12)),
        ["red_envelope"] = (Progress,
            () => Mix([(0, -8, Grains(0.2, 500, 1500, 8000, 0.009, 0.8)),
                .. Range(8, i => (0.22 + 0.05 * i, -2.0 * (i % 3), Coin(0.9 + 0.06 * (i % 5), 1, i))),
                (0.2, -4, SmallGong(0.7)), (0.24, -4, Bell(1175)), (0.34, -4, Bell(1760))])),
        ["fireworks"] = (Progress,
            () => Wet(Mix((0, -14, Glide(0.62, 900, 2900, 0.08, 0.02)), (0, -16, Rush(0.62, 2000, 5000, 2, 0.7)),
                (0.66, 0, Burst(50, 420, 0.9, 0.002)), (0.66, -6, Burst(400, 5000, 0.25)),
                (0.8, -12, Grains(1.1, 70, 2500, 9000, 0.03, 0.15))), 1.2, -12)),

        // Growth
        ["upgrade"] = (Progress,
            () => Wet(Mix((0, 0, Pluck(69)), (0.08, 0, Pluck(71)), (0.16, 1, Pluck(74)), (0.16, -9, Bell(1175)),
                (0.18, -12, Bell(2349, 0.6, 0.7))), 0.9, -14)),
        ["level_up"] = (Great, () => Wet(Mix([(0, -3, Drum()), .. Range(9, i => (0.05 * i, -6 + 0.6 * i, Pluck(Run(62, i)))),
            (0.45, -2, Drum()), (0.45, -8, SmallGong()), (0.45, -5, Bell(1175)), (0.45, -6, Bell(1319)), (0.45, -7, Bell(1760)),
            (0.42, -5, Sung.Play(Sung.BrightFlute, [new(0, 0.09, 81, 0.7), new(0.09, 0.85, 86, 0.85)], 1.2))]), 1.4, -11)),
        ["star_up"] = (Progress,
            () => Wet(Mix([(0, -2, Bell(880)), (0.11, -2, Bell(1175)), (0.22, 0, Bell(1760, 1, 1.3)),
                .. Range(10, i => (0.26 + 0.045 * i, -17 - 0.8 * i, Bell(Hertz(Run(98, i * 3 % 7)), 0.6, 0.8, i)))]), 1.3, -11)),
        ["forge"] = (Progress,
            () => Wet(Mix((0, 0, Anvil(1)), (0, -5, Drum(88, 1, 1, 0.3)), (0.01, -16, Grains(0.3, 90, 3000, 9000, 0.02, 0.1)),
                (0.17, -9, Anvil(1.012))), 0.7, -15)),
        ["gem"] = (Gain,
            () => Mix((0, -7, Wood(260)),
                (0, 0, Body(0.5, [new(2637, 1, 0.3), new(2655, 0.5, 0.28), new(5270, 0.5, 0.12), new(8100, 0.25, 0.06)])),
                (0.09, -9, Bell(1760, 0.6, 0.6)))),

        // Fight
        ["sword_1"] = (Fight, () => Sword(1, 1)),
        ["sword_2"] = (Fight, () => Sword(0.88, 2)),
        ["sword_3"] = (Fight, () => Sword(1.13, 3)),
        ["bow"] = (Fight - 3, () => Mix((0, 0, Mute(123)), (0, -8, Mute(247)), (0, -9, Wood(540)),
            (0.01, -7, Rush(0.36, 4200, 1500, 4, 0.15)), (0.01, -12, Rush(0.3, 1800, 700, 2, 0.2, 2)))),
        ["arrow"] = (Fight - 3, () => Mix((0, 0, Wood(210)), (0, -2, Burst(150, 1400, 0.07)), (0, -9, Burst(1500, 6000, 0.02)),
            (0.004, -6, Struck.Body(0.35, [new(74, 1, 0.3), new(151, 0.7, 0.25), new(388, 0.6, 0.18), new(905, 0.35, 0.1)])))),
        ["hooves"] = (Fight - 2, () =>
            Around(1.44, Range(9, i => (0.48 * (i / 3) + new[] { 0, 0.115, 0.24 }[i % 3], new[] { -3.0, -2, 0 }[i % 3], Hoof(i + 1))))),
        ["neigh_gentle"] = (Fight - 1, () => Wet(Throat.Horse(0.9, 9), 0.8, -12)),
        ["neigh_heavy"] = (Fight - 1, () => Wet(Throat.Horse(0.76, 10), 0.8, -12)),
        ["neigh_proud"] = (Fight - 1, () => Wet(Throat.Horse(1.08, 12.5), 0.8, -12)),
        ["neigh_wild"] = (Fight - 1, () => Wet(Throat.Horse(1.2, 14), 0.8, -12)),
        ["neigh_swift"] = (Fight - 1, () => Wet(Throat.Horse(1.34, 11), 0.8, -12)),
        ["neigh_fiery"] = (Fight - 1, () => Wet(Throat.Horse(1, 11.5), 0.8, -12)),
        ["dragon"] = (Progress,
            () => Wet(Mix((0, 0, Throat.Dragon()), (0.1, -8, Rush(1.3, 90, 260, 1, 0.4)), (0, -12, LargeGong(0.5))), 1.6, -9)),
        ["hit_heavy"] = (Fight + 1,
            () => Wet(Mix((0, 0, Drum(56, 1, 3, 0.5)), (0, -2, Burst(90, 900, 0.16)), (0, -8, Burst(900, 5000, 0.05)),
                (0.01, -13, Grains(0.2, 120, 1800, 6000, 0.02, 0.1))), 0.5, -16)),
        ["block"] = (Fight,
            () => Mix((0, 0, Wood(235)), (0, -4, Wood(410)),
                (0, -4, Body(0.4, [new(640, 1, 0.2), new(1015, 0.7, 0.22), new(1730, 0.6, 0.16),
                    new(2860, 0.4, 0.12), new(4400, 0.2, 0.08)])), (0, -7, Burst(300, 3500, 0.05)))),
        ["dodge"] = (Fight - 3, () => Mix((0, 0, Rush(0.2, 600, 2400, 1.1, 0.5)), (0.03, -9, Grains(0.12, 200, 1500, 5000, 0.008)))),
        ["critical"] = (Fight + 3,
            () => Wet(Mix((0, -1, Sword(0.8, 4)), (0, 0, Drum(52, 1, 5, 0.6)), (0, -5, Burst(120, 1500, 0.18)), (0.01, -8, SmallGong())),
                0.8, -13)),
        ["cast"] = (Fight,
            () => Wet(Mix([(0, -6, Rush(0.75, 300, 3600, 1.6, 0.8)), (0, -10, Glide(0.75, 147, 587, 0.3, 0.01)),
                .. Range(6, i => (0.09 * i, -13 + i, Bell(587 * Math.Pow(2, i / 2) * (i % 2 == 0 ? 1 : 1.498), 0.6, 0.6, i)))]), 1.1, -9)),
        ["heal"] = (Fight - 2,
            () => Wet(Mix((0, -7, Bell(587)), (0.12, -6, Bell(880)), (0.24, -6, Bell(1175)), (0.38, -6, Bell(1760)),
                (0.05, -4, Sung.Play(Sung.Flute, [new(0, 0.25, 74, 0.4), new(0.25, 0.7, 81, 0.5)], 1.2))), 1.4, -8)),
        ["buff"] = (Fight - 2,
            () => Wet(Mix((0, -4, Drum(98, 0.8, 1, 0.6)), (0, -2, Pluck(62)), (0.09, -1, Pluck(69)),
                (0.18, 0, Pluck(74)), (0, -9, Rush(0.4, 400, 2400, 1.2, 0.7))), 0.8, -13)),
        ["debuff"] = (Fight - 2,
            () => Wet(Mix((0, -2, Strings.Pluck(294, 0.8, 0.9, t => -700 * Math.Min(1, t / 0.5))),
                (0.03, -4, Strings.Pluck(311, 0.8, 0.8, t => -700 * Math.Min(1, t / 0.5))),
                (0, -6, Rush(0.55, 2000, 250, 1.4, 0.2)), (0.1, -5, Drum(58, 0.6))), 0.8, -13)),
        ["death"] = (Fight,
            () => Wet(Mix((0, -2, Throat.Groan()), (0.4, 0, Drum(60, 0.8, 2, 0.35)), (0.4, -7, Burst(100, 900, 0.12)),
                (0.4, -11, Grains(0.35, 70, 1800, 5500, 0.05, 0.1))), 0.5, -16)),
        ["shout"] = (Fight + 4, () => Wet(Throat.Charge(), 0.9, -10)),
        ["cheer"] = (Progress, () => Wet(Throat.Cheer(), 1.2, -9)),
        ["thud"] = (Fight - 3, () => Mix((0, 0, Drum(92, 0.8, 6, 0.25)), (0, -4, Burst(200, 1600, 0.06)))),
        ["fire"] = (Fight + 1, () => Mix((0, 0, Burst(70, 700, 0.5, 0.01)), (0, -4, Rush(0.6, 1400, 400, 0.7, 0.15)),
            (0.04, -8, Grains(0.6, 70, 1800, 7000, 0.012, 0.2)))),
        ["flood"] = (Fight + 1, () => Wet(Mix((0, -3, Drum(70, 0.7, 2, 0.4)), (0, 0, Rush(0.7, 2600, 600, 0.6, 0.1)),
            (0.1, -8, Grains(0.6, 110, 700, 2600, 0.03, 0.3))), 0.7, -14)),
        ["thunder"] = (Fight + 2, () => Wet(Mix((0, -2, Burst(1200, 8000, 0.09)), (0.02, 0, Burst(45, 320, 1.1, 0.01)),
            (0.02, -6, Grains(0.5, 60, 150, 1500, 0.06, 0.1))), 1.3, -10)),
        ["ice"] = (Fight, () => Wet(Mix((0, -2, Burst(2000, 6000, 0.06)), (0, -3, Wood(420)), (0, -5, Bell(2349, 0.8, 0.4)),
            (0.02, 0, Grains(0.45, 80, 2200, 5500, 0.05, 0.1))), 0.8, -13)),
        ["wind"] = (Fight, () => Mix((0, 0, Rush(0.55, 1900, 500, 2.5, 0.15)), (0.06, -4, Rush(0.5, 700, 2400, 3, 0.4, 2)))),
        ["rock"] = (Fight + 2, () => Wet(Mix((0, 0, Drum(48, 1, 4, 0.6)), (0, -2, Burst(80, 900, 0.3)),
            (0.06, -5, Grains(0.55, 45, 250, 2200, 0.04, 0.2))), 0.8, -14)),
        ["gong_start"] = (Great, () => Wet(Mix((0, 0, LargeGong()), (0, -3, Drum()), (0, -13, SmallGong())), 1.6, -14)),

        // Recruiting by rarity: white and green, blue, violet, orange and red
        ["recruit_1"] = (Progress - 2, () => Wet(Mix((0, 0, Pluck(69)), (0.13, 0, Pluck(74)), (0, -8, Drum(124, 0.6))), 0.9, -13)),
        ["recruit_2"] = (Progress,
            () => Wet(Mix((0, -4, Drum(124, 0.8)), (0, 0, Pluck(69)), (0.11, 0, Pluck(74)), (0.22, 1, Pluck(76)),
                (0.22, -8, Bell(1319)), (0.22, -9, Bell(880))), 1.1, -12)),
        ["recruit_3"] = (Progress + 2,
            () => Wet(Mix([(0, -2, Drum()), .. Range(7, i => (0.05 * i, -5 + i * 0.6, Pluck(Run(62, i)))), (0.36, -4, Drum()),
                (0.36, -9, SmallGong()), (0.36, -5, Bell(1175)), (0.36, -6, Bell(1760)), (0.5, -10, Bell(2349))]), 1.4, -11)),
        ["recruit_4"] = (Great + 1, () => Wet(Mix([.. Range(7, i => (0.075 * i, -12 + 1.4 * i, Drum(62, 0.5 + 0.07 * i, i + 1, 0.5))),
            (0.1, -12, Rush(0.5, 300, 5000, 1, 0.97)), (0.58, 0, Drum()), (0.58, -4, LargeGong()),
            .. Range(11, i => (0.6 + 0.045 * i, -7 + 0.3 * i, Pluck(Run(62, i)))),
            (0.58, -4, Sung.Play(Sung.BrightFlute, [new(0, 0.3, 81, 0.8), new(0.3, 0.15, 83, 0.8), new(0.45, 1.3, 86, 0.95, "~")], 2.2)),
            (1.03, -6, Bell(1175)), (1.03, -7, Bell(1319)), (1.03, -8, Bell(1760)), (1.03, -5, Drum())]), 1.8, -10)),

        // Board, gate
        ["piece_move"] = (Sheet,
            () => Mix((0, -3, Rush(0.17, 900, 500, 1.5, 0.4)), (0, -12, Grains(0.17, 300, 500, 2500, 0.01)), (0.16, 0, Wood(460)))),
        ["piece_lock"] = (Gain, () => Mix((0, 0, Wood(300)), (0.005, -5, Wood(640)),
            (0.06, -6, Body(0.3, [new(1850, 1, 0.12), new(3120, 0.7, 0.1), new(5400, 0.4, 0.06)])), (0.1, -9, Bell(1175, 0.7, 0.7)))),
        ["gate"] = (Progress,
            () => Wet(Mix((0, -3, Creak(1.05, 26, 62)), (0, -7, Rush(1.15, 90, 160, 1, 0.6)), (1.05, 0, Drum(46, 1, 2, 0.9)),
                (1.05, -5, Wood(150)), (1.05, -7, Burst(120, 1200, 0.14)), (1.08, -16, Grains(0.3, 60, 1200, 3800, 0.06, 0.1))), 1.3, -12)),
    };

    /// <summary>
    /// Makes the layers of a run from their numbers, starting at 0. Inside this class it takes the
    /// place of Enumerable.Range. The sequence is lazy: the sounds are made when a recipe spreads
    /// it into the list for Mix, or when Around does so.
    /// </summary>
    static IEnumerable<(double, double, float[])> Range(int count, Func<int, (double, double, float[])> layer) =>
        Enumerable.Range(0, count).Select(layer);

    /// <summary>MIDI number some steps up the row D E A B from a D.</summary>
    static int Run(int from, int steps) => from + 12 * (steps / 4) + new[] { 0, 2, 7, 9 }[steps % 4];

    /// <summary>
    /// Takes a MIDI number, unlike Mute and Bell, which are given hertz: 69 is 440 Hz and 74 about
    /// 587 Hz, while Pluck(110) would land near 4699 Hz. With Run(62, 5) it gets 62 + 12 + 2 = 76,
    /// about 659 Hz.
    /// </summary>
    static float[] Pluck(int midi) => Normalize(Strings.Pluck(Hertz(midi), 1.4, 0.85, null, null, midi));
    /// <summary>
    /// A short, damped string, pitched in hertz. The fade comes before Normalize, so that the peak
    /// of 1 holds for the sound as it is heard; the other way round the fade could lower it again.
    /// </summary>
    static float[] Mute(double hz) => Normalize(FadeEnd(Strings.Pluck(hz, 0.16, 0.8), 0.14));

    /// <summary>
    /// A larger size means a higher pitch, not a bigger coin. The ring factor scales the length and
    /// the times of all partials alike: copper passes 0.35, which cuts the body from 0.42 s to
    /// about 0.15 s.
    /// </summary>
    static float[] Coin(double size, double ring = 1, int seed = 1)
    {
        // The seed shifts the pitch by up to 2 %, for size 1 between 3969 and 4131 Hz, and does so
        // identically on each call. Runs pass their layer number, so that neighbours differ; 0
        // works as well, since Noise never starts from state 0. The two strikes of coin share seed
        // 1 and so keep their exact ratio of 1.09.
        double hz = 4050 * size * new Noise(seed).Vary(0.02);
        // The second partial lies 1.3 % above the first, so the two beat about 53 times a second
        // at 4050 Hz, which gives the metallic shimmer. Higher partials get shorter times and fade
        // first.
        return Normalize(
            Mix((0, 0,
                Body(0.42 * ring, [new(hz, 1, 0.4 * ring), new(hz * 1.013, 0.6, 0.34 * ring),
                    new(hz * 1.71, 0.6, 0.26 * ring), new(hz * 2.43, 0.35, 0.16 * ring)])), (0, -12, Burst(2500, 9000, 0.01))));
    }

    /// <summary>
    /// All partials scale with size, so the character stays and only the pitch moves. The lowest
    /// two, 1180 and 1196 Hz, beat 16 times a second. The second blow of forge uses 1.012 so that
    /// it is not an exact copy of the first.
    /// </summary>
    static float[] Anvil(double size) => Normalize(Mix((0, 0, Body(1.1,
        [new(1180 * size, 1, 0.9), new(1196 * size, 0.5, 0.8), new(2470 * size, 0.9, 0.7), new(3890 * size, 0.8, 0.55),
            new(5480 * size, 0.5, 0.35), new(7920 * size, 0.35, 0.2)])), (0, -4, Burst(700, 8000, 0.03))));

    /// <summary>Two blades that meet at once and slide off each other.</summary>
    static float[] Sword(double size, int seed)
    {
        // One generator serves all partials, and each draws twice: first for its pitch, then for
        // its level. An extra draw, or another order, changes every partial after it and thus the
        // sound of each sword.
        var chance = new Noise(seed);
        // Even numbers belong to a blade at 1750 Hz, odd ones to one at 2060 Hz, with 13 partials
        // each. i / 2 is an integer division that counts the partials of one blade: i = 2 gives
        // 1750 * 2^0.72, about 2883 Hz, before size and variation. Level and time shrink with i;
        // the last partial has at most a fifth of full level and rings 0.27 s instead of 0.75. The
        // result is stored in an array, for a lazy sequence would draw new numbers each time it
        // was read.
        Mode[] blades = [.. Enumerable.Range(0, 26)
            .Select(i => new Mode((i % 2 == 0 ? 1750 : 2060) * size * Math.Pow(1 + i / 2, 0.72) * chance.Vary(0.04),
                (0.5 + 0.5 * Math.Abs(chance.Next())) / (1 + 0.16 * i), 0.75 / (1 + 0.07 * i)))];
        // The sum of 26 partials has no fixed peak, so it is normalised by itself first; only then
        // do the levels of the other layers relate to it as written. The outer call brings the
        // whole mix back to 1. The sweep falls from 6500 to 2600 Hz, both times size, as the
        // blades slide apart, and takes seed + 9 to get other noise than the burst.
        return Normalize(Mix((0, 0, Normalize(Body(0.7, blades))), (0, -3, Burst(900, 5500, 0.05, 0.0004, seed)),
            (0, -13, Wood(260, 1, seed)), (0.01, -15, Rush(0.2, 6500 * size, 2600 * size, 2.5, 0.15, seed + 9))));
    }

    /// <summary>
    /// The seed goes into all four layers, so that the nine beats of the loop, seeded 1 to 9, do
    /// not sound like one sample repeated.
    /// </summary>
    static float[] Hoof(int seed) =>
        Normalize(Mix((0, 0, Drum(96, 0.7, seed, 0.14)), (0, -3, Burst(180, 1100, 0.06, 0.001, seed)),
            (0.002, -10, Wood(640, 1, seed)), (0.015, -16, Grains(0.06, 200, 1500, 4500, 0.01, 0.2, seed))));

    /// <summary>Adds the reverberation of a room at a level in dB.</summary>
    static float[] Wet(float[] sound, double t60, double db)
    {
        // Room returns only as many samples as it gets, so silence is added for the reverberation
        // to ring in. It falls 60 dB in t60, hence about 42 dB in the 0.7 of it added here: 0.98 s
        // for a t60 of 1.4. Resizing puts a longer copy into the local parameter; the caller's
        // array keeps its length.
        Array.Resize(ref sound, sound.Length + Samples(t60 * 0.7));
        // Effects have one channel, so only the left one of the room is kept. At size 0.7 the
        // delays are 30 % shorter than in a hall, the first about 12 ms. The last argument is
        // false because nothing here wraps round.
        var (room, _) = Room(sound, t60, 0.7, false);
        // The dry sound stays at full level and only the room is lowered: -12 dB is about a
        // quarter. The fade time of 0.4 t60 is shorter than the 0.7 t60 that was added, which
        // leaves the dry sound alone. The sum may exceed 1.
        return FadeEnd(Mix((0, 0, sound), (0, db, room)), t60 * 0.4);
    }

    /// <summary>A sound that can be repeated without a gap: what rings past the end sounds in the beginning.</summary>
    static float[] Around(double seconds, IEnumerable<(double, double, float[])> layers)
    {
        // Mix makes the sum as long as its last layer rings, which may be well past the loop's
        // end.
        var all = Mix([.. layers]);
        // The length is exactly the period, 63504 samples for 1.44 s, and must be at least one
        // sample, or the remainder below divides by zero.
        var loop = new float[Samples(seconds)];
        // Sample 64000 is added to number 496, so that a ring which crosses the end goes on at the
        // start; one longer than two rounds would wrap again. Wet must not go round the result,
        // for its added tail and fade would break the seam.
        for (int n = 0; n < all.Length; n++) loop[n % loop.Length] += all[n];
        return loop;
    }
}
