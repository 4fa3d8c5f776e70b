using System.Runtime.InteropServices;
using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Draws many simple figures with one call, for machines without a graphics card. There the vertex shader runs on one
/// processor; here all of them move, light and colour the corners, and the shaders have next to nothing left to do.
/// </summary>
sealed class CrowdRenderer
{
    const float BehindFaces = 0.016f; // units by which the outline lies behind what it surrounds

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    readonly record struct Lit(Vector3 Place, Bytes ColourAndLight);

    readonly GL gl;
    readonly ShaderProgram program;
    readonly uint array, vertexBuffer, cornerBuffer;
    readonly Workers workers;
    (int Vertex, int Corner)[] starts = [default];
    int[] used = [];
    int vertexCount;
    Lit[] vertices = [];
    uint[] corners = [];

    // What is being drawn, for the workers.
    View view = null!;
    Light light = null!;
    List<Figure> figures = [];

    public CrowdRenderer(GL gl)
    {
        this.gl = gl;
        workers = new(i =>
        {
            Light(figures[i], starts[i].Vertex);
            used[i] = Pick(figures[i].Mesh, starts[i].Vertex, corners.AsSpan(starts[i].Corner));
        });
        program = new(gl, Shaders.CrowdVertex, Shaders.CrowdFragment);
        array = gl.GenVertexArray();
        gl.BindVertexArray(array);
        vertexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        cornerBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, cornerBuffer);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, 16, 0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.UnsignedByte, true, 16, 12);
        gl.BindVertexArray(0);
    }

    /// <summary>Moves, lights and colours the figures. Afterwards each knows what it covers.</summary>
    public void Prepare(View view, Light light, List<Figure> figures)
    {
        (this.view, this.light, this.figures) = (view, light, figures);
        if (starts.Length <= figures.Count) (starts, used) = (new (int, int)[figures.Count + 1], new int[figures.Count]);
        for (int i = 0; i < figures.Count; i++)
            starts[i + 1] = (starts[i].Vertex + figures[i].Mesh.Vertices.Length, starts[i].Corner + figures[i].Mesh.Corners.Length);
        (vertexCount, int cornerCount) = starts[figures.Count];
        if (vertices.Length < vertexCount) vertices = new Lit[vertexCount];
        if (corners.Length < cornerCount) corners = new uint[cornerCount];
        workers.Run(figures.Count);
    }

    /// <summary>Draws what was prepared last.</summary>
    public unsafe void Draw()
    {
        int seen = 0;
        for (int i = 0; i < figures.Count; i++)
        {
            corners.AsSpan(starts[i].Corner, used[i]).CopyTo(corners.AsSpan(seen));
            seen += used[i];
        }

        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        program.Use();
        program.Set("view", view.Matrix);
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BufferData<Lit>(BufferTargetARB.ArrayBuffer, vertices.AsSpan(0, vertexCount), BufferUsageARB.StreamDraw);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, corners.AsSpan(0, seen), BufferUsageARB.StreamDraw);
        gl.DrawElements(PrimitiveType.Triangles, (uint)seen, DrawElementsType.UnsignedInt, null);
        gl.BindVertexArray(0);
    }

    void Light(Figure figure, int first)
    {
        var joints = figure.Placed.Joints.Span;
        ReadOnlySpan<Vertex> body = figure.Mesh.Vertices;
        float outline = view.OutlineAtOne;
        var eye = view.Watcher;
        var matrix = view.Matrix;
        var depth = new Vector4(matrix.M14, matrix.M24, matrix.M34, matrix.M44);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < body.Length; i++)
        {
            ref readonly var vertex = ref body[i];
            ref readonly var joint = ref joints[vertex.Traits.Z];
            var place = Vector3.Transform(vertex.Place, joint);
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            vertices[first + i] = vertex.Outwards == default
                ? new(place, Shade(vertex, joint, Vector3.Normalize(eye - place), figure.Flash))
                : Ink(vertex, joint, place, eye, outline * Vector4.Dot(depth, new(place, 1)));
        }
        figure.Covers = (low, high);
    }

    /// <summary>Keeps the triangles that are seen: the fronts of the faces, the backs of the outline.</summary>
    int Pick(Mesh mesh, int first, Span<uint> picked)
    {
        var eye = view.Watcher;
        int count = 0;
        for (int i = 0; i < mesh.Corners.Length; i += 3)
        {
            uint a = (uint)first + mesh.Corners[i], b = (uint)first + mesh.Corners[i + 1], c = (uint)first + mesh.Corners[i + 2];
            var place = vertices[a].Place;
            float facing = Vector3.Dot(Vector3.Cross(vertices[b].Place - place, vertices[c].Place - place), eye - place);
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
        float gloss = (sbyte)vertex.Traits.Y / 127f, lift = gloss < 0 ? 0.18f : gloss > 0.24f ? 0.12f : 0;
        float rim = 0.22f * Ramp(0.5f, 0.8f, 1 - Vector3.Dot(normal, toEye)) * Ramp(0.05f, 0.4f, Vector3.Dot(normal, light.Rim));
        var colour = vertex.Colour.AsColour() * (1 + rim) + new Vector3(0.5f * rim + flash);
        return Bytes.Colour(colour, (Vector3.Dot(normal, light.Key) + lift + 1) / 2.2f);
    }

    /// <summary>The same outline as that of single figures.</summary>
    /// <param name="width">Of the line at this distance, in units.</param>
    static Lit Ink(in Vertex vertex, in Matrix4x4 joint, Vector3 place, Vector3 eye, float width)
    {
        var away = place - eye;
        var outwards = Vector3.Normalize(Vector3.TransformNormal(vertex.Outwards.AsDirection(), joint));
        return new(
            place + outwards * (width * vertex.Traits.W * 0.01f) + away * (BehindFaces / away.Length()),
            Bytes.Colour(Vector3.Lerp(new(0.14f, 0.085f, 0.065f), vertex.Colour.AsColour() * 0.30f, 0.35f), 1));
    }

    static float Ramp(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
