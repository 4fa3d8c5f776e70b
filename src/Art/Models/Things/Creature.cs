namespace Qingshi.Art.Models;

/// <summary>A body that moves by rules of its own, round the place where it belongs.</summary>
public abstract class Creature
{
    internal abstract Mesh Mesh { get; }

    internal abstract int Joints { get; }

    /// <summary>The movements that it knows; the first is what it always does.</summary>
    public abstract IReadOnlyList<string> Movements { get; }

    public abstract double LengthOf(string movement);

    /// <summary>Places the joints in the creature's own space.</summary>
    /// <param name="now">Seconds that it has lived.</param>
    /// <param name="second">Of the movement under way.</param>
    internal abstract void Take(double now, string movement, double second, Span<Matrix4x4> joints);

    /// <summary>Stands at a point and looks along a direction.</summary>
    protected static Matrix4x4 Along(Vector3 place, Vector3 ahead, float roll = 0)
    {
        ahead = Vector3.Normalize(ahead);
        var left = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        var up = Vector3.Cross(ahead, left);
        return Matrix4x4.CreateRotationZ(roll)
            * new Matrix4x4(left.X, left.Y, left.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, place.X, place.Y, place.Z, 1);
    }
}
