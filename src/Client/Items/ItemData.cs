using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>So many of an item: an entry of the bag, a reward or a price. A piece of gear has its own number, anything else 0.</summary>
public sealed class ItemData(int itemId, int itemNum, long ul = 0)
{
    static readonly ItemConfig s_unknown = new();

    public ItemData(Item item) : this(item.ItemID, item.ItemNum, item.Ul) { }

    public int ItemId { get; set; } = itemId;
    public int ItemNum { get; set; } = itemNum;
    public long Ul { get; set; } = ul;

    /// <summary>An empty row for an id that the tables don't know.</summary>
    public ItemConfig Config => ConfigOf(ItemId);

    public FuncType Type => (FuncType)Config.type;

    public static ItemConfig ConfigOf(int item) => JsonMgr.GetSingleton().GetItemConfigByID(item) ?? s_unknown;

    public static Rarity RarityOf(ItemConfig row) => (Rarity)Math.Clamp(row.rare, 1, (int)Rarity.Red);
}
