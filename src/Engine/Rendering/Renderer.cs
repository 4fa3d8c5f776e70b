/*
 * Draws each mesh in two passes, faces and then outline, and fills shadow maps from the same
 * models with depth alone. Begin picks the face program and sets what holds for the whole view;
 * Draw then adds only what differs from model to model, so it relies on Begin. Fill changes the
 * culling and the program's state for its own use, so it belongs before Begin, not between Begin
 * and Draw.
 */
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Draws painted models: first their faces in three steps of light, then their outline.</summary>
sealed class Renderer
{
    readonly GL _gl;
    readonly ShaderProgram _toon, _toonShadow, _outline, _depth;
    readonly ModelStore _models;
    /// <summary>
    /// By reference, because a record would otherwise compare by value; Bind compares the same way,
    /// so each book object gets one set of textures, kept for later views.
    /// </summary>
    readonly Dictionary<PatternBook, PatternTextures> _books = new(ReferenceEqualityComparer.Instance);
    PatternTextures? _patterns; // those that are bound
    ShaderProgram _faces; // of the current view
    float _outlineWidth;

    public Renderer(GL gl, ModelStore models)
    {
        (_gl, _models) = (gl, models);
        _toon = _faces = new(gl, Shaders.ToonVertex, Shaders.ToonFragment);
        _toonShadow = new(gl, Shaders.ToonVertex, Shaders.ToonShadowFragment);
        _outline = new(gl, Shaders.OutlineVertex, Shaders.OutlineFragment);
        _depth = new(gl, Shaders.DepthVertex, Shaders.DepthFragment);
    }

    /// <summary>Prepares for models that are seen in this view; nothing else may be drawn in between.</summary>
    public void Begin(View view, Light light, ShadowMap? shadows = null)
    {
        _faces = shadows != null ? _toonShadow : _toon;
        _outlineWidth = view.OutlineAtOne;
        _gl.Enable(EnableCap.DepthTest);
        _gl.DepthFunc(DepthFunction.Lequal);
        _gl.DepthMask(true);
        _gl.Disable(EnableCap.Blend);
        _gl.Enable(EnableCap.CullFace);
        _gl.FrontFace(FrontFaceDirection.Ccw);
        // Forgets what was bound, so that the first Draw binds its patterns again, whatever other
        // code has bound since the last view.
        _patterns = null;
        // The faces come second, so that their program is the one in use for the values set below.
        Light(_outline);
        Light(_faces);
        _faces.Set("key", light.Key);
        _faces.Set("rim", light.Rim);
        // Texture unit 0 is where PatternTextures binds its layers; the shadows are read from unit
        // 1.
        _faces.Set("patterns", 0);
        if (shadows == null) return;
        shadows.Bind();
        _faces.Set("shadows", 1);
        _faces.Set("toShadows", shadows.Matrix);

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
    /// <param name="flash">White light on top of its colours, 0 … 1.</param>
    public void Draw(in Placed placed, float ink = 1, float flash = 0)
    {
        var joints = placed.Joints.Span;
        var model = _models[placed.Mesh];
        var patterns = Bind(placed.Mesh.Patterns);
        // Pictures lie behind the patterns: in a book of 20 the first gets layer 20. 0 means that
        // the mesh has none.
        int picture = placed.Mesh.Picture != null ? patterns.Layer(placed.Mesh.Picture) : 0;
        _faces.Use();
        _faces.Set("joints", joints);
        _faces.Set("ownPicture", (float)picture);
        _faces.Set("flash", flash);
        _gl.CullFace(TriangleFace.Back);
        model.DrawFaces();
        _outline.Use();
        _outline.Set("joints", joints);
        _outline.Set("width", _outlineWidth * ink);
        // Leaves only the sides turned away, so that the outline doesn't cover the faces just
        // drawn.
        _gl.CullFace(TriangleFace.Front);
        model.DrawOutline();
    }

    PatternTextures Bind(PatternBook book)
    {
        if (ReferenceEquals(book, _patterns?.Book)) return _patterns;
        // A miss sets the field to null, but it is filled again at once.
        if (!_books.TryGetValue(book, out _patterns)) _books[book] = _patterns = new(_gl, book);
        _patterns.Bind();
        return _patterns;
    }

    /// <summary>Draws what the sun sees of the models.</summary>
    public void Fill(ShadowMap shadows, Light light, Vector3 centre, double radius, params IEnumerable<Placed> things)
    {
        shadows.Begin(centre, (float)radius, light.Key);
        _gl.Enable(EnableCap.DepthTest);
        // Both sides of a face are drawn here; Begin turns culling on again.
        _gl.Disable(EnableCap.CullFace);
        _depth.Use();
        _depth.Set("view", shadows.Matrix);
        foreach (var placed in things)
        {
            _depth.Set("joints", placed.Joints.Span);
            _models[placed.Mesh].DrawFaces();
        }
    }
}
