namespace Qingshi.Client.Town;

/// <summary>Where to go to grow stronger.</summary>
[Screen(UIID.Stronger)]
public sealed class StrongerCtrl : UICtrlBase<StrongerView>
{
    public override void OnOpen() => mView.InitSingle();
}
