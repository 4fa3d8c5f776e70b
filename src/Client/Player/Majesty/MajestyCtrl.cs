using Qingshi.Client.Login;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>Who the player is, and the settings of his account.</summary>
[Screen(UIID.Majesty)]
public sealed class MajestyCtrl : UICtrlBase<MajestyView>
{
    const int Portrait = 1, Frame = 2;
    const int Banned = 2050, Renamed = 2053, NoPortrait = 2054, NoFrame = 2055;
    const int RenamePrice = 100;

    /// <summary>What was asked for last; the answers only say yes.</summary>
    string _name = "";
    int _head, _frame;

    static Role Me => Role.Instance;

    public override void OnInit()
    {
        mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.Majesty);
        mView.Cconfirm_btn.Clicked = Affirm;
        mView.Name_input.Submitted = _ => Affirm();
        mView.Good_btn.Clicked = () => Client.GetSiongleton().Send(MsgId.CCMD_LOGOFF);
        mView.Chat_btn.Clicked = () => UIFace.GetSingleton().Open(UIID.Friend, RoleState.Blacklist);
        mView.Radio_tog.Changed += on =>
        {
            ChatSystemMgr.ChatSystem.isNoticeOn = !on;
            UIFace.GetSingleton().Close(UIID.Notice);
        };
        (mView.PortraitChosen, mView.FrameChosen) = (Select, Replace);
    }

    public override void OnOpen()
    {
        ZEventSystem.Register(EventConst.SETROLENAME, this, nameof(SetRoleName));
        ZEventSystem.Register(EventConst.SETHEASCASEID, this, nameof(SetHeadCaseId));
        mView.Init();
    }

    public override void OnClose()
    {
        ZEventSystem.DeRegister(EventConst.SETROLENAME, this);
        ZEventSystem.DeRegister(EventConst.SETHEASCASEID, this);
    }

    void Affirm()
    {
        string name = mView.Name_input.Text.Trim();
        if (name == Me.RoleName || name.Length == 0 || !RoleNames.Admit(name, Banned)) return;
        if (Math.Max(Me.Gold, Me.LockedGold) < RenamePrice) CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
        else Client.GetSiongleton().Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = _name = name });
    }

    public void SetRoleName()
    {
        Me.RoleName = _name;
        mView.SetRoleName();
        CanvasView.Instance.AddNotice(Renamed);
    }

    void Select(PortraitCircleView cell)
    {
        if (cell.ID == Me.HeadId) return;
        if (cell.isRelieve) Ask(Portrait, _head = cell.ID);
        else CanvasView.Instance.AddNotice(NoPortrait);
    }

    void Replace(HeadFrameView cell)
    {
        if (cell.Id == Me.HeadCaseId) return;
        if (cell.IsOwn) Ask(Frame, _frame = cell.Id);
        else CanvasView.Instance.AddNotice(NoFrame);
    }

    static void Ask(int kind, int id) => Client.GetSiongleton().Send(MsgId.CCMD_ROLE_CASE, kind, Me.RoleId, id, openWait: true);

    public void SetHeadCaseId(int type)
    {
        if (type == Portrait) Me.HeadId = _head;
        else Me.HeadCaseId = _frame;
        mView.ShowLooks();
    }
}
