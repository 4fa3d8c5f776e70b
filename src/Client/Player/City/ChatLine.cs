using Google.Protobuf;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>What a received chat message reads like on one line.</summary>
static class ChatLine
{
    const int FirstKingdomLine = 2083, Kingdoms = 3;

    /// <summary>Null for a message without text, and for shared things that can't be read: these are logged.</summary>
    public static string? Of(ChatData message)
    {
        if (message.Texts.LastOrDefault() is not { } text) return null;
        string content;
        try { content = Content(text, message.Nickname); }
        catch (Exception failure) when (failure is InvalidProtocolBufferException or InvalidDataException)
        {
            EDebug.LogErrorFormat("chat line of {0} left out: {1}", message.UserId, failure.Message);
            return null;
        }
        int line = message.Camp is >= 1 and <= Kingdoms ? FirstKingdomLine + message.Camp - 1 : FirstKingdomLine;
        return JsonMgr.GetSingleton().Text(line, Expand.Foreign(message.Nickname), content);
    }

    static string Content(ChatText text, string sender)
    {
        var tables = JsonMgr.GetSingleton();
        switch (text.ShareType)
        {
            case 1:
                string other = Msg.RecordInfo.Parser.ParseFrom(text.ShareData).Name;
                return Shared("FFFF00", $"{Expand.Foreign(sender)} VS {Expand.Foreign(other)}");
            case 2:
                int hero = PlayerShareData.Parser.ParseFrom(text.ShareData).ShareHeroData?.Id ?? 0;
                return Shared("FFFF00", tables.GetHeroByID(hero)?.name ?? throw new InvalidDataException($"no hero {hero}"));
            case 3:
                int gear = Msg.EquipMsg.Parser.ParseFrom(text.ShareData).EquipID;
                var item = tables.GetItemConfigByID(gear) ?? throw new InvalidDataException($"no equipment {gear}");
                return Shared(ColorMgr.Colors[Math.Clamp(item.rare, 1, ColorMgr.Colors.Length) - 1], item.name);
            default: return Expand.Foreign(text.Content);
        }
    }

    static string Shared(string colour, string what) => $"分享了：{Expand.AddColorLabel($"[{what}]", colour)}";
}
