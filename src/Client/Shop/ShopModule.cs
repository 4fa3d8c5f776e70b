using Qingshi.Client.Login;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>The messages of the shops and the mall, and what the city shows of them.</summary>
public sealed class ShopModule : ModuleBase<ShopModule>
{
    const int Bought = 2199, Sold = 1;

    /// <summary>The merchant has come and the player hasn't been told yet.</summary>
    bool _announce;

    static ShopMgr Shops => ShopMgr.Instance;

    protected override void Register()
    {
        On<ShopResponse>(MsgId.SCMD_RESP_OPEN_SHOP, OnShop);
        On<ShopResponse>(MsgId.SCMD_REFRESH_SHOP, OnShop);
        RegistEvent(MsgId.SCMD_BUY_ITEM, OnBuyItem);
        RegistEvent(MsgId.SCMD_WESTSHOP_OPEN, OnWestShopOpen);
        RegistEvent(MsgId.SCMD_REFRESH_SHOP_TIME, OnShopRefresh);
        On<mallList>(MsgId.SCMD_OPEN_MALL, OnOpenMall);
        RegistEvent(MsgId.SCMD_BUY_MALL, OnBuyMall);
        RegistEvent(MsgId.SCMD_SHOP_NOTIFY, OnLimitShop);
    }

    protected override void Connect()
    {
        var city = CityOffers.Instance;
        city.LimitedShop = () => Shops.openLimit;
        city.TraderUntil = () => Shops.closeTime;
        city.Trade = () => Shops.OpenUnitShop((int)ShopType.westernshop);
        city.ShopCurrency = () => Shops.isOpenShop && Shops.itemType != ItemID.Cash ? (int)Shops.itemType : 0;
    }

    /// <summary>He comes after a fight; the news waits until the player stands in his city.</summary>
    protected override void Frame()
    {
        if (!_announce || SceneMgr.Instance is not { SceneName: Scene.Main, IsLoadingScene: false }) return;
        if (UIFace.GetSingleton().OpenList.Any(screen => screen is not (UIID.Main or UIID.Navicat))) return;
        _announce = false;
        if (Shops.openWest) UIFace.GetSingleton().Open(UIID.WestShop);
    }

    protected override void SignedOut() => Shops.ClearData();

    public void AskFor(ShopType shop) => Send(MsgId.CCMD_OPEN_SHOP, (int)shop, Role.Instance.RoleId, openWait: true);

    public void Refresh(ShopType shop, int paidWith) => Send(MsgId.CCMD_REFRESH_SHOP, (int)shop, Role.Instance.RoleId, paidWith, openWait: true);

    public void AskForMall() => Send(MsgId.CCMD_OPEN_MALL, openWait: true);

    public void RefreshMall() => Send(MsgId.CCMD_REFRESH_MALL, openWait: true);

    public void Buy(Offer offer)
    {
        AnalyzeMgr.Instance.Record(GetShopDesc(offer.Shop) + "购买记录", ($"{offer.Row.name}({offer.Item})x{offer.Count}", 1));
        if (offer.Shop == ShopType.mall) Send(MsgId.CCMD_BUY_MALL, param1: 1, param2: offer.Place, openWait: true);
        else Send(MsgId.CCMD_BUY_ITEM, (int)offer.Shop, (uint)offer.Item, offer.Place, openWait: true);
    }

    static string GetShopDesc(ShopType shop) => shop switch
    {
        ShopType.ordinaryshop => "普通商店",
        ShopType.westernshop => "西域商店",
        ShopType.competitiveshop => "竞技场商店",
        ShopType.passbarriershop => "过关斩将商店",
        ShopType.guildshop => "军团商店",
        ShopType.peakarenashop => "巅峰商店",
        ShopType.limitshop => "限时商店",
        _ => "商城",
    };

    void OnShop(ShopResponse answer)
    {
        foreach (var shop in answer.Objs.Where(shop => shop.Items.Count > 0))
        {
            Shops.goodsList[(ShopType)shop.Type] = [.. shop.Items];
            Tell(EventConst.SHOWUNITSHOP, shop.Type);
        }
    }

    /// <summary>The answer names shop and place.</summary>
    void OnBuyItem(ServerMsgObj msg)
    {
        if (Shops.GetGoodByUID((ShopType)msg.SubId, (int)msg.param2) is { } goods)
        {
            goods.Number = 0;
            if ((ItemID)goods.Currency is ItemID.Gold or ItemID.LockedGold) AnalyzeMgr.Instance.OnPlayerPurchase("商品購買次數", 1, goods.Price);
        }
        CanvasView.Instance.AddNotice(Bought);
        Tell(EventConst.BUYITEM, true);
    }

    void OnWestShopOpen()
    {
        if (!ShopMgr.HasShopLevel) return;
        Shops.OpenWesternTips();
        _announce = true;
    }

    /// <summary>Only the shop on the screen needs its new goods now: every opening asks anyway.</summary>
    void OnShopRefresh()
    {
        if (Shops.isOpenShop && Shops.shoptype != ShopType.westernshop) AskFor(Shops.shoptype);
    }

    void OnOpenMall(mallList list)
    {
        Shops.itemsList = list.Items;
        Tell(EventConst.GOODSSHOW);
    }

    /// <summary>The answer names quantity and goods.</summary>
    void OnBuyMall(ServerMsgObj msg)
    {
        if (Shops.itemsList.LastOrDefault(goods => goods.Goods == msg.param2) is not { } bought) return;
        bought.State = Sold;
        ItemMgr.Instance.OpenAcquisition([new Item { ItemID = bought.Item, ItemNum = bought.Num * (int)msg.param1 }]);
        Tell(EventConst.MALLBUYITEM);
    }

    void OnLimitShop(ServerMsgObj msg)
    {
        Shops.openLimit = msg.SubId == 1;
        Tell(EventConst.INITSHOPBTN);
    }
}
