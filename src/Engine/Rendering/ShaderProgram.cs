using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>A linked program and its parameters by name.</summary>
sealed class ShaderProgram
{
    readonly GL gl;
    readonly uint program;
    readonly Dictionary<string, int> places = [];

    public ShaderProgram(GL gl, string vertex, string fragment)
    {
        this.gl = gl;
        program = gl.CreateProgram();
        foreach (var (type, source) in ((ShaderType, string)[])[(ShaderType.VertexShader, vertex), (ShaderType.FragmentShader, fragment)])
        {
            uint shader = gl.CreateShader(type);
            gl.ShaderSource(shader, "#version 330 core\n" + source);
            gl.CompileShader(shader);
            if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0) throw new InvalidOperationException(gl.GetShaderInfoLog(shader));
            gl.AttachShader(program, shader);
            gl.DeleteShader(shader);
        }
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidOperationException(gl.GetProgramInfoLog(program));
    }

    public void Use() => gl.UseProgram(program);

    public void Set(string name, int value) => gl.Uniform1(Place(name), value);
    public void Set(string name, float value) => gl.Uniform1(Place(name), value);
    public void Set(string name, Vector2 value) => gl.Uniform2(Place(name), value);
    public void Set(string name, Vector3 value) => gl.Uniform3(Place(name), value);
    public void Set(string name, Vector4 value) => gl.Uniform4(Place(name), value);
    public void Set(string name, params ReadOnlySpan<Matrix4x4> values) =>
        gl.UniformMatrix4(Place(name), (uint)values.Length, false, MemoryMarshal.Cast<Matrix4x4, float>(values));

    int Place(string name)
    {
        if (!places.TryGetValue(name, out int place)) places[name] = place = gl.GetUniformLocation(program, name);
        return place;
    }
}
