/*
 * Builds rocks, bamboo, bare trees and reeds for the sites. Each public method starts its own
 * random numbers from the position through Seeded, collects loose triangles in one Shape per
 * paint, and hands these to Add with a place. Nothing is remembered between calls, so a thing
 * keeps its form whatever is built before it. Within a method the order of the draws counts: one
 * more changes all that follow.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Crags and the plants of wild places. Each takes its growth from where it stands.</summary>
sealed class Wilds(MeshBuilder mesh) : ScenePart(mesh)
{
    /// <summary>A rock, or some on top of each other.</summary>
    /// <param name="cap">Moss or snow on top.</param>
    public void Crag(double x, double z, double radius, double height, SKColor colour, SKColor? cap = null)
    {
        var random = Seeded(x, z);
        // One layer for each full 2.6 of height, but at least one: 1 gives 1, 6 gives 2, 8 gives
        // 3.
        int layers = Math.Max(1, (int)(height / 2.6));
        for (int i = 0; i < layers; i++)
        {
            double wide = radius * (1 - 0.34 * i / layers), tall = height / layers, phase = 9 * random.NextDouble();
            // Upper layers are shifted by up to an eighth of the radius and turned at random, so
            // that the pile doesn't look lathed. The profile starts at −0.6, which sinks each
            // layer into the ground or the one beneath.
            var place = Place(x + 0.25 * radius * (random.NextDouble() - 0.5), z, 360 * random.NextDouble(), y: i * tall);
            Add(place,
                new(colour.Darker(0.14f * random.NextSingle())) { Shade = 0.34, Crease = 12, Pattern = Pattern.Crags, Outline = 1.2 },
                Shapes.Lathe(
                [(wide, -0.6), (0.98 * wide, 0.3 * tall), (0.8 * wide, 0.82 * tall), (0.45 * wide, tall)],
                7, tilesAround: Math.Ceiling(1.3 * radius),
                    tilesUp: 0.24, wave: Jagged, shift: Tilted));
            // Only the topmost layer is covered. The cap is a little wider than the rock (0.83
            // against about 0.81 at 0.8 of the height) and uses the same waves; the fixed 0.8
            // gives it the tilt of the rock's shoulder, or stone would poke through.
            if (cap is { } top && i == layers - 1)
                Add(place, new(top) { Gloss = -0.5, Crease = 70, Outline = 0.6 },
                    Shapes.Lathe([(0.83 * wide, 0.8 * tall), (0.5 * wide, tall + 0.06), (0, tall + 0.12 * radius)], 7, wave: Jagged,
                        shift: (angle, _) => Tilted(angle, 0.8)));

            // Between 0.69 and 1.31 of the radius. The angle is multiplied by whole numbers so
            // that the outline closes after a full turn.
            double Jagged(double angle, double up) => 1 + 0.18 * Math.Sin(2 * angle + phase) + 0.13 * Math.Cos(3 * angle + 2 * phase);

            // Bends only the shoulder; foot and top stay level, and the next layer can stand on
            // them.
            Vector3 Tilted(double angle, double up) =>
                Point(0, up is > 0.5 and < 0.99 ? 0.14 * Math.Min(tall, wide) * Math.Sin(2 * angle + 3 * phase) : 0, 0);
        }
    }

    public void Bamboo(double x, double z, double height)
    {
        var random = Seeded(x, z);
        // Leans by up to 6 degrees either way, about its foot, since the turn comes before the
        // move.
        var place = Turn(0, 0, 12 * random.NextDouble() - 6) * Place(x, z);
        var green = Rgb(0x8ca868).Mix(Rgb(0x4c7058), random.NextSingle());
        double radius = 0.09 + 0.06 * random.NextDouble(), joint = 0.9 + 0.4 * random.NextDouble();
        Shape stalk = Shapes.Lathe([(radius, 0), (0.75 * radius, height)], 5, open: true), knots = new(), leaves = new();
        // Starts at a random part of a joint, so that the knots of neighbouring stalks don't line
        // up.
        for (double y = joint * random.NextDouble(); y < height; y += joint)
        {
            knots.With(Shapes.Lathe([(1.2 * radius, y), (1.1 * radius, y + 0.07)], 4, open: true));
            // The lowest 3 units stay bare, and above them one knot in four on average.
            if (y < 3 || random.Next(4) == 0) continue;
            double side = random.Next(2) * 2 - 1;
            var twig = Point(side * (0.2 + 0.6 * random.NextDouble()), y + 0.3, 0.2);
            for (int i = 0; i < 5; i++)
            {
                // The five leaves fan out from about 0.5 above the level to 1.3 below it, in
                // radians, each with up to 0.3 added.
                double angle = 0.5 - 0.45 * i + 0.3 * random.NextDouble(), length = 0.7 + 0.4 * random.NextDouble();
                Vector3 along = Point(side * Math.Cos(angle), Math.Sin(angle), 0.1) * (float)length,
                    across = 0.095f * new Vector3(-along.Y, along.X, 0);
                // Two halves that meet along the middle of the leaf, widest at 0.35 of its length.
                // Sheet makes them visible from behind too.
                leaves.Sheet(twig, twig + 0.35f * along + across, twig + along).Sheet(twig, twig + 0.35f * along - across, twig + along);
            }
        }
        Add(place, new(green) { Shade = 0.25, Crease = 80 }, stalk);
        Add(place, new(Rgb(0xd0d8a0)) { Outline = 0, Crease = 80 }, knots);
        Add(place, new(green.Darker(0.3f)) { Outline = 0 }, leaves);
    }

    /// <summary>A gnarled tree without leaves, dead or in flower.</summary>
    public void BareTree(double x, double z, double size, SKColor bark, SKColor? flowers = null)
    {
        var random = Seeded(x, z);
        Shape wood = new(), blossom = new();
        // Trees on the left lean right and the others left, towards the middle. Three levels of
        // forks make 21 branches: the trunk, 14 by forking and 6 twigs from the knees.
        Grow(default, x < 0 ? 0.2 : -0.2, 1.1, 0.17, 3);
        Add(Place(x, z, size: size), new(bark) { Shade = 0.2 }, wood);
        if (flowers is { } colour) Add(Place(x, z, size: size), new(colour) { Gloss = -1, Outline = 0, Crease = 90 }, blossom);

        void Grow(Vector3 from, double angle, double length, double radius, int forks)
        {
            var to = from + Point(Math.Sin(angle), Math.Cos(angle), 0.4 * random.NextDouble() - 0.2) * (float)length;
            // The knee is pushed out sideways by 0.15 of the length, to one side or the other,
            // which makes the branch crooked.
            var knee = (from + to) / 2 + Point(Math.Cos(angle), -Math.Sin(angle), 0) * (float)(length * (random.Next(2) - 0.5) * 0.3);
            // A little thicker than the 0.6 with which the next branches start, so that they grow
            // out of the wood without a step; the last ones end in a point.
            double end = forks == 0 ? 0.008 : 0.62 * radius;
            wood.With(Shapes.Sweep([new(from, radius, radius), new(knee, 0.75 * radius, 0.75 * radius), new(to, end, end)], 4, 1));
            // Blossoms are made even if flowers is null and then not added: their draws come from
            // the same numbers, so the wood grows alike with and without them. The places run from
            // −0.3 to 1.03, and Lerp goes beyond both ends.
            for (int i = 0; forks < 2 && i < 5; i++)
                blossom.With(Shapes.Lathe([(0, -0.055), (0.06, 0), (0, 0.055)], 4)
                    .At(Vector3.Lerp(knee, to, i / 3f - 0.3f)
                        + Point(0.3 * random.NextDouble() - 0.15, 0.3 * random.NextDouble() - 0.12, 0.05)));
            if (forks == 0) return;
            foreach (int side in BothSides)
                Grow(to, 0.7 * angle + side * (0.2 + 0.7 * random.NextDouble()), length * (0.5 + 0.45 * random.NextDouble()),
                    0.6 * radius, forks - 1);
            // Bends back against the branch's own lean. The trunk gets no such twig.
            if (forks < 3) Grow(knee, angle - Math.Sign(angle) * 0.9, 0.7 * length, 0.3 * radius, 0);
        }
    }

    public void Reeds(double x, double z, double height)
    {
        var random = Seeded(x, z);
        Shape blades = new(), plumes = new();
        for (int i = 0; i < 10; i++)
        {
            Vector3 root = Point(0.9 * random.NextDouble() - 0.45, 0, 0.4 * random.NextDouble()), half = Point(0.035, 0, 0);
            var tip = root + Point(0.45 * random.NextDouble() - 0.1, 0.55 + 0.45 * random.NextDouble(), 0) * (float)height;
            blades.Sheet(root - half, root + half, tip);
            // Every other blade bears a plume. It is turned while still at the origin and moved to
            // the tip after that; the other way round it would swing away from the blade.
            if (i % 2 == 0) plumes.With(Shapes.Lathe([(0, -0.2), (0.055, 0), (0, 0.3)], 4).Turned(0, 0, -32).At(tip));
        }
        Add(Place(x, z), new(Rgb(0x7c8c4c)) { Shade = 0.35, Outline = 0 }, blades);
        Add(Place(x, z), new(Rgb(0xf2e6c4)) { Gloss = -1, Outline = 0.4, Crease = 90 }, plumes);
    }

    /// <summary>
    /// Positions count to the hundredth, cut off towards zero. The factor keeps digits that the
    /// cast to int would otherwise drop.
    /// </summary>
    static Random Seeded(double x, double z) => new((int)(1e6 * Noise.Speck((int)(100 * x), (int)(100 * z), 1)));
}
