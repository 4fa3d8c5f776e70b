using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tower;

/// <summary>How far the player has climbed the tower, and which of its tiers the screen draws.</summary>
public sealed class ExperienceMgr : Singleton<ExperienceMgr>
{
    public const int Group = 5;

    /// <summary>A record has come since the player signed in.</summary>
    bool isFirst;

    public TierList tierList { get; private set; } = new() { Level = 1 };

    /// <summary>The window: the tiers that are drawn. It stays while a group is climbed, also from one visit to the next.</summary>
    public List<int> Towerid { get; } = [];

    /// <summary>The screen has yet to slide up to a new group of tiers.</summary>
    public bool isSliding { get; private set; }

    /// <summary>Once a day is all.</summary>
    public bool HasSwept { get; set; }

    /// <summary>The check value of the fight that was granted last; its report returns it.</summary>
    public int examine { get; set; }

    /// <summary>The tier to fight next; one above the summit when all are won.</summary>
    public int NowTierNum => Math.Max(1, tierList.Level);

    public int Highest => NowTierNum - 1;

    public static int MaxTierNum => JsonMgr.GetSingleton().GetTowers().Length;

    bool BeginsGroup => NowTierNum % Group == 0 && NowTierNum < MaxTierNum;

    public void Init(TierList record)
    {
        tierList = record;
        bool isStale = BeginsGroup || !isFirst && Highest % Group == 0;
        if (isStale || record.Datas.Count > 0) Towerid.Clear();
        if (!isStale) Towerid.AddRange(record.Datas);
        isFirst = true;
    }

    public void SetExperienceData(int wonTier)
    {
        tierList.Level = wonTier + 1;
        isSliding = BeginsGroup;
    }

    /// <summary>
    /// The window for a tier, highest first: from the tier below it to the fourth above. For a slide the next group is added to
    /// the old one.
    /// </summary>
    public List<int> GetTowerID(int tier)
    {
        if (isSliding)
        {
            int lowest = Towerid.Count > 0 ? Towerid.Min() : Math.Max(1, tier - 1 - Group);
            Towerid.Clear();
            Towerid.AddRange(Enumerable.Range(lowest, tier + Group + 1 - lowest));
        }
        else if (!Towerid.Contains(tier))
        {
            Towerid.Clear();
            Towerid.AddRange(Enumerable.Range(Math.Max(1, tier - 1), Group + 1));
        }
        Towerid.Sort((one, other) => other - one);
        return Towerid;
    }

    /// <summary>The slide is over or was broken off: the next window begins at the player's tier.</summary>
    public void EndSliding()
    {
        if (isSliding) Towerid.Clear();
        isSliding = false;
    }

    public void Clear()
    {
        (tierList, isSliding, isFirst, examine, HasSwept) = (new() { Level = 1 }, false, false, 0, false);
        Towerid.Clear();
    }
}
