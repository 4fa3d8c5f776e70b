using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Social;

// The server keeps a private line until it was kept here; and of the player's own lines it is known which the server has.
partial class ChatSystemMgr
{
    const int Nothing = -1;

    /// <summary>The private lines that have come. A server that went back to an older copy of its players gives numbers again.</summary>
    readonly HashSet<(int Number, long Said, string? Words)> _arrived = [];

    /// <summary>
    /// On this connection, the number of the private line that came last, and of the last one that the server was told to have arrived.
    /// </summary>
    int _heard, _confirmed = Nothing;

    /// <summary>The server sends again whatever it doesn't know to have arrived.</summary>
    public void BeginLine() => (_heard, _confirmed) = (0, Nothing);

    /// <summary>Whether a private line comes for the first time. It does again when its confirmation was lost.</summary>
    public bool IsNew(int number, ChatData line)
    {
        (_heard, _confirmed) = (number, Nothing);
        var text = line.Texts.LastOrDefault();
        return _arrived.Add((number, text?.Test ?? 0, text?.Content));
    }

    /// <summary>The server has passed on the line of this number, or has refused it and given it back.</summary>
    public void Passed(uint number)
    {
        foreach (var card in GetChatData(RoleState.Friend).Concat(GetChatData(RoleState.Recently)))
        {
            if (card.Texts.Find(line => line.Unsent == number) is not { } passed) continue;
            passed.Unsent = 0;
            SetChattingData(card.UserId);
            return;
        }
    }

    /// <summary>What stands in the file can be confirmed.</summary>
    void Confirm()
    {
        if (_unsaved || _confirmed == _heard || !NumberedRequests.GetSiongleton().AreKnown) return;
        _confirmed = _heard;
        Client.GetSiongleton().Send(MsgId.CCMD_CHAT_HEARD, param2: _heard);
    }
}
