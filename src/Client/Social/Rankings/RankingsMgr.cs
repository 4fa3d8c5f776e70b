using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The rankings as they were last received, and the way to their screen.</summary>
public sealed class RankingsMgr : Singleton<RankingsMgr>
{
    /// <summary>The emblem of the first kingdom; the others follow.</summary>
    public const int FirstEmblem = 20704;

    const int WarRanking = 6;

    int _longestPage;

    readonly Dictionary<RankingType, List<rank_item>> playerDic = [];

    /// <summary>The one that was asked for last.</summary>
    public RankingType type { get; private set; } = RankingType.RANK_ARENA_IMMEDIATE;

    /// <summary>The pages of the ranking between servers so far, the number of the next, and the list's height before it.</summary>
    public List<caRankItem> crossList { get; } = [];
    public int sideNum { get; set; }
    public float position { get; set; }

    /// <summary>A page was shorter than one before it, so there are no more.</summary>
    public bool IsCrossListWhole { get; private set; }

    /// <summary>The sprite of a kingdom's emblem; 0 for no kingdom.</summary>
    public static int RoleCamp(int campid) => campid is >= 1 and <= 3 ? FirstEmblem + campid - 1 : 0;

    /// <param name="type">The ranking.</param>
    /// <param name="buttonId">Its tab in the table of rankings.</param>
    public void OpenRank(RankingType type, int buttonId) => RankCtrl.Open(type, buttonId);

    public void ShowRankings(RankingType type)
    {
        this.type = type;
        if (type == RankingType.RANK_WAR) Client.GetSiongleton().Send(MsgId.CCMD_WAR_REQUEST, subId: WarRanking);
        else Client.GetSiongleton().Send(MsgId.CCMD_RANK_LIST, subId: (int)type);
    }

    public void SetPlayerInfo(RankingType type, IEnumerable<rank_item> rows) => playerDic[type] = [.. rows.OrderBy(row => row.RankId)];

    /// <summary>Null until it was received.</summary>
    public List<rank_item>? GetPlayerInfo(RankingType type) => playerDic.GetValueOrDefault(type);

    /// <summary>The row of the player, or of his legion; the server sends it even when it stands far down.</summary>
    public rank_item? GetOwnRank(RankingType type)
    {
        long own = type == RankingType.RANK_GID_LV ? Role.Instance.Corps : Role.Instance.RoleId;
        return own == 0 ? null : GetPlayerInfo(type)?.Find(row => row.Uid == own);
    }

    public void CountCrossPage(int rows)
    {
        IsCrossListWhole = rows < _longestPage;
        _longestPage = Math.Max(rows, _longestPage);
    }

    public void ClearCrossRank()
    {
        crossList.Clear();
        (position, sideNum, _longestPage, IsCrossListWhole) = (0, 0, 0, false);
    }

    public void Clear()
    {
        playerDic.Clear();
        ClearCrossRank();
    }
}
