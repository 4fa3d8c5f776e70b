namespace Qingshi.Client.Shops;

/// <summary>The mall. Without a hall among its arguments it shows that of the last visit.</summary>
[Screen(UIID.Mall)]
public sealed class MallCtrl : UICtrlBase<MallView, VipShop>
{
    VipShop type => Arguments == default ? VipShop.Vip : Arguments;

    /// <summary>Opens a hall, or says when it opens.</summary>
    /// <param name="hall">The hall.</param>
    /// <param name="item">What the player looks for: its tab is chosen.</param>
    public static IUICtrl? Open(VipShop hall, int item = 0)
    {
        if (ShopMgr.WhyShut(hall) is { } why)
        {
            CanvasView.Instance.AddNotice($"{(hall == VipShop.Vip ? "VIP 商城" : "限時商店")}：{why}。", 0);
            return null;
        }
        var mall = Open(UIID.Mall, hall);
        (mall as MallCtrl)?.mView.ShowTabOf(item);
        return mall;
    }

    public override void OnOpen() => mView.Enter(type);

    public override void Ask() => mView.Ask();

    public override void OnClose() => mView.Goods.ClickGoodsClose();
}
