/*
 * Paints a storm that flickers in steps instead of moving smoothly. Each override turns its time
 * into a whole flash number, and Strike picks a bolt's shape and mirroring from it, so a bolt
 * keeps its look for one step and then jumps. The class keeps no state between calls.
 */
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>A storm cloud and forked bolts that change with every flash.</summary>
sealed class ThunderEmblem() : Emblem('雷', 0xfff08a, 0x7a4ad8)
{
    static readonly SKColor s_storm = Rgb(0x6a5c94);

    protected override void Cast(ShowBrush brush, float second)
    {
        int flash = (int)(14 * second);
        for (int i = 0; i < 4; i++)
        {
            var (x, y, _) = Crown[i];
            float struck = second - Breaks - 0.05f * i, foot = (i < 2 ? 1.05f : 1.45f) * x, ground = i < 2 ? y + 0.3f : y + 0.8f;
            // A bolt stays lit for its first 0.35; after that it is dark in one step of four, and
            // adding i makes the four take turns.
            if (struck < 0 || struck > 0.35f && (flash + i) % 4 == 0) continue;
            brush.Stamp(Motifs.Burst, foot, ground, 1.5f + 0.6f * Chance(flash + i, 1), 0, Light, flash % 2 * 2 - 1, 0.6f);
            // The length grows with the ground, so the top of an upright bolt stays at y −5.3:
            // with the ground at 0.8 it is 6.1 long. The clouds are painted later and cover that
            // end.
            Strike(brush, flash + 5 * i, foot, ground, 5.3f + ground, i < 2 ? 0 : -2.6f * x);
        }
        brush.Scatter(Motifs.Twinkle, 0, -0.4f, Since(second), 10, 4.2f, 0.5f, Light, 0.3f);
        for (int i = 0; i < 4; i++)
        {
            float side = i % 2 * 2 - 1, grown = Out(Part(second, 0.05f * i, 0.3f + 0.05f * i));
            brush.Stamp(Motifs.Cloud, side * ((i < 2 ? 2.5f : 1.2f) + 0.8f * (1 - grown) + 0.15f * second),
                i < 2 ? -4.8f : -5.3f, 3 * grown, 0,
                (flash + i) % 4 == 0 ? s_storm.Lighter(0.35f) : s_storm, side);
        }
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Shock(part, 1.5f, Deep);
        Impact(brush, 1.3f * part);
        brush.Dry = Part(part, 0.4f, 0.8f);
        Strike(brush, (int)(7 * part), 0.1f, Chest, 4, 4);
        brush.Dry = 0;
        brush.Scatter(Motifs.Twinkle, 0, Chest, part, 6, 1.8f, 0.4f, Light, 0.3f);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        int flash = (int)(16 * turn);
        // The left bolt is dark at flash 3, 7, 11 and 15, the right one at 1, 5, 9 and 13, so they
        // are never dark together.
        for (int side = -1; side <= 1; side += 2)
            if ((flash + side + 1) % 4 != 3) Strike(brush, flash + side, 0.45f * side, 0.25f, 1.1f, 25 * side, 1.2f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Strike(brush, (int)(6 * turn), 0, 0, 2.8f, -90, 0.8f);
        brush.Stamp(Motifs.Burst, -0.1f, 0, 1 + 0.15f * Swing(3 * turn), 360 * turn, Light);
    }

    /// <summary>
    /// Odd numbers give Fork, even −1, which Mark passes at flash 0: its remainder is −1, not 0. A
    /// negative width mirrors the bolt.
    /// </summary>
    static void Strike(ShowBrush brush, int flash, float x, float y, float length, float degrees, float wide = 1) =>
        brush.Stamp(flash % 2 == 0 ? Motifs.Bolt : Motifs.Fork, x, y, length, degrees, wide: Chance(flash, 2) < 0.5f ? wide : -wide);
}
