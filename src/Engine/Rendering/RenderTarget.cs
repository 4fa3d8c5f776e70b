using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>A picture that the graphics card draws into, with or without several samples per pixel.</summary>
sealed class RenderTarget : IDisposable
{
    readonly GL _gl;
    readonly uint _drawing, _colour, _depth; // what is drawn into
    readonly uint _resolved; // holds the texture; the same as "drawing" without samples
    readonly uint _resolvedDepth;
    GRBackendTexture? _shared;
    SKImage? _image;

    public unsafe RenderTarget(GL gl, int width, int height, int samples = 0)
    {
        _gl = gl;
        (Width, Height) = (width, height);

        Texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        _resolved = _drawing = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _resolved);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);

        if (samples > 0)
        {
            _resolvedDepth = Buffer(0, InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment);
            _drawing = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _drawing);
            _colour = Buffer(samples, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        }
        _depth = Buffer(samples, InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"No render target of {width}×{height} with {samples} samples.");

        uint Buffer(int samples, InternalFormat format, FramebufferAttachment attachment)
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

    /// <summary>The finished picture; call <see cref="Resolve"/> first.</summary>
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
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _drawing);
        _gl.Viewport(0, 0, (uint)Width, (uint)Height);
        _gl.Disable(EnableCap.ScissorTest);
        _gl.Disable(EnableCap.StencilTest);
        _gl.ColorMask(true, true, true, true);
        _gl.DepthMask(true);
    }

    /// <summary>Brings the samples together.</summary>
    public void Resolve(bool depths = false)
    {
        if (_drawing != _resolved) Copy(_drawing, _resolved, depths);
    }

    /// <summary>Copies the finished picture into another of the same size.</summary>
    /// <param name="depths">Things may then be drawn between those of the picture.</param>
    public void CopyTo(RenderTarget other, bool depths) => Copy(_resolved, other._drawing, depths);

    /// <summary>Copies some parts of the finished picture into another of the same size.</summary>
    public void CopyTo(RenderTarget other, List<PixelBox> boxes, bool depths)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _resolved);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other._drawing);
        _gl.Disable(EnableCap.ScissorTest);
        var parts = ClearBufferMask.ColorBufferBit | (depths ? ClearBufferMask.DepthBufferBit : 0);
        foreach (var (left, top, right, bottom) in boxes)
            _gl.BlitFramebuffer(left, Height - bottom, right, Height - top, left, Height - bottom, right,
                Height - top, parts, BlitFramebufferFilter.Nearest);
    }

    /// <summary>The finished picture for Skia, which draws from the same texture: later frames appear in it.</summary>
    public SKImage Image(GRContext context)
    {
        _shared ??= new(Width, Height, false, new GRGlTextureInfo((uint)GLEnum.Texture2D, Texture, (uint)GLEnum.Rgba8));
        return _image ??= SKImage.FromTexture(context, _shared, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul, null);
    }

    public SKImage Read()
    {
        Resolve();
        var pixels = new byte[Width * Height * 4];
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _resolved);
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
        _gl.DeleteFramebuffer(_resolved);
        if (_drawing != _resolved) _gl.DeleteFramebuffer(_drawing);
        _gl.DeleteRenderbuffer(_colour);
        _gl.DeleteRenderbuffer(_depth);
        _gl.DeleteRenderbuffer(_resolvedDepth);
        _gl.DeleteTexture(Texture);
    }

    void Copy(uint from, uint to, bool depths)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        _gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height,
            ClearBufferMask.ColorBufferBit | (depths ? ClearBufferMask.DepthBufferBit : 0), BlitFramebufferFilter.Nearest);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, to);
    }
}
