using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// A picture that the graphics card draws into. One with several samples per pixel is seen once it is copied into another.
/// </summary>
sealed class RenderTarget : IDisposable
{
    readonly GL _gl;
    readonly uint _frame, _colour, _depth;
    GRBackendTexture? _shared;
    SKImage? _image;

    public unsafe RenderTarget(GL gl, int width, int height, int samples = 0)
    {
        _gl = gl;
        (Width, Height, Samples) = (width, height, samples);
        _frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        if (samples > 0) _colour = Buffer(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        else
        {
            Texture = gl.GenTexture();
            gl.ActiveTexture(TextureUnit.Texture0);
            gl.BindTexture(TextureTarget.Texture2D, Texture);
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D, Texture, 0);
        }
        _depth = Buffer(InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"No render target of {width}×{height} with {samples} samples.");

        uint Buffer(InternalFormat format, FramebufferAttachment attachment)
        {
            uint buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
            return buffer;
        }
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>For each pixel; 0 for a picture that can be shown.</summary>
    public int Samples { get; }

    public long Bytes => 8L * Width * Height * Math.Max(1, Samples);

    public uint Texture { get; }

    /// <summary>Draws into this picture from now on, over a plain colour.</summary>
    public void Begin(Vector4 back)
    {
        Continue();
        _gl.ClearColor(back.X, back.Y, back.Z, back.W);
        _gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Draws into this picture from now on, over what is there.</summary>
    public void Continue()
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.Viewport(0, 0, (uint)Width, (uint)Height);
        _gl.Disable(EnableCap.ScissorTest);
        _gl.Disable(EnableCap.StencilTest);
        _gl.ColorMask(true, true, true, true);
        _gl.DepthMask(true);
    }

    /// <summary>Copies the picture into another of the same size. Several samples become one.</summary>
    /// <param name="depths">Things may then be drawn between those of the picture.</param>
    public void CopyTo(RenderTarget other, bool depths)
    {
        BeginCopy(other);
        _gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Parts(depths), BlitFramebufferFilter.Nearest);
    }

    /// <summary>Copies some parts of the picture into another of the same size.</summary>
    public void CopyTo(RenderTarget other, List<PixelBox> boxes, bool depths)
    {
        BeginCopy(other);
        foreach (var (left, top, right, bottom) in boxes)
            _gl.BlitFramebuffer(left, Height - bottom, right, Height - top, left, Height - bottom, right,
                Height - top, Parts(depths), BlitFramebufferFilter.Nearest);
    }

    /// <summary>The finished picture for Skia, which draws from the same texture: later frames appear in it.</summary>
    public SKImage Image(GRContext context)
    {
        _shared ??= new(Width, Height, false, new GRGlTextureInfo((uint)GLEnum.Texture2D, Texture, (uint)GLEnum.Rgba8));
        return _image ??= SKImage.FromTexture(context, _shared, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul, null);
    }

    public SKImage Read()
    {
        var pixels = new byte[Width * Height * 4];
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels.AsSpan());
        for (int y = 0; y < Height / 2; y++) // OpenGL counts rows from below
        {
            var upper = pixels.AsSpan(y * Width * 4, Width * 4);
            var lower = pixels.AsSpan((Height - 1 - y) * Width * 4, Width * 4);
            for (int x = 0; x < upper.Length; x++) (upper[x], lower[x]) = (lower[x], upper[x]);
        }
        return SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
    }

    public void Dispose()
    {
        _image?.Dispose();
        _shared?.Dispose();
        _gl.DeleteFramebuffer(_frame);
        _gl.DeleteRenderbuffer(_colour);
        _gl.DeleteRenderbuffer(_depth);
        _gl.DeleteTexture(Texture);
    }

    void BeginCopy(RenderTarget other)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frame);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other._frame);
        _gl.Disable(EnableCap.ScissorTest);
    }

    static ClearBufferMask Parts(bool depths) => ClearBufferMask.ColorBufferBit | (depths ? ClearBufferMask.DepthBufferBit : 0);
}
