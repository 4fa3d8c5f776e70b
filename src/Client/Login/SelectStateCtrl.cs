using Qingshi.Client.Players;
using Qingshi.Client.Tutorial;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

public enum States { 魏 = 1, 蜀, 吳, 群 }

/// <summary>Where a new player joins one of three kingdoms, or lets fate decide.</summary>
[Screen(UIID.SelectCountry)]
public sealed class SelectStateCtrl : UICtrlBase<SelectStateView>
{
    const int Introduction = 1008;
    const int JoinQuestion = 901, FateQuestion = 902;

    public override void OnInit()
    {
        mView.Init();
        mView.Start_btn.Clicked = () => Confirm(JoinQuestion, SelectStateView.Picked);
        mView.Random_btn.Clicked = () => Confirm(FateQuestion, SelectStateView.Random);
    }

    public override void OnOpen()
    {
        UIDialogCtrl.Open(Introduction);
        Listen(EventConst.ONCLOSEMOVIE, mView, nameof(mView.OpenGame));
        Listen(EventConst.SELECTCAMP, nameof(OnMain));
    }

    public override void OnClose() => (mView.zhezhao_obj.Active, mView.decided_obj.Active, mView.lords_obj.Active) = (false, false, true);

    /// <summary>The choice is for good, and the buttons lie where the player has just clicked through a dialogue.</summary>
    void Confirm(int question, int how) => TipCtrl.Ask(question, () => OnCreateRole(how), null, mView.State);

    void OnCreateRole(int _state)
    {
        mView.Type = _state;
        int wish = _state == SelectStateView.Random ? (int)States.魏 : (int)mView.State;
        Client.GetSiongleton().Send(MsgId.CCMD_CHANGE_CAMP, wish, Role.Instance.RoleId, _state, openWait: true);
    }

    /// <summary>The kingdom that the player belongs to from now on.</summary>
    public void OnMain(int state)
    {
        mView.State = (States)state;
        Role.Instance.Camp = state;
        mView.Hint();
        AnalyzeMgr.Instance.Record("国家选择", ("country", mView.State));
        OpeningStory.Instance.Told(StoryMilestone.KingdomChosen);
    }
}
