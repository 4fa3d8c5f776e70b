using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>Open it with the ranking and its tab; without them it shows the arena's.</summary>
[Screen(UIID.Rank), Screen(UIID.WarRank)]
public sealed class RankCtrl()
    : UICtrlBase<RankView, (RankingType Type, int sideId)>((RankingType.RANK_ARENA_IMMEDIATE, RankCtrl.ArenaId))
{
    const int ArenaId = 1010;

    int sideId => Arguments.sideId;

    public static void Open(RankingType type, int tab) =>
        Open(type == RankingType.RANK_WAR ? UIID.WarRank : UIID.Rank, (type, tab));

    public override void OnOpen()
    {
        if (mView.config.ID == (int)UIID.WarRank) mView.ShowWar();
        else mView.ShowSide(JsonMgr.GetSingleton().GetRankingListById(sideId) != null ? sideId : ArenaId);
    }

    public override void Ask() => mView.Ask();
}
