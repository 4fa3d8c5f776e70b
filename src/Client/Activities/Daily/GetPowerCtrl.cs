using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>The army's kitchen: free stamina at noon and in the evening, from a cook who talks when he is tapped.</summary>
[Screen(UIID.GetPower)]
public sealed class GetPowerCtrl : UICtrlBase<GetPowerView>
{
    public override void OnInit() => mView.Get_btn.Clicked = Send;

    public override void OnOpen()
    {
        Listen(EventConst.ISGETPOWER, mView, nameof(mView.Enjoy));
        mView.Dialogue();
    }

    static void Send() => Client.GetSiongleton().Send(MsgId.CCMD_RECOVER_POWER, openWait: true);
}
