/*
 * Makes curtains, flags, awnings and other cloth, mostly by handing Cloth a function that turns
 * two shares, across and down, into a point. Sines in these functions give folds and sway. In
 * Streamer and Flag, one local function shapes both the cloth and its fringe, so the two can't
 * come apart. Each of these takes one number from the set as the phase of its wind, which must
 * stay the same for all its parts.
 */
using Qingshi.Art.Models;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>Things of cloth. Those that hang have their upper edge at the origin.</summary>
static class Drapery
{
    extension(Set set)
    {
        /// <summary>A curtain that is gathered at x 0 and reaches over to one side.</summary>
        /// <param name="width">Below 0 it reaches to the left.</param>
        public void Curtain(Matrix4x4 place, double width, double height, SKColor colour)
        {
            const double tie = 0.62;
            // A curtain to the left is the mirror image of one to the right, so the formulas below
            // need only a positive width. It must not be 0, or the scale flattens everything.
            place = Matrix4x4.CreateScale(Math.Sign(width), 1, 1) * place;
            width = Math.Abs(width);
            set.Add(place, Fabric(colour), Cloth(36, 14, (across, down) =>
            {
                // From the full width at the top the cloth narrows to 0.16 of it at the tie, then
                // opens to 0.32 at the foot; both formulas give 0.16 at the tie, so there is no
                // break. The cosine is not negative above the tie, as the power of 0.8 demands.
                double spread = down < tie ? Mix(0.16, 1, Math.Pow(Math.Cos(down / tie * Math.PI / 2), 0.8))
                    : Mix(0.16, 0.32, Math.Sqrt((down - tie) / (1 - tie)));
                return Point(across * width * spread, -down * height, 0.13 * Math.Sin(across * 32 + down * 2) * (0.5 + 0.5 * spread));
            }));
            // Set at 0.08 of the width, the middle of the gathered cloth, and a little wider than
            // it.
            set.Add(place, Gold, Make.Ball(0.08 * width, -tie * height, 0, 0.1 * width, 0.08, 0.2),
                Make.Lathe([(0.09, -0.75), (0.06, -0.4), (0.015, -0.3), (0.015, 0)], 6).At(0.12 * width, -tie * height, 0.2));
        }

        /// <summary>A row of swags with a ribbon between each two.</summary>
        public void Swags(Matrix4x4 place, double width, int count, SKColor colour, double drop = 0.9)
        {
            double each = width / count;
            // Runs once more than there are swags, since a ribbon hangs at both ends: 3 swags have
            // 4 ribbons.
            for (int i = 0; i <= count; i++)
            {
                double left = i * each - width / 2;
                set.Add(place, Fabric(Ochre),
                    Make.Lathe([(0.07, -1), (0.055, -0.78), (0.02, -0.7), (0.06, -0.63), (0.012, -0.56), (0.012, 0)],
                    6).By(At(left, 0, 0.22, size: drop)));
                // The cloth hangs 0.4 of the drop at the ribbons and all of it in the middle: with
                // 0.9, that is 0.36 and 0.9. The sines bring the folds to nothing at both ends,
                // where neighbours meet.
                if (i < count) set.Add(place, Fabric(colour), Cloth(10, 14, (across, down) =>
                    Point(left + across * each, -down * drop * (0.4 + 0.6 * Math.Sin(across * Math.PI)),
                        (0.12 * down + 0.05 * Math.Sin(down * 19)) * Math.Sin(across * Math.PI))));
            }
        }

        /// <summary>A strip with words on it that hangs from a bar and ends in a swallow's tail.</summary>
        public void Streamer(Matrix4x4 place, string words, double width, double height, SKColor colour, SKColor? ink = null)
        {
            double wind = set.Any(0, 6);
            set.Add(place, DarkWood, Make.Rod(Point(-0.6 * width, 0, 0), Point(0.6 * width, 0, 0), 0.04));
            set.Add(new(Picture: Motifs.Words(words, width, height, ink ?? Palette.Cream)), place, Fabric(colour), Cloth(4, 10, Hanging));
            // Four points grow from the lower edge, a quarter of the width long. Their upper
            // corners come from Hanging at 1, so they sway with the cloth. Dividing by 4.0 keeps
            // the fractions.
            set.Add(place, Fabric(Ochre), Many(4, i =>
                new Shape().Sheet(Hanging(i / 4.0, 1), Hanging((i + 0.5) / 4, 1) - Point(0, 0.25 * width, 0), Hanging((i + 1) / 4.0, 1))));

            // Sway is multiplied by down, so the upper edge stays straight on its rod and the foot
            // moves most.
            Vector3 Hanging(double across, double down) =>
                Point((across - 0.5) * width + 0.07 * down * Math.Sin(3 * down + wind), -down * height,
                    0.14 * down * Math.Sin(5 * down + 2 * across + wind));
        }

