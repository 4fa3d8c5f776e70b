using Qingshi.Client.Social;

namespace Qingshi.Client.Competition;

/// <summary>The ranking between servers. Each pull beyond its end brings another page.</summary>
[Screen(UIID.PeakArenaRank)]
public sealed class PeakArenaRankCtrl : UICtrlBase<PeakArenaRankView>
{
    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.PeakArenaRank);
        mView.ranking_sr.PulledPastEnd = mView.more_btn.Clicked = ShowMore;
    }

    public override void OnOpen() => mView.ranking_sr.Share = new(0, 1);

    /// <summary>On a new line all pages that the player has pulled up come again.</summary>
    public override void Ask()
    {
        int pages = Math.Max(1, RankingsMgr.Instance.sideNum);
        for (RankingsMgr.Instance.sideNum = 0; RankingsMgr.Instance.sideNum < pages;) ArenaModule.GetSiongleton().AskRankPage();
    }

    public override void OnClose() => RankingsMgr.Instance.ClearCrossRank();

    static void ShowMore()
    {
        if (!RankingsMgr.Instance.IsCrossListWhole) ArenaModule.GetSiongleton().AskRankPage();
    }
}
