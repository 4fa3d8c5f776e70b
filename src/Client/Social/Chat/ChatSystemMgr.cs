using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>All that the chat knows: the channels, the contacts with their lines, the notices, and what the window shows of it.</summary>
public sealed partial class ChatSystemMgr : Singleton<ChatSystemMgr>
{
    /// <summary>Of a channel or a conversation.</summary>
    public const int LinesShown = 20;

    readonly Dictionary<ChatType, List<ChatData>> ChatSystemDic = [];

    /// <summary>A second name, for scripts.</summary>
    public static ChatSystemMgr ChatSystem => Instance;

    /// <summary>The channel that the window shows, or will show when it opens.</summary>
    public ChatType Chattype { get; set; } = ChatType.World;

    /// <summary>The first is the one on the screen.</summary>
    public List<string> NoticeList { get; } = [];

    /// <summary>Ordinary scrolling notices are switched off, until the program ends.</summary>
    public bool isNoticeOn { get; set; }

    /// <summary>The replay that comes next was asked for in the chat, and so leads back to the city.</summary>
    public bool isPlayback { get; set; }

    /// <summary>The messages of a channel, oldest first.</summary>
    public List<ChatData> GetChat(ChatType type) => ChatSystemDic.TryGetValue(type, out var messages) ? messages : ChatSystemDic[type] = [];

    /// <summary>What was said in any of these channels, oldest first; of private lines those of others.</summary>
    public IEnumerable<(ChatType Channel, ChatData Message)> Heard(params ReadOnlySpan<ChatType> channels)
    {
        var heard = new List<(ChatType, ChatData Message)>();
        foreach (var channel in channels)
            heard.AddRange((channel == ChatType.Chat ? PrivateLines() : GetChat(channel)).Select(message => (channel, message)));
        return heard.OrderBy(line => line.Message.Texts.LastOrDefault()?.Test);

        IEnumerable<ChatData> PrivateLines() =>
            from card in GetChatData(RoleState.Friend).Concat(GetChatData(RoleState.Recently))
            from line in card.Texts
            where line.RoleId == card.UserId
            select card.With(line);
    }

    public ChatData? GetIDData(uint roleid, ChatType type) => GetChat(type).Find(message => message.UserId == roleid);

    /// <summary>Adds messages to a channel, which keeps its newest.</summary>
    public void isAddChat(ChatType type, params IEnumerable<ChatData> messages)
    {
        var channel = GetChat(type);
        channel.AddRange(messages);
        DeleteChat(channel);
        SetCHatting(type, channel);
    }

    static void DeleteChat<T>(List<T> oldestFirst) => oldestFirst.RemoveRange(0, Math.Max(0, oldestFirst.Count - LinesShown));

    /// <summary>Nothing that this player said stays in any channel.</summary>
    public void DeleteChatData(uint roleID)
    {
        foreach (var (type, channel) in ChatSystemDic)
            if (channel.RemoveAll(message => message.UserId == roleID) > 0) SetCHatting(type, channel);
    }

    /// <param name="type">Below 0 it is urgent: it comes next, and also when notices are off.</param>
    /// <param name="notice">What it says.</param>
    public void OpenNotice(long type, string notice)
    {
        bool atLogin = SceneMgr.Instance.SceneName == Scene.Login;
        if (type < 0) NoticeList.Insert(Math.Min(1, NoticeList.Count), notice);
        else if (isNoticeOn || atLogin) return;
        else NoticeList.Add(notice);
        if (!atLogin) UIFace.GetSingleton().ForceOpen(UIID.Notice);
    }

    public void Clear()
    {
        FriendDict.Clear();
        ChatSystemDic.Clear();
        NoticeList.Clear();
        _removals.Clear();
        (Chattype, roleState, NowRoleID) = (ChatType.World, RoleState.Friend, 0);
        (_history, chattingData, CahtTime) = (null, new(), 0);
        _arrived.Clear();
    }
}
