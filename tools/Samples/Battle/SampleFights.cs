using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>Fights that need neither a player nor a server: to look at, to test and to measure.</summary>
public static class SampleFights
{
    public const int OnDeck = 10810, ThreeMaps = 10710;

    static readonly string[] s_shu = ["關羽", "趙雲", "諸葛亮", "黃忠", "張飛"], s_others = ["呂布", "孫策", "周瑜", "甄宓", "夏侯惇"];
    static readonly int[] s_places = [42, 44, 22, 14, 53];

    /// <summary>A stage of the campaign against five heroes who are a match for it.</summary>
    public static FightPlan Stage(int stage = OnDeck)
    {
        var row = JsonMgr.GetSingleton().GetCopyLevelByID(stage)!;
        var waves = UnitStart.Waves(JsonMgr.GetSingleton(), row.monster);
        var field = new Battlefield(row.scene, row.fog, row.sound);
        return new(EFightType.Pve, Team(s_shu, Leader(waves)), waves, field) { StageId = stage, Treasures = 4 };
    }

    /// <summary>Five heroes against five, each with an active skill that holds the fight.</summary>
    public static FightPlan Duel()
    {
        var match = Leader(Stage().Waves);
        return new(EFightType.Show, Team(s_shu, match), [Team(s_others, match)], Battlefield.Duel) { IsRecorded = true };
    }

    static FightUnitData Leader(IReadOnlyList<IReadOnlyList<FightUnitData>> waves) => waves[^1].MaxBy(unit => unit.Star)!;

    static List<FightUnitData> Team(string[] names, FightUnitData match)
    {
        float attack = Math.Max(match.Atk, match.Matk);
        var heroes = JsonMgr.GetSingleton().GetHeroArray(includeAll: true);
        return [.. names.Select(name => heroes.First(hero => hero.name == name)).Zip(s_places, (hero, place) => match with
        {
            ID = hero.ID, IsMonster = false, StubPos = place, Rare = 9,
            MaxHP = match.MaxHP * 2 / 3, Atk = attack, Matk = attack, HPRec = .2f,
            SkillData = [.. hero.skills.Select(id => new SkillLevelData { id = id, level = match.Level })],
        })];
    }
}
