/*
 * Paints the stages of the arrow skill from the time it is given, keeping nothing between frames.
 * Cast counts in seconds, with the release at Lands, Hit in its part from 0 to 1, and Mark and
 * Bullet in turns. Angles are in degrees and y grows downwards, so the negative Aim points up.
 */
using static Qingshi.Art.Shows.Beats;

namespace Qingshi.Art.Shows;

/// <summary>A great bow is drawn and looses a volley at the sky.</summary>
sealed class ArrowEmblem() : Emblem('箭', 0xfff2c8, 0xd89a28)
{
    const float Aim = -34;

    protected override Vector2 SignPlace => new(-2.1f, -4.3f);

    protected override void Cast(ShowBrush brush, float second)
    {
        float size = Pop(Part(second, 0.12f, 0.36f)), flown = Part(second, Lands, Over);
        // Until the release this is how far the string is drawn, from 0 to 1. Afterwards it swings
        // nine times round its rest and dies away.
        float drawn = second < Lands ? Out(Part(second, 0.25f, Lands)) : 0.15f * Swing(9 * flown) * (1 - flown);
        if (size <= 0) return;
        Vector2 ahead = ShowBrush.Way(Aim), middle = new(1.5f, -2.9f), nock = middle - ahead * 1.1f * drawn * size;
        for (int side = -1; side <= 1; side += 2)
        {
            var tip = middle + ShowBrush.Way(Aim + 90) * 2.25f * side * size;
            brush.Streak(Motifs.Solid, nock, tip, 0.1f, Ink);
            brush.Streak(Motifs.Solid, nock, tip, 0.045f, Light);
        }
        brush.Stamp(Motifs.Bow, middle.X, middle.Y, 5.4f * size, Aim + 90, tall: 0.8f + 0.2f * drawn);
        brush.Dry = Part(flown, 0.25f, 0.7f);
        for (int i = -2; i <= 2; i++)
        {
            float degrees = Aim + 12 * i, away = 3.5f * size + 7 * Out(flown) * (1 - 0.06f * Math.Abs(i));
            // Before the release the arrows follow the string, afterwards they start from the spot
            // where it was fully drawn. The two agree at Lands, so nothing jumps, and the
            // trembling string doesn't shake the flying arrows.
            Vector2 way = ShowBrush.Way(degrees), tip = (second < Lands ? nock : middle - ahead * 1.1f) + way * away;
            if (flown > 0) brush.Streak(Motifs.Stroke, tip - way * Math.Min(away - 0.6f, 6), tip - way, 0.4f, i % 2 == 0 ? Deep : Light);
            brush.Stamp(Motifs.Arrow, tip.X, tip.Y, 3.5f * size, degrees, tall: 0.75f);
        }
    }

    /// <summary>They come down from before him and stick.</summary>
    protected override void Hit(ShowBrush brush, float part)
    {
        brush.Dry = Part(part, 0.65f, 1);
        for (int i = 0; i < 4; i++)
        {
            // Arrow i lands at 0.09 * i + 0.04, having begun 0.14 earlier. The first begins at
            // −0.1 and is thus well on its way when the stage opens; the last waits until 0.17 and
            // is skipped before that.
            float degrees = 122 + 7 * Either(i, 1), falling = 1 - Part(part, 0.09f * i - 0.1f, 0.09f * i + 0.04f);
            if (falling >= 1) continue;
            Vector2 way = ShowBrush.Way(degrees), spot = i switch
                { 0 => new(0.15f, Chest), 1 => new(-0.85f, 0.1f), 2 => new(0.85f, 0.15f), _ => new(-0.1f, 0.45f) };
            var tip = spot - way * 3 * falling;
            brush.Streak(Motifs.Ray, tip - way * 3, tip, 0.3f * (1 - Part(part, 0.09f * i, 0.09f * i + 0.3f)), Light);
            brush.Stamp(Motifs.Arrow, tip.X, tip.Y, 1.7f, degrees, tall: 1.15f);
            brush.Impact(spot.X, spot.Y, 1.8f * (part - 0.09f * i), i == 0 ? 1.5f : 0.7f, Light, Deep);
        }
    }

    protected override void Mark(ShowBrush brush, float turn)
    {
        // Two whole swings a turn bring the arrows back to where they began, so the loop has no
        // seam.
        for (int i = -1; i <= 1; i++)
            brush.Stamp(Motifs.Arrow, 0.35f * i, 0.2f + 0.06f * Swing(2 * turn + 0.3f * i), 0.75f, 90 + 18 * i, tall: 1.4f);
    }

    protected override void Bullet(ShowBrush brush, float turn)
    {
        Trail(brush, turn, 3.2f, 0.24f);
        brush.Stamp(Motifs.Arrow, 0, 0, 1.5f, tall: 1.15f);
    }
}
