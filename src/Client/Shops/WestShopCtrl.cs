using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>The news that the merchant from the west is in the city.</summary>
[Screen(UIID.WestShop)]
public sealed class WestShopCtrl : UICtrlBase<WestShopView>
{
    public override void Ask()
    {
        if (ShopMgr.Instance.openWest) ShopModule.GetSiongleton().AskFor(ShopType.westernshop);
    }

    public override void OnOpen() => mView.words_txt.Text =
        $"每一趟駝背上的貨都不一樣，錯過就沒有了。\n商隊停在集市旁，{ShopMgr.Instance.closeTime:H'點'mm'分'}啟程。";
}
