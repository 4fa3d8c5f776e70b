using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Rendering;

/// <summary>Has a place in the 3D world but no body: it is painted over what a camera sees.</summary>
public abstract class Overlay : Component
{
    static readonly List<Overlay> s_all = [];

    internal static List<Overlay> All => s_all; // a list, so that walking it every frame takes no memory

    /// <summary>The canvas counts in pixels of the camera's picture.</summary>
    protected internal abstract void Draw(SKCanvas canvas, SceneCamera camera, SKSizeI picture);

    protected override void Enabled() => s_all.Add(this);

    protected override void Disabled() => s_all.Remove(this);
}
