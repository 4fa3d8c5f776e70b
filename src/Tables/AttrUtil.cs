namespace Qingshi.Tables;

/// <summary>How attributes grow with the level, and how they are shown.</summary>
public static class AttrUtil
{
    /// <summary>Factors of a critical and of a blocked hit, and the bounds of attacks per second.</summary>
    public const float BASE_CRITINC = 1.5f, BASE_BLOCK = 0.5f, MIN_ASP = 0.4f, MAX_ASP = 1.25f;

    public static int CalMaxHp(int leadPower, int level, float growRate) => (int)MathF.Round(leadPower * level * growRate);
    public static float CalAtk(int power, int level, float growRate) => power * level * growRate;
    public static float CalDef(int power, int level, float growRate) => power * level * growRate;
    public static float CalMatk(int strategy, int level, float growRate) => strategy * level * growRate;
    public static float CalMdef(int strategy, int level, float growRate) => strategy * level * growRate;

    /// <summary>Attacks per second.</summary>
    public static float CalAsp(float asp, float aspRate) => Math.Clamp((aspRate + 1) * asp, MIN_ASP, MAX_ASP);

    public static float SkillPanelShow(float a, float level, float b) => level * b + a;

    /// <summary>What a critical hit or heal is multiplied by. Of the increase beyond the base, only half counts.</summary>
    public static float CritFactor(float critInc) => BASE_CRITINC + (critInc - BASE_CRITINC) * 0.5f;

    /// <summary>What so much of an attribute weighs in a hero's power.</summary>
    public static float CalculatePower(Attr attr, float num, float baseNum) => num * baseNum * attr switch
    {
        Attr.LeadPower or Attr.Power or Attr.Strategy or Attr.Def or Attr.MDef or Attr.HarmRate or Attr.AspRate => 0,
        Attr.MaxHp => .01f,
        Attr.VigourRec or Attr.VigourSuck => .1f,
        Attr.Atk => .5f,
        Attr.Matk => .55f,
        Attr.BlockRate or Attr.RoutRate or Attr.CritInc or Attr.HealRate or >= Attr.SowRate and <= Attr.DeSpoofRate => 50,
        Attr.DodgeRate or Attr.FirmRate or Attr.HitRate or Attr.CritRate or Attr.HpRec or Attr.HpSuck or Attr.Asp => 100,
        Attr.DefBreak or Attr.MdefBreak or Attr.DefRate or Attr.MdefRate => 1000,
        _ => 1
    };

    /// <summary>The name of an attribute, empty for none.</summary>
    public static string GetAttribute(Attr attr) => attr switch
    {
        Attr.LeadPower => "統率",
        Attr.Power => "勇武",
        Attr.Strategy => "謀略",
        Attr.MaxHp => "最大生命",
        Attr.Atk => "物理攻擊",
        Attr.Matk => "策略攻擊",
        Attr.Def => "物理防禦",
        Attr.MDef => "策略防禦",
        Attr.DefBreak => "物理穿透",
        Attr.MdefBreak => "策略穿透",
        Attr.DefRate => "物理抗性",
        Attr.MdefRate => "策略抗性",
        Attr.VigourRec => "士氣恢復",
        Attr.VigourSuck => "激勵",
        Attr.DodgeRate => "閃避",
        Attr.BlockRate => "格擋",
        Attr.FirmRate => "抵抗",
        Attr.HitRate => "命中",
        Attr.RoutRate => "破擊",
        Attr.CritRate => "暴擊",
        Attr.CritInc => "致命",
        Attr.HpRec => "生命恢復",
        Attr.HealRate => "治療承受",
        Attr.HpSuck => "吸血",
        Attr.SowRate or Attr.BetrayRate => "離間增強",
        Attr.FaintRate => "眩暈增強",
        Attr.SpoofRate => "偽報增強",
        Attr.DeSowRate or Attr.DeBetrayRate => "離間抗性",
        Attr.DeFaintRate => "眩暈抗性",
        Attr.DeSpoofRate => "偽報抗性",
        Attr.Asp or Attr.AspRate => "攻擊速度",
        Attr.HarmRate => "傷害承受",
        _ => ""
    };

    /// <summary>Whether the attribute is a fraction that is shown in per cent.</summary>
    public static bool IsFloat(Attr attr) => attr is >= Attr.DefBreak and <= Attr.MdefRate
        or >= Attr.DodgeRate and <= Attr.DeSpoofRate or >= Attr.HarmRate and <= Attr.AspRate;

    /// <summary>
    /// The value as players read it: a bonus in per cent goes before the amount. What critical hits are worth is shown as it counts,
    /// a unit's whole value, which is never below the base, as well as what is added to it.
    /// </summary>
    public static string ShowText(Attr attr, float num, float per) =>
        per != 0 ? $"{per}%"
        : attr == Attr.CritInc ? $"{(num < BASE_CRITINC ? num / 2 : CritFactor(num)) * 100:0.#}%"
        : IsFloat(attr) ? $"{num * 100:0.#}%"
        : attr == Attr.Asp ? $"{num:0.0}"
        : $"{MathF.Round(num):0}";
}
