using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>Something on a shelf, of whichever shop.</summary>
/// <param name="goodsUIId">The number by which it is bought.</param>
public sealed record Offer(ShopType Shop, int goodsUIId, int Item, int Count, int Currency, int Price, bool IsSold)
{
    /// <summary>The state of the mall's goods once they are bought.</summary>
    public const int SoldState = 1;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public ItemConfig Row => ItemData.ConfigOf(Item);

    /// <summary>What gear, a totem or a gem gives when it is new.</summary>
    public GearLine[] ItemAttr => (FuncType)Row.type switch
    {
        FuncType.EQUIP => [.. GearText.Of(new EquipData(new Msg.EquipMsg { EquipID = Item }))],
        FuncType.ITEMS => [.. (Tables.GetTotemByID(Item)?.Attribute ?? []).Select(Plain)],
        FuncType.DIAMOND => [.. Tables.GetDiamondByID(Item)!.attribute.Select(Plain)],
        _ => [],
    };

    /// <summary>Of a box: the things of which one comes out.</summary>
    public ItemData[] Contents => (FuncType)Row.type switch
    {
        FuncType.BOX => [.. Tables.ChoicesOf(Row).Select(choice => new ItemData(choice.item, choice.num))],
        FuncType.PAYBOX => [.. (Tables.GetDropGroup(Item)?.drops ?? []).Select(drop => new ItemData(drop.item, drop.num))],
        _ => [],
    };

    public static IEnumerable<Offer> Of(ShopType shop) => (ShopMgr.Instance.goodsList.GetValueOrDefault(shop) ?? [])
        .Select(goods => new Offer(shop, goods.Locationid, goods.Id, goods.Number, goods.Currency, goods.Price, goods.Number == 0));

    public static Offer Of(mallItem goods) =>
        new(ShopType.mall, goods.Goods, goods.Item, goods.Num, (int)ItemID.Gold, goods.Price, goods.State == SoldState);

    static GearLine Plain(Pro term) => new(GearText.Line(term), Kind: "");
}
