/*
 * Hears what happens to the unit and in its fight, and sets off the buffs that wait for it. The On
 * methods hand a trigger and a value to Fire, which asks Matches for each buff in use and runs
 * TakeEffect. OnFightUnitHpChange goes its own way: it compares the health with each buff's mark
 * and can also take an effect back.
 */
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>The events of the fight that set buffs off. A manager that was cleared hears nothing more.</summary>
public sealed partial class BuffMgr
{
    internal void OnFightUnitDie(FightUnit dead)
    {
        if (_cleared) return;
        // The unit itself must be asked first, since it is on its own side and would count as a
        // partner.
        var trigger = dead == unit ? BuffTrigger.SelfDie
            : dead.IsEnemy == unit.IsEnemy ? BuffTrigger.PartnerDie
            : dead.EnemyUnit == unit ? BuffTrigger.Kill
            : BuffTrigger.None;
        if (trigger != BuffTrigger.None) Fire(trigger, dead.EnemySkill);
        // Runs after the triggers, so a buff can still answer the death of its own caster.
        // RemoveBuff only marks the buff, so the indexes don't shift.
        for (int i = 0; i < _allBuff.Count; i++)
            if (_allBuff[i].Row.needcaster != 0 && _allBuff[i].Caster == dead) RemoveBuff(_allBuff[i]);
    }

    internal void OnFightUnitHit() => Fire(BuffTrigger.GetHit, unit.EnemySkill);

    internal void OnSkillTakeEffect(Skill skill) => Fire(BuffTrigger.UseSkill, skill.ID);

    internal void OnFightUnitBooster()
    {
        Fire(BuffTrigger.Booster, 0);
        Fight.Events.FightUnitBooster?.Invoke(unit);
    }

    internal void OnFightUnitChangeHp(long hp)
    {
        // The cast keeps the fraction: -50 of 200 gives -0.25, which meets a mark of -0.2, while
        // -10 gives -0.05 and doesn't.
        Fire(BuffTrigger.HpChange, (float)hp / unit.MaxHP);
        Fight.Events.FightUnitChangeHp?.Invoke(unit, hp);
    }

    void OnShieldBreak(int id)
    {
        Fire(BuffTrigger.ShieldBreak, id);
        Fight.Events.ShieldBreak?.Invoke(unit, id);
    }

    /// <summary>Buffs for low health are in force exactly while the health is below their mark.</summary>
    internal void OnFightUnitHpChange()
    {
        if (_cleared) return;
        Fight.StoryMgrObj.CheckStory(
            unit.IsEnemy ? StoryTriggerType.MonsterHp : StoryTriggerType.PartenerHp, unit.HeroId, unit.HpRate);
        for (int i = 0; i < _allBuff.Count; i++)
            if (_allBuff[i] is { IsUsing: true, Trigger: BuffTrigger.HpPro } buff
                && unit.HpRate < buff.Row.triggerparam != buff.IsTriggered)
            {
                // Turned before Fire, so that an effect which changes the health finds the new
                // state. With a mark of 0.3, a fall to 0.25 applies the effect and a rise to 0.4
                // takes it back.
                buff.IsTriggered = !buff.IsTriggered;
                Fire(buff, !buff.IsTriggered);
            }
    }

    void Fire(BuffTrigger trigger, float value)
    {
        // Both conditions are read anew each round, since an effect may clear the manager or add
        // buffs, which this walk then reaches too.
        for (int i = 0; !_cleared && i < _allBuff.Count; i++)
            if (_allBuff[i] is { IsUsing: true } buff && buff.Trigger == trigger
                && Matches(trigger, buff.Row.triggerparam, value))
                Fire(buff, false);
    }

    static bool Matches(BuffTrigger trigger, float wanted, float value) => trigger switch
    {
        BuffTrigger.Booster => true,
        BuffTrigger.UseSkill => (int)wanted == (int)value,
        BuffTrigger.ShieldBreak => wanted == value,
        BuffTrigger.HpChange => wanted == 0 || wanted >= value,
        _ => wanted == 0 || wanted == value
    };

    /// <summary>
    /// When EnterChain refuses, the effect is dropped and LeaveChain must not be called.
    /// </summary>
    void Fire(Buff buff, bool inverse)
    {
        if (!Fight.EnterChain(buff.BuffId)) return;
        TakeEffect(buff, inverse);
        Fight.LeaveChain();
    }
}
