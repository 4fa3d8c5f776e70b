/*
 * Owns a square depth texture and the framebuffer that draws into it. Begin aims it along the sun
 * and clears it; the caller then draws the things that throw shadows using Matrix, and calls Bind
 * so that shaders can compare against the result. The same Matrix must serve for drawing and for
 * reading.
 */
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>What the sun sees, so that things can throw shadows on each other. For pictures that are drawn once.</summary>
sealed class ShadowMap : IDisposable
{
    readonly GL _gl;
    readonly uint _frame, _texture;
    readonly int _size;

    public unsafe ShadowMap(GL gl, int size)
    {
        (_gl, _size) = (gl, size);
        _texture = gl.GenTexture();
        Bind();
        // Null reserves the memory without filling it; Begin clears it before use.
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent16, (uint)size, (uint)size,
            0, PixelFormat.DepthComponent, PixelType.Float,
            null);
        foreach (var (name, value) in ((TextureParameterName, GLEnum)[])
                 [
                     (TextureParameterName.TextureMinFilter, GLEnum.Linear), (TextureParameterName.TextureMagFilter, GLEnum.Linear),
                     (TextureParameterName.TextureWrapS, GLEnum.ClampToEdge), (TextureParameterName.TextureWrapT, GLEnum.ClampToEdge),
                     (TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture),
                     (TextureParameterName.TextureCompareFunc, GLEnum.Lequal),
                 ])
            gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
        _frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, _texture, 0);
        // With only a depth attachment, drawing and reading of colour are switched off.
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    /// <summary>From the world into the map.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>
    /// Leaves texture unit 1 active, so the shadow sampler must be set to 1.
    /// </summary>
    public void Bind()
    {
        _gl.ActiveTexture(TextureUnit.Texture1);
        _gl.BindTexture(TextureTarget.Texture2D, _texture);
    }

    /// <summary>Begins a new map of everything within a radius.</summary>
    public void Begin(Vector3 centre, float radius, Vector3 toSun)
    {
        // For radius 10 the eye stands 25 away and sees from 0.1 to 50, so the ball, at 15 to 35,
        // fits whole. This needs toSun to have length 1 and not to point straight up or down,
        // where the view has no sideways direction.
        Matrix = Matrix4x4.CreateLookAt(centre + toSun * radius * 2.5f, centre, Vector3.UnitY)
            * Matrix4x4.CreateOrthographic(radius * 2, radius * 2, 0.1f, radius * 5);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.Viewport(0, 0, (uint)_size, (uint)_size);
        // Clearing depth has no effect while the depth mask is off.
        _gl.DepthMask(true);
        _gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    public void Dispose()
    {
        _gl.DeleteFramebuffer(_frame);
        _gl.DeleteTexture(_texture);
    }
}
