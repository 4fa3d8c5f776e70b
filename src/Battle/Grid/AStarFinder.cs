namespace Qingshi.Battle;

/// <summary>The steps of a search, which never leads across a corner.</summary>
public enum PathDir { T = 1, L = 3, R = 4, B = 6 }

/// <summary>
/// Finds ways over the strip of cells of one fight, in steps up, down, left and right. A cell is column × rows + row.
/// </summary>
public sealed class AStarFinder(int row, int column, Action<string> log)
{
    /// <summary>In the order that decides between equal ways.</summary>
    static readonly PathDir[] adjacentDirs = [PathDir.T, PathDir.B, PathDir.L, PathDir.R];

    readonly int _total = row * column;
    readonly PriorityQueue<int> _open = new();
    readonly int[] _cameFrom = new int[row * column];
    readonly int[] _cost = new int[row * column];

    // A cell is blocked or reached when it carries the current mark, so that nothing is cleared between searches.
    readonly int[] _blocked = new int[row * column];
    readonly int[] _reached = new int[row * column];
    int _mark;

    public int Total => _total;

    /// <summary>Fills the path from the end back to the start. Its length is the fewest possible steps.</summary>
    public bool Search(int start, int end, ReadOnlySpan<int> obstacles, List<int> path)
    {
        path.Clear();
        _mark++;
        if (!Check(start, end, obstacles)) return false;
        foreach (int cell in obstacles)
            _blocked[cell] = _mark;

        _open.Clear();
        Reach(start, start, 0, end);
        while (_open.Count > 0)
        {
            int cell = _open.Dequeue();
            if (cell == end)
            {
                for (; cell != start; cell = _cameFrom[cell])
                    path.Add(cell);
                path.Add(start);
                return true;
            }
            foreach (var direction in adjacentDirs)
            {
                int next = GetAdjacent(cell, direction);
                if (next >= 0 && _blocked[next] != _mark && (_reached[next] != _mark || _cost[cell] + 1 < _cost[next]))
                    Reach(next, cell, _cost[cell] + 1, end);
            }
        }
        return false;
    }

    bool Check(int start, int end, ReadOnlySpan<int> obstacles)
    {
        string? fault = (uint)start >= (uint)_total ? $"AStart.Search failed, start({start}) is invalid"
            : (uint)end >= (uint)_total ? $"AStart.Search failed, end({end}) is invalid"
            : start == end ? "AStar.Search failed, start is same with end"
            : null;
        if (fault != null)
        {
            log(fault);
            return false;
        }

        bool valid = true;
        for (int i = 0; i < obstacles.Length; i++)
        {
            int cell = obstacles[i];
            if ((uint)cell < (uint)_total && cell != start && cell != end) continue;
            valid = false;
            log($"AStart.Search failed, obstacle {i} value {cell} is "
                + (cell == start ? "same with start" : cell == end ? "same with end" : "invalid"));
        }
        return valid;
    }

    void Reach(int cell, int from, int steps, int end)
    {
        _reached[cell] = _mark;
        _cameFrom[cell] = from;
        _cost[cell] = steps;
        _open.Enqueue(cell, steps + Math.Abs(end / row - cell / row) + Math.Abs(end % row - cell % row));
    }

    /// <summary>The neighbour of a cell, or -1 past the edge.</summary>
    int GetAdjacent(int cell, PathDir direction) => direction switch
    {
        PathDir.T => cell % row != 0 ? cell - 1 : -1,
        PathDir.B => cell % row != row - 1 ? cell + 1 : -1,
        PathDir.L => cell >= row ? cell - row : -1,
        _ => cell + row < _total ? cell + row : -1
    };
}
