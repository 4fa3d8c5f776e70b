using Qingshi.Client.Players;

namespace Qingshi.Client.Social;

/// <summary>Tidies the recent contacts, or the blacklist: open it with the <see cref="RoleState"/>.</summary>
[Screen(UIID.Friend)]
public sealed class FriendCtrl() : UICtrlBase<FriendView, RoleState>(RoleState.Blacklist)
{
    RoleState roleState => Arguments;

    public static void Open(RoleState list) => Open(UIID.Friend, list);

    public override void OnInit() => mView.close_btn.Closes(UIID.Friend);

    public override void Ask() => ContactsModule.AskAfter(ChatSystemMgr.Instance.GetChatData(roleState));

    public override void OnOpen()
    {
        mView.Begin(roleState);
        Listen(EventConst.SHOWMEMBERINFO, mView, nameof(mView.ShowMemberInfo));
    }
}
