using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>What a player shows in the chat. He only names it: the others see the hero or the gear as it really is.</summary>
static class Shares
{
    const string Unreadable = "這則分享的內容有誤。";
    const int LongestName = 24, LongestRecordId = 64;

    public static chatText Checked(Player player, chatText wish)
    {
        try
        {
            return (ShareKind)wish.ShareType switch
            {
                ShareKind.Fight => Line(wish, Fight(player, Read<Msg.RecordInfo>(wish)), RecordId(wish.Content)),
                ShareKind.Hero => Line(wish, Hero(player, Read<PlayerShareData>(wish).ShareHeroData?.Id ?? 0)),
                ShareKind.Gear => Line(wish, player.Piece(Read<Msg.EquipMsg>(wish).Ul)),
                _ => throw new Refusal(Unreadable),
            };
        }
        catch (InvalidProtocolBufferException) { throw new Refusal(Unreadable); }
    }

    static T Read<T>(chatText wish) where T : IMessage<T>, new() => Requests.Read<T>(wish.ShareData.ToByteArray());

    static chatText Line(chatText wish, IMessage thing, string content = "") =>
        new() { ShareType = wish.ShareType, ShareData = thing.ToByteString(), Content = content };

    /// <summary>Whether there is such a record is seen by the arena, when somebody asks for it.</summary>
    static Msg.RecordInfo Fight(Player player, Msg.RecordInfo record)
    {
        Refusal.Unless(record.Name.Length is > 0 and <= LongestName && !record.Name.Any(char.IsControl), Unreadable);
        record.Name = player.World.Tables.Filtered(record.Name);
        return record;
    }

    static string RecordId(string id) => id.Length <= LongestRecordId ? id : throw new Refusal(Unreadable);

    static PlayerShareData Hero(Player player, int id)
    {
        var card = Fighters.Card(player, player.Hero(id));
        return new() { ShareHeroData = card.HeroObj[0], ShareEquipData = { card.Equips }, ShareTotemData = { card.Totems } };
    }
}
