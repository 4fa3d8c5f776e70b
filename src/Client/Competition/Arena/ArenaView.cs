using Qingshi.Art.Figures;
using Qingshi.Client.Social;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

public sealed class ArenaView : ArenaViewBase
{
    const int Rules = 1001, DailyRankingTab = 1012, FirstLook = 10301, Looks = 4;

    public override void OnCreate()
    {
        ground.SetUp(ArenaModule.GetSiongleton().Classic, card, Rules, ShopType.competitiveshop);
        ground.rank_btn.Clicked = () => RankingsMgr.Instance.OpenRank(RankingType.RANK_ARENA_EVERYDAY, DailyRankingTab);
        onlooker_obj.Get<FigureStand>()!.Show(Cast.Find(FirstLook + Random.Shared.Next(Looks)));
    }

    public override void Redraw() => ground.Redraw();
}
