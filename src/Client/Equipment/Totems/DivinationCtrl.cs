using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>The grove, where totems are won. What is no totem is sold when the results are picked up.</summary>
[Screen(UIID.Divination)]
public sealed class DivinationCtrl : UICtrlBase<DivinationView>
{
    const int AskTen = 42, AskTwenty = 62, Ten = 10;

    static HeroModule Module => HeroModule.GetSiongleton();

    public override void OnInit()
    {
        foreach (var tree in mView.mt) tree.get_btn.Clicked = DivineOnce;
        mView.divination20_btn.Clicked = OfferTwenty;
        mView.ivination10_btn.Clicked = () => TipCtrl.Ask(AskTen, DivineTen, null, mView.price.price_txt.Text);
        mView.sale_btn.Clicked = () => PickUp(tells: true);
        mView.take_btn.Clicked = Take;
    }

    public override void OnOpen()
    {
        Listen(EventConst.BUYTOTEM, mView, nameof(mView.OnBuyTotem));
        mView.Clear();
    }

    public override void OnClose() => PickUp(tells: false);

    void DivineOnce()
    {
        if (mView.Results >= DivinationView.Room) CanvasView.Instance.AddNotice(ErrorConst.祈福位置不足);
        else Module.OnBuyTotem(1);
    }

    void DivineTen()
    {
        mView.Clear();
        AnalyzeMgr.Instance.Record("祈福购买10个次数", ("次数", 1));
        Module.OnBuyTotem(Ten, forGold: true);
    }

    /// <summary>The way through the grove is chance, so the question names the most that it can take.</summary>
    void OfferTwenty()
    {
        var (tables, role, copper) = (JsonMgr.GetSingleton(), Role.Instance, Holdings.Of(ItemID.Cash));
        int tree = role.DiviProgress + 1;
        long most = Math.Min(copper, tables.DearestDivinations(tree, (int)role.DiviLucky, DivinationView.Room));
        if (!Shortage.LeadOn(new Price(ItemID.Cash, tables.GetTotemTreeByID(tree)!.spend)))
            TipCtrl.Ask(AskTwenty, DivineTwenty, null, Util.Amount(most));
    }

    void DivineTwenty()
    {
        PickUp(tells: mView.sellNum > 0);
        Module.OnBuyTotem(DivinationView.Room);
    }

    void PickUp(bool tells)
    {
        var (tile, sold) = (ItemData.ConfigOf(DivinationRules.BrokenTile), mView.sellNum);
        if (tells) mView.selltip.Show(sold == 0 ? "圖騰都已收好。"
            : $"圖騰都已收好；賣出{tile.name} {sold} 塊，得銅錢 {Util.Amount((long)sold * tile.price)}。");
        mView.sellNum = 0;
        mView.Clear();
        Module.OnSellTotem();
    }

    void Take()
    {
        PickUp(tells: false);
        if (HeroMgr.Instance.GetNo1() is not 0 and var hero)
            HeroDetail.Open(hero, EHEROSHOWTYPE.Divination);
    }
}
