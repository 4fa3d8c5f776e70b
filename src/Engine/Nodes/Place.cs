namespace Qingshi.Engine.Nodes;

// Places: x to the right, y up, z forwards, away from the viewer. Flat nodes (those with a Box) get their position from it.
public sealed partial class Node
{
    Vector3 _position;

    /// <summary>The rectangle of a flat node; asking for it makes the node flat.</summary>
    public Box Box => field ??= new Box(this);

    /// <summary>Relative to the parent; for a flat node from the parent's pivot to its own.</summary>
    public Vector3 Position
    {
        get => _flat ? new(Box.LocalPoint, _position.Z) : _position;
        set
        {
            if (_flat) Box.LocalPoint = new(value.X, value.Y);
            _position = value;
        }
    }

    bool _flat;

    public bool Flat => _flat;

    internal void MakeFlat() => _flat = true;

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Turns about the three axes in degrees, as x, y, z; applied in the order z, x, y.</summary>
    public Vector3 Turn
    {
        get => Angles.Of(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>From this node's space into its parent's.</summary>
    public Matrix4x4 ToParent =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    public Matrix4x4 ToWorld => _parent == null ? ToParent : ToParent * _parent.ToWorld;

    public Vector3 WorldPosition
    {
        get => _parent == null ? Position : Vector3.Transform(Position, _parent.ToWorld);
        set => Position = _parent == null ? value : _parent.FromWorld(value);
    }

    public Quaternion WorldRotation
    {
        get => _parent == null ? Rotation : _parent.WorldRotation * Rotation;
        set => Rotation = _parent == null ? value : Quaternion.Inverse(_parent.WorldRotation) * value;
    }

    /// <summary>A point of the world in this node's own space.</summary>
    public Vector3 FromWorld(Vector3 point) =>
        Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    /// <summary>Moves below another parent; with <paramref name="keepPlace"/> the node stays where it is seen.</summary>
    public void MoveTo(Node parent, bool keepPlace)
    {
        if (!keepPlace)
        {
            Parent = parent;
            return;
        }
        var (place, turn, size) = (WorldPosition, WorldRotation, Size(this));
        Parent = parent;
        Scale = size / Size(parent);
        (WorldPosition, WorldRotation) = (place, turn);

        static Vector3 Size(Node node)
        {
            var size = node.Scale;
            for (var above = node._parent; above != null; above = above._parent) size *= above.Scale;
            return size;
        }
    }
}
