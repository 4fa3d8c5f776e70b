using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

// What of the chat outlasts the program: a mirror in the shape of the file follows every change.
partial class ChatSystemMgr
{
    /// <summary>Seconds between two writings. Private lines don't wait, for the server keeps them until they are written.</summary>
    const double SavePause = 5;

    /// <summary>The file of the player who is signed in; null until it was read.</summary>
    HistoryFile? _history;
    ChatDataList chattingData = new();
    bool _unsaved;

    /// <summary>No writing before this time of the clock.</summary>
    double CahtTime;

    /// <summary>Restores the lists, once for each sign-in. Friends get their lines when the server names them.</summary>
    public void InitChattingData()
    {
        if (_history != null) return;
        var line = Client.GetSiongleton();
        _history = new($"{line.ServerNumber} ", Role.Instance.RoleId);
        _history.TakeOver(new(line.GetGameServer(), Role.Instance.RoleId));
        chattingData = _history.LoadFromFile() ?? new();
        foreach (var type in (ChatType[])[ChatType.Army, ChatType.State, ChatType.World])
            isAddChat(type, chattingData.Channel(type)!.Select(saved => saved.ToCard()));
        GetChatData(RoleState.Recently)
            .AddRange(chattingData.RecentlychatDatas.DistinctBy(saved => saved.UserId).Select(saved => saved.ToCard()));
        _unsaved = false;
    }

    /// <summary>The player has left his legion: its lines don't come back with the next start.</summary>
    public void SetArmyChatSystemDic()
    {
        SetCHatting(ChatType.Army, []);
        AddJson();
        if (Chattype == ChatType.Army) ZEventSystem.Dispatch(EventConst.UPDATENEWS);
    }

    public void SaveWhenDue()
    {
        if (_unsaved && Clock.RealNow >= CahtTime) AddJson();
        Confirm();
    }

    /// <summary>Writes what has changed. What can't be written now is tried again.</summary>
    public void AddJson()
    {
        if (!_unsaved || _history == null) return;
        (_unsaved, CahtTime) = (!_history.Write(chattingData), Clock.RealNow + SavePause);
    }

    void SetCHatting(ChatType type, List<ChatData> channel)
    {
        if (chattingData.Channel(type) is not { } saved) return;
        saved.Clear();
        saved.AddRange(channel.Select(SavedChat.Of));
        _unsaved = true;
    }

    /// <summary>A friend with whom there was talk stands in both lists, and his lines in one of them.</summary>
    void SetChattingData(uint roleID)
    {
        Keep(chattingData.FriendchatDatas, RoleState.Friend);
        Keep(chattingData.RecentlychatDatas, RoleState.Recently);
        (_unsaved, CahtTime) = (true, 0);

        void Keep(List<SavedChat> file, RoleState list)
        {
            file.RemoveAll(saved => saved.UserId == roleID);
            if (SetFriendRecently(roleID, list) is { } card) file.Add(SavedChat.Of(card));
        }
    }
}
