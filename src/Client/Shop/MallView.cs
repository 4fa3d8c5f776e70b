using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>The mall: open it with one of its halls, whose goods it then asks for.</summary>
[Screen(UIID.Mall)]
public sealed class MallCtrl : UICtrlBase<MallView>
{
    VipShop type = VipShop.Vip;

    public override void SetParameters(object?[] args) => type = args is [VipShop hall, ..] ? hall : VipShop.Vip;

    public override void OnOpen()
    {
        Listen(EventConst.GOODSSHOW, mView, nameof(MallView.GoodsShow));
        Listen(EventConst.MALLBUYITEM, mView, nameof(MallView.GoodsShow));
        Listen(EventConst.INITSHOPBTN, mView, nameof(MallView.GoodsShow));
        Listen(EventConst.SHOWUNITSHOP, nameof(ShowUnitShop));
        Listen(EventConst.BUYITEM, nameof(BuyItem));
        mView.Enter(type);
    }

    public override void OnClose() => mView.Goods.Close();

    public void ShowUnitShop(int shop)
    {
        if (shop == (int)ShopType.limitshop) mView.GoodsShow();
    }

    public void BuyItem(bool isBuy) => mView.GoodsShow();
}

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
        togList = new(tab);
        limit_txt.Text = JsonMgr.GetSingleton().GetGlobalStringByID(LimitedWords)!.desc;
        refresh_btn.Clicked = ShopModule.GetSiongleton().RefreshMall;
        (vip_btn.Clicked, limit_btn.Clicked) = (() => Enter(VipShop.Vip), () => Enter(VipShop.Limit));
        recharge_btn.Clicked = () => UIFace.GetSingleton().Open(UIID.Recharge);
    }

    public void Enter(VipShop hall)
    {
        (mallType, type) = (hall, null);
        counter.ShowNPC(hall == VipShop.Vip ? ShopType.mall : ShopType.limitshop);
        GoodsShow();
        if (hall == VipShop.Vip) ShopModule.GetSiongleton().AskForMall();
        else ShopModule.GetSiongleton().AskFor(ShopType.limitshop);
    }

    public void GoodsShow()
    {
        bool vip = mallType == VipShop.Vip;
        (vip_obj.Active, limit_txt.Node.Active) = (vip, !vip);
        (vip_btn.Node.Active, limit_btn.Node.Active) = (!vip && ShopMgr.ShowsMall, vip && Shops.openLimit);
        string[] marks = vip ? [.. Shops.itemsList.Select(goods => goods.Mark).Distinct()] : ["限時"];
        if (!marks.Contains(type)) type = marks.FirstOrDefault();
        togList.Show(marks, (widget, mark) => widget.Show(mark, mark == type, () => ClickSide(mark)));
        counter.GoodsShow(vip ? Shops.itemsList.Where(goods => goods.Mark == type).Select(Offer.Of) : Offer.Of(ShopType.limitshop), Goods);

        int mallTimes = JsonMgr.GetSingleton().GetVipById(Role.Instance.Vip)?.mall_times ?? 0;
        viprefresh_txt.Text = $"{mallTimes - Role.Instance.GetRoleTimes(RoleTimes.MallRefresh)}/{mallTimes}";
    }

    void ClickSide(string mark)
    {
        type = mark;
        counter.ShowNPC(ShopType.mall);
        GoodsShow();
    }
}
