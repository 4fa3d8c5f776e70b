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
        (later_btn.Clicked, go_btn.Clicked) = (Close, Visit);
    }

    public override void Redraw() => wares.Show(Offer.Of(ShopType.westernshop)
        .OrderByDescending(offer => offer.Price).Take(WaresShown).Select(offer => new ItemData(offer.Item, offer.Count)));

    void HeroInit() => hero_bb.Node.Get<FigureStand>()!.Show(Cast.Find(_heroid));

    static void Close() => UIFace.GetSingleton().Close(UIID.WestShop);

    static void Visit()
    {
        Close();
        ShopMgr.Instance.OpenUnitShop(ShopType.westernshop);
    }
}
