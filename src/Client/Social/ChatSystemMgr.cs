namespace Qingshi.Client.Social;

/// <summary>What the player has chosen for the chat and the system's notices.</summary>
public sealed partial class ChatSystemMgr
{
    public static ChatSystemMgr ChatSystem { get; } = new();

    /// <summary>Ordinary scrolling notices are switched off, until the program ends.</summary>
    public bool isNoticeOn { get; set; }
}
