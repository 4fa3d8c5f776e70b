using Qingshi.Engine.Sound;

namespace Qingshi.Art.Sounds;

/// <summary>
/// Numbered notation. 1–7 note, 0 or . rest, each one unit long; - one unit more; (…) half as long;
/// ' and , an octave up and down; | bar line, checked; _ a bar of rest; = a bar more of the last note.
/// Letters are strokes of a percussion set, upper case strong.
/// Marks after a note: ! accent, ? soft, ~ wide vibrato, / slid into from below, \ let fall, ^ grace note,
/// * tremolo, + with the lower octave, % run over the strings below it.
/// </summary>
static class Notation
{
    static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11], Five = [1, 2, 3, 5, 6];

    /// <param name="unit">Seconds.</param>
    /// <param name="bar">Units in a bar.</param>
    /// <param name="key">MIDI number of 1.</param>
    public static List<Note> Read(string text, double unit, int bar, int key, int seed)
    {
        List<Note> notes = [], runs = [];
        var human = new Noise(seed);
        double place = 0, length = 1;
        bool open = false; // a note that - would lengthen
        foreach (char c in text)
        {
            switch (c)
            {
                case '(': length /= 2; break;
                case ')': length *= 2; break;
                case '-':
                    place += length;
                    if (open) notes[^1] = notes[^1] with { Length = notes[^1].Length + length * unit };
                    break;
                case '0' or '.':
                    place += length;
                    open = false;
                    break;
                case '_' or '=':
                    place += bar;
                    if (c == '_') open = false;
                    else if (open) notes[^1] = notes[^1] with { Length = notes[^1].Length + bar * unit };
                    break;
                case '|':
                    if (Math.Abs(place / bar - Math.Round(place / bar)) > 1e-6)
                        throw new FormatException($"Bar {(int)(place / bar) + 1} ends at unit {place % bar} of {bar}: {text}");
                    break;
                case '\'' or ',':
                    notes[^1] = notes[^1] with { Pitch = notes[^1].Pitch + (c == ',' ? -12 : 12) };
                    break;
                case >= '1' and <= '7' or >= 'A' and <= 'Z' or >= 'a' and <= 'z':
                    bool letter = char.IsLetter(c);
                    double beat = place % bar, weight = beat == 0 ? 1.08 : beat == bar / 2 ? 1.03 : beat % 2 == 0 ? 1 : 0.93;
                    double force = (letter ? char.IsUpper(c) ? 0.95 : 0.55 : 0.7) * weight * human.Vary(0.05);
                    notes.Add(new(Math.Max(0, place * unit + 0.004 * human.Next()), length * unit,
                        letter ? key : key + Major[c - '1'], force, "", c));
                    place += length;
                    open = true;
                    break;
                case ' ' or '\n' or '\r':
                    break;
                default:
                    var last = notes[^1];
                    notes[^1] = last with { Marks = last.Marks + c, Force = last.Force * (c == '!' ? 1.25 : c == '?' ? 0.65 : 1) };
                    if (c == '^') notes[^1] = notes[^1] with { Above = Step(last.Pitch, 1) };
                    for (int k = 1; c == '%' && k <= 6; k++)
                        runs.Add(new(Math.Max(0, last.At - 0.052 * k), 0.052, Step(last.Pitch, -k), 0.55 - 0.05 * k));
                    break;
            }
        }
        return runs.Count == 0 ? notes : [.. notes.Concat(runs).OrderBy(n => n.At)];

        double Step(double pitch, int steps)
        {
            for (; steps != 0; steps -= Math.Sign(steps))
                do pitch += Math.Sign(steps);
                while (!Five.Any(f => (pitch - key - Major[f - 1]) % 12 == 0));
            return pitch;
        }
    }

    /// <summary>
    /// Accompaniment: for each root (one a bar) the same figure of steps on the five-tone scale above it.
    /// Roots "1 6, 5,"; steps in hexadecimal, "0.357.5." with . as rest and - as a longer note.
    /// </summary>
    public static string Figure(string roots, params string[] steps)
    {
        var text = new System.Text.StringBuilder();
        int bar = 0;
        foreach (string root in roots.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int low = Array.IndexOf(Five, root[0] - '0') + 5 * (root.Count(c => c == '\'') - root.Count(c => c == ','));
            foreach (char c in steps[bar++ % steps.Length])
            {
                if (!char.IsAsciiHexDigit(c)) { text.Append(c); continue; }
                int step = low + Convert.ToInt32(c.ToString(), 16), octave = (int)Math.Floor(step / 5.0);
                text.Append(Five[step - 5 * octave]).Append(octave < 0 ? ',' : '\'', Math.Abs(octave));
            }
            text.Append('|');
        }
        return text.ToString();
    }
}

