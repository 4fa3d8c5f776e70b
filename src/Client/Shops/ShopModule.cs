using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>The messages of the shops and the mall, and what the city shows of them.</summary>
public sealed class ShopModule : ModuleBase<ShopModule>
{
    public const int Bought = 2199;

    /// <summary>The merchant has come and the player hasn't been told yet.</summary>
    bool _announce;

    /// <summary>Of the shop whose refresh was asked for last: its place in the player record, and how many it has had then.</summary>
    (int Place, int Count) _refresh;

    static ShopMgr Shops => ShopMgr.Instance;

    protected override void Register()
    {
        On<ShopResponse>(MsgId.SCMD_RESP_OPEN_SHOP, OnShop);
        On<ShopResponse>(MsgId.SCMD_REFRESH_SHOP, OnRefreshed);
        RegistEvent(MsgId.SCMD_BUY_ITEM, OnBuyItem);
        RegistEvent(MsgId.SCMD_WESTSHOP_OPEN, OnWestShopOpen);
        RegistEvent(MsgId.SCMD_REFRESH_SHOP_TIME, OnShopRefresh);
        On<mallList>(MsgId.SCMD_OPEN_MALL, OnOpenMall);
        RegistEvent(MsgId.SCMD_BUY_MALL, OnBuyMall);
        RegistEvent(MsgId.SCMD_SHOP_NOTIFY, OnLimitShop);
    }

    protected override void Connect()
    {
        var shops = new Gate(BarrierOf, Enter, way =>
        {
            if (BarrierOf((ShopType)way.Parameter) == "") Stock.Ask((ShopType)way.Parameter);
        });
        ItemWays.Supply(UIID.ShopItem, shops);
        ItemWays.Supply(UIID.Mall, shops);
    }

    static IUICtrl? Enter(Way way) => (ShopType)way.Parameter switch
    {
        ShopType.mall => MallCtrl.Open(VipShop.Vip, way.Item),
        ShopType.limitshop => MallCtrl.Open(VipShop.Limit),
        var shop => Shops.OpenUnitShop(shop),
    };

    static string BarrierOf(Way way) =>
        BarrierOf((ShopType)way.Parameter) is { Length: > 0 } shut ? shut : Stock.WhyMissing((ShopType)way.Parameter, way.Item);

    static string BarrierOf(ShopType shop) => (shop, Shops.WhyShut(shop)) switch
    {
        (ShopType.mall, _) => ShopMgr.WhyShut(VipShop.Vip) ?? "",
        (ShopType.limitshop, _) => ShopMgr.WhyShut(VipShop.Limit) ?? "",
        (_, null) => "",
        (_, ErrorConst.未加入軍團) => "需加入軍團",
        (_, ErrorConst.西域商人未到) => "商人還在路上",
        _ => ShopMgr.HasShopLevel ? "尚未開啟" : Way.LevelBarrier(UIID.Shop),
    };

    protected override void AddDots(NotifyMgr tree) => tree.Add("Quartermaster/Store");

    /// <summary>He comes after a fight; the news waits until the player stands in his city and has nothing else before him.</summary>
    protected override void Frame()
    {
        if (!_announce || SceneMgr.Instance is not { SceneName: Scene.Main, IsLoadingScene: false }) return;
        if (UIFace.GetSingleton().BackList is not [.., UIID.Main]) return;
        _announce = false;
        if (Shops.openWest) UIFace.GetSingleton().Open(UIID.WestShop);
    }

    protected override void SignedOut()
    {
        _announce = false;
        Shops.Clear(isLevel: true);
        Shops.ClearData();
    }

    public void AskFor(ShopType shop)
    {
        Tell(EventConst.GETSHOPITEMBYTYPE, (int)shop);
        Send(MsgId.CCMD_OPEN_SHOP, (int)shop, Role.Instance.RoleId, openWait: true);
    }

    public void Refresh(ShopType shop, int paidWith)
    {
        _refresh = ((int)shop - 1, ShopMgr.RefreshesOf(shop) + (paidWith == 0 ? 1 : 0));
        Send(MsgId.CCMD_REFRESH_SHOP, (int)shop, Role.Instance.RoleId, paidWith, openWait: true);
    }

