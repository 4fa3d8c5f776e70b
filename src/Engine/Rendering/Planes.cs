using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Draws paintings in the world.</summary>
sealed class Planes
{
    readonly GL _gl;
    readonly ShaderProgram _plain, _ground, _groundShadow;
    readonly uint _array, _buffer;
    float[] _corners = [];
    Vector2 _upperLeft, _lowerRight = Vector2.One; // of the part of the painting that is shown

    public Planes(GL gl)
    {
        _gl = gl;
        _plain = new(gl, Shaders.PlaneVertex, Shaders.PlaneFragment);
        _ground = new(gl, Shaders.PlaneVertex, Shaders.GroundFragment);
        _groundShadow = new(gl, Shaders.PlaneVertex, Shaders.GroundShadowFragment);
        _array = gl.GenVertexArray();
        gl.BindVertexArray(_array);
        _buffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, 20, 0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, 20, 12);
    }

    /// <summary>Fills the whole picture with a part of the painting, behind everything.</summary>
    /// <param name="from">Upper left corner of that part; 1 = the whole painting. Beyond its sides it goes on mirrored.</param>
    /// <param name="ends">It ends there instead, and leaves what is drawn already.</param>
    public void Backdrop(PaintingTexture painting, Vector2 from, Vector2 to, bool ends = false)
    {
        var screen = Panel.Screen;
        if (ends)
        {
            float left = Math.Max(0, from.X), right = Math.Min(1, to.X), across = to.X - from.X;
            screen = Panel.Standing((left + right - from.X - to.X) / across, -1, 0, 2 * (right - left) / across, 2);
            (from.X, to.X) = (left, right);
        }
        _plain.Use();
        _plain.Set("view", Matrix4x4.Identity);
        (_upperLeft, _lowerRight) = (from, to);
        Draw(_plain, painting, false, false, screen);
        (_upperLeft, _lowerRight) = (Vector2.Zero, Vector2.One);
    }

    /// <summary>The floor of a scene; things stand on it and throw their shadows.</summary>
    /// <param name="beyond">So many of its own widths it goes on mirrored at each side.</param>
    public void Ground(PaintingTexture painting, View view, Light light, ShadowMap? shadows, Panel plane, float beyond)
    {
        var program = shadows == null ? _ground : _groundShadow;
        program.Use();
        program.Set("view", view.Matrix);
        program.Set("eye", view.Watcher);
        program.Set("mist", light.Mist);
        program.Set("mistRange", light.MistRange);
        if (shadows != null)
        {
            program.Set("shadows", 1);
            program.Set("toShadows", shadows.Matrix);
            shadows.Bind();
        }
        (_upperLeft.X, _lowerRight.X) = (-beyond, 1 + beyond);
        Draw(program, painting, true, true, plane.Widened(beyond));
        (_upperLeft.X, _lowerRight.X) = (0, 1);
    }

    /// <summary>Things without a body, drawn over what is there: mist, the dark spot under a figure.</summary>
    public void Veils(PaintingTexture painting, View view, params ReadOnlySpan<Panel> planes)
    {
        _plain.Use();
        _plain.Set("view", view.Matrix);
        Draw(_plain, painting, true, false, planes);
    }

    void Draw(ShaderProgram program, PaintingTexture painting, bool tested, bool solid, params ReadOnlySpan<Panel> planes)
    {
        if (_corners.Length < planes.Length * 30) _corners = new float[planes.Length * 30];
        int count = 0;
        foreach (var plane in planes)
        {
            Corner(plane.LowerLeft, _upperLeft.X, _lowerRight.Y);
            Corner(plane.LowerRight, _lowerRight.X, _lowerRight.Y);
            Corner(plane.UpperRight, _lowerRight.X, _upperLeft.Y);
            Corner(plane.LowerLeft, _upperLeft.X, _lowerRight.Y);
            Corner(plane.UpperRight, _lowerRight.X, _upperLeft.Y);
            Corner(plane.UpperLeft, _upperLeft.X, _upperLeft.Y);
        }

        program.Set("picture", 2);
        _gl.ActiveTexture(TextureUnit.Texture2);
        _gl.BindTexture(TextureTarget.Texture2D, painting.Texture);
        _gl.Disable(EnableCap.CullFace);
        if (tested) _gl.Enable(EnableCap.DepthTest);
        else _gl.Disable(EnableCap.DepthTest);
        _gl.DepthMask(solid);
        _gl.Enable(EnableCap.Blend);
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        _gl.BindVertexArray(_array);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        _gl.BufferData<float>(BufferTargetARB.ArrayBuffer, _corners.AsSpan(0, count), BufferUsageARB.StreamDraw);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)count / 5);
        _gl.DepthMask(true);

        void Corner(Vector3 place, float x, float y)
        {
            (_corners[count], _corners[count + 1], _corners[count + 2], _corners[count + 3], _corners[count + 4]) =
                (place.X, place.Y, place.Z, x, y);
            count += 5;
        }
    }
}
