using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Items;

/// <summary>Goods that are only counted. It takes what no other feature holds.</summary>
sealed class Bag : Feature, IGoods
{
    public bool Holds(int itemId) => true;

    public long Count(Player player, int itemId) => player.Part<State>().Items.GetValueOrDefault(Real(itemId));

    public void Add(Player player, int itemId, long count)
    {
        var items = player.Part<State>().Items;
        itemId = Real(itemId);
        int total = (int)Math.Clamp(items.GetValueOrDefault(itemId) + count, 0, int.MaxValue);
        if (total > 0) items[itemId] = total;
        else items.Remove(itemId);
        player.Send(MsgId.SCMD_ITEM_CHANGE, subId: itemId, param2: total);
    }

    protected internal override void BeforeRecord(Player player) =>
        player.Send(MsgId.SCMD_ROLE_ITEMS, new ItemCollect
        {
            Items = { player.Part<State>().Items.Select(item => new Item { ItemID = item.Key, ItemNum = item.Value }) },
        });

    /// <summary>The coin of the peak arena has a second id among the currencies.</summary>
    static int Real(int itemId) => itemId == (int)ItemID.PeakArena ? PlayerRules.PeakArenaTicket : itemId;

    [Kept("bag")]
    sealed class State
    {
        public Dictionary<int, int> Items { get; set; } = [];
    }
}
