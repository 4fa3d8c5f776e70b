using Qingshi.Client.Social;
using Qingshi.Protocol;

namespace Qingshi.Client.Competition;

public sealed class PeakArenaRankView : PeakArenaRankViewBase
{
    RowPool<PlayerRankings> playerUIList = null!;

    public IEnumerable<PlayerRankings> Rows => playerUIList.Rows;

    public override void OnCreate() => playerUIList = new(playerGo);

    public override void Redraw() => PlayersInfo(RankingsMgr.Instance.crossList);

    public void PlayersInfo(List<caRankItem> ranking)
    {
        playerUIList.Show(ranking, (row, item) => row.SetCrossPlayerInfo(item));
        bool isWhole = RankingsMgr.Instance.IsCrossListWhole;
        more_btn.Node.Active = !isWhole;
        count_txt.Text = ranking.Count == 0 ? "" : isWhole ? $"已列出全部 {ranking.Count} 名" : $"已列出前 {ranking.Count} 名，拉過底端可看更多";
    }
}
