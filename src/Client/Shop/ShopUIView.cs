using Qingshi.Client.Login;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>One shop with its goods. It is opened by <see cref="ShopMgr.OpenUnitShop"/>, which also asks for them.</summary>
[Screen(UIID.ShopItem)]
public sealed class ShopUICtrl : UICtrlBase<ShopUIView>
{
    ShopType type = ShopType.ordinaryshop;

    public override void SetParameters(object?[] args)
    {
        if (args is [int shop and >= (int)ShopType.ordinaryshop and <= (int)ShopType.peakarenashop, ..]) type = (ShopType)shop;
    }

    public override void OnOpen()
    {
        ShopMgr.Instance.isOpenShop = true;
        Listen(EventConst.SHOWUNITSHOP, nameof(ShowUnitShop));
        Listen(EventConst.BUYITEM, mView, nameof(ShopUIView.BuyItem));
        OnRepeat();
    }

    public override void OnRepeat()
    {
        mView.ShowSide(type);
        ZEventSystem.Dispatch(EventConst.UPDATENAVIGATION);
    }

    public override void OnClose()
    {
        ShopMgr.Instance.isOpenShop = false;
        mView.Goods.Close();
        ZEventSystem.Dispatch(EventConst.REFRESHTIMES);
    }

    public void ShowUnitShop(int shop)
    {
        if (shop != (int)type) return;
        mView.Goods.Close();
        mView.UpdateUnitShop();
    }
}

public sealed class ShopUIView : ShopUIViewBase
{
    const int RefreshQuestion = 4;

    RowPool<ShopTab> _tabs = null!;
    ShopType _shop;

    static Role Player => Role.Instance;

    public static string NameOf(ShopType shop) => shop switch
    {
        ShopType.ordinaryshop => "普通",
        ShopType.passbarriershop => "過關",
        ShopType.competitiveshop => "競技",
        ShopType.guildshop => "軍團",
        ShopType.peakarenashop => "巔峰",
        _ => "西域",
    };

    public override void OnCreate() => (_tabs, Refresh_btn.Clicked) = (new(tab), Refresh);

    public void ShowSide(ShopType shop)
    {
        _shop = shop;
        counter.ShowNPC(shop);
        _tabs.Show(shop == ShopType.westernshop ? [shop] : ShopMgr.Market,
            (widget, other) => widget.Show(NameOf(other), other == shop, () => ShopMgr.Instance.OpenUnitShop((int)other)));
        UpdateUnitShop();
    }

    public void UpdateUnitShop()
    {
        counter.GoodsShow(Offer.Of(_shop), Goods);
        refreshNum_txt.Text = $"{Player.RefreshItem}";
        UpdateTime();
    }

    public void BuyItem(bool isBuy) => UpdateUnitShop();

    void UpdateTime()
    {
        bool travels = _shop == ShopType.westernshop;
        (leveltime_txt.Node.Active, RefreshTime_txt.Node.Active) = (travels, !travels);
        UpdateRefreshTime_txt.Text = travels ? "商隊啟程還有：" : "下次自動刷新時間：";
        var now = TimeMgr.GetServerTime();
        RefreshTime_txt.Text = $"{JsonMgr.GetSingleton().GetShopHours(_shop).NextRestock(now.Hour)}點";
        if (travels) Countdown.Start(leveltime_txt, TimeMgr.GetUtcServerTime() + (long)(ShopMgr.Instance.closeTime - now).TotalSeconds);
    }

    /// <summary>For a token if the player has one, else for gold.</summary>
    void Refresh()
    {
        int count = ShopMgr.RefreshesOf(_shop), token = (int)ItemID.RefreshItem;
        int cost = JsonMgr.GetSingleton().GetShopRefresh((int)_shop)!.PriceAfter(count);
        if (Player.RefreshItem > 0) TipCtrl.Ask(RefreshQuestion, () => RefreshFor(token), null, "1", ItemData.ConfigOf(token).name, $"{count}");
        else TipCtrl.Ask(RefreshQuestion, () => RefreshForGold(cost), null, $"{cost}", "金錠", $"{count}");
    }

    void RefreshForGold(int cost)
    {
        if ((long)Player.Gold + Player.LockedGold < cost)
        {
            CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
            return;
        }
        RefreshFor(0);
        AnalyzeMgr.Instance.OnPlayerPurchase("商店重繪次數", 1, cost);
    }

    void RefreshFor(int item) => ShopMgr.Instance.OpenUnitShop((int)_shop, isRefresh: true, item);
}
