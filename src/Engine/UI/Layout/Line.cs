using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Children side by side.</summary>
public sealed class Row : Line
{
    Row? _like;

    public Row() => Down = Align.Middle;

    /// <summary>The heads over a list are like one of its rows: each child is as wide as the one in its place there.</summary>
    public Row? Like
    {
        get => _like;
        set => (_like, Gap, Padding) = (value, value?.Gap ?? Gap, value?.Padding ?? Padding);
    }

    private protected override bool IsDown => false;

    private protected override List<Node> Models
    {
        get
        {
            if (_like == null) return Cells;
            _like.Collect();
            return _like.Cells.Count >= Cells.Count ? _like.Cells
                : throw new InvalidOperationException($"{Node.Path} has more heads than {_like.Node.Path} has columns.");
        }
    }
}

/// <summary>Children below each other.</summary>
public sealed class Column : Line
{
    public Column() => Across = Align.Stretch;

    private protected override bool IsDown => true;
}

/// <summary>A row or a column. Stretched along its own direction, all children share the room that is left.</summary>
public abstract class Line : Arrangement
{
    readonly List<Vector2> _sizes = [];

    private protected abstract bool IsDown { get; }

    /// <summary>The children by whose widths the line is shared out.</summary>
    private protected virtual List<Node> Models => Cells;

    public float Gap { get; set; }

    protected override int Settings => Gap.GetHashCode();

    public override float WantedWidth
    {
        get
        {
            Collect();
            float width = 0;
            foreach (var cell in Cells) width = IsDown ? Math.Max(width, WidthOf(cell)) : width + WidthOf(cell);
            return Rim.X + width + (IsDown ? 0 : Gaps);
        }
    }

    public override float HeightFor(float width)
    {
        Collect();
        Measure(new(width - Rim.X, float.NaN));
        float height = 0;
        foreach (var size in _sizes) height = IsDown ? height + size.Y : Math.Max(height, size.Y);
        return Rim.Y + height + (IsDown ? Gaps : 0);
    }

    float Gaps => Gap * Math.Max(0, Cells.Count - 1);

    protected override void Place(Vector2 size)
    {
        var inner = size - Rim;
        Measure(inner);
        float used = Gaps;
        foreach (var cell in _sizes) used += IsDown ? cell.Y : cell.X;
        float at = IsDown ? Start(Down, inner.Y - used) : Start(Across, inner.X - used);
        for (int i = 0; i < Cells.Count; i++)
        {
            var cell = _sizes[i];
            float left = Padding.Left + (IsDown ? Start(Across, inner.X - cell.X) : at);
            float top = Padding.Top + (IsDown ? at : Start(Down, inner.Y - cell.Y));
            Put(Cells[i], left, top, cell);
            at += (IsDown ? cell.Y : cell.X) + Gap;
        }
    }

    // Heights depend on widths, so all widths come first.
    void Measure(Vector2 inner)
    {
        _sizes.Clear();
        var models = Models;
        foreach (var cell in models)
            _sizes.Add(new(IsDown && Across == Align.Stretch ? inner.X : IsDown || !Grows(cell, Across) ? WidthOf(cell) : 0, 0));
        if (!IsDown) Share(models, inner.X, Vector2.UnitX, Across);
        for (int i = 0; i < Cells.Count; i++)
        {
            float width = _sizes[i].X;
            bool known = !float.IsNaN(inner.Y);
            float height = known && !IsDown && Down == Align.Stretch ? inner.Y
                : known && IsDown && Grows(Cells[i], Down) ? 0 : HeightOf(Cells[i], width);
            _sizes[i] = new(width, height);
        }
        if (IsDown && !float.IsNaN(inner.Y)) Share(Cells, inner.Y, Vector2.UnitY, Down);
    }

    void Share(List<Node> cells, float room, Vector2 way, Align align)
    {
        float shares = 0, left = room - Gap * Math.Max(0, cells.Count - 1);
        for (int i = 0; i < cells.Count; i++)
        {
            shares += GrowthOf(cells[i], align);
            left -= Vector2.Dot(_sizes[i], way);
        }
        if (shares <= 0 || left <= 0) return;
        for (int i = 0; i < cells.Count; i++) _sizes[i] += way * (left * GrowthOf(cells[i], align) / shares);
    }

    // A child that grows begins at what its content asks for, or else at nothing.
    static bool Grows(Node cell, Align align) => GrowthOf(cell, align) > 0 && !cell.Get<Fit>().Exists();

    static float GrowthOf(Node cell, Align align) => cell.Get<LayoutHint>()?.Grow ?? (align == Align.Stretch ? 1 : 0);
}
