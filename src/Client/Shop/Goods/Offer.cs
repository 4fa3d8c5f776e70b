using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>Something on a shelf, of whichever shop.</summary>
/// <param name="Place">The number by which it is bought.</param>
public sealed record Offer(ShopType Shop, int Place, int Item, int Count, int Currency, int Price, bool IsSold)
{
    public ItemConfig Row => ItemData.ConfigOf(Item);

    public bool IsAffordable => Price <= ((ItemID)Currency is ItemID.Gold or ItemID.LockedGold
        ? (long)Role.Instance.Gold + Role.Instance.LockedGold
        : ItemData.Held(Currency));

    public long Held => (FuncType)Row.type == FuncType.EQUIP
        ? EquipMgr.GetSingleton().AllEquip.Count(piece => piece.EquipId == Item)
        : ItemData.Held(Item);

    /// <summary>What gear or a totem gives; of anything else, its description.</summary>
    public string ItemAttr => JsonMgr.GetSingleton() switch
    {
        var tables when tables.GetEquipByID(Item) is { } gear => string.Join('\n', gear.Attribute.Select(term => GearText.Line(term) + "　(基礎屬性)")
            .Concat(gear.Innate.Select(term => GearText.Line(term) + "　(固有屬性)"))),
        var tables when tables.GetTotemByID(Item) is { } totem => GearText.Lines(totem.Attribute),
        _ => Row.propertydes,
    };

    public static IEnumerable<Offer> Of(ShopType shop) => (ShopMgr.Instance.goodsList.GetValueOrDefault(shop) ?? [])
        .Select(goods => new Offer(shop, goods.Locationid, goods.Id, goods.Number, goods.Currency, goods.Price, goods.Number == 0));

    public static Offer Of(mallItem goods) => new(ShopType.mall, goods.Goods, goods.Item, goods.Num, (int)ItemID.Gold, goods.Price, goods.State == 1);
}
