/*
 * Turns three sources of fighters into the one FightUnitData shape. Waves looks up the rows of a
 * stage and passes each through Wave to FromMonster, while FromHero reads a dictionary of
 * attributes and FromMessage copies the fields of a server message. Shadow works on a finished
 * hero: it scales life, attack and defence, cuts the fractions off and leaves rates, level and
 * skills as they were. The methods are static and keep nothing between calls. An attribute added
 * to FightUnitData has to be filled in by each builder that should carry it.
 */
using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>
/// Makes the start data of units from what the modes hold: monster rows, the player's heroes, fighters of a message.
/// The side is given by the list in which a unit is handed to <see cref="FightLogic.SetFightUnit"/>.
/// </summary>
public static class UnitStart
{
    /// <summary>The waves of a stage from the ids of its "Monsters" rows. Rows and monsters that don't exist are left out.</summary>
    public static List<List<FightUnitData>> Waves(JsonMgr tables, IEnumerable<int> waves) =>
        [.. waves.Select(tables.GetMonstersByID).OfType<Monsters>().Select(wave => Wave(tables, wave))];

    /// <summary>
    /// Monster ids and positions are paired by index, and Zip stops at the shorter list: ids 11,
    /// 12, 13 with positions 1, 4 give two units. Pairing comes before the filter, so when 11 has
    /// no row, 12 still stands at 4 instead of moving up to 1.
    /// </summary>
    static List<FightUnitData> Wave(JsonMgr tables, Monsters wave) =>
        [.. wave.monster.Zip(wave.position)
            .Where(place => tables.GetMonsterByID(place.First) != null)
            .Select(place => FromMonster(tables.GetMonsterByID(place.First)!, place.Second))];

    /// <summary>
    /// A row has one level, which serves the unit and its skills alike; Distinct keeps a skill that
    /// the row names twice from getting two entries. Recovery, suck, AspRate and the plain faint,
    /// sow, spoof and betray rates aren't set here and keep the defaults of FightUnitData. Asp goes
    /// in as the row has it, with no bonus divided out.
    /// </summary>
    public static FightUnitData FromMonster(Monster row, int stubPos = 0) => new()
    {
        ID = row.ID, IsMonster = true, StubPos = stubPos, Level = row.level, Star = row.star, Rare = row.rare,
        LeadPower = row.leadpower, Power = row.power, Strategy = row.strategy, MaxHP = row.maxhp, Vigour = row.vigour,
        Atk = row.atk, Matk = row.matk, Def = row.def, MDef = row.mdef,
        DefRate = row.defrate, MDefRate = row.mdefrate, DefBreak = row.defbreak, MdefBreak = row.mdefbreak,
        DodgeRate = row.dodgerate, HitRate = row.hitrate, BlockRate = row.blockrate, RoutRate = row.routrate,
        FirmRate = row.firmrate, CritRate = row.critrate, CritInc = row.critinc,
        Asp = row.asp, HarmRate = row.harmrate, HealRate = row.healrate,
        DeSowRate = row.desowrate, DeFaintRate = row.defaintrate, DeSpoofRate = row.despoofrate,
        DeBetrayRate = row.debetrayrate,
        SkillData = [.. row.skills.Distinct().Select(id => new SkillLevelData { id = id, level = row.level })]
    };

