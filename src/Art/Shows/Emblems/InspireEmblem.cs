/*
 * Raises flags before a fan of rays while two drums beat at the sides. Cast draws fan, flags and
 * drums in that order, so the drums stand in front, and a short repeating beat drives both their
 * size and their rays. Hit shows two flags going up, Mark a small pair that keeps waving, and
 * Bullet a rolling drum.
 */
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>War flags go up to the beat of drums.</summary>
sealed class InspireEmblem() : Emblem('勇', 0xffe680, 0xe8962a)
{
    protected override void Cast(ShowBrush brush, float second)
    {
        for (int i = 0; i < 11; i++)
        {
            // Eleven rays spread 15 degrees apart round straight up. The middle one shoots first
            // and the outermost 0.07 s later, and long and short ones alternate.
            var way = ShowBrush.Way(-90 + 15 * (i - 5));
            float length = (i % 2 == 0 ? 4.9f : 4.1f) * Risen(second, Math.Abs(i - 5)) + 0.2f * Swing(3 * second + 0.5f * i);
            // A ray begins 1.5 from the centre, so a shorter length would turn it inwards or leave
            // a stub.
            if (length > 1.8f)
                brush.Streak(Motifs.Stroke, new Vector2(0, -1) + way * 1.5f, new Vector2(0, -1) + way * length,
                    0.6f, i % 2 == 0 ? Deep : Light);
        }
        for (int i = 0; i < 4; i++)
        {
            float side = i % 2 * 2 - 1;
            brush.Wave(Motifs.Flag, side * (i < 2 ? 0.9f : 1.6f), i < 2 ? -0.5f : 0, (i < 2 ? 4.6f : 3.3f) * Risen(second, 2 * i),
                side * (i < 2 ? 0.1f : 0.24f), 2 * second + 0.3f * i,
                side * (1 + 0.07f * Swing(3.5f * second + 0.3f * i)), 0.012f);
        }
        // Climbs from 0 to 1 every 0.2 s, so a new beat falls on 0.6 s, when the skill lands.
        float beat = (second + 0.2f) % 0.2f / 0.2f;
        for (int side = -1; side <= 1; side += 2)
        {
            // The second factor is a switch: it holds the rays at 0 until 0.39 s and lets them
            // through from 0.4 s, where a beat begins.
            brush.Rays(1.9f * side, 0.1f, beat * Part(second, Lands - 0.21f, Lands - 0.2f), 7, 0.7f, 1.7f, Light);
            brush.Stamp(Motifs.Drum, 1.9f * side, 0.1f, (1.55f - 0.2f * Out(beat)) * Risen(second, 4));
        }
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Shock(part, 1.4f, Deep);
        brush.Rays(0, -1.5f, part, 5, 0.9f, 2.4f, Light, 80);
        brush.Dry = Part(part, 0.5f, 1);
        for (int side = -1; side <= 1; side += 2)
        {
            brush.Streak(Motifs.Stroke, new(0.75f * side, -0.8f * part), new(0.95f * side, -1 - 2.2f * Out(part)), 0.45f, Deep);
            brush.Wave(Motifs.Flag, 0.55f * side, -0.5f - 0.4f * part, 2.2f * Pop(Part(part, 0, 0.35f)), 0.12f * side, part, side, 0.02f);
        }
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        for (int side = -1; side <= 1; side += 2)
            brush.Wave(Motifs.Flag, 0.1f * side, 0.3f, 0.95f, 0.25f * side, 3 * turn,
                side * (1.1f + 0.1f * Swing(3 * turn + 0.2f * side)), 0.02f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.5f, 0.5f);
        Wake(brush, Motifs.Twinkle, turn, 0.4f, Light);
        brush.Stamp(Motifs.Drum, -0.35f, 0, 0.8f, 360 * turn);
    }
}
