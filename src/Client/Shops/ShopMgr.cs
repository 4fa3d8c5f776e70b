using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>The two halls of the mall.</summary>
public enum VipShop { Vip = 1, Limit }

/// <summary>The goods of the shops as the server last sent them, and the way into each shop.</summary>
public sealed class ShopMgr : Singleton<ShopMgr>
{
    const int NotOpenYet = 2126, NoLegion = 2210, MerchantAway = 2211, MallFromVip = 2017;

    public Dictionary<ShopType, ShopItemMsg[]> goodsList { get; } = [];

    /// <summary>The mall's goods by the marks of their tabs, in the server's order.</summary>
    public OrderedDictionary<string, List<mallItem>> itemsList { get; } = [];

    /// <summary>The tab on which the mall opens; none before its goods have come.</summary>
    public string? _firstSide => itemsList.Keys.FirstOrDefault();

    /// <summary>When the merchant from the west leaves, in server time.</summary>
    public DateTime closeTime { get; private set; }

    public bool openWest => closeTime > TimeMgr.GetServerTime();
    public bool openLimit { get; set; }

    /// <summary>The shop of the goods screen.</summary>
    public ShopType shoptype { get; private set; }

    public bool isOpenShop { get; set; }

    /// <summary>What that shop is paid in.</summary>
    public ItemID itemType { get; private set; } = ItemID.Cash;

    public static bool HasShopLevel => Role.Instance.Level >= JsonMgr.GetSingleton().GetFuncByUID((int)UIID.Shop)?.openlevel;

    public static bool ShowsMall => Role.Instance.Vip >= JsonMgr.GetSingleton().Number(MallFromVip);

    /// <summary>Whether a shop of the market is there for the player.</summary>
    public static bool IsOffered(ShopType shop) => shop switch
    {
        ShopType.guildshop => Role.Instance.CoprsName != "",
        ShopType.peakarenashop => Role.Instance.OpenPeakArena,
        _ => true,
    };

    public static int RefreshesOf(ShopType shop) => Role.Instance.ShopRef.ElementAtOrDefault((int)shop - 1);

    /// <summary>Opens the goods screen and asks for the goods, or for new ones.</summary>
    /// <param name="itemId">What pays for the refresh; 0 is gold.</param>
    /// <returns>Nothing when the shop is shut, which the player is told.</returns>
    public IUICtrl? OpenUnitShop(int type, bool isRefresh = false, int itemId = 0)
    {
        if (WhyShut((ShopType)type) is { } notice)
        {
            CanvasView.Instance.AddNotice(notice);
            return null;
        }
        ShowCurrency((ShopType)type);
        var screen = UIFace.GetSingleton().Open(UIID.ShopItem, type);
        if (isRefresh) ShopModule.GetSiongleton().Refresh(shoptype, itemId);
        else ShopModule.GetSiongleton().AskFor(shoptype);
        return screen;
    }

    /// <summary>The merchant has come. What he had at his last visit is forgotten.</summary>
    public void OpenWesternTips(TimeSpan stay)
    {
        Clear(isLevel: false);
        closeTime = TimeMgr.GetServerTime() + stay;
    }

    public void ServerGoods(ShopType type, IEnumerable<ShopItemMsg> goods) => goodsList[type] = [.. goods];

    public void MallGoods(IEnumerable<mallItem> goods)
    {
        itemsList.Clear();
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
        if (isLevel) closeTime = default;
    }

    public void ClearData()
    {
        goodsList.Clear();
        itemsList.Clear();
        openLimit = false;
    }

    void ShowCurrency(ShopType shop) => (shoptype, itemType) = (shop, Shopfront.Of(shop).Currency);

    int? WhyShut(ShopType shop) =>
        !HasShopLevel || shop == ShopType.peakarenashop && !IsOffered(shop) ? NotOpenYet
        : shop == ShopType.guildshop && !IsOffered(shop) ? NoLegion
        : shop == ShopType.westernshop && !openWest ? MerchantAway
        : null;
}
