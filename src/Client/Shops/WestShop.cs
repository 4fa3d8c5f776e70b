using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>The news that the merchant from the west is in the city.</summary>
[Screen(UIID.WestShop)]
public sealed class WestShopCtrl : UICtrlBase<WestShopView>
{
    public override void OnOpen() => mView.words_txt.Text =
        $"大宛的馬，于闐的玉，還有一只誰也沒打開過的匣子。\n商隊停在集市旁，{ShopMgr.Instance.closeTime:H'點'mm'分'}啟程。";
}

public sealed class WestShopView : WestShopViewBase
{
    const int _heroid = 10201, WaresShown = 4;

    public override void OnCreate()
    {
        HeroInit();
        var finest = JsonMgr.GetSingleton().GetGoodsArray().Where(row => row is { shop: (int)ShopType.westernshop, item: [_] })
            .OrderByDescending(row => row.price).Take(WaresShown);
        wares.Show(finest.Select(row => new ItemData(row.item[0], row.num)));
        (later_btn.Clicked, go_btn.Clicked) = (Close, Visit);
    }

    void HeroInit() => hero_bb.Node.Get<FigureStand>()!.Show(Cast.Find(_heroid));

    static void Close() => UIFace.GetSingleton().Close(UIID.WestShop);

    static void Visit()
    {
        Close();
        ShopMgr.Instance.OpenUnitShop((int)ShopType.westernshop);
    }
}
