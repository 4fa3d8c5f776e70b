namespace Qingshi.Engine.Nodes;

public enum Edge { Left, Right, Top, Bottom }

/// <summary>
/// The rectangle of a flat node, in canvas units with y up. Anchors are shares of the parent's rectangle (0,0 its lower
/// left corner); the rectangle follows them, moved by <see cref="Position"/> and grown by <see cref="Extra"/>.
/// </summary>
public sealed class Box
{
    static readonly Vector2 s_middle = new(.5f);
    readonly Node _node;

    internal Box(Node node)
    {
        _node = node;
        node.MakeFlat();
    }

    public Vector2 AnchorMin { get; set; } = s_middle;
    public Vector2 AnchorMax { get; set; } = s_middle;

    /// <summary>The point that stays when the size changes and about which the node turns and scales.</summary>
    public Vector2 Pivot { get; set; } = s_middle;

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Position { get; set; }

    /// <summary>What the size has beyond the distance of the anchors: with anchors in one point, the size itself.</summary>
    public Vector2 Extra { get; set; }

    Vector2 ParentSize => _node.Parent is { Flat: true } parent ? parent.Box.Size : Vector2.Zero;

    /// <summary>The size in use. Setting it leaves the anchors and the pivot's place.</summary>
    public Vector2 Size
    {
        get => AnchorMin == AnchorMax ? Extra : Extra + (AnchorMax - AnchorMin) * ParentSize;
        set => Extra = AnchorMin == AnchorMax ? value : value - (AnchorMax - AnchorMin) * ParentSize;
    }

    public float Width { get => Size.X; set => Size = new(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new(Size.X, value); }

    /// <summary>Gives it a size that no longer follows the parent's. The pivot keeps its place.</summary>
    public void Fix(Vector2 size)
    {
        AnchorMin = AnchorMax = AnchorMin + (AnchorMax - AnchorMin) * Pivot;
        Extra = size;
    }

    /// <summary>From the lower anchor to the lower left corner.</summary>
    public Vector2 LowerOffset
    {
        get => Position - Extra * Pivot;
        set
        {
            var change = value - LowerOffset;
            Extra -= change;
            Position += change * (Vector2.One - Pivot);
        }
    }

    /// <summary>From the upper anchor to the upper right corner.</summary>
    public Vector2 UpperOffset
    {
        get => Position + Extra * (Vector2.One - Pivot);
        set
        {
            var change = value - UpperOffset;
            Extra += change;
            Position += change * Pivot;
        }
    }

    /// <summary>The pivot seen from the parent's pivot.</summary>
    public Vector2 LocalPoint
    {
        get => FromAnchors() + Position;
        set => Position = value - FromAnchors();
    }

    Vector2 FromAnchors()
    {
        if (_node.Parent is not { Flat: true } parent) return Vector2.Zero;
        return (AnchorMin + (AnchorMax - AnchorMin) * Pivot - parent.Box.Pivot) * parent.Box.Size;
    }

    /// <summary>Fills the parent but for the margins.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (LowerOffset, UpperOffset) = (new(left, bottom), new(-right, -top));
    }

    /// <summary>Ties one direction to an edge of the parent: so far from it, so large.</summary>
    public void Inset(Edge edge, float distance, float size)
    {
        bool sideways = edge is Edge.Left or Edge.Right;
        float anchor = edge is Edge.Left or Edge.Bottom ? 0 : 1;
        float pivot = sideways ? Pivot.X : Pivot.Y;
        float place = anchor == 0 ? distance + size * pivot : -distance - size * (1 - pivot);
        if (sideways)
        {
            (AnchorMin, AnchorMax) = (AnchorMin with { X = anchor }, AnchorMax with { X = anchor });
            (Extra, Position) = (Extra with { X = size }, Position with { X = place });
        }
        else
        {
            (AnchorMin, AnchorMax) = (AnchorMin with { Y = anchor }, AnchorMax with { Y = anchor });
            (Extra, Position) = (Extra with { Y = size }, Position with { Y = place });
        }
    }

    internal void CopyFrom(Box other) =>
        (AnchorMin, AnchorMax, Pivot, Position, Extra) = (other.AnchorMin, other.AnchorMax, other.Pivot, other.Position, other.Extra);
}
