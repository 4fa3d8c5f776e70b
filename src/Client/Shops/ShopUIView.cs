using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

public sealed class ShopUIView : ShopUIViewBase
{
    const int RefreshQuestion = 4;

    ShopType _shop;

    static Role Player => Role.Instance;

    (Toggle Tab, ShopType Shop)[] Tabs => field ??=
    [
        (shopordinary_tog, ShopType.ordinaryshop), (shoppassbarrier_tog, ShopType.passbarriershop),
        (shopcompetitive_tog, ShopType.competitiveshop), (shopguild_tog, ShopType.guildshop), (shoppeakarena_tog, ShopType.peakarenashop),
    ];

    public override void OnCreate()
    {
        Refresh_btn.Clicked = Refresh;
        foreach (var (tab, shop) in Tabs) tab.WhenChosen(() => ShopMgr.Instance.OpenUnitShop(shop));
    }

    public void Open(ShopType shop)
    {
        _shop = shop;
        counter.ShowNPC(shop);
        ButtonSide();
        UpdateUnitShop();
    }

    public override void Redraw() => UpdateUnitShop();

    public void UpdateUnitShop()
    {
        counter.GoodsShow(Offer.Of(_shop), Goods);
        UpdateTime();
    }

    /// <summary>The merchant from the west stands apart from the market.</summary>
    void ButtonSide()
    {
        foreach (var (tab, shop) in Tabs)
        {
            tab.Node.Active = _shop != ShopType.westernshop && ShopMgr.IsOffered(shop);
            tab.SetSilently(shop == _shop);
        }
    }

    void UpdateTime()
    {
        bool travels = _shop == ShopType.westernshop;
        (leveltime_txt.Node.Active, RefreshTime_txt.Node.Active) = (travels, !travels);
        UpdateRefreshTime_txt.Text = travels ? "商隊啟程還有：" : "下次自動刷新時間：";
        RefreshTime_txt.Text = $"{JsonMgr.GetSingleton().GetShopHours(_shop).NextRestock(TimeMgr.GetServerTime().Hour)}點";
        if (travels) Countdown.Start(leveltime_txt, ShopMgr.Instance.WestLeaves, MerchantLeft);
    }

    static void MerchantLeft()
    {
        ShopMgr.Instance.Clear(isLevel: true);
        UIFace.GetSingleton().Close(UIID.ShopItem);
    }

    /// <summary>
    /// For a token if the player has one, else for gold. Nobody pays for other goods when they have just come by themselves.
    /// </summary>
    void Refresh()
    {
        var goods = ShopMgr.Instance.goodsList.GetValueOrDefault(_shop);
        int count = ShopMgr.RefreshesOf(_shop), token = (int)ItemID.RefreshItem;
        int cost = JsonMgr.GetSingleton().GetShopRefresh((int)_shop)!.PriceAfter(count);
        if (Player.RefreshItem > 0) Ask(1, ItemData.ConfigOf(token).name, () => RefreshFor(token));
        else if (!Shortage.LeadOn(new Price(ItemID.Gold, cost))) Ask(cost, "金錠", () => RefreshForGold(cost));

        void Ask(int price, string currency, ClickHandler yes) =>
            TipCtrl.AskWhile(() => ShopMgr.Instance.goodsList.GetValueOrDefault(_shop) == goods,
                RefreshQuestion, yes, $"{price}", currency, $"{count}");
    }

    void RefreshForGold(int cost)
    {
        RefreshFor(0);
        AnalyzeMgr.Instance.OnPlayerPurchase("商店重繪次數", 1, cost);
    }

    void RefreshFor(int item) => ShopModule.GetSiongleton().Refresh(_shop, item);
}
