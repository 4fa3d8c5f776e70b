using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

/// <summary>Who the player is, and the settings of his account.</summary>
[Screen(UIID.Majesty)]
public sealed class MajestyCtrl : UICtrlBase<MajestyView>
{
    const int Renamed = 2053, NoPortrait = 2054, NoFrame = 2055;

    /// <summary>What was asked for last; the answers only say yes.</summary>
    string _name = "";
    int _head, _frame;

    static Role Me => Role.Instance;

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.Majesty);
        mView.Cconfirm_btn.Clicked = Affirm;
        mView.Good_btn.Clicked = Logout;
        (mView.PortraitChosen, mView.FrameChosen) = (Select, Replace);
    }

    public override void OnOpen()
    {
        Listen(EventConst.SETROLENAME, nameof(SetRoleName));
        Listen(EventConst.SETHEASCASEID, nameof(SetHeadCaseId));
        mView.Init();
    }

    /// <summary>The screen stays until the server has let the player go.</summary>
    static void Logout() => PublisherSdkHelper.Instance.SwitchAccount();

    void Affirm()
    {
        string name = mView.Name_input.Text.Trim();
        if (name == Me.RoleName || name.Length == 0 || !RoleNames.Admit(name, (int)ErrorConst.包含遮罩字元)) return;
        Client.GetSiongleton().Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = _name = name });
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
        if (cell.isRelieve) Ask(LookKind.Portrait, _head = cell.ID);
        else CanvasView.Instance.AddNotice(NoPortrait);
    }

    void Replace(HeadFrameView cell)
    {
        if (cell.Id == Me.HeadCaseId) return;
        if (cell.IsOwn) Ask(LookKind.Frame, _frame = cell.Id);
        else CanvasView.Instance.AddNotice(NoFrame);
    }

    static void Ask(LookKind kind, int id) => Client.GetSiongleton().Send(MsgId.CCMD_ROLE_CASE, (int)kind, Me.RoleId, id, openWait: true);

    public void SetHeadCaseId(int type)
    {
        if ((LookKind)type == LookKind.Portrait) Me.HeadId = _head;
        else Me.HeadCaseId = _frame;
        mView.ShowLooks();
    }
}
