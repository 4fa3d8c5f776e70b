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
        count_txt.Text = ranking.Count == 0 ? "" : $"已列出前 {ranking.Count} 名，拉過底端可看更多";
    }
}
