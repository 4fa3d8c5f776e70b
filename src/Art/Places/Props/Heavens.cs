/*
 * Paints skies, moons, mountains, clouds, sparks, smoke and fog straight onto a canvas, where y
 * grows downwards. What is drawn later lies on top, so callers go from back to front, with Sky
 * first. Moon builds on Orb, while Range and Fog pass their figures to PaintedRange and Mist.
 * Range, Billows and Motes each start a Random from their seed, so the number and order of draws
 * decide the picture: one draw more or less shifts what follows it.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Places;

/// <summary>What skies and veils are painted with, in pixels of the picture.</summary>
static class Heavens
{
    extension(SKCanvas canvas)
    {
        /// <summary>Colours at even steps from the top down to a line.</summary>
        public void Sky(double end, params uint[] colours)
        {
            // Three colours land at 0, 0.5 and 1. At least two are needed, since a single one
            // would make the step 0 / 0.
            using var run =
                Wash.Run(default, Wash.Spot(0, end), [.. colours.Select((colour, i) => (i / (colours.Length - 1.0), Rgb(colour)))]);
            // Fills the whole canvas, not just the part above the line, and would hide anything
            // opaque drawn before it.
            canvas.DrawPaint(run);
        }

        /// <summary>The sun or the moon in its halo.</summary>
        public void Orb(double x, double y, double radius, SKColor disc, SKColor halo)
        {
            // The halo goes first so that the disc covers its bright middle and keeps a crisp rim.
            canvas.Cloud(x, y, 4.2 * radius, 3.6 * radius, (0.2, halo.At(0.6)), (0.45, halo.At(0.2)), (1, halo.At(0)));
            using var run = Wash.Run(Wash.Spot(x, y - radius), Wash.Spot(x, y + radius), (0, disc), (1, disc.Mix(halo, 0.45f)));
            canvas.DrawCircle(Wash.Spot(x, y), (float)radius, run);
        }

        public void Moon(double x, double y, double radius)
        {
            canvas.Orb(x, y, radius, Rgb(0xfff6dc), Rgb(0xb4c8e0));
            // The dark patches are given in shares of the radius. Offset plus size stays under 1
            // for all five, 0.85 at most, which keeps them off the rim at any scale.
            var sea = Rgb(0x9aa8bc);
            foreach (var (aside, down, size) in ((double, double, double)[])[(-0.35, -0.25, 0.42),
                (0.15, -0.45, 0.3), (-0.45, 0.25, 0.3), (0.4, 0.05, 0.28),
                (0.1, 0.45, 0.2)])
                canvas.Cloud(x + aside * radius, y + down * radius, size * radius, 0.85 * size * radius,
                    (0.3, sea.At(0.24)), (1, sea.At(0)));
        }

        /// <summary>A range of ink mountains whose peaks the seed chooses.</summary>
        public void Range(double foot, double height, SKColor crest, SKColor slope, int seed, int peaks = 9)
        {
            var random = new Random(seed);
            // Each peak stays in its own slot, so they run from left to right without bunching: of
            // nine, number 4 falls between 0.44 and 0.56. The draws go in the order place, height,
            // width.
            Summit[] summits = [.. Enumerable.Range(0, peaks).Select(i =>
                new Summit((i + random.NextDouble()) / peaks, 0.35 + 0.65 * random.NextDouble(),
                    (0.4 + 0.35 * random.NextDouble()) / peaks))];
            new PaintedRange(foot, height, crest, slope, (uint)seed, summits) { Strokes = 0.9, Roughness = 1.5,
                Fade = 1.3 }.Paint(canvas, Lens.Across);
        }

        /// <summary>A bank of round clouds, bright at their upper edges and melting away below.</summary>
        public void Billows(double left, double right, double y, double size, SKColor edge, SKColor body, int seed)
        {
            var random = new Random(seed);
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, (float)size / 22);
            // Steps are 0.5 to 1.2 times the size, less than most clouds are wide, so neighbours
            // overlap. The size must be above zero or x would never advance.
            for (double x = left; x < right; x += size * (0.5 + 0.7 * random.NextDouble()))
            {
                // Clouds taper towards both ends of the bank: 0.3 of full swell at the very end,
                // full from 2.1 sizes inwards.
                double swell = Math.Min(1, 0.3 + Math.Min(x - left, right - x) / (3 * size)),
                    radius = size * swell * (0.55 + 0.6 * random.NextDouble());
                // Dividing x by three sizes makes the noise change slowly, so neighbouring tops
                // rise and sink together.
                double top = y - swell * size * (0.4 + 1.3 * Noise.Smooth((float)(x / size / 3), 0, (uint)seed));
                // The wash is 1.5 radii long, exactly the height of the oval below, so the colour
                // is gone where the oval ends and no lower edge shows.
                using var run = Wash.Run(Wash.Spot(x, top), Wash.Spot(x, top + 1.5 * radius), (0, edge),
                    (0.22, edge.Mix(body, 0.6f).At(0.85)),
                    (0.5, body.At(0.6)), (1, body.At(0)));
                (run.IsDither, run.MaskFilter) = (false, soft);
                canvas.DrawOval((float)x, (float)(top + 0.75 * radius), (float)(1.7 * radius), (float)(0.75 * radius), run);
            }
        }

        /// <summary>A long thin cloud of a few strokes.</summary>
        public void Streak(double x, double y, double length, SKColor colour)
        {
            foreach (var (aside, down, part) in ((double, double, double)[])[(0, 0, 1), (0.2, 0.035, 0.7), (-0.12, -0.03, 0.45)])
            {
                double middle = x + aside * length, level = y + down * length, half = part * length / 2;
                // Width is zero at both ends. The root keeps short strokes relatively thick: at
                // length 200 the full stroke is 9 wide and the 0.45 one still 6.
                canvas.Stroke(colour, (0, 0.045 * length * Math.Sqrt(part), 0), (middle - half, level + 3),
                    (middle, level), (middle + half, level + 2));
            }
        }

        /// <summary>Stars, sparks, fireflies or dust: points of light, thickest in the middle of an oval.</summary>
        public void Motes(double x, double y, double width, double height, int count, double size, SKColor colour, int seed = 1)
        {
            var random = new Random(seed);
            for (int i = 0; i < count; i++)
            {
                // The difference of two draws lies between -1 and 1 and is most often near 0,
                // which crowds the points towards the middle.
                double across = x + width * (random.NextDouble() - random.NextDouble()),
                    down = y + height * (random.NextDouble() - random.NextDouble());
                // The fourth power keeps most points small: half of them stay under 0.42 of the
                // size, while a few reach 1.35.
                double radius = size * (0.35 + Math.Pow(random.NextDouble(), 4));
                canvas.Cloud(across, down, 4 * radius, 4 * radius, (0.12, colour.Lighter(0.5f).At(0.5 + 0.5 * random.NextDouble())),
                    (0.3, colour.At(0.25)),
                    (1, colour.At(0)));
            }
        }

        /// <summary>Smoke or steam that rises from a point, winds and widens.</summary>
        public void Smoke(double x, double y, double height, double width, SKColor colour, double drift = 0)
        {
            for (double up = 0; up < 1; up += 0.02)
            {
                double radius = width * (0.14 + up);
                var puff = colour.At(colour.Alpha / 255.0 * (1 - up));
                // Sway grows with height from nothing, so the column starts exactly at its source.
                // Adding x to the phase keeps two columns side by side from winding in step.
                canvas.Cloud(x + drift * up * up + 0.8 * width * up * Math.Sin(9 * up + x), y - height * up,
                    radius, radius + 0.03 * height, (0.2, puff),
                    (1, puff.At(0)));
            }
        }

        /// <summary>A soft band of mist across the picture.</summary>
        public void Fog(double y, double height, SKColor colour, int seed = 1) =>
            new Mist(y, height, colour, seed, 16).Paint(canvas, Lens.Across);
    }
}
