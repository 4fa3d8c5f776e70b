using Qingshi.Client.Social;
using Qingshi.Protocol;

namespace Qingshi.Client.Competition;

/// <summary>The ranking between servers. Each pull beyond its end brings another page.</summary>
[Screen(UIID.PeakArenaRank)]
public sealed class PeakArenaRankCtrl : UICtrlBase<PeakArenaRankView>
{
    public override void OnInit()
    {
        mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.PeakArenaRank);
        mView.ranking_sr.PulledPastEnd = mView.more_btn.Clicked = ArenaModule.GetSiongleton().AskRankPage;
    }

    public override void OnOpen() => mView.ranking_sr.Share = new(0, 1);

    public override void Ask()
    {
        RankingsMgr.Instance.ClearCrossRank();
        ArenaModule.GetSiongleton().AskRankPage();
    }

    public override void OnClose() => RankingsMgr.Instance.ClearCrossRank();
}

public sealed class PeakArenaRankView : PeakArenaRankViewBase
{
    RowPool<PlayerRankings> playerUIList = null!;

    public IEnumerable<PlayerRankings> Rows => playerUIList.Rows;

    public override void OnCreate() => playerUIList = new(playerGo);

    public override void Redraw() => PlayersInfo(RankingsMgr.Instance.crossList);

    public void PlayersInfo(List<caRankItem> ranking)
    {
        playerUIList.Show(ranking, (row, item) => row.SetCrossPlayerInfo(item));
        count_txt.Text = ranking.Count == 0 ? "" : $"已列出前 {ranking.Count} 名，拉過底端可看更多";
    }
}
