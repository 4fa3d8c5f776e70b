namespace Qingshi.Client.Shops;

/// <summary>The news that the merchant from the west is in the city.</summary>
[Screen(UIID.WestShop)]
public sealed class WestShopCtrl : UICtrlBase<WestShopView>
{
    public override void OnOpen() => mView.words_txt.Text =
        $"大宛的馬，于闐的玉，還有一只誰也沒打開過的匣子。\n商隊停在集市旁，{ShopMgr.Instance.closeTime:H'點'mm'分'}啟程。";
}
