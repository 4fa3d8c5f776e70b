using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>The market street: a stall for each shop that the player may enter.</summary>
[Screen(UIID.Shop)]
public sealed class ShopCtrl : UICtrlBase<ShopView>
{
    public override void OnOpen()
    {
        mView.RefreshTimes();
        Listen(EventConst.REFRESHTIMES, mView, nameof(ShopView.RefreshTimes));
    }
}

public sealed class ShopView : ShopViewBase
{
    RowPool<ShopStall>? _stalls;

    public void RefreshTimes() => (_stalls ??= new(stall)).Show(ShopMgr.Market, (card, shop) => card.Show(shop));
}

public sealed class ShopStall : ShopStallBase
{
    public void Show(ShopType shop)
    {
        var (keeper, currency) = (GoodsCounter.Keepers[shop], ItemData.ConfigOf((int)ShopMgr.CurrencyOf(shop)));
        (keeper_img.Sprite, sign_img.Sprite) = (ResourceMgr.Instance.LoadSprite(keeper.Picture), ResourceMgr.Instance.LoadSprite(keeper.Sign));
        (currency_img.Sprite, currency_txt.Text) = (ResourceMgr.Instance.LoadSprite(currency.icon), Util.Amount(ItemData.Held(currency.ID)));
        times_txt.Text = $"今日已刷新 {ShopMgr.RefreshesOf(shop)} 次";
        Node.Get<Button>()!.Clicked = () => ShopMgr.Instance.OpenUnitShop((int)shop);
    }
}
