using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>The two halls of the mall.</summary>
public enum VipShop { Vip = 1, Limit }

/// <summary>The goods of the shops as the server last sent them, and the way into each shop.</summary>
public sealed class ShopMgr : Singleton<ShopMgr>
{
    public Dictionary<ShopType, ShopItemMsg[]> goodsList { get; } = [];

    /// <summary>When the server has told them last.</summary>
    readonly Dictionary<ShopType, DateTime> _told = [];

    /// <summary>The mall's goods by the marks of their tabs, in the server's order.</summary>
    public OrderedDictionary<string, List<mallItem>> itemsList { get; } = [];

    /// <summary>The tab on which the mall opens; none before its goods have come.</summary>
    public string? _firstSide => itemsList.Keys.FirstOrDefault();

    /// <summary>When the merchant from the west leaves.</summary>
    public long WestLeaves { get; private set; }

    /// <summary>The same as a clock shows it.</summary>
    public DateTime closeTime => TimeMgr.Utc2DateTime(WestLeaves);

    public bool openWest => WestLeaves > TimeMgr.GetUtcServerTime();
    public bool openLimit { get; set; }

    /// <summary>The shop of the goods screen.</summary>
    public ShopType shoptype { get; private set; }

    public bool isOpenShop { get; set; }

    /// <summary>What that shop is paid in.</summary>
    public ItemID itemType { get; private set; } = ItemID.Cash;

    /// <summary>The currency that the bar shows for the open shop; none for copper and gold, which stand there anyway.</summary>
    public int BarCurrency => isOpenShop && itemType is not (ItemID.Cash or ItemID.Gold) ? (int)itemType : 0;

    public static bool HasShopLevel => Role.Instance.HasOpen(GameFunction.Shops);

    public static bool ShowsMall => Role.Instance.Vip >= JsonMgr.GetSingleton().MallFromVip();

    /// <summary>Whether a shop of the market is there for the player.</summary>
    public static bool IsOffered(ShopType shop) => shop switch
    {
        ShopType.guildshop => Role.Instance.CoprsName != "",
        ShopType.peakarenashop => Role.Instance.OpenPeakArena,
        _ => true,
    };

    public static int RefreshesOf(ShopType shop) => Role.Instance.ShopRef.ElementAtOrDefault((int)shop - 1);

    /// <summary>When a hall of the mall opens to the player; null while it is open.</summary>
    public static string? WhyShut(VipShop hall)
    {
        if (hall == VipShop.Vip) return ShowsMall ? null : $"VIP {JsonMgr.GetSingleton().MallFromVip()} 開啟";
        var hours = JsonMgr.GetSingleton().GetShopHours(ShopType.limitshop);
        return Instance.openLimit ? null
            : Role.Instance.Level < hours.level ? $"{hours.level}級開啟"
            : $"{hours.NextRestock(TimeMgr.GetServerTime().Hour)}點開市";
    }

    /// <summary>When the limited shop shuts today.</summary>
    public static DateTime LimitedShuts
    {
        get
        {
            var hours = JsonMgr.GetSingleton().GetShopHours(ShopType.limitshop);
            return hours.LastRestock(TimeMgr.GetServerTime()).AddMinutes(hours.minutes);
        }
    }

    /// <summary>Opens the goods screen, which asks for its goods.</summary>
    /// <returns>Nothing when the shop is shut, which the player is told.</returns>
    public IUICtrl? OpenUnitShop(ShopType shop)
    {
        if (WhyShut(shop) is { } notice)
        {
            CanvasView.Instance.AddNotice(notice);
            return null;
        }
        ShowCurrency(shop);
        return ShopUICtrl.Open(shop);
    }

    /// <summary>The merchant has come. What he had at his last visit is forgotten.</summary>
    /// <param name="seconds">How long he still stays; 0 for his whole hour.</param>
    public void OpenWesternTips(int seconds = 0)
    {
        if (!openWest) Clear(isLevel: false);
        if (seconds == 0) seconds = 60 * JsonMgr.GetSingleton().GetShopHours(ShopType.westernshop).minutes;
        WestLeaves = TimeMgr.GetUtcServerTime() + seconds;
    }

    public void ServerGoods(ShopType type, IEnumerable<ShopItemMsg> goods) =>
        (goodsList[type], _told[type]) = ([.. goods], TimeMgr.GetServerTime());

    /// <summary>Whether the server has told what lies in a shop since it was last filled.</summary>
    public bool Knows(ShopType shop) =>
        _told.TryGetValue(shop, out var told) && told >= JsonMgr.GetSingleton().GetShopHours(shop).LastRestock(TimeMgr.GetServerTime());

    public void MallGoods(IEnumerable<mallItem> goods)
    {
        itemsList.Clear();
        _told[ShopType.mall] = TimeMgr.GetServerTime();
        foreach (var tab in goods.GroupBy(one => one.Mark)) itemsList[tab.Key] = [.. tab];
    }

    /// <summary>What lies on a place of a shop.</summary>
    public ShopItemMsg? GetGoodByUID(ShopType type, int id) =>
        goodsList.GetValueOrDefault(type)?.FirstOrDefault(goods => goods.Locationid == id);

    /// <summary>The mall's goods of this number, on whichever tab.</summary>
    public mallItem? GetMallGood(int id) => itemsList.Values.SelectMany(tab => tab).LastOrDefault(goods => goods.Goods == id);

    /// <summary>Forgets the merchant's goods.</summary>
    /// <param name="isLevel">He leaves, too.</param>
    public void Clear(bool isLevel)
    {
        goodsList.Remove(ShopType.westernshop);
        _told.Remove(ShopType.westernshop);
        if (isLevel) WestLeaves = 0;
    }

    public void ClearData()
    {
        goodsList.Clear();
        itemsList.Clear();
        _told.Clear();
        (openLimit, shoptype, itemType) = (false, ShopType.none, ItemID.Cash);
    }

    public void ShowCurrency(ShopType shop) => (shoptype, itemType) = (shop, Shopfront.Of(shop).Currency);

    public ErrorConst? WhyShut(ShopType shop) =>
        !HasShopLevel || shop == ShopType.peakarenashop && !IsOffered(shop) ? ErrorConst.商店還沒開張
        : shop == ShopType.guildshop && !IsOffered(shop) ? ErrorConst.未加入軍團
        : shop == ShopType.westernshop && !openWest ? ErrorConst.西域商人未到
        : null;
}
