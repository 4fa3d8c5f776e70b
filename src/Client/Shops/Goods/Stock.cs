using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>Whether a shop has an item: by what lies there if the server has told it, else by what may lie there.</summary>
static class Stock
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    static ShopMgr Shops => ShopMgr.Instance;

    /// <summary>Asks for the goods of an open shop, unless they are known.</summary>
    public static void Ask(ShopType shop)
    {
        if (Shops.Knows(shop)) return;
        if (shop == ShopType.mall) ShopModule.GetSiongleton().AskForMall();
        else ShopModule.GetSiongleton().AskFor(shop);
    }

    /// <returns>Empty when the player can buy it.</returns>
    public static string WhyMissing(ShopType shop, int item)
    {
        if (Shops.Knows(shop) && Offers(shop).Where(offer => offer.Item == item).ToArray() is [_, ..] offers)
            return offers.All(offer => offer.IsSold) ? "已經售罄" : "";
        var (level, usable, isPieces) = (Role.Instance.Level, Tables.UsableFrom(item), Tables.IsPieces(item));
        var places = Tables.GetGoodsArray().Where(row => row.shop == (int)shop
            && row.item.Any(thing => thing.item == item || thing.item == ShopGoods.OwnHero && isPieces)).ToArray();
        if (level < usable || !places.Any(place => place.IsFor(level)))
        {
            return places.Where(place => Math.Max(place.from, usable) > level).MinBy(place => place.from) is { } later
                ? $"{Math.Max(later.from, usable)}級起有售" : $"只售到{places.Max(place => place.to)}級";
        }
        if (isPieces && !Role.Instance.LineUp(StubType.PVE).Exists(seat => seat.Hero == item)) return "上陣後有售";
        return Shops.Knows(shop) ? NextGoods(shop) : "";
    }

    /// <summary>The merchant from the west sells what he has brought.</summary>
    static string NextGoods(ShopType shop) => shop == ShopType.westernshop ? "這趟沒有帶來"
        : $"這批沒有，{Tables.GetShopHours(shop).NextRestock(TimeMgr.GetServerTime().Hour)}點換貨";

    static IEnumerable<Offer> Offers(ShopType shop) =>
        shop == ShopType.mall ? Shops.itemsList.Values.SelectMany(tab => tab).Select(Offer.Of) : Offer.Of(shop);
}
