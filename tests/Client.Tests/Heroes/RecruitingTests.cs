using Qingshi.Art.Shows;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>Draws in the tavern, with their seal, results and showcases.</summary>
public sealed class RecruitingTests
{
    const int HuaXiong = HeroRules.SecondGuest, GongsunZan = 11340, GuanYu = 11370;

    static RecruitingView Tavern(PlayWorld game)
    {
        UIFace.GetSingleton().Open(UIID.Recruiting);
        return game.View<RecruitingView>();
    }

    /// <summary>Confirms every showcase until the results offer their buttons, and tells who came and whether as pieces.</summary>
    static List<(int Hero, bool AsPieces)> Watch(PlayWorld game)
    {
        var (results, came) = (game.View<RecruitingAwardView>(), new List<(int, bool)>());
        while (true)
        {
            game.Until(() => results.buttons_obj.Active || game.IsOpen(UIID.ShowHero));
            if (results.buttons_obj.Active) return came;
            var showcase = game.View<ShowHeroView>();
            game.Until(() => showcase.sure_btn.Node.Active);
            came.Add((showcase.figure.showID, showcase.piece_obj.Active));
            game.Click(showcase.sure_btn);
        }
    }

    [Fact]
    public void The_free_draw_is_made_once_and_comes_back_after_a_day()
    {
        using var game = PlayWorld.InCity(level: 5, (ItemID.Gold, 300));
        long gold = game.OnServer(player => player.Count(ItemID.Gold));
        game.MustBeLit("RecruitList");
        var tavern = Tavern(game);
        game.Read("武將 15%　碎片 70%　道具 15%");
        game.Click("免費一次");
        tavern.highgradetalent.buyone.buy_btn.Click();
        Assert.Equal([(HuaXiong, false)], Watch(game));
        game.Click("確定");
        game.Read("再買9次必得3星武將");
        game.Read("後免費");
        Assert.Equal(gold, game.OnServer(player => player.Count(ItemID.Gold)));
        game.MustBeDark("RecruitList_Recruit");

        game.Click(tavern.probability_btn);
        game.Click("群");
        game.Read("群雄英雄收集進度");
        Assert.Equal(2, game.View<ProbabilityView>().heros.Count(card => !card.Image_obj.Active));
        game.Click(game.View<ProbabilityView>().Quit_btn);
        game.Click(tavern.probability_btn);
        game.Read("全部英雄收集進度");
        game.Click(game.View<ProbabilityView>().heros.First(card => !card.Image_obj.Active));
        Assert.True(game.View<HeroDetailView>().isOnlyShow);
        game.Read("已在帳下效力");
        game.Click(game.View<HeroDetailView>().Add_btn);
        game.Read("這一頁是名冊");

        game.Restart();
        Tavern(game);
        game.Read("後免費");
        game.Pass(TimeSpan.FromDays(1));
        game.Read("免費一次");
        game.MustBeLit("RecruitList_Recruit");
    }

    [Fact]
    public void One_more_draw_is_one_of_the_same_kind_whatever_lies_below()
    {
        using var game = PlayWorld.InCity(level: 10, (ItemID.Cash, 100_000), (ItemID.Gold, 1000));
        game.Click(game.View<MainView>().limithero_btn);
        game.Click("招賢一次");
        Watch(game);
        game.Click("確定");

        game.Click(Tavern(game).ordinarytalent.buyone.buy_btn);
        Watch(game);
        long gold = game.OnServer(player => player.Count(ItemID.Gold)), copper = game.OnServer(player => player.Count(ItemID.Cash));
        game.Click("再招一次");
        game.Wait(.2);
        Assert.Equal(gold, game.OnServer(player => player.Count(ItemID.Gold)));
        Assert.True(game.OnServer(player => player.Count(ItemID.Cash)) < copper);
    }

