using JsonData;

namespace Qingshi.Tables;

/// <summary>The sub ids of the journey's one request.</summary>
public enum JourneyStep { Restart = 2, Encourage, Fight, Report, Chest, Revive }

public static class JourneyRules
{
    /// <summary>The global number of what it costs to revive a hero.</summary>
    public const int RevivalPrice = 2040;

    /// <summary>Each stage is two steps of progress: its fight (odd), then its chest (even).</summary>
    public const int Stages = 15, Finished = 2 * Stages + 1;

    public const int Normal = 1, Hard = 2;

    /// <summary>How a hero came out of his last fight. One who was revived begins the next at full health.</summary>
    public const int Fallen = 0, Alive = 1, Revived = 2;

    public const int MostEncouragements = 10;

    const int EncouragementRow = 10000;

    public static int StageOf(int progress) => Math.Clamp((progress + 1) / 2, 1, Stages);

    public static ExtraPro Encouragement(this JsonMgr tables) => tables.GetExtraProByID(EncouragementRow)!;

    public static long EncouragementPrice(this JsonMgr tables, int bought) => (long)tables.Encouragement().spendbase << bought;

    /// <summary>Why nobody sets out anew.</summary>
    public const string ChestWaits = "還有寶箱沒領，領完再出發。", NoMoreToday = "今日不能再出發了，明天再來吧。";

    /// <summary>Why nobody is encouraged further.</summary>
    public const string NobodyLeft = "這一趟已經打完了，金錠留給下一趟吧。", FullyEncouraged = "士氣已經到頂了。";

    public static int JourneysADay(this JsonMgr tables, int vip) => tables.GetVipById(vip)?.journey_count ?? 0;
}

public static class TowerRules
{
    public const string SweptToday = "今日已經掃蕩過了，明天再來吧。";
}

public static class SevenStarRules
{
    public const int Stars = 7, PercentPerWeakening = 2;
    public const int Locked = 0, Earned = 1, Opened = 2;

    /// <summary>In parameter 1 of the challenge and its answer: the fight is asked for, not reported.</summary>
    public const uint Begin = 1;

    /// <summary>Why there is nothing to put out.</summary>
    public const string NothingLit = "還沒有點亮任何一顆星，不必重置。";

    const int MostWeakeningsNumber = 2086;

    public static int WeakeningPrice(int bought) => 5 * bought + 10;

    public static int MostWeakenings(this JsonMgr tables) => (int)tables.Number(MostWeakeningsNumber);

    /// <summary>How strong the shadows are beside the heroes. Stars count from 0.</summary>
    public static float Difficulty(this JsonMgr tables, int star, int weakenings) =>
        tables.GetSevenstarByID(star + 1)!.difficulty - weakenings * (PercentPerWeakening / 100f);

    public static IEnumerable<(int Item, int Count)> StarChest(this JsonMgr tables, int level, int star)
    {
        var row = tables.GetSevenstarRewardByID(level) ?? tables.GetSevenstarRewardArray()[^1];
        BattleAward[][] chests = [row.reward1, row.reward2, row.reward3, row.reward4, row.reward5, row.reward6, row.reward7];
        return chests[star].Select(award => (award.item, award.num));
    }
}
