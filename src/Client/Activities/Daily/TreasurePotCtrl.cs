using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>Copper for gold, now and then several times as much.</summary>
[Screen(UIID.TreasurePot)]
public sealed class TreasurePotCtrl : UICtrlBase<TreasurePotView>
{
    public override void OnInit()
    {
        mView.exchange_btn.Clicked = SendMessge;
        mView.close_btn.Closes(UIID.TreasurePot);
    }

    public override void OnOpen() => Listen(EventConst.BUYCOPPER, mView, nameof(mView.BuyCopper));

    static void SendMessge()
    {
        Client.GetSiongleton().Send(MsgId.CCMD_BUY_COINS, openWait: true);
        AnalyzeMgr.Instance.OnPlayerPurchase("铜钱购买次数", PotOffer.Bought + 1, PotOffer.Price);
    }
}
