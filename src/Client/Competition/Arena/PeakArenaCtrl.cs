namespace Qingshi.Client.Competition;

[Screen(UIID.PeakArena)]
public sealed class PeakArenaCtrl : UICtrlBase<PeakArenaView>
{
    public override void Ask() => mView.ground.Ask();
}
