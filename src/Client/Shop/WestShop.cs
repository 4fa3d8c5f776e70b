using Qingshi.Art.Figures;
using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>The news that the merchant from the west is in the city.</summary>
[Screen(UIID.WestShop)]
public sealed class WestShopCtrl : UICtrlBase<WestShopView>;

public sealed class WestShopView : WestShopViewBase
{
    const int _heroid = 10201;

    public override void OnCreate()
    {
        hero_obj.Get<FigureStand>()!.Show(Cast.Find(_heroid));
        later_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.WestShop);
        go_btn.Clicked = () =>
        {
            UIFace.GetSingleton().Close(UIID.WestShop);
            ShopMgr.Instance.OpenUnitShop((int)ShopType.westernshop);
        };
    }
}
