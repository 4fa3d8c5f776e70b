using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Qingshi.Art.Models;

namespace Qingshi.Art.Places;

/// <summary>A pattern or a picture that can be read at any point, with smaller copies for the distance.</summary>
sealed class Swatch
{
    static readonly ConcurrentDictionary<Pattern, Swatch> s_patterns = [];

    readonly Bytes[][] _sizes = new Bytes[7][];

    public Swatch(SKImage tile)
    {
        var copy = SKBitmap.FromImage(tile);
        for (int level = 0; level < _sizes.Length; level++)
        {
            using var larger = copy;
            copy = larger.Resize(new SKImageInfo(Patterns.Size >> level, Patterns.Size >> level, SKColorType.Rgba8888),
                new SKSamplingOptions(SKFilterMode.Linear));
            _sizes[level] = MemoryMarshal.Cast<byte, Bytes>(copy.GetPixelSpan()).ToArray();
        }
        copy.Dispose();
    }

    public static Swatch Of(Pattern pattern) => s_patterns.GetOrAdd(pattern, static pattern =>
    {
        using var tile = Patterns.Paint(pattern);
        return new(tile);
    });

    /// <summary>The copy that suits a surface on which a pixel covers this part of the tile's area.</summary>
    public int Level(float share) => Math.Clamp((int)(MathF.Log2(share * Patterns.Size * Patterns.Size + 1e-6f) / 2), 0, _sizes.Length - 1);

    /// <summary>The colour multiplied by its opacity, and the opacity.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector4 At(Vector2 spot, int level)
    {
        int size = Patterns.Size >> level, last = size - 1;
        float x = spot.X * size - 0.5f, y = spot.Y * size - 0.5f;
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        var pixels = _sizes[level];
        return Vector4.Lerp(Vector4.Lerp(Read(left, top), Read(left + 1, top), x - left),
            Vector4.Lerp(Read(left, top + 1), Read(left + 1, top + 1), x - left),
            y - top) / 255;

        Vector4 Read(int column, int row)
        {
            var pixel = pixels[(row & last) * size + (column & last)];
            return new(pixel.X, pixel.Y, pixel.Z, pixel.W);
        }
    }
}
