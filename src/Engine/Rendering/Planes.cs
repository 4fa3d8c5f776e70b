using Qingshi.Engine.Models;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Draws paintings in the world.</summary>
sealed class Planes
{
    readonly GL gl;
    readonly ShaderProgram plain, ground;
    readonly uint array, buffer;
    float[] corners = [];
    Vector2 upperLeft, lowerRight = Vector2.One; // of the part of the painting that is shown

    public Planes(GL gl)
    {
        this.gl = gl;
        plain = new(gl, Shaders.PlaneVertex, Shaders.PlaneFragment);
        ground = new(gl, Shaders.PlaneVertex, Shaders.GroundFragment);
        array = gl.GenVertexArray();
        gl.BindVertexArray(array);
        buffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, 20, 0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, 20, 12);
    }

    /// <summary>Fills the whole picture with a part of the painting, behind everything.</summary>
    /// <param name="from">Upper left corner of that part; 1 = the whole painting. Beyond its sides it goes on mirrored.</param>
    public void Backdrop(PaintingTexture painting, Vector2 from, Vector2 to)
    {
        plain.Use();
        plain.Set("view", Matrix4x4.Identity);
        (upperLeft, lowerRight) = (from, to);
        Draw(plain, painting, false, false, Panel.Screen);
        (upperLeft, lowerRight) = (Vector2.Zero, Vector2.One);
    }

    /// <summary>The floor of a scene; things stand on it and throw their shadows.</summary>
    public void Ground(PaintingTexture painting, View view, Light light, ShadowMap? shadows, Panel plane)
    {
        ground.Use();
        ground.Set("view", view.Matrix);
        ground.Set("eye", view.Watcher);
        ground.Set("mist", light.Mist);
        ground.Set("mistRange", light.MistRange);
        ground.Set("shadowed", shadows == null ? 0f : 1f);
        ground.Set("shadows", 1);
        if (shadows != null) ground.Set("toShadows", shadows.Matrix);
        shadows?.Bind();
        Draw(ground, painting, true, true, plane);
    }

    /// <summary>Things without a body, drawn over what is there: mist, the dark spot under a figure.</summary>
    public void Veils(PaintingTexture painting, View view, params ReadOnlySpan<Panel> planes)
    {
        plain.Use();
        plain.Set("view", view.Matrix);
        Draw(plain, painting, true, false, planes);
    }

    void Draw(ShaderProgram program, PaintingTexture painting, bool tested, bool solid, params ReadOnlySpan<Panel> planes)
    {
        if (corners.Length < planes.Length * 30) corners = new float[planes.Length * 30];
        int count = 0;
        foreach (var plane in planes)
        {
            Corner(plane.LowerLeft, upperLeft.X, lowerRight.Y);
            Corner(plane.LowerRight, lowerRight.X, lowerRight.Y);
            Corner(plane.UpperRight, lowerRight.X, upperLeft.Y);
            Corner(plane.LowerLeft, upperLeft.X, lowerRight.Y);
            Corner(plane.UpperRight, lowerRight.X, upperLeft.Y);
            Corner(plane.UpperLeft, upperLeft.X, upperLeft.Y);
        }

        program.Set("picture", 2);
        gl.ActiveTexture(TextureUnit.Texture2);
        gl.BindTexture(TextureTarget.Texture2D, painting.Texture);
        gl.Disable(EnableCap.CullFace);
        if (tested) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
        gl.DepthMask(solid);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData<float>(BufferTargetARB.ArrayBuffer, corners.AsSpan(0, count), BufferUsageARB.StreamDraw);
        gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)count / 5);
        gl.DepthMask(true);

        void Corner(Vector3 place, float x, float y)
        {
            (corners[count], corners[count + 1], corners[count + 2], corners[count + 3], corners[count + 4]) = (place.X, place.Y, place.Z, x, y);
            count += 5;
        }
    }
}
