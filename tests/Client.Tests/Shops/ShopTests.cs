using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Payments;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Shops;

public sealed class ShopTests
{
    const MsgId Refused = MsgId.ECMD_GM_OPERATION;

    [Fact]
    public void Each_shop_sells_once_for_its_own_currency_until_its_hour_comes()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Cash, 100_000), (ItemID.Honor, 500), (ItemID.Medal, 500));
        game.Visit(UIID.Shop);
        game.Click(game.View<ShopView>().ordinaryshop_btn);
        var shop = game.View<ShopUIView>();
        foreach (var (tab, currency) in new[] { ("競技", ItemID.Honor), ("過關", ItemID.Medal), ("普通", ItemID.Cash) })
        {
            game.Click(tab);
            Assert.Equal((int)currency, Buy(game, shop.counter, shop.Goods).Currency);
        }
        game.Read("12點");

        game.Restart();
        ShopMgr.Instance.OpenUnitShop(ShopType.ordinaryshop);
        game.Read("售罄");
        game.Click(game.View<ShopUIView>().Refresh_btn);
        game.Read("換一批貨物");
        game.Pass(TimeSpan.FromHours(3));
        game.Until(() => !game.IsOpen(UIID.Tip)); // they have come for nothing
        game.Read("18點");
        game.Until(() => !game.Sees("售罄"));
    }

    [Fact]
    public void A_refresh_takes_a_token_first_then_ever_more_gold_and_a_lack_leads_to_the_recharge_and_back()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.RefreshItem, 1));
        ShopMgr.Instance.OpenUnitShop(ShopType.ordinaryshop);
        var shop = game.View<ShopUIView>();
        foreach (string price in new[] { "1 補貨牌", "20 金錠", "40 金錠" })
        {
            game.Until(() => shop.counter.Cells.Count > 0);
            int[] seen = Items();
            game.Click(shop.Refresh_btn);
            game.Read(price);
            game.Click(game.View<TipView>().right_btn);
            game.Until(() => Items().Zip(seen).All(place => place.First != place.Second));
        }
        game.OnServer(player => player.Take(ItemID.Gold, player.Count(ItemID.Gold)));
        game.Click(shop.Refresh_btn);
        game.Click(game.View<RechargeView>().privilege_btn);
        UIFace.GetSingleton().CallBack();
        Assert.Equal((0, 2, true), (Role.Instance.Gold, ShopMgr.RefreshesOf(ShopType.ordinaryshop), game.IsOpen(UIID.ShopItem)));
        game.Pass(TimeSpan.FromDays(1));
        Assert.Equal(0, ShopMgr.RefreshesOf(ShopType.ordinaryshop));

        int[] Items() => [.. shop.counter.Cells.Select(cell => cell.Offer.Item)];
    }

    [Fact]
    public void The_shops_of_the_peak_and_of_a_legion_sell_for_their_own_currencies()
    {
        using var game = PlayWorld.InCity(level: 50, (ItemID.PeakArena, 5000), (ItemID.Contribution, 5000));
        game.Visit(UIID.Corps);
        game.Type("軍團名字", "青州");
        game.Click("搜尋");
        game.Click("加入", afterwards: "軍團宣言");
        UIFace.GetSingleton().GoHome();
        game.Visit(UIID.Shop);
        game.Click(game.View<ShopView>().peakarenashop_btn);
        var shop = game.View<ShopUIView>();
        Assert.Equal((int)ItemID.PeakArena, Buy(game, shop.counter, shop.Goods).Currency);
        game.Wait(.1);
        string left = $"{Holdings.Of(ItemID.PeakArena)}";
        Assert.Equal(left, game.View<NavigationView>().ItemParent_trf.GetBelow<NavigationItemView>()!.Num_txt.Text);
        game.Click("軍團");
        Assert.Equal((int)ItemID.Contribution, Buy(game, shop.counter, shop.Goods).Currency);
        UIFace.GetSingleton().CallBack();
        game.Wait(.1);
        Assert.Equal(left, game.View<ShopView>().peakarenashop_btn.Node.Get<ShopStall>()!.currency_txt.Text.Replace(",", ""));
    }

    [Fact]
    public void A_lack_of_gold_in_a_window_opens_the_recharge_over_it_and_what_that_leads_to()
    {
        using var game = PlayWorld.InCity(level: 20);
        game.OnServer(player => player.Take(ItemID.Gold, player.Count(ItemID.Gold)));
        PurchaseEnergyCtrl.Open(Energy.Power);
        CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
        Assert.True(game.IsOpen(UIID.Recharge));
        UIFace.GetSingleton().CallBack();
        Assert.Equal((false, true), (game.IsOpen(UIID.Recharge), game.IsOpen(UIID.PurchaseEnergy)));

        CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
        game.Click(game.View<RechargeView>().privilege_btn);
        game.Click(game.View<VIPView>().right_btn);
    }

    [Fact]
    public void The_merchant_comes_after_fights_and_leaves_after_his_hour_however_often_the_player_signs_in()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 500));
        TipsMgr.OpenItemTip(new(0, 0), (int)ItemID.Gold, Alignment.M, default);
        TipsMgr.CloseTip();
        game.OnServer(player => player.Did(DeedKind.ItemSpent, (int)ItemID.Power, amount: 250));
        game.Click("去看看");
        UIFace.GetSingleton().CallBack();
        game.Click(Engine.Nodes.NodeTree.Scene.GetAll<PointerItem>().Single(place => place.Building.Id == TownPlan.Trader).Sign!);
        var shop = game.View<ShopUIView>();
        Buy(game, shop.counter, shop.Goods);
        game.Click(shop.counter.Cells.First(cell => !cell.Offer.IsSold).goods_btn);
        game.LoseLine();
        Assert.True(shop.Goods.Node.Active);
        game.Pass(TimeSpan.FromMinutes(40));
        game.Restart();
        game.Click("去看看", afterwards: "售罄");
        game.Pass(TimeSpan.FromMinutes(20));
        game.Until(() => !game.IsOpen(UIID.ShopItem));
        Assert.Null(ShopMgr.Instance.OpenUnitShop(ShopType.westernshop));
    }

    [Fact]
    public void Both_halls_of_the_mall_sell_and_leave_the_shop_below_its_own_goods()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 500), (ItemID.Honor, 500));
        Assert.Null(MallCtrl.Open(VipShop.Vip));
        game.Read("VIP 1 開啟");
        game.OnServer(player => player.Give(ItemID.VIPExp, 60));
        ShopMgr.Instance.OpenUnitShop(ShopType.competitiveshop);
        MallCtrl.Open(VipShop.Vip);
        var mall = game.View<MallView>();
        Buy(game, mall.counter, mall.Goods);
        game.TakeReward();
        game.Click(mall.refresh_btn);
        game.Read("5/6");
        Assert.False(mall.counter.Cells[0].Offer.IsSold);
        game.Click(mall.limit_tog);
        Assert.Equal(ShopType.limitshop, Buy(game, mall.counter, mall.Goods).Shop);

        UIFace.GetSingleton().CallBack();
        var shop = game.View<ShopUIView>();
        Assert.Equal(ShopType.competitiveshop, Buy(game, shop.counter, shop.Goods).Shop);
        game.Pass(TimeSpan.FromHours(2));
        Assert.False(ShopMgr.Instance.openLimit);
    }

    [Fact]
    public void A_price_stops_being_red_when_the_money_comes_and_a_box_shows_what_it_may_hold()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.VIPExp, 60));
        game.OnServer(player => player.Take(ItemID.Gold, player.Count(ItemID.Gold)));
        MallCtrl.Open(VipShop.Vip);
        var mall = game.View<MallView>();
        game.Click("珍藏");
        var cell = mall.counter.Cells.First(other => other.Offer.Contents.Length > 0);
        game.Click(cell);
        Assert.Equal(cell.Offer.Contents.Length, mall.Goods.contents_obj.GetAll<ItemUIView>().Count(icon => icon.Running));
        var red = cell.price.price_txt.Style;
        Assert.Equal(red, mall.Goods.price.price_txt.Style);

        game.OnServer(player => player.Give(ItemID.LockedGold, cell.Offer.Price));
        game.Wait(.2);
        Assert.DoesNotContain(red, new[] { cell.price.price_txt.Style, mall.Goods.price.price_txt.Style });
        game.Click(mall.Goods.confirmbuy_btn);
        game.Until(() => cell.Offer.IsSold);
        Assert.False(mall.Goods.Node.Active);
    }

    [Fact]
    public void A_script_can_offer_several_of_what_lies_in_the_mall()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 50_000), (ItemID.VIPExp, 60));
        MallCtrl.Open(VipShop.Vip);
        var counter = game.View<MallView>().counter;
        game.Until(() => counter.Cells.Count > 0);
        var offer = counter.Cells[0].Offer;
        UIFace.GetSingleton().LuaOpen(UIID.SaleItem, null, [offer.Item, offer.Price, true, offer.goodsUIId]);
        var popup = game.View<SaleItemView>();
        game.Click(popup.count.add_btn);
        long before = Held();
        game.Click(popup.confirmbuy_btn);
        game.Until(() => Held() > before);
        Assert.Equal(before + 2 * offer.Count, Held());

        long Held() => game.OnServer(player => player.Count(offer.Item));
    }

    [Fact]
    public void Both_halls_fill_again_while_they_are_on_the_screen_and_after_a_lost_line()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 5000), (ItemID.VIPExp, 60));
        MallCtrl.Open(VipShop.Vip);
        var mall = game.View<MallView>();
        Buy(game, mall.counter, mall.Goods);
        game.TakeReward();
        game.Pass(TimeSpan.FromHours(15.5));
        game.Until(() => !game.Sees("售罄"));

        game.Click(mall.limit_tog);
        Buy(game, mall.counter, mall.Goods);
        game.Pass(TimeSpan.FromHours(2));
        game.Read("大門緊閉，3點開市");
        game.Pass(TimeSpan.FromHours(1));
        game.Until(() => mall.counter.Cells.Count > 0 && !game.Sees("售罄"));

        game.StopServer();
        ShopMgr.Instance.OpenUnitShop(ShopType.competitiveshop);
        game.Read("重新連線");
        game.StartServer();
        game.Click("重新連線");
        game.Until(() => game.View<ShopUIView>().counter.Cells.Count > 0);
    }

    [Fact]
    public void What_is_not_on_the_shelf_is_refused_and_costs_nothing()
    {
        using var game = PlayWorld.InCity();
        var other = game.Join("關雲長", level: 20, (ItemID.Gold, 1_000_000), (ItemID.Cash, 1_000_000));
        const int Ordinary = (int)ShopType.ordinaryshop;
        other.Ask(MsgId.CCMD_OPEN_SHOP, MsgId.SCMD_RESP_OPEN_SHOP, subId: Ordinary);
        int sold = game.OnWorld(world => Shelves.Of(world.Find(other.Id)!, ShopType.ordinaryshop)[0].Item);
        other.Ask(MsgId.CCMD_BUY_ITEM, MsgId.SCMD_BUY_ITEM, subId: Ordinary, param1: (uint)sold, param2: 1);
        var before = Purse();
        (int, int, int)[] wishes = [(Ordinary, sold, 1), (Ordinary, 32606, 2), (Ordinary, sold, 0), (8, 70073, 1)];
        foreach (var (shop, item, place) in wishes)
            other.Ask(MsgId.CCMD_BUY_ITEM, Refused, subId: shop, param1: (uint)item, param2: place);
        foreach (var (shut, item) in new[] { (ShopType.westernshop, 70082u), (ShopType.guildshop, 60161u) })
            other.Ask(MsgId.CCMD_BUY_ITEM, MsgId.SCMD_ERROR_RESP, subId: (int)shut, param1: item, param2: 1);
        foreach (uint quantity in new uint[] { 0, 1000, 1u << 31, uint.MaxValue })
            foreach (var request in new[] { MsgId.CCMD_BUY_MALL, MsgId.CCMD_BUY_TRUMPET })
                other.Ask(request, Refused, param1: quantity, param2: 1);
        Assert.Equal(before, Purse());

        (long, long) Purse() => game.OnWorld(world => (world.Find(other.Id)!.Count(ItemID.Gold), world.Find(other.Id)!.Count(ItemID.Cash)));
    }

    [Fact]
    public void Who_asks_for_the_whole_market_gets_empty_shelves_where_he_may_not_buy()
    {
        using var game = PlayWorld.InCity();
        var other = game.Join("關雲長", level: 20);
        foreach (var shop in new[] { ShopType.ordinaryshop, ShopType.guildshop, ShopType.peakarenashop })
        {
            var answer = other.Ask(MsgId.CCMD_OPEN_SHOP, MsgId.SCMD_RESP_OPEN_SHOP, subId: (int)shop);
            Assert.Equal(shop == ShopType.ordinaryshop, ShopResponse.Parser.ParseFrom(answer.Body).Objs[0].Items.Count > 0);
        }
    }

    /// <summary>The first goods of the shelves.</summary>
    internal static Offer Buy(PlayWorld game, GoodsCounter counter, GoodsDetail detail)
    {
        game.Until(() => counter.Cells.Count > 0);
        var offer = counter.Cells[0].Offer;
        var before = Held();
        game.Click(counter.Cells[0]);
        game.Click(detail.confirmbuy_btn);
        game.Until(() => counter.Cells[0].Offer.IsSold);
        Assert.Equal((before.Item + offer.Count, before.Money - offer.Price), Held());
        return offer;

        (long Item, long Money) Held() => game.OnServer(player => (player.Count(offer.Item), player.Count(offer.Currency)));
    }
}
