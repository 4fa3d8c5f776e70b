using System.Numerics;

namespace Qingshi.Battle;

/// <summary>Neighbours of a cell, in the order in which they are tried.</summary>
public enum GridDirection { LT = 1, T, RT, L, M, R, LB, B, RB }

/// <summary>
/// Walks one unit from cell to cell toward an enemy that it may attack. A unit claims its next cell as it steps off, and
/// living units are in each other's way. The geometry of the strip stands here too: a cell is column × 5 + row, each
/// round has three areas of five columns, and the own side comes from the left.
/// </summary>
public sealed class PathFinder(FightUnit unit)
{
    public const float GRID_SIZE = 2, MOVE_SPEED = 5;
    public const int MAX_ROW = 5, MAX_COLOMN = 5, V_GRID = MAX_ROW, H_GRID = MAX_COLOMN, AREA_TOTAL = V_GRID * H_GRID;

    static readonly GridDirection[] AdjacentDirs =
    [
        GridDirection.LT, GridDirection.T, GridDirection.RT, GridDirection.L,
        GridDirection.R, GridDirection.LB, GridDirection.B, GridDirection.RB
    ];

    readonly FightLogic _fight = unit.Fight;
    readonly List<int> _path = [];
    bool _moving;

    /// <summary>A formation place is 10 × column + row, each 1 to 5; column 5 is the front of both sides.</summary>
    public static bool IsStubPos(int stubPos) => stubPos / 10 is >= 1 and <= H_GRID && stubPos % 10 is >= 1 and <= V_GRID;

    /// <summary>The cell on which a unit enters the round.</summary>
    public static int Stub2InitPos(int round, bool isEnemy, int stubPos) => StubCell(isEnemy ? 3 * round : 3 * round - 3, isEnemy, stubPos);

    /// <summary>The cell from which a unit begins to fight.</summary>
    public static int Stub2FightPos(int round, bool isEnemy, int stubPos) =>
        InitPos2FightPos(Stub2InitPos(round, isEnemy, stubPos), isEnemy);

    /// <summary>The same place one area nearer to the middle.</summary>
    public static int InitPos2FightPos(int cell, bool isEnemy) => isEnemy ? cell - AREA_TOTAL : cell + AREA_TOTAL;

    /// <summary>Where a round's fight zone ends on a side: its first cell for the own side, the first beyond it for the enemy.</summary>
    public static int GetStubBorder(int round, bool isEnemy) => AREA_TOTAL * (isEnemy ? 3 * round : 3 * round - 2);

    static int StubCell(int area, bool isEnemy, int stubPos) =>
        stubPos % 10 - 1 + AREA_TOTAL * area + V_GRID * (isEnemy ? H_GRID - stubPos / 10 : stubPos / 10 - 1);

    public static Vector2 Grid2Pos(int cell) =>
        new(cell / V_GRID * GRID_SIZE + GRID_SIZE / 2, -(cell % V_GRID) * GRID_SIZE - GRID_SIZE / 2);

    public static int Pos2Grid(Vector2 pos) => (int)(pos.X / GRID_SIZE) * V_GRID + (int)(-pos.Y / GRID_SIZE);

    /// <summary>Distance between the middles of two cells, in cells.</summary>
    public static float GridDis(int from, int to)
    {
        int columns = to / V_GRID - from / V_GRID, rows = to % V_GRID - from % V_GRID;
        return MathF.Sqrt(columns * columns + rows * rows);
    }

    /// <summary>The steps from one cell to another where nobody is in the way.</summary>
    public static int ManhattanDis(int from, int to) => Math.Abs(to / V_GRID - from / V_GRID) + Math.Abs(to % V_GRID - from % V_GRID);

    /// <summary>The neighbour in a direction, or -1 above the first and below the last row. Columns are not checked.</summary>
    public static int BorderGrid(int cell, GridDirection direction)
    {
        int row = cell % V_GRID;
        return direction switch
        {
            GridDirection.LT when row != 0 => cell - V_GRID - 1,
            GridDirection.T when row != 0 => cell - 1,
            GridDirection.RT when row != 0 => cell + V_GRID - 1,
            GridDirection.L => cell - V_GRID,
            GridDirection.R => cell + V_GRID,
            GridDirection.LB when row != V_GRID - 1 => cell - V_GRID + 1,
            GridDirection.B when row != V_GRID - 1 => cell + 1,
            GridDirection.RB when row != V_GRID - 1 => cell + V_GRID + 1,
            _ => -1
        };
    }

    /// <summary>Whether the target lives and the unit's weapon reaches it.</summary>
    public bool CanAttackTarget(FightUnit? target) => target is { IsDead: false } && GridDis(unit.GridPos, target.GridPos) <= unit.Arange;

    public void StartFind() => unit.State = FightUnitState.Move;

    public void StopFind()
    {
        unit.State = FightUnitState.Idle;
        _fight.OnUnitMoveOver(unit);
        _moving = false;
        _fight.Events.PathPoint?.Invoke(unit, false);
    }

    /// <summary>Puts the unit on a cell at once, facing the other side.</summary>
    public void SetPos(int cell)
    {
        unit.GridPos = cell;
        unit.CurPos = unit.TargetPos = Grid2Pos(cell);
        unit.Face(new Vector2(unit.IsEnemy ? -1 : 1, 0));
    }

