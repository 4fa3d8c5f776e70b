using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>The standard views of the game.</summary>
public static class Cameras
{
    /// <summary>Looks down on the fight zone; the middle of the zone is the origin.</summary>
    /// <param name="distance">27.6 shows 25 units across; 33 for an overview, 22 at the closest.</param>
    public static View Battle(int width, int height, double distance = 27.6) =>
        Around(Point(0, 2.1, -0.8), distance, 24, 0, 28, width, height, 1.55 * height / 1080);

    public static View City(int width, int height) =>
        Around(Point(-0.9, 2.6, -3.4), 69, 23, 11, 30, width, height, 1.15 * height / 1080);

    /// <summary>One figure that stands at the origin.</summary>
    /// <param name="scale">Pixels per unit.</param>
    /// <param name="footLine">Height of the ground in the picture, 1 = lower edge.</param>
    public static View Figure(int width, int height, double scale, double footLine = 0.93, double pitch = 8,
        double angle = 16, double outline = 1.6)
    {
        double tall = height / scale;
        return Around(Point(0, (footLine - 0.5) * tall / Math.Cos(Radians(pitch)), 0), Distance(tall, angle),
            pitch, 0, angle, width, height, outline);
    }

    /// <summary>A head, 1.34 units of the figure tall.</summary>
    /// <param name="centre">Height of the middle of the head.</param>
    public static View Head(int size, double centre) =>
        Around(Point(0, centre + 0.10, 0), Distance(1.34, 18), 4, 0, 18, size, size, Math.Max(1.1, size / 70.0));

    /// <summary>From how far away something fills the height of the picture.</summary>
    static double Distance(double tall, double angle) => tall / 2 / Math.Tan(Radians(angle) / 2);

    static View Around(Vector3 target, double distance, double pitch, double yaw, double angle, int width, int height, double outline)
    {
        var back = Vector3.TransformNormal(Vector3.UnitZ, Turn(-pitch, yaw));
        return new(target + back * (float)distance, target, angle, width, height, outline);
    }
}
