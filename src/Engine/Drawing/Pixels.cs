using System.Runtime.InteropServices;

namespace Qingshi.Engine.Drawing;

/// <summary>Pictures that are computed pixel by pixel.</summary>
public static class Pixels
{
    /// <summary>Red, green, blue and opacity from 0 to 1, as premultiplied bytes in that order.</summary>
    public static uint Pack(Vector4 colour)
    {
        float opacity = Math.Clamp(colour.W, 0, 1);
        return Byte(opacity) << 24 | Byte(colour.Z * opacity) << 16 | Byte(colour.Y * opacity) << 8 | Byte(colour.X * opacity);
    }

    public static SKImage ToImage(uint[] pixels, int width, int height) =>
        SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul),
            MemoryMarshal.AsBytes<uint>(pixels));

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
