using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Shops;

/// <summary>What each shop has for one player.</summary>
[Kept("shops", Version = 2)]
sealed class Shelves
{
    public Dictionary<ShopType, Shelf> ByShop { get; set; } = [];

    /// <summary>Today's refreshes.</summary>
    public Dictionary<ShopType, int> Refreshes { get; set; } = [];

    /// <summary>The goods of a shop; new ones when its hour has come since he looked.</summary>
    public static List<Slot> Of(Player player, ShopType shop) =>
        player.Part<Shelves>().ByShop.GetValueOrDefault(shop) is { } shelf
            && shelf.FilledAt >= player.World.TimeAt(LastRestock(player.World, shop)) ? shelf.Slots : Fill(player, shop);

    public static List<Slot> Fill(Player player, ShopType shop)
    {
        var (world, level) = (player.World, player.Level);
        int[] heroes = [.. player.LineUp(LineUpKind.Pve).Select(seat => seat.Heroid)];
        List<Slot> slots =
        [
            .. from row in world.Tables.GetGoodsArray()
               let choice = row.item.Length > 0 ? row.item : heroes
               where row.shop == (int)shop && level >= row.@from && level <= row.to && choice.Length > 0
               select new Slot(choice[world.Random.Next(choice.Length)], row.num, row.currency, row.price, row.tab),
        ];
        player.Part<Shelves>().ByShop[shop] = new(world.Time, slots);
        return slots;
    }

    public static DateTime LastRestock(World world, ShopType shop) => world.Tables.GetShopHours(shop).LastRestock(world.Now.DateTime);

    /// <summary>Sells what lies on a place, counted from 1. Nobody buys from a shelf that was filled since he looked.</summary>
    /// <param name="item">What the player believes to lie there.</param>
    public static void Sell(Player player, ShopType shop, int place, long quantity, int? item = null)
    {
        var (seen, slots) = (player.Part<Shelves>().ByShop.GetValueOrDefault(shop)?.Slots, Of(player, shop));
        var slot = place > 0 ? slots.ElementAtOrDefault(place - 1) : null;
        Refusal.Unless(seen == slots && slot != null && (item ?? slot.Item) == slot.Item, "貨架已經換過了，請重新打開商店。");
        Refusal.Unless(!slot!.IsSold, "這件貨已經賣完了。");
        Trade(player, slot, quantity);
        slots[place - 1] = slot with { IsSold = true };
    }

    public static void Trade(Player player, Slot slot, long quantity)
    {
        const int Most = 999;
        Refusal.Unless(quantity is >= 1 and <= Most, $"一次可以買 1 到 {Most} 份。");
        player.NeedRoom(slot.Item, slot.Count * quantity);
        player.Take(slot.Currency, slot.Price * quantity);
        player.Give(slot.Item, slot.Count * quantity);
        player.Did(DeedKind.GoodsBought, slot.Item, quantity);
    }
}

sealed record Shelf(long FilledAt, List<Slot> Slots);

sealed record Slot(int Item, int Count, int Currency, int Price, string Tab = "", bool IsSold = false);
