using System.Text.Json.Serialization;
using Qingshi.Protocol;

namespace Qingshi.Client.Players;

/// <summary>The lists of contacts.</summary>
public enum RoleState { None, Friend, Blacklist, Recently }

/// <summary>A player's card with what he wrote: one message of a channel, or the talk with a contact, oldest first.</summary>
public sealed class ChatData
{
    public uint UserId;
    public int FaceId, FrameId, Level;
    public string Nickname = "", Corpname = "";
    public int Camp;
    public bool isOnLine;
    public List<ChatText> Texts = [];

    public int Unread => Texts.Count(line => !line.isRead);

    public static ChatData Of(friends contact) => new()
    {
        UserId = contact.UserId, FaceId = (int)contact.FaceId, FrameId = (int)contact.FrameId, Level = (int)contact.Level,
        Nickname = contact.Nickname, Corpname = contact.GroupName, Camp = (int)contact.Camp, isOnLine = contact.IsOnLine,
    };

    public static ChatData Of(chatItem message) => new()
    {
        UserId = message.UserId, FaceId = (int)message.FaceId, FrameId = (int)message.FrameId, Level = (int)message.Level,
        Nickname = message.Nickname, Corpname = message.GroupName, Camp = (int)message.Camp, isOnLine = true,
        Texts =
        [
            .. message.Texts.Select(line => new ChatText
            {
                RoleId = message.UserId, Test = line.Test, Content = Util.WithBrackets(line.Content),
                ShareType = line.ShareType, ShareData = line.ShareData.ToByteArray(),
            }),
        ],
    };

    /// <summary>The same card with a list of its own that holds these lines.</summary>
    public ChatData With(params IEnumerable<ChatText> lines)
    {
        var copy = (ChatData)MemberwiseClone();
        copy.Texts = [.. lines];
        return copy;
    }

    /// <summary>Takes over what a newer card of the same player shows.</summary>
    public void Refresh(ChatData newer) =>
        (FaceId, FrameId, Level, Nickname, Corpname) = (newer.FaceId, newer.FrameId, newer.Level, newer.Nickname, newer.Corpname);
}

/// <summary>One line. The order of its fields is that of the history file.</summary>
public sealed class ChatText
{
    public uint RoleId;
    public bool isRead;

    /// <summary>When it was sent, in seconds of the server.</summary>
    public long Test;
    public string Content = "";
    public byte[] ShareData = [];

    /// <summary>A <see cref="Tables.ShareKind"/>.</summary>
    public int ShareType;

    /// <summary>By which number the server was asked to pass on a private line of the player's own; 0 once it has it.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public uint Unsent;

    public bool Repeats(ChatText other) =>
        (Test, RoleId, Content) == (other.Test, other.RoleId, other.Content) && ShareData.AsSpan().SequenceEqual(other.ShareData);
}
