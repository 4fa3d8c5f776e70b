/*
 * Uploads a mesh once and then draws it in two parts from the same buffers: the faces up to the
 * outline's start, and the outline after it. Shader, matrices and other state must be set by the
 * caller. Dispose frees the buffers, after which nothing may be drawn.
 */
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>A mesh on the graphics card.</summary>
sealed class Model : IDisposable
{
    readonly GL _gl;
    readonly uint _array, _vertices, _corners;
    readonly int _outlineStart, _count;

    public Model(GL gl, Mesh mesh)
    {
        _gl = gl;
        (_outlineStart, _count) = (mesh.OutlineStart, mesh.Corners.Length);
        _array = gl.GenVertexArray();
        gl.BindVertexArray(_array);
        _vertices = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, BufferUsageARB.StaticDraw);
        _corners = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _corners);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, mesh.Corners, BufferUsageARB.StaticDraw);

        // Offsets follow the fields of Vertex: 12 bytes of place, three times 4, 8 of pattern and
        // 4 of traits make its 36.
        Attribute(0, 3, VertexAttribPointerType.Float, false, 0);
        Attribute(1, 4, VertexAttribPointerType.Byte, true, 12);
        Attribute(2, 4, VertexAttribPointerType.Byte, true, 16);
        Attribute(3, 4, VertexAttribPointerType.UnsignedByte, true, 20);
        Attribute(4, 2, VertexAttribPointerType.Float, false, 24);
        // Not normalised, so the shader gets whole numbers: joint 5 arrives as 5.
        Attribute(5, 4, VertexAttribPointerType.Byte, false, 32);
        // Unbound so that a corner buffer bound later doesn't replace this one's.
        gl.BindVertexArray(0);

        void Attribute(uint place, int parts, VertexAttribPointerType type, bool normalised, nint offset)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, parts, type, normalised, Vertex.Size, offset);
        }
    }

    public void DrawFaces() => Draw(0, _outlineStart);

    public void DrawOutline() => Draw(_outlineStart, _count - _outlineStart);

    public void Dispose()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_vertices);
        _gl.DeleteBuffer(_corners);
    }

    unsafe void Draw(int start, int length)
    {
        _gl.BindVertexArray(_array);
        // With a corner buffer bound, the pointer is an offset in bytes: corner 300 lies at 1200.
        _gl.DrawElements(PrimitiveType.Triangles, (uint)length, DrawElementsType.UnsignedInt, (void*)(start * sizeof(uint)));
    }
}
