using JsonData;

namespace Qingshi.Tables;

/// <summary>The types of chapters. A chapter's id is its type × 100 + n, a stage's id its chapter × 100 + m.</summary>
public static class ChapterType
{
    public const int Normal = 1, Elite = 2, Epic = 3, Weekday = 4;
}

public enum SweepType { Once = 1, Many, ForItem }

/// <summary>What client and server both know about stages.</summary>
public static class CampaignRules
{
    public const int MostStars = 3, Chests = 3, MostSweeps = 10;

    /// <summary>The global number that tells from which level one sweeps many times at once.</summary>
    public const int ManySweepsLevel = 2079;
    public const string ManySweeps = "連續掃蕩";

    /// <summary>Weekday chapters rest from midnight until this hour.</summary>
    public const int OpeningHour = 5;

    /// <summary>The type of a sweep's entry that tells of a raid; its experience is honour.</summary>
    public const int RaidEntry = 4;

    /// <summary>Why a small stage that was won stays closed.</summary>
    public const string OnlyOnce = "小關只打一次，這一關已經打下來了。";

    const int LargeStage = 1, LevelTooLow = 2271;

    public static string StageOpensAt(this JsonMgr tables, int level) => tables.Text(LevelTooLow, level);

    /// <summary>Its stars count for the chapter, and it can be fought again.</summary>
    public static bool IsLarge(this CopyLevel stage) => stage.type == LargeStage;

    /// <summary>All stages of such a chapter draw on one count of attempts.</summary>
    public static bool SharesAttempts(this Battle chapter) => chapter.type == ChapterType.Weekday;

    public static bool IsOpenOn(this Battle chapter, DayOfWeek day) => chapter.date.Contains((int)day);

    /// <summary>The stars that chest 1, 2 or 3 needs, and what is in it.</summary>
    public static (int Stars, BattleAward[] Awards) Chest(this Battle chapter, int chest) => chest switch
    {
        1 => (chapter.Stage1, chapter.Stage1Award),
        2 => (chapter.Stage2, chapter.Stage2Award),
        _ => (chapter.Stage3, chapter.Stage3Award),
    };

    /// <summary>Pieces of another kingdom's heroes don't drop for a player.</summary>
    public static bool DropsFor(this JsonMgr tables, int item, int camp) =>
        !tables.IsHero(item) || tables.GetHeroByID(item)!.MayServe(camp);

    /// <summary>The gold that one more attempt costs after so many were bought today; null when no more can be bought.</summary>
    public static int? AttemptPrice(this Vip vip, int bought) =>
        bought < vip.battlecount && vip.battlecost.Length > 0 ? vip.battlecost[Math.Min(bought, vip.battlecost.Length - 1)] : null;
}
