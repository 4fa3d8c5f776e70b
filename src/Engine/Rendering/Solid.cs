using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Rendering;

/// <summary>Something with a body in the 3D world. Cameras find it by its node's layer.</summary>
public abstract class Solid : Component
{
    static readonly List<Solid> s_all = [];

    /// <summary>All that are live, in the order in which they woke.</summary>
    internal static List<Solid> All => s_all; // a list, so that walking it every frame takes no memory

    /// <summary>The corners of its box in the node's own space, for hits.</summary>
    protected internal abstract (Vector3 Low, Vector3 High) Box { get; }

    protected override void Enabled() => s_all.Add(this);

    protected override void Disabled() => s_all.Remove(this);

    /// <summary>Puts itself into a camera's picture.</summary>
    /// <param name="place">From the body's own space into that of the picture; its front looks along the node's z.</param>
    /// <param name="sharpness">Pixels for one unit at the node.</param>
    protected internal abstract void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio);

    /// <summary>Where a ray of the world meets the box, as a distance; null if it misses.</summary>
    internal float? Hit(Vector3 from, Vector3 direction)
    {
        if (!Matrix4x4.Invert(Node.ToWorld, out var inside)) return null;
        Vector3 start = Vector3.Transform(from, inside), way = Vector3.TransformNormal(direction, inside);
        var (low, high) = Box;
        Vector3 a = (low - start) / way, b = (high - start) / way, near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float enters = MathF.Max(near.X, MathF.Max(near.Y, near.Z)), leaves = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
        return enters <= leaves && leaves >= 0 ? MathF.Max(0, enters) : null;
    }
}

/// <summary>A thing without a skeleton of its own: a chest, a projectile, a totem.</summary>
public sealed class ThingModel : Solid
{
    readonly Matrix4x4[] _place = new Matrix4x4[1];

    public Mesh? Mesh { get; set; }

    /// <summary>Turned half round like all bodies: the mesh's x is the thing's left.</summary>
    protected internal override (Vector3 Low, Vector3 High) Box => Mesh is not { } mesh ? default
        : (new(-mesh.High.X, mesh.Low.Y, mesh.Low.Z), new(-mesh.Low.X, mesh.High.Y, mesh.High.Z));

    protected internal override void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio)
    {
        if (Mesh == null) return;
        _place[0] = place;
        scene.Things.Add(new Placed(Mesh, _place));
    }
}

/// <summary>Takes hits and shows nothing: the door of a house that belongs to the scenery.</summary>
public sealed class HitBox : Solid
{
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Stands on the node.</summary>
    protected internal override (Vector3 Low, Vector3 High) Box => (new(-Size.X / 2, 0, -Size.Z / 2), new(Size.X / 2, Size.Y, Size.Z / 2));

    protected internal override void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio) { }
}
