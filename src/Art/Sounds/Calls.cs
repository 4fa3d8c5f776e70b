namespace Qingshi.Art.Sounds;

/// <summary>What heroes call when they are won or tapped: a shout, a laugh and a word of assent in each kind of voice.</summary>
public static class Calls
{
    public const int PerVoice = 3;
    const double Loudness = -22;

    /// <param name="Hz">The pitch at which it speaks.</param>
    /// <param name="Size">Above 1 a smaller throat.</param>
    sealed record Voice(string Name, double Hz, double Size, double Rough);

    static readonly Voice[] s_voices =
    [
        new("warrior", 112, .9, .42), new("archer", 158, 1, .24), new("scholar", 132, .98, .1), new("heroine", 262, 1.15, .16),
        new("lady", 294, 1.2, .05),
    ];

    static readonly Func<Voice, float[]>[] s_calls = [Shout, Laugh, Assent];

    public static IEnumerable<SoundRecipe> All =>
        from voice in s_voices
        from call in s_calls.Index()
        select new SoundRecipe(Clip(voice.Name, call.Index), false, () =>
            Mastering.Finish(Loudness, whole: false, loop: false, Mastering.Trim(call.Item(voice))));

    public static string Clip(string voice, int call) => $"call_{voice}_{call + 1}";

    static float[] Shout(Voice voice) => Syllable(voice, .5, [1.2, 1.75, 1.15], Throat.E, Throat.A, 1);

    static float[] Laugh(Voice voice) => Dsp.Mix([.. Enumerable.Range(0, 4).Select(i =>
        (.17 * i, -1.5 * i, Syllable(voice, i == 3 ? .22 : .11, [1.5 - .1 * i, 1.6 - .1 * i, 1.3 - .1 * i], Throat.A, Throat.A, i + 2)))]);

    static float[] Assent(Voice voice) => Dsp.Mix(
        (0, -5, Syllable(voice, .14, [1, 1.1, 1], Throat.U, Throat.U, 6)),
        (.2, 0, Syllable(voice, .36, [1.15, 1.4, .9], Throat.A, Throat.O, 7)));

    static float[] Syllable(Voice voice, double seconds, double[] tune, double[] from, double[] to, int seed) =>
        Throat.Cry(seconds, [.. tune.Select(step => step * voice.Hz)], from, to, .04, 1700 * voice.Size, voice.Size, voice.Rough, seed);
}
