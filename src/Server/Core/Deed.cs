namespace Qingshi.Server.Core;

/// <summary>Something that a player did. A goal that is a state (level, heroes, stars) is read from that state.</summary>
/// <param name="Subject">What it was done to, as its kind says; else 0.</param>
/// <param name="Amount">How often or how much.</param>
public readonly record struct Deed(DeedKind Kind, long Subject, long Amount);

/// <summary>Sheets name the kinds; their numbers are kept nowhere.</summary>
public enum DeedKind
{
    // The subject is the new level or rank.
    LevelReached, VipReached, ArenaRankReached,

    // The subject is the item. Bound gold counts as gold.
    ItemGained, ItemSpent, GoodsBought, GearStrengthened, GearAdvanced, GearRefined, GemInlaid, PieceRobbed,

    // The subject is the hero.
    HeroJoined, HeroLevelled, HeroStarred, HeroPromoted, SkillRaised,

    // The subject is the stage, tier, star or opponent's place. A sweep counts as so many wins.
    StageWon, EliteStageWon, WeekdayStageWon, TowerTierWon, SevenStarWon, JourneyFightWon, LegionBossFought,

    // The subject is the product, the amount its gold.
    Recharged,

    // The subject is the id of the city, task, legion or board.
    CityTaken, DailyTaskDone, LegionJoined, PuzzleSolved,

    // No subject.
    PowerChanged, MealTaken, StaminaBought, CopperBought, Recruited, Divined, JourneyFinished, ArenaFought, ArenaWon,
    Worshipped, Donated, SignedIn, QuizAnswered, LookChanged,
}
