/*
 * Builds trees, grass and water plants from simple solids and hands them to the mesh. A method
 * shapes its plant round the origin, foot near y = 0, and passes the shapes with a paint and a
 * place to Add. Matrices work from left to right, so a Move or Scale written before place acts in
 * the plant's own space. Add moves the given shapes themselves, so a shape must be made afresh for
 * a second Add. Growth comes from the seed, through Random or as a phase in a wave, so equal
 * arguments give an equal plant.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Trees and grass. The seed gives each its own growth.</summary>
sealed class Plants(MeshBuilder mesh) : ScenePart(mesh)
{
    static readonly Paint Bark = new(Rgb(0x5a3f34)) { Shade = 0.2 };

    /// <summary>A pine with flat clouds of needles.</summary>
    public void Pine(double x, double z, double size, int seed, SKColor needles, double y = 0, bool snowy = false)
    {
        var place = Place(x, z, size: size, y: y);
        var random = new Random(seed);
        // From -0.25 to 0.25. It bends the trunk and carries the clouds along, so the top cloud
        // stays near the tip.
        double lean = 0.5 * (random.NextDouble() - 0.5);
        Add(place, Bark, Shapes.Sweep(
            [(0, -0.05, 0, 0.11, 0.11), (lean * 0.5, 0.8, 0.03, 0.085, 0.085), (lean * 0.2, 1.5, 0, 0.065, 0.065),
                (lean, 2.3, 0, 0.03, 0.03)], 6, 2));
        const int clouds = 5;
        for (int i = 0; i < clouds; i++)
        {
            // The 1.0 forces a division in doubles: up runs 0, 0.25, 0.5, 0.75, 1, where whole
            // numbers would give 0 until the last cloud.
            double up = i / (clouds - 1.0), width = (0.78 - 0.45 * up) * (0.85 + 0.3 * random.NextDouble());
            // Clouds take turns right and left and draw in towards the top: the first sits 0.34 to
            // the right, the last 0.08 beside the leaning tip.
            double aside = (i % 2 == 0 ? 1 : -1) * (0.34 - 0.26 * up) + lean * up;
            var bough = Move(aside, 1 + 1.35 * up, 0.3 * (random.NextDouble() - 0.5)) * place;
            Add(bough, new(needles) { Shade = 0.3 }, Cloud(width));
            // The snow draws nothing from random, so a snowy pine has the same growth as a bare
            // one. It calls Cloud again because Add has already moved the first shape.
            if (snowy) Add(Move(0, 0.09, 0) * bough, new(Rgb(0xf2f6fc)) { Shade = 0.06, Outline = 0.6 }, Cloud(0.9 * width));
        }

        Shape Cloud(double width) =>
            Shapes.Lathe([(0.7 * width, -0.04), (width, 0.03), (0.72 * width, 0.16), (0.25 * width, 0.25)], 10, depth: 0.8,
            wave: (angle, _) => 1 + 0.09 * Math.Cos(5 * angle + seed));
    }

    /// <summary>A tree in blossom: soft balls round a short trunk.</summary>
    public void Blossom(double x, double z, double size, int seed)
    {
        var place = Place(x, z, size: size);
        Add(place, Bark,
            Shapes.Sweep([(0, -0.1, 0, 0.16, 0.16), (0.1, 0.8, 0.05, 0.12, 0.12), (-0.05, 1.6, 0, 0.07, 0.07)], 6, 2),
            Shapes.Sweep([(0.06, 0.9, 0.04, 0.07, 0.07), (0.55, 1.6, 0.1, 0.04, 0.04)], 5, 1));
        var crown = new Shape();
        for (int i = 0; i < 6; i++)
        {
            // Ball 0 sits raised in the middle. The other five stand about 60 degrees apart, which
            // leaves one gap in the ring, and the seed turns that gap.
            double angle = 1.05 * i + seed, away = i == 0 ? 0 : 0.62, up = i == 0 ? 0.45 : 0.22 * Math.Sin(2 * angle);
            crown.With(Shapes.Ball(away * Math.Cos(angle), 1.95 + up, 0.8 * away * Math.Sin(angle), 0.62, 0.44, 0.58, 9));
        }
        Add(place, new(Rgb(0xe8a9a0)) { Shade = 0.24, Gloss = -1, Crease = 80 }, crown);
    }

    /// <summary>Three hanging domes with a fringe. Single strands would look like a palm.</summary>
    public void Willow(double x, double z, double size, int seed)
    {
        var place = Place(x, z, size: size);
        Add(place, Bark, Shapes.Sweep([(0, -0.1, 0, 0.15, 0.15), (0.16, 0.8, 0, 0.11, 0.11), (0.02, 1.7, 0, 0.08, 0.08)], 6, 2));
        // A smaller dome is lifted by 1.75 * (1 - part), so that scaling keeps its height 1.75 in
        // place. With part 0.66, 0.66 * 1.75 + 0.595 is 1.75 again, and down then lowers it to
        // 1.53.
        foreach (var (aside, down, front, part, colour) in ((double, double, double, double, uint)[])
                 [(0, 0, 0, 1, 0x93a86c), (0.55, -0.22, 0.30, 0.66, 0x86a066), (-0.58, -0.16, 0.18, 0.62, 0x8ca46a)])
            Add(Scale(part) * Move(aside, down + 1.75 * (1 - part), front) * place,
                new(Rgb(colour)) { Shade = 0.34, Pattern = Pattern.Hair, Crease = 85 },
                Shapes.Lathe([(0.86, 1.12), (1, 1.42), (1, 1.78), (0.80, 2.16), (0.42, 2.40), (0, 2.46)],
                    22, depth: 0.95, open: true, tilesAround: 9,
                    wave: (angle, height) => 1 + 0.10 * (1 - height) * Math.Cos(11 * angle + seed),
                    shift: (angle, height) => Point(0, -0.26 * (1 + Math.Cos(11 * angle + seed)) * Math.Max(0, 1 - 2.8 * height), 0)));
    }

    /// <summary>A tuft of upright blades.</summary>
    public void Grass(double x, double z, double size, int seed, SKColor colour)
    {
        var random = new Random(seed);
        var tuft = new Shape();
        for (int i = 0; i < 4; i++)
        {
            // The size goes into lengths and roots here, so Place below gets none; passing it
            // there too would apply it twice.
            double angle = Math.Tau * random.NextDouble(), length = size * (0.6 + 0.6 * random.NextDouble());
            var root = Point(size * 0.5 * (random.NextDouble() - 0.5), 0, size * 0.5 * (random.NextDouble() - 0.5));
            var tip = root + Point(0.35 * Math.Sin(angle), 1, 0.35 * Math.Cos(angle)) * (float)length;
            var half = Point(0.06 * size, 0, 0);
            tuft.Sheet(root - half, root + half, tip);
        }
        Add(Place(x, z), new(colour) { Shade = 0.35, Outline = 0 }, tuft);
    }

    /// <summary>Leaves on the water, some with a flower.</summary>
    public void WaterLily(double x, double z, double size, bool flowering)
    {
        // The size scales only the radius of the leaf. Its thickness and the flower below keep
        // their measures whatever the size.
        Add(Place(x, z, y: 0.03), new(Rgb(flowering ? 0x7f9f78u : 0x6d906cu)) { Shade = 0.12, Outline = 0.6 },
            Shapes.Lathe([(0.96 * size, 0), (size, 0.04), (0, 0.015)], 9));
        if (flowering) Add(Place(x, z), new(Rgb(0xeebfb6)) { Shade = 0.2, Outline = 0.6 }, Shapes.Ball(0, 0.22, 0, 0.14, 0.16, 0.14, 6));
    }
}
