/*
 * Turns a wheel of trigrams behind the caster and fans talismans out round it. In Cast the arcs,
 * wheel and talismans share one centre, and the wheel turns against the arcs. Hit spins the wheel
 * the other way and claps a talisman on the target. Mark circles talismans over a ring, and Bullet
 * sends one ahead of a trail.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>The wheel of the eight trigrams, and talismans.</summary>
sealed class SchemeEmblem() : Emblem('謀', 0xf2dcff, 0x8452c0)
{
    protected override Vector2 SignPlace => new(0, -5);

    protected override void Cast(ShowBrush brush, float second)
    {
        const float middle = -1.6f;
        // The added 0.05 s brings the wheel in at 0.25 s, a little before the rest breaks out.
        float size = Risen(second + 0.05f), turned = 150 * Out(Since(second)) + 20 * second;
        // Two arcs of 170 degrees lie opposite each other and leave gaps of 10.
        for (int i = 0; i < 2; i++)
            brush.Arc(Motifs.Stroke, 0, middle, 2.75f * size, 180 * i - turned, 180 * i - turned - 170, 0.75f, Deep);
        brush.Stamp(Motifs.Trigrams, 0, middle, 5.1f * size, turned);
        for (int i = 0; i < 6; i++)
        {
            // Pairs hang 48, 78 and 108 degrees to either side of upright, swaying by 5.
            float degrees = (i % 2 * 2 - 1) * (48 + 30 * (i / 2)) + 5 * Swing(second + 0.3f * i);
            // Way counts from the right, so 90 is taken off to count from the top. The talismans
            // fly out 3.4 and then drift 0.5 further.
            var at = ShowBrush.Way(degrees - 90) * (3.4f * Risen(second, 3 + i) + 0.5f * Since(second));
            brush.Stamp(Motifs.Talisman, at.X, middle + at.Y, 1.35f * Risen(second, 3 + i), degrees);
        }
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 1.6f * part, 1.6f);
        brush.Dry = Part(part, 0.5f, 1);
        brush.Stamp(Motifs.Trigrams, 0, Chest - 0.1f, 3.3f - 0.6f * Out(part), -120 * Out(part), SKColors.White.At(0.2 + 5 * part));
        // Shrinks from 1.7 to 1 in the first 0.3, as if it were slapped on.
        brush.Stamp(Motifs.Talisman, 0.1f, Chest, 1.7f - 0.7f * Out(Part(part, 0, 0.3f)), 10);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        brush.Arc(Motifs.Stroke, 0, 0.05f, 0.68f, 360 * turn - 320, 360 * turn, 0.26f, Deep, 0.32f);
        Orbit(brush, Motifs.Talisman, turn, 3, 0.68f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.5f, 0.55f);
        Wake(brush, Motifs.Twinkle, turn, 0.36f, Light);
        brush.Stamp(Motifs.Talisman, -0.45f, 0, 1.1f, 90 + 10 * Swing(2 * turn));
    }
}
