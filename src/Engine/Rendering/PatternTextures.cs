using Qingshi.Engine.Models;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// All patterns in one layered texture, and after them some layers for pictures that belong to one model: faces and
/// banner signs. The longest unused picture makes room for a new one.
/// </summary>
sealed class PatternTextures
{
    const int OwnPictures = 16;
    static readonly int Count = Enum.GetValues<Pattern>().Length, Levels = int.Log2(Patterns.Size) + 1;

    readonly GL gl;
    readonly uint texture;
    readonly SKImage?[] own = new SKImage?[OwnPictures];
    readonly long[] used = new long[OwnPictures];
    long now;

    public unsafe PatternTextures(GL gl)
    {
        this.gl = gl;
        texture = gl.GenTexture();
        Bind();
        for (int level = 0; level < Levels; level++)
        {
            uint size = (uint)(Patterns.Size >> level);
            gl.TexImage3D(TextureTarget.Texture2DArray, level, InternalFormat.Rgba8, size, size, (uint)(Count + OwnPictures), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        foreach (var (layer, picture) in Enum.GetValues<Pattern>().AsParallel().AsOrdered().Select(Patterns.Paint).ToArray().Index())
            using (picture) Write(layer, picture);
    }

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2DArray, texture);
    }

    /// <summary>The layer that holds a picture.</summary>
    public int Layer(SKImage picture)
    {
        int place = Array.IndexOf(own, picture);
        if (place < 0)
        {
            place = Array.IndexOf(used, used.Min());
            own[place] = picture;
            Write(Count + place, picture);
        }
        used[place] = ++now;
        return Count + place;
    }

    /// <summary>Writes a picture and its smaller copies for the distance, each made from the one before.</summary>
    void Write(int layer, SKImage picture)
    {
        Bind();
        var pixels = new SKBitmap(new SKImageInfo(Patterns.Size, Patterns.Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        picture.ScalePixels(pixels.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear));
        for (int level = 0; ; level++)
        {
            uint size = (uint)pixels.Width;
            gl.TexSubImage3D<byte>(TextureTarget.Texture2DArray, level, 0, 0, layer, size, size, 1,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels.GetPixelSpan());
            using var larger = pixels;
            if (size == 1) return;
            pixels = larger.Resize(new SKSizeI(larger.Width / 2, larger.Height / 2), new SKSamplingOptions(SKFilterMode.Linear));
        }
    }
}
