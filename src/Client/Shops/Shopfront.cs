using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>All in which one shop differs from another before its goods have come.</summary>
/// <param name="Desc">What the statistics call it.</param>
/// <param name="Currency">What most of its goods are paid in.</param>
/// <param name="Keeper">His picture.</param>
/// <param name="Sign">The picture of its name.</param>
/// <param name="FirstLine">The first of the texts that he speaks.</param>
/// <param name="Lines">How many they are.</param>
public sealed record Shopfront(string Desc, ItemID Currency, int Keeper, int Sign, int FirstLine, int Lines = 10)
{
    static readonly Dictionary<ShopType, Shopfront> s_all = new()
    {
        [ShopType.ordinaryshop] = new("普通商店", ItemID.Cash, Keeper: 20102, Sign: 20107, FirstLine: 1001),
        [ShopType.westernshop] = new("西域商店", ItemID.Gold, Keeper: 20104, Sign: 20109, FirstLine: 1051),
        [ShopType.competitiveshop] = new("竞技场商店", ItemID.Honor, Keeper: 20100, Sign: 20105, FirstLine: 1021),
        [ShopType.passbarriershop] = new("过关斩将商店", ItemID.Medal, Keeper: 20103, Sign: 20108, FirstLine: 1011),
        [ShopType.guildshop] = new("军团商店", ItemID.Contribution, Keeper: 20101, Sign: 20106, FirstLine: 1031),
        [ShopType.peakarenashop] = new("巅峰商店", ItemID.PeakArena, Keeper: 20098, Sign: 20099, FirstLine: 1201),
        [ShopType.limitshop] = new("限时商店", ItemID.Gold, Keeper: 20115, Sign: 20117, FirstLine: 1401, Lines: 9),
        [ShopType.mall] = new("商城", ItemID.Gold, Keeper: 20114, Sign: 20116, FirstLine: 1301, Lines: 9),
    };

    public static Shopfront Of(ShopType shop) => s_all[shop];

    public void Show(Picture keeper, Picture sign)
    {
        keeper.Show(Keeper);
        sign.Show(Sign);
    }
}
