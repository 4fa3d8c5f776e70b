namespace Qingshi.Client.War;

[Screen(UIID.WarFailed)]
public sealed class WarFailedCtrl() : WarVerdictCtrl<WarFailed, ValueTuple>(UIID.WarFailed, isVictory: false)
{
    protected override Button CloseButton => mView.close_btn;
}
