using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The chat window. It opens at the last channel, or with a role id at the conversation with that player.</summary>
[Screen(UIID.Chat)]
public sealed class ChatSystemCtrl() : UICtrlBase<ChatSystemView, uint>(0)
{
    uint roleID => Arguments;

    public static void Open(ChatType channel)
    {
        ChatSystemMgr.ChatSystem.Chattype = channel;
        UIFace.GetSingleton().Open(UIID.Chat);
    }

    public static void Open(uint partner) => Open(UIID.Chat, partner);

    public override void OnInit()
    {
        mView.PackUp_btn.Closes(UIID.Chat);
        mView.AddFriend_btn.Opens(UIID.Search);
        mView.Set_btn.Clicked = () => FriendCtrl.Open(RoleState.Blacklist);
        mView.Clear_btn.Clicked = () => FriendCtrl.Open(RoleState.Recently);
        mView.Trumpet_btn.Clicked = () => TrumpetView.Instance.OpenSpeak(true);
    }

    public override void OnOpen()
    {
        Listen(EventConst.FRIENDINIT, mView, nameof(mView.FriendOrTemporary));
        Listen(EventConst.ACHAT, mView, nameof(mView.AChat));
        Listen(EventConst.LINEREFUSED, mView, nameof(mView.GiveBack));
        if (roleID != 0) mView.AChat(roleID);
        else mView.Init(ChatSystemMgr.ChatSystem.Chattype);
    }

    /// <summary>Another channel was asked for while it stood open.</summary>
    public override void OnRepeat() => mView.Init(ChatSystemMgr.ChatSystem.Chattype);

    public override void OnClose()
    {
        (ChatSystemMgr.ChatSystem.NowRoleID, ChatSystemMgr.ChatSystem.isPlayback) = (0, false);
        mView.PutAway();
    }
}
