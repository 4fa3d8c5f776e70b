namespace Qingshi.Art.Sounds;

/// <summary>Turn the notes of a part into sound.</summary>
static class Players
{
    public static float[] Zither(IReadOnlyList<Note> notes, double seconds)
    {
        var sound = new float[Dsp.Samples(seconds)];
        for (int i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            double hz = Dsp.Hertz(note.Pitch), ring = Math.Min(Strings.Ring(hz) * 0.8, note.Length + 3);
            // The same string plucked again ends the earlier note.
            int same = i + 1;
            while (same < notes.Count && notes[same].Pitch != note.Pitch) same++;
            if (same < notes.Count) ring = Math.Min(ring, notes[same].At - note.At + 0.02);

            double[]? again = note.Marks.Contains('*')
                ? [.. Enumerable.Range(1, Math.Max(1, (int)(note.Length / 0.085) - 1)).Select(k => k * 0.085)]
                : null;
            Func<double, double>? bend = null;
            if (note.Marks.Contains('/')) bend = t => -200 * Math.Exp(-Math.Max(0, t - 0.07) / 0.045);
            else if (note.Marks.Contains('\\')) bend = t => -200 * Math.Clamp((t - note.Length * 0.55) / 0.15, 0, 1);
            else if (note.Marks.Contains('~') || note.Length > 0.8) // pressing the string can only raise it
            {
                double depth = note.Marks.Contains('~') ? 38 : 14;
                bend = t => depth * Math.Clamp((t - 0.22) / 0.3, 0, 1) * Math.Exp(-Math.Max(0, t - 0.5) / 0.9)
                    * (0.5 - 0.5 * Math.Cos(2 * Math.PI * 5.3 * (t - 0.22)));
            }
            if (note.Marks.Contains('^')) Add(note.Above, note.At - 0.07, 0.4, 0.07, i + 90);
            if (note.Marks.Contains('+')) Add(note.Pitch - 12, note.At - 0.012, note.Force * 0.8, Math.Max(ring, 1.5), i + 70);
            Add(note.Pitch, note.At, note.Force, Math.Max(0.12, ring), i, bend, again);
        }
        return sound;

        void Add(double pitch, double at, double force, double ring, int seed, Func<double, double>? bend = null, double[]? again = null)
        {
            // Each string of each zither is up to 4 cents off, or two that play the same note add up to one too loud.
            double hz = Dsp.Hertz(pitch + 0.04 * new Noise((int)pitch * 97 + notes.Count).Next());
            Dsp.Add(sound, Strings.Pluck(hz, ring, Math.Min(1, force), bend, again, seed), Dsp.Samples(Math.Max(0, at)), 1);
        }
    }

    public static Player Voice(Voice voice) => (notes, seconds) => Sung.Play(voice, notes, seconds);

    public static float[] Bells(IReadOnlyList<Note> notes, double seconds) =>
        Strike(notes, seconds, n => Struck.Bell(Dsp.Hertz(n.Pitch), Math.Min(1, n.Force)));

    /// <summary>
    /// D war drum, B the same damped by the left hand, T hand drum, R rim, W and K wood, G large gong, S small gong, C cymbals.
    /// Rim and wood sound on A and D, which every key here has.
    /// </summary>
    public static float[] Percussion(IReadOnlyList<Note> notes, double seconds)
    {
        int count = 0;
        return Strike(notes, seconds, n =>
        {
            double force = Math.Min(1, n.Force);
            int seed = ++count;
            return char.ToUpperInvariant(n.Sign) switch
            {
                'D' => Struck.Drum(62, force, seed),
                'B' => Struck.Drum(66, force, seed, 0.4),
                'T' => Dsp.Normalize(Struck.Drum(124, force, seed), 0.75 * force),
                'R' => Dsp.Normalize(Struck.Wood(440, force, seed), 0.4 * force),
                'W' => Dsp.Normalize(Struck.Wood(880, force, seed), 0.3 * force),
                'K' => Dsp.Normalize(Struck.Wood(1175, force, seed), 0.3 * force),
                'G' => Dsp.Normalize(Struck.LargeGong(force, seed), 0.8 * force),
                'S' => Dsp.Normalize(Struck.SmallGong(force, seed), 0.35 * force),
                'C' => Dsp.Normalize(Struck.Gong(1500, 0.9, 0, 1, force, seed), 0.3 * force),
                _ => throw new FormatException($"No stroke {n.Sign}"),
            };
        });
    }

    static float[] Strike(IReadOnlyList<Note> notes, double seconds, Func<Note, float[]> stroke)
    {
        var sound = new float[Dsp.Samples(seconds)];
        foreach (var note in notes) Dsp.Add(sound, stroke(note), Dsp.Samples(note.At), 1);
        return sound;
    }
}
