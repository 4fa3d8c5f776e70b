/*
 * Works out a unit's attributes from its start values and the buffs in BuffMgrObj. Nothing is
 * stored, so a buff that comes or goes counts from the next read. FightFormula uses the results
 * for its rolls, and MakeEffect and HarmHp for control chances and health drain.
 */
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Attributes as they are in force: the start value and what buffs add, within bounds.</summary>
public sealed partial class FightUnit
{
    public int LeadPower => _start.LeadPower;
    public int Power => _start.Power;
    public int Strategy => _start.Strategy;

    /// <summary>
    /// These four have no bounds here; FightFormula handles an attack of exactly 0 by itself, with
    /// one point of damage.
    /// </summary>
    public float Atk => _start.Atk + BuffMgrObj[BuffEffect.AddAtk];
    public float Matk => _start.Matk + BuffMgrObj[BuffEffect.AddMatk];
    public float Def => _start.Def + BuffMgrObj[BuffEffect.AddDef];
    public float Mdef => _start.MDef + BuffMgrObj[BuffEffect.AddMDef];

    public float DefRate => Resistance(_start.DefRate, BuffEffect.AddDefRate);
    public float MdefRate => Resistance(_start.MDefRate, BuffEffect.AddMdefRate);
    public float DefBreak => Resistance(_start.DefBreak, BuffEffect.AddDefBreak);
    public float MdefBreak => Resistance(_start.MdefBreak, BuffEffect.AddMdefBreak);

    public float DodgeRate => Chance(_start.DodgeRate, BuffEffect.AddDodgeRate);
    public float HitRate => Chance(_start.HitRate, BuffEffect.AddHitRate);
    public float BlockRate => Chance(_start.BlockRate, BuffEffect.AddBlockRate);
    public float RoutRate => Chance(_start.RoutRate, BuffEffect.AddRoutRate);
    public float FirmRate => Chance(_start.FirmRate, BuffEffect.AddFirmRate);
    public float CritRate => Chance(_start.CritRate, BuffEffect.AddCritRate);
    /// <summary>
    /// For heals, these bounds keep the critical factor between 1.5 and 2: 1.25 + (1.5 - 1) * 0.5
    /// is 1.5.
    /// </summary>
    public float CritInc => Math.Clamp(_start.CritInc + BuffMgrObj[BuffEffect.AddCritInc], 1.5f, 2.5f);

    /// <summary>
    /// Below zero, damage would turn into healing. A rate of 0.2 with a buff of -0.5 gives 0.
    /// </summary>
    public float HarmRate => Math.Max(0, _start.HarmRate + BuffMgrObj[BuffEffect.AddHarmRate]);
    public float HealRate => Math.Max(0, _start.HealRate + BuffMgrObj[BuffEffect.AddHealRate]);
    public float HPSuck => _start.HPSuck + BuffMgrObj[BuffEffect.HpSuck];
    public float VigourSuck => _start.VigourSuck;
    public float Asp => _start.Asp;
    public float AspRate => _start.AspRate + BuffMgrObj[BuffEffect.AddAsp];
    public float HPRec => _start.HPRec;
    public int VigourRec => _start.VigourRec;

    /// <summary>Chances to control others, and what resists them.</summary>
    public float SowRate => _start.SowRate;
    public float FaintRate => _start.FaintRate;
    public float SpoofRate => _start.SpoofRate;
    public float BetrayRate => _start.BetrayRate;
    /// <summary>
    /// Not clamped, because only the difference counts: a SowRate of 0.3 against 0.5 lowers the
    /// chance by 0.2.
    /// </summary>
    public float DeSowRate => _start.DeSowRate + BuffMgrObj[BuffEffect.AddDeSowRate];
    public float DeFaintRate => _start.DeFaintRate + BuffMgrObj[BuffEffect.AddDeFaintRate];
    public float DeSpoofRate => _start.DeSpoofRate + BuffMgrObj[BuffEffect.AddDeSpoofRate];
    public float DeBetrayRate => _start.DeBetrayRate + BuffMgrObj[BuffEffect.AddDeBetrayRate];

    /// <summary>
    /// At 1, without any pierce, the attack's worth in FightFormula falls to 0; at -0.5 it grows to
    /// one and a half times.
    /// </summary>
    float Resistance(float value, BuffEffect bonus) => Math.Clamp(value + BuffMgrObj[bonus], -0.5f, 1);

    /// <summary>
    /// Each side is clamped before the two are compared: a dodge of 0.3 + 0.9 counts as 1, and a
    /// hit rate of 0.2 leaves 0.8.
    /// </summary>
    float Chance(float value, BuffEffect bonus) => Math.Clamp(value + BuffMgrObj[bonus], 0, 1);
}
