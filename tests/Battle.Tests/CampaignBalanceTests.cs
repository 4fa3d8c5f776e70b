using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Battle.Tests;

/// <summary>The campaign can be won by those whom it is meant for.</summary>
public class CampaignBalanceTests
{
    const int FirstHero = 11340, FirstChapter = 101, PlayerExp = 2006, Fights = 40;

    static readonly JsonMgr Json = new(GameTables.Make().Read);

    /// <summary>He places the heroes whom the stages give him, and does nothing else: no gear, no training, no recruits.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_player_wins_the_first_chapter_with_what_it_gives(bool usesSkills)
    {
        var (team, level, exp, tooHard) = (new Dictionary<int, (int Level, int Exp)> { [FirstHero] = (1, 0) }, 1, 0, new List<string>());
        foreach (int id in Json.GetBattleByID(FirstChapter)!.section.Concat([10201, 10202]))
        {
            var (stage, loot) = (Json.GetCopyLevelByID(id)!, Json.GetStageLoot(id)!);
            Assert.True(level >= stage.level, $"{id} needs level {stage.level}.");
            double won = Won(stage, usesSkills, _ => Placed(team.Select(hero => (hero.Key, hero.Value.Level))));
            if (won < .9) tooHard.Add($"{id}: {won:P0}");

            exp += loot.roleexp + loot.first.Where(gift => gift.item == PlayerExp).Sum(gift => gift.num);
            for (; exp >= Json.GetExpByID(level)!.NeedRole; level++) exp -= Json.GetExpByID(level)!.NeedRole;
            foreach (var (hero, known) in team.ToArray()) team[hero] = Taught(known.Level, known.Exp + loot.heroexp, level);
            foreach (var gift in loot.first.Where(gift => Json.GetHeroByID(gift.item - HeroRules.AsItem) != null))
                team[gift.item - HeroRules.AsItem] = (1, 0);
        }
        Assert.Empty(tooHard);
    }

    [Fact]
    public void The_reference_team_wins_every_stage_more_often_than_not()
    {
        var lineUps = new TypicalLineUps(Json);
        var stages = Json.GetBattleArray().Where(chapter => chapter.type is ChapterType.Normal or ChapterType.Elite or ChapterType.Weekday)
            .SelectMany(chapter => chapter.section).Select(id => Json.GetCopyLevelByID(id)!);
        Assert.Empty(from stage in stages where Won(stage, true, seed => lineUps.Draw(new(seed), stage.level)) < .6 select stage.ID);
    }

    static (int, int) Taught(int level, int exp, int most)
    {
        for (; level < most && exp >= Json.GetExpByID(level)!.NeedHero; level++) exp -= Json.GetExpByID(level)!.NeedHero;
        return (level, Math.Min(exp, Json.GetExpByID(level)!.NeedHero - 1));
    }

    static FightUnitData[] Placed(IEnumerable<(int Id, int Level)> heroes)
    {
        var free = FormationRules.FirstPlaces.ToList();
        return [.. heroes.Select(hero => Bare(Json.GetHeroByID(hero.Id)!, hero.Level))];

        FightUnitData Bare(Hero hero, int level)
        {
            int place = FormationRules.BestPlace(free, hero.arange <= Json.Number(FormationRules.CloseRange));
            free.Remove(place);
            var attributes = new HeroStrength
            {
                Growth = Json.GetHeroStarByID(hero.ID)!, Level = level, Star = hero.initstar, Inborn = HeroAttributes.Inborn(hero),
                Rank = HeroAttributes.Rank(Json.GetOfficerProByID(hero.ID)!, 1),
            }.Sum();
            return UnitStart.FromHero(hero.ID, level, hero.initstar, 1, attributes, hero.skills.ToDictionary(id => id, _ => 1), place);
        }
    }

    static double Won(CopyLevel stage, bool usesSkills, Func<int, FightUnitData[]> team)
    {
        var tables = new FightTables(Json, Assert.Fail);
        return Enumerable.Range(0, Fights).Average(seed =>
        {
            var fight = new FightLogic(tables, new Random(seed)) { PVEAutoFight = usesSkills };
            fight.SetFightUnit(team(seed), UnitStart.Waves(Json, stage.monster), EFightType.Pve);
            FightRunner.Run(fight);
            return fight.HasWin ? 1 : 0;
        });
    }
}
