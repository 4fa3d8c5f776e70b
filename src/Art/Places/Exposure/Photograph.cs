/*
 * Turns a set into a finished image, either whole or as a cutout with transparency. Both ways
 * first build the complete negative, since Air reads its colours and depths, and then go row by
 * row, spreading the coarse layers into row buffers that are used again. Of adds reflections,
 * glow, vignette and grain and writes opaque bytes. Cutout adds just the glow and works out an
 * opacity for each pixel. Softened brings overbright colours down in both.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Places;

/// <summary>Develops the negative of a set: reflections, glow, the vignette, and a grain that hides the steps of dark gradients.</summary>
static class Photograph
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static SKImage Of(Set set)
    {
        var negative = new Negative(set);
        Layer glow = Air.Glow(set, negative), reflection = Air.Reflection(set, negative);
        Vector3[] glowing = new Vector3[Lens.Across], mirrored = new Vector3[Lens.Across];
        var edges = set.Mood.Vignette.Vector();
        var pixels = new Bytes[Lens.Across * Lens.Down];
        for (int y = 0, i = 0; y < Lens.Down; y++)
        {
            glow.Row(y, glowing);
            reflection.Row(y, mirrored);
            for (int x = 0; x < Lens.Across; x++, i++)
            {
                // A mirror of 0.4 keeps 80% of the pixel's own colour and adds 40% of the
                // reflection.
                var colour = negative.Colours[i] * (1 - 0.5f * negative.Mirrors[i]) + mirrored[x] * negative.Mirrors[i] + glowing[x];
                float outwards = Lighting.Step(0.45f, 1.4f, new Vector2((x - 960) / 960f, (y - 500) / 600f).Length());
                colour = Softened(colour * Vector3.Lerp(Vector3.One, edges, outwards));
                // Grain comes after the softening, which would otherwise flatten it in bright
                // places.
                pixels[i] = Bytes.Colour(colour + new Vector3(0.012f * (Noise.Speck(x, y, 1) - 0.5f)));
            }
        }
        return SKImage.FromPixelCopy(new(Lens.Across, Lens.Down, SKColorType.Rgba8888, SKAlphaType.Opaque),
            MemoryMarshal.AsBytes(pixels.AsSpan()));
    }

    /// <summary>An area of the picture without its sky: only the things, and the glow round them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static SKImage Cutout(Set set, SKRectI area)
    {
        // This changes the set that was passed in, and it keeps the black sky afterwards. Black
        // adds no light, so what shows beyond the things can count as opacity below.
        set.Sky = canvas => canvas.Clear(SKColors.Black);
        var negative = new Negative(set);
        var (glow, glowing) = (Air.Glow(set, negative), new Vector3[Lens.Across]);
        var pixels = new Vector4[area.Width * area.Height];
        for (int y = area.Top, i = 0; y < area.Bottom; y++)
        {
            glow.Row(y, glowing);
            // The area must lie within the picture: too wide a one would read on into the next
            // row.
            for (int x = area.Left, from = y * Lens.Across + x; x < area.Right; x++, from++, i++)
            {
                var colour = Vector3.Clamp(Softened(negative.Colours[from] + glowing[x]), default, Vector3.One);
                // Premultiplied colours may not exceed their opacity, so the brightest channel is
                // its lower limit. A glow of (0.3, 0.2, 0.1) over nothing gets 0.3.
                pixels[i] = new(colour, Math.Max(negative.Cover[from], Math.Max(colour.X, Math.Max(colour.Y, colour.Z))));
            }
        }
        var format = new SKImageInfo(area.Width, area.Height, SKColorType.RgbaF32, SKAlphaType.Premul);
        using var exact = SKImage.FromPixelCopy(format, MemoryMarshal.AsBytes(pixels.AsSpan()));
        return Painting.Of(area.Width, area.Height, canvas => canvas.DrawImage(exact, 0, 0, SKSamplingOptions.Default));
    }

    /// <summary>What is too bright runs over into the other colours, so that red fire gets a yellow heart.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector3 Softened(Vector3 colour)
    {
        var knee = new Vector3(0.8f);
        // Red of 3 adds 0.4 green and 0.26 blue. It must come before the knee, which would take
        // away the excess.
        if (colour.X > 1) colour += new Vector3(0, 0.2f, 0.13f) * (colour.X - 1);
        var over = Vector3.MaxNative(colour - knee, default);
        // Up to 0.8 nothing changes; 1 becomes about 0.92. The curve levels off near 1.08, not at
        // 1, which is why Cutout clamps the result.
        return Vector3.MinNative(colour, knee) + over / (Vector3.One + over * 3.6f);
    }
}
