namespace Qingshi.Art.Places;

/// <summary>
/// The camera of a place. It looks level, so that columns stay upright, and its picture is shifted instead of tilted.
/// With the usual numbers, feet at the origin stand at y 858, and a unit is 123 pixels there.
/// </summary>
/// <param name="Horizon">In pixels from the top.</param>
sealed record Lens(double Height = 3.4, double Distance = 13, float Horizon = 440)
{
    public const int Across = 1920, Down = 1080;
    public const float Focal = 1600, Near = 1, Far = 5000;

    public Vector3 Eye { get; } = Space.Point(0, Height, Distance);

    /// <summary>The pixel of a point, and its nearness: 1 / depth.</summary>
    public Vector3 See(Vector3 point)
    {
        float near = 1 / (Eye.Z - point.Z);
        return new(Across / 2 + Focal * near * point.X, Horizon - Focal * near * (point.Y - Eye.Y), near);
    }

    public Vector3 Behind(float x, float y, float depth) => Eye + new Vector3((x - Across / 2) / Focal, (Horizon - y) / Focal, -1) * depth;
}
