/*
 * Compiles a vertex and a fragment source, links them into one OpenGL program and hands values to
 * its uniforms. The constructor throws with the driver's log if compiling or linking fails, so a
 * finished object holds a linked program. Call Use before Set: glUniform writes to the program in
 * use, which need not be the one held here.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>A linked program and its parameters by name.</summary>
sealed class ShaderProgram
{
    readonly GL _gl;
    readonly uint _program;
    readonly Dictionary<string, int> _places = [];

    public ShaderProgram(GL gl, string vertex, string fragment)
    {
        _gl = gl;
        _program = gl.CreateProgram();
        foreach (var (type, source) in ((ShaderType, string)[])[(ShaderType.VertexShader, vertex), (ShaderType.FragmentShader, fragment)])
        {
            uint shader = gl.CreateShader(type);
            // The version directive must come first in a shader, so the sources leave it out and
            // may begin with a #define.
            gl.ShaderSource(shader, "#version 330 core\n" + source);
            gl.CompileShader(shader);
            if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
                throw new InvalidOperationException(gl.GetShaderInfoLog(shader));
            gl.AttachShader(_program, shader);
            gl.DeleteShader(shader);
        }
        gl.LinkProgram(_program);
        if (gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException(gl.GetProgramInfoLog(_program));
    }

    public void Use() => _gl.UseProgram(_program);

    public void Set(string name, int value) => _gl.Uniform1(Place(name), value);
    public void Set(string name, float value) => _gl.Uniform1(Place(name), value);
    public void Set(string name, Vector2 value) => _gl.Uniform2(Place(name), value);
    public void Set(string name, Vector3 value) => _gl.Uniform3(Place(name), value);
    public void Set(string name, Vector4 value) => _gl.Uniform4(Place(name), value);
    /// <summary>
    /// Not transposed: rows of Matrix4x4 arrive as columns, which suits matrix * vector in the
    /// shaders.
    /// </summary>
    public void Set(string name, params ReadOnlySpan<Matrix4x4> values) =>
        _gl.UniformMatrix4(Place(name), (uint)values.Length, false, MemoryMarshal.Cast<Matrix4x4, float>(values));

    int Place(string name)
    {
        // A name that the program lacks gives -1, which is remembered too and which glUniform
        // ignores.
        if (!_places.TryGetValue(name, out int place)) _places[name] = place = _gl.GetUniformLocation(_program, name);
        return place;
    }
}
