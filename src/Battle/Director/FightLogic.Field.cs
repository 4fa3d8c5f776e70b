namespace Qingshi.Battle;

/// <summary>What the units of a round share: the cells, and the measures against effects that call each other.</summary>
public sealed partial class FightLogic
{
    /// <summary>Rises with everything that frees or blocks a cell.</summary>
    internal int GridChanges;
    int _regionsAt = -1;
    int[] _occupied = new int[16];
    GridRegions? _regions;

    /// <summary>True while a way is looked for, so that a bench on another thread can see how much of the time that is.</summary>
    internal bool IsFindingWay;

    internal AStarFinder AStarFinder { get; private set; } = new(PathFinder.V_GRID, PathFinder.H_GRID, rules.Log);

    internal GridRegions Regions
    {
        get
        {
            _regions ??= new GridRegions(PathFinder.V_GRID, AStarFinder.Total / PathFinder.V_GRID);
            if (_regionsAt != GridChanges)
            {
                _regionsAt = GridChanges;
                _regions.Update(Obstacles(-1));
            }
            return _regions;
        }
    }

    /// <summary>The cells of the living units, without one cell. The next call reuses the memory.</summary>
    internal ReadOnlySpan<int> Obstacles(int except)
    {
        if (_occupied.Length < AllFighters.Count) _occupied = new int[AllFighters.Count * 2];
        int count = 0;
        foreach (var unit in AllFighters)
            if (!unit.IsDead && unit.GridPos != except) _occupied[count++] = unit.GridPos;
        return _occupied.AsSpan(0, count);
    }

    public bool CheckGridPosOccupy(int cell)
    {
        foreach (var unit in AllFighters)
            if (unit.GridPos == cell && !unit.IsDead) return true;
        return false;
    }

    public FightUnit? GetFightUnitByUID(uint uid) => AllFighters.Find(unit => unit.UID == uid);

    const int LongestChain = 8;
    readonly Stack<List<FightUnit>> _spareTargets = [];
    int _chain;

    /// <summary>Buffs that add buffs or set each other off could go on for ever: the chain ends here.</summary>
    internal bool EnterChain(int buffId)
    {
        if (_chain == LongestChain)
        {
            Rules.Log($"The chain of buffs was cut at buff {buffId}.");
            return false;
        }
        _chain++;
        return true;
    }

    internal void LeaveChain() => _chain--;

    internal List<FightUnit> RentTargets() => _spareTargets.TryPop(out var list) ? list : [];

    internal void ReturnTargets(List<FightUnit> targets)
    {
        targets.Clear();
        _spareTargets.Push(targets);
    }
}
