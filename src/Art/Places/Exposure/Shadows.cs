/*
 * Draws the solid triangles of a set once as a light sees them, then tells for a point whether
 * anything lies between it and that light. The constructor and both questions send their points
 * through Spot, so stored and asked nearness share one scale. Beyond the map the two differ: Light
 * returns 1 there, while Reaches returns false.
 */
using System.Runtime.CompilerServices;

namespace Qingshi.Art.Places;

/// <summary>What the sun or a lamp sees of a set.</summary>
sealed class Shadows
{
    const int Size = 1536;

    readonly Matrix4x4 _view;
    readonly float[] _nearness;

    Shadows(Bodies bodies, Matrix4x4 view)
    {
        _view = view;
        var raster = new Raster(Size, Size);
        raster.Fill(Array.ConvertAll(bodies.Vertices, vertex => Spot(vertex.Place)), bodies.Solid);
        _nearness = raster.Nearness;
    }

    public static Shadows OfSun(Bodies bodies, Mood mood)
    {
        float radius = (float)mood.Shadows;
        var middle = new Vector3(0, 2, 6 - 0.6f * radius);
        // The eye stands 200 away in a range of 400, so the box reaches 200 to either side of the
        // middle.
        return new(bodies, Matrix4x4.CreateLookAt(middle + mood.ToSun * 200, middle,
            Vector3.UnitY) * Matrix4x4.CreateOrthographic(2 * radius, 2 * radius, 0, 400));
    }

    public static Shadows? Of(Bodies bodies, Lamp lamp) => lamp.Throws is not { } towards ? null : new(bodies,
        Matrix4x4.CreateLookAt(lamp.At, lamp.At + towards, Vector3.UnitY)
            * Matrix4x4.CreatePerspectiveFieldOfView(Space.Radians(150), 1, 0.3f, 80));

    /// <summary>0 in the shadow, 1 in the light, soft over three samples between them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float Light(Vector3 point)
    {
        var spot = Spot(point);
        if (!Covers(spot)) return 1;
        int x = (int)spot.X, y = (int)spot.Y, at = y * Size + x;
        float right = spot.X - x, below = spot.Y - y;
        // Three by three samples, weighted by where the point lies: with right at 0.25 a row
        // weighs 0.75, 1 and 0.25. That makes 2 a row and 4 in all, hence the division.
        return (Row(at - Size) * (1 - below) + Row(at) + Row(at + Size) * below) / 4;

        float Row(int i) =>
            (_nearness[i - 1] < spot.Z ? 1 - right : 0) + (_nearness[i] < spot.Z ? 1 : 0) + (_nearness[i + 1] < spot.Z ? right : 0);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Reaches(Vector3 point) => Spot(point) is var spot && Covers(spot) && _nearness[(int)spot.Y * Size + (int)spot.X] < spot.Z;

    /// <summary>
    /// The margin keeps the neighbours that Light reads inside the array.
    /// </summary>
    static bool Covers(Vector3 spot) => spot is { X: > 1 and < Size - 2, Y: > 1 and < Size - 2, Z: > 0 };

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Vector3 Spot(Vector3 point)
    {
        var seen = Vector4.Transform(point, _view);
        // Nearness becomes 1 at the near plane and 0 at the far one. What lies before the near
        // plane gets 0, which Covers and Raster both turn away.
        return seen.Z <= 0 ? default : (seen.AsVector3() / seen.W + new Vector3(1, 1, -1)) * new Vector3(Size / 2, Size / 2, -1);
    }
}
