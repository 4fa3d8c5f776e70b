using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Places;

/// <summary>
/// A set as the lens sees it, before it is developed: colours may be brighter than white. It is drawn without the
/// graphics card: the figures' shaders know no lamps, and a packed picture shouldn't depend on a driver.
/// </summary>
sealed class Negative
{
    const int Width = Lens.Across, Band = 60; // rows that are drawn at a time, with four samples a pixel

    public Negative(Set set)
    {
        var bodies = new Bodies(set);
        var lighting = new Lighting(set, bodies);
        var colouring = new Colouring(set, bodies, lighting);
        var nooks = Nooks.Of(bodies, set.Lens);
        Sun = lighting.Sun;
        Array.Fill(Depths, Lens.Far);
        Lay(set.Sky ?? (canvas => canvas.Clear(set.Mood.Haze.Colour)), 0);
        var samples = new Raster(2 * Width, 2 * Band);
        var open = new Vector3[Width];
        for (int y = 0; y < Lens.Down; y++)
        {
            if (y % Band == 0) samples.Fill(bodies.Pixels, bodies.Seen, 2, 2 * y);
            nooks.Row(y, open);
            Row(y, samples, bodies, colouring, open);
        }
        foreach (var (z, paint) in set.Veils) Lay(paint, set.Lens.Eye.Z - (float)z);
    }

    public Vector3[] Colours { get; } = new Vector3[Width * Lens.Down];

    public float[] Depths { get; } = new float[Width * Lens.Down];

    public float[] Mirrors { get; } = new float[Width * Lens.Down];

    /// <summary>How much of each pixel the things of the set cover.</summary>
    public float[] Cover { get; } = new float[Width * Lens.Down];

    public Shadows Sun { get; }

    /// <summary>Each triangle that shows in a pixel is coloured once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Row(int y, Raster samples, Bodies bodies, Colouring colouring, Vector3[] open)
    {
        Span<int> seen = stackalloc int[4];
        Span<Vector3> colours = stackalloc Vector3[4];
        for (int x = 0, pixel = y * Width; x < Width; x++, pixel++)
        {
            int first = y % Band * 4 * Width + 2 * x;
            for (int i = 0; i < 4; i++)
            {
                int triangle = seen[i] = samples.Triangles[first + (i & 1) + (i >> 1) * 2 * Width], same = 0;
                while (seen[same] != triangle) same++;
                colours[i] = same < i ? colours[same]
                    : triangle < 0 ? Colours[pixel]
                    : colouring.At(triangle, x + 0.25f + 0.5f * (i & 1), y + 0.25f + 0.5f * (i >> 1), open[x].X, Colours[pixel]);
            }
            Colours[pixel] = (colours[0] + colours[1] + colours[2] + colours[3]) / 4;
            Cover[pixel] = 1 - seen.Count(-1) / 4f;
            if (seen[0] < 0) continue;
            Depths[pixel] = 1 / samples.Nearness[first];
            Mirrors[pixel] = bodies.Seen[seen[0]].IsInk ? 0 : bodies.Finishes[bodies.Seen[seen[0]].Part].Mirror;
        }
    }

    /// <summary>Lays a painting over all that is farther away; it fades where things reach into it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Lay(Action<SKCanvas> paint, float depth)
    {
        using var painting = Painting.Of(Width, Lens.Down, paint);
        using var pixels = painting.PeekPixels();
        var painted = MemoryMarshal.Cast<byte, Bytes>(pixels.GetPixelSpan());
        for (int i = 0; i < painted.Length; i++)
        {
            if (painted[i].W == 0) continue;
            float shown = Lighting.Step(depth, depth * 1.08f + 0.1f, Depths[i]);
            Colours[i] = Colours[i] * (1 - shown * painted[i].W / 255) + painted[i].AsColour() * shown;
        }
    }
}
