using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Attributes as they are in force: the start value and what buffs add, within bounds.</summary>
public sealed partial class FightUnit
{
    public int LeadPower => start.LeadPower;
    public int Power => start.Power;
    public int Strategy => start.Strategy;

    public float Atk => start.Atk + BuffMgrObj[BuffEffect.AddAtk];
    public float Matk => start.Matk + BuffMgrObj[BuffEffect.AddMatk];
    public float Def => start.Def + BuffMgrObj[BuffEffect.AddDef];
    public float Mdef => start.MDef + BuffMgrObj[BuffEffect.AddMDef];

    public float DefRate => Resistance(start.DefRate, BuffEffect.AddDefRate);
    public float MdefRate => Resistance(start.MDefRate, BuffEffect.AddMdefRate);
    public float DefBreak => Resistance(start.DefBreak, BuffEffect.AddDefBreak);
    public float MdefBreak => Resistance(start.MdefBreak, BuffEffect.AddMdefBreak);

    public float DodgeRate => Chance(start.DodgeRate, BuffEffect.AddDodgeRate);
    public float HitRate => Chance(start.HitRate, BuffEffect.AddHitRate);
    public float BlockRate => Chance(start.BlockRate, BuffEffect.AddBlockRate);
    public float RoutRate => Chance(start.RoutRate, BuffEffect.AddRoutRate);
    public float FirmRate => Chance(start.FirmRate, BuffEffect.AddFirmRate);
    public float CritRate => Chance(start.CritRate, BuffEffect.AddCritRate);
    public float CritInc => Math.Clamp(start.CritInc + BuffMgrObj[BuffEffect.AddCritInc], 1.5f, 2.5f);

    public float HarmRate => Math.Max(0, start.HarmRate + BuffMgrObj[BuffEffect.AddHarmRate]);
    public float HealRate => Math.Max(0, start.HealRate + BuffMgrObj[BuffEffect.AddHealRate]);
    public float HPSuck => start.HPSuck + BuffMgrObj[BuffEffect.HpSuck];
    public float VigourSuck => start.VigourSuck;
    public float Asp => start.Asp;
    public float AspRate => start.AspRate + BuffMgrObj[BuffEffect.AddAsp];
    public float HPRec => start.HPRec;
    public int VigourRec => start.VigourRec;

    /// <summary>Chances to control others, and what resists them.</summary>
    public float SowRate => start.SowRate;
    public float FaintRate => start.FaintRate;
    public float SpoofRate => start.SpoofRate;
    public float BetrayRate => start.BetrayRate;
    public float DeSowRate => start.DeSowRate + BuffMgrObj[BuffEffect.AddDeSowRate];
    public float DeFaintRate => start.DeFaintRate + BuffMgrObj[BuffEffect.AddDeFaintRate];
    public float DeSpoofRate => start.DeSpoofRate + BuffMgrObj[BuffEffect.AddDeSpoofRate];
    public float DeBetrayRate => start.DeBetrayRate + BuffMgrObj[BuffEffect.AddDeBetrayRate];

    float Resistance(float value, BuffEffect bonus) => Math.Clamp(value + BuffMgrObj[bonus], -0.5f, 1);

    float Chance(float value, BuffEffect bonus) => Math.Clamp(value + BuffMgrObj[bonus], 0, 1);
}
