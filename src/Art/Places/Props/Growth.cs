/*
 * Builds plants, rocks and ground cover from generated shapes and adds them to a Set, which also
 * supplies the random numbers through Any. Tree and Plum hand Bough a callback: Bough draws one
 * limb, reports its tip, then calls itself with one fork less, while the callback hangs leaves or
 * blossom on the tips it wants. Pine lays out its own trunk and boughs but shares Foliage with
 * Tree. Matrices apply from left to right, so a local scale or move stands before place.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>Trees and rocks that bear a close look, which those of the city don't.</summary>
static class Growth
{
    static readonly Paint s_bark = new(Rgb(0x5a4238)) { Shade = 0.25, Pattern = Pattern.Hair, Crease = 70 };

    extension(Set set)
    {
        /// <summary>A crooked trunk that forks into clouds of leaves; about six units tall.</summary>
        public void Tree(Matrix4x4 place, SKColor leaves, double lean = 0) =>
            set.Bough(place, default, Point(lean, 1, 0), 2.3, 0.36, 2, (tip, forks) =>
        {
            // Bough reports 2 once for the trunk, which stays bare, then 1 three times and 0 nine
            // times: twelve clouds, the inner three darker.
            if (forks < 2) set.Foliage(Scale(set.Any(0.85, 1.2)) * Move(tip) * place, leaves.Darker(0.16f * forks), 0.55);
        });

        /// <summary>A plum tree: bare crooked twigs with blossom along them.</summary>
        public void Plum(Matrix4x4 place, SKColor blossom, double lean = 0, int forks = 4) =>
            set.Bough(place, default, Point(lean, 1, 0), 2, 0.24, forks, (tip, left) =>
        {
            // With four forks the trunk and its first three boughs stay bare, and the 9 + 27 + 81
            // tips beyond them get sixteen blossoms each, eight to a tone.
            if (left > 2) return;
            for (int tone = 0; tone < 2; tone++)
                set.Add(place, new(blossom.Lighter(0.45f * tone)) { Gloss = -1, Outline = 0 },
                    Many(8, _ => set.Leaf(set.Any(0.04, 0.085), 5, 1, 22).At(tip + set.Scatter(0.36))));
        });

        /// <summary>A leaning pine with flat clouds of needles.</summary>
        public void Pine(Matrix4x4 place, SKColor needles, double lean = 0.3)
        {
            Ring[] trunk = [(0, -0.3, 0, 0.36, 0.36), (1.6 * lean, 1.5, 0, 0.25, 0.25), (1.2 * lean, 3, 0, 0.2, 0.2),
                (3.4 * lean, 4.4, 0, 0.14, 0.14),
                (3 * lean, 5.6, 0, 0.06, 0.06)];
            set.Add(place, s_bark, Make.Sweep(trunk));
            for (int i = 0; i < 7; i++)
            {
                // Boughs 0 to 3 start between rings 2 and 3, boughs 4 to 6 between rings 3 and 4.
                // Dividing by 3.5 keeps the fourth start (3 / 3.5 = 0.86) short of the next ring,
                // where bough 4 begins. A ninth bough would index past the trunk's end.
                var from = Vector3.Lerp(trunk[2 + i / 4].Centre, trunk[3 + i / 4].Centre, i % 4 / 3.5f);
                // Even boughs go left and odd ones right, shrinking from 2.1 to 0.9 before the
                // lean is added. The last rises instead, from height 5.09 to 5.69, so that its
                // cloud covers the trunk's top at 5.6.
                var tip = from + (i == 6 ? Point(0, 0.6, 0) : Point((i % 2 * 2 - 1) * (2.1 - 0.24 * i) + lean, 0.1, set.Any(-0.6, 0.6)));
                set.Add(place, s_bark,
                    Make.Sweep([new(from, 0.09, 0.09), new((from + tip) / 2 - Point(0, 0.2, 0), 0.07, 0.07), new(tip, 0.04, 0.04)], 5));
                set.Foliage(Scale(1.25 - 0.05 * i) * Move(tip) * place, needles, 0.24, 0.3);
            }
        }

        public void Bamboo(Matrix4x4 place, double height, SKColor colour)
        {
            // The tilt stands before place, so the cane leans about its own foot, and stem and
            // leaves lean together.
            place = Turn(0, 0, set.Any(-5, 5)) * place;
            // The count is cut to whole joints: a height of 5 gives six, 4.8 tall. Both ends of a
            // joint are wider than its middle, which makes the knots.
            set.Add(place, new(colour) { Outline = 0.7 },
                Many((int)(height / 0.8), i => Make.Lathe([(0.07, 0), (0.055, 0.08), (0.055, 0.72), (0.07, 0.8)], 5).At(0, 0.8 * i, 0)));
            for (double y = 0.35 * height; y < height; y += 0.45)
            {
                var twig = Point(set.Any(-0.8, 0.8), y, set.Any(-0.4, 0.4));
                set.Add(place, set.Varied(new(colour), 0.25) with { Gloss = -1, Outline = 0 },
                    Many(5, i => set.Leaf(0.27, 4, 0.2).At(0, -0.27, 0).Turned(0, 0, 28 * i - 56 + 50 * twig.X).At(twig)));
            }
        }

        /// <summary>A rock of flat facets that fills about two units each way, its foot at the origin.</summary>
        public void Crag(Matrix4x4 place, Paint stone, double width = 1, double height = 1)
        {
            // Drawn once and kept, so that wave and shift return the same value whenever they are
            // asked about the same spot.
            uint seed = (uint)set.Any(0, 1e6);
            set.Add(Matrix4x4.CreateScale(Point(width, height, width)) * Turn(0, set.Any(0, 360)) * place,
                set.Varied(stone, 0.1) with { Crease = 12, Shade = 0.3 },
                Make.Lathe([(0.95, -0.2), (1.05, 0.45), (0.95, 1.1), (0.8, 1.7), (0.5, 1.95)], 6,
                    wave: (angle, up) =>
                        0.8 + 0.25 * Noise.Speck((int)(angle * 9), 0, seed) + 0.18 * Noise.Speck((int)(angle * 9), (int)(up * 20), seed),
                    shift: (angle, up) =>
                        Point(0, up is > 0.2 and < 0.99 ? 0.3 * Noise.Speck((int)(angle * 9), (int)(up * 20), seed + 1) - 0.15 : 0, 0)));
        }

        /// <summary>Bare ground or a lawn.</summary>
        public void Ground(SKColor colour, double back, double level = 0) =>
            set.Add(new(colour) { Outline = 0 }, Block(0, level - 1, (back + 7) / 2, 160, 1, 7 - back, 0));

        /// <summary>Fallen petals, straw or chips, strewn flat round the origin.</summary>
        public void Litter(Matrix4x4 place, double radius, int count, SKColor colour, double size = 0.07, double slim = 0.8) =>
            set.Add(place, new(colour) { Outline = 0, Shade = 0 },
                Many(count, _ => set.Leaf(size * set.Any(0.6, 1.3), 4, slim, 8).Turned(-90).At(set.Scatter(radius) with { Y = 0.035f })));

        /// <summary>A dark heart with single leaves all over it.</summary>
        public void Foliage(Matrix4x4 place, SKColor leaves, double flat, double slim = 0.6)
        {
            set.Add(place, new(leaves.Darker(0.22f)) { Shade = 0.4, Crease = 80, Gloss = -0.5 },
                Make.Ball(0, 0, 0, 0.88, 0.82 * flat, 0.8, 8));
            for (int tone = 0; tone < 3; tone++)
                set.Add(place,
                    new(tone == 2 ? leaves.Lighter(0.22f) : leaves.Darker(0.16f - 0.16f * tone)) { Shade = 0.15, Gloss = -1, Outline = 0 },
                    Many(80, _ =>
                {
                    // The tones overlap in height: -0.9 to 0.1 for the dark one, -0.45 to 0.55,
                    // then 0 to 1 for the light one. Beyond 1 the square root would be NaN, so
                    // range and step must change together. Angles within 1.9 radians of +z leave
                    // the back bare.
                    double up = set.Any(-0.9, 0.1) + 0.45 * tone, angle = set.Any(-1.9, 1.9), ring = Math.Sqrt(1 - up * up);
                    return set.Leaf(set.Any(0.09, 0.15), 4, slim, 24).At(ring * Math.Sin(angle), up * flat, 0.9 * ring * Math.Cos(angle));
                }));
        }

        /// <param name="bear">Is told the end of each bough, and how many forks are still to come.</param>
        void Bough(Matrix4x4 place, Vector3 from, Vector3 towards, double length, double radius, int forks, Action<Vector3, int> bear)
        {
            // Callers pass directions of any length, such as (lean, 1, 0) or one with an upward
            // pull added; without this the limb would not be as long as asked.
            towards = Vector3.Normalize(towards);
            Vector3 tip = from + towards * (float)length, knee = (from + tip) / 2 + set.Scatter(0.16 * length);
            // Only a limb that starts at the exact origin, the trunk, gets the flared foot.
            double foot = from == default ? 1.5 * radius : radius;
            set.Add(place, s_bark with { Outline = Math.Min(1, radius * 10) },
                Make.Sweep([new(from, foot, foot), new(knee, 0.8 * radius, 0.8 * radius), new(tip, 0.66 * radius, 0.66 * radius)],
                    radius > 0.1 ? 8 : 3,
                radius > 0.05 ? 3 : 1));
            bear(tip, forks);
            // Ends the recursion at zero forks. The middle bough continues from the tip; at odd
            // counts the outer two leave lower down, 30% of the way from knee to tip, so the forks
            // don't all look alike.
            for (int i = -1; i <= 1 && forks > 0; i++)
                set.Bough(place, i == 0 || forks % 2 == 0 ? tip : Vector3.Lerp(knee, tip, 0.3f),
                    Vector3.Transform(towards, Turn(set.Any(-22, 22), 0, 46 * i + set.Any(-16, 16))) + Point(0, 0.16, 0),
                    length * set.Any(0.6, 0.8), 0.56 * radius, forks - 1, bear);
        }

        /// <summary>A flat leaf or blossom that faces the viewer, more or less.</summary>
        Shape Leaf(double size, int corners, double slim, double tilt = 35)
        {
            var leaf = new Shape();
            // A fan from corner 0: four corners give two triangles, five give three.
            for (int i = 1; i + 1 < corners; i++) leaf.Triangle(Corner(0), Corner(i), Corner(i + 1));
            // Narrow leaves with a wide tilt get no roll, because Bamboo sets their direction
            // itself and a random one would spoil its fan.
            return leaf.Turned(set.Any(-tilt, tilt), set.Any(-tilt, tilt), slim < 0.25 && tilt > 10 ? 0 : set.Any(0, 360));

            Corner Corner(int i) => new(Point(-size * slim * Math.Sin(Math.Tau * i / corners), size * Math.Cos(Math.Tau * i / corners), 0));
        }

        // The root makes half of the points fall beyond 0.71 of the radius, yet still leaves them
        // denser near the middle than an even spread through a ball.
        Vector3 Scatter(double radius) =>
            Vector3.Normalize(Point(set.Any(-1, 1), set.Any(-1, 1), set.Any(-1, 1))) * (float)(radius * Math.Sqrt(set.Any(0, 1)));
    }
}
