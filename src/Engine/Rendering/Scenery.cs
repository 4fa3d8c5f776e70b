namespace Qingshi.Engine.Rendering;

/// <summary>
/// A place to look at: a painted scroll behind it, a painted floor, things that stand still, and mist. It is described
/// here and drawn by a stage; nothing in it moves.
/// </summary>
public sealed class Scenery
{
    public required Light Light { get; init; }

    /// <summary>Paints the scroll at a size in pixels.</summary>
    public Func<int, int, SKImage>? Scroll { get; init; }

    /// <summary>Paints what hangs mirrored beside the scroll in a wide window, if not the same: there is but one sun.</summary>
    public Func<int, int, SKImage>? ScrollBeyond { get; init; }

    /// <summary>The size at which it is painted.</summary>
    public SKSizeI ScrollSize { get; init; } = new(1920, 1080);

    /// <summary>A point on the far edge of the floor. The scroll keeps its foot there when the camera moves.</summary>
    public Vector3 FarEdge { get; init; }

    /// <summary>The view for which the scroll was painted.</summary>
    public View? Home { get; init; }

    public Func<SKImage>? Floor { get; init; }

    /// <summary>Begins to paint on other processors, long before anything is seen. Any thread may ask for it.</summary>
    public void Prepare() => Easels.Begin(this);

    public Panel FloorPanel { get; init; }

    /// <summary>So many of its own widths the floor goes on mirrored at each side, for windows that are wider than usual.</summary>
    public float FloorBeyond { get; init; }

    public IReadOnlyList<Prop> Props { get; init; } = [];

    /// <summary>If not 0, the props stand once more so far to the left and to the right, where a wide window shows that much.</summary>
    public float Repeat { get; init; }

    public IReadOnlyList<Panel> Mists { get; init; } = [];

    public Func<SKImage>? Mist { get; init; }

    /// <summary>Factor on the width of the outlines.</summary>
    public float Ink { get; init; } = 1;

    /// <summary>Things within this ball throw shadows on each other.</summary>
    public (Vector3 Centre, float Radius)? Shadows { get; init; }

    /// <summary>Named places, such as those where signs hang.</summary>
    public IReadOnlyDictionary<string, Vector3> Spots { get; init; } = new Dictionary<string, Vector3>();

    /// <summary>Where lanterns glow.</summary>
    public IReadOnlyList<Vector3> Lamps { get; init; } = [];
}

/// <summary>A thing that stands still.</summary>
public readonly record struct Prop(Mesh Mesh, Matrix4x4 Place);
