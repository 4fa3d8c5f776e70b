using Qingshi.Client.Battle;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>Friends, the blacklist, the search, other players' cards and sparring.</summary>
public sealed class ContactsModule : ModuleBase<ContactsModule>
{
    /// <summary>Who was challenged last; the answer doesn't name him.</summary>
    string? _sparringPartner;

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    /// <summary>Both sides of the fight, and the partner's name.</summary>
    public event Action<Msg.ExerciseFightList, string?>? SparringBegins;

    public void Spar(ChatData partner)
    {
        if (Fights.Instance.Forbids()) return;
        _sparringPartner = partner.Nickname;
        Send(MsgId.CCMD_EXERCISE_START, subId: (int)partner.UserId, openWait: true);
    }

    /// <summary>Asks how these players look today. Whoever shows their cards, shows the answer.</summary>
    public static void AskAfter(params IEnumerable<ChatData> cards)
    {
        var asked = new friendsList { FriendsList = { cards.Select(card => new friends { UserId = card.UserId }) } };
        if (asked.FriendsList.Count > 0) Send(MsgId.CCMD_FRIEND_MESSAGE, asked);
    }

    protected override void Register()
    {
        On<friends>(MsgId.SCMD_ROLE_FRIEND, Friend);
        On<friends>(MsgId.SCMD_ROLE_BLACKLIST, Blacklist);
        RegistEvent(MsgId.SCMD_DELETE_FRIEND, DeleteFriend);
        RegistEvent(MsgId.SCMD_DELETE_BLACKLIST, DeleteBlacklist);
        On<friendsList>(MsgId.SCMD_SYNC_FRIEND, SyncFriend);
        OnEvenEmpty<searchList>(MsgId.SCMD_SEEK_FRIEND, SearchFriend);
        OnEvenEmpty<Msg.ArenaObj>(MsgId.SCMD_INFO_DETAIL, OnInfoDetail);
        On<friendsList>(MsgId.SCMD_FRIEND_MESSAGE, OnFriendMessage);
        On<Msg.ExerciseFightList>(MsgId.SCMD_EXERCISE_START, OnExerciseStart);
    }

    static void Friend(friends contact)
    {
        Chat.SetFriendDict(RoleState.Friend, ChatData.Of(contact), isAdd: true);
        CanvasView.Instance.AddNotice($"已將{Expand.Foreign(contact.Nickname)}加為好友。", 0);
        Relate(RoleState.Friend, true);
    }

    static void Blacklist(friends contact)
    {
        Chat.SetFriendDict(RoleState.Blacklist, ChatData.Of(contact), isAdd: true);
        Chat.DeleteChatData(contact.UserId);
        Chat.AddJson();
        Tell(EventConst.UPDATENEWS);
        Relate(RoleState.Blacklist, false);
    }

    static void DeleteFriend(ServerMsgObj msg)
    {
        Chat.ConfirmRemoval(RoleState.Friend, msg.SubId);
        Relate(RoleState.Friend, false);
    }

    static void DeleteBlacklist(ServerMsgObj msg)
    {
        Chat.ConfirmRemoval(RoleState.Blacklist, msg.SubId);
        Tell(EventConst.SHOWMEMBERINFO, RoleState.Blacklist);
        Relate(RoleState.Blacklist, true);
    }

    /// <summary>Tells of a friend (1) or a blocked player (0), and whether things are better between the two now.</summary>
    static void Relate(RoleState list, bool isBetter) => Tell(EventConst.RELIEVEORADD, list == RoleState.Friend ? 1 : 0, isBetter);

    static void SyncFriend(friendsList lists) => Chat.Sync(lists.FriendsList.Select(ChatData.Of), lists.BlackList.Select(ChatData.Of));

    static void SearchFriend(ServerMsgObj msg, searchList found)
    {
        if (found.SearchFriend.Count == 0) CanvasView.Instance.AddNotice(ErrorConst.找不到玩家);
        else Tell(EventConst.RECEPTION, found.SearchFriend.Select(ChatData.Of).ToList());
    }

    static void OnInfoDetail(ServerMsgObj msg, Msg.ArenaObj card)
    {
        if (msg.body == null) Log.Error("OnInfoDetail failed, body is null");
        else PlayerInfoDetailCtrl.Open(card);
    }

    static void OnFriendMessage(friendsList asked)
    {
        List<ChatData> cards = [.. asked.FriendsList.Select(ChatData.Of)];
        foreach (var card in cards) Chat.Renew(card);
        Tell(EventConst.CARDSRENEWED, cards);
    }

    void OnExerciseStart(Msg.ExerciseFightList sides) => SparringBegins?.Invoke(sides, _sparringPartner);
}
