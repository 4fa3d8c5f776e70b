using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Battle.Tests;

/// <summary>The campaign can be won by those whom it is meant for, and needs them.</summary>
public class CampaignBalanceTests
{
    const int FirstChapter = 101, PlayerExp = 2006, LastLesson = 10103, Fights = 40;

    static readonly JsonMgr Tables = new(GameTables.Make().Read);

    /// <summary>He levels and places the heroes who join him in the lessons and for his victories, and has nothing else.</summary>
    [Fact]
    public void A_new_player_wins_the_first_chapter_on_automatic_and_few_of_its_large_stages_without_an_order()
    {
        var (team, level, exp, wrong, alone) = (new List<int> { HeroRules.FirstHero }, 1, 0, new List<string>(), new List<double>());
        foreach (int id in Tables.GetBattleByID(FirstChapter)!.section)
        {
            var (stage, loot) = (Tables.GetCopyLevelByID(id)!, Tables.GetStageLoot(id)!);
            Assert.True(level >= stage.level, $"{id} needs level {stage.level}.");
            if (Won(Hand.Automatic) is var won and < .9) wrong.Add($"{id}: {won:P0}");
            if (id > LastLesson && stage.IsLarge()) alone.Add(Won(Hand.None));
            else Assert.Equal(1, Won(Hand.None));
            if (id < LastLesson) Assert.InRange(stage.combat, 1, Placed(team, level).Sum(Power));

            exp += loot.roleexp + loot.first.Where(gift => gift.item == PlayerExp).Sum(gift => gift.num);
            for (; exp >= Tables.GetExpByID(level)!.NeedRole; level++) exp -= Tables.GetExpByID(level)!.NeedRole;
            team.AddRange(loot.first.Select(gift => gift.item - HeroRules.AsItem).Where(hero => Tables.GetHeroByID(hero) != null));
            if (team.Count == 1) team.AddRange([HeroRules.FirstGuest, HeroRules.SecondGuest]);

            double Won(Hand hand) => CampaignBalanceTests.Won(stage, hand, _ => Placed(team.Take(FormationRules.MostHeroes), level));
        }
        Faults.None(wrong);
        Assert.InRange(alone.Average(), 0, 1 / 3.0);
    }

    [Fact]
    public void The_recommended_power_is_enough_on_automatic_and_never_falls_within_a_chapter()
    {
        var (lineUps, tooHard) = (new TypicalLineUps(Tables), new List<string>());
        int[] kinds = [ChapterType.Normal, ChapterType.Elite, ChapterType.Weekday];
        foreach (var chapter in Tables.GetBattleArray().Where(chapter => kinds.Contains(chapter.type)))
        {
            CopyLevel[] stages = [.. chapter.section.Select(id => Tables.GetCopyLevelByID(id)!)];
            Assert.Equal(stages.Select(stage => stage.combat).Order(), stages.Select(stage => stage.combat));
            foreach (var stage in stages.Where(_ => chapter.ID != FirstChapter))
                if (Won(stage, Hand.Automatic, seed => Brought(lineUps.Draw(new(seed), stage.level), stage.combat)) is var won and < .6)
                    tooHard.Add($"{stage.ID}: {won:P0}");
        }
        Faults.None(tooHard);
    }

    /// <summary>A team made stronger or weaker until it has this power.</summary>
    static FightUnitData[] Brought(FightUnitData[] team, int power)
    {
        float share = (float)power / team.Sum(Power);
        return Array.ConvertAll(team, hero => UnitStart.Shadow(hero, share));
    }

    static int Power(FightUnitData hero) => HeroAttributes.FightPower(new()
    {
        [Attr.MaxHp] = hero.MaxHP, [Attr.Atk] = hero.Atk, [Attr.Matk] = hero.Matk, [Attr.Def] = hero.Def, [Attr.MDef] = hero.MDef,
        [Attr.HitRate] = hero.HitRate, [Attr.CritRate] = hero.CritRate, [Attr.DodgeRate] = hero.DodgeRate,
        [Attr.BlockRate] = hero.BlockRate, [Attr.RoutRate] = hero.RoutRate, [Attr.FirmRate] = hero.FirmRate,
    }, hero.SkillData.Sum(skill => skill.level));

    static FightUnitData[] Placed(IEnumerable<int> heroes, int level)
    {
        var free = FormationRules.FirstPlaces.ToList();
        return [.. heroes.Select(hero => Bare(Tables.GetHeroByID(hero)!))];

        FightUnitData Bare(Hero hero)
        {
            int place = FormationRules.BestPlace(free, hero.arange <= Tables.Number(FormationRules.CloseRange));
            free.Remove(place);
            var attributes = new HeroStrength
            {
                Growth = Tables.GetHeroStarByID(hero.ID)!, Level = level, Star = hero.initstar, Inborn = HeroAttributes.Inborn(hero),
                Rank = HeroAttributes.Rank(Tables.GetOfficerProByID(hero.ID)!, 1),
            }.Sum();
            return UnitStart.FromHero(hero.ID, level, hero.initstar, 1, attributes, hero.skills.ToDictionary(id => id, _ => 1), place);
        }
    }

    static double Won(CopyLevel stage, Hand hand, Func<int, FightUnitData[]> team)
    {
        var rules = new FightTables(Tables, Assert.Fail);
        return Enumerable.Range(0, Fights).Average(seed =>
        {
            var fight = new FightLogic(rules, new Random(seed));
            fight.SetFightUnit(team(seed), UnitStart.Waves(Tables, stage.monster), EFightType.Pve);
            hand.Lead(fight);
            return fight.HasWin ? 1 : 0;
        });
    }
}
