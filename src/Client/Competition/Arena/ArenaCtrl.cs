namespace Qingshi.Client.Competition;

[Screen(UIID.Arena)]
public sealed class ArenaCtrl : UICtrlBase<ArenaView>
{
    public override void Ask() => mView.ground.Ask();
}
