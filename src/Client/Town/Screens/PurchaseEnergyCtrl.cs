using Qingshi.Client.Players;

namespace Qingshi.Client.Town;

/// <summary>Sells stamina or vigour: open it with the item's id.</summary>
[Screen(UIID.PurchaseEnergy)]
public sealed class PurchaseEnergyCtrl : UICtrlBase<PurchaseEnergyView, int>
{
    Energy type => Energy.Of(Arguments) ?? Energy.Power;

    public static void Open(Energy energy) => Open(UIID.PurchaseEnergy, (int)energy.Item);

    public override void OnInit()
    {
        mView.cancel_btn.Closes(UIID.PurchaseEnergy);
        mView.Shut_btn.Closes(UIID.PurchaseEnergy);
        mView.confirm_btn.Clicked = SendMessage;
    }

    public override void OnOpen()
    {
        mView.Offered = type;
        Listen(EventConst.BUYPOWER, nameof(BuyPower));
    }

    /// <summary>The server has sold one.</summary>
    public void BuyPower() => CanvasView.Instance.AddNotice(type.Thanks);

    void SendMessage()
    {
        Client.GetSiongleton().Send(type.Request);
        AnalyzeMgr.Instance.OnPlayerPurchase(type == Energy.Power ? "体力购买次数" : "精力购买次数", type.Bought + 1, type.Price);
    }
}
