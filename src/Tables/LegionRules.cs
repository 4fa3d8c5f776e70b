using JsonData;

namespace Qingshi.Tables;

/// <summary>The offices of a legion, highest first. Each is also the number of the text that names it.</summary>
public enum Office { None, Leader = 3001, Deputy, Captain, Soldier }

/// <summary>The three ways to honour the leader, and his way to collect what they brought him.</summary>
public enum WorshipKind { Free, Copper, Gold, Collect }

/// <summary>What a member pays with, by item id.</summary>
public enum Means { Copper = 2000, Gold = 2001, Contribution = 2009 }

public enum ContestPhase { Peace, SignUp, Battle }

public enum LegionLogKind { Roll = 1, Office, Growth, Worship, Boss, Contest, CopperGiven = 8, GoldGiven, ContributionGiven }

/// <summary>A legion of the computer's players, as it stands when the server first starts.</summary>
public sealed class RivalLegion
{
    /// <summary><see cref="band"/> 0 to 3 is the quarter of the kingdom's rivals, by level, from which its members come.</summary>
    public int ID, camp, band, members, level, flag, least_level, approval;
    public string name = "", declaration = "";
}

public static class LegionRules
{
    public const int FlagStartId = 20051, FlagCnt = 15, NeutralFlag = 20068;
    public const int LongestName = 7, LongestText = 120, LongestMailTitle = 20, LongestMail = 200, HighestLevelLimit = 100;
    public const int FullDonation = 100, BossChapter = 501;

    /// <summary>Why a player can't join.</summary>
    public const string OnlyOwnKingdom = "只能加入本國的軍團。";

    /// <summary>Why a member's office can't be raised or lowered.</summary>
    public const string OnlyHandOver = "副軍團長之上，只有讓位了。", NoOfficeToLose = "這位團員沒有職位可降。";

    /// <summary>Why the leader can't collect what the worship brings him.</summary>
    public const string CollectedToday = "今天已經領過贈禮了，明天再來。", NobodyWorshipped = "還沒有團員來膜拜。";

    /// <summary>Why a fallen boss stays down.</summary>
    public const string NoResetsLeft = "軍團今日的重置次數已用完，明天再來。";

    /// <summary>In place of a holder's name, while the city has none.</summary>
    public const string CityIsFree = "暫未被佔領", NoDefenders = "無人據守";

    const int FoundingGold = 2072, MailGold = 2073, FightsADay = 2070, FirstResetPrice = 2074, SignUpTime = 2098, BattleTime = 9262;
    const int FirstWorshipReward = 1034, WorshipCopper = 1037, WorshipGold = 1038;

    public static string LevelTooLow(this JsonMgr tables, int least) => tables.Text((int)ErrorConst.加入等級不足, least);

    public static string LegionTooLow(this Donate hall) => $"軍團{hall.limit}級才能捐建{hall.name}。";

    /// <summary>Who may reset a boss and declare an attack.</summary>
    public static bool Commands(this Office office) => office is Office.Leader or Office.Deputy;

    public static int FoundingPrice(this JsonMgr tables) => (int)tables.Number(FoundingGold);

    public static int LegionMailPrice(this JsonMgr tables) => (int)tables.Number(MailGold);

    public static int WorshipReward(this JsonMgr tables, WorshipKind kind) => (int)tables.Number(FirstWorshipReward + (int)kind);

    public static (Means Item, int Count) WorshipPrice(this JsonMgr tables, WorshipKind kind) => kind switch
    {
        WorshipKind.Copper => (Means.Copper, (int)tables.Number(WorshipCopper)),
        WorshipKind.Gold => (Means.Gold, (int)tables.Number(WorshipGold)),
        _ => (Means.Copper, 0),
    };

    /// <summary>What so many points cost after those that are reached.</summary>
    public static int DonationPrice(this JsonMgr tables, Means pay, int reached, int points) =>
        tables.Between(reached, points, sum => pay switch { Means.Copper => sum.money, Means.Gold => sum.gold, _ => sum.coin });

    /// <summary>The contribution that the donor earns.</summary>
    public static int DonationMerit(this JsonMgr tables, int reached, int points) =>
        tables.Between(reached, points, sum => sum.contribution);

    public static int[] BossStages(this JsonMgr tables) => tables.GetBattleByID(BossChapter)!.section;

    /// <summary>The boss and his men, in the order in which their health is told.</summary>
    public static Monster[] BossMonsters(this JsonMgr tables, int stage) =>
    [
        .. tables.GetCopyLevelByID(stage)!.monster.SelectMany(wave => tables.GetMonstersByID(wave)!.monster)
            .Select(monster => tables.GetMonsterByID(monster)!),
    ];

    public static long BossHealth(this JsonMgr tables, int stage) => tables.BossMonsters(stage).Sum(monster => monster.maxhp);

    public static int BossFightsADay(this JsonMgr tables) => (int)tables.Number(FightsADay);

    public static int BossResetPrice(this JsonMgr tables, int stage) =>
        Array.IndexOf(tables.BossStages(), stage) is >= 0 and var place ? (int)tables.Number(FirstResetPrice + place) : 0;

    public static int SignUpSeconds(this JsonMgr tables) => (int)tables.Number(SignUpTime);

    public static int BattleSeconds(this JsonMgr tables) => (int)tables.Number(BattleTime);

    /// <summary>The seconds in which the contested city yields once. Those of its first good hold for all.</summary>
    public static int IncomeSeconds(this JsonMgr tables) => (int)tables.GetCorpsRob()[0].interval;

    /// <summary>What has gathered for one member in this time, up to what the city can store for him.</summary>
    public static int Income(this JsonMgr tables, CorpsRob good, long seconds) =>
        (int)Math.Clamp(seconds / tables.IncomeSeconds() * good.num_per, 0, good.max);

    static int Between(this JsonMgr tables, int reached, int points, Func<DonateSpend, int> column) =>
        column(tables.GetDonateSpendByID(reached + points)!) - (reached == 0 ? 0 : column(tables.GetDonateSpendByID(reached)!));
}
