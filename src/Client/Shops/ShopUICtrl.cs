using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>One shop with its goods. It is opened by <see cref="ShopMgr.OpenUnitShop"/>.</summary>
[Screen(UIID.ShopItem)]
public sealed class ShopUICtrl() : UICtrlBase<ShopUIView, ShopType>(ShopType.ordinaryshop), IForMembers
{
    ShopType type => Arguments;

    bool IForMembers.ShowsLegion => type == ShopType.guildshop;

    public static IUICtrl? Open(ShopType shop) => Open(UIID.ShopItem, shop);

    public override void OnOpen()
    {
        ShopMgr.Instance.isOpenShop = true;
        mView.Open(type);
        ZEventSystem.Dispatch(EventConst.UPDATENAVIGATION);
    }

    public override void Ask()
    {
        if (ShopMgr.Instance.WhyShut(type) == null) ShopModule.GetSiongleton().AskFor(type);
    }

    public override void OnClose()
    {
        ShopMgr.Instance.isOpenShop = false;
        mView.Goods.ClickGoodsClose();
        ZEventSystem.Dispatch(EventConst.REFRESHTIMES);
    }
}
