using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Testing;

/// <summary>A place that recommends a power to whoever comes.</summary>
/// <param name="Id">The stage, or the tier of the tower.</param>
/// <param name="Level">That of a player who comes there.</param>
/// <param name="IsAside">A small stage between two large ones: it may ask for less than those before it.</param>
public sealed record Challenge(int Id, int Level, int[] Waves, int Power, bool IsAside = false);

/// <summary>Tells by seeded fights whether a power is enough on 自動, both for five heroes without gear and for three with it.</summary>
public sealed class PowerTrial(JsonMgr tables)
{
    const int FirstStage = 10101, Few = 3, Fights = 24;

    readonly TypicalLineUps _lineUps = new(tables);

    /// <summary>The campaigns, the weekday chapters and the tower, each with its challenges in the order of the way.</summary>
    public Challenge[][] Roads =>
    [
        Road(tables.GetTypeBattle(ChapterType.Normal)), Road(tables.GetTypeBattle(ChapterType.Elite)),
        .. tables.GetTypeBattle(ChapterType.Weekday).Select(chapter => Road([chapter])),
        [.. tables.GetTowers().Select(tier => new Challenge(tier.id, Climber(tier.id), tier.monsters, tier.power))],
    ];

    /// <summary>Whether both win this share of their fights with the power.</summary>
    public bool Suffices(double power, Challenge at, double share) =>
        Suffices(power, at, share, hasGear: false) && Suffices(power, at, share, hasGear: true);

    bool Suffices(double power, Challenge at, double share, bool hasGear)
    {
        var rules = new FightTables(tables);
        double mayLose = (1 - share) * Fights;
        for (int seed = 0; seed < Fights; seed++)
        {
            var team = Team(at, hasGear, new(seed));
            float part = (float)(power / team.Sum(TypicalLineUps.Power));
            var fight = new FightLogic(rules, new Random(seed));
            fight.SetFightUnit(
                team.Select(hero => UnitStart.Shadow(hero, part)), UnitStart.Waves(tables, at.Waves), EFightType.Pve);
            Hand.Automatic.Lead(fight);
            if (!fight.HasWin && --mayLose < 0) return false;
        }
        return true;
    }

    /// <summary>To the first stage everybody comes with the same hero alone.</summary>
    FightUnitData[] Team(Challenge at, bool hasGear, Random luck)
    {
        if (at.Id == FirstStage) return [_lineUps.Bare(HeroRules.FirstHero, at.Level, FormationRules.FirstPlaces[0])];
        var five = _lineUps.Draw(luck, at.Level, anybody: !hasGear);
        if (!hasGear) return Array.ConvertAll(five, hero => _lineUps.Bare(hero.ID, at.Level, hero.StubPos));
        luck.Shuffle(five);
        return five[..Few];
    }

    Challenge[] Road(IEnumerable<JsonData.Battle> chapters) =>
    [
        .. chapters.SelectMany(chapter => chapter.section).Select(id => tables.GetCopyLevelByID(id)!)
            .Select(stage => new Challenge(stage.ID, stage.level, stage.monster, stage.combat, !stage.IsLarge())),
    ];

    /// <summary>The level at which a player stands before a tier, as economy.md tells of his first month.</summary>
    static int Climber(int tier) => 20 + tier * 9 / 10;
}
