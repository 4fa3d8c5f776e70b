/*
 * Holds a coarse grid of colours that is filled through Values, smoothed by Blurred and read back
 * at full width by Row. Blurred changes the grid in place and returns the same object, so its
 * result may be ignored. Fill the grid before blurring, and blur before reading rows.
 */
using System.Runtime.CompilerServices;

namespace Qingshi.Art.Places;

/// <summary>Something soft that is worked out for every second or fourth pixel only.</summary>
sealed class Layer(int coarseness)
{
    public int Width { get; } = Lens.Across / coarseness;

    public int Height { get; } = Lens.Down / coarseness;

    public Vector3[] Values { get; } = new Vector3[Lens.Across / coarseness * (Lens.Down / coarseness)];

    /// <summary>Spreads one row of the picture out to its full width.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Row(int y, Span<Vector3> row)
    {
        // Samples sit in the middle of their blocks, hence the halves. The upper limit keeps the
        // row below within the grid.
        float step = 1f / coarseness, down = Math.Clamp((y + 0.5f) * step - 0.5f, 0, Height - 1.001f);
        int upper = (int)down * Width;
        // One spare sample at each end repeats its neighbour, so the outermost pixels need no
        // special case: at coarseness 4, pixel 0 falls at 0.625, between samples 0 and 1.
        Span<Vector3> coarse = stackalloc Vector3[Width + 2];
        for (int x = 0; x < Width; x++) coarse[x + 1] = Vector3.Lerp(Values[upper + x], Values[upper + Width + x], down - (int)down);
        (coarse[0], coarse[^1]) = (coarse[1], coarse[^2]);
        for (int x = 0; x < row.Length; x++)
        {
            float across = (x + 0.5f) * step + 0.5f;
            row[x] = Vector3.Lerp(coarse[(int)across], coarse[(int)across + 1], across - (int)across);
        }
    }

    /// <summary>The radii count in its own samples.</summary>
    public Layer Blurred(int across, int down)
    {
        for (int pass = 0; pass < 2; pass++)
        {
            for (int y = 0; y < Height; y++) Average(y * Width, 1, Width, across);
            for (int x = 0; x < Width; x++) Average(x, Width, Height, down);
        }
        return this;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Average(int start, int stride, int count, int radius)
    {
        // Running sums make the cost independent of the radius, and let the values be overwritten
        // while later averages still need them.
        Span<Vector3> sums = stackalloc Vector3[count + 1];
        for (int i = 0; i < count; i++) sums[i + 1] = sums[i] + Values[start + i * stride];
        for (int i = 0; i < count; i++)
        {
            // At the edges the window shrinks and the divisor with it: with radius 4 the first
            // average takes 5 samples, not 9.
            int from = Math.Max(0, i - radius), to = Math.Min(count, i + radius + 1);
            Values[start + i * stride] = (sums[to] - sums[from]) / (to - from);
        }
    }
}
