/*
 * Builds a gate round the caster and lets it go to pieces as the cast runs out. In Cast one rise
 * drives both the gate and the height from which its flags fly, and flying bricks take over when
 * the gate dries. Hit drops bricks on the target, and Mark and Bullet reuse the gate and the brick
 * in small.
 */
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>A city gate rises round the caster and falls to pieces.</summary>
sealed class CityEmblem() : Emblem('城', 0xfbeecb, 0xb5482e)
{
    protected override Vector2 SignPlace => new(-3.1f, -4.7f);

    protected override void Cast(ShowBrush brush, float second)
    {
        float risen = Risen(second), shaking = 0.05f * Swing(17 * second) * (1 - Part(second, Lands, Dries));
        for (int side = -1; side <= 1; side += 2)
            brush.Wave(Motifs.Flag, 2.2f * side, -2.9f * risen, 2 * Risen(second, 9), 0.1f * side, 2 * second, side, 0.02f);
        brush.Stamp(Motifs.Gate, shaking, 0.2f, 5.9f, tall: risen);
        brush.Billow(0, 0.3f, Since(second), 3.2f, 2, Dust);
        // Perform has the brush drying from 0.95 s, which would fade the bricks with the gate. It
        // sets the value anew before the sign, so the reset ends with this method.
        brush.Dry = 0;
        brush.Scatter(Motifs.Brick, 0, -2.4f, Part(second, Dries - 0.05f, Over), 12, 3.8f, 0.8f);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 1.4f * part);
        brush.Dry = Part(part, 0.7f, 1);
        for (int i = 0; i < 6; i++)
        {
            // Bricks start 0.05 apart. The first two windows open below 0, so these bricks are
            // already falling at part 0, the first a quarter through.
            float fallen = Part(part, 0.05f * i - 0.1f, 0.3f + 0.05f * i);
            // The index times 5 modulo 6 gives 0, 5, 4, 3, 2, 1: six different columns, the two
            // edges first. Squaring the fall makes it speed up.
            if (fallen > 0)
                brush.Stamp(Motifs.Brick, 0.36f * (i * 5 % 6 - 2.5f), float.Lerp(-3.3f, 0.2f * Either(i, 1), fallen * fallen), 0.7f,
                    70 * fallen * Either(i, 2));
        }
        brush.Billow(0, 0.15f, Part(part, 0.25f, 1), 1.3f, 1.2f, Dust, 1);
    }

    protected override void Mark(ShowBrush brush, float turn) =>
        brush.Stamp(Motifs.Gate, 0, 0.2f + 0.04f * Swing(turn), 0.9f, 4 * Swing(2 * turn));

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.4f, 0.5f);
        Wake(brush, Motifs.Brick, turn, 0.35f);
        brush.Stamp(Motifs.Brick, -0.35f, 0, 0.95f, 360 * turn);
    }
}
