namespace Qingshi.Engine.UI;

/// <summary>Cells of one size in rows. A child that asks for a whole row gets one as high as itself.</summary>
public sealed class Grid : Arrangement
{
    /// <summary>Without one, the cells are as large as the first child.</summary>
    public Vector2 CellSize { get; set; }

    public Vector2 Gap { get; set; }

    /// <summary>0: as many as there is room for.</summary>
    public int Columns { get; set; }

    protected override int Settings => HashCode.Combine(CellSize, Gap, Columns);

    public override float WantedWidth
    {
        get
        {
            Collect();
            int columns = Columns > 0 ? Columns : Cells.Count;
            return Rim.X + Math.Max(0, columns * (Cell.X + Gap.X) - Gap.X);
        }
    }

    public override float HeightFor(float width)
    {
        Collect();
        return Lay(width - Rim.X, place: false) + Rim.Y;
    }

    protected override void Place(Vector2 size) => Lay(size.X - Rim.X, place: true);

    Vector2 Cell => CellSize != default || Cells.Count == 0 ? CellSize : Cells[0].Box.Size;

    int ColumnsIn(float width, float cell) =>
        Columns > 0 ? Columns : Math.Max(1, (int)((width + Gap.X + .01f) / Math.Max(1, cell + Gap.X)));

    float Lay(float width, bool place)
    {
        var cell = Cell;
        int columns = ColumnsIn(width, cell.X), column = 0;
        float left = Padding.Left + Start(Across, width - columns * (cell.X + Gap.X) + Gap.X);
        float top = 0, end = 0;
        foreach (var child in Cells)
        {
            bool whole = child.Get<LayoutHint>() is { WholeRow: true };
            if (column > 0 && (whole || column == columns)) (top, column) = (end + Gap.Y, 0);
            var size = whole ? new(width, HeightOf(child, width)) : cell;
            if (place) Put(child, whole ? Padding.Left : left + column * (cell.X + Gap.X), Padding.Top + top, size);
            end = top + size.Y;
            if (whole) top = end + Gap.Y;
            else column++;
        }
        return end;
    }
}
