/*
 * Lets breakers rear up beside the caster and topple as they roll to the right. Cast draws the two
 * great waves first and a low row in front of them, with one slow progress moving and tilting the
 * great ones. Hit parts two waves to the sides, Mark sends small ones round a ring, and Bullet
 * puts one before a trail.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>Waves that rear up and break.</summary>
sealed class FloodEmblem() : Emblem('水', 0xd8f4fa, 0x2f7fc4)
{
    /// <summary>
    /// The tallest wave stands on the left, so the sign goes over the lower one on the right.
    /// </summary>
    protected override Vector2 SignPlace => new(1.7f, -4.7f);

    protected override void Cast(ShowBrush brush, float second)
    {
        float rolled = Since(second);
        // The tilt runs from −0.14 to 0.16 while the wave moves 0.4 to the right: it leans back
        // first and then tips over.
        brush.Wave(Motifs.Breaker, -2.1f + 0.4f * rolled, -0.1f, 5.2f * Risen(second), -0.14f + 0.3f * rolled, second, 0.9f, 0.025f);
        brush.Wave(Motifs.Breaker, 1.7f + 1.2f * rolled, 0.1f, 3.2f * Risen(second, 4), -0.1f + 0.3f * rolled, second + 0.4f, 1, 0.03f);
        for (int i = 0; i < 4; i++)
            brush.Wave(Motifs.Breaker, -2.7f + 1.4f * i + 0.9f * rolled, i is 1 or 2 ? 1.15f : 0.85f,
                (i is 1 or 2 ? 1.15f : 1.6f) * Risen(second, 5 + i),
                0.1f, 1.5f * second + 0.3f * i, 1.35f);
        brush.Scatter(Motifs.Drop, 0.2f, -2.6f, Part(second, 0.42f, Over), 14, 4.2f, 0.5f, Light);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 2 * part, 1.5f);
        brush.Dry = Part(part, 0.5f, 1);
        // The left wave is the taller, 2.15 against 1.65, and both move outwards from 0.6 to 1.1.
        for (int side = -1; side <= 1; side += 2)
            brush.Wave(Motifs.Breaker, side * (0.6f + 0.5f * part), 0.3f, (1.9f - 0.25f * side) * Pop(Part(part, 0, 0.35f)),
                0.3f * side * part, part,
                0.8f * side);
        brush.Scatter(Motifs.Drop, 0, Chest, part, 9, 2.2f, 0.42f, Light);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        brush.GroundRing(0.8f + 0.06f * Swing(2 * turn), 0.22f, Deep.At(0.8));
        Orbit(brush, Motifs.Breaker, turn, 3, 0.6f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.8f, 0.6f);
        Wake(brush, Motifs.Drop, turn, 0.4f, Light);
        brush.Wave(Motifs.Breaker, -0.7f, 0.45f, 1.05f, 0.2f, turn, 1.3f);
    }
}
