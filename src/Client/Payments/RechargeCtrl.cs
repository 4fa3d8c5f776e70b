namespace Qingshi.Client.Payments;

/// <summary>Gold, the three cards, and how far the next VIP level is.</summary>
[Screen(UIID.Recharge)]
public sealed class RechargeCtrl : UICtrlBase<RechargeView>
{
    public override void OnOpen()
    {
        UIFace.GetSingleton().Close(UIID.SaleItem);
        UIFace.GetSingleton().Close(UIID.Mall);
    }
}
