using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Softens stairs along edges. Cheaper than several samples per pixel on a machine without a graphics card.</summary>
sealed class EdgeSmoother(GL gl)
{
    readonly ShaderProgram _program = new(gl, Shaders.ScreenVertex, Shaders.SmoothFragment);
    readonly uint _array = gl.GenVertexArray();

    /// <summary>Copies some parts of a picture, smoothed.</summary>
    public void Copy(RenderTarget from, RenderTarget to, List<PixelBox> boxes)
    {
        to.Continue();
        gl.Viewport(0, 0, (uint)from.Width, (uint)from.Height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.ScissorTest);
        gl.ActiveTexture(TextureUnit.Texture2);
        gl.BindTexture(TextureTarget.Texture2D, from.Texture);
        _program.Use();
        _program.Set("picture", 2);
        gl.BindVertexArray(_array);
        foreach (var (left, top, right, bottom) in boxes)
        {
            gl.Scissor(left, from.Height - bottom, (uint)(right - left), (uint)(bottom - top));
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        }
        gl.Disable(EnableCap.ScissorTest);
    }
}
