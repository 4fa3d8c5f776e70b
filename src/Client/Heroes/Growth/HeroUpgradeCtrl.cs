namespace Qingshi.Client.Heroes;

/// <summary>What a new star has brought. The event that follows its opening says to whom.</summary>
[Screen(UIID.HeroUpgrade)]
public sealed class HeroUpgradeCtrl : UICtrlBase<HeroUpgradeView>
{
    public override void OnOpen() => Listen(EventConst.STARUPSUCCESS, mView, nameof(mView.StarUpSuccess));
}
