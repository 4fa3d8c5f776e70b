using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Journey;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Items;

/// <summary>What a button does for a price.</summary>
public sealed class OfferTests
{
    const int MeritBook = 70041;

    [Fact]
    public void What_is_missing_is_sought_in_the_bag_and_then_elsewhere()
    {
        using var game = PlayWorld.InCity(level: 20, (MeritBook, 1));
        HeroDetail.Open(HeroRules.FirstHero, EHEROSHOWTYPE.Officer);
        game.Click("晉升", afterwards: "功勳不足，可以使用功勞簿。");
        Assert.Equal(MeritBook, game.View<ItemView>().Chosen!.ItemId);

        game.Click(game.View<NavigationView>().exit_btn);
        game.OnServer(player => player.Take(MeritBook, 1));
        game.Wait(.1);
        game.Click("晉升", afterwards: "功勳不足。");
        game.Read("獲取途徑", "烽火臺");
    }

    [Fact]
    public void Gold_that_steps_in_for_gift_gold_shows_in_the_price()
    {
        using var game = new GameWorld();
        var line = Engine.Layouts.Make<PriceLine>(game.Driver.Root);
        Role.Instance.SetItemNum(ItemID.Gold, 100);
        foreach (var (gifts, paidIn) in new[] { (0, ItemID.Gold), (39, ItemID.Gold), (40, ItemID.LockedGold) })
        {
            Role.Instance.SetItemNum(ItemID.LockedGold, gifts);
            line.Show(ItemID.LockedGold, 40);
            Assert.Same(ResourceMgr.Instance.LoadSprite(ItemData.ConfigOf((int)paidIn).icon), line.price_img.Sprite);
        }
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Where_a_button_took_no_gold_a_question_comes_before_it_does(int clicks)
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 100), (ItemID.WashItem, 1));
        int done = 0;
        var button = new Node("button", CanvasView.CanvasRoot).Add<Button>();
        button.Clicked = () => done++;
        button.Offer(null, new Price(ItemID.WashItem, clicks));
        for (int i = 0; i < clicks; i++) button.Click();
        button.Offer(null, new Price(ItemID.LockedGold, 40));
        button.Click();
        game.Read("這次要花費 40 金錠");
        Assert.Equal(clicks, done);
        game.Click(game.View<TipView>().right_btn);
        button.Click();
        Assert.Equal((clicks + 2, false), (done, game.IsOpen(UIID.Tip)));
    }

    [Fact]
    public void Each_time_that_the_gold_has_doubled_a_question_names_it_once()
    {
        using var game = PlayWorld.InCity(level: 60, (ItemID.Gold, 5000));
        UIFace.GetSingleton().Open(UIID.JourneyEncourage);
        var shop = game.View<JourneyEncourageView>();
        for (int bought = 0; bought < 4; bought++)
        {
            long price = JsonMgr.GetSingleton().EncouragementPrice(bought), gold = Role.Instance.AllGold - price;
            game.Click(shop.sure_btn);
            if (bought > 0)
            {
                game.Read($"這次要花費 {price} 金錠");
                game.Click(game.View<TipView>().right_btn);
            }
            game.Until(() => Role.Instance.AllGold == gold);
            game.Wait(.6);
            Assert.False(game.IsOpen(UIID.Tip));
        }
    }

    [Fact]
    public void A_deed_that_is_done_asks_for_no_price()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 5000));
        PurchaseEnergyCtrl.Open(Energy.Power);
        var shop = game.View<PurchaseEnergyView>();
        Assert.True(shop.cost.Running);
        for (int left = Energy.Power.MayBuy; left > 0; left--)
        {
            game.Click(shop.confirm_btn);
            game.Wait(.6);
        }
        Assert.False(shop.cost.Running);
        game.Click("購買", afterwards: "今日購買次數已用完");
    }
}
