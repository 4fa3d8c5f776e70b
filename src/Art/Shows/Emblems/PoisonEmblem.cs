/*
 * Brings two snakes up between layers of fumes. The order in Cast gives the depth: yellowish green
 * clouds behind, snakes in the middle, violet clouds over their lower ends, bubbles last. Both
 * snakes share one bite value, so they strike together though they rise one after the other. The
 * other stages use the same clouds, drops and bubbles in small.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>Snakes rear out of bubbling fumes.</summary>
sealed class PoisonEmblem() : Emblem('毒', 0xcdf05a, 0x7a3aa8)
{
    static readonly SKColor s_fumes = Rgb(0xa878cc), s_bile = Rgb(0xa6cc48);

    protected override Vector2 SignPlace => new(0, -4.9f);

    protected override void Cast(ShowBrush brush, float second)
    {
        // Swells and sinks again between 0.5 s and 0.95 s, so the snakes lunge about the landing
        // and draw back.
        float bite = Swell(Part(second, Lands - 0.1f, Dries));
        brush.Billow(0, -0.7f, Since(second), 2.8f, 2.5f, s_bile, 1);
        brush.Wave(Motifs.Snake, -2.2f, 0.1f, 4.7f * Risen(second), -0.12f + 0.1f * bite, 1.4f * second, sway: 0.04f);
        // This snake rises 0.056 s after the first and bends twice as far in the bite, by 0.2
        // against 0.1. The added 0.5 keeps their swaying out of step.
        brush.Wave(Motifs.Snake, 1.7f, 0.2f, 4 * Risen(second, 4), 0.05f + 0.2f * bite, 1.4f * second + 0.5f, sway: 0.04f);
        brush.Billow(0, 0.3f, Since(second), 2.6f, 2.2f, s_fumes);
        brush.Drift(Motifs.Bubble, 0.7f * second, 10, 3.6f, 5, 0.55f * Risen(second), Light);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 1.2f * part, 2.2f);
        brush.Billow(0, -0.35f, part, 1, 1.5f, s_fumes, 1);
        brush.Scatter(Motifs.Drop, 0, Chest, part, 6, 1.9f, 0.42f, s_bile);
        brush.Drift(Motifs.Bubble, 0.7f * part, 5, 1.1f, 3, 0.5f * Swell(part), Light);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        // Two clouds part and close by 0.05 round a distance of 0.45, and the side also serves as
        // width, so they face opposite ways.
        for (int side = -1; side <= 1; side += 2)
            brush.Stamp(Motifs.Cloud, side * (0.45f + 0.05f * Swing(turn)), 0.12f, 0.75f, 0, s_fumes.At(0.9), side);
        brush.Drift(Motifs.Bubble, turn, 4, 0.75f, 1.1f, 0.26f, Light);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.6f, 0.55f);
        Wake(brush, Motifs.Bubble, turn, 0.36f, Light);
        brush.Stamp(Motifs.Drop, -0.55f, 0, 1.2f, 0, s_bile, tall: 1 + 0.12f * Swing(2 * turn));
    }
}
