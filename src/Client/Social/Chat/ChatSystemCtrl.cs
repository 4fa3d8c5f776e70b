using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The chat window. It opens at a conversation, at a channel, or without either at the last channel.</summary>
[Screen(UIID.Chat)]
public sealed class ChatSystemCtrl() : UICtrlBase<ChatSystemView, (uint Partner, ChatType Channel)>(default)
{
    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    public static void Open(ChatType channel) => Open(UIID.Chat, (0, channel));

    public static void Open(uint partner) => Open(UIID.Chat, (partner, default));

    public override bool TakesOver => true;

    public override void OnInit()
    {
        mView.PackUp_btn.Closes(UIID.Chat);
        mView.AddFriend_btn.Opens(UIID.Search);
        mView.Set_btn.Clicked = () => FriendCtrl.Open(RoleState.Blacklist);
        mView.Clear_btn.Clicked = () => FriendCtrl.Open(RoleState.Recently);
        mView.Trumpet_btn.Clicked = () => TrumpetView.Instance.OpenSpeak(true);
    }

    /// <summary>The server tells by itself only of friends how they change.</summary>
    public override void Ask() => ContactsModule.AskAfter(Chat.GetChatData(RoleState.Recently));

    public override void OnOpen()
    {
        Listen(EventConst.FRIENDINIT, mView, nameof(mView.FriendOrTemporary));
        Listen(EventConst.LINEREFUSED, mView, nameof(mView.GiveBack));
        OnRepeat();
    }

    public override void OnRepeat()
    {
        if (Arguments.Channel != default) Chat.Chattype = Arguments.Channel;
        if (Arguments.Partner != 0) mView.AChat(Arguments.Partner);
        else mView.Init(Chat.Chattype);
    }

    public override void OnClose()
    {
        (Chat.NowRoleID, Chat.isPlayback) = (0, false);
        mView.PutAway();
    }
}
