namespace Qingshi.Client.Activities;

/// <summary>The gifts for staying online. Who claims one takes those before it along.</summary>
[Screen(UIID.OnLineGift)]
public sealed class OnLineGiftCtrl : UICtrlBase<OnLineGiftView>
{
    public override void OnInit() => mView.close_btn.Closes(UIID.OnLineGift);

    public override void OnOpen() => Listen(EventConst.ONTREASURE, nameof(OnTaken));

    /// <summary>The next gift takes its time.</summary>
    public void OnTaken()
    {
        if (!OnLineMgr.Instance.IsDue) UIFace.GetSingleton().Close(UIID.OnLineGift);
    }
}
