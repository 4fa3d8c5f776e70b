using JsonData;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>
/// The buffs of one unit: how they are laid on, how long they last, what they add to its attributes. Lists are walked by
/// index, since every effect may add or remove buffs.
/// </summary>
public sealed partial class BuffMgr(FightUnit unit)
{
    readonly List<Buff> _allBuff = [];
    readonly float[] _bonuses = new float[Enum.GetValues<BuffEffect>().Length];
    uint _uid;
    bool _cleared;

    /// <summary>The buffs in the order in which they came; some may just have ended.</summary>
    public IReadOnlyList<Buff> Buffs => _allBuff;

    /// <summary>What all buffs of this effect add to the unit's attribute.</summary>
    public float this[BuffEffect effect] => _bonuses[(int)effect];

    FightLogic Fight => unit.Fight;

    /// <summary>
    /// Lays a buff on the unit, unless a stronger one keeps it off or the unit throws it back at the caster. The dead take
    /// none, for nothing would ever end it.
    /// </summary>
    public void AddBuff(FightUnit caster, int id, int level, bool reflected = false)
    {
        if (_cleared) return;
        if (Fight.Rules.Buff(id) is not { } rule)
        {
            Fight.Rules.Log($"BuffMgr.AddBuff, failed to get buff json, id:{id}");
            return;
        }

        var row = rule.Row;
        if (!reflected && RegistBuff((BuffEffect)row.effect) is { } chance)
        {
            if (Fight.Random.NextSingle() < chance) caster.BuffMgrObj.AddBuff(unit, id, level, true);
            return;
        }
        if (!Fight.EnterChain(id)) return;

        var buff = new Buff(++_uid, row, caster, level, rule.Value.Value(caster, unit, level));
        if (CheckPriority(row.priority))
        {
            int layers = GetCurLayer(id);
            if (layers > 0 && layers >= row.layers) RemoveBuff(_allBuff.Find(b => b.IsUsing && b.BuffId == id)!);
            ShowVisual(row, add: true);
            if (IsLasting(buff)) TakeEffect(buff, false);
            _allBuff.Add(buff);
            if (row.pop >= 1) Fight.Events.FightUnitPop?.Invoke(unit, new Pop((EffectState)row.pop, 0));
        }
        Fight.LeaveChain();
    }

    /// <summary>Rows of no known type work like lasting ones.</summary>
    static bool IsLasting(Buff buff) => buff.Type is <= BuffType.Time or > BuffType.ReverseBuff;

    /// <summary>The best chance with which the unit throws back buffs of this effect; none when they land.</summary>
    float? RegistBuff(BuffEffect effect)
    {
        float? chance = null;
        foreach (var buff in _allBuff)
            if (buff is { IsUsing: true, Type: BuffType.ReverseBuff } && (int)buff.EffectParam.Y == (int)effect
                && !(buff.EffectParam.X <= chance))
                chance = buff.EffectParam.X;
        return chance;
    }

    bool CheckPriority(int priority)
    {
        for (int i = 0; priority != 0 && i < _allBuff.Count; i++)
        {
            int other = _allBuff[i].Row.priority;
            if (!_allBuff[i].IsUsing || (priority > 0 ? other <= 0 : other != priority)) continue;
            if (other > priority) return false;
            RemoveBuff(_allBuff[i]);
        }
        return true;
    }

    int GetCurLayer(int id)
    {
        int count = 0;
        foreach (var buff in _allBuff)
            if (buff.IsUsing && buff.BuffId == id) count++;
        return count;
    }

    void RemoveBuff(Buff buff)
    {
        if (!buff.IsUsing) return;
        buff.IsUsing = false;
        if (IsLasting(buff)) TakeEffect(buff, true);
        ShowVisual(buff.Row, add: false);
    }

    /// <summary>The picture comes with the first layer of a buff and goes with the last.</summary>
    void ShowVisual(BuffConfig row, bool add)
    {
        if (row.resid > 0 && GetCurLayer(row.ID) == 0) Fight.Events.FightUnitAddBuff?.Invoke(unit, row.resid, row.onfoot != 0, add);
    }

    internal void Update(float delta)
    {
        for (int i = 0; i < _allBuff.Count; i++)
            if (_allBuff[i].IsUsing) UpdateBuff(_allBuff[i], delta);
        _allBuff.RemoveAll(static buff => !buff.IsUsing);
    }

    void UpdateBuff(Buff buff, float delta)
    {
        buff.AccTime += delta;
        if (buff.Row.bufftime > 0 && buff.AccTime >= buff.Row.bufftime) RemoveBuff(buff);
        switch (buff.Type)
        {
            case BuffType.Times:
                buff.AccBuffCD += delta;
                if (buff.AccBuffCD < buff.Row.buffcd) break;
                buff.AccBuffCD = 0;
                TakeEffect(buff, false);
                if (--buff.UseTimes <= 0) RemoveBuff(buff);
                break;
            case BuffType.Shield or BuffType.ReverseShield when buff.ShieldHP <= 0:
                OnShieldBreak(buff.BuffId);
                RemoveBuff(buff);
                break;
        }
    }

    /// <summary>
    /// What the shields take of some damage. One healing shield and one plain shield stand up to each blow; the first
    /// heals the unit by its part.
    /// </summary>
    internal long ResistHarm(long harm, out long healed)
    {
        healed = Absorb(BuffType.ReverseShield, harm);
        return healed + Absorb(BuffType.Shield, harm - healed);
    }

    long Absorb(BuffType type, long harm)
    {
        foreach (var buff in _allBuff)
            if (buff.IsUsing && buff.Type == type)
            {
                long absorbed = Math.Clamp(harm, 0, Math.Max(0, buff.ShieldHP));
                buff.ShieldHP -= absorbed;
                return absorbed;
            }
        return 0;
    }

    /// <summary>Ends the buffs of a kind; those of no kind end only with all.</summary>
    internal void ClearBuff(ClearBuffType type)
    {
        for (int i = 0; i < _allBuff.Count; i++)
        {
            var dispel = (ClearBuffType)_allBuff[i].Row.dispel;
            if (type == ClearBuffType.All || dispel != 0 && (type == ClearBuffType.Both || type == dispel)) RemoveBuff(_allBuff[i]);
        }
    }

    /// <summary>Ends everything, newest first. From now on nothing that happens in the fight reaches the buffs.</summary>
    internal void Clear()
    {
        for (int i = _allBuff.Count - 1; i >= 0; i--)
            RemoveBuff(_allBuff[i]);
        _allBuff.Clear();
        _cleared = true;
    }
}
