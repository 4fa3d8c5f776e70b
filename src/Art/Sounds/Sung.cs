/*
 * Plays melodies on wind and bow voices from wavetables: a Voice holds the timbre, a list of Note
 * the score, and Play turns both into samples. Wave first builds one period of the soft and one of
 * the loud timbre. Play then goes sample by sample, takes up each note at its time, steers level
 * and pitch towards that note's goals and fades between the two waves by the level. Breath noise
 * joins the tone, and the body resonances are added on top. Level, pitch and phase carry over from
 * note to note, which is what makes slurs possible.
 */
namespace Qingshi.Art.Sounds;

/// <summary>A note of a score: times in seconds, pitch in MIDI numbers, force 0 to 1. Above is where its grace note lies.</summary>
readonly record struct Note(double At, double Length, double Pitch, double Force, string Marks = "", char Sign = '1', double Above = 0);

/// <summary>A voice that holds its notes: wind, bow or throat.</summary>
/// <param name="Soft">Harmonics when soft; Loud when loud. The level fades between them.</param>
/// <param name="Breath">Level of the noise beside the tone.</param>
/// <param name="Scoop">Cents below the note at which a fresh note begins.</param>
sealed record Voice(double[] Soft, double[] Loud, double Attack, double Release, double Glide,
    double VibratoHz, double VibratoCents, double VibratoLevel, double Breath, double AirHz, double Scoop,
    (double Hz, double Q, double Gain)[] Body);

static class Sung
{
    public static readonly Voice Flute = new([1, 0.22, 0.13, 0.03, 0.012], [1, 0.62, 0.42, 0.16, 0.1, 0.05, 0.03, 0.015],
        0.045, 0.07, 0.012, 4.9, 11, 0.2, 0.12, 3000, 35, [(1150, 2, 0.3)]);

    /// <summary>Flute with a reed skin over one hole: strong odd harmonics and a peak at 4–6 kHz.</summary>
    public static readonly Voice BrightFlute = new([1, 0.4, 0.45, 0.12, 0.16, 0.05, 0.06],
        [1, 0.7, 0.9, 0.3, 0.45, 0.14, 0.22, 0.07, 0.12, 0.04, 0.06],
        0.02, 0.045, 0.008, 5.6, 14, 0.16, 0.07, 3800, 30, [(1500, 2, 0.3), (4800, 2.2, 0.35)]);

    /// <summary>
    /// The soft slope is steeper than the loud one, so the tone gains high harmonics as it swells,
    /// while the peaks of the body stay at fixed frequencies whatever the note.
    /// </summary>
    public static readonly Voice Fiddle = new(Falling(1.5), Falling(1.05), 0.07, 0.09, 0.022, 5.6, 19, 0.08, 0.05, 2600, 45,
        [(480, 5, 1.2), (860, 6, 0.9), (1350, 5, 1.1), (2700, 4, 1.0)]);

    public static readonly Voice LowBow = new(Falling(1.7), Falling(1.15), 0.11, 0.16, 0.03, 4.6, 9, 0.06, 0.04, 1400, 25,
        [(98, 5, 0.7), (210, 6, 0.9), (390, 6, 0.8), (720, 4, 0.5)]);

    /// <summary>War horn: dull when soft, blaring when loud.</summary>
    public static readonly Voice Horn =
        new(Falling(2.2), Falling(0.75), 0.09, 0.12, 0.03, 4.4, 7, 0.08, 0.03, 1200, 60, [(420, 3, 0.8), (900, 3, 0.6)]);

    /// <summary>
    /// Strengths of 36 harmonics: at slope 1.5 the second has 0.35 of the first, at 1.05 it has
    /// 0.48. A smaller slope is brighter.
    /// </summary>
    static double[] Falling(double slope) => [.. Enumerable.Range(1, 36).Select(h => Math.Pow(h, -slope))];

