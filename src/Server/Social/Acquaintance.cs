using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>How one player appears to another.</summary>
static class Acquaintance
{
    /// <summary>Somebody else, player or rival; the request is refused when there is none.</summary>
    public static IContender Other(this Player player, uint id) =>
        id == player.Id ? throw new Refusal("這是你自己。") : player.World.Contender(id) ?? throw new Refusal(ErrorConst.找不到玩家);

    public static friends AsContact(this IContender who) => new()
    {
        UserId = who.Id, Nickname = who.Name, FaceId = (uint)who.HeadId, FrameId = (uint)who.FrameId, Level = (uint)who.Level,
        Camp = (uint)who.Camp, VipLevel = (uint)who.VipLevel, IsOnLine = who.IsOnline, GroupName = who.Card().GidName,
    };

    public static chatItem Saying(this IContender who, chatText text)
    {
        var card = who.AsContact();
        return new()
        {
            UserId = card.UserId, Nickname = card.Nickname, FaceId = card.FaceId, FrameId = card.FrameId, Level = card.Level,
            Camp = card.Camp, GroupName = card.GroupName, Texts = { text },
        };
    }

    public static bool Blocks(this Player player, uint other) => player.Part<Contacts.Book>().Blocked.Contains(other);
}
