using JsonData;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class ShopSamples
{
    [Sample("shop-street", UIID.Shop)]
    public static void Street() => Open(UIID.Shop);

    [Sample("shop", UIID.ShopItem)]
    public static void Ordinary() => Shop(ShopType.ordinaryshop);

    [Sample("shop-merchant", UIID.ShopItem)]
    public static void Merchant()
    {
        ShopMgr.Instance.OpenWesternTips();
        Shop(ShopType.westernshop);
    }

    [Sample("shop-detail", UIID.ShopItem)]
    public static void GearDetail() => Detail(ShopType.guildshop, ^1);

    [Sample("shop-detail-plain", UIID.ShopItem)]
    public static void PlainDetail() => Detail(ShopType.ordinaryshop, 0);

    [Sample("shop-detail-box", UIID.ShopItem)]
    public static void BoxDetail()
    {
        ShopMgr.Instance.OpenWesternTips();
        Detail(ShopType.westernshop, 0);
    }

    [Sample("shop-merchant-news", UIID.WestShop)]
    public static void News()
    {
        ShopMgr.Instance.OpenWesternTips();
        Stock(ShopType.westernshop);
        Window(UIID.WestShop);
    }

    [Sample("shop-mall", UIID.Mall)]
    public static void Mall()
    {
        ShopMgr.Instance.MallGoods(GoodsOf(ShopType.mall).Select((goods, i) => new mallItem
        {
            Goods = i + 1, Item = goods.Thing.item, Num = goods.Thing.num, Price = goods.Row.price, Mark = goods.Row.tab,
            State = i == 2 ? Offer.SoldState : 0,
        }));
        Hall(VipShop.Vip);
    }

    [Sample("shop-limited", UIID.Mall)]
    public static void Limited()
    {
        Stock(ShopType.limitshop);
        Hall(VipShop.Limit);
    }

    /// <summary>For a player of level 70, without pieces of his own heroes: the server names the hero.</summary>
    static IEnumerable<(ShopGoods Row, RewardPoint Thing)> GoodsOf(ShopType shop) =>
        from place in JsonMgr.GetSingleton().GetGoodsArray().Where(row => row.shop == (int)shop && row.IsFor(70)).Index()
        let things = place.Item.item.Where(thing => thing.item != ShopGoods.OwnHero).ToArray()
        select (place.Item, things[place.Index % things.Length]);

    static void Detail(ShopType shop, Index place)
    {
        Shop(shop);
        CanvasView.CanvasRoot.GetBelow<ShopUIView>()!.counter.Cells[place].goods_btn.Click();
    }

    static void Stock(ShopType shop) => ShopMgr.Instance.ServerGoods(shop, GoodsOf(shop).Select((goods, i) => new ShopItemMsg
    {
        Locationid = i + 1, Id = goods.Thing.item, Number = i == 1 ? 0 : goods.Thing.num, Currency = goods.Row.currency,
        Price = goods.Row.price,
    }));

    static void Shop(ShopType shop)
    {
        Stock(shop);
        SignIn();
        ShopMgr.Instance.OpenUnitShop(shop);
        CanvasView.Instance.ClearWaiting();
    }

    static void Hall(VipShop hall)
    {
        SignIn();
        MallCtrl.Open(hall);
        CanvasView.Instance.ClearWaiting();
    }

    static void Window(UIID screen)
    {
        UISamples.Backdrop();
        Open(screen);
    }

    static void Open(UIID screen)
    {
        SignIn();
        UIFace.GetSingleton().Open(screen);
        CanvasView.Instance.ClearWaiting();
    }

    static void SignIn()
    {
        PlayerSamples.SignIn();
        Role.Instance.OpenPeakArena = ShopMgr.Instance.openLimit = true;
    }
}
