/*
 * Paints dunes in the distance and sand on the floor, then sets a watchtower, broken walls, dead
 * trees and dry grass on it. PaintDunes needs no instance and takes the caravan's start, so the
 * same dunes can serve another view. Dune draws a lit and a shaded slope from shared points, and
 * Ruin makes a wall as a net whose height comes from noise. Noise and fixed seeds make the place
 * the same each time.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Dunes under a white sun, and what is left of a frontier wall.</summary>
sealed class DesertSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0xf4d8a0);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0xe0a868, 0xf6d498, 0xfae4b4);

    protected override Orb? Orb => new(760, 104, 62, 0xfff8e0, 0xfff0c0);

    protected override void PaintDistance(SKCanvas canvas)
    {
        PaintDunes(canvas, caravan: 900);
        canvas.Haze(372, 40, Rgb(0xf8e0ac).At(0.7));
    }

    /// <param name="caravan">Where a string of camels begins.</param>
    internal static void PaintDunes(SKCanvas canvas, int caravan)
    {
        // Rows go from far to near, with 6, 5 and 4 dunes at feet 270, 325 and 380, so nearer ones
        // cover those behind. Strength climbs 0.45, 0.72, 0.99, which makes the far rows paler.
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 6 - row; i++)
                Dune(canvas, 2100 * (i + 0.6 * Noise.Speck(i, row, 2)) / (5.6 - row) - 120, 270 + 55 * row,
                    (70 + 18 * row) * (0.7 + 0.7 * Noise.Speck(i, row, 4)), 0.45 + 0.27 * row);
        for (int i = 0; i < 5; i++) Camel(canvas, caravan + 52 * i, 318 + 2 * i);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-15, 0xecc488), (-5, 0xe8c080), (1, 0xf0d098), (11, 0xcc9858));
        floor.Patches(Rgb(0xb87838).At(0.25), 50, -13, 10, 5);
        floor.Patches(Rgb(0xfff0c4).At(0.35), 30, -10, 6, 4);
        floor.Streaks(Rgb(0xb07438).At(0.33), 420, -13, 11, 3.6, 0.09, 0.35);
        floor.Streaks(Rgb(0xfff2cc).At(0.5), 300, -13, 11, 3.2, 0.08, 0.35);
        floor.Pebbles(Rgb(0xc09868), 60, -9, 9, 0.12);
    }

    protected override void Furnish()
    {
        var earth = new Paint(Rgb(0xbc8c5c)) { Shade = 0.24, Crease = 20, Pattern = Pattern.Crags };
        var tower = Place(9.6, -9.8, -22);
        Add(tower, earth, Shapes.Box(0, 1.9, 0, 3.5, 3.8, 3.2, 0, 0.7));
        // The beams are 3 long, but the tapering tower is only about 2.35 deep at this height, so
        // their ends stick out.
        for (int i = 0; i < 4; i++) Add(tower, new(Rgb(0x5c4028)), Shapes.Box(0.6 * i - 0.9, 3.35, 0, 0.13, 0.13, 3, 0));
        // Three blocks along the front and two at the back; the sixth is left out, and each is
        // lower than the last, as if worn.
        for (int i = 0; i < 5; i++)
            Add(tower, earth, Shapes.Box(0.95 * (i % 3 - 1), 4.05, i < 3 ? 0.85 : -0.85, 0.5, 0.6 - 0.08 * i, 0.4, 0));
        Add(tower, new(Rgb(0x4c3020)), Shapes.Box(0, 2.5, 1.27, 0.55, 0.95, 0.2, 0.08));
        // Fire, ladder and shade are given in scene positions, not in the tower's space. The
        // ladder's top meets the sill of the turned doorway, so moving or turning the tower means
        // working these out again.
        Works.Fire(Point(9.6, 3.9, -9.8), 1.4);
        Works.Ladder(Point(8.5, 0, -7.5), Point(9.1, 2.1, -8.45));
        Shade(9.8, -9.2, 3.6);
        // The first two walls leave a gap from 8.2 to 11, where the tower stands.
        Ruin(earth, 3.8, 8.2, -10.4);
        Ruin(earth, 11, 21, -9.4);
        Ruin(earth, -21, -13, -9.6);
        foreach (var (x, z, size) in ((double, double, double)[])[(-11.4, -7, 1.6), (-6.6, -9.6, 1.05)])
        {
            Wilds.BareTree(x, z, size, Rgb(0x7c5838));
            Shade(x, z, size);
        }
        foreach (var (x, z, size) in ((double, double, double)[])[(-9.2, -8.6, 1.1), (-8, -7.8, 0.5), (8.2, 6.7, 0.6), (12.6, -5.4, 0.6)])
            Wilds.Crag(x, z, size, size, Rgb(0xb08460));
        Works.Wheel(-3, -7.6, 62);
        for (int i = 0; i < 5; i++)
            Add(Place(-6.6 + 0.34 * i, 6.5, 70, 1 - 0.1 * Math.Abs(i - 1.5)), new(Palette.Silk),
                Shapes.Sweep(
                    [(-0.45, 0, 0, 0.05, 0.05), (-0.42, 0.4, 0, 0.05, 0.05), (0, 0.66, 0, 0.04, 0.04), (0.3, 0.55, 0, 0.01, 0.01)], 5, 2));
        var random = new Random(6);
        // Even tufts go in front, at z 5.6 to 7.6, odd ones behind, at -5.6 to -9.6, so the middle
        // stays clear. Passing i as the seed makes the tufts differ.
        for (int i = 0; i < 26; i++)
            Plants.Grass(30 * random.NextDouble() - 15, i % 2 == 0 ? 5.6 + 2 * random.NextDouble() : -5.6 - 4 * random.NextDouble(),
                0.45, i, Rgb(0x98804c));
        Stir(StirKind.Sand);
    }

    /// <summary>A wall of rammed earth that the wind has eaten.</summary>
    void Ruin(Paint earth, double from, double to, double z)
    {
        // About 2.4 columns a unit, rounded down: from 3.8 to 8.2 gives 10 steps and 11 columns.
        // The wall must be long enough for at least one step, as the columns are divided by it.
        int steps = (int)(2.4 * (to - from));
        Add(Place(0, z), earth, new Shape().Net(4, steps + 1, (row, column) =>
        {
            // whole is 0 at both ends and grows 0.3, 0.6, 0.9, 1 inwards, so the wall shrinks to a
            // point there in height and thickness.
            double x = Mix(from, to, (double)column / steps), whole = Math.Min(1, 0.3 * Math.Min(column, steps - column));
            double top = whole * (0.7 + 1.3 * Noise.Smooth((float)(0.8 * x), 0, 3) + 0.4 * Noise.Speck(column, 0, 5)),
                y = row is 1 or 2 ? top : 0;
            return new(Point(x, y, whole * (0.6 - 0.4 * row)), new((float)(0.3 * x), (float)(-0.3 * (y + 0.2 * row))));
        }));
        for (double x = from + 1; x < to; x += 2) Shade(x, z + 0.7, 1.8);
    }

    /// <summary>A sharp winding crest between a side in the sun and one in the shade.</summary>
    static void Dune(SKCanvas canvas, double x, double foot, double height, double strength)
    {
        // With x = 500, foot = 300 and height = 100 the crest is at 500,200, the bend at 640,250
        // and the right foot at 900,340. Both slopes use these points, so the shaded side, painted
        // second, fits the outline of the lit one.
        string top = At(0, 1), right = $"{x + 4 * height:0},{foot + 40}", bend = At(1.4, 0.5);
        Slope($"M{x - 5 * height:0},{foot + 40} Q{At(-1.6, 0.5)} {top} Q{bend} {right} Z", 0xf0c07c);
        Slope($"M{top} C{At(1, 0.5)} {At(-0.9, 0.3)} {x + 0.6 * height:0},{foot + 40} L{right} Q{bend} {top} Z", 0xb87444);

        string At(double aside, double up) => $"{x + aside * height:0},{foot - up * height:0}";

        void Slope(string svg, uint colour)
        {
            using var shape = Engine.Drawing.Shapes.Svg(svg);
            // A low strength keeps the crest near the colour of the sky. Both slopes end in the
            // same pale tone at the foot, so the dune melts into the haze.
            using var paint = Wash.Run(Wash.Spot(0, foot - height), Wash.Spot(0, foot + 40),
                (0, Rgb(0xf6d498).Mix(Rgb(colour), (float)strength)),
                (1, Rgb(0xf4d49c)));
            canvas.DrawPath(shape, paint);
        }
    }

    /// <summary>
    /// Only the first point is absolute, so the outline can be set down anywhere; x, y is the foot
    /// where it starts.
    /// </summary>
    static void Camel(SKCanvas canvas, int x, int y) => canvas.Path(
        $"M{x},{y} l1,-14 q-1,-7 4,-9 q3,-8 6,0 q4,-8 7,1 q6,4 7,-6 l2,-3 l6,2 v2 l-4,1 q0,12 -9,12 l1,14 h-2 l-3,-12 h-10 l-4,12 Z",
        Rgb(0x7c4c30).At(0.8));
}
