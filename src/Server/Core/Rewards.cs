using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

public static class Rewards
{
    /// <summary>Gives the things and lets the client show them with its ceremony.</summary>
    public static void Reward(this Player player, IEnumerable<(int Item, int Count)> things)
    {
        var shown = new ItemCollect { Items = { things.Select(thing => new Item { ItemID = thing.Item, ItemNum = thing.Count }) } };
        foreach (var item in shown.Items) player.Give(item.ItemID, item.ItemNum);
        if (shown.Items.Count > 0) player.Send(MsgId.SCMD_BATTLE_TAKE_AWARD, shown);
    }

    public static void Reward(this Player player, IEnumerable<RewardPoint> things) =>
        player.Reward(things.Select(thing => (thing.item, thing.num)));

    /// <summary>What a player has earned and not fetched in time is lost to nobody: it comes by mail.</summary>
    /// <param name="player">Also one who has been away since.</param>
    /// <param name="title">Of what he has earned it.</param>
    /// <param name="why">The sentence that says why it can't be fetched any more; it goes on after this.</param>
    /// <param name="things">Nothing is no mail.</param>
    public static void MailUnfetched(this Player player, string title, string why, IEnumerable<(int Item, int Count)> things)
    {
        var gifts = things.GroupBy(thing => thing.Item, (item, same) => (item, same.Sum(thing => (long)thing.Count))).ToArray();
        if (gifts.Length > 0) player.Mail(MailKind.Award, title, $"{why}，主公還沒領的獎勵隨信奉上。", gifts, sender: Senders.Ceremonies);
    }
}
