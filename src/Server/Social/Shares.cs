using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>What a player shows in the chat. He only names it: the others see the fight, hero or gear as it really is.</summary>
static class Shares
{
    const string Unreadable = "這則分享的內容有誤。";

    public static chatText Checked(Player player, chatText wish)
    {
        try
        {
            return (ShareKind)wish.ShareType switch
            {
                ShareKind.Fight => Fight(player, wish),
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

    /// <summary>One from his own logs. A fight between servers is named by the words of the line.</summary>
    static chatText Fight(Player player, chatText wish)
    {
        var named = Read<Msg.RecordInfo>(wish);
        string id = wish.Content != "" ? wish.Content : $"{named.Id}";
        var logged = player.World.Features.OfType<IFightLog>().SelectMany(log => log.FightsOf(player));
        var fight = logged.FirstOrDefault(fight => $"{fight.Id}" == id) ?? throw new Refusal("這場戰鬥已經沒有錄影可以分享了。");
        return Line(wish, fight, wish.Content);
    }

    static PlayerShareData Hero(Player player, int id)
    {
        var card = Fighters.Card(player, player.Hero(id));
        return new() { ShareHeroData = card.HeroObj[0], ShareEquipData = { card.Equips }, ShareTotemData = { card.Totems } };
    }
}
