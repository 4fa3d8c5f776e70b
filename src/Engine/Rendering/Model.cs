using Qingshi.Engine.Models;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>A mesh on the graphics card.</summary>
sealed class Model : IDisposable
{
    readonly GL gl;
    readonly uint array, vertices, corners;
    readonly int outlineStart, count;

    public Model(GL gl, Mesh mesh)
    {
        this.gl = gl;
        (outlineStart, count) = (mesh.OutlineStart, mesh.Corners.Length);
        array = gl.GenVertexArray();
        gl.BindVertexArray(array);
        vertices = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, BufferUsageARB.StaticDraw);
        corners = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, corners);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, mesh.Corners, BufferUsageARB.StaticDraw);

        Attribute(0, 3, VertexAttribPointerType.Float, false, 0);
        Attribute(1, 4, VertexAttribPointerType.Byte, true, 12);
        Attribute(2, 4, VertexAttribPointerType.Byte, true, 16);
        Attribute(3, 4, VertexAttribPointerType.UnsignedByte, true, 20);
        Attribute(4, 2, VertexAttribPointerType.Float, false, 24);
        Attribute(5, 4, VertexAttribPointerType.Byte, false, 32);
        gl.BindVertexArray(0);

        void Attribute(uint place, int parts, VertexAttribPointerType type, bool normalised, nint offset)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, parts, type, normalised, Vertex.Size, offset);
        }
    }

    public void DrawFaces() => Draw(0, outlineStart);

    public void DrawOutline() => Draw(outlineStart, count - outlineStart);

    public void Dispose()
    {
        gl.DeleteVertexArray(array);
        gl.DeleteBuffer(vertices);
        gl.DeleteBuffer(corners);
    }

    unsafe void Draw(int start, int length)
    {
        gl.BindVertexArray(array);
        gl.DrawElements(PrimitiveType.Triangles, (uint)length, DrawElementsType.UnsignedInt, (void*)(start * sizeof(uint)));
    }
}
