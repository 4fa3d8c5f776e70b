/*
 * Paints a turning funnel of flat rings, with curls and leaves round it. Cast and Hit both build
 * theirs with Whirl, the one with ten rings and the other with four; Mark and Bullet use single
 * arcs, curls and leaves. Positions are worked out anew from the time in each call, and leaves are
 * painted after the funnel, so they lie over it.
 */
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>A whirlwind that carries leaves.</summary>
sealed class WindEmblem() : Emblem('風', 0xf2fff0, 0x4fae8c)
{
    static readonly SKColor s_leaf = Rgb(0x9cc84e);

    /// <summary>
    /// The cast's funnel is 4.7 high and begins at −0.1, so its mouth is at y −4.8, right by this
    /// spot. Move them together.
    /// </summary>
    protected override Vector2 SignPlace => new(0, -4.9f);

    protected override void Cast(ShowBrush brush, float second)
    {
        Whirl(brush, 2.2f * second, 10, 4.7f * Risen(second), 1.05f, 3.1f);
        for (int side = -1; side <= 1; side += 2)
            brush.Stamp(Motifs.Curl, side * (2 + 1.3f * Out(Since(second))), -0.7f + 0.3f * side,
                2.5f * Risen(second, 4), -8 * side, Light, side);
        for (int i = 0; i < 10; i++)
        {
            // Each leaf climbs, then starts again at the foot, a tenth of the way apart from the
            // next: at second 1 leaf 5 gets 1.2, so 0.2, and has risen by 1.
            float up = (0.7f * second + i / 10f) % 1;
            var way = ShowBrush.Way(140 * i - 520 * second) * (1.6f + 2.2f * up);
            brush.Stamp(Motifs.Leaf, way.X, 0.3f * way.Y - 5 * up, 0.65f * Risen(second), 600 * second + 50 * i, s_leaf);
        }
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 1.8f * part, 1.6f);
        brush.Dry = Part(part, 0.45f, 1);
        Whirl(brush, 1.3f * part, 4, 2.2f * Out(Part(part, 0, 0.4f)), 0.7f, 1.3f);
        brush.Scatter(Motifs.Leaf, 0, Chest, part, 5, 2, 0.5f, s_leaf, 0.1f);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        for (int i = 0; i < 2; i++)
            brush.Arc(Motifs.Sliver, 0, 0, 0.8f, 180 * i - 720 * turn, 180 * i - 720 * turn - 150, 0.36f, i == 0 ? Light : Deep, 0.36f);
        Orbit(brush, Motifs.Leaf, -2 * turn, 2, 0.36f, s_leaf, -30);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.6f, 0.35f);
        Wake(brush, Motifs.Leaf, turn, 0.45f, s_leaf);
        brush.Stamp(Motifs.Curl, -0.7f, -0.2f, 1.5f, 4 * Swing(turn), Light);
    }

    /// <summary>A funnel of strokes, from its radius at the foot to that at the top.</summary>
    void Whirl(ShowBrush brush, float turns, int rings, float height, float foot, float top)
    {
        if (height <= 0) return;
        for (int i = 0; i < rings; i++)
        {
            // Needs at least two rings, as one would divide 0 by 0. The bent curve keeps the
            // funnel slim below and flares it above: halfway up, the radius has grown by 0.35 of
            // the difference, not 0.5.
            float up = i / (rings - 1f), radius = float.Lerp(foot, top, up * (0.4f + 0.6f * up)), from = 137 * i - 360 * turns;
            float x = 0.12f * top * up * Swing(up - 0.5f * turns), y = -0.1f - height * up, width = 0.24f + 0.2f * radius;
            // The count tells the cast's funnel from the hit's, which keeps all its rings. At
            // height 4.7 this drops rings 2, 3 and 4, at y −1.14, −1.67 and −2.19.
            if (rings > 4 && y is < -1.1f and > -2.4f) continue; // the caster's face stays free
            brush.Arc(Motifs.Stroke, x, y + 0.1f, 1.05f * radius, from + 30, from - 210, 1.3f * width, i % 3 == 1 ? Ink : Deep, 0.34f, -7);
            brush.Arc(Motifs.Sliver, x, y, radius, from - 40, from - 260, width, Light, 0.34f, -7);
        }
    }
}
