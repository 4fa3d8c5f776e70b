using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Shops;

/// <summary>What each shop has for one player.</summary>
[Kept("shops", Version = 2)]
sealed class Shelves
{
    const string Changed = "貨架已經換過了，請重新打開商店。";

    public Dictionary<ShopType, Shelf> ByShop { get; set; } = [];

    /// <summary>Those that were paid in gold today. A token leaves the price as it is.</summary>
    public Dictionary<ShopType, int> Refreshes { get; set; } = [];

    /// <summary>The goods of a shop; new ones when its hour has come since he looked.</summary>
    public static List<Slot> Of(Player player, ShopType shop) =>
        player.Part<Shelves>().ByShop.GetValueOrDefault(shop) is { } shelf
            && shelf.FilledAt >= player.World.TimeAt(LastRestock(player.World, shop)) ? shelf.Slots : Fill(player, shop);

    /// <summary>
    /// On each place comes something else than before that the player can use already; if possible nothing twice, and nothing that lay
    /// elsewhere.
    /// </summary>
    public static List<Slot> Fill(Player player, ShopType shop)
    {
        var (world, level, shelves) = (player.World, player.Level, player.Part<Shelves>().ByShop);
        int[] heroes = [.. player.LineUp(LineUpKind.Pve).Select(seat => seat.Heroid)];
        var (before, slots) = (shelves.GetValueOrDefault(shop)?.Slots ?? [], new List<Slot>());
        foreach (var row in world.Tables.GetGoodsArray().Where(row => row.shop == (int)shop && row.IsFor(level)))
        {
            var choice = row.item.SelectMany(thing => (thing.item == ShopGoods.OwnHero ? heroes : [thing.item])
                .Where(item => world.Tables.UsableFrom(item) <= level)
                .Select(item => new Slot(item, thing.num, row.currency, row.price, row.tab)));
            var last = before.ElementAtOrDefault(slots.Count);
            var drawn = choice.MinBy(one => (one.Item == last?.Item, Lies(one, slots), Lies(one, before), world.Random.Next()));
            if (drawn != null) slots.Add(drawn);
        }
        shelves[shop] = new(world.Time, slots);
        return slots;

        static bool Lies(Slot one, List<Slot> slots) => slots.Exists(slot => slot.Item == one.Item);
    }

    public static DateTime LastRestock(World world, ShopType shop) => world.Tables.GetShopHours(shop).LastRestock(world.Now.DateTime);

    /// <summary>The goods that the player has seen. Nobody pays for anything in a shop that was filled since he looked.</summary>
    public static List<Slot> Seen(Player player, ShopType shop)
    {
        var seen = player.Part<Shelves>().ByShop.GetValueOrDefault(shop)?.Slots;
        return seen == Of(player, shop) ? seen : throw new Refusal(Changed);
    }

    /// <summary>Sells what lies on a place, counted from 1.</summary>
    /// <param name="item">What the player believes to lie there.</param>
    public static void Sell(Player player, ShopType shop, int place, long quantity, int? item = null)
    {
        var slots = Seen(player, shop);
        var slot = place > 0 ? slots.ElementAtOrDefault(place - 1) : null;
        Refusal.Unless(slot != null && (item ?? slot.Item) == slot.Item, Changed);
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
