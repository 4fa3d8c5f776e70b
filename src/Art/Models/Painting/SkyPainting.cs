/*
 * Draws single pieces of a backdrop onto an SKCanvas, in units where the picture is 1920 wide and
 * y grows downwards. The methods keep no state and paint over what is already there, so the caller
 * sets the depth by calling from far to near, with Sky first because it fills the whole canvas.
 * Soft and simple shapes go through the canvas methods of Wash, mountains and haze through
 * PaintedRange and Mist. Chance comes from seeded Random objects, so equal arguments give equal
 * draws.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>What the scrolls of battlegrounds are painted with, in pixels of a picture 1920 wide.</summary>
static class SkyPainting
{
    extension(SKCanvas canvas)
    {
        public void Sky(uint top, uint middle, uint horizon)
        {
            // The run ends 330 down; Wash.Run clamps, so everything below keeps the horizon
            // colour.
            using var paint = Wash.Run(default, new(0, 330), (0, Rgb(top)), (0.55, Rgb(middle)), (1, Rgb(horizon)));
            canvas.DrawPaint(paint);
        }

        /// <summary>The sun or the moon.</summary>
        public void Orb(double x, double y, double radius, uint colour, uint glow)
        {
            // Cloud takes half axes, so the glow reaches six radii sideways and five up and down.
            // Painted after the disc it would veil it.
            canvas.Cloud(x, y, 6 * radius, 5 * radius, (0, Rgb(glow).At(0.6)), (0.4, Rgb(glow).At(0.2)), (1, Rgb(glow).At(0)));
            canvas.Oval(x, y, radius, radius, Rgb(colour));
        }

        /// <summary>Mountains with peaks by chance.</summary>
        /// <param name="broad">Of a peak, in parts of the picture.</param>
        public void Range(double foot, double height, SKColor crest, SKColor slope, int seed, int peaks = 9,
            double broad = 0.055, double blur = 0.7)
        {
            var random = new Random(seed);
            // A summit strays at most 0.35 of a step from its even place, so the order holds: with
            // 9 peaks the first lies between -0.044 and 0.044 of the width. The step is 1 / (peaks
            // - 1), so peaks must be at least 2.
            Summit[] summits = [.. Enumerable.Range(0, peaks).Select(i =>
                new Summit((i + 0.7 * random.NextDouble() - 0.35) / (peaks - 1), 0.4 + 0.55 * random.NextDouble(),
                    broad * (0.7 + 0.6 * random.NextDouble())))];
            new PaintedRange(foot, height, crest, slope, (uint)seed, summits) { Blur = blur,
                Strokes = blur > 1 ? 0.5 : 1.2 }.Paint(canvas, 1920);
        }

        public void Haze(double y, double height, SKColor colour, int wisps = 16) =>
            new Mist(y, height, colour, (int)y, wisps).Paint(canvas, 1920);

        /// <summary>Water from a far shore down.</summary>
        public void Water(double shore, uint far, uint near, SKColor glitter)
        {
            // The first 8% fades in, which softens the shoreline: for a shore at 300 the run goes
            // from 294 to 400 and is full at about 302. Below 400 the near colour goes on.
            using (var paint = Wash.Run(Wash.Spot(0, shore - 6), new(0, 400), (0, Rgb(far).At(0)), (0.08, Rgb(far)), (1, Rgb(near))))
                canvas.DrawRect(0, (float)shore - 6, 1920, 1080, paint);
            var random = new Random(7);
            for (int i = 0; i < 150; i++)
            {
                double x = 1920 * random.NextDouble() - 40, down = random.NextDouble(), y = Space.Mix(shore + 6, 400, down);
                // Glints grow with nearness: at the shore 30 long and 1 thick, at 400 up to 110
                // long and 2.5 thick, with pointed ends.
                canvas.Stroke(glitter, (0, 1 + 1.5 * down, 0), (x, y), (x + 30 + 80 * down * random.NextDouble(), y));
            }
        }

        /// <summary>A far ship with two ribbed sails; at size 1 it is 100 long.</summary>
        public void Ship(double x, double y, double size, SKColor hull, SKColor sail)
        {
            canvas.Save();
            canvas.Translate((float)x, (float)y);
            canvas.Scale((float)size);
            canvas.Oval(0, 4, 48, 5, hull.At(0.25));
            canvas.Path("M-18,-20 L-20,-72 L6,-84 Q18,-54 14,-20 Z M22,-18 L21,-52 L38,-60 Q47,-40 44,-18 Z", sail);
            canvas.Path(
                "M-8,-8 V-88 M29,-8 V-63 M-19,-33 L15,-36 M-19,-46 L14,-52 M-20,-59 L11,-68 M22,-30 L44,-32 M21,-41 L42,-46", hull, 1.4);
            // Painted last to cover the feet of the masts, which start at -8 while the deck lies
            // at -13.
            canvas.Path("M-52,-26 H-28 V-13 H34 L54,-20 L42,2 H-40 Z M-56,-26 L-40,-35 L-24,-26 Z", hull);
            canvas.Restore();
        }

        /// <summary>A column of smoke that leans to the right.</summary>
        public void Smoke(double x, double y, double height, SKColor colour)
        {
            for (int i = 0; i < 22; i++)
            {
                // From foot to top a puff grows from 0.04 to 0.24 of the height, drifts 0.45 of it
                // to the right and thins to 30% of the colour's own opacity.
                double up = i / 21.0, size = height * (0.04 + 0.2 * up);
                canvas.Cloud(x + height * (0.45 * up * up + 0.04 * Math.Sin(11 * up + x)), y - height * up, 1.2 * size, size,
                    (0, colour.At((1 - 0.7 * up) * colour.Alpha / 255)), (1, colour.At(0)));
            }
        }

        /// <summary>Stars, snowflakes, sparks.</summary>
        public void Specks(SKColor colour, int count, double radius, double bottom)
        {
            // The count is also the seed, so another count moves all specks instead of adding
            // some.
            var random = new Random(count);
            for (int i = 0; i < count; i++)
            {
                // The cube keeps most specks small: a draw of 0.5 gives 0.43 of the radius, only a
                // draw near 1 the whole.
                double size = radius * (0.35 + 0.65 * Math.Pow(random.NextDouble(), 3));
                canvas.Oval(1920 * random.NextDouble(), bottom * random.NextDouble(), size, size,
                    colour.At(0.4 + 0.6 * random.NextDouble()));
            }
        }

        public void Geese(double x, double y)
        {
            for (int i = -3; i <= 3; i++)
                canvas.Path($"M{x + 24 * i},{y + 9 * Math.Abs(i) - 2 * i} q5,-1 8,3 q3,-4 8,-2", Rgb(0x3a2a24).At(0.7), 1.8);
        }
    }
}
