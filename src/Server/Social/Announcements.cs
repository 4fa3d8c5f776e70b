using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

public static class Announcements
{
    /// <summary>
    /// Scrolls the words across the screen of everybody who is there. Urgent ones come next, and also to those who have switched
    /// the notices off.
    /// </summary>
    public static void Announce(this World world, string words, bool urgent = false) => world.Announce(world.Online, words, urgent);

    public static void Announce(this World world, IEnumerable<Player> listeners, string words, bool urgent = false)
    {
        var notice = new chatText { Test = urgent ? -1 : world.Time, Content = words };
        foreach (var player in listeners) player.Send(MsgId.SCMD_ROLE_CHAT, notice, (int)ChatType.Notice);
    }
}
