using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>The market street: a stall for each shop that the player may enter.</summary>
[Screen(UIID.Shop)]
public sealed class ShopCtrl : UICtrlBase<ShopView>
{
    public override void OnInit()
    {
        foreach (var (stall, shop) in mView.Stalls) stall.Clicked = () => OpenShopItem(shop);
    }

    static void OpenShopItem(ShopType shop) => ShopMgr.Instance.OpenUnitShop(shop);
}
