using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>How finely a thing is built.</summary>
public enum Detail
{
    /// <summary>Many small figures on a slow machine: about a thousand triangles, no patterns, nothing tiny.</summary>
    Crowd,
    /// <summary>Buildings, and figures that stand in a large picture.</summary>
    Scene,
    /// <summary>Cards, heads, a hero on a stand.</summary>
    Portrait,
}

/// <summary>Makes the basic shapes, each as fine as the detail asks.</summary>
sealed partial class Solids(Detail detail)
{
    readonly double _fineness = detail switch { Detail.Portrait => 2, Detail.Scene => 1.2, _ => 0.5 };

    public bool Crowd => detail == Detail.Crowd;

    /// <summary>An egg; <paramref name="square"/> below 1 makes it boxier.</summary>
    public Shape Ball(double x, double y, double z, double width, double height, double depth, int sides = 14, double square = 1)
    {
        int rings = Crowd ? sides >= 16 ? 4 : 3 : Math.Max(4, Sides(sides) / 2 + 1);
        var profile = new (double, double)[rings + 1];
        for (int i = 0; i <= rings; i++)
        {
            double angle = Math.PI * i / rings;
            profile[i] = (i == 0 || i == rings ? 0 : Power(Math.Sin(angle), square), -Power(Math.Cos(angle), square));
        }
        return Turned(profile, Sides(sides), square: square)
            .By(Matrix4x4.CreateScale(Point(width, height, depth)))
            .At(x, y, z);
    }

    public Shape Ball(double x, double y, double z, double radius, int sides = 8) => Ball(x, y, z, radius, radius, radius, sides);

    /// <summary>A round bar between two points.</summary>
    public Shape Rod(Vector3 from, Vector3 to, double radius, double endRadius = -1, int sides = 7)
    {
        var along = to - from;
        var up = Vector3.Normalize(along);
        var right = Vector3.Normalize(Vector3.Cross(up, MathF.Abs(up.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var front = Vector3.Cross(right, up);
        var place = new Matrix4x4(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, front.X, front.Y, front.Z, 0, from.X, from.Y, from.Z, 1);
        return Lathe([(radius, 0), (endRadius < 0 ? radius : endRadius, along.Length())], sides).By(place);
    }

    /// <summary>A box with bevelled edges round a centre.</summary>
    /// <param name="taper">Width and depth of the top, as a part of those of the foot.</param>
    public Shape Box(double x, double y, double z, double width, double height, double depth, double bevel = 0.02, double taper = 1)
    {
        var half = Point(width, height, depth) / 2;
        float cut = Crowd ? 0 : (float)Math.Min(bevel, 0.98 * Math.Min(half.X, Math.Min(half.Y, half.Z)));
        var box = new Shape();

        // The faces, then a strip along each of the twelve edges and a triangle at each of the eight corners.
        foreach (int side in (int[])[-1, 1])
            for (int axis = 0; axis < 3; axis++)
                Face(Near(axis, side, -1, -1, axis), Near(axis, side, 1, -1, axis), Near(axis, side, 1, 1, axis),
                    Near(axis, side, -1, 1, axis));
        if (cut > 0)
        {
            for (int axis = 0; axis < 3; axis++)
                foreach (var (p, q) in ((int, int)[])[(-1, -1), (-1, 1), (1, -1), (1, 1)])
                {
                    int first = (axis + 1) % 3, second = (axis + 2) % 3;
                    Face(Near(axis, -1, p, q, first), Near(axis, 1, p, q, first), Near(axis, 1, p, q, second),
                        Near(axis, -1, p, q, second));
                }
            for (int i = 0; i < 8; i++)
            {
                int a = (i & 1) * 2 - 1, b = (i & 2) - 1, c = (i >> 1 & 2) - 1;
                Face(Near(0, a, b, c, 0), Near(0, a, b, c, 1), Near(0, a, b, c, 2), Near(0, a, b, c, 2));
            }
        }
        return box.At(x, y, z);

        // A point at a corner of the box, on the face that looks along "facing"; p and q count on the two axes after "axis".
        Vector3 Near(int axis, int side, int p, int q, int facing)
        {
            var sign = new Vector3();
            sign[axis] = side;
            sign[(axis + 1) % 3] = p;
            sign[(axis + 2) % 3] = q;
            var inset = new Vector3(cut);
            inset[facing] = 0;
            var point = sign * (half - inset);
            float narrower = (float)Mix(1, taper, (point.Y + half.Y) / (2 * half.Y));
            return point * new Vector3(narrower, 1, narrower);
        }

        void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            bool outwards = Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c + d) > 0;
            if (outwards) box.Picture(a, b, c, d);
            else box.Picture(b, a, d, c);
        }
    }

    int Sides(int sides) => Crowd ? Math.Clamp((sides + 4) / 3, 5, 8) : Math.Max(5, (int)Math.Round(sides * _fineness));

    static double Power(double value, double exponent) => Math.Sign(value) * Math.Pow(Math.Abs(value), exponent);
}
