using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Whom to attack, who joins, and what a death decides.</summary>
public sealed partial class FightLogic
{
    const int FirstNamedCell = 11;

    readonly List<FightUnit> _randomFightUnitBuffer = [];

    /// <summary>
    /// The nearest unit that this one may attack from where it stands, or (canAttack false) also by walking. Invincible
    /// units are taken only when there are no others.
    /// </summary>
    public FightUnit? SelectFightTarget(FightUnit self, bool canAttack)
    {
        bool ignoreInvincible = true;
        foreach (var unit in AllFighters)
            if (unit.CanBeAttack(self, false, true, true))
            {
                ignoreInvincible = false;
                break;
            }

        FightUnit? nearest = null;
        float best = float.MaxValue;
        int cell = self.GridPos;
        foreach (var unit in AllFighters)
            if (PathFinder.GridDis(cell, unit.GridPos) is var distance && distance < best
                && unit.CanBeAttack(self, ignoreInvincible, !canAttack, false))
                (nearest, best) = (unit, distance);
        return nearest;
    }

    /// <summary>A random opponent of a side, but for the one who stands at the point: the next goal of a bounce.</summary>
    /// <param name="dis">How far away he may stand; 0 for any distance.</param>
    public FightUnit? SelectRandom(Vector2 point, bool isEnemy, float dis = 0)
    {
        _randomFightUnitBuffer.Clear();
        foreach (var unit in AllFighters)
            if (!unit.IsDead && Vector2.DistanceSquared(point, unit.CurPos) is >= 0.1f and var square && (dis <= 0 || square <= dis * dis)
                && (unit.CState == ControlState.Sow || unit.IsEnemy == isEnemy == (unit.CState == ControlState.Betray)))
                _randomFightUnitBuffer.Add(unit);
        return _randomFightUnitBuffer.Count > 0 ? _randomFightUnitBuffer[Random.Next(_randomFightUnitBuffer.Count)] : null;
    }

    /// <summary>At most so many living units of a side, drawn by chance and in the order of the round; one may be left out.</summary>
    public List<FightUnit> SelectRandomUnit(bool isEnemy, int count, uint uid = 0)
    {
        var units = AllFighters.FindAll(unit => !unit.IsDead && unit.IsEnemy == isEnemy && unit.UID != uid);
        KeepRandom(units, count);
        return units;
    }

    internal void KeepRandom(List<FightUnit> units, int count)
    {
        while (units.Count > Math.Max(0, count))
            units.RemoveAt(Random.Next(units.Count));
    }

    public void Focus(FightUnit target)
    {
        if (target.IsDead) return;
        FocusTarget = target;
        Events.FightFocus?.Invoke(target);
    }

    /// <summary>
    /// Brings monsters onto the field for this round, each level from its own row. They stand in the front of their
    /// side's starting area, with ambush in that of the other side; from 11 on it names the cell itself.
    /// </summary>
    internal void Summon(int monsterId, int level, bool isEnemy, int num, int ambush)
    {
        if (num < 1) Rules.Log($"FightLogic.Summon failed, invalid monster num : {num}");
        for (; num > 0; num--)
        {
            int cell = FreeCell(isEnemy != (ambush != 0), ambush);
            if (cell < 0)
            {
                Rules.Log("Summon failed, could not find summonPos");
                continue;
            }
            if (Rules.Tables.GetMonsterByID(monsterId + level - 1) is not { } row)
            {
                Rules.Log($"Summon failed, could not find monster {monsterId + level - 1} from json");
                return;
            }

            var unit = new FightUnit(this, UnitStart.FromMonster(row) with { IsEnemy = isEnemy, BySummon = true });
            unit.UID = ++UID;
            Enter(unit, cell);
            unit.InitPassiveSkill();
        }
    }

    /// <summary>Adds a unit to the running round.</summary>
    void Enter(FightUnit unit, int cell)
    {
        Events.CreateFightUnitView?.Invoke(unit);
        unit.PathFinderObj.SetPos(cell);
        AllFighters.Add(unit);
        Events.CreateSummon?.Invoke(unit);
    }

    /// <summary>The wanted cell, or the first free one in the front of a starting area; -1 when it is full.</summary>
    int FreeCell(bool isEnemy, int wanted)
    {
        if (wanted >= FirstNamedCell && wanted < AStarFinder.Total && !CheckGridPosOccupy(wanted)) return wanted;
        if (wanted >= FirstNamedCell) Rules.Log($"Nobody can be summoned to cell {wanted}.");
        int stub = FreeStub(stub => CheckGridPosOccupy(PathFinder.Stub2InitPos(CurRound, isEnemy, stub)));
        return stub < 0 ? -1 : PathFinder.Stub2InitPos(CurRound, isEnemy, stub);
    }

    internal void OnSkillTakeEffect(FightUnit unit, Skill skill)
    {
        unit.BuffMgrObj.OnSkillTakeEffect(skill);
        Events.SkillTakeEffect?.Invoke(unit, skill);
    }

    internal void OnUnitDie(FightUnit unit)
    {
        for (int i = 0; i < AllFighters.Count; i++)
            AllFighters[i].BuffMgrObj.OnFightUnitDie(unit);
        Events.FightUnitDie?.Invoke(unit);
        if (State is not (FightState.Prepare or FightState.Fight)) return;

        // Summons stand in neither list: their death decides nothing.
        var side = unit.IsEnemy ? CurWave : Fighters;
        bool wiped = !unit.IsSummon && side.TrueForAll(other => other.IsDead);
        if (unit.IsEnemy) DropTreasures(unit, wiped && CurRound == TotalRound);
        if (!wiped) return;
        foreach (var other in AllFighters)
            other.SystemProtect = true;
        if (unit.IsEnemy && CurRound < TotalRound) State = FightState.Continue;
        else OnTerminate(unit.IsEnemy);
    }

    /// <summary>A fallen enemy may drop one treasure; the last one drops all that are left.</summary>
    void DropTreasures(FightUnit unit, bool all)
    {
        if (Treasures < 1 || !all && Random.NextSingle() >= Rules.Numbers.TreasureRate) return;
        int count = all ? Treasures : 1;
        Treasures -= count;
        Events.CreateTreasure?.Invoke(unit.CurPos, count);
    }
}