    public void Update(float delta)
    {
        if (unit.CurPos != unit.TargetPos) Walk(MOVE_SPEED * delta);
        else if (unit.State == FightUnitState.Move)
            if (unit.CState == ControlState.Spoof) Stray();
            else Approach();
    }

    void Walk(float step)
    {
        var way = unit.TargetPos - unit.CurPos;
        float distance = way.Length();
        // A rest that only rounding left must not cost the arrival.
        if (distance <= step + 1e-3f)
        {
            unit.CurPos = unit.TargetPos;
            _fight.Events.PathPoint?.Invoke(unit, true);
            _fight.OnUnitMoveOver(unit);
            return;
        }

        unit.CurPos += way * (step / distance);
        if (!_moving)
        {
            _moving = true;
            _fight.Events.PathPoint?.Invoke(unit, true);
        }
    }

    /// <summary>One more step toward the nearest enemy. Without a free way the unit waits and tries again.</summary>
    void Approach()
    {
        if (_fight.SelectFightTarget(unit, true) is { } near)
        {
            unit.FightTarget = near;
            StopFind();
        }
        else if (_fight.SelectFightTarget(unit, false) is { } far)
        {
            if (NextGrid(far.GridPos) is >= 1 and var cell) Move(cell);
        }
        else StopFind();
    }

    /// <summary>A false report drives short ranges back and long ranges forward, as far as the fight zone reaches.</summary>
    void Stray()
    {
        if (CheckGridPosIn(unit.GridPos))
        {
            int step = (unit.Arange <= _fight.Rules.Numbers.SpoofArange) == unit.IsEnemy ? 2 * V_GRID : -2 * V_GRID;
            int goal = unit.GridPos;
            do
                goal += step;
            while (_fight.CheckGridPosOccupy(goal));
            if (goal >= 0 && NextGrid(goal) is var cell && CheckGridPosIn(cell))
            {
                Move(cell);
                return;
            }
        }
        StopFind();
    }

    bool CheckGridPosIn(int cell) => cell >= GetStubBorder(_fight.CurRound, false) && cell < GetStubBorder(_fight.CurRound, true);

    void Move(int cell)
    {
        int columns = cell / V_GRID - unit.GridPos / V_GRID, rows = cell % V_GRID - unit.GridPos % V_GRID;
        unit.Face(new Vector2(Math.Sign(columns), -Math.Sign(rows)));
        unit.GridPos = cell;
        unit.TargetPos = Grid2Pos(cell);
    }

    /// <summary>The first step of a shortest way to a free cell next to the target, or -1.</summary>
    public int NextGrid(int target)
    {
        Span<(int Cell, float Distance)> goals = stackalloc (int, float)[AdjacentDirs.Length];
        int count = 0;
        foreach (var direction in AdjacentDirs)
            if (BorderGrid(target, direction) is > 0 and var cell && CheckGrid(cell)) goals[count++] = (cell, GridDis(unit.GridPos, cell));
        SortByDistance(goals[..count]);

        _fight.IsFindingWay = true;
        var obstacles = _fight.Obstacles(unit.GridPos);
        int step = -1;
        for (int i = 0; i < count && step < 0; i++)
            if (_fight.AStarFinder.Search(unit.GridPos, goals[i].Cell, obstacles, _path)) step = _path[^2];
        _fight.IsFindingWay = false;
        return step;
    }

    /// <summary>Whether <see cref="NextGrid"/> would find a way, for a fraction of its price.</summary>
    public bool CanReach(int target)
    {
        _fight.IsFindingWay = true;
        var (regions, found) = (_fight.Regions, false);
        foreach (var direction in AdjacentDirs)
            found |= BorderGrid(target, direction) is > 0 and var cell && regions.Connect(unit.GridPos, cell);
        _fight.IsFindingWay = false;
        return found;
    }

    /// <summary>The cell next to the target that is nearest to the start and on which nobody stands or lies, or -1.</summary>
    public int findNearPosOfTarget(int start, int target) => AdjacentDirs.Select(direction => BorderGrid(target, direction))
        .Where(cell => cell > 0 && !_fight.AllFighters.Exists(other => other.GridPos == cell))
        .OrderBy(cell => GridDis(start, cell)).FirstOrDefault(-1);

    bool CheckGrid(int cell) => cell < _fight.AStarFinder.Total && !_fight.CheckGridPosOccupy(cell);

    /// <summary>Which of two equally near cells comes first shapes every fight: this order must stay as it is.</summary>
    static void SortByDistance(Span<(int Cell, float Distance)> cells)
    {
        if (cells.Length < 2) return;
        float pivot = cells[(cells.Length - 1) / 2].Distance;
        int low = 0, high = cells.Length - 1;
        while (true)
        {
            while (low < cells.Length - 1 && cells[low].Distance < pivot)
                low++;
            while (high > 0 && pivot < cells[high].Distance)
                high--;
            if (low > high) break;
            (cells[low], cells[high]) = (cells[high], cells[low]);
            low++;
            high--;
        }
        if (high > 0) SortByDistance(cells[..(high + 1)]);
        if (low < cells.Length - 1) SortByDistance(cells[low..]);
    }
}
