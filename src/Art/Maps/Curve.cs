using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>Lines as rows of close points: coasts, rivers, roads, strokes of the brush.</summary>
public static class Curve
{
    /// <summary>A soft line through all the corners, with a point about every step.</summary>
    public static SKPoint[] Through(SKPoint[] corners, float step, bool closed = false)
    {
        var line = new List<SKPoint>();
        for (int i = 0; i < corners.Length - (closed ? 0 : 1); i++)
        {
            SKPoint before = At(i - 1), from = At(i), to = At(i + 1), after = At(i + 2);
            int parts = Math.Max(1, (int)MathF.Round((to - from).Length / step));
            for (int part = 0; part < parts; part++)
            {
                float t = part / (float)parts;
                line.Add(new(Spline(before.X, from.X, to.X, after.X, t), Spline(before.Y, from.Y, to.Y, after.Y, t)));
            }
        }
        if (!closed) line.Add(corners[^1]);
        return [.. line];

        SKPoint At(int i) => corners[closed ? (i + corners.Length) % corners.Length : Math.Clamp(i, 0, corners.Length - 1)];
    }

    /// <summary>Pushed aside by up to the reach, in bends of about the given length.</summary>
    public static SKPoint[] Wandering(this SKPoint[] line, float reach, float bend, int octaves = 3) =>
    [
        .. line.Select(p => p + new SKPoint(Noise.Cloudy(p.X / bend, p.Y / bend, octaves, 3) - 0.5f,
            Noise.Cloudy(p.X / bend, p.Y / bend, octaves, 71) - 0.5f).Times(2 * reach)),
    ];

    /// <summary>The direction at right angles to the line, one long.</summary>
    public static SKPoint Across(this SKPoint[] line, int i)
    {
        var along = line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)];
        return new SKPoint(-along.Y, along.X).Times(1 / MathF.Max(along.Length, 0.001f));
    }

    /// <summary>A band along the line. Its width is asked for from 0 at the start to 1 at the end.</summary>
    public static SKPath Ribbon(this SKPoint[] line, Func<float, float> width)
    {
        var edge = new SKPoint[2 * line.Length];
        for (int i = 0; i < line.Length; i++)
        {
            var half = line.Across(i).Times(width(i / (line.Length - 1f)) / 2);
            (edge[i], edge[^(i + 1)]) = (line[i] + half, line[i] - half);
        }
        return Shapes.Polygon(edge);
    }

    public static SKPath Open(this SKPoint[] line)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(line, false);
        return path.Detach();
    }

    public static SKPoint Times(this SKPoint point, float factor) => new(point.X * factor, point.Y * factor);

    public static SKPoint Towards(this SKPoint from, SKPoint to, float share) => from + (to - from).Times(share);

    static float Spline(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}
