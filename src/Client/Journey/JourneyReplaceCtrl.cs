using Qingshi.Client.Players;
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

    /// <summary>A road that nobody has set foot on begins no better a second time.</summary>
    public override void OnOpen()
    {
        var journey = Role.Instance.Journey;
        string? isFresh = journey is { IsUntouched: true } ? "這條路線還沒有走過一步，直接闖關吧。" : null;
        mView.normal_btn.Hindrance = journey?.IsNormal == true ? isFresh : null;
        mView.hard_btn.Hindrance = journey?.IsNormal == false ? isFresh : null;
    }

    static void Dismiss() => UIFace.GetSingleton().Close(UIID.JourneyReplace);

    static void SetOut(int mode)
    {
        BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Restart, mode);
        Dismiss();
    }
}
