/*
 * Carries out a single buff's effect on the unit. TakeEffect is called with inverse false to apply
 * it and with true to take it back. Effects with a case of their own change the unit, its allies,
 * the groups of the fight or start a skill; the rest add to _bonuses, which the indexer hands out
 * by effect. AddBuff, RemoveBuff, UpdateBuff and Fire lead here, and an effect may itself lay on
 * another buff.
 */
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>What the buffs do.</summary>
public sealed partial class BuffMgr
{
    /// <summary>Applies a buff, or takes it back. Amounts are added and subtracted, so nothing of them stays.</summary>
    void TakeEffect(Buff buff, bool inverse)
    {
        // Only Y changes its sign. Cases that add y need no more to undo themselves; those that
        // set a state look at inverse.
        var (x, y) = (buff.EffectParam.X, inverse ? -buff.EffectParam.Y : buff.EffectParam.Y);
        switch (buff.Effect)
        {
            case BuffEffect.None:
                break;
            case BuffEffect.AddHPMax:
                // The share is taken of BaseMaxHp, not of the changing MaxHP, so both directions
                // move the same amount while the base stays the same. The cast cuts toward zero
                // either way: 100.5 adds 100 and -100.5 takes 100.
                unit.MaxHP += (long)(y * unit.BaseMaxHp);
                break;
            case BuffEffect.AddVigour:
                // The cast drops fractions, so 0.5 changes nothing and shows no pop. A buff of 30
                // pops as VigourUp with 30, and as VigourDown with -30 when taken back.
                unit.AddVigour((int)y);
                if ((int)y != 0)
                    Fight.Events.FightUnitPop?.Invoke(
                        unit, new Pop(y > 0 ? EffectState.VigourUp : EffectState.VigourDown, (int)y));
                break;
            case BuffEffect.LastHarm or BuffEffect.LastHeal:
                Drain(buff, buff.Effect == BuffEffect.LastHarm ? -1 : 1);
                break;
            case BuffEffect.Sow:
                SetControl(ControlState.Sow, inverse);
                break;
            case BuffEffect.Faint or BuffEffect.SystemFaint:
                SetControl(ControlState.Faint, inverse);
                break;
            case BuffEffect.Betray:
                SetControl(ControlState.Betray, inverse);
                break;
            case BuffEffect.Spoof:
                SetControl(ControlState.Spoof, inverse);
                if (!inverse) unit.PathFinderObj.StartFind();
                break;
            case BuffEffect.Sneer:
                unit.SneerTarget = inverse ? null : buff.Caster;
                SetControl(ControlState.Sneer, inverse);
                break;
            case BuffEffect.Reverse:
                // The unit's living allies, without itself, get it as their ReverseTarget, and
                // null when the buff is taken back.
                SetControl(ControlState.Reverse, inverse);
                foreach (var ally in Fight.AllFighters)
                    if (ally != unit && ally.IsEnemy == unit.IsEnemy && !ally.IsDead) ally.ReverseTarget = inverse ? null : unit;
                break;
            case BuffEffect.Scared or BuffEffect.Slient:
                var special = buff.Effect == BuffEffect.Scared ? SpecialState.Scared : SpecialState.Slient;
                unit.UpdateSpecialState(special, !inverse);
                if (!inverse && special == SpecialState.Slient) unit.Interrupt();
                break;
            case BuffEffect.AddBuff when !inverse:
                AddBuff(buff.Caster, (int)y, buff.BuffLevel);
                break;
            // NextSingle stays below 1, so x = 1 always succeeds and x = 0 never. Taking back
            // draws no random number, since !inverse is asked first.
            case BuffEffect.UsePromotSkill when !inverse && Fight.Random.NextSingle() < x:
                UseSkill(unit, buff, (int)y);
                break;
            case BuffEffect.CasterUsePromotSkill when !inverse && Fight.Random.NextSingle() < x:
                UseSkill(buff.Caster, buff, (int)y);
                break;
            case BuffEffect.UseSkill when !inverse:
                UseSkill(unit, buff, (int)y);
                break;
            // Catches the four effects above when they are taken back or their roll fails. Without
            // this case they would reach default and add y to _bonuses.
            case BuffEffect.AddBuff or BuffEffect.UsePromotSkill or BuffEffect.CasterUsePromotSkill or BuffEffect.UseSkill:
                break;
            case BuffEffect.Invincible:
                unit.Invincible = !inverse;
                break;
            case BuffEffect.DeInvincible:
                unit.DeInvincible = !inverse;
                break;
            case BuffEffect.AddToTransfer or BuffEffect.AddToAverage or BuffEffect.Incite:
                // The negative y of a unit that leaves does no harm: Join returns before it stores
                // a rate.
                Fight.Groups.Set(buff.Effect, unit, !inverse, y);
                break;
            case BuffEffect.AddToAid:
                (unit.AidTarget, unit.AidRate) = inverse ? (null, 0) : (buff.Caster, y);
                break;
            default:
                // As uint a negative effect becomes a huge number, so one comparison keeps out
                // both ends. Effects without a slot in the array are ignored.
                if ((uint)buff.Effect < (uint)_bonuses.Length) _bonuses[(int)buff.Effect] += y;
                break;
        }
    }

    /// <summary>
    /// CState holds one control at a time, so a new one replaces the one before.
    /// </summary>
    void SetControl(ControlState control, bool inverse) => unit.CState = inverse ? ControlState.None : control;

    /// <summary>
    /// Harm is negative and healing positive: Y = 12.7 with sign -1 gives -12. X = 0 passes the
    /// amount on as it is; any other X sends it through CalHarm, whose second argument is true only
    /// for X = 1.
    /// </summary>
    void Drain(Buff buff, int sign)
    {
        long amount = (long)buff.EffectParam.Y * sign;
        unit.HarmHp(
            buff.EffectParam.X != 0
                ? FightFormula.CalHarm(false, buff.EffectParam.X == 1, amount, buff.Caster, unit)
                : new Pop(EffectState.None, amount),
            buff.Caster, null);
    }

    /// <summary>
    /// The user is the unit or the buff's caster, and the skill runs at the level of the buff. An
    /// unknown id is only logged.
    /// </summary>
    void UseSkill(FightUnit user, Buff buff, int id)
    {
        if (Fight.Rules.Tables.GetSkillByID(id) is { } skill) user.UseSKill(skill, buff.BuffLevel);
        else Fight.Rules.Log($"BuffMgr.UsePromotSkill failed, no such Skill {id}");
    }
}
