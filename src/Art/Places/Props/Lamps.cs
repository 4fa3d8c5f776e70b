/*
 * Makes lanterns, flames, a brazier and lamp stands, pairing glowing shapes with entries in
 * set.Lamps that light their surroundings. Shapes go through place, but a lamp takes its position
 * and reach in the set's own space, so these are worked out by hand. Several methods read the
 * scale from place.M22, which holds it only while place scales evenly and turns about the upright
 * axis, as Stock.At does. Brazier and LampTree call Flame for their fire and add one lamp for the
 * whole.
 */
using Qingshi.Art.Models;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>Things that burn, and the light that they give.</summary>
static class Lamps
{
    extension(Set set)
    {
        /// <summary>A ribbed paper lantern round the origin.</summary>
        /// <param name="cord">Length of what it hangs from.</param>
        /// <param name="light">0 for the small and far ones: each lamp costs time.</param>
        public void Lantern(Matrix4x4 place, double cord = 0.5, double light = 1, SKColor? paper = null)
        {
            double size = place.M22;
            set.Add(new(Glow: 1.9f), place, new(paper ?? Rgb(0xe04428)) { Shade = -0.1, Pattern = Pattern.Folds, Crease = 80 },
                Make.Lathe([(0.17, -0.36), (0.33, -0.27), (0.42, -0.1), (0.42, 0.1), (0.33, 0.27), (0.17, 0.36)],
                    13, tilesAround: 2, tilesUp: 0.3));
            set.Add(place, DarkWood, Pole(0, 0.34, 0, 0.09, 0.19), Pole(0, -0.43, 0, 0.09, 0.19));
            // Place will scale the cord again, so its length is divided by the size first: 0.12 at
            // size 0.6 becomes 0.2 here and 0.12 once placed.
            set.Add(place, DarkWood with { Outline = 0 }, Pole(0, 0.4, 0, cord / size, 0.016));
            set.Add(new(Glow: 0.9f), place, new(Ochre) { Outline = 0.7 }, Make.Lathe([(0.06, -0.85), (0.045, -0.58), (0.01, -0.42)], 5));
            // Without light the paper still glows, but no lamp is added.
            if (light > 0) set.Lamps.Add(new(place.Translation, Firelight, light, 5.5 * size) { Halo = 0.5 * size });
        }

        /// <summary>A cord full of small lanterns.</summary>
        public void Lanterns(Vector3 from, Vector3 to, int count, double sag, double size = 0.6)
        {
            set.Add(DarkWood with { Outline = 0 }, Cord(from, to, sag));
            // Each lantern hangs 0.6 sizes below the cord, just what its own cord, from 0.4 to 0.6
            // in local units, needs to reach up to it. Only the odd ones, in orange, carry a lamp,
            // which halves the cost.
            for (int i = 0; i < count; i++)
                set.Lantern(Scale(size) * Move(Slack(from, to, sag, (i + 0.5) / count) - Point(0, 0.6 * size, 0)), 0.2 * size, i % 2 * 0.9,
                    i % 2 == 0 ? null : Rgb(0xe07830));
        }

        /// <summary>Flat tongues of fire, one unit tall, each with a brighter one before it.</summary>
        public void Flame(Matrix4x4 place, int tongues = 7, SKColor? colour = null)
        {
            place = Scale(place.M22) * Move(place.Translation); // facing the viewer, however its bearer is turned
            var fire = new Paint(colour ?? Rgb(0xff5014)) { Shade = -0.5, Outline = 0 };
            for (int i = 0; i < tongues; i++)
            {
                // Tongues step outwards by turns: 0, -0.1, 0.1, -0.2 and so on, the outer ones
                // shorter. Height falls below zero at a distance of 0.6, so eleven tongues are the
                // limit.
                double x = (i + 1) / 2 * (i % 2 == 0 ? 0.1 : -0.1), tall = (1 - 1.7 * Math.Abs(x)) * set.Any(0.85, 1.15),
                    wind = set.Any(0, 6);
                // Small steps in depth keep overlapping tongues from lying in one plane.
                set.Add(new(Glow: 1.5f), Move(x, 0, 0.004 * i) * place, fire, Tongue(tall, 0.15, wind));
                // Sharing wind makes the bright tongue sway with the one behind it. For seven
                // tongues the 0.05 forward exceeds the largest step, 0.024, so the bright ones
                // stand before all the others.
                set.Add(new(Glow: 1.8f), Move(0.8 * x, 0, 0.05 + 0.004 * i) * place,
                    fire with { Colour = colour?.Lighter(0.2f) ?? Rgb(0xff8428) },
                    Tongue(0.62 * tall, 0.1, wind));
            }

            static Shape Tongue(double tall, double width, double wind) => new Shape().Net(13, 2, (row, side) =>
            {
                // Half the width starts at 0.62 of the given one, is fullest about a quarter of
                // the way up and closes to a point at the top.
                double up = row / 12.0, half = width * Math.Sin(Math.PI * Math.Pow(0.06 + 0.94 * up, 0.55));
                // Sway is multiplied by up, so the foot stays put while the tip moves.
                return new(Point(0.1 * tall * up * Math.Sin(7 * up + wind) + (2 * side - 1) * half, tall * up, 0));
            });
        }

