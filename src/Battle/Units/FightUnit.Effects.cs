using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>What one effect does to one unit, and everything that happens on the way from a blow to lost health.</summary>
public sealed partial class FightUnit
{
    /// <summary>The unit that takes a share of this one's damage.</summary>
    public FightUnit? AidTarget { get; internal set; }
    public float AidRate { get; internal set; }

    /// <summary>Vigour that a normal attack of this unit takes from its target.</summary>
    public int VigourReduce { get; set; }

    /// <summary>Applies an effect of this unit's skill to a target. False when it may not land there.</summary>
    internal bool MakeEffect(EffectRule? effect, Skill? skill, int level, FightUnit target)
    {
        if (effect == null)
        {
            Fight.Rules.Log("FightUnit._takeEffect get skilleffect failed");
            return false;
        }

        var row = effect.Row;
        bool hostile = row.target == 1;
        bool ownSide = target.IsEnemy == IsEnemy;
        if (!IgnoresSides && !IsIncited && ownSide == (hostile != (CState == ControlState.Betray))
            || hostile && target.IsImmuneTo(this))
            return false;

        Fight.Events.FightUnitTakeEffect?.Invoke(this, row, target);
        Fight.Events.FightUnitTakenEffect?.Invoke(target, row);
        var value = effect.Value.Value(this, target, level);
        var kind = (EffectType)row.effect;
        if (!(kind == EffectType.HARM_HP && ownSide) && !target.IsImmuneTo(this))
            target.AddVigour(row.hitvigour
                * (row.isnormal != 0 ? Fight.Rules.Numbers.NormalHitVigour : Fight.Rules.Numbers.SkillHitVigour));

        switch (kind)
        {
            case EffectType.HARM_HP:
                // An attack of nothing is still a blow.
                target.HarmHp(Roll(skill, value.X == 1, value.Y == 0 ? -float.Epsilon : -value.Y, target), this, skill);
                break;
            case EffectType.HEAL_HP:
                target.HarmHp(Roll(skill, value.X == 1, value.Y, target), this, skill);
                break;
            case EffectType.HARM_VIGOUR:
                target.HarmVigour(-(int)value.Y);
                break;
            case EffectType.HEAL_VIGOUR or EffectType.HEAL_OVER_VIGOUR:
                target.HarmVigour((int)value.Y, kind == EffectType.HEAL_OVER_VIGOUR);
                break;
            case EffectType.BULLET:
                Fight.BulletMgrObj.CrateBullet((int)value.Y, level, this, target, skill, null);
                break;
            case EffectType.BUFF when Fight.Rules.Buff((int)value.Y) is { } buff:
                if (Fight.Random.NextSingle() < value.X + ControlBonus((BuffEffect)buff.Row.effect, target))
                    target.BuffMgrObj.AddBuff(this, buff.Row.ID, level);
                break;
            case EffectType.Summon:
                Fight.Summon((int)value.X, level, IsEnemy, (int)value.Y, (int)value.Z);
                break;
            case EffectType.Dispel or EffectType.Purge:
                if (Fight.Random.NextSingle() < value.Y)
                    target.BuffMgrObj.ClearBuff(kind == EffectType.Dispel ? ClearBuffType.Dispel : ClearBuffType.Purge);
                break;
            case EffectType.Booster:
                target.Booster += (int)value.Y;
                break;
            case EffectType.ChangeHPTimes:
                target.ChangeHpTimes += (int)value.Y;
                break;
            case EffectType.ChangePos when !target.IsDead:
                int cell = target.GridPos;
                target.PathFinderObj.SetPos(GridPos);
                PathFinderObj.SetPos(cell);
                break;
            case EffectType.ChangeHP:
                var (own, other) = (HpRate, target.HpRate);
                target.CurHP = (long)(own * target.MaxHP);
                CurHP = (long)(other * MaxHP);
                break;
        }
        return true;
    }

    Pop Roll(Skill? skill, bool isAtk, float amount, FightUnit target) =>
        FightFormula.CalHarm(skill?.type == (int)SkillType.NORMAL, isAtk, amount, this, target);

    float ControlBonus(BuffEffect effect, FightUnit target) => effect switch
    {
        BuffEffect.Sow => SowRate - target.DeSowRate,
        BuffEffect.Faint => FaintRate - target.DeFaintRate,
        BuffEffect.Spoof => SpoofRate - target.DeSpoofRate,
        BuffEffect.Betray => BetrayRate - target.DeBetrayRate,
        _ => 0
    };

    /// <summary>Adds vigour and shows what was asked for, whatever the bar let through.</summary>
    void HarmVigour(int value, bool over = false)
    {
        AddVigour(value, over);
        ShowPop(value >= 1 ? EffectState.VigourUp : EffectState.VigourDown, value);
    }

    /// <summary>
    /// Changes this unit's health. Damage runs into immunity, shields, helpers and groups first, and is credited to the
    /// caster; damage of the kind <see cref="Pop.Shared"/> was passed on already and is not passed on again.
    /// </summary>
    internal void HarmHp(Pop change, FightUnit? caster, Skill? skill, bool pop = true)
    {
        long amount = change.Amount;
        if (amount < 0)
        {
            if (SystemProtect || caster != null && IsImmuneTo(caster)) return;
            if (caster != null && skill is { type: (int)SkillType.NORMAL }) GiveAttackVigour(caster, skill);
            if (caster != null) caster.HarmCount -= amount;
            amount += AbsorbByShields(-amount);
            if (amount >= 0) return;
            if (change.Kind != Pop.Shared) amount = Fight.Groups.OnHarmGroup(this, amount - PassToAid(amount));

            if (State == FightUnitState.Idle) Fight.Events.PlayHitAnim?.Invoke(this);
            (EnemyUnit, EnemySkill) = (caster, skill?.ID ?? 0);
            if (caster != null && (long)(-amount * caster.HPSuck) is > 0 and var suck)
                caster.HarmHp(new Pop(EffectState.None, suck), null, null, false);
        }

        CurHP = Math.Min(CurHP + amount, MaxHP); // also for the heal of a cast that has just ended its wave
        change = change with { Amount = amount };
        if (amount < 0)
        {
            BuffMgrObj.OnFightUnitHit();
            Fight.Events.FightUnitHit?.Invoke(this, change);
        }
        if (pop && amount != 0 || change.Kind == EffectState.Dodge) ShowPop(change.Kind, amount);
    }

    void GiveAttackVigour(FightUnit attacker, Skill skill)
    {
        attacker.AddVigour(skill.attackvigour * Fight.Rules.Numbers.NormalAttackVigour);
        attacker.AddVigour((int)attacker.VigourSuck);
        if (attacker.VigourReduce >= 1) AddVigour(-attacker.VigourReduce);
    }

    long AbsorbByShields(long harm)
    {
        long absorbed = BuffMgrObj.ResistHarm(harm, out long healed);
        if (healed >= 1) HarmHp(new Pop(EffectState.Heal, healed), this, null);
        if (absorbed >= 1) ShowPop(EffectState.Resist, absorbed);
        return absorbed;
    }

    long PassToAid(long amount)
    {
        if (AidTarget is not { IsDead: false }) return 0;
        long share = (long)(amount * AidRate);
        AidTarget.HarmHp(new Pop(Pop.Shared, share), null, null);
        return share;
    }
}
