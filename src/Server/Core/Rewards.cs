using JsonData;
using Qingshi.Protocol;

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
}
