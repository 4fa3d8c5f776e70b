/*
 * Finds, for each sample of a grid, the triangle with the greatest nearness, keeping nearness and
 * triangle index in two arrays laid out row by row. Fill resets both arrays, so each call replaces
 * the last result, then sends the triangles one by one to Draw. Draw cuts a triangle into rows,
 * and Span writes a sample only where the new nearness beats the stored one. Of two equal ones,
 * the earlier triangle therefore stays.
 */
using System.Runtime.CompilerServices;

namespace Qingshi.Art.Places;

/// <summary>Finds the nearest triangle at each sample. Corners come as x, y and a nearness above 0.</summary>
sealed class Raster(int width, int height)
{
    public float[] Nearness { get; } = new float[width * height];

    /// <summary>−1 where there is none.</summary>
    public int[] Triangles { get; } = new int[width * height];

    /// <param name="scale">Samples for each unit of the corners.</param>
    /// <param name="top">The row of samples at which this raster begins.</param>
    public void Fill(Vector3[] corners, ReadOnlySpan<Triangle> triangles, float scale = 1, int top = 0)
    {
        Array.Clear(Nearness);
        Array.Fill(Triangles, -1);
        // Moves the centres of samples, which lie at halves, onto whole numbers: at scale 2 a
        // corner at x 3 becomes 5.5.
        Vector3 stretch = new(scale, scale, 1), shift = new(0.5f, top + 0.5f, 0);
        for (int i = 0; i < triangles.Length; i++)
            Draw(i, corners[triangles[i].A] * stretch - shift, corners[triangles[i].B] * stretch - shift,
                corners[triangles[i].C] * stretch - shift);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Draw(int triangle, Vector3 a, Vector3 b, Vector3 c)
    {
        if (a.Y > b.Y) (a, b) = (b, a);
        if (b.Y > c.Y) (b, c) = (c, b);
        if (a.Y > b.Y) (a, b) = (b, a);
        if (c.Y < 0 || a.Y > height || a.Z <= 0 || b.Z <= 0 || c.Z <= 0) return;
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.Z == 0) return;
        float across = -normal.X / normal.Z, down = -normal.Y / normal.Z;
        // A level side divides by zero here, but its slope goes unused: if a and b share a y, no
        // row lies above b, and if b and c do, the rows end before b.
        float longSide = (c.X - a.X) / (c.Y - a.Y), upperSide = (b.X - a.X) / (b.Y - a.Y), lowerSide = (c.X - b.X) / (c.Y - b.Y);
        for (int y = Within(a.Y, height), end = Within(c.Y, height); y < end; y++)
        {
            float one = a.X + longSide * (y - a.Y), other = y < b.Y ? a.X + upperSide * (y - a.Y) : b.X + lowerSide * (y - b.Y);
            int left = Within(one < other ? one : other, width), count = Within(one < other ? other : one, width) - left;
            if (count > 0) Span(triangle, y * width + left, count, a.Z + across * (left - a.X) + down * (y - a.Y), across);
        }

        // Rounds both ends up, so a span holds its start but not its end: 2.3 to 5 covers 3 and 4,
        // and neighbours don't share samples.
        static int Within(float value, int most) => value <= 0 ? 0 : value >= most ? most : (int)MathF.Ceiling(value);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Span(int triangle, int start, int count, float first, float step)
    {
        Span<float> nearness = Nearness.AsSpan(start, count);
        Span<int> triangles = Triangles.AsSpan(start, count);
        for (int x = 0; x < nearness.Length; x++)
        {
            float near = first + step * x;
            if (near <= nearness[x]) continue;
            nearness[x] = near;
            triangles[x] = triangle;
        }
    }
}
