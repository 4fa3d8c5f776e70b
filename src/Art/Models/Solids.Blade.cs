using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>One row across a blade: from its back to its edge, half as thick as "thickness" at the ridge.</summary>
readonly record struct BladeRow(double Y, double Back, double Edge, double Thickness)
{
    public static implicit operator BladeRow((double Y, double Back, double Edge, double Thickness) row) =>
        new(row.Y, row.Back, row.Edge, row.Thickness);
}

partial class Solids
{
    /// <summary>A blade standing along y, its edge towards z: a flat rhombus in section.</summary>
    /// <param name="ridge">Where the ridge runs: 0 = at the back, 1 = at the edge.</param>
    public Shape Blade(ReadOnlySpan<BladeRow> path, double ridge = 0.5)
    {
        BladeRow[] rows = [.. path];
        var blade = new Shape().Net(rows.Length, 5, (row, side) => new(Point(row, 4 - side)));
        return blade
            .Quad(new(Point(0, 0)), new(Point(0, 1)), new(Point(0, 2)), new(Point(0, 3)))
            .Quad(new(Point(rows.Length - 1, 3)), new(Point(rows.Length - 1, 2)), new(Point(rows.Length - 1, 1)),
                new(Point(rows.Length - 1, 0)));

        Vector3 Point(int row, int side)
        {
            var (y, back, edge, thickness) = rows[row];
            return (side % 4) switch
            {
                0 => Space.Point(0, y, back),
                1 => Space.Point(thickness, y, Mix(back, edge, ridge)),
                2 => Space.Point(0, y, edge),
                _ => Space.Point(-thickness, y, Mix(back, edge, ridge)),
            };
        }
    }
}
