/*
 * Turns degrees about x, y and z into quaternions and back, with results brought into 0 to 360.
 */
namespace Qingshi.Engine.Nodes;

public static class Angles
{
    public static Quaternion ToRotation(Vector3 degrees)
    {
        var radians = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    public static Vector3 Of(Quaternion q)
    {
        // Rounding can push the sine just past 1, for which Asin would give NaN.
        float sine = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        var radians = new Vector3(
            MathF.Asin(sine),
            MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
            MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z)));
        var degrees = radians * (180 / MathF.PI);
        return new(Positive(degrees.X), Positive(degrees.Y), Positive(degrees.Z));
    }

    /// <summary>The signed way from one angle to another, -180 to 180.</summary>
    public static float Difference(float from, float to) => Positive(to - from + 180) - 180;

    /// <summary>
    /// The remainder keeps its sign in C#, hence the second round: -90 becomes 270. Difference from
    /// 350 to 10 gets 200 here, less 180 is 20.
    /// </summary>
    static float Positive(float degrees) => (degrees % 360 + 360) % 360;
}
