using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>He looks into every open shop once in a sitting, and never pays for new goods.</summary>
sealed class Shopping(Lord lord, Smithy smithy)
{
    /// <summary>So many levels before he can wear something, he begins to save for it.</summary>
    public const int LevelsAhead = 3;

    const int GoldKept = 200, FodderKept = 40;

    JsonMgr Tables => lord.Tables;

    /// <summary>Medals that he doesn't spend on ranks: the price of his first book or horse, once that is near.</summary>
    public static int MedalsKept(Lord lord) =>
        lord.Tables.GetGoodsArray()
            .Where(goods => goods.currency == (int)ItemID.Medal && Array.Exists(goods.item, thing => IsFirstOfItsPart(lord, thing.item)))
            .Select(goods => goods.price).DefaultIfEmpty().Min();

    public void Browse() => lord.Visit(GameFunction.Shops, () =>
    {
        Browse(ShopType.ordinaryshop);
        Browse(ShopType.competitiveshop);
        Browse(ShopType.passbarriershop);
        if (lord.Role.Gid != 0) Browse(ShopType.guildshop);
        if (lord.HasOpen(GameFunction.CrossArena)) Browse(ShopType.peakarenashop);
        if (lord.Knows.Latest(MsgId.SCMD_SHOP_NOTIFY).Head.sub_id == 1) Browse(ShopType.limitshop);
        if (lord.Knows.Latest(MsgId.SCMD_WESTSHOP_OPEN).Head != default
            && lord.Knows.SecondsSince(MsgId.SCMD_WESTSHOP_OPEN) < 60 * Tables.GetShopHours(ShopType.westernshop).minutes)
            Browse(ShopType.westernshop);
    });

    static bool IsFirstOfItsPart(Lord lord, int item) =>
        lord.Tables.GetEquipByID(item) is { EquipPrat: >= (int)EquipPart.Mount } row && row.Condation <= lord.Level + LevelsAhead
        && lord.Knows.Gear.Values.All(piece => Smithy.PartOf(lord, piece) != (EquipPart)row.EquipPrat);

    void Browse(ShopType shop)
    {
        var shelf = lord.Ask(MsgId.CCMD_OPEN_SHOP, subId: (int)shop).Body<ShopResponse>(MsgId.SCMD_RESP_OPEN_SHOP).Objs[0].Items;
        foreach (var goods in shelf.Where(goods => goods.Number > 0))
        {
            long kept = goods.Currency == (int)ItemID.Gold ? GoldKept : 0;
            if (lord.Knows.Count(goods.Currency) >= goods.Price + kept && IsWanted(goods))
                lord.Do(MsgId.CCMD_BUY_ITEM, subId: (int)shop, param1: (uint)goods.Id, param2: goods.Locationid);
        }
    }

    bool IsWanted(ShopItemMsg goods)
    {
        var contents = Tables.GetSelectBoxById(goods.Id)?.item_id.Select(thing => thing.item) ?? [goods.Id];
        bool isNeeded = smithy.Wants().Intersect(contents).Any();
        return (ItemID)goods.Currency switch
        {
            ItemID.Cash => isNeeded || Gives(goods.Id, ItemID.Power) || Gives(goods.Id, ItemID.Vigour) || IsFodder(goods.Id),
            ItemID.Gold => isNeeded || Gives(goods.Id, ItemID.Power),
            ItemID.Medal => IsFirstOfItsPart(lord, goods.Id),
            _ => isNeeded || smithy.Improves(goods.Id) || lord.Five.Any(hero => hero.Id == goods.Id && hero.Star < HighestStar)
                || Tables.GetItemConfigByID(goods.Id)!.type == (int)FuncType.EQUIPPIECE,
        };
    }

    float HighestStar => Tables.Number(HeroRules.StarLimit);

    bool Gives(int item, ItemID what) => Tables.GetDropGroup(item)?.drops is [var only] && only.item == (int)what;

    bool IsFodder(int item) => item == Nurturing.Of(Tables, EquipPart.Mount).PlainItem && lord.Knows.Count(item) < FodderKept
        && lord.Knows.Gear.Values.Any(piece => Smithy.PartOf(lord, piece) == EquipPart.Mount);
}
