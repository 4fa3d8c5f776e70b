using Qingshi.Tables;

namespace Qingshi.Client.Competition;

public sealed class PeakArenaView : PeakArenaViewBase
{
    const int Rules = 1016;

    public override void OnCreate()
    {
        ground.SetUp(ArenaModule.GetSiongleton().Cross, card, Rules, ShopType.peakarenashop);
        ground.rank_btn.Opens(UIID.PeakArenaRank);
    }

    public override void Redraw() => ground.Redraw();
}
