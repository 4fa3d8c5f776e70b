using Qingshi.Client.Players;
using Qingshi.Client.Shops;

namespace Qingshi.Client.Town;

/// <summary>What each VIP level brings, page by page, and the way to the shops.</summary>
[Screen(UIID.VIP)]
public sealed class VIPCtrl : UICtrlBase<VIPView>
{
    public override void OnInit()
    {
        mView.recharge_btn.Clicked = ShowRecharge;
        mView.vip_btn.Clicked = () => ShowMall(VipShop.Vip);
        mView.limit_btn.Clicked = () => ShowMall(VipShop.Limit);
    }

    public override void OnOpen()
    {
        Listen(EventConst.UPDATEPRIVILEGE, mView, nameof(VIPView.UpdatePrivilege));
        mView.UpdatePrivilege(Role.Instance.Vip);
    }

    public void CloseRecharge() => UIFace.GetSingleton().Close(UIID.VIP);

    void ShowRecharge()
    {
        CloseRecharge();
        UIFace.GetSingleton().Open(UIID.Recharge);
    }

    void ShowMall(VipShop hall)
    {
        CloseRecharge();
        MallCtrl.Open(hall);
    }
}
