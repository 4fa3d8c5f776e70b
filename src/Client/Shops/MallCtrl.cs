namespace Qingshi.Client.Shops;

/// <summary>The mall. Without a hall among its arguments it shows that of the last visit.</summary>
[Screen(UIID.Mall)]
public sealed class MallCtrl : UICtrlBase<MallView, VipShop>
{
    VipShop type => Arguments == default ? VipShop.Vip : Arguments;

    /// <summary>Opens a hall, or says when it opens.</summary>
    public static IUICtrl? Open(VipShop hall)
    {
        if (ShopMgr.WhyShut(hall) is not { } why) return Open(UIID.Mall, hall);
        CanvasView.Instance.AddNotice($"{(hall == VipShop.Vip ? "VIP 商城" : "限時商店")}：{why}。", 0);
        return null;
    }

    public override void OnOpen() => mView.Enter(type);

    public override void Ask() => mView.Ask();

    public override void OnClose() => mView.Goods.ClickGoodsClose();
}
