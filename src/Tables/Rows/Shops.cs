using JsonData;

namespace Qingshi.Tables;

/// <summary>The mall has no number on the wire; in the sheets it has this one.</summary>
public enum ShopType { none, ordinaryshop, westernshop, competitiveshop, passbarriershop, guildshop, peakarenashop, limitshop, mall }

/// <summary>The products of the recharge screen.</summary>
public enum ChargeType
{
    specialgold = 1, manygold, apileofgold, littleboxgold, giftboxgold, bigboxgold, monthcard, yearcard, lifelongcard, gold1, gold2, gold3,
}

/// <summary>When a shop fills its shelves, and how long it stays.</summary>
public sealed class ShopHours
{
    public int ID;
    /// <summary>The hours of the day at which new goods come.</summary>
    public int[] restock = [];
    /// <summary>How long it is open from then on, or from its keeper's arrival; 0 is always.</summary>
    public int minutes;
    public int level;
    /// <summary>Of a keeper who travels: the chance in a thousand that one stamina spent brings him, and how often a day at most.</summary>
    public int chance, visits;
}

/// <summary>One slot of a shop, between two levels of the player. One of its items is drawn.</summary>
public sealed class ShopGoods
{
    /// <summary>An item that stands for pieces of a hero of the player's own line-up.</summary>
    public const int OwnHero = 0;

    public int ID, shop;
    public RewardPoint[] item = [];
    public int currency, price, from, to = int.MaxValue;
    public string tab = "";

    public bool IsFor(int level) => from <= level && level <= to;
}

public static class ShopRules
{
    public const string NoRestockLeft = "今日的刷新次數用完了，明天再來。";

    /// <summary>The row of the gifts for a first recharge.</summary>
    public const int FirstOffer = 11000;

    const int MallVip = 2017;

    /// <summary>The VIP level from which the mall is open.</summary>
    public static int MallFromVip(this JsonMgr tables) => (int)tables.Number(MallVip);

    /// <summary>In gold, after so many refreshes today. Past the last band its price stands.</summary>
    public static int PriceAfter(this ShopRefresh row, int refreshes) =>
        row.cost[Math.Min(row.max_num.Count(end => end <= refreshes), row.cost.Length - 1)];

    public static int NextRestock(this ShopHours shop, int hour) => shop.restock.FirstOrDefault(at => at > hour, shop.restock[0]);

    public static DateTime LastRestock(this ShopHours shop, DateTime now) =>
        now.Date.AddHours(shop.restock.LastOrDefault(at => at <= now.Hour, shop.restock[^1] - 24));
}
