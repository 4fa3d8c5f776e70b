using System.Runtime.CompilerServices;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Something with a size that its content asks for.</summary>
public interface IWantsSize
{
    float WantedWidth { get; }
    float HeightFor(float width);
}

public enum Align { Start, Middle, End, Stretch }

/// <summary>
/// Places the children of its node. Places are worked out at the end of each frame, but set only when something they depend
/// on has changed, so that a motion may move a child.
/// </summary>
public abstract class Arrangement : Component, IWantsSize
{
    protected readonly List<Node> Cells = [];
    int _placed;

    public Edges Padding { get; set; }

    /// <summary>What the padding takes of the node's size.</summary>
    protected Vector2 Rim => new(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);

    /// <summary>Where the children stand from left to right.</summary>
    public Align Across { get; set; }

    /// <summary>Where they stand from top to bottom.</summary>
    public Align Down { get; set; }

    public abstract float WantedWidth { get; }
    public abstract float HeightFor(float width);

    /// <summary>Works out the places for a node of this size, by <see cref="Put"/>.</summary>
    protected abstract void Place(Vector2 size);

    /// <summary>What the places depend on, besides the node's size and the children.</summary>
    protected abstract int Settings { get; }

    /// <summary>Sets all sizes and places below a node at once instead of at the end of the frame.</summary>
    public static void Arrange(Node node) => Arrange(node, sized: false);

    static void Arrange(Node node, bool sized)
    {
        if (!node.Active || node.Layer == Layers.HideUI) return;
        Arrangement? arrangement = null;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsOn) continue;
            if (components[i] is Arrangement found) arrangement = found;
            else if (components[i] is Fit fit && !sized) fit.Apply();
        }
        arrangement?.Refresh();
        for (int i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            Arrange(child, arrangement != null && child.Get<LayoutHint>() is not { Free: true });
        }
    }

    void Refresh()
    {
        if (Fingerprint() == _placed) return;
        Place(Node.Box.Size);
        _placed = Fingerprint(); // children may have got other sizes
    }

    int Fingerprint()
    {
        Collect();
        var state = new HashCode();
        state.Add((Node.Box.Size, Padding, Across, Down, Settings));
        foreach (var cell in Cells)
        {
            var hint = cell.Get<LayoutHint>();
            float width = WidthOf(cell);
            state.Add((RuntimeHelpers.GetHashCode(cell), hint?.Grow, hint?.WholeRow, width, HeightOf(cell, width)));
        }
        return state.ToHashCode();
    }

    protected void Collect()
    {
        Cells.Clear();
        for (int i = 0; i < Node.Children.Count; i++)
            if (Node.Children[i] is { Active: true } child && child.Get<LayoutHint>() is not { Free: true }) Cells.Add(child);
    }

    protected static float WidthOf(Node cell) =>
        cell.Get<Fit>() is { IsOn: true, Wide: true } fit ? fit.WidthNow : cell.Box.Width;

    protected static float HeightOf(Node cell, float width) =>
        cell.Get<Fit>() is { IsOn: true, High: true } fit ? fit.HeightAt(width) : cell.Box.Height;

    /// <summary>Places a child by its distance from the upper left corner.</summary>
    protected static void Put(Node cell, float left, float top, Vector2 size)
    {
        var box = cell.Box;
        (box.AnchorMin, box.AnchorMax, box.Extra) = (new(0, 1), new(0, 1), size);
        box.Position = new(left + box.Pivot.X * size.X, -top - (1 - box.Pivot.Y) * size.Y);
    }

    protected static float Start(Align align, float room) => align switch { Align.Middle => room / 2, Align.End => room, _ => 0 };
}

/// <summary>What a child tells the arrangement that it stands in.</summary>
public sealed class LayoutHint : Component
{
    /// <summary>It is left where it is.</summary>
    public bool Free { get; set; }

    /// <summary>Its share of the room that the others leave in a row or column.</summary>
    public float Grow { get; set; }

    /// <summary>In a grid: a row of its own, as wide as the grid.</summary>
    public bool WholeRow { get; set; }
}

/// <summary>Gives its node the size that the content asks for: a text, a row, a column or a grid on the same node.</summary>
public sealed class Fit : Component
{
    public bool Wide { get; set; } = true;
    public bool High { get; set; } = true;

    public float LeastWidth { get; set; }
    public float LeastHeight { get; set; }

    /// <summary>Texts are wrapped beyond it.</summary>
    public float MostWidth { get; set; } = float.PositiveInfinity;

    internal float WidthNow => Math.Clamp(Content?.WantedWidth ?? Node.Box.Width, LeastWidth, Math.Max(LeastWidth, MostWidth));

    internal float HeightAt(float width) => Math.Max(LeastHeight, Content?.HeightFor(width) ?? Node.Box.Height);

    IWantsSize? Content => Node.Get<IWantsSize>();

    internal void Apply()
    {
        var box = Node.Box;
        float width = Wide ? WidthNow : box.Width;
        if (Wide && width != box.Width) box.Width = width;
        if (High && HeightAt(width) is var height && height != box.Height) box.Height = height;
    }
}