    /// <summary>
    /// Needs at least one note, sorted by At. The result is neither normalized nor faded at its
    /// end, so seconds must leave room for the last release.
    /// </summary>
    public static float[] Play(Voice voice, IReadOnlyList<Note> notes, double seconds, int seed = 1)
    {
        const int Size = 2048;
        double top = Dsp.Hertz(notes.Max(n => n.Pitch) + 1);
        double[] soft = Wave(voice.Soft, top, Size), loud = Wave(voice.Loud, top, Size);
        var noise = new Noise(seed);
        Filter air = new(voice.AirHz, 0.8), pipe = new(500, 6), rumble = new(60);
        var body = voice.Body.Select(b => new Filter(b.Hz, b.Q)).ToArray();
        var sound = new float[Dsp.Samples(seconds)];
        double phase = 0, level = 0, level2 = 0, pitch = notes[0].Pitch, hz = 440, chiff = 0, drift = 0,
            turn = 0, shake = 0, wobble = 0, end = -1;
        double attack = Dsp.Toward(voice.Attack / 2), release = Dsp.Toward(voice.Release / 2),
            glide = Dsp.Toward(voice.Glide), slowly = Dsp.Toward(0.35), smooth = Dsp.Toward(0.005);
        int next = 0;
        // A placeholder of length 0, whose goal is 0: silence until the first real note.
        var note = new Note(-1, 0, notes[0].Pitch, 0);
        for (int n = 0; n < sound.Length; n++)
        {
            double time = (double)n / Dsp.Rate;
            if (next < notes.Count && time >= notes[next].At)
            {
                note = notes[next++];
                // After a gap of over 30 ms the pitch jumps to just below the note and the breath
                // bursts. Otherwise the pitch glides on from the last note. As end starts at -1, a
                // first note at 0 counts as fresh and notes[next - 2] is not read.
                if (note.At > end + 0.03)
                {
                    pitch = note.Pitch - voice.Scoop / 100;
                    chiff = 1;
                }
                else if (note.Pitch == notes[next - 2].Pitch || note.Marks.Contains('!'))
                {
                    level *= 0.3; // tongued
                    chiff = 0.7;
                }
                else
                {
                    level *= 0.85;
                }
                end = note.At + note.Length;
                turn = 0;
            }
            double since = time - note.At, part = note.Length > 0 ? since / note.Length : 1;
            // Long notes arch: 0.89 of the force at the start, all of it at about 41 % of the
            // length, 0.8 at the end.
            double swell = note.Length > 0.5 ? 0.8 + 0.2 * Math.Sin(Math.PI * Math.Min(1, 0.15 + part * 0.85)) : 0.95;
            double goal = since < note.Length ? note.Force * swell : 0;
            level += (goal - level) * (goal > level ? attack : release);
            // A second smoother after the first rounds the corner where the goal jumps; each has
            // half the time of the voice.
            level2 += (level - level2) * (goal > level ? attack : release);
            // Pitch moves only every 16 samples, so the factors for one sample are multiplied by
            // 16; the cap at 1 keeps the glide from overshooting.
            if (n % 16 == 0)
            {
                double to = note.Pitch;
                if (note.Marks.Contains('^') && since < 0.075) to = note.Above;
                if (note.Marks.Contains('/')) to -= 2.2 * Math.Exp(-Math.Max(0, since - 0.05) / 0.05);
                // A fall over the last 40 %: 0.9 semitones down at 80 % of the note, 2.5 at its
                // end and through the release, since the clamp holds it there.
                if (note.Marks.Contains('\\')) to -= 2.5 * Math.Pow(Math.Clamp((part - 0.6) / 0.4, 0, 1), 1.5);
                pitch += (to - pitch) * Math.Min(1, glide * 16);
                drift += slowly * 16 * (noise.Next() * 230 - drift); // about 3 cents
                turn += 2 * Math.PI * voice.VibratoHz * (1 + drift * 0.02) * 16 / Dsp.Rate;
                // Vibrato sets in after 0.22 s and is full at 0.62 s; notes up to 0.35 s have
                // none.
                double depth = Math.Clamp((since - 0.22) / 0.4, 0, 1) * (note.Marks.Contains('~') ? 1.8 : 1) * (note.Length > 0.35 ? 1 : 0);
                shake = depth * Math.Sin(turn);
                hz = Dsp.Hertz(pitch + (drift + wobble * voice.VibratoCents) / 100);
                pipe.Tune(hz * 2, 3);
            }
            wobble += smooth * (shake - wobble); // a new note would cut it off with a click
            chiff *= 0.99925;
            // One phase reads both tables and is not reset at a new note, so the wave stays
            // unbroken.
            phase += hz / Dsp.Rate;
            phase -= Math.Floor(phase);
            double place = phase * Size, share = place - Math.Floor(place),
                bright = Math.Clamp(level2 * (1 + 1.6 * voice.VibratoLevel * wobble), 0, 1);
            int i = (int)place;
            double quiet = soft[i] + (soft[i + 1] - soft[i]) * share, strong = loud[i] + (loud[i + 1] - loud[i]) * share;
            double white = noise.Next(),
                wind = (0.7 * pipe.Step(white).Band + air.Step(white).Band) * voice.Breath * (1 + 3 * chiff) * (0.75 + 0.25 * quiet);
            double x = (quiet * (1 - bright) + strong * bright + wind) * level2 * (1 + voice.VibratoLevel * wobble + 0.01 * drift);
            double y = x;
            for (int b = 0; b < body.Length; b++) y += body[b].Step(x).Band * voice.Body[b].Gain;
            sound[n] = (float)rumble.Step(y).High;
        }
        return sound;
    }

    /// <summary>
    /// One period plus a copy of its first sample, so that reading at i + 1 needs no wrap.
    /// Harmonics that would reach 18 kHz at the top pitch are left out against aliasing: at 1000
    /// Hz, 17 remain. Both tables get the same phases and the same RMS of 0.35, so fading between
    /// them changes the colour without cancelling harmonics.
    /// </summary>
    static double[] Wave(double[] harmonics, double top, int size)
    {
        var wave = new double[size + 1];
        for (int h = 1; h <= harmonics.Length && h * top < 18000; h++)
            for (int i = 0; i <= size; i++) wave[i] += harmonics[h - 1] * Math.Sin(2 * Math.PI * h * i / size + h * h * 0.7);
        double power = Math.Sqrt(wave.Sum(s => s * s) / size);
        return [.. wave.Select(s => s * 0.35 / power)];
    }
}
