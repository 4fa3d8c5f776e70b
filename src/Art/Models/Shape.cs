using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A point of a triangle and its place on the pattern (1 = one whole tile).</summary>
readonly record struct Corner(Vector3 Place, Vector2 Pattern = default);

/// <summary>Loose triangles, counter-clockwise seen from outside. The moving methods change the shape and return it.</summary>
sealed class Shape
{
    readonly List<Corner> _corners = [];

    /// <summary>Three corners per triangle.</summary>
    public IReadOnlyList<Corner> Corners => _corners;

    public Shape Triangle(Corner a, Corner b, Corner c)
    {
        if (!Same(a, b) && !Same(b, c) && !Same(a, c)) _corners.AddRange([a, b, c]);
        return this;

        static bool Same(Corner a, Corner b) => Vector3.DistanceSquared(a.Place, b.Place) < 1e-9f;
    }

    public Shape Quad(Corner a, Corner b, Corner c, Corner d) => Triangle(a, b, c).Triangle(a, c, d);

    /// <summary>A triangle without thickness, seen from both sides: a pennant, a blade of grass.</summary>
    public Shape Sheet(Vector3 a, Vector3 b, Vector3 c) => Triangle(new(a), new(b), new(c)).Triangle(new(a), new(c), new(b));

    /// <summary>A flat picture hung up between four points, lower left first.</summary>
    public Shape Picture(Vector3 lowerLeft, Vector3 lowerRight, Vector3 upperRight, Vector3 upperLeft) =>
        Quad(new(lowerLeft, new(0, 1)), new(lowerRight, new(1, 1)), new(upperRight, new(1, 0)), new(upperLeft, new(0, 0)));

    /// <summary>A net of rows × columns corners. Rows run upwards, columns to the right as seen from outside.</summary>
    public Shape Net(int rows, int columns, Func<int, int, Corner> corner)
    {
        for (int row = 0; row + 1 < rows; row++)
            for (int column = 0; column + 1 < columns; column++)
                Quad(corner(row, column), corner(row, column + 1), corner(row + 1, column + 1), corner(row + 1, column));
        return this;
    }

    public Shape With(Shape other)
    {
        _corners.AddRange(other._corners);
        return this;
    }

    public Shape By(Matrix4x4 transform)
    {
        for (int i = 0; i < _corners.Count; i++)
            _corners[i] = _corners[i] with { Place = Vector3.Transform(_corners[i].Place, transform) };
        if (transform.GetDeterminant() < 0) // mirrored: the triangles would show their backs
            for (int i = 0; i < _corners.Count; i += 3) (_corners[i], _corners[i + 1]) = (_corners[i + 1], _corners[i]);
        return this;
    }

    public Shape At(double x, double y, double z) => By(Move(x, y, z));

    public Shape At(Vector3 place) => By(Move(place));

    /// <summary>Turned by pitch, yaw and roll in degrees.</summary>
    public Shape Turned(double pitch, double yaw = 0, double roll = 0) => By(Turn(pitch, yaw, roll));

    /// <summary>Lays one whole tile flat over the shape, as a slide projector would.</summary>
    /// <param name="right">Direction in which the picture runs from left to right.</param>
    /// <param name="size">Edge of the tile in units.</param>
    public Shape Projected(Vector3 centre, Vector3 right, double size)
    {
        for (int i = 0; i < _corners.Count; i++)
        {
            var from = (_corners[i].Place - centre) / (float)size;
            _corners[i] = _corners[i] with { Pattern = new(0.5f + Vector3.Dot(from, right), 0.5f - from.Y) };
        }
        return this;
    }
}
