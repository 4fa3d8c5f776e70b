using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>What a received chat message reads like on one line.</summary>
static class ChatLine
{
    const int FirstKingdomLine = 2083, Kingdoms = 3;

    /// <summary>Null for a message without text, and for shared things that can't be read.</summary>
    public static string? Of(ChatData message)
    {
        if (message.Texts.LastOrDefault() is not { } text || Content(text, message.Nickname) is not { } content) return null;
        int line = message.Camp is >= 1 and <= Kingdoms ? FirstKingdomLine + message.Camp - 1 : FirstKingdomLine;
        return JsonMgr.GetSingleton().Text(line, Expand.Foreign(message.Nickname), content);
    }

    static string? Content(ChatText text, string sender) =>
        !ChatShare.IsIn(text) ? Expand.Foreign(text.Content) : ChatShare.Read(text, sender) is { } share ? $"分享了：{share.Caption}" : null;
}
