/*
 * Turns a list of figures into one run of vertices and one of corners on the processors, then
 * draws them together. Prepare gives each figure its own range in the shared arrays, where
 * parallel workers first light the vertices and then pick the visible triangles. Draw closes the
 * gaps between the picked corners and uploads both arrays. Since that shifts corners out of the
 * ranges in _starts, each Draw needs a Prepare before it.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Draws many simple figures with one call, for machines without a graphics card. There the vertex shader runs on one
/// processor; here all of them move, light and colour the corners, and the shaders have next to nothing left to do.
/// </summary>
sealed class CrowdRenderer
{
    const float BehindFaces = 0.016f; // units by which the outline lies behind what it surrounds

    /// <summary>
    /// Sixteen bytes without gaps: the stride and the offsets 0 and 12 in the constructor rely on
    /// this order.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    readonly record struct Lit(Vector3 Place, Bytes ColourAndLight);

    readonly GL _gl;
    readonly ShaderProgram _program;
    readonly uint _array, _vertexBuffer, _cornerBuffer;
    /// <summary>
    /// Kept so that Prepare needs no new closure each time; it reads the figures from the fields.
    /// </summary>
    readonly Action<int> _prepare;
    (int Vertex, int Corner)[] _starts = [default];
    /// <summary>
    /// Corners kept per figure. _starts has one entry more, because the entry after the last figure
    /// holds the totals.
    /// </summary>
    int[] _used = [];
    int _vertexCount;
    Lit[] _vertices = [];
    uint[] _corners = [];

    // What is being drawn, for all processors.
    View _view = null!;
    Light _light = null!;
    List<Puppet> _figures = [];

    public CrowdRenderer(GL gl)
    {
        _gl = gl;
        _prepare = i =>
        {
            // Must run before Pick, which judges triangles by the moved places that this writes.
            Light(_figures[i], _starts[i].Vertex);
            _used[i] = Pick(_figures[i].Mesh, _starts[i].Vertex, _corners.AsSpan(_starts[i].Corner));
        };
        _program = new(gl, Shaders.CrowdVertex, Shaders.CrowdFragment);
        _array = gl.GenVertexArray();
        gl.BindVertexArray(_array);
        _vertexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _cornerBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _cornerBuffer);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, 16, 0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.UnsignedByte, true, 16, 12);
        gl.BindVertexArray(0);
    }

    /// <summary>Moves, lights and colours the figures. Afterwards each knows what it covers.</summary>
    public void Prepare(View view, Light light, List<Puppet> figures)
    {
        (_view, _light, _figures) = (view, light, figures);
        // The arrays only grow. The first start stays (0, 0): figures with 100 and 50 vertices
        // start at 0 and 100, and the next entry holds the total, 150.
        if (_starts.Length <= figures.Count) (_starts, _used) = (new (int, int)[figures.Count + 1], new int[figures.Count]);
        for (int i = 0; i < figures.Count; i++)
            _starts[i + 1] = (_starts[i].Vertex + figures[i].Mesh.Vertices.Length, _starts[i].Corner + figures[i].Mesh.Corners.Length);
        (_vertexCount, int cornerCount) = _starts[figures.Count];
        if (_vertices.Length < _vertexCount) _vertices = new Lit[_vertexCount];
        if (_corners.Length < cornerCount) _corners = new uint[cornerCount];
        // No two figures share a range, so the workers write without locks. The call returns when
        // all are done.
        Parallel.For(0, figures.Count, _prepare);
    }

    /// <summary>Draws what was prepared last.</summary>
    public unsafe void Draw()
    {
        int seen = 0;
        for (int i = 0; i < _figures.Count; i++)
        {
            // Moves the kept corners down in place. With 120 of 300 kept, the second figure's go
            // from 300 to 120; the target never lies beyond the source, so nothing unread is
            // overwritten.
            _corners.AsSpan(_starts[i].Corner, _used[i]).CopyTo(_corners.AsSpan(seen));
            seen += _used[i];
        }

        _gl.Enable(EnableCap.DepthTest);
        _gl.DepthFunc(DepthFunction.Lequal);
        _gl.DepthMask(true);
        _gl.Disable(EnableCap.Blend);
        // Pick has already dropped the unwanted sides, and it wants opposite ones for faces and
        // outline.
        _gl.Disable(EnableCap.CullFace);
        _program.Use();
        _program.Set("view", _view.Matrix);
        _gl.BindVertexArray(_array);
        // The vertex array remembers the corner buffer but not this binding, which BufferData
        // needs.
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _gl.BufferData<Lit>(BufferTargetARB.ArrayBuffer, _vertices.AsSpan(0, _vertexCount), BufferUsageARB.StreamDraw);
        _gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, _corners.AsSpan(0, seen), BufferUsageARB.StreamDraw);
        _gl.DrawElements(PrimitiveType.Triangles, (uint)seen, DrawElementsType.UnsignedInt, null);
        _gl.BindVertexArray(0);
    }

    void Light(Puppet figure, int first)
    {
        var joints = figure.Placed.Joints.Span;
        ReadOnlySpan<Vertex> body = figure.Mesh.Vertices;
        float outline = _view.OutlineAtOne;
        var eye = _view.Watcher;
        var matrix = _view.Matrix;
        // The matrix column that yields the clip-space w, the distance in a perspective view.
        // Multiplied by it, the outline keeps its width on the screen.
        var depth = new Vector4(matrix.M14, matrix.M24, matrix.M34, matrix.M44);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < body.Length; i++)
        {
            ref readonly var vertex = ref body[i];
            ref readonly var joint = ref joints[vertex.Traits.Z];
            var place = Vector3.Transform(vertex.Place, joint);
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            // An empty Outwards marks a vertex of a face; any other belongs to the outline.
            _vertices[first + i] = vertex.Outwards == default
                ? new(place, Shade(vertex, joint, Vector3.Normalize(eye - place), figure.Flash))
                : Ink(vertex, joint, place, eye, outline * Vector4.Dot(depth, new(place, 1)));
        }
        // Taken before Ink moves anything, so the thickness of the outline isn't included.
        figure.Covers = (low, high);
    }

    /// <summary>Keeps the triangles that are seen: the fronts of the faces, the backs of the outline.</summary>
    int Pick(Mesh mesh, int first, Span<uint> picked)
    {
        var eye = _view.Watcher;
        int count = 0;
        for (int i = 0; i < mesh.Corners.Length; i += 3)
        {
            uint a = (uint)first + mesh.Corners[i], b = (uint)first + mesh.Corners[i + 1], c = (uint)first + mesh.Corners[i + 2];
            var place = _vertices[a].Place;
            float facing = Vector3.Dot(Vector3.Cross(_vertices[b].Place - place, _vertices[c].Place - place), eye - place);
            // Skips when both sides agree: a face turned away (false, false) or an outline
            // triangle turned to the eye (true, true). One seen exactly edge-on counts as turned
            // away.
            if (facing > 0 == i >= mesh.OutlineStart) continue;
            (picked[count], picked[count + 1], picked[count + 2]) = (a, b, c);
            count += 3;
        }
        return count;
    }

    /// <summary>The colour with rim light and flash; the pixel shader turns the light into three flat steps.</summary>
    Bytes Shade(in Vertex vertex, in Matrix4x4 joint, Vector3 toEye, float flash)
    {
        var normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal.AsDirection(), joint));
        // Negative gloss brightens by 0.18, gloss above 0.24 by 0.12, anything between not at all.
        float gloss = (sbyte)vertex.Traits.Y / 127f, lift = gloss < 0 ? 0.18f : gloss > 0.24f ? 0.12f : 0;
        float rim = 0.22f * Ramp(0.5f, 0.8f, 1 - Vector3.Dot(normal, toEye)) * Ramp(0.05f, 0.4f, Vector3.Dot(normal, _light.Rim));
        var colour = vertex.Colour.AsColour() * (1 + rim) + new Vector3(0.5f * rim + flash);
        // Dividing by 2.2 keeps the light within a byte's 0 to 1: the most is (1 + 0.18 + 1) /
        // 2.2, about 0.99.
        return Bytes.Colour(colour, (Vector3.Dot(normal, _light.Key) + lift + 1) / 2.2f);
    }

    /// <summary>The same outline as that of single figures.</summary>
    /// <param name="width">Of the line at this distance, in units.</param>
    static Lit Ink(in Vertex vertex, in Matrix4x4 joint, Vector3 place, Vector3 eye, float width)
    {
        var away = place - eye;
        var outwards = Vector3.Normalize(Vector3.TransformNormal(vertex.Outwards.AsDirection(), joint));
        // Traits.W counts hundredths, so 50 gives half the width. The second shift is 0.016 units
        // long at any distance.
        return new(
            place + outwards * (width * vertex.Traits.W * 0.01f) + away * (BehindFaces / away.Length()),
            Bytes.Colour(Vector3.Lerp(new(0.14f, 0.085f, 0.065f), vertex.Colour.AsColour() * 0.30f, 0.35f), 1));
    }

    /// <summary>
    /// Smooth step from 0 to 1, flat at both ends; from and to must differ. Ramp(0.5, 0.8, 0.65)
    /// has t = 0.5 and gives 0.5.
    /// </summary>
    static float Ramp(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
