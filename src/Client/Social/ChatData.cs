namespace Qingshi.Client.Social;

/// <summary>A player's card with what he wrote: one message of a channel, or the talk with a contact, oldest first.</summary>
public sealed class ChatData
{
    public uint UserId;
    public int FaceId, FrameId, Level;
    public string Nickname = "", Corpname = "";
    public int Camp;
    public bool isOnLine;
    public List<ChatText> Texts = [];
}

/// <summary>One line.</summary>
public sealed class ChatText
{
    public uint RoleId;
    public bool isRead;

    /// <summary>When it was sent, in seconds of the server.</summary>
    public long Test;
    public string Content = "";

    /// <summary>0 plain text, 1 a fight record, 2 a hero, 3 a piece of equipment.</summary>
    public int ShareType;
    public byte[] ShareData = [];
}
