using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Art.Shows.ShowBrush;

namespace Qingshi.Art.Shows;

/// <summary>
/// Movements that many shows share. Each gets the part of its own time that has passed and leaves the brush as wet as it was.
/// </summary>
static class Flourishes
{
    extension(ShowBrush brush)
    {
        /// <summary>A stroke round somebody's feet. It is open at the back, where it would cross him.</summary>
        /// <param name="way">1 is clockwise, −1 the other way round.</param>
        public void GroundRing(float radius, float width, SKColor colour, int way = 1)
        {
            float half = way * (180 - float.RadiansToDegrees(MathF.Asin(Math.Min(1, 0.55f / radius))));
            brush.Arc(Motifs.Stroke, 0, 0, radius, 90 - half, 90 + half, width, colour, Ground);
        }

        /// <summary>A ring of ink and one of colour race outwards over the ground.</summary>
        public void Shock(float part, float reach, SKColor colour)
        {
            if (part is <= 0 or >= 1) return;
            float dry = brush.Dry, radius = reach * (0.3f + 0.7f * Out(part));
            brush.Dry = Part(part, 0.35f, 1);
            brush.GroundRing(radius, 0.24f * reach, Palette.Outline);
            brush.GroundRing(0.88f * radius, 0.17f * reach, colour, -1);
            brush.Dry = dry;
        }

        /// <summary>A splash of colour with a white spark in it, there from the first frame on.</summary>
        public void Impact(float x, float y, float part, float size, SKColor light, SKColor deep)
        {
            if (part is < 0 or >= 1) return;
            float dry = brush.Dry;
            brush.Dry = Part(part, 0.12f, 0.8f);
            brush.Stamp(Motifs.Splash, x, y, size * (0.85f + 0.5f * Out(part)), 0, deep, -1);
            brush.Dry = 0;
            float spark = 0.85f * size * (1 - Part(part, 0.1f, 0.55f));
            brush.Stamp(Motifs.Burst, x, y, spark, 25 * part, light);
            brush.Stamp(Motifs.Ray, x, y, 1.5f * spark, -28, tall: 0.7f);
            brush.Dry = dry;
        }

        /// <summary>Sharp lines shoot away from a point.</summary>
        public void Rays(float x, float y, float part, int count, float from, float to, SKColor colour,
            float fan = 360, float towards = -90)
        {
            if (part is <= 0 or >= 1) return;
            for (int i = 0; i < count; i++)
            {
                var way = Way(towards + fan * ((i + 0.5f + 0.35f * Either(i, 1)) / count - 0.5f));
                float end = float.Lerp(from, to, 0.6f + 0.4f * Chance(i, 2));
                Vector2 tip = new Vector2(x, y) + way * float.Lerp(from, end, Out(part)),
                    root = new Vector2(x, y) + way * float.Lerp(from, end, part * part);
                brush.Streak(Motifs.Ray, tip, root, 0.09f * (to - from) * (1 - 0.7f * part), i % 3 == 1 ? Palette.Outline : colour);
            }
        }

        /// <summary>Small things are thrown up and fall. Drops point where they fly, all others tumble.</summary>
        public void Scatter(Motif motif, float x, float y, float part, int count, float reach, float size,
            SKColor? colour = null, float weight = 0.7f)
        {
            if (part is <= 0 or >= 1) return;
            for (int i = 0; i < count; i++)
            {
                var way = Way(-170 + 160 * (i + Chance(i, 3)) / count) * reach * (0.55f + 0.45f * Chance(i, 4));
                var at = way * (0.25f + 0.75f * Out(part)) + new Vector2(x, y + weight * reach * part * part);
                float degrees = motif == Motifs.Drop
                    ? float.RadiansToDegrees(MathF.Atan2(way.Y * (1 - part) + 1.5f * weight * reach * part, way.X * (1.2f - part)))
                    : 70 * i + 330 * part * Either(i, 5);
                brush.Stamp(motif, at.X, at.Y, size * (0.6f + 0.6f * Chance(i, 6)) * (1 - part * part * part), degrees, colour);
            }
        }

        /// <summary>Small things float up on both sides of somebody, again and again.</summary>
        public void Drift(Motif motif, float turns, int count, float width, float height, float size, SKColor? colour = null)
        {
            for (int i = 0; i < count; i++)
            {
                float own = (turns + (float)i / count) % 1, x = (i % 2 * 2 - 1) * width * (0.4f + 0.6f * Chance(i, 7));
                brush.Stamp(motif, x + 0.08f * width * Swing(own + 0.3f * i), -height * own,
                    size * (0.6f + 0.5f * Chance(i, 8)) * Swell(own),
                    15 * Swing(own + 0.4f * i), colour);
            }
        }

        /// <summary>Clouds roll away to both sides.</summary>
        public void Billow(float x, float y, float part, float reach, float size, SKColor colour, int pairs = 2)
        {
            if (part is <= 0 or >= 1) return;
            float dry = brush.Dry;
            brush.Dry = Part(part, 0.5f, 1);
            for (int i = 0; i < 2 * pairs; i++)
            {
                float side = i % 2 * 2 - 1, near = (float)(i / 2) / pairs;
                brush.Stamp(Motifs.Cloud, x + side * reach * (1 - 0.65f * near) * (0.45f + 0.55f * Out(part)),
                    y + reach * 0.42f * near - 0.25f * size * part,
                    size * (1 - 0.25f * near) * (0.3f + 0.7f * Out(part)) * (1 + 0.12f * Either(i, 9)), 0, colour, side);
            }
            brush.Dry = dry;
        }

        /// <summary>The way of a blade: ink, colour, and a white edge.</summary>
        public void Crescent(float x, float y, float part, float radius, float from, float to, SKColor colour,
            float flat = 1, float tilt = 0)
        {
            if (part is <= 0 or >= 1) return;
            float dry = brush.Dry, swung = Out(Part(part, 0, 0.25f)), width = 0.38f * radius * swung * (1 - 0.3f * part);
            float head = float.Lerp(from, to, 0.92f * swung + 0.08f * part), tail = float.Lerp(from, to, 0.25f * part * part);
            brush.Dry = Part(part, 0.55f, 1);
            brush.Arc(Motifs.Stroke, x, y, radius - 0.55f * width, tail, float.Lerp(tail, head, 0.84f),
                1.1f * width, Palette.Outline, flat, tilt);
            brush.Arc(Motifs.Stroke, x, y, radius - 0.38f * width, tail, float.Lerp(tail, head, 0.9f), 0.8f * width, colour, flat, tilt);
            brush.Arc(Motifs.Sliver, x, y, radius, tail, head, 0.62f * width, SKColors.White, flat, tilt);
            brush.Dry = dry;
        }

        /// <summary>A character is slammed onto a blot.</summary>
        public void Sign(char sign, float x, float y, float part, float size, SKColor light, SKColor deep)
        {
            if (part <= 0) return;
            float blot = size * 1.75f * Pop(part);
            brush.Stamp(Motifs.Splash, x, y, blot, 0, Palette.Outline, brush.Facing);
            brush.Arc(Motifs.Stroke, x, y, 0.36f * blot, 470 - 345 * Out(part), 470, 0.12f * blot, deep);
            brush.Stamp(Motifs.Signs[sign], x, y, size * (2 - Out(part)), 0, light.At(4 * part), brush.Facing);
        }
    }
}
