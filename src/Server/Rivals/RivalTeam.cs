using JsonData;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Rivals;

/// <summary>
/// A rival's five heroes, one of each class, with their gear: the reference team of content/tables/economy.md for his level, kept a
/// little better or worse. Veterans have more. Besides, he owns others whom he has trained a little and never sends out.
/// </summary>
sealed class RivalTeam
{
    /// <summary>Below this level a rival is a beginner, whose team lags behind him by half of what he lacks.</summary>
    const int SeasonedFrom = 16;

    const int GearSlots = 8, GodlikeFrom = 50, LevelsPerStar = 30, LevelsPerRank = 12;

    /// <summary>His gear and skills are those of a level between these shares of his own.</summary>
    const double WorstKept = 0.8, BestKept = 1.15;

    const int LevelsPerReserve = 8;
    const double LeastTrained = 0.1, BestTrained = 0.35;

    /// <summary>Far above the numbers that the world gives to players' things.</summary>
    const long FirstGearId = 1L << 48, GearIdsPerRival = 100;

    static readonly int[] s_levelsOfBetterGear = [8, 18, 33, 53, 78];

    /// <summary>What he wears besides, and from which level on. Without it the top of a ladder would fall within a month.</summary>
    static readonly Dictionary<EquipPart, int> s_levelsOfExtras = new()
    {
        [EquipPart.Hufu] = 55, [EquipPart.Treasure] = 65, [EquipPart.Book] = 75, [EquipPart.Mount] = 85,
    };

    readonly JsonMgr _tables;
    readonly IContender _owner;
    readonly GearStore _gear = new();
    readonly Strength _strength;

    public RivalTeam(JsonMgr tables, Random random, IContender owner)
    {
        (_tables, _owner, _strength) = (tables, owner, new(tables, _gear));
        int level = owner.Level - Math.Max(0, SeasonedFrom - owner.Level) / 2;
        int kept = (int)(level * double.Lerp(WorstKept, BestKept, random.NextDouble()));
        var classes = tables.GetHeroArray(false)
            .Where(row => row.MayServe(owner.Camp) && (row.godlike == 0 || owner.Level >= GodlikeFrom))
            .GroupBy(row => row.type);
        LineUp = [.. classes.Select(rows => Equipped(random.GetItems(rows.ToArray(), 1)[0], kept, level))];
        var others = classes.SelectMany(rows => rows).Where(row => LineUp.All(hero => hero.Id != row.ID)).ToArray();
        random.Shuffle(others);
        var reserves = others.Take(owner.Level / LevelsPerReserve)
            .Select(row => Raised(row, (int)(owner.Level * double.Lerp(LeastTrained, BestTrained, random.NextDouble()))));
        Heroes = LineUp.Concat(reserves).ToDictionary(hero => hero.Id);
    }

    public IReadOnlyDictionary<int, Msg.HeroMsg> Heroes { get; }

    /// <summary>Those who fight.</summary>
    public IReadOnlyList<Msg.HeroMsg> LineUp { get; }

    public Msg.FightUnit Unit(int id) => Fighters.Unit(Heroes[id], _strength.Attributes(Heroes[id], Heroes[id].Star)).Clone();

    public Msg.ArenaHero Card(int id) => Fighters.Card(Heroes[id], _gear, new());

    Msg.HeroMsg Raised(Hero row, int kept, int? level = null)
    {
        // Nothing can be raised above its owner's level.
        int trained = Math.Clamp(kept, 1, _owner.Level);
        var hero = new Msg.HeroMsg
        {
            Id = row.ID, Lock = 1, Level = level ?? trained,
            Star = Math.Clamp(2 + kept / LevelsPerStar, row.initstar, (int)_tables.Number(HeroRules.StarLimit)),
            Rare = Math.Min(1 + kept / LevelsPerRank, (int)_tables.Number(HeroRules.RankLimit)),
            SkillInfo = { row.skills.Distinct().Select(skill => new Msg.SkillInfo { SkillID = skill, Lv = trained }) },
            Equips = { new long[GearSlots] },
        };
        hero.Fighting = _strength.Power(hero, hero.Star);
        return hero;
    }

    Msg.HeroMsg Equipped(Hero row, int kept, int level)
    {
        var hero = Raised(row, kept, level);
        int rarity = 1 + s_levelsOfBetterGear.Count(level => level <= kept);
        foreach (var part in Parts(_owner.Level))
        {
            var piece = new Msg.EquipMsg
            {
                Ul = FirstGearId + _owner.Id * GearIdsPerRival + _gear.Pieces.Count,
                EquipID = BestGear(row, part, rarity).ID, StrengthenLv = Math.Min(kept, _owner.Level), HeroID = row.ID,
            };
            _gear.Pieces[piece.Ul] = piece;
            hero.Equips[(int)part - 1] = piece.Ul;
        }
        hero.Fighting = _strength.Power(hero, hero.Star);
        return hero;
    }

    static IEnumerable<EquipPart> Parts(int level) =>
        Enum.GetValues<EquipPart>()
            .Where(part => part <= EquipPart.Weapon || level >= s_levelsOfExtras.GetValueOrDefault(part, int.MaxValue));

    Equip BestGear(Hero hero, EquipPart part, int rarity) => _tables.GetEquipArray()
        .Where(piece => piece.EquipPrat == (int)part && piece.Type == Gear.TypeOf(part, hero))
        .Where(piece => piece.Condation <= _owner.Level && RarityOf(piece) <= rarity)
        .MaxBy(RarityOf)!;

    int RarityOf(Equip piece) => _tables.GetItemConfigByID(piece.ID)!.rare;
}
