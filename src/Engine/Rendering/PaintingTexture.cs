using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>A painting on the graphics card.</summary>
sealed class PaintingTexture : IDisposable
{
    /// <summary>Pictures this small are glows and shadows: they need no smaller copies for the distance.</summary>
    const int LargestBlur = 128;

    readonly GL _gl;

    /// <param name="isQuick">Without a graphics card, to mix two of the smaller copies takes half of the time of a floor.</param>
    public PaintingTexture(GL gl, SKImage picture, bool isQuick)
    {
        _gl = gl;
        Texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture2);
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        bool isBlur = Math.Max(picture.Width, picture.Height) <= LargestBlur;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(isBlur ? TextureMinFilter.Linear : isQuick ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.LinearMipmapLinear));
        var wanted = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var own = picture.PeekPixels();
        using var copy = own?.Info == wanted && own.RowBytes == wanted.RowBytes ? null : new SKBitmap(wanted);
        using var pixels = copy?.PeekPixels() ?? own!;
        if (copy != null) picture.ReadPixels(pixels, 0, 0);
        gl.TexImage2D<byte>(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)picture.Width, (uint)picture.Height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, pixels.GetPixelSpan());
        if (!isBlur) gl.GenerateMipmap(TextureTarget.Texture2D);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.MirroredRepeat);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
    }

    public uint Texture { get; }

    public void Dispose() => _gl.DeleteTexture(Texture);
}
