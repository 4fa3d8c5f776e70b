using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Engine.Rendering;

/// <summary>Where a painting hangs or lies.</summary>
public readonly record struct Panel(Vector3 LowerLeft, Vector3 LowerRight, Vector3 UpperRight, Vector3 UpperLeft)
{
    public static readonly Panel Screen = new(new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0));

    /// <summary>Longer by so many of its own widths at each side.</summary>
    public Panel Widened(float by)
    {
        Vector3 lower = (LowerRight - LowerLeft) * by, upper = (UpperRight - UpperLeft) * by;
        return new(LowerLeft - lower, LowerRight + lower, UpperRight + upper, UpperLeft - upper);
    }

    /// <summary>Lies on the ground, its upper edge away from the viewer.</summary>
    public static Panel Lying(double x, double z, double halfWidth, double halfDepth, double y = 0) => new(
        Point(x - halfWidth, y, z + halfDepth), Point(x + halfWidth, y, z + halfDepth),
        Point(x + halfWidth, y, z - halfDepth), Point(x - halfWidth, y, z - halfDepth));

    public static Panel Standing(double x, double foot, double z, double width, double height) => new(
        Point(x - width / 2, foot, z), Point(x + width / 2, foot, z), Point(x + width / 2, foot + height, z),
        Point(x - width / 2, foot + height, z));
}