    /// <summary>A hero with his final attributes, whose attack speed has its bonus in it already.</summary>
    public static FightUnitData FromHero(
        int heroId, int level, int star, int rare, IReadOnlyDictionary<Attr, float> attributes,
        IEnumerable<KeyValuePair<int, int>> skillLevels, int stubPos)
    {
        // An attribute missing from the dictionary counts as 0, so a hero without AspRate has his
        // Asp divided by 1 and keeps it whole.
        float Of(Attr attr) => attributes.GetValueOrDefault(attr);
        // The total speed is divided by 1 plus its bonus to get the base back: Asp 1.5 with
        // AspRate 0.5 is stored as 1 beside 0.5, so the bonus isn't held twice. The casts to int
        // and long cut towards zero, 99.9 becoming 99.
        return new FightUnitData
        {
            ID = heroId, StubPos = stubPos, Level = level, Star = star, Rare = rare,
            LeadPower = (int)Of(Attr.LeadPower), Power = (int)Of(Attr.Power), Strategy = (int)Of(Attr.Strategy),
            MaxHP = (long)Of(Attr.MaxHp),
            Atk = Of(Attr.Atk), Matk = Of(Attr.Matk), Def = Of(Attr.Def), MDef = Of(Attr.MDef),
            DefRate = Of(Attr.DefRate), MDefRate = Of(Attr.MdefRate),
            DefBreak = Of(Attr.DefBreak), MdefBreak = Of(Attr.MdefBreak),
            DodgeRate = Of(Attr.DodgeRate), HitRate = Of(Attr.HitRate),
            BlockRate = Of(Attr.BlockRate), RoutRate = Of(Attr.RoutRate),
            FirmRate = Of(Attr.FirmRate), CritRate = Of(Attr.CritRate), CritInc = Of(Attr.CritInc),
            HPRec = Of(Attr.HpRec), VigourRec = (int)Of(Attr.VigourRec),
            HPSuck = Of(Attr.HpSuck), VigourSuck = Of(Attr.VigourSuck),
            Asp = Of(Attr.Asp) / (Of(Attr.AspRate) + 1), AspRate = Of(Attr.AspRate),
            HarmRate = Of(Attr.HarmRate), HealRate = Of(Attr.HealRate),
            FaintRate = Of(Attr.FaintRate), DeFaintRate = Of(Attr.DeFaintRate),
            SowRate = Of(Attr.SowRate), DeSowRate = Of(Attr.DeSowRate),
            SpoofRate = Of(Attr.SpoofRate), DeSpoofRate = Of(Attr.DeSpoofRate),
            BetrayRate = Of(Attr.BetrayRate), DeBetrayRate = Of(Attr.DeBetrayRate),
            SkillData = [.. skillLevels.Select(skill => new SkillLevelData { id = skill.Key, level = skill.Value })]
        };
    }

    /// <summary>The same hero with this share of his life, attack and defence.</summary>
    public static FightUnitData Shadow(FightUnitData hero, float share) => hero with
    {
        MaxHP = (long)(hero.MaxHP * share), Atk = (int)(hero.Atk * share), Def = (int)(hero.Def * share),
        Matk = (int)(hero.Matk * share), MDef = (int)(hero.MDef * share),
    };

    /// <summary>A fighter whose attributes the server worked out, on the same scale as a hero's.</summary>
    public static FightUnitData FromMessage(Msg.FightUnit unit, int stubPos) => new()
    {
        ID = unit.ID, StubPos = stubPos, Level = unit.Level, Star = unit.Star, Rare = unit.Rare,
        LeadPower = (int)unit.LeadPower, Power = (int)unit.Power, Strategy = (int)unit.Strategy, MaxHP = (long)unit.MaxHp,
        Atk = unit.Atk, Matk = unit.MAtk, Def = unit.Def, MDef = unit.MDef,
        DefRate = unit.DefRate, MDefRate = unit.MDefRate, DefBreak = unit.DefBreak, MdefBreak = unit.MDefBreak,
        DodgeRate = unit.DodgeRate, HitRate = unit.HitRate, BlockRate = unit.BlockRate, RoutRate = unit.RoutRate,
        FirmRate = unit.FirmRate, CritRate = unit.CritRate, CritInc = unit.CritInc,
        HPRec = unit.HpRec, VigourRec = (int)unit.VigourRec, HPSuck = unit.HpSuck, VigourSuck = unit.VigourSuck,
        Asp = unit.Asp / (unit.AspRate + 1), AspRate = unit.AspRate, HarmRate = unit.HarmRate, HealRate = unit.HealRate,
        FaintRate = unit.FaintRate, DeFaintRate = unit.DeFaintRate, SowRate = unit.SowRate, DeSowRate = unit.DeSowRate,
        SpoofRate = unit.SpoofRate, DeSpoofRate = unit.DeSpoofRate,
        BetrayRate = unit.BetrayRate, DeBetrayRate = unit.DeBetrayRate,
        SkillData = [.. unit.SkillData.Select(skill => new SkillLevelData { id = skill.SkillID, level = skill.Lv })]
    };
}
