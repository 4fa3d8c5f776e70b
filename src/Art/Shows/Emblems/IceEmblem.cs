/*
 * Shoots icicles up at the places in Crown, holds them still and bursts them at the end. Cast
 * therefore works in two steps: the standing ice dries with the brush that Perform has set, then
 * fresh splinters fly. Hit does the same with snowflakes. Mark and Bullet are small pictures of
 * the same ice.
 */
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>Spikes shoot from the ground, stand dead still and shatter.</summary>
sealed class IceEmblem() : Emblem('冰', 0xeafcff, 0x58aede)
{
    protected override void Cast(ShowBrush brush, float second)
    {
        for (int i = 0; i < Crown.Length; i++)
        {
            var (x, y, tall) = Crown[i];
            // Each spike takes only 0.1 s and starts 0.02 s after the one before. The tenth is up
            // at 0.58 s, just before the skill lands.
            float grown = Out(Part(second - 0.02f * i, Breaks, Breaks + 0.1f));
            brush.Stamp(Motifs.Icicle, 0.85f * x, y, (0.4f + 4.6f * tall) * grown, 13 * x + 7 * Either(i, 1), wide: 1.35f - 0.4f * tall);
        }
        brush.Drift(Motifs.Snowflake, 0.5f * second, 8, 3.8f, 6, 0.85f * Risen(second));
        // From 0.95 s the spikes fade, and the splinters start at that moment, so they need a
        // brush that is not drying.
        brush.Dry = 0;
        brush.Scatter(Motifs.Icicle, 0, -1.2f, Part(second, Dries, Over), 14, 4.4f, 0.9f, weight: 0.4f);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 2 * part, 1.5f);
        brush.Dry = Part(part, 0.6f, 0.9f);
        for (int i = 0; i < 5; i++)
        {
            // Four spikes alternate sides at −0.45, 0.55, −0.65 and 0.75, and the fifth, smallest
            // one stands in the middle in front. Tilt grows with distance, from about 12 to 42
            // degrees.
            float x = i == 4 ? 0 : (i % 2 * 2 - 1) * (0.45f + 0.1f * i);
            brush.Stamp(Motifs.Icicle, x, 0.1f + 0.08f * i, (2.4f - 0.36f * i) * Out(Part(part, 0.02f * i, 0.15f + 0.02f * i)),
                x * (26 + 10 * i), wide: 1.15f);
        }
        brush.Dry = 0;
        brush.Scatter(Motifs.Snowflake, 0, Chest, Part(part, 0.2f, 1), 5, 2, 0.55f, weight: 0.2f);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        for (int i = 0; i < 5; i++)
        {
            float x = 0.27f * (i - 2);
            brush.Stamp(Motifs.Icicle, x, 0.34f - 0.5f * x * x, 0.42f + 1.3f * x * x, 45 * x, wide: 1.5f);
        }
        brush.Drift(Motifs.Snowflake, turn, 2, 0.9f, 1, 0.36f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.9f, 0.45f);
        Wake(brush, Motifs.Snowflake, turn, 0.45f);
        // Set back by 1.5 for a size of 1.6, because a bullet has its tip at the origin.
        brush.Stamp(Motifs.Icicle, -1.5f, 0, 1.6f, 90);
    }
}
