using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

public sealed class MallView : MallViewBase
{
    const int LimitedWords = 2315;

    RowPool<ShopTab> togList = null!;
    VipShop mallType;

    /// <summary>The mark of the goods on show; without one, the first.</summary>
    string? type;

    static ShopMgr Shops => ShopMgr.Instance;

    public override void OnCreate()
    {
        togList = new(mallSide);
        refresh_btn.Clicked = ShopModule.GetSiongleton().RefreshMall;
        vip_tog.WhenChosen(VipShopBtn);
        limit_tog.WhenChosen(LimitShopBtn);
        recharge_tog.WhenChosen(() => UIFace.GetSingleton().Open(UIID.Recharge));
    }

    public void Enter(VipShop hall)
    {
        bool vip = hall == VipShop.Vip;
        (mallType, type) = (hall, null);
        (vip_obj.Active, limit_obj.Active) = (vip, !vip);
        recharge_tog.SetSilently(false);
        vip_tog.SetSilently(vip);
        limit_tog.SetSilently(!vip);
        counter.ShowNPC(vip ? ShopType.mall : ShopType.limitshop);
        Redraw();
    }

    /// <summary>A hall that is shut has nothing to ask for.</summary>
    public void Ask()
    {
        if (ShopMgr.WhyShut(mallType) != null) return;
        if (mallType == VipShop.Vip) ShopModule.GetSiongleton().AskForMall();
        else ShopModule.GetSiongleton().AskFor(ShopType.limitshop);
    }

    public override void Redraw()
    {
        (vip_tog.Node.Active, limit_tog.Node.Active) = (ShopMgr.ShowsMall, Shops.openLimit);
        if (mallType == VipShop.Vip) GoodsShow();
        else LimitGoodsShow();
        if (ShopMgr.WhyShut(mallType) is not { } why) return;
        limit_txt.Text = "";
        counter.Shut($"大門緊閉，{why}。", Goods);
    }

    void VipShopBtn()
    {
        Enter(VipShop.Vip);
        Ask();
    }

    void LimitShopBtn()
    {
        Enter(VipShop.Limit);
        Ask();
    }

    void GoodsShow()
    {
        if (type == null || !Shops.itemsList.ContainsKey(type)) type = Shops._firstSide;
        togList.Show(Shops.itemsList.Keys, (tab, mark) => tab.Show(mark, mark == type, ClickSide));
        counter.GoodsShow(type == null ? [] : Shops.itemsList[type].Select(Offer.Of), Goods);
        int mallTimes = JsonMgr.GetSingleton().GetVipById(Role.Instance.Vip)?.mall_times ?? 0;
        int mallRef = mallTimes - Role.Instance.GetRoleTimes(RoleTimes.MallRefresh);
        viprefresh_txt.Text = $"{mallRef}/{mallTimes}";
        refresh_btn.Hindrance = mallRef < 1 ? ShopRules.NoRestockLeft : null;
    }

    void LimitGoodsShow()
    {
        limit_txt.Text = JsonMgr.GetSingleton().Text(LimitedWords, $"{ShopMgr.LimitedShuts:H:mm}");
        togList.Show(["限時"], (tab, mark) => tab.Show(mark, on: true, chosen: _ => { }));
        counter.GoodsShow(Offer.Of(ShopType.limitshop), Goods);
    }

    public void ShowTabOf(int item)
    {
        if (Shops.itemsList.FirstOrDefault(tab => tab.Value.Exists(goods => goods.Item == item)).Key is { } mark) ClickSide(mark);
    }

    void ClickSide(string mark)
    {
        type = mark;
        counter.ShowNPC(ShopType.mall);
        GoodsShow();
    }
}

/// <summary>A tab above the mall's goods. It is named after their mark.</summary>
public sealed class ShopTab : ShopTabBase
{
    public void Show(string mark, bool on, Action<string> chosen)
    {
        var toggle = Node.Get<Toggle>()!;
        Node.Name = mark_txt.Text = mark;
        if (on) toggle.SetSilently(true);
        toggle.WhenChosen(() => chosen(mark));
    }
}
