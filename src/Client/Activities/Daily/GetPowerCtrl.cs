using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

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

    static void Send()
    {
        if (Role.Instance.isRecover == MealState.Served) Client.GetSiongleton().Send(MsgId.CCMD_RECOVER_POWER, openWait: true);
        else CanvasView.Instance.AddNotice(Role.Instance.isRecover == MealState.Eaten ? "下次再來吧！" : "不在活動時間，等下再來吧！", 0);
    }
}