        /// <summary>A bronze bowl of fire on three legs.</summary>
        public void Brazier(Matrix4x4 place, double light = 1.5, double height = 1.3)
        {
            set.Add(place, Bronze,
                Make.Lathe(
                    [(0.15, height - 0.36), (0.45, height - 0.25), (0.56, height - 0.04), (0.66, height), (0.5, height + 0.02)], 14));
            // Legs stand at 60, 180 and 300 degrees: one behind and two towards the front.
            set.Add(place, Iron, Many(3, i => Make.Sweep([(0, 0, 0.55, 0.07, 0.07), (0, 0.2 * height, 0.36, 0.05, 0.05),
                (0, 0.6 * height, 0.2, 0.05, 0.05),
                (0, height - 0.2, 0.4, 0.06, 0.06)], 5).Turned(0, 120 * i + 60)));
            set.Flame(Scale(1.1) * Move(0, height - 0.05, 0) * place);
            set.Lamps.Add(
                new(Vector3.Transform(Point(0, height + 0.5, 0), place), Firelight, light, 7 * place.M22) { Halo = 0.65 * place.M22 });
        }

        /// <summary>A bronze tree whose branches carry dishes of oil.</summary>
        public void LampTree(Matrix4x4 place, double light = 1.3)
        {
            set.Add(place, Bronze,
                Make.Lathe([(0.42, 0), (0.34, 0.1), (0.1, 0.26), (0.05, 0.5), (0.09, 0.6), (0.04, 0.7), (0.035, 2.5)], 9));
            for (int i = 0; i < 7; i++)
            {
                // Three pairs of dishes, at 0.72, 0.55 and 0.38 to the side and 1.35, 1.75 and
                // 2.15 up; the seventh sits on the stem's top at 2.5 and needs no branch.
                double aside = i == 6 ? 0 : (i % 2 * 2 - 1) * (0.72 - 0.17 * (i / 2)), y = i == 6 ? 2.5 : 1.35 + 0.4 * (i / 2);
                if (i < 6)
                    set.Add(place, Bronze,
                        Make.Sweep(
                            [(0, y - 0.22, 0, 0.025, 0.025), (0.6 * aside, y - 0.3, 0, 0.025, 0.025), (aside, y, 0, 0.025, 0.025)], 4));
                set.Add(place, Bronze, Make.Lathe([(0.03, 0), (0.13, 0.06)], 7).At(aside, y, 0));
                set.Flame(At(aside, y + 0.06, 0, size: 0.32) * place, 1, Rgb(0xff8830));
            }
            // One lamp in front of the stem stands for all seven flames. Its reach is fixed and
            // doesn't follow the scale of place.
            set.Lamps.Add(new(Vector3.Transform(Point(0, 2.1, 0.3), place), Rgb(0xffb468), light, 6.5) { Halo = 0.6 });
        }

        public void StoneLantern(Matrix4x4 place, double light = 1.1)
        {
            set.Add(place, Stone, Make.Lathe([(0.4, 0), (0.36, 0.14), (0.16, 0.24), (0.14, 0.85), (0.38, 1), (0.38, 1.08)], 5),
                Many(4, i => Block(0.19, 1.05, 0.19, 0.08, 0.45, 0.08, 0).Turned(0, 90 * i)));
            // The roof starts at 1.5, where the four posts end (1.05 + 0.45).
            set.Add(place, Stone with { Crease = 20 },
                Make.Lathe([(0.56, 1.5), (0.58, 1.56), (0.24, 1.7), (0.07, 1.9), (0.11, 1.98), (0, 2.12)], 5));
            // Fills the height between base and roof, so the glow shows between the posts.
            set.Add(new(Glow: 1.7f), place, new(Rgb(0xffb058)) { Outline = 0 }, Block(0, 1.05, 0, 0.34, 0.45, 0.34, 0));
            set.Lamps.Add(new(Vector3.Transform(Point(0, 1.3, 0), place), Firelight, light, 4.5 * place.M22) { Halo = 0.4 });
        }
    }
}
