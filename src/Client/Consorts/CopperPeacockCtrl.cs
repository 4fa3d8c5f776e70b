namespace Qingshi.Client.Consorts;

/// <summary>The terrace: the consorts' plates, the chosen one's figure, and what a cultivation would bring.</summary>
[Screen(UIID.CopperPeacock)]
public sealed class CopperPeacockCtrl : UICtrlBase<CopperPeacockView>
{
    public override void OnOpen()
    {
        ConsortModule.GetSiongleton().PutOutDot();
        mView.Init();
        Listen(EventConst.PEACOCKASSIGN, mView, nameof(CopperPeacockView.PeacockAssign));
    }

    public override void OnClose() => ConsortModule.GetSiongleton().PutOutDot();
}
