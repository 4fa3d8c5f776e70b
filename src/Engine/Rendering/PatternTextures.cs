using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// All patterns in one layered texture, and after them some layers for pictures that belong to one model: faces and
/// signs. The longest unused picture makes room for a new one.
/// </summary>
sealed class PatternTextures
{
    const int OwnPictures = 16;
    static readonly int Levels = int.Log2(PatternBook.Size) + 1;

    readonly GL gl;
    readonly uint texture;
    readonly SKImage?[] own = new SKImage?[OwnPictures];
    readonly long[] used = new long[OwnPictures];
    long now;

    public unsafe PatternTextures(GL gl, PatternBook book)
    {
        (this.gl, Book) = (gl, book);
        var painted = Enumerable.Range(0, book.Count).Select(pattern => Task.Run(() => Paint(pattern))).ToArray();
        texture = gl.GenTexture();
        Bind();
        // First of all: a driver that doesn't expect the smaller copies takes its memory twice.
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        for (int level = 0; level < Levels; level++)
        {
            uint size = (uint)(PatternBook.Size >> level);
            gl.TexImage3D(TextureTarget.Texture2DArray, level, InternalFormat.Rgba8, size, size, (uint)(Book.Count + OwnPictures), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }
        foreach (var (layer, sizes) in painted.Index()) Write(layer, sizes.Result);
    }

    public PatternBook Book { get; }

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
            Write(Book.Count + place, Sizes(picture));
        }
        used[place] = ++now;
        return Book.Count + place;
    }

    SKBitmap[] Paint(int pattern)
    {
        using var picture = Book.Paint(pattern);
        return Sizes(picture);
    }

    /// <summary>The picture and its smaller copies for the distance, each made from the one before.</summary>
    static SKBitmap[] Sizes(SKImage picture)
    {
        var sizes = new SKBitmap[Levels];
        sizes[0] = new(new SKImageInfo(PatternBook.Size, PatternBook.Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        picture.ReadPixels(sizes[0].PeekPixels(), 0, 0);
        for (int level = 1; level < Levels; level++)
            sizes[level] = sizes[level - 1].Resize(new SKSizeI(PatternBook.Size >> level, PatternBook.Size >> level),
                new SKSamplingOptions(SKFilterMode.Linear));
        return sizes;
    }

    void Write(int layer, SKBitmap[] sizes)
    {
        Bind();
        foreach (var (level, pixels) in sizes.Index())
            using (pixels)
                gl.TexSubImage3D<byte>(TextureTarget.Texture2DArray, level, 0, 0, layer, (uint)pixels.Width, (uint)pixels.Height, 1,
                    PixelFormat.Rgba, PixelType.UnsignedByte, pixels.GetPixelSpan());
    }
}
