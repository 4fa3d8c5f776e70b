using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Bonds between the units of one fight: shared damage, copied damage, and those incited against each other.</summary>
public sealed class BuffGroups
{
    readonly List<FightUnit> AverageList = [], TransferList = [];
    readonly List<FightUnit>[] InciteList = [[], []];
    readonly float[] _averageRates = new float[2], _transferRates = new float[2];

    public List<FightUnit> Incited(bool isEnemy) => InciteList[isEnemy ? 1 : 0];

    /// <summary>Whether the unit is incited and still has somebody to turn against.</summary>
    public bool InciteLives(FightUnit unit)
    {
        var side = Incited(unit.IsEnemy);
        if (side.Count < 2 || !side.Contains(unit)) return false;
        int alive = 0;
        foreach (var member in side)
            if (!member.IsDead) alive++;
        return alive >= 2;
    }

    /// <summary>Takes a unit into the group that a buff of this effect binds together, or out of it.</summary>
    internal void Set(BuffEffect effect, FightUnit unit, bool joins, float rate)
    {
        if (effect == BuffEffect.Incite) SetIncited(unit, joins);
        else if (effect == BuffEffect.AddToAverage) Join(AverageList, _averageRates, unit, joins, rate);
        else Join(TransferList, _transferRates, unit, joins, rate);
        var events = unit.Fight.Events;
        (joins ? events.AddGroupBuff : events.RemoveGroupBuff)?.Invoke(unit, effect);
    }

    void SetIncited(FightUnit unit, bool joins)
    {
        var side = Incited(unit.IsEnemy);
        side.Remove(unit);
        if (joins) side.Add(unit);
        unit.FightTarget = null;
    }

    static void Join(List<FightUnit> group, float[] rates, FightUnit unit, bool joins, float rate)
    {
        if (!joins)
        {
            group.Remove(unit);
            return;
        }
        if (!group.Contains(unit)) group.Add(unit);
        rates[unit.IsEnemy ? 1 : 0] = rate;
    }

    /// <summary>Hands the other members their part of some damage and gives back what the unit keeps.</summary>
    internal long OnHarmGroup(FightUnit unit, long harm)
    {
        if (AverageList.Contains(unit)) harm -= Pass(AverageList, _averageRates, unit, harm, true);
        if (TransferList.Contains(unit)) Pass(TransferList, _transferRates, unit, harm, false);
        return Math.Min(0, harm);
    }

    static long Pass(List<FightUnit> group, float[] rates, FightUnit unit, long harm, bool takesOver)
    {
        long passed = 0L;
        // Members that die leave the group, so a copy is walked.
        var members = unit.Fight.RentTargets();
        members.AddRange(group);
        foreach (var member in members)
        {
            if (member == unit || member.IsDead) continue;
            long share = (long)((takesOver ? harm - passed : harm) * rates[unit.IsEnemy ? 1 : 0]);
            member.HarmHp(new Pop(Pop.Shared, share), null, null);
            passed += share;
        }
        unit.Fight.ReturnTargets(members);
        return passed;
    }

    internal void ClearGroup()
    {
        AverageList.Clear();
        TransferList.Clear();
        InciteList[0].Clear();
        InciteList[1].Clear();
    }
}
