using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>
/// Equal cells in rows, parted by separators: children with a <see cref="LayoutHint"/>, which have a size of their own and
/// begin a new row. Places are set only when <see cref="Execute"/> is called.
/// </summary>
public sealed class GridLayerExpand : Component
{
    public Vector2 cellSize { get; set; } = new(100);
    public Vector2 ignorerSize { get; set; } = new(100);
    public Vector2 spacing { get; set; }

    /// <summary>Where the block of cells stands: 0 upper left, 1 upper middle … 8 lower right.</summary>
    public int childAlignment { get; set; }
    public int m_ConstraintCount { get; set; } = 2;

    public List<Node> Children { get; } = [];

    public void Execute()
    {
        Children.Clear();
        Children.AddRange(Node.Children);
        if (Children.Count == 0) return;
        int columns = Math.Max(1, m_ConstraintCount);
        int lines = Math.Clamp((int)MathF.Ceiling(Children.Count / (float)columns - .001f), 1, Children.Count);
        int across = Math.Clamp(columns, 1, (Children.Count + lines - 1) / lines);
        var needed = new Vector2(across, lines) * (cellSize + spacing) - spacing;
        var start = (Node.Box.Size - needed) * new Vector2(childAlignment % 3, childAlignment / 3) * .5f;
        int skip = 0, separators = 0;
        for (int i = 0; i < Children.Count; i++)
        {
            var child = Children[i];
            int row = (i + skip) / columns, column = (i + skip) % columns;
            if (child.Get<LayoutHint>() != null)
            {
                Put(child, new(0, start.Y + (cellSize.Y + spacing.Y) * (row + column)), ignorerSize);
                separators++;
                if (column != 1) skip++;
            }
            else
            {
                var place = start + (cellSize + spacing) * new Vector2(column, row);
                Put(child, place + new Vector2(0, separators * ignorerSize.Y - skip * cellSize.Y), cellSize);
            }
        }
    }

    static void Put(Node child, Vector2 fromUpperLeft, Vector2 size)
    {
        child.Box.Inset(Edge.Left, fromUpperLeft.X, size.X);
        child.Box.Inset(Edge.Top, fromUpperLeft.Y, size.Y);
    }
}
