/*
 * Thrusts pillars up round the caster, shakes them until the cast dries and lets them sink. Cast
 * takes places and heights from Crown and covers the feet of the pillars with dust and stones. Hit
 * sets one pillar on either side of the target. Mark ties its ring and its stars to the same
 * speed, and Bullet is a tumbling stone.
 */
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>Pillars break through the ground. Its mark is that of the stunned: stars.</summary>
sealed class RockEmblem() : Emblem('山', 0xffe6a8, 0x9a6a38)
{
    protected override void Cast(ShowBrush brush, float second)
    {
        float shaking = 0.06f * Swing(18 * second) * (1 - Part(second, Lands, Dries)), sunk = Part(second, Dries, Over);
        // Only the first six places are used. The four left out lie in front of the figure and
        // allow very low things only.
        for (int i = 0; i < 6; i++)
        {
            var (x, y, tall) = Crown[i];
            // Growth goes through tall and not through the size, so a pillar keeps its breadth as
            // it comes up. At the end it sinks to 60 percent, slowly at first because of the
            // square.
            brush.Stamp(Motifs.Pillar, 1.1f * x + shaking, y, 4.9f * tall, 3.5f * x, wide: 1.3f - 0.55f * tall,
                tall: Risen(second, 2 * i) * (1 - 0.4f * sunk * sunk));
        }
        brush.Billow(0, 0.35f, Since(second), 3.1f, 2.1f, Dust);
        brush.Scatter(Motifs.Stone, 0, -1.6f, Since(second), 11, 5, 0.75f);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Dry = Part(part, 0.55f, 1);
        for (int side = -1; side <= 1; side += 2)
            brush.Stamp(Motifs.Pillar, 0.8f * side, 0.2f, 1.8f - 0.3f * side, 10 * side, wide: 1.1f, tall: Pop(Part(part, 0, 0.25f)));
        Impact(brush, 1.6f * part);
        brush.Billow(0, 0.2f, part, 1.3f, 1.2f, Dust, 1);
        brush.Scatter(Motifs.Stone, 0, Chest, part, 6, 2.1f, 0.5f);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        // The arc spans 300 degrees and leaves a gap of 60. It goes round twice per loop, as the
        // stars do.
        brush.Arc(Motifs.Stroke, 0, 0, 0.68f, 720 * turn - 300, 720 * turn, 0.2f, Deep, 0.3f);
        Orbit(brush, Motifs.Twinkle, 2 * turn, 3, 0.55f, Rgb(0xffd84a));
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.5f, 0.65f);
        Wake(brush, Motifs.Stone, turn, 0.35f);
        brush.Stamp(Motifs.Stone, -0.35f, 0, 1, 360 * turn);
    }
}
