namespace Qingshi.Engine.Rendering;

/// <summary>
/// Points and turns. Lengths in units, angles in degrees.
/// A figure looks along z, y is up and x points to its own left.
/// </summary>
public static class Space
{
    public static Vector3 Point(double x, double y, double z) => new((float)x, (float)y, (float)z);

    public static Matrix4x4 Move(double x, double y, double z) => Matrix4x4.CreateTranslation(Point(x, y, z));

    public static Matrix4x4 Move(Vector3 by) => Matrix4x4.CreateTranslation(by);

    public static Matrix4x4 Scale(double factor) => Matrix4x4.CreateScale((float)factor);

    /// <summary>Positive pitch leans forward, positive yaw turns to the left, positive roll tips to the right.</summary>
    public static Matrix4x4 Turn(double pitch, double yaw = 0, double roll = 0) =>
        Matrix4x4.CreateRotationZ(Radians(roll)) * Matrix4x4.CreateRotationX(Radians(pitch)) * Matrix4x4.CreateRotationY(Radians(yaw));

    /// <summary>Pitch, yaw and roll in one.</summary>
    public static Matrix4x4 Turn(Vector3 angles) => Turn(angles.X, angles.Y, angles.Z);

    public static float Radians(double degrees) => (float)(degrees * Math.PI / 180);

    /// <summary>A value between two others; t is not limited to 0 … 1.</summary>
    public static double Mix(double from, double to, double t) => from + (to - from) * t;

    /// <summary>0 below the first edge, 1 above the second, soft between them.</summary>
    public static double Step(double from, double to, double value)
    {
        double t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
