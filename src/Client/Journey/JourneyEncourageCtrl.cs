using Qingshi.Tables;

namespace Qingshi.Client.Journey;

/// <summary>Sells one more encouragement for the rest of the journey.</summary>
[Screen(UIID.JourneyEncourage)]
public sealed class JourneyEncourageCtrl : UICtrlBase<JourneyEncourageView>
{
    public override void OnInit()
    {
        mView.cancle_btn.Closes(UIID.JourneyEncourage);
        mView.sure_btn.Clicked = Buy;
    }

    static void Buy()
    {
        AnalyzeMgr.Instance.Record("过关斩将鼓舞次数", ("次数", 1));
        BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Encourage);
    }
}
