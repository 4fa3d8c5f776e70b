using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>The two halls of the mall.</summary>
public enum VipShop { Vip = 1, Limit }

/// <summary>The goods of the shops as the server last sent them, and the way into each shop.</summary>
public sealed class ShopMgr : Singleton<ShopMgr>
{
    const int NotOpenYet = 2126, NoLegion = 2210, MerchantAway = 2211, MallFromVip = 2017;

    public Dictionary<ShopType, ShopItemMsg[]> goodsList { get; } = [];

    /// <summary>The mall's goods; a tab is all that have one mark.</summary>
    public IReadOnlyList<mallItem> itemsList { get; set; } = [];

    /// <summary>When the merchant from the west leaves, in server time.</summary>
    public DateTime closeTime { get; private set; }

    public bool openWest => closeTime > TimeMgr.GetServerTime();
    public bool openLimit { get; set; }

    /// <summary>The shop of the goods screen.</summary>
    public ShopType shoptype { get; private set; }

    public bool isOpenShop { get; set; }

    /// <summary>What that shop is paid in.</summary>
    public ItemID itemType => CurrencyOf(shoptype);

    public static bool HasShopLevel => Role.Instance.Level >= JsonMgr.GetSingleton().GetFuncByUID((int)UIID.Shop)?.openlevel;

    public static bool ShowsMall => Role.Instance.Vip >= JsonMgr.GetSingleton().Number(MallFromVip);

    /// <summary>The shops of the market that the player may enter, in their order.</summary>
    public static IEnumerable<ShopType> Market =>
    [
        ShopType.ordinaryshop, ShopType.passbarriershop, ShopType.competitiveshop,
        .. Role.Instance.CoprsName != "" ? [ShopType.guildshop] : Array.Empty<ShopType>(),
        .. Role.Instance.OpenPeakArena ? [ShopType.peakarenashop] : Array.Empty<ShopType>(),
    ];

    public static ItemID CurrencyOf(ShopType shop) => shop switch
    {
        ShopType.competitiveshop => ItemID.Honor,
        ShopType.passbarriershop => ItemID.Medal,
        ShopType.guildshop => ItemID.Contribution,
        ShopType.peakarenashop => ItemID.PeakArena,
        _ => ItemID.Cash,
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
        shoptype = (ShopType)type;
        var screen = UIFace.GetSingleton().Open(UIID.ShopItem, type);
        if (isRefresh) ShopModule.GetSiongleton().Refresh(shoptype, itemId);
        else ShopModule.GetSiongleton().AskFor(shoptype);
        return screen;
    }

    /// <summary>The merchant's hour begins.</summary>
    public void OpenWesternTips() =>
        closeTime = TimeMgr.GetServerTime().AddMinutes(JsonMgr.GetSingleton().GetShopHours(ShopType.westernshop).minutes);

    public ShopItemMsg? GetGoodByUID(ShopType type, int id) => goodsList.GetValueOrDefault(type)?.FirstOrDefault(goods => goods.Locationid == id);

    public void ClearData()
    {
        goodsList.Clear();
        (itemsList, closeTime, openLimit) = ([], default, false);
    }

    int? WhyShut(ShopType shop) =>
        !HasShopLevel ? NotOpenYet
        : shop == ShopType.guildshop && Role.Instance.CoprsName == "" ? NoLegion
        : shop == ShopType.westernshop && !openWest ? MerchantAway
        : null;
}
