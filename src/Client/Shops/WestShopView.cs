using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

public sealed class WestShopView : WestShopViewBase
{
    const int _heroid = 10201, WaresShown = 4;

    public override void OnCreate()
    {
        HeroInit();
        var finest = JsonMgr.GetSingleton().GetGoodsArray().Where(row => row is { shop: (int)ShopType.westernshop, item: [_] })
            .OrderByDescending(row => row.price).Take(WaresShown);
        wares.Show(finest.Select(row => new ItemData(row.item[0], row.num)));
        (later_btn.Clicked, go_btn.Clicked) = (Close, Visit);
    }

    void HeroInit() => hero_bb.Node.Get<FigureStand>()!.Show(Cast.Find(_heroid));

    static void Close() => UIFace.GetSingleton().Close(UIID.WestShop);

    static void Visit()
    {
        Close();
        ShopMgr.Instance.OpenUnitShop(ShopType.westernshop);
    }
}
