using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>The places of nodes on the screen. Boxes count y upwards, the drawing counts it downwards.</summary>
static class Flat
{
    /// <summary>A node's pivot seen from its parent's, with its size, from the parent's size alone.</summary>
    public static Vector2 Place(Node node, Vector2 outer, Vector2 outerPivot, out Vector2 size, out Vector2 pivot)
    {
        if (!node.Flat)
        {
            size = pivot = default;
            return new(node.Position.X, node.Position.Y);
        }
        var box = node.Box;
        var span = box.AnchorMax - box.AnchorMin;
        size = box.Extra + span * outer;
        pivot = box.Pivot;
        return (box.AnchorMin + span * pivot - outerPivot) * outer + box.Position;
    }

    /// <summary>The rectangle, with y down, of a node whose pivot lies at a point.</summary>
    public static SKRect Area(Vector2 size, Vector2 pivot, float x, float y) =>
        SKRect.Create(x - pivot.X * size.X, y - (1 - pivot.Y) * size.Y, size.X, size.Y);

    public static bool Straight(Node node) => node.Rotation.IsIdentity && node.Scale is { X: 1, Y: 1 };

    /// <summary>The node's own turn and scale, as they are seen from the front.</summary>
    public static SKMatrix Turn(Node node) =>
        Matrix(Matrix4x4.CreateScale(node.Scale) * Matrix4x4.CreateFromQuaternion(node.Rotation));

    public static SKMatrix Matrix(in Matrix4x4 m) => new(m.M11, -m.M21, m.M41, -m.M12, m.M22, -m.M42, 0, 0, 1);

    /// <summary>A point of the parent's space, counted from the node's pivot, in the node's own space; both with y up.</summary>
    public static Vector2 Inside(Node node, Vector2 point)
    {
        if (Straight(node)) return point;
        var m = Matrix4x4.CreateScale(node.Scale) * Matrix4x4.CreateFromQuaternion(node.Rotation);
        float whole = m.M11 * m.M22 - m.M12 * m.M21;
        return MathF.Abs(whole) < 1e-6f
            ? new(float.NaN)
            : new Vector2(point.X * m.M22 - point.Y * m.M21, point.Y * m.M11 - point.X * m.M12) / whole;
    }

    /// <summary>Where a node stands on the screen, in units from the middle with y up: a rectangle around its corners.</summary>
    public static SKRect OnScreen(Node node)
    {
        var (size, pivot) = (node.Box.Size, node.Box.Pivot);
        return Matrix(node.ToWorld).MapRect(Area(size, pivot, 0, 0));
    }
}
