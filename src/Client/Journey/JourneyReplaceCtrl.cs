using Qingshi.Tables;

namespace Qingshi.Client.Journey;

/// <summary>Begins the journey anew, on the normal or the hard road.</summary>
[Screen(UIID.JourneyReplace)]
public sealed class JourneyReplaceCtrl : UICtrlBase<JourneyReplaceView>
{
    public override void OnInit()
    {
        mView.close_btn.Clicked = Dismiss;
        mView.normal_btn.Clicked = () => SetOut(JourneyRules.Normal);
        mView.hard_btn.Clicked = () => SetOut(JourneyRules.Hard);
    }

    static void Dismiss() => UIFace.GetSingleton().Close(UIID.JourneyReplace);

    static void SetOut(int mode)
    {
        BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Restart, mode);
        Dismiss();
    }
}
