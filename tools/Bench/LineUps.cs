/*
 * Builds fighters from the hero tables. Draw shuffles the heroes, picks five and gives each a
 * place; Ready turns one hero and a level into attributes and passes them to UnitStart. Chance
 * comes only from the caller's Random, so an equal seed and equal tables give the same line-up.
 */
using JsonData;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Bench;

/// <summary>Line-ups of heroes as a player of their level would have them.</summary>
public sealed class LineUps(JsonMgr tables)
{
    static readonly HeroType[] Classes =
        [HeroType.Tank, HeroType.Warrior, HeroType.Assist, HeroType.Adviser, HeroType.Shooter];
    /// <summary>
    /// Paired with Classes by index: the tank gets 53, the shooter 13. A change to one array needs
    /// the same change in the other.
    /// </summary>
    static readonly int[] Places = [53, 42, 33, 24, 13];

    /// <summary>Five heroes, one of each class or, with anybody, whoever comes.</summary>
    public FightUnitData[] Draw(Random random, int level, bool anybody = false)
    {
        // ToArray gives an array of its own, since the shuffle works in place.
        var heroes = tables.GetHeroArray(true).ToArray();
        random.Shuffle(heroes);
        return
        [
            .. anybody
                ? heroes.Take(Places.Length).OrderByDescending(hero => Column(hero)).Select((hero, i) => Ready(hero, level, Places[i]))
                : Classes.Select((type, i) => Ready(heroes.First(hero => hero.type == (int)type), level, Places[i]))
        ];
    }

    /// <summary>
    /// Sorting by this in descending order puts heroes of short range first, on the first of
    /// Places; the sort is stable, so equals stay in shuffled order.
    /// </summary>
    static int Column(Hero hero) => hero.arange < 2.5f ? 1 : 0;

    /// <summary>A hero with gear of his level: it adds the same to everybody, attack by the kind he deals.</summary>
    public FightUnitData Ready(Hero hero, int level, int place)
    {
        var growth = tables.GetHeroStarByID(hero.ID)!;
        // One star more for every 30 levels, so level 60 gives 4, but never below the hero's
        // initial stars nor beyond the rates in the table.
        var star = Math.Clamp(2 + level / 30, hero.initstar, growth.starhp.Length);
        float Grown(int stat, float[] rates) => stat * level * rates[star - 1];
        // Grows faster than the level: the weapon at level 60 adds 60 × (105 × 1.588 − 91), about
        // 4544.
        float Gear(float curve, float bend, float bare) => level * (curve * (1 + bend * level) - bare);
        var wise = hero.type is (int)HeroType.Assist or (int)HeroType.Adviser;
        var (weapon, armour) = (Gear(105, 0.0098f, 91), Gear(40, 0.0105f, 32));
        var attributes = new Dictionary<Attr, float>
        {
            [Attr.LeadPower] = hero.leadpower, [Attr.Power] = hero.power, [Attr.Strategy] = hero.strategy,
            [Attr.MaxHp] = Grown(hero.leadpower, growth.starhp) + Gear(890, 0.0137f, 722),
            [Attr.Atk] = Grown(hero.power, growth.staratk) + (wise ? 0 : weapon),
            [Attr.Matk] = Grown(hero.strategy, growth.starmatk) + (wise ? weapon : 0),
            [Attr.Def] = Grown(hero.power, growth.stardef) + armour,
            [Attr.MDef] = Grown(hero.strategy, growth.starmdef) + armour,
            [Attr.DefBreak] = hero.defbreak, [Attr.MdefBreak] = hero.mdefbreak,
            [Attr.DodgeRate] = hero.dodge, [Attr.HitRate] = hero.hit, [Attr.BlockRate] = hero.block,
            [Attr.RoutRate] = hero.rout, [Attr.FirmRate] = hero.firm, [Attr.CritRate] = hero.crit,
            [Attr.CritInc] = hero.critinc + AttrUtil.BASE_CRITINC, [Attr.HpRec] = hero.hprec,
            [Attr.VigourRec] = hero.vigourrec, [Attr.HpSuck] = hero.hpsuck, [Attr.VigourSuck] = hero.vigoursuck,
            [Attr.Asp] = hero.asp, [Attr.HarmRate] = hero.harmrate, [Attr.HealRate] = hero.healrate
        };
        return UnitStart.FromHero(
            hero.ID, level, star, 1 + level / 12, attributes, hero.skills.Select(id => KeyValuePair.Create(id, level)), place);
    }
}
