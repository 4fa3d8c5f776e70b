namespace Qingshi.Client.Players;

// For developers: what the server reckons of the player's fighters.
partial class MiscModule
{
    static readonly (string Label, Func<Msg.FightUnit, object> Value)[] s_attributes =
    [
        ("武将ID：", unit => unit.ID), ("等级：", unit => unit.Level), ("星级：", unit => unit.Star),
        ("官阶：", unit => unit.Rare), ("统率：", unit => unit.LeadPower), ("武力：", unit => unit.Power),
        ("智力：", unit => unit.Strategy), ("物理攻击：", unit => unit.Atk), ("策略攻击", unit => unit.MAtk),
        ("物理防御：", unit => unit.Def), ("策略防御：", unit => unit.MDef), ("物理抗性：", unit => unit.DefRate),
        ("策略抗性：", unit => unit.MDefRate), ("物理穿透：", unit => unit.DefBreak), ("策略穿透：", unit => unit.MDefBreak),
        ("闪避率：", unit => unit.DodgeRate), ("命中率：", unit => unit.HitRate), ("格挡率：", unit => unit.BlockRate),
        ("破击率：", unit => unit.RoutRate), ("韧性率：", unit => unit.FirmRate), ("暴击率：", unit => unit.CritRate),
        ("暴击伤害：", unit => unit.CritInc), ("生命回复：", unit => unit.HpRec), ("士气回复：", unit => unit.VigourRec),
        ("生命偷取：", unit => unit.HpSuck), ("士气偷取：", unit => unit.VigourSuck), ("攻速：", unit => unit.Asp),
        ("攻速增长率：", unit => unit.AspRate), ("伤害承受：", unit => unit.HarmRate), ("治疗承受：", unit => unit.HealRate),
        ("眩晕概率：", unit => unit.FaintRate), ("眩晕抗性：", unit => unit.DeFaintRate), ("混乱概率：", unit => unit.SowRate),
        ("混乱抗性：", unit => unit.DeSowRate), ("伪报概率：", unit => unit.SpoofRate), ("伪报抗性：", unit => unit.DeSpoofRate),
        ("离间概率：", unit => unit.BetrayRate), ("离间抗性：", unit => unit.DeBetrayRate), ("最大生命值：", unit => unit.MaxHp),
    ];

    static void GMoperation(Msg.ArenaFightList fight)
    {
        foreach (var unit in fight.OwnFighters)
        {
            EDebug.Log(string.Concat(s_attributes.Select(attribute => attribute.Label + attribute.Value(unit))));
            foreach (var skill in unit.SkillData) EDebug.Log($"技能ID：{skill.SkillID}技能等级：{skill.Lv}");
        }
    }
}
