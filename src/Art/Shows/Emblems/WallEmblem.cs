/*
 * Paints a defence: shields drop in pairs before a dome that closes from both sides, and smaller
 * shields serve the hit, the mark and the bullet. Cast and Hit share Dome and call it before their
 * shields, so that these stand in front. Every picture follows from the time passed in alone.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>Shields slam down and close under a golden dome.</summary>
sealed class WallEmblem() : Emblem('守', 0xffeaa8, 0x4a7cac)
{
    protected override void Cast(ShowBrush brush, float second)
    {
        Dome(brush, Out(Part(second, Breaks + 0.1f, Lands + 0.1f)), 3.5f);
        for (int i = 0; i < 6; i++)
        {
            // Each shield falls for 0.14 and starts 0.035 after the one before. The square makes
            // it speed up: at half its time it still hangs 1.875 of its 2.5 above its place.
            float side = i % 2 * 2 - 1, fallen = Part(second, Breaks - 0.1f + 0.035f * i, Breaks + 0.035f * i + 0.04f);
            var (x, y, size) = (i / 2) switch { 0 => (1.5f, -0.75f, 3.1f), 1 => (2.55f, 0, 2.7f), _ => (1.45f, 0.85f, 2.2f) };
            brush.Stamp(Motifs.Shield, side * x, y - 2.5f * (1 - fallen * fallen), size, 0,
                SKColors.White.At(3 * fallen), i / 2 == 1 ? 0.8f : 1);
        }
        brush.Billow(0, 0.6f, Part(second, Breaks + 0.15f, Over), 3.3f, 1.5f, Dust, 1);
        brush.Drift(Motifs.Twinkle, 0.8f * second, 6, 3, 4.5f, 0.7f * Risen(second, 10), Light);
    }

    protected override void Hit(ShowBrush brush, float part)
    {
        Impact(brush, 1.8f * part, 1.6f);
        brush.Dry = Part(part, 0.5f, 1);
        Dome(brush, Out(Part(part, 0, 0.4f)), 1.6f);
        brush.Stamp(Motifs.Shield, 0.75f, 0, 1.8f * Pop(Part(part, 0, 0.25f)), wide: 0.85f);
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        brush.GroundRing(0.75f, 0.16f, Palette.BrightGold.At(0.8));
        Orbit(brush, Motifs.Shield, turn, 3, 0.7f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 2.3f, 0.7f);
        brush.Stamp(Motifs.Shield, -0.25f, 0.6f, 1.25f, 6 * Swing(turn), wide: 0.8f);
    }

    protected override void Swipe(ShowBrush brush, float part)
    {
        if (part <= 0) return;
        brush.Dry = Part(part, 0.35f, 1);
        // The arcs start almost together and spread as they advance, since the first moves by 1.1,
        // the next by 0.75 and the last by 0.4. Their right edges lie 0.1 apart at first and 0.45
        // apart once Out reaches 1.
        for (int i = 0; i < 3; i++)
            brush.Arc(i == 0 ? Motifs.Sliver : Motifs.Stroke, -2.4f + (1.1f - 0.35f * i) * Out(part), Chest,
                1.2f - 0.1f * i, -55, 55, 0.34f,
                i == 0 ? Light : i == 1 ? Deep : Ink);
    }

    void Dome(ShowBrush brush, float closed, float radius)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            // The halves rise from 35 and −215 degrees. Fully closed they end at −97 and −83, each
            // 7 past the top at −90, so no gap shows there.
            float from = -90 + 125 * side, to = from - 132 * side * closed;
            brush.Arc(Motifs.Stroke, 0, Chest, 0.86f * radius, from, to, 0.3f * radius, Light.At(0.45));
            brush.Arc(Motifs.Stroke, 0, Chest, 1.05f * radius, from, to, 0.16f * radius, Deep);
            brush.Arc(Motifs.Sliver, 0, Chest, radius, from, to, 0.05f * radius + 0.1f, Palette.BrightGold);
        }
    }
}