        /// <summary>A flag with flames at its edges, flying to the right from a pole that stands at the origin.</summary>
        public void Flag(Matrix4x4 place, string sign, SKColor colour, double pole = 6)
        {
            const double width = 1.7, height = 1.9;
            double wind = set.Any(0, 6);
            set.Add(place, DarkWood, Pole(0, 0, 0, pole, 0.055));
            set.Add(place, Gold, Make.Lathe([(0.03, 0), (0.1, 0.12), (0, 0.55)], 5).At(0, pole, 0));
            set.Add(place, Fabric(Crimson), Make.Lathe([(0.16, -0.35), (0.13, -0.1), (0.04, 0.02)], 7).At(0, pole, 0));
            set.Add(new(Picture: Motifs.Words(sign, width, height, Palette.Cream)), place,
                Fabric(colour) with { Gloss = -0.7 }, Cloth(12, 6, Flying));
            // Seven flames stand on the outer edge and seven on the lower one. Their tips ask
            // Flying for shares above 1, which carries the cloth's own curve on beyond its edge.
            set.Add(place, Fabric(Ochre) with { Gloss = -0.7 }, Many(7, i => new Shape()
                .Sheet(Flying(1, i / 7.0), Flying(1, (i + 1) / 7.0), Flying(1.2, (i + 0.8) / 7))
                .Sheet(Flying(i / 7.0, 1), Flying((i + 0.9) / 7, 1.16), Flying((i + 1) / 7.0, 1))));

            // Waves and sagging grow with across, so the edge at the pole keeps still, while the
            // outer one hangs about 0.22 lower.
            Vector3 Flying(double across, double down) => Point(
                0.05 + across * width, pole - 0.4 - down * height - 0.22 * across * across + 0.07 * across * Math.Sin(7 * across + wind),
                    0.2 * across * Math.Sin(7 * across + 2 * down + wind));
        }

        // The sheet is made upright round the origin and then laid flat; 0.025 lifts it clear of a
        // floor at height 0.
        public void Rug(Matrix4x4 place, double width, double depth, SKColor colour) =>
            set.Add(new(Picture: Motifs.Rug(Palette.Gold)), place, new(colour), Sheet(0, -depth / 2, 0.025, width, depth).Turned(-90));

        /// <summary>A sloping roof of striped cloth with a scalloped edge; the origin is the middle of that edge.</summary>
        public void Awning(Matrix4x4 place, double width, double depth, SKColor colour, SKColor? between = null)
        {
            // The lowest bit makes the number odd, so both outer stripes have the main colour: a
            // width of 3 gives 7 stripes instead of 6. It also ensures at least one.
            int stripes = (int)(width / 0.5) | 1;
            for (int i = 0; i < stripes; i++)
            {
                double left = width * ((double)i / stripes - 0.5), stripe = width / stripes;
                // The first cloth falls from 0.42 of the depth at the back to the front edge. The
                // second hangs from that edge, 0.22 long at the sides of a stripe and 0.35 in its
                // middle, which makes the scallops.
                set.Add(place, Fabric(i % 2 == 0 ? colour : between ?? Palette.Paper) with { Gloss = -0.5, Outline = 0.6 },
                    Cloth(2, 4, (across, down) =>
                        Point(left + across * stripe, 0.42 * depth * Math.Pow(1 - down, 1.5), (down - 1) * depth)),
                    Cloth(4, 2, (across, down) => Point(left + across * stripe, -down * (0.22 + 0.13 * Math.Sin(across * Math.PI)), 0.01)));
            }
        }
    }
}