/// <summary>Plays notes into a sound of the given length in seconds.</summary>
delegate float[] Player(IReadOnlyList<Note> notes, double seconds);

/// <summary>
/// One instrument of a piece. Db is the loudness of its loudest moment, beside the leading one at 0, whatever
/// the instrument's own level. Pan −1 left to 1 right; Room is the share sent to the reverberation.
/// </summary>
sealed record Part(Player Player, string Notes, double Db, double Pan, double Room, int Bar = 8, int Octave = 0);

/// <summary>A sound on the stage, from a second on. Db, Pan and Room are those of a <see cref="Part"/>.</summary>
readonly record struct Layer(double At, double Db, double Pan, double Room, float[] Sound)
{
    /// <param name="length">Samples. What rings past the end of a loop sounds in its beginning.</param>
    public static (float[] Left, float[] Right) Mix(IEnumerable<Layer> layers, int length, double roomT60, double roomSize, bool loop)
    {
        float[] left = new float[length], right = new float[length], send = new float[length];
        foreach (var (start, db, pan, share, sound) in layers)
        {
            double gain = Dsp.Gain(db - 23 - Mastering.Loudness(sound).Loudest), angle = (pan + 1) * Math.PI / 4;
            float l = (float)(gain * Math.Cos(angle) * 1.414), r = (float)(gain * Math.Sin(angle) * 1.414), room = (float)(gain * share);
            int first = Dsp.Samples(start), count = loop ? sound.Length : Math.Min(sound.Length, length - first);
            for (int n = 0; n < count; n++)
            {
                int at = (first + n) % length;
                left[at] += l * sound[n];
                right[at] += r * sound[n];
                send[at] += room * sound[n];
            }
        }
        var (wetLeft, wetRight) = Dsp.Room(send, roomT60, roomSize, loop);
        Dsp.Add(left, wetLeft, 0, 1);
        Dsp.Add(right, wetRight, 0, 1);
        return (left, right);
    }
}

/// <param name="Tempo">Quarter notes a minute; all bars have four.</param>
/// <param name="Bars">Length of a loop; 0 for a piece that ends.</param>
/// <param name="Sway">Share by which four-bar phrases slow down at their ends and hurry in their middle.</param>
sealed record Piece(string Name, double Tempo, int Key, int Bars, double RoomT60, double RoomSize, Part[] Parts, double Sway = 0)
{
    /// <summary>All loops are equally loud, and far below the effects once the game halves them; an ending plays as an effect.</summary>
    public double Loudness => Bars > 0 ? -19 : -20;

    /// <summary>Seconds. A loop fills whole packets of the codec, which moves its tempo by less than a thousandth.</summary>
    double Bar => Bars == 0 ? 240 / Tempo
        : Math.Round(Bars * 240 / Tempo * Dsp.Rate / MusicClip.PacketLength) * MusicClip.PacketLength / Dsp.Rate / Bars;

    public (float[] Left, float[] Right) Render()
    {
        var layers = Play();
        int length = Bars > 0 ? Dsp.Samples(Bars * Bar) : layers.Max(layer => layer.Sound.Length) - Dsp.Samples(4.5);
        var (left, right) = Layer.Mix(layers, length, RoomT60, RoomSize, loop: Bars > 0);
        return Bars > 0 ? (left, right) : (Struck.FadeEnd(left, 1.2), Struck.FadeEnd(right, 1.2));
    }

    /// <summary>Its parts, each by itself.</summary>
    public Layer[] Play()
    {
        double bar = Bar;
        var read = Parts.Select((part, index) =>
            Notation.Read(part.Notes, bar / part.Bar, part.Bar, Key + 12 * part.Octave, index + 1).ConvertAll(Breathe)).ToArray();
        return [.. Parts.Zip(read).AsParallel().AsOrdered().Select(p => new Layer(0, p.First.Db, p.First.Pan, p.First.Room,
            p.First.Player(p.Second, p.Second.Max(n => n.At + n.Length) + 6)))];
    }

    /// <summary>Moves a note with the sway and makes the middle of a phrase louder.</summary>
    Note Breathe(Note note)
    {
        if (Sway == 0) return note;
        double phrase = 4 * Bar, turn = 2 * Math.PI / phrase;
        double Time(double t) => t + Sway / turn * Math.Sin(turn * t);
        double at = Time(note.At), swell = 0.88 + 0.2 * Math.Abs(Math.Sin(turn / 2 * note.At));
        return note with { At = at, Length = Time(note.At + note.Length) - at, Force = note.Force * swell };
    }
}
