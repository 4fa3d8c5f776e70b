namespace Qingshi.Client.Heroes;

/// <summary>What a draw has brought. The event that follows its opening carries the list.</summary>
[Screen(UIID.RecruitingAward)]
public sealed class RecruitingAwardCtrl : UICtrlBase<RecruitingAwardView>
{
    public override void OnOpen() => Listen(EventConst.LOTTERYEVENT, mView, nameof(mView.SetAwardView));

    public override void OnClose() => mView.CloseItem();
}
