using Qingshi.Engine.Sound;
using static Qingshi.Art.Sounds.Places;

namespace Qingshi.Art.Sounds;

/// <summary>
/// What is heard in each film, in one piece as long as the film: its places and, where no other music runs beside it, music.
/// The seconds are those of the film's cuts, lines and talks.
/// </summary>
static class FilmTracks
{
    /// <summary>A track with music is as loud as other music; the places alone lie below the music that runs beside them.</summary>
    const double WithMusic = -19, Beside = -28;

    public static readonly SoundRecipe[] All =
    [
        Track("film_opening", 12.5, WithMusic, () => [.. Prologue.Play(), .. Battleground()]),
        Track("film_home", 22, Beside, Ruins),
        Track("film_oath", 14, Beside, Vigil),
    ];

    // Yu mode on A, like the music of the login, which the film interrupts. Bars of 2.75 s, so that the third begins with the cut.
    static Piece Prologue => new("", 240 / 2.75, 60, 0, 0, 0,
    [
        new(Players.Percussion, "D.....d.D...d...|D.....d.D.d.dddd|g!...............|_", -3, 0, .35, 16),
        new(Players.Voice(Sung.Horn), "00006,~---|3~----000|__", -9, -.4, .8),
        new(Players.Voice(Sung.LowBow), "6,-------=|5,-------|6,-------|", -11, 0, .4, Octave: -1),
        new(Players.Voice(Sung.Flute), "__6~---1'-2'/-|3'~-------|", 0, .15, .5),
        new(Players.Zither, "__6,%---3---|006'?-3'?---|", -3, -.25, .4),
    ]);

    // An army goes past. Then two men stand under the trees, and the last drop falls from a brush.
    static IEnumerable<Layer> Battleground() =>
    [
        .. Around(-17, .1, seed => Wind(12.5, 240, 750, 1.1, seed)),
        .. Around(-24, .1, seed => Levels(Wind(12.5, 2200, 4200, .7, seed), (0, -14), (5.3, -14), (6, 0))),
        new(0, -7, .1, .15, Levels(Steps(5.5, 15), (0, -12), (2, -2), (4.9, 0), (5.5, -40))),
        new(2.2, -19, .7, .6, Crow(1)), new(7.3, -22, -.7, .7, Crow(2)),
        new(9, -9, .1, .7, Drop(620)),
    ];

    // A village that has burnt all night: a walk through it, the old soldier, and after the talk a flag.
    static IEnumerable<Layer> Ruins() =>
    [
        .. Around(-2, .1, seed => Levels(Pause(18, Fire(22, seed)), (6.8, -4), (7.3, 0), (13.8, 0), (14.3, -3))),
        .. Around(-3, .2, seed => Levels(Pause(18, Wind(22, 330, 760, 3.5, seed)), (6.8, 0), (7.3, -5), (18, -5), (18.8, 0))),
        new(.1, -4, 0, .15, Levels(Steps(6.9, 1), (5, 0), (6.8, -8))),
        new(3.7, -7, -.5, .4, Noises.Creak(1.1, 9, 22, 1)), new(5.2, -8, .5, .4, Noises.Creak(.9, 12, 26, 2)),
        new(12.3, -8, .6, .4, Noises.Creak(1, 10, 20, 3)),
        new(18.3, -3, -.2, .2, Levels(Flag(3.6, 1), (0, -12), (1, 0))),
    ];

    // Before dawn, twenty-three men and nine horses round a fire; an oath over a pot, and after the talk they break camp.
    static IEnumerable<Layer> Vigil() =>
    [
        .. Around(-3, .1, seed => Levels(Pause(9, Fire(14, seed)), (4.8, -5), (5.3, 0), (9, 0), (9.8, -4))),
        .. Around(-9, .1, seed => Pause(9, Wind(14, 900, 2600, .8, seed))),
        new(0, -13, -.7, .3, Pause(9, Cricket(9, 4300))), new(0, -15, .6, .3, Pause(9, Cricket(9, 3900))),
        new(2.3, -5, .6, .5, Throat.Horse(.9, 9)), new(5, -7, .1, .1, Pause(4, Levels(Bubbles(4, 1), (0, -10), (.5, 0)))),
        new(10.2, 0, 0, .5, Throat.Cheer()), new(11.5, -6, -.6, .5, Throat.Horse(1.08, 12.5)),
        new(9.8, -2, .2, .2, Levels(Flag(4.2, 2), (0, -12), (1, 0))),
    ];

    static SoundRecipe Track(string name, double seconds, double loudness, Func<IEnumerable<Layer>> layers) => new(name, true, () =>
    {
        int length = (int)Math.Round(seconds * Dsp.Rate / MusicClip.PacketLength) * MusicClip.PacketLength;
        var (left, right) = Layer.Mix(layers(), length, 2, 1.2, loop: false);
        foreach (var side in (float[][])[left, right]) Struck.FadeEnd(Levels(side, (0, -40), (.5, 0)), .9);
        return Mastering.Finish(loudness, whole: true, loop: false, left, right);
    });

    /// <summary>Two sounds of a kind, one to each side.</summary>
    static IEnumerable<Layer> Around(double db, double room, Func<int, float[]> sound) =>
        [new(0, db, -.8, room, sound(1)), new(0, db, .8, room, sound(2))];

    /// <summary>Sinks towards the second at which a talk stops the film, and rises after it.</summary>
    static float[] Pause(double at, float[] sound) => Levels(sound, (at - .8, 0), (at, -22), (at + .8, 0));

    /// <summary>Changes the level of a sound: dB at seconds, and evenly between them.</summary>
    static float[] Levels(float[] sound, params (double At, double Db)[] points)
    {
        int next = 0;
        for (int n = 0; n < sound.Length; n++)
        {
            double time = (double)n / Dsp.Rate;
            while (next < points.Length && points[next].At <= time) next++;
            var (to, after) = (points[Math.Min(next, points.Length - 1)], points[Math.Max(0, next - 1)]);
            double share = to.At > after.At ? Math.Clamp((time - after.At) / (to.At - after.At), 0, 1) : 0;
            sound[n] *= (float)Dsp.Gain(after.Db + (to.Db - after.Db) * share);
        }
        return sound;
    }
}
