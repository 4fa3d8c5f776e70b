/*
 * Holds the shared paints and builds the basic shapes, placements and hanging curves that the
 * props are put together from. Shapes come from Make or from a Shape filled by hand, and are
 * returned rather than added to a set, so callers can still turn, move or join them. Cord follows
 * the curve that Slack computes, which lets callers hang things on it by asking Slack with the
 * same ends and sag.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>The paints and the plain forms that all props are made of.</summary>
static class Stock
{
    public static readonly Solids Make = new(Detail.Scene);

    /// <summary>
    /// One array shared by all callers, so it must only be read.
    /// </summary>
    public static readonly int[] BothSides = [-1, 1];

    /// <summary>
    /// Shared as well: props vary a paint with a "with" copy, which leaves these unchanged.
    /// </summary>
    public static readonly Paint
        Timber = new(Rgb(0x96704c)) { Shade = 0.18 },
        DarkWood = new(Rgb(0x5e4032)) { Shade = 0.16 },
        Lacquer = new(Rgb(0xa64434)) { Shade = 0.2, Gloss = 0.15 },
        Plaster = new(Rgb(0xdcc9a4)) { Shade = 0.2 },
        Stone = new(Rgb(0xa09888)) { Shade = 0.16 },
        Marble = new(Rgb(0xddd3bf)) { Shade = 0.14 },
        Bronze = new(Rgb(0x9a7a42)) { Shade = 0.3, Gloss = 0.5 },
        Iron = new(Rgb(0x55565e)) { Shade = 0.25, Gloss = 0.4 },
        Steel = new(Tones.Steel) { Gloss = 0.7, Crease = 15 },
        Straw = new(Rgb(0xd2b26c)) { Shade = 0.22 },
        Gold = Paint.Gold;

    public static readonly SKColor Crimson = Rgb(0xb5382a), Teal = Rgb(0x3f6a5c), Indigo = Rgb(0x3c5a86),
        Ochre = Rgb(0xd9a441), Firelight = Rgb(0xffae62);

    /// <summary>
    /// Scale and turn come before the move, so neither shifts the given position. As the turn is
    /// about the upright axis, M22 of the result equals size, which Lamps relies on.
    /// </summary>
    public static Matrix4x4 At(double x, double y, double z, double yaw = 0, double size = 1) => Scale(size) * Turn(0, yaw) * Move(x, y, z);

    public static Paint Fabric(SKColor colour, Pattern pattern = Pattern.None) =>
        new(colour) { Shade = 0.22, Crease = 80, Pattern = pattern };

    /// <summary>A box that stands on its foot.</summary>
    public static Shape Block(double x, double foot, double z, double width, double height, double depth,
        double bevel = 0.025, double taper = 1) =>
        Make.Box(x, foot + height / 2, z, width, height, depth, bevel, taper);

    public static Shape Pole(double x, double foot, double z, double height, double radius) =>
        Make.Rod(Point(x, foot, z), Point(x, foot + height, z), radius);

    /// <summary>Several shapes as one.</summary>
    public static Shape Many(int count, Func<int, Shape> shape) =>
        Enumerable.Range(0, count).Aggregate(new Shape(), (all, i) => all.With(shape(i)));

    /// <summary>An upright rectangle that shows one whole picture.</summary>
    public static Shape Sheet(double x, double foot, double z, double width, double height)
    {
        var (lowerLeft, lowerRight, upperRight, upperLeft) = Panel.Standing(x, foot, z, width, height);
        return new Shape().Picture(lowerLeft, lowerRight, upperRight, upperLeft);
    }

    /// <summary>A cord that hangs through between two points.</summary>
    public static Vector3 Slack(Vector3 from, Vector3 to, double sag, double along) =>
        Vector3.Lerp(from, to, (float)along) - Point(0, 4 * sag * along * (1 - along), 0);

    /// <summary>
    /// Thirteen rings make twelve spans. The ends meet from and to exactly, the middle hangs the
    /// full sag lower and the quarter points three quarters of it.
    /// </summary>
    public static Shape Cord(Vector3 from, Vector3 to, double sag, double radius = 0.018) =>
        Make.Sweep([.. Enumerable.Range(0, 13).Select(i => new Ring(Slack(from, to, sag, i / 12.0), radius, radius))], 4, 1);

    /// <summary>Cloth with two sides. It is a little thicker within than at its hem, which gives it an outline.</summary>
    /// <param name="point">By the share of the way across and of the way down.</param>
    public static Shape Cloth(int columns, int rows, Func<double, double, Vector3> point, double tilesAcross = 1, double tilesDown = 1)
    {
        // Points are computed once and kept, so both sides meet at the hem even if the callback
        // draws random numbers.
        var corners = new Corner[rows + 1, columns + 1];
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                // Row 0 is the lower hem: down runs from 1 there to 0 in the last row, at the top.
                double across = (double)column / columns, down = 1 - (double)row / rows;
                corners[row, column] = new(point(across, down), new((float)(across * tilesAcross), (float)(down * tilesDown)));
            }
        // The second net reads its columns backwards, which turns its faces round to make the
        // reverse side visible.
        return new Shape().Net(rows + 1, columns + 1, (row, column) => corners[row, column]).Net(rows + 1, columns + 1, (row, column) =>
            Back(row, columns - column));

        Corner Back(int row, int column)
        {
            var corner = corners[row, column];
            // Hem corners are the same on both sides, so the cloth closes without a gap. It also
            // keeps the neighbour lookups below within the array.
            if (row % rows == 0 || column % columns == 0) return corner;
            // Across times up points out of the front, so subtracting it moves the back 0.05
            // behind. Neighbouring points must not coincide, or there is no direction to
            // normalize.
            var front = Vector3.Cross(corners[row, column + 1].Place - corners[row, column - 1].Place,
                corners[row + 1, column].Place - corners[row - 1, column].Place);
            return corner with { Place = corner.Place - 0.05f * Vector3.Normalize(front) };
        }
    }
}
