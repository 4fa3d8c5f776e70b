namespace Qingshi.Battle;

/// <summary>What the units of a round share: the cells, and the measures against effects that call each other.</summary>
public sealed partial class FightLogic
{
    /// <summary>Rises with everything that frees or blocks a cell.</summary>
    internal int GridChanges;
    int regionsAt = -1;
    int[] occupied = new int[16];
    GridRegions? regions;

    /// <summary>True while a way is looked for, so that a bench on another thread can see how much of the time that is.</summary>
    internal bool IsFindingWay;

    internal AStarFinder AStarFinder { get; private set; } = new(PathFinder.V_GRID, PathFinder.H_GRID, tables.Log);

    internal GridRegions Regions
    {
        get
        {
            regions ??= new GridRegions(PathFinder.V_GRID, AStarFinder.Total / PathFinder.V_GRID);
            if (regionsAt != GridChanges)
            {
                regionsAt = GridChanges;
                regions.Update(Obstacles(-1));
            }
            return regions;
        }
    }

    /// <summary>The cells of the living units, without one cell. The next call reuses the memory.</summary>
    internal ReadOnlySpan<int> Obstacles(int except)
    {
        if (occupied.Length < AllFighters.Count)
            occupied = new int[AllFighters.Count * 2];
        int count = 0;
        foreach (var unit in AllFighters)
            if (!unit.IsDead && unit.GridPos != except)
                occupied[count++] = unit.GridPos;
        return occupied.AsSpan(0, count);
    }

    public bool CheckGridPosOccupy(int cell)
    {
        foreach (var unit in AllFighters)
            if (unit.GridPos == cell && !unit.IsDead)
                return true;
        return false;
    }

    public FightUnit? GetFightUnitByUID(uint uid) => AllFighters.Find(unit => unit.UID == uid);

    const int LongestChain = 8;
    readonly Stack<List<FightUnit>> spareTargets = [];
    int chain;

    /// <summary>Buffs that add buffs or set each other off could go on for ever: the chain ends here.</summary>
    internal bool EnterChain(int buffId)
    {
        if (chain == LongestChain)
        {
            Tables.Log($"The chain of buffs was cut at buff {buffId}.");
            return false;
        }
        chain++;
        return true;
    }

    internal void LeaveChain() => chain--;

    internal List<FightUnit> RentTargets() => spareTargets.TryPop(out var list) ? list : [];

    internal void ReturnTargets(List<FightUnit> targets)
    {
        targets.Clear();
        spareTargets.Push(targets);
    }
}
