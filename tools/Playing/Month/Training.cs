using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Levels, stars, ranks, posts, bonds and skills: first of his five, and with what is left of their lieutenants.</summary>
sealed class Training(Lord lord)
{
    const int Lieutenants = 2 * FormationRules.MostHeroes;

    /// <summary>Souls that no reserve gets.</summary>
    const int SoulsKept = 200;

    JsonMgr Tables => lord.Tables;

    public void Raise() => lord.Visit(GameFunction.Heroes, () =>
    {
        LevelFive();
        foreach (var hero in lord.Five) Star(hero.Id, soulsKept: 0);
        Promote();
        Appoint();
        foreach (var hero in lord.Five) Bind(hero.Id);
    });

    public void LevelFive() => Level(lord.Five, poolKept: 0);

    public void Teach() => lord.Visit(GameFunction.Heroes, () =>
    {
        foreach (var hero in lord.Five)
        foreach (var skill in hero.SkillInfo.Where(skill => skill.Lv < hero.Level))
            if (Tables.GetSkillUpByID(skill.Lv) is { } price && lord.Copper >= price.Money && lord.Knows.Count(ItemID.ExpPool) >= price.Exp)
                lord.Do(MsgId.CCMD_UP_SKILL, subId: hero.Id, param1: (uint)(hero.Level - skill.Lv), param2: skill.SkillID);

        if (!lord.HasOpen(GameFunction.Lieutenants)) return;
        foreach (var hero in Team.Reserves(lord)) Star(hero.Id, SoulsKept);
        Level(Team.Reserves(lord).Take(Lieutenants), poolKept: 2 * FormationRules.MostHeroes * Tables.GetExpByID(lord.Level)!.NeedHero);
    });

    /// <summary>The lowest first, as far as the pool goes.</summary>
    void Level(IEnumerable<Msg.HeroMsg> heroes, long poolKept)
    {
        var (levels, pool) = (heroes.ToDictionary(hero => hero.Id, hero => hero.Level), lord.Knows.Count(ItemID.ExpPool) - poolKept);
        while (levels.Count > 0 && levels.MinBy(hero => hero.Value) is var (id, level) && level < lord.Level)
        {
            if ((pool -= Tables.GetExpByID(level)!.NeedHero) < 0) break;
            levels[id]++;
        }
        foreach (var (id, level) in levels.Where(hero => hero.Value > lord.Knows.Heroes[hero.Key].Level))
            lord.Do(MsgId.CCMD_HERO_LEVELINGUP, subId: id, param2: level);
    }

    void Star(int id, int soulsKept)
    {
        var row = Tables.GetHeroStarByID(id)!;
        while (lord.Knows.Heroes[id] is var hero && hero.Star < Tables.Number(HeroRules.StarLimit)
            && (soulsKept == 0 ? lord.Has(id, row.matnum[hero.Star]) : hero.Piece >= row.matnum[hero.Star])
            && lord.Has(HeroRules.StarItem, row.soulnum[hero.Star] + soulsKept)
            && lord.Copper >= Tables.Number(HeroRules.StarPrice(hero.Star)))
            lord.Do(MsgId.CCMD_HERO_STARUP, subId: id);
    }

    void Promote()
    {
        while (lord.Five.MinBy(hero => hero.Rare) is { } hero && hero.Rare < Tables.Number(HeroRules.RankLimit)
            && lord.Has((int)ItemID.Medal, Tables.GetHeroRareByID(hero.Rare + 1)!.NeedNum + Shopping.MedalsKept(lord)))
            lord.Do(MsgId.CCMD_UP_HERO_RARE, subId: hero.Id);
    }

    /// <summary>The highest post that none of the five holds.</summary>
    void Appoint()
    {
        foreach (var hero in lord.Five)
        {
            int post = Tables.GetHeroRareByID(hero.Rare)!.UnLock.Except(lord.Five.Select(other => other.Officer)).DefaultIfEmpty().Max();
            if (post != 0 && From(post) > From(hero.Officer)) lord.Do(MsgId.CCMD_TAKE_OFFICER, subId: hero.Id, param2: post);
        }

        int From(int post) => Tables.GetOfficerByID(post)?.Unlock ?? 0;
    }

    void Bind(int hero)
    {
        foreach (var bond in Tables.GetRelationGroupByID(hero)!.relation.Select(id => Tables.GetRelationByID(id)!))
        {
            bool isDue = bond.type == HeroRules.HeroBond && lord.Level >= bond.condition
                && bond.relation.All(id => lord.Knows.Heroes.GetValueOrDefault(id) is { Lock: 1 });
            if (isDue && !lord.Knows.Gear.Values.Any(record => record.EquipID == bond.ID && record.HeroID == hero))
                lord.Do(MsgId.CCMD_RELATION_LIVE, subId: hero, param2: bond.ID);
        }
    }
}
