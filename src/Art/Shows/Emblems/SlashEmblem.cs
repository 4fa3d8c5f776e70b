/*
 * Paints three sweeping blades for the cast, two crossing cuts for the hit, and small pictures for
 * the mark and the bullet. Each override works out its picture from the time it is given, and the
 * class keeps nothing between calls. What is painted later lies on top. Cut dries the brush as it
 * goes and leaves it at 0 for whatever follows.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>Three great cuts, one after the other.</summary>
sealed class SlashEmblem() : Emblem('斬', 0xfff6e0, 0xd0301e)
{
    protected override Vector2 SignPlace => new(-2.5f, -4.5f);

    protected override void Cast(ShowBrush brush, float second)
    {
        brush.Crescent(0.1f, -0.75f, Part(second, Breaks - 0.04f, 1.1f), 3.3f, 240, -25, Deep, 0.42f, 6);
        brush.Crescent(0.5f, -2.3f, Part(second, Breaks + 0.07f, 1.2f), 3.5f, 55, -160, Deep, 0.58f, -20);
        brush.Crescent(0.7f + 0.6f * Since(second), -1.9f, Part(second, Lands - 0.12f, Over), 3.8f, -115, 48, Deep, 0.95f);
        // Impact draws at 0 and hides only below it, so the time goes in unclamped: the splash
        // shows from Lands − 0.02 until Lands + 0.58.
        brush.Impact(3.6f, 0, (second - Lands + 0.02f) / 0.6f, 2.4f, Light, Ink);
        brush.Rays(3.6f, 0.1f, Part(second, Lands, Dries + 0.1f), 9, 0.6f, 3.2f, Light, 190);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Impact(0.1f, Chest, 1.4f * part, 1.5f, Light, Ink);
        Cut(brush, new(1.1f, -2.3f), new(-1.1f, -0.1f), Part(part, -0.03f, 0.8f), 0.4f);
        Cut(brush, new(-1.1f, -2), new(1.3f, -0.4f), Part(part, 0.1f, 0.95f), 0.32f);
        brush.Scatter(Motifs.Drop, 0, Chest, part, 5, 1.7f, 0.3f, Ink);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        for (int i = -1; i <= 1; i++)
            brush.Streak(Motifs.Sliver, new(0.24f * i + 0.22f, -0.38f), new(0.24f * i - 0.22f, 0.26f),
                0.16f + 0.03f * Swing(2 * turn + 0.2f * i),
                Deep.Lighter(0.12f));
        // Two drops fall in each turn, and the square speeds them up: at turn 0.25 fallen is 0.5
        // and the drop has sunk by 0.1.
        float fallen = 2 * turn % 1;
        brush.Stamp(Motifs.Drop, 0.4f, 0.4f * fallen * fallen, 0.26f * Swell(fallen), 90, Deep);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.2f, 0.3f);
        brush.Arc(Motifs.Stroke, -1.15f, 0, 0.85f, -60, 55, 0.4f, Deep);
        brush.Arc(Motifs.Sliver, -0.95f, 0, 0.85f, -70, 70, 0.32f + 0.04f * Swing(2 * turn), Light);
    }

    void Cut(ShowBrush brush, Vector2 from, Vector2 to, float part, float width)
    {
        // The head moves only in the first quarter. The dark stroke stops at 85% of its way, so
        // the light sliver runs on as a sharp tip.
        var head = Vector2.Lerp(from, to, Out(Part(part, 0, 0.25f)));
        brush.Dry = Part(part, 0.4f, 1);
        brush.Streak(Motifs.Stroke, from, Vector2.Lerp(from, head, 0.85f), 1.3f * width, Deep);
        brush.Streak(Motifs.Sliver, from, head, width * (1 - 0.6f * part), Light);
        brush.Dry = 0;
    }
}