    public void AskForMall() => Send(MsgId.CCMD_OPEN_MALL, openWait: true);

    public void RefreshMall() => Send(MsgId.CCMD_REFRESH_MALL, openWait: true);

    public void Buy(Offer offer)
    {
        AnalyzeMgr.Instance.Record(Shopfront.Of(offer.Shop).Desc + "购买记录", ($"{offer.Row.name}({offer.Item})x{offer.Count}", 1));
        if (offer.Shop == ShopType.mall) Send(MsgId.CCMD_BUY_MALL, param1: 1, param2: offer.goodsUIId, openWait: true);
        else Send(MsgId.CCMD_BUY_ITEM, (int)offer.Shop, (uint)offer.Item, offer.goodsUIId, openWait: true);
    }

    void OnShop(ShopResponse answer)
    {
        foreach (var shop in answer.Objs.Where(shop => shop.Items.Count > 0))
        {
            Shops.ServerGoods((ShopType)shop.Type, shop.Items);
            Tell(EventConst.SHOWUNITSHOP, shop.Type);
        }
    }

    /// <summary>The next refresh may cost more, also if the player record says so only later.</summary>
    void OnRefreshed(ShopResponse answer)
    {
        var ((place, count), refreshes) = (_refresh, Role.Instance.ShopRef);
        if (place < refreshes.Count) refreshes[place] = Math.Max(refreshes[place], count);
        OnShop(answer);
    }

    /// <summary>The answer names shop and place.</summary>
    void OnBuyItem(ServerMsgObj msg)
    {
        if (Shops.GetGoodByUID((ShopType)msg.SubId, (int)msg.param2) is { } goods)
        {
            goods.Number = 0;
            if (Holdings.IsGold(goods.Currency)) AnalyzeMgr.Instance.OnPlayerPurchase("商品購買次數", 1, goods.Price);
        }
        CanvasView.Instance.AddNotice(Bought);
        Tell(EventConst.BUYITEM, true);
    }

    /// <summary>Parameter 2 is how many seconds he stays: less than his hour for a player who signs in during the visit.</summary>
    void OnWestShopOpen(ServerMsgObj msg)
    {
        if (!ShopMgr.HasShopLevel) return;
        _announce |= !Shops.openWest; // on a new line he is told of again
        Shops.OpenWesternTips((int)msg.param2);
    }

    /// <summary>New goods have come. Only the shops on the screen need them now: every opening asks anyway.</summary>
    void OnShopRefresh()
    {
        if (Shops.isOpenShop) Tell(EventConst.UPDATEUNITSHOP, (int)Shops.shoptype);
        foreach (var screen in UIFace.GetSingleton().OpenList.Intersect([UIID.ShopItem, UIID.Mall, UIID.Goto]).ToArray())
            UIFace.GetSingleton().GetCtrl(screen)!.Ask();
    }

    void OnOpenMall(mallList list)
    {
        Shops.MallGoods(list.Items);
        Tell(EventConst.GOODSSHOW);
    }

    /// <summary>The answer names quantity and goods.</summary>
    void OnBuyMall(ServerMsgObj msg)
    {
        if (Shops.GetMallGood((int)msg.param2) is not { } bought) return;
        bought.State = Offer.SoldState;
        Tell(EventConst.CLOSE);
        ItemMgr.Instance.OpenAcquisition([new Item { ItemID = bought.Item, ItemNum = bought.Num * (int)msg.param1 }]);
        Tell(EventConst.MALLPRICECOLOR);
        Tell(EventConst.PRICECOLOR);
        Tell(EventConst.MALLBUYITEM);
    }

    void OnLimitShop(ServerMsgObj msg)
    {
        bool opens = !Shops.openLimit && msg.SubId == 1;
        Shops.openLimit = msg.SubId == 1;
        Tell(EventConst.INITSHOPBTN);
        if (opens) OnShopRefresh();
    }
}
