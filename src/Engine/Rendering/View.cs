using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Engine.Rendering;

/// <summary>A camera and the picture it fills.</summary>
/// <param name="Angle">Vertical field of view in degrees.</param>
/// <param name="Outline">Width of the ink lines in pixels.</param>
/// <param name="Up">What points upwards in the picture; the world's up if left out.</param>
/// <param name="Span">If not 0, the picture is this many units tall and nothing gets smaller with the distance.</param>
public sealed record View(
    Vector3 Eye, Vector3 Target, double Angle, int Width, int Height, double Outline = 1.5, Vector3 Up = default, double Span = 0)
{
    const float Near = 0.5f, Far = 400;

    public Matrix4x4 Matrix { get; } = Matrix4x4.CreateLookAt(Eye, Target, Up == default ? Vector3.UnitY : Up) * (Span == 0
        ? Matrix4x4.CreatePerspectiveFieldOfView(Radians(Angle), (float)Width / Height, Near, Far)
        : Matrix4x4.CreateOrthographic((float)(Span * Width / Height), (float)Span, Near, Far));

    /// <summary>From where the light on the figures is judged. Parallel rays come from far away.</summary>
    public Vector3 Watcher { get; } = Span == 0 ? Eye : Eye + Vector3.Normalize(Eye - Target) * 1000;

    /// <summary>Width of the outline in units, one unit away from the eye.</summary>
    public float OutlineAtOne => (float)(Outline * (Span == 0 ? 2 * Math.Tan(Radians(Angle) / 2) : Span) / Height);

    /// <summary>Where a point of the world is seen, in pixels from the upper left corner.</summary>
    public Vector2 Pixel(Vector3 point)
    {
        var seen = Vector4.Transform(new Vector4(point, 1), Matrix);
        return new((seen.X / seen.W + 1) / 2 * Width, (1 - seen.Y / seen.W) / 2 * Height);
    }

    /// <summary>Pixels that one unit at this place takes.</summary>
    public float Scale(Vector3 point)
    {
        var right = new Vector3(Matrix.M11, Matrix.M21, Matrix.M31);
        return Vector2.Distance(Pixel(point), Pixel(point + Vector3.Normalize(right)));
    }

    /// <summary>The points of the world that lie behind a pixel: where the line begins, and its direction.</summary>
    public (Vector3 From, Vector3 Direction) Ray(Vector2 pixel)
    {
        Matrix4x4.Invert(Matrix, out var back);
        Vector3 near = At(0), far = At(1);
        return (near, Vector3.Normalize(far - near));

        Vector3 At(float depth)
        {
            var point = Vector4.Transform(new Vector4(pixel.X / Width * 2 - 1, 1 - pixel.Y / Height * 2, depth, 1), back);
            return new Vector3(point.X, point.Y, point.Z) / point.W;
        }
    }

    public View Moved(Vector3 by) => by == default ? this : new(Eye + by, Target + by, Angle, Width, Height, Outline, Up, Span);

    /// <summary>The same view in a picture several times as large.</summary>
    public View Enlarged(int times) => new(Eye, Target, Angle, Width * times, Height * times, Outline * times, Up, Span);
}
