/*
 * Surrounds the caster with flames, placed and sized by the Crown table of the base. Cast, Hit and
 * Mark work out place, height and lean, and leave the choice of motif, the phase and the facing to
 * Burn. The bullet is a single flame laid on its side before a trail.
 */
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>Tongues of flame, twice as tall as a man.</summary>
sealed class FireEmblem() : Emblem('火', 0xffe08a, 0xe2481f)
{
    protected override void Cast(ShowBrush brush, float second)
    {
        float lifted = Part(second, Dries, Over);
        for (int i = 0; i < Crown.Length; i++)
        {
            var (x, y, tall) = Crown[i];
            // Height follows the room that Crown grants: 5.65 at the back where tall is 1, about
            // 1.4 in front where it is 0.18, with a flicker of 6 percent on top. The index delays
            // each flame by 0.014 s.
            float height = (0.45f + 5.2f * tall) * Risen(second, i) * (1 + 0.06f * Swing(4 * second + Chance(i, 2)));
            // Tall flames are narrow, 0.75 against 1.49 for the lowest, and rise furthest as they
            // dry.
            Burn(brush, i, 1.06f * x, y + 0.25f - 1.2f * tall * lifted * lifted, height, 0.07f * x, 2.6f * second, 1.65f - 0.9f * tall);
        }
        brush.Drift(Motifs.Tongue, 1.3f * second, 6, 4, 6, 1.1f * Risen(second));
        brush.Scatter(Motifs.Ray, 0, -1.5f, Since(second), 16, 4.8f, 0.4f, Light, -0.15f);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 2.2f * part, 1.4f);
        brush.Dry = Part(part, 0.5f, 1);
        for (int i = 0; i < 4; i++)
        {
            float x = (i % 2 * 2 - 1) * (i < 2 ? 0.7f : 0.25f);
            Burn(brush, i, x, 0.2f + 0.08f * i - 0.5f * part * part, (i < 2 ? 2.7f - 0.6f * i : 1.2f) * Pop(Part(part, 0, 0.3f)),
                0.16f * x, 1.6f * part,
                i < 2 ? 0.8f : 1.3f);
        }
        brush.Scatter(Motifs.Ray, 0, Chest, part, 7, 2, 0.35f, Light, -0.2f);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        for (int i = 0; i < 4; i++)
        {
            // With x at ±0.54 and ±0.18, the squares make the outer flames taller, about 0.94
            // against 0.66, and set them higher.
            float x = 0.36f * (i - 1.5f);
            Burn(brush, i, x, 0.34f - 0.4f * x * x, 0.62f + 1.1f * x * x + 0.1f * Swing(3 * turn + 0.37f * i), 0.2f * x, 4 * turn, 1.2f);
        }
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.8f, 0.5f);
        Wake(brush, Motifs.Drop, turn, 0.35f, Light);
        // The sign flips every sixth of a turn, an even number of times, so the loop closes
        // without a jump.
        brush.Stamp(Motifs.Flame, 0, 0, 1.8f + 0.15f * Swing(3 * turn), -90, wide: turn * 6 % 2 < 1 ? 0.9f : -0.9f);
    }

    /// <summary>
    /// Chance shifts the phase by index, so neighbours do not sway in step. The sign of the width
    /// differs between left and right.
    /// </summary>
    static void Burn(ShowBrush brush, int which, float x, float y, float height, float lean, float wave, float wide) =>
        brush.Wave(which % 3 == 2 ? Motifs.Tongue : Motifs.Flame, x, y, height, lean, wave + Chance(which, 1), x < 0 ? wide : -wide);
}
