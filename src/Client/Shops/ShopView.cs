using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

public sealed class ShopView : ShopViewBase
{
    public (Button Stall, ShopType Shop)[] Stalls => field ??=
    [
        (ordinaryshop_btn, ShopType.ordinaryshop), (passbarrier_btn, ShopType.passbarriershop), (competitive_btn, ShopType.competitiveshop),
        (guildshop_btn, ShopType.guildshop), (peakarenashop_btn, ShopType.peakarenashop),
    ];

    public override void Redraw() => RefreshTimes();

    public void RefreshTimes()
    {
        foreach (var (stall, shop) in Stalls)
        {
            stall.Node.Active = ShopMgr.IsOffered(shop);
            stall.Node.Get<ShopStall>()!.Show(shop);
        }
    }
}

/// <summary>A keeper, what the player has of his currency, and how often he has had him restock today.</summary>
public sealed class ShopStall : ShopStallBase
{
    public void Show(ShopType shop)
    {
        var front = Shopfront.Of(shop);
        var currency = ItemData.ConfigOf((int)front.Currency);
        front.Show(keeper_img, sign_img);
        currency_img.Show(currency.icon);
        currency_txt.Text = Util.Amount(Holdings.Of(currency.ID));
        times_txt.Text = $"今日金錠刷新 {ShopMgr.RefreshesOf(shop)} 次";
    }
}
