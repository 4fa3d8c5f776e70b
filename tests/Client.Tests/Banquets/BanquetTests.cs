using Qingshi.Art;
using Qingshi.Client.Banquets;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Banquets;

public sealed class BanquetTests
{
    const string Dot = "RecruitList_Booze_zero";

    [Fact]
    public void A_hero_is_seated_recalled_seated_again_and_brings_his_gifts_hours_later()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Cash, 50_000));
        int hero = HeroMgr.Instance.UnLockHero[0].HeroId;
        game.MustBeLit(Dot);
        game.Visit(UIID.Booze);
        Assert.Equal(SceneMgr.FeastMusic, SceneMgr.Instance.SceneMusic);
        game.Read("30級開席");
        Seat(game, hero, "8小時");
        game.MustBeDark(Dot);
        game.Click(game.View<BoozeView>().zero.Clickobj);
        game.Click(game.View<TipView>().right_btn);
        Seat(game, hero, "12小時");

        game.Restart();
        game.Visit(UIID.Booze);
        game.Pass(TimeSpan.FromHours(12));
        game.Read("酒足飯飽");
        game.MustBeLit(Dot);
        int pieces = HeroMgr.Instance.GetHeroData(hero)!.Piece;
        game.Click(game.View<BoozeView>().zero.Clickobj);
        game.TakeReward();
        game.Read("請入席");
        Assert.Equal(pieces + 2, HeroMgr.Instance.GetHeroData(hero)!.Piece);
    }

    [Fact]
    public void A_refused_seating_is_taken_back_on_the_screen_and_costs_nothing()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Cash, 100_000));
        var (seats, hero) = (BoozeMgr.Instance, HeroMgr.Instance.UnLockHero[0].HeroId);
        var feast = JsonMgr.GetSingleton().GetDinnerConfigValue((int)BoozeType.Four)!;
        seats.SetBoozeData(0, hero, feast);
        game.Wait(.1);
        long copper = game.OnServer(player => player.Count(ItemID.Cash));
        foreach (var (seat, who, notice) in new[] { (1, hero, "已經在席上"), (2, hero, "還沒有開啟"), (1, 11490, "還沒有投效") })
        {
            seats.SetBoozeData(seat, who, feast);
            game.Read(notice);
            Assert.Equal(0, seats.GetBoozeData(seat).HeroId);
        }
        BanquetModule.GetSiongleton().Collect(0);
        game.Read("還沒有喝完");
        Assert.Equal((copper, hero), (game.OnServer(player => player.Count(ItemID.Cash)), seats.GetBoozeData(0).HeroId));
    }

    [Fact]
    public void A_seat_lights_its_dot_at_the_level_that_opens_it()
    {
        using var game = PlayWorld.InCity(level: 19);
        game.MustBeDark(Dot);
        Role.Instance.Level++;
        game.Wait(1);
        game.MustBeLit(Dot);
    }

    [Fact]
    public void Now_and_then_a_guest_follows_and_leaves_his_gift()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Gold, 1000));
        game.Visit(UIID.Booze);
        var (garden, hero) = (game.View<BoozeView>(), HeroMgr.Instance.UnLockHero[0].HeroId);
        while (!garden.Hero_btn.Node.Active)
        {
            Seat(game, hero, "24小時");
            game.Pass(TimeSpan.FromDays(1));
            game.Click(garden.zero.Clickobj);
            game.TakeReward();
        }
        int guest = BoozeMgr.Instance.GetBoozeData(BanquetRules.GuestSeat).HeroId;
        long pieces = game.OnServer(player => player.Count(guest));
        game.Click(garden.Hero_btn);
        game.TakeReward();
        Assert.Equal((false, pieces + 1), (garden.Hero_btn.Node.Active, game.OnServer(player => player.Count(guest))));
    }

    [Fact]
    public void Only_a_price_that_the_player_cannot_pay_is_red()
    {
        using var game = PlayWorld.InCity(level: 20, (ItemID.Cash, 30_000));
        game.Visit(UIID.Booze);
        game.Click(game.View<BoozeView>().zero.Perform);
        game.Click("邀請");
        var prices = game.View<BoozeAwardView>().togglegroup.Node.Children.Where(choice => choice.Active)
            .Select(choice => choice.Get<FeastChoice>()!.price.price_txt);
        Assert.Equal([("20,000", Palette.Ink), ("50,000", Palette.Unaffordable)], prices.Take(2).Select(text => (text.Text, text.Colour)));
    }

    static void Seat(PlayWorld game, int hero, string hours)
    {
        game.Click(game.View<BoozeView>().zero.Perform);
        game.Click("邀請");
        game.Click(hours);
        game.Click(game.View<BoozeAwardView>().Begin_btn);
        game.Until(() => BoozeMgr.Instance.GetBoozeData(0).HeroId == hero);
    }
}
