/*
 * Sets a shaking tiger's head over the caster and sends out brackets of sound. Cast, Hit and Mark
 * hand Sound a progress for each pair of brackets, and overlapping windows make the pairs follow
 * one another. Sound dries the brush for its own strokes and gives it back as it was, so callers
 * can draw on afterwards. Bullet has shrinking arcs instead of a trail.
 */
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>A tiger's head, and rings of sound.</summary>
sealed class RoarEmblem() : Emblem('喝', 0xffe2a0, 0xd8481e)
{
    /// <summary>
    /// The head fills the usual place of the sign, so the sign moves to the left.
    /// </summary>
    protected override Vector2 SignPlace => new(-3.3f, -4.7f);

    protected override void Cast(ShowBrush brush, float second)
    {
        for (int i = 0; i < 3; i++) Sound(brush, -1.9f, Part(second, Breaks + 0.14f * i, Dries + 0.14f * i), 4.6f, i == 1 ? Ink : Deep);
        brush.Rays(0, -2, Part(second, Lands - 0.15f, Dries + 0.1f), 14, 1.9f, 5.2f, Light, 250);
        brush.Billow(0, 0.2f, Since(second), 3.2f, 1.8f, Dust, 1);
        float shaking = 0.07f * Swing(16 * second) * Swell(Since(second));
        brush.Stamp(Motifs.Tiger, shaking, -4.3f, (3.4f + 0.4f * Since(second)) * Risen(second));
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        // The first window opens at −0.05, so that its brackets are there at part 0, which Sound
        // would otherwise skip. The second follows at 0.15.
        for (int i = 0; i < 2; i++) Sound(brush, Chest - 0.2f, Part(part, 0.2f * i - 0.05f, 0.8f + 0.2f * i), 1.8f, i == 0 ? Deep : Ink);
        Impact(brush, 1.5f * part, 1.6f);
        brush.Rays(0, Chest, part, 8, 0.7f, 2.2f, Light);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        Sound(brush, -0.2f, 2 * turn % 1, 0.8f, Deep);
        brush.Stamp(Motifs.Tiger, 0, -0.2f, 0.8f + 0.03f * Swing(2 * turn));
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        for (int i = 0; i < 4; i++)
        {
            float own = (turn + i / 4f) % 1;
            brush.Arc(Motifs.Sliver, -0.8f - 1.5f * own, 0, 0.8f - 0.4f * own, -65, 65, 0.4f * (1 - own), i % 2 == 0 ? Light : Deep);
        }
    }

    /// <summary>Brackets that widen to the right and the left.</summary>
    void Sound(ShowBrush brush, float y, float part, float reach, SKColor colour)
    {
        // Outside its window a pair draws nothing and leaves the brush untouched.
        if (part is <= 0 or >= 1) return;
        // The caller's dryness is kept here and restored at the end. Otherwise the rays, dust and
        // head in Cast would fade with the last brackets.
        float dry = brush.Dry, radius = reach * (0.3f + 0.7f * Out(part));
        brush.Dry = Part(part, 0.4f, 1);
        for (int side = -1; side <= 1; side += 2)
        {
            // On the right the arc runs from −60 to 42 degrees, on the left from 240 to 138, its
            // mirror image.
            brush.Arc(Motifs.Stroke, 0, y, radius, 90 - 150 * side, 90 - 48 * side, 0.16f * reach, colour, 0.85f);
            brush.Arc(Motifs.Sliver, 0, y, 0.9f * radius, 90 - 135 * side, 90 - 55 * side, 0.04f * reach + 0.08f, Light, 0.85f);
        }
        brush.Dry = dry;
    }
}
