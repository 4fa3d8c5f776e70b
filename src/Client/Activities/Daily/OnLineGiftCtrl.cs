namespace Qingshi.Client.Activities;

/// <summary>The gifts for staying online. Who claims one takes those before it along.</summary>
[Screen(UIID.OnLineGift)]
public sealed class OnLineGiftCtrl : UICtrlBase<OnLineGiftView>
{
    public override void OnInit() => mView.close_btn.Closes(UIID.OnLineGift);
}
