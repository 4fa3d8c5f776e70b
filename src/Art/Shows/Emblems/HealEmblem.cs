/*
 * Opens a lotus round the figure and sends beams and sparks up from it. Cast works from back to
 * front: beams, tall petals, then the short Cup that closes the flower. One opening value spreads
 * the petals and strengthens the light. Hit uses Shine and Cup again in small, while Mark needs
 * only Cup and some leaves.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>A lotus opens, and light rises from it.</summary>
sealed class HealEmblem() : Emblem('癒', 0xe6ffd0, 0x48b078)
{
    protected override void Cast(ShowBrush brush, float second)
    {
        float open = Out(Part(second, Breaks - 0.05f, Dries));
        Shine(brush, second, 10, 2.5f, 5.4f, open);
        for (int i = 0; i < 6; i++)
        {
            float side = i % 2 * 2 - 1, outer = i / 2;
            // Pairs of petals lean 10 degrees when shut. Fully open they stand at 25, 53 and 81
            // degrees, the later pairs shorter and in front.
            brush.Stamp(Motifs.Petal, side * (0.75f - 0.08f * outer), 0.15f + 0.12f * outer, (3.5f - 0.3f * outer) * Risen(second, i),
                side * (10 + (15 + 28 * outer) * open), wide: 0.8f);
        }
        Cup(brush, 0.95f, 1.7f * Risen(second, 5), open);
        brush.Drift(Motifs.Twinkle, 0.6f * second, 8, 3.2f, 6, 0.75f * open, Light);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Shock(part, 1.4f, Deep);
        brush.Dry = Part(part, 0.55f, 1);
        Shine(brush, 0.8f * part, 6, 0.95f, 3, 0.8f);
        Cup(brush, 0.45f, 1.15f * Pop(Part(part, 0, 0.35f)), Out(part));
        brush.Drift(Motifs.Twinkle, 0.6f * part, 5, 1.1f, 3, 0.65f, Light);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        Cup(brush, 0.42f, 0.62f, 0.9f + 0.1f * Swing(turn));
        brush.Drift(Motifs.Leaf, turn, 3, 0.8f, 1.2f, 0.36f, Deep.Lighter(0.3f));
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.4f, 0.4f);
        Wake(brush, Motifs.Twinkle, turn, 0.45f, Light);
        // The outer petals lie at 58 and 122 degrees. The one at 90 comes last, so that it covers
        // where they meet.
        for (int i = 0; i < 3; i++) brush.Stamp(Motifs.Petal, -0.9f, 0, 0.9f, 90 + (i == 2 ? 0 : 64 * i - 32));
    }

    /// <summary>The petals in front, which are seen short.</summary>
    static void Cup(ShowBrush brush, float y, float size, float open)
    {
        // The order runs from the outside in, so the middle petal ends on top. It is also the
        // shortest, 0.7 of the size against 1.1 at the edges.
        foreach (float aside in (ReadOnlySpan<float>)[-2, 2, -1, 1, 0])
            brush.Stamp(Motifs.Petal, 0.1f * size * aside, y, size * (0.7f + 0.2f * MathF.Abs(aside)),
                aside * (14 + 24 * open), wide: 1.1f);
    }

    void Shine(ShowBrush brush, float turns, int count, float width, float height, float strength)
    {
        for (int i = 0; i < count; i++)
        {
            // Chance gives each beam its own start in the cycle. The beam keeps a length of 0.55
            // of the height while its top climbs from 0.35 of it to the whole.
            float own = (turns + Chance(i, 1)) % 1, x = (i % 2 * 2 - 1) * float.Lerp(0.6f, width, (float)i / count),
                top = height * (0.35f + 0.65f * own);
            // Swell thins the beam at both ends of its cycle, which hides the leap back to the
            // ground.
            brush.Streak(Motifs.Stroke, new(x, 0.55f * height - top), new(x, -top), 0.075f * height * strength * Swell(own),
                i % 3 == 0 ? Light : Deep.Lighter(0.2f));
        }
    }
}
