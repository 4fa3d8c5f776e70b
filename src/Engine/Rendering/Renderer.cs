using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Draws painted models: first their faces in three steps of light, then their outline.</summary>
sealed class Renderer
{
    readonly GL gl;
    readonly ShaderProgram toon, toonShadow, outline, depth;
    readonly PatternTextures patterns;
    readonly ModelStore models;
    ShaderProgram faces; // of the current view
    float outlineWidth;

    public Renderer(GL gl, ModelStore models, PatternTextures patterns)
    {
        (this.gl, this.models, this.patterns) = (gl, models, patterns);
        toon = faces = new(gl, Shaders.ToonVertex, Shaders.ToonFragment);
        toonShadow = new(gl, Shaders.ToonVertex, Shaders.ToonShadowFragment);
        outline = new(gl, Shaders.OutlineVertex, Shaders.OutlineFragment);
        depth = new(gl, Shaders.DepthVertex, Shaders.DepthFragment);
    }

    /// <summary>Prepares for models that are seen in this view; nothing else may be drawn in between.</summary>
    public void Begin(View view, Light light, ShadowMap? shadows = null)
    {
        faces = shadows != null ? toonShadow : toon;
        outlineWidth = view.OutlineAtOne;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.CullFace);
        gl.FrontFace(FrontFaceDirection.Ccw);
        patterns.Bind();
        Light(outline);
        Light(faces);
        faces.Set("key", light.Key);
        faces.Set("rim", light.Rim);
        faces.Set("patterns", 0);
        if (shadows == null) return;
        shadows.Bind();
        faces.Set("shadows", 1);
        faces.Set("toShadows", shadows.Matrix);

        void Light(ShaderProgram program)
        {
            program.Use();
            program.Set("view", view.Matrix);
            program.Set("eye", view.Watcher);
            program.Set("mist", light.Mist);
            program.Set("mistRange", light.MistRange);
        }
    }

    /// <param name="ink">Factor on the width of the outline.</param>
    public void Draw(in Placed placed, float ink = 1)
    {
        var joints = placed.Joints.Span;
        var model = models[placed.Mesh];
        int picture = placed.Mesh.Picture != null ? patterns.Layer(placed.Mesh.Picture) : 0;
        faces.Use();
        faces.Set("joints", joints);
        faces.Set("ownPicture", (float)picture);
        gl.CullFace(TriangleFace.Back);
        model.DrawFaces();
        outline.Use();
        outline.Set("joints", joints);
        outline.Set("width", outlineWidth * ink);
        gl.CullFace(TriangleFace.Front);
        model.DrawOutline();
    }

    /// <summary>Draws what the sun sees of the models.</summary>
    public void Fill(ShadowMap shadows, Light light, Vector3 centre, double radius, params IEnumerable<Placed> things)
    {
        shadows.Begin(centre, (float)radius, light.Key);
        gl.Enable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        depth.Use();
        depth.Set("view", shadows.Matrix);
        foreach (var placed in things)
        {
            depth.Set("joints", placed.Joints.Span);
            models[placed.Mesh].DrawFaces();
        }
    }
}
