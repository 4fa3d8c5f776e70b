using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>Open it with the ranking and its tab; without them it shows the arena's.</summary>
[Screen(UIID.Rank), Screen(UIID.WarRank)]
public sealed class RankCtrl : UICtrlBase<RankView>
{
    const int ArenaId = 1010;

    int sideId = ArenaId;

    public static void Open(RankingType type, int tab) =>
        UIFace.GetSingleton().Open(type == RankingType.RANK_WAR ? UIID.WarRank : UIID.Rank, type, tab);

    public override void SetParameters(object?[] args) => sideId = args.ElementAtOrDefault(1) as int? ?? ArenaId;

    public override void OnOpen()
    {
        if (mView.config.ID == (int)UIID.WarRank) mView.ShowWar();
        else mView.ShowSide(JsonMgr.GetSingleton().GetRankingListById(sideId) != null ? sideId : ArenaId);
    }

    public override void Ask() => mView.Ask();
}
