namespace Qingshi.Battle;

/// <summary>Which free cells hang together: tells at once whether there is a way, until somebody moves.</summary>
public sealed class GridRegions(int row, int column)
{
    const int Occupied = -1;

    readonly int _total = row * column;
    readonly int[] _regions = new int[row * column];
    readonly int[] _border = new int[row * column];

    public void Update(ReadOnlySpan<int> occupied)
    {
        Array.Clear(_regions);
        foreach (int cell in occupied)
            if ((uint)cell < (uint)_total) _regions[cell] = Occupied;

        int region = 0;
        for (int cell = 0; cell < _total; cell++)
            if (_regions[cell] == 0) Fill(cell, ++region);
    }

    void Fill(int start, int region)
    {
        int count = 0;
        Take(start, region, ref count);
        while (count > 0)
        {
            int cell = _border[--count];
            if (cell % row != 0) Take(cell - 1, region, ref count);
            if (cell % row != row - 1) Take(cell + 1, region, ref count);
            Take(cell - row, region, ref count);
            Take(cell + row, region, ref count);
        }
    }

    void Take(int cell, int region, ref int count)
    {
        if ((uint)cell >= (uint)_total || _regions[cell] != 0) return;
        _regions[cell] = region;
        _border[count++] = cell;
    }

    /// <summary>Whether a step from the first cell, occupied or not, leads into the region of the free second one.</summary>
    public bool Connect(int from, int to)
    {
        if ((uint)to >= (uint)_total || _regions[to] is Occupied) return false;
        int region = _regions[to];
        return from % row != 0 && IsIn(from - 1, region) || from % row != row - 1 && IsIn(from + 1, region)
            || IsIn(from - row, region) || IsIn(from + row, region);
    }

    bool IsIn(int cell, int region) => (uint)cell < (uint)_total && _regions[cell] == region;
}
