using JsonData;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Testing;

/// <summary>Line-ups of heroes as a player of their level would have them.</summary>
public sealed class TypicalLineUps(JsonMgr tables)
{
    static readonly HeroType[] Classes =
        [HeroType.Tank, HeroType.Warrior, HeroType.Assist, HeroType.Adviser, HeroType.Shooter];
    static readonly int[] Places = [53, 42, 33, 24, 13];

    /// <summary>Five heroes, one of each class or, with anybody, whoever comes.</summary>
    public FightUnitData[] Draw(Random random, int level, bool anybody = false)
    {
        var heroes = tables.GetHeroArray(true).ToArray();
        random.Shuffle(heroes);
        return
        [
            .. anybody
                ? heroes.Take(Places.Length).OrderByDescending(hero => Column(hero)).Select((hero, i) => Ready(hero, level, Places[i]))
                : Classes.Select((type, i) => Ready(heroes.First(hero => hero.type == (int)type), level, Places[i]))
        ];
    }

    static int Column(Hero hero) => hero.arange < 2.5f ? 1 : 0;

    /// <summary>A hero as strong as his level allows: stars, rank, and the best gear he can wear, strengthened to his level.</summary>
    public FightUnitData Ready(Hero hero, int level, int place)
    {
        var growth = tables.GetHeroStarByID(hero.ID)!;
        var (star, rank) = (Math.Clamp(2 + level / 30, hero.initstar, growth.starhp.Length), 1 + level / 12);
        var attributes = new HeroStrength
        {
            Growth = growth, Level = level, Star = star, Inborn = HeroAttributes.Inborn(hero),
            Rank = HeroAttributes.Rank(tables.GetOfficerProByID(hero.ID)!, rank),
            Worn = Wardrobe(hero, level).SelectMany(piece => HeroAttributes.Gear(tables, piece.ID, level, [], [])),
        }.Sum();
        return UnitStart.FromHero(
            hero.ID, level, star, rank, attributes, hero.skills.Select(id => KeyValuePair.Create(id, level)), place);
    }

    /// <summary>A hero who has nothing but his level.</summary>
    public FightUnitData Bare(int id, int level, int place)
    {
        var hero = tables.GetHeroByID(id)!;
        var attributes = new HeroStrength
        {
            Growth = tables.GetHeroStarByID(id)!, Level = level, Star = hero.initstar, Inborn = HeroAttributes.Inborn(hero),
            Rank = HeroAttributes.Rank(tables.GetOfficerProByID(id)!, 1),
        }.Sum();
        return UnitStart.FromHero(id, level, hero.initstar, 1, attributes, hero.skills.ToDictionary(skill => skill, _ => 1), place);
    }

    /// <summary>The fight power that a player reads beside the hero.</summary>
    public static int Power(FightUnitData hero) => HeroAttributes.FightPower(new()
    {
        [Attr.MaxHp] = hero.MaxHP, [Attr.Atk] = hero.Atk, [Attr.Matk] = hero.Matk, [Attr.Def] = hero.Def, [Attr.MDef] = hero.MDef,
        [Attr.HitRate] = hero.HitRate, [Attr.CritRate] = hero.CritRate, [Attr.DodgeRate] = hero.DodgeRate,
        [Attr.BlockRate] = hero.BlockRate, [Attr.RoutRate] = hero.RoutRate, [Attr.FirmRate] = hero.FirmRate,
        [Attr.DefRate] = hero.DefRate, [Attr.MdefRate] = hero.MDefRate, [Attr.DefBreak] = hero.DefBreak,
        [Attr.MdefBreak] = hero.MdefBreak, [Attr.HpSuck] = hero.HPSuck,
    }, hero.SkillData.Sum(skill => skill.level));

    /// <summary>Helmet, armour, shoes and weapon, advanced as far as their strength allows.</summary>
    IEnumerable<Equip> Wardrobe(Hero hero, int level)
    {
        foreach (var part in (EquipPart[])[EquipPart.Helmet, EquipPart.Body, EquipPart.Shoes, EquipPart.Weapon])
        {
            var piece = tables.GetEquipArray().First(
                piece => piece.EquipPrat == (int)part && piece.Type == Gear.TypeOf(part, hero) && piece.Condation <= 1);
            while (piece.Advanced is [var better, ..] && piece.AdvancedCondition <= level)
                piece = tables.GetEquipByID(better)!;
            yield return piece;
        }
    }
}
