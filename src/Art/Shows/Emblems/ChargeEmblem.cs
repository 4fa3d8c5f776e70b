/*
 * Draws a spear thrust for the stages that Emblem times and calls. Cast hangs its picture on the
 * tip, which is drawn back, driven through at the landing and followed by streaks and arcs. Hit,
 * Mark and Bullet are separate pictures of their own time. Swipe replaces the curved blow of the
 * base with a straight stab.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>A giant spear is drawn back and driven through rings of air.</summary>
sealed class ChargeEmblem() : Emblem('突', 0xfff0d0, 0xe0702a)
{
    protected override Vector2 SignPlace => new(-0.6f, -4.3f);

    protected override void Cast(ShowBrush brush, float second)
    {
        float size = Pop(Part(second, 0.15f, 0.38f)), driven = Out(Part(second, Lands - 0.16f, Lands + 0.06f));
        // The tip waits at 4.6, is pulled back 0.7 until 0.44 s, then shoots forward 2.6 by 0.66
        // s. The last term keeps it creeping, so it ends at 6.9.
        float tip = 4.6f - 0.7f * Part(second, 0.25f, Lands - 0.16f) + 2.6f * driven + 0.4f * Since(second);
        for (int i = 0; driven > 0 && i < 8; i++)
        {
            // Streaks come in pairs above and below the shaft, 0.5, 0.86, 1.22 and 1.58 away. The
            // outer pairs start further back, which makes a wedge behind the tip.
            float side = i % 2 * 2 - 1, away = 0.5f + 0.36f * (i / 2), head = tip - 0.3f - 1.5f * away,
                length = (4.2f + 2.4f * Chance(i, 1)) * driven;
            brush.Streak(Motifs.Stroke, new(head - length, Chest + side * (away + 0.13f * length) - 0.2f),
                new(head, Chest + side * away * 0.6f),
                0.5f - 0.03f * i, i / 2 % 2 == 0 ? Deep : Ink);
        }
        for (int i = 0; i < 3; i++)
        {
            float grown = Out(Part(second, Lands - 0.12f + 0.04f * i, Dries));
            brush.Arc(Motifs.Sliver, 1.5f + 1.3f * i, Chest, (2.3f - 0.5f * i) * grown, 35, -215, 0.85f * grown, Light, 0.36f, 90);
        }
        brush.Stamp(Motifs.Spear, tip, Chest + 0.1f, 5.4f * size);
        brush.Billow(-0.8f, 0.2f, Since(second), 2.3f, 1.9f, Dust, 1);
        brush.Impact(tip, Chest, (second - Lands) / 0.4f, 2.2f, Light, Deep);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Rays(0, Chest, part, 6, 0.3f, 2.6f, Deep.Lighter(0.3f), 70, 180);
        Impact(brush, 1.3f * part, 1.8f);
        brush.Dry = Part(part, 0.25f, 0.8f);
        brush.Streak(Motifs.Sliver, new(1.4f - 1.5f * part, Chest), new(-0.8f - 1.4f * Out(part), Chest), 0.36f, Light);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        for (int i = 0; i < 3; i++)
        {
            // Three arcs a third apart run twice per loop, and at turn 1 they stand where they
            // stood at 0.
            float own = (2 * turn + i / 3f) % 1;
            brush.Arc(Motifs.Sliver, 1.5f * own - 1.1f, 0, 0.4f, -65, 65, 0.3f * Swell(own), Deep.Lighter(0.25f));
        }
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 3.2f, 0.45f);
        brush.Stamp(Motifs.Spear, 0, 0, 2.2f);
    }

    protected override void Swipe(ShowBrush brush, float part)
    {
        float tip = -1.6f + 2.9f * Out(Part(part, 0, 0.4f));
        // Attack calls this from its start with a part of 0 while the weapon still glints. Without
        // the return, short streaks from −2.6 to −2.3 would already lie there.
        if (part <= 0) return;
        brush.Dry = Part(part, 0.35f, 1);
        for (int side = -1; side <= 1; side += 2)
            brush.Streak(Motifs.Stroke, new(-2.6f, Chest + 0.5f * side), new(tip - 0.7f, Chest + 0.14f * side),
                0.28f, side < 0 ? Deep : Ink);
        brush.Streak(Motifs.Sliver, new(-2.4f + part, Chest), new(tip, Chest), 0.34f, Light);
    }
}