    [Fact]
    public void Draws_that_take_much_are_made_only_after_a_question()
    {
        using var game = PlayWorld.InCity(level: 10, (ItemID.Cash, 450_000), (ItemID.Gold, 2_600));
        game.Click(Tavern(game).ordinarytalent.buyten.buy_btn); // a tenth of it
        Watch(game);
        ulong copper = Role.Instance.Cash;
        game.Click("再招百次");
        game.Read($"「再招百次」要花費 400,000 銅錢，\n現在一共有 {copper:N0}");
        game.Click("取消");
        game.Wait(.2);
        Assert.Equal(copper, Role.Instance.Cash);
        game.Click("再招百次");
        game.Click("花費");
        game.Until(() => Role.Instance.Cash == copper - 400_000);
        Watch(game);
        game.Click("確定");

        long gold = Role.Instance.AllGold;
        game.Click(game.View<RecruitingView>().highgradetalent.buyten.buy_btn);
        game.Click("花費");
        Watch(game);
        Assert.True(Role.Instance.AllGold < gold / 3);
    }

    [Fact]
    public void Ten_draws_take_tokens_before_money_and_nothing_without_either()
    {
        using var game = PlayWorld.InCity(level: 5, (ItemID.GoldRecruitItem, 10));
        long gold = game.OnServer(player => player.Count(ItemID.Gold));
        game.Click(Tavern(game).highgradetalent.buyten.buy_btn);
        Assert.Equal(3, HeroMgr.Instance.GetHeroData(Watch(game)[^1].Hero)!.Star);
        Assert.Equal(10, game.View<RecruitingAwardView>().showItem.Count(cell => cell.Item != null));
        game.Click("再招十次");
        game.Read("金錠不足。");
        Assert.Equal((0u, gold), (Role.Instance.GoldRecruitItem, game.OnServer(player => player.Count(ItemID.Gold))));
    }

    [Fact]
    public void A_hero_is_new_only_once_and_a_short_list_still_ends_with_its_buttons()
    {
        using var game = PlayWorld.InCity(level: 5);
        int[] drawn = [GuanYu + HeroRules.AsItem, GongsunZan + HeroRules.AsItem, GuanYu + HeroRules.AsItem];
        Role.Instance.lottery = LotteryType.HighTen;
        game.OnServer(player =>
        {
            Server.Heroes.Barracks.Add(player, drawn.Select(item => (item, 1L)));
            player.Send(MsgId.SCMD_RESP_LOTTERY, Results(drawn));
        });
        Assert.Equal([(GuanYu, false), (GongsunZan, true), (GuanYu, true)], Watch(game));
        Assert.Equal([(drawn[0], 1), (GongsunZan, 10), (GuanYu, 40)],
            game.View<RecruitingAwardView>().showItem.Select(cell => (cell.Item!.ItemId, cell.Item.ItemNum)));

        RecruitModule.GetSiongleton().ShowResults(Results([]));
        Assert.Empty(Watch(game));

        static ItemCollect Results(int[] items) =>
            new() { Items = { items.Prepend(RecruitDraw.HighGift).Select(item => new Item { ItemID = item, ItemNum = 1 }) } };
    }

    [Fact]
    public void A_showcase_passes_over_unknown_heroes_and_then_goes_on_as_it_was_told()
    {
        using var game = PlayWorld.InCity();
        int afterwards = 0;
        ShowHeroCtrl.Open(5, () => afterwards++);
        game.Read("不存在該武將5");
        game.Until(() => !game.IsOpen(UIID.ShowHero));
        ShowHeroCtrl.Open(GuanYu);
        game.Click("確定");
        Assert.Equal((1, false), (afterwards, game.IsOpen(UIID.ShowHero)));

        ShowHeroCtrl.Open(GuanYu, () => afterwards++);
        game.SwitchTo("司馬仲達");
        Assert.Equal(1, afterwards);
    }

    [Fact]
    public void The_stars_of_a_card_that_is_won_come_after_it_has_turned_and_sparkle()
    {
        using var game = new GameWorld();
        ShowHeroCtrl.Open(GuanYu);
        game.Driver.Wait(.9);
        var card = game.View<ShowHeroView>().card_obj.GetBelow<HeroCard>()!;
        Assert.Empty(card.Stars);
        game.Driver.Wait(1);
        Assert.Equal([1, 1, 1], card.Stars.Select(star => star.GetAll<EffectPicture>().Count));
    }

    [Fact]
    public void The_odds_of_each_pool_add_up()
    {
        using var game = new GameWorld();
        Assert.All(Enum.GetValues<RecruitPool>(),
            pool => Assert.Equal(100, JsonMgr.GetSingleton().GetRecruitOdds(pool).Sum(row => row.chance)));
    }
}
