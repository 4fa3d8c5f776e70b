using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

// The lines of a conversation stand on one card: in the list of friends for a friend, otherwise among the recent contacts.
partial class ChatSystemMgr
{
    readonly Dictionary<RoleState, List<ChatData>> FriendDict = [];

    /// <summary>Removals that the server has yet to confirm, oldest first.</summary>
    readonly List<(RoleState List, uint RoleId)> _removals = [];

    /// <summary>The list that stands beside the messages.</summary>
    public RoleState roleState { get; set; } = RoleState.Friend;

    /// <summary>The partner of the conversation that is open; 0 for none.</summary>
    public uint NowRoleID { get; set; }

    public List<ChatData> GetChatData(RoleState state) => FriendDict.TryGetValue(state, out var list) ? list : FriendDict[state] = [];

    /// <summary>The player's card in that list, if he is in it.</summary>
    public ChatData? SetFriendRecently(uint roleID, RoleState state) => GetChatData(state).Find(card => card.UserId == roleID);

    public bool isBlacklist(uint roleID) => SetFriendRecently(roleID, RoleState.Blacklist) != null;

    public bool IsFriend(uint roleID) => SetFriendRecently(roleID, RoleState.Friend) != null;

    /// <summary>The card that holds the conversation with a player.</summary>
    public ChatData? Partner(uint roleID) => SetFriendRecently(roleID, RoleState.Friend) ?? SetFriendRecently(roleID, RoleState.Recently);

    /// <summary>Unread private lines of one list, or of both.</summary>
    public int ChatUnread(RoleState state = RoleState.None) =>
        state == RoleState.None ? ChatUnread(RoleState.Friend) + ChatUnread(RoleState.Recently)
        : GetChatData(state).Sum(card => card.Unread);

    /// <summary>Puts a player into a list, without the lines of his card, or takes him and the conversation out of it.</summary>
    public void SetFriendDict(RoleState state, ChatData data, bool isAdd)
    {
        if (!isAdd) Remove(state, data.UserId);
        else if (SetFriendRecently(data.UserId, state) == null)
        {
            Append(state, data);
            Changed(state);
        }
    }

    /// <summary>From a server that keeps conversations: their partners are the recent contacts now. No saved line is lost by it.</summary>
    public void Init(IReadOnlyList<ChatData> conversations)
    {
        GetChatData(RoleState.Recently).RemoveAll(card => conversations.All(partner => partner.UserId != card.UserId));
        foreach (var partner in conversations)
        {
            partner.isOnLine = false;
            SetFriendChat(partner, partner.Texts);
            ZEventSystem.Dispatch(EventConst.NEWINFORMATFION, partner.UserId);
        }
        Changed(roleState);
    }

    /// <summary>Friends as they are now; nobody leaves a list by it.</summary>
    public void Sync(IEnumerable<ChatData> friends, IEnumerable<ChatData> blacklist)
    {
        foreach (var friend in friends)
        {
            if (!IsFriend(friend.UserId)) Append(RoleState.Friend, friend);
            Renew(friend);
        }
        foreach (var blocked in blacklist)
        {
            SetFriendDict(RoleState.Blacklist, blocked, isAdd: true);
            Renew(blocked);
        }
        Changed(roleState);
    }

    /// <summary>How a player looks now, in whatever list he stands.</summary>
    public void Renew(ChatData now)
    {
        foreach (var card in FriendDict.Values.SelectMany(list => list).Where(card => card.UserId == now.UserId))
        {
            card.Refresh(now);
            (card.Camp, card.isOnLine) = (now.Camp, now.isOnLine);
        }
    }

    /// <summary>Adds lines, his or the player's own, to the conversation with this partner, who becomes a recent contact.</summary>
    public void SetFriendChat(ChatData partner, params IEnumerable<ChatText> lines)
    {
        SetFriendDict(RoleState.Recently, partner, isAdd: true);
        var (card, recent) = (Partner(partner.UserId)!, SetFriendRecently(partner.UserId, RoleState.Recently)!);
        card.Refresh(partner);
        recent.Refresh(partner);
        card.isOnLine = recent.isOnLine = partner.isOnLine;
        foreach (var line in lines.Where(line => !card.Texts.Exists(line.Repeats)))
        {
            DeleteChat(card.Texts);
            card.Texts.Add(line);
        }
        SetChattingData(card.UserId);
    }

    /// <summary>The server has refused these lines of the player's own, which stand in the conversation already.</summary>
    public void TakeBack(uint partnerId, IEnumerable<ChatText> refused)
    {
        if (Partner(partnerId) is not { } card) return;
        foreach (var line in refused)
        {
            int place = card.Texts.FindLastIndex(said =>
                said.RoleId == line.RoleId && JsonMgr.GetSingleton().Filtered(said.Content) == line.Content);
            if (place >= 0) card.Texts.RemoveAt(place);
        }
        SetChattingData(card.UserId);
    }

    /// <summary>The player has seen the whole conversation.</summary>
    public void MarkRead(ChatData partner)
    {
        if (partner.Unread == 0) return;
        foreach (var line in partner.Texts.Where(line => !line.isRead))
        {
            line.isRead = true;
            ZEventSystem.Dispatch(EventConst.CHATASSIGNMENT, false);
        }
        SetChattingData(partner.UserId);
    }

    /// <summary>Asks the server to take a player from the friends or the blacklist.</summary>
    public void AskRemoval(RoleState state, uint roleID)
    {
        _removals.Add((state, roleID));
        Client.GetSiongleton().Send(state == RoleState.Friend ? MsgId.CCMD_DELETE_FRIEND : MsgId.CCMD_DELETE_BLACKLIST, subId: (int)roleID);
    }

    /// <summary>The server has removed this player; with 0, the one who was asked for longest ago.</summary>
    public void ConfirmRemoval(RoleState state, uint roleID)
    {
        if (roleID == 0) roleID = _removals.Find(asked => asked.List == state).RoleId;
        _removals.Remove((state, roleID));
        Remove(state, roleID);
    }

    void Remove(RoleState state, uint roleID)
    {
        if (SetFriendRecently(roleID, state) is not { } card) return;
        GetChatData(state).Remove(card);
        SetChattingData(roleID);
        Changed(state);
    }

    ChatData Append(RoleState state, ChatData data)
    {
        var card = data.With();
        GetChatData(state).Add(card);
        if (state != RoleState.Friend) return card;

        // A friend takes over what was said before: in an earlier run, or while he was only a recent contact.
        card.Texts.AddRange(chattingData.FriendchatDatas.Find(saved => saved.UserId == card.UserId)?.Texts ?? []);
        if (SetFriendRecently(card.UserId, RoleState.Recently) is not { Texts.Count: > 0 } recent) return card;
        card.Texts.AddRange(recent.Texts);
        recent.Texts.Clear();
        SetChattingData(card.UserId);
        return card;
    }

    static void Changed(RoleState state)
    {
        if (state != RoleState.Blacklist) ZEventSystem.Dispatch(EventConst.FRIENDINIT, state, true);
        ZEventSystem.Dispatch(EventConst.CHATASSIGNMENT, true);
    }
}
