using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Pve;

/// <summary>How far the player has climbed the tower.</summary>
public sealed class ExperienceMgr : Singleton<ExperienceMgr>
{
    const int Group = 5, Shown = 6;

    /// <summary>The tier to fight next; one above the summit when all are won.</summary>
    public int NowTierNum { get; private set; } = 1;

    public int Highest => NowTierNum - 1;

    public static int MaxTierNum => JsonMgr.GetSingleton().GetTowers().Length;

    /// <summary>The screen has yet to slide up to a new group of tiers.</summary>
    public bool isSliding { get; set; }

    /// <summary>The tiers on the screen, highest first. They change with every fifth one.</summary>
    public IEnumerable<int> Towerid =>
        Enumerable.Range(Math.Clamp(NowTierNum / Group * Group - 1, 1, MaxTierNum - Shown + 1), Shown).Reverse();

    public void Init(TierList record) => NowTierNum = Math.Max(1, record.Level);

    public void SetExperienceData(int wonTier)
    {
        NowTierNum = wonTier + 1;
        isSliding = NowTierNum % Group == 0 && NowTierNum <= MaxTierNum;
    }

    public void Clear() => (NowTierNum, isSliding) = (1, false);
}
