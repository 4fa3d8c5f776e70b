using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>The roll behind every hit and every heal.</summary>
public static class FightFormula
{
    /// <summary>
    /// Turns a base amount (negative: damage) into what the target takes. Only normal attacks can be dodged; any other
    /// hit costs at least one point of health.
    /// </summary>
    public static Pop CalHarm(bool isNormal, bool isAtk, float baseHarm, FightUnit user, FightUnit target)
    {
        var numbers = user.Fight.Rules.Numbers;
        float spread = numbers.HarmSpreadMin
            + user.Fight.Random.NextSingle() * (numbers.HarmSpreadMax - numbers.HarmSpreadMin);
        if (baseHarm > 0) return Heal(baseHarm, spread, user, target);
        if (!(baseHarm < 0))
        {
            user.Fight.Rules.Log("AttrUtil.CalHarm, baseHarm is zero");
            return default;
        }

        var (kind, factor) = Outcome(isNormal, user, target);
        if (kind == EffectState.Dodge) return new Pop(kind, 0);
        float attack = isAtk ? user.Atk : user.Matk;
        if (attack == 0) return new Pop(kind, -1);
        long harm = (long)(spread
            * (target.HarmRate * (factor * (baseHarm / attack * Core(isAtk, attack, user, target)))));
        return new Pop(kind, harm == 0 ? -1 : harm);
    }

    static Pop Heal(float baseHarm, float spread, FightUnit user, FightUnit target)
    {
        bool critical = user.Fight.Random.NextSingle() < user.CritRate / 5;
        double factor = critical ? 1.25 + (user.CritInc - 1) * 0.5f : 1;
        float heal = (target.HealRate + user.MdefBreak / 5) * baseHarm;
        return new Pop(critical ? EffectState.HealCrit : EffectState.Heal, (long)(spread * (heal * factor)));
    }

    static (EffectState Kind, float Factor) Outcome(bool isNormal, FightUnit user, FightUnit target)
    {
        var random = user.Fight.Random;
        if (isNormal && random.NextSingle() < target.DodgeRate - user.HitRate) return (EffectState.Dodge, 0);
        if (random.NextSingle() < target.BlockRate - user.RoutRate) return (EffectState.Block, AttrUtil.BASE_BLOCK);
        if (random.NextSingle() < user.CritRate - target.FirmRate)
            return (EffectState.Crit, AttrUtil.CritFactor(user.CritInc));
        return (EffectState.None, 1);
    }

    /// <summary>
    /// What an attack is worth against a defence. The logarithm keeps the difference above zero: it gives back the whole
    /// defence to a weak attack and nothing to a strong one.
    /// </summary>
    static float Core(bool isAtk, float attack, FightUnit user, FightUnit target)
    {
        var (defence, pierce, resist) = isAtk
            ? (target.Def, user.DefBreak, target.DefRate)
            : (target.Mdef, user.MdefBreak, target.MdefRate);
        float rest = (float)Math.Log(1 + (Math.Exp(4) - 1) * Math.Exp(-4 * (double)(attack / defence)));
        float levels = (user.Level + target.Level) * 0.5f;
        float advantage = levels > 0 ? user.Level / levels : 1;
        return MathF.Ceiling((pierce + 1 - resist) * (attack - defence + defence * 0.25f * rest) * advantage);
    }
}
