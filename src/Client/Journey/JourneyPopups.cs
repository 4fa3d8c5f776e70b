using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Journey;

/// <summary>Sells one more encouragement for the rest of the journey.</summary>
[Screen(UIID.JourneyEncourage)]
public sealed class JourneyEncourageCtrl : UICtrlBase<JourneyEncourageView>
{
    public override void OnInit()
    {
        mView.cancle_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.JourneyEncourage);
        mView.sure_btn.Clicked = Buy;
    }

    static void Buy()
    {
        AnalyzeMgr.Instance.Record("过关斩将鼓舞次数", ("次数", 1));
        BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Encourage);
    }
}

public sealed class JourneyEncourageView : JourneyEncourageViewBase
{
    public override void Redraw() => Refresh();

    public void Refresh()
    {
        var (tables, bought) = (JsonMgr.GetSingleton(), Role.Instance.Journey?.BuffID ?? 0);
        var changes = tables.Encouragement().attrerty
            .Select(bonus => (AttrUtil.GetAttribute((Attr)bonus.attr), Gain(bonus, bought), Gain(bonus, bought + 1)));
        boost.Show(changes, tables.EncouragementPrice(bought));
    }

    static string Gain(Pro bonus, int times) => bonus.num != 0 ? $"+{times * bonus.num}" : $"+{times * bonus.per}%";
}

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

public sealed class JourneyReplaceView : JourneyReplaceViewBase;
