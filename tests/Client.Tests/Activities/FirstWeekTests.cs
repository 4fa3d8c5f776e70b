using Qingshi.Client.Activities;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Activities.Festival;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Tests.Activities;

public sealed class FirstWeekTests
{
    static List<string> Mails(PlayWorld game) => game.OnServer(player => player.Mails().ConvertAll(mail => Util.DecodeBase64(mail.Title)));

    [Fact]
    public void Eight_days_with_the_screen_left_open()
    {
        using var game = PlayWorld.InCity(level: 40, (ItemID.Gold, 2000));
        game.GrowStrong();
        game.Click(game.City().sevenDays_btn);
        int[] prices = [30, 50, 58, 98, 148, 188, 288];
        for (int day = 0; day < 7; day++, game.Pass(Day))
        {
            game.Choose(qitiandenglu);
            var login = Shown<SevenActivityView>().Single();
            game.Collect(login.Affirm_btn, login.GoodsBar.Icons);
            game.MustBeDark("Sevendays_Hebdomad");
            if (day is not (0 or 3 or 6)) continue;

            game.OnServer(player => player.Did(DeedKind.Recharged, 1, 60));
            foreach (var race in new[] { chongjikuanghuan, tianxiadiyi, lianxuchongzhi }.Where(race => day == 0 || race != tianxiadiyi))
            {
                Assert.True(game.IsLit($"Sevendays_{race}"), $"{race} on day {day}");
                game.Choose(race);
                game.CollectRow();
            }
            game.Choose(qitianchaozhi);
            game.Read($"第{day + 1}日的好貨");
            var bargain = Shown<SevenDaysOverflowView>().Single();
            Assert.Equal($"{prices[day]}", bargain.cur.price_txt.Text);
            game.Collect(bargain.buy_btn, bargain.goods.Icons, prices[day]);
            game.Read("已購買");
            if (day == 0) game.MustBeDark("Sevendays");
        }

        game.Choose(chongjikuanghuan);
        game.Read("已過期");
        game.MustBeDark("Sevendays");
        SevendaysModule.GetSiongleton().Claim(chongjikuanghuan, 5);
        game.Read("已經結束");
        game.Choose(zhanlidiyi);
        game.Read(PlayWorld.Name);
        Assert.Contains("衝級狂歡", Mails(game));
        Assert.Contains("戰力爭鋒", Mails(game));
        Assert.DoesNotContain("連續儲值", Mails(game));

        game.Pass(Day);
        game.SwitchTo("關雲長");
        Assert.Equal((1, DayState.Claimable), (SevendaysMgr.GetSkyNum(), SevendaysMgr.StateOf(qitianchaozhi, 0)));
    }

    [Fact]
    public void The_answer_marks_the_day_that_was_claimed_and_days_away_do_not_count()
    {
        using var game = PlayWorld.InCity();
        game.Pass(5 * Day);
        game.Restart();
        game.Click(game.City().sevenDays_btn);
        Shown<SevenActivityView>().Single().Affirm_btn.Click();
        Shown<LoginDay>().First().Node.Get<Button>()!.Click();
        game.TakeReward();
        Assert.Equal([1, 2, 0, 0, 0, 0, 0], Role.Instance.Seven);
    }

    [Fact]
    public void The_parts_that_only_a_patch_places_show_and_claim_like_the_pages()
    {
        using var game = PlayWorld.InCity(level: 5, (ItemID.Gold, 100));
        var tables = JsonMgr.GetSingleton();
        var entry = Layouts.Make<UISevenDaysView>(CanvasView.CanvasRoot);
        entry.SetInfo(tables.GetAllActivity()[0], isChosen: true);
        Assert.Equal((false, true), (entry.Selected.Active, entry.Cancel.Active));

        var bargain = Layouts.Make<SevenDaysOverflowNodeView>(CanvasView.CanvasRoot);
        bargain.SetInfo(tables.Getsevendaysvity((int)qitianchaozhi)!, 0);
        Assert.Equal("開服第1天", bargain.row.tittle_txt.Text);
        bargain.row.getaward_btn.Click();
        game.TakeReward();
        Assert.Equal(DayState.Claimed, SevendaysMgr.StateOf(qitianchaozhi, 0));

        var (screen, days) = (new SevenActivityCtrl(), Layouts.Make<SevenActivityView>(CanvasView.CanvasRoot));
        days.OnCreate();
        screen.SetView(days);
        screen.OnOpen();
        days.Affirm_btn.Click();
        game.Until(() =>
        {
            days.Redraw();
            return days.Set_obj.Active;
        });
    }

    [Fact]
    public void The_limited_hero_is_free_once_a_day_ranks_and_pays_and_the_next_week_is_anothers()
    {
        using var game = PlayWorld.InCity(level: 10);
        game.Restart();
        game.MustBeLit("limithero_btn");
        game.Click(game.City().limithero_btn);
        var view = game.View<LimitHeroView>();
        int hero = view.showhero.showID;
        game.Read("免費1次");
        game.Click("招賢一次");
        game.Until(() => game.IsOpen(UIID.RecruitingAward));
        game.Until(() => LimitHeroModule.GetSiongleton().myRank.Score == 10);
        game.MustBeDark("limithero_btn");
        game.Home();

        var guest = game.Join("關雲長", level: 10, (ItemID.Gold, 7 * 2520));
        for (int i = 0; i < 7; i++) guest.Ask(MsgId.CCMD_LIMITHERO_BUY, MsgId.SCMD_LIMITHERO_BUY, subId: (int)LotteryType.HighTen);
        guest.Ask(MsgId.CCMD_LIMITHERO_BUY, MsgId.SCMD_ERROR_RESP, subId: (int)LotteryType.HighTen);
        game.Click(game.City().limithero_btn);
        game.Until(() => Shown<IntegralRankView>().FirstOrDefault()?.name_txt.Text == "關雲長");

        game.Pass(2 * Day);
        game.Until(() => !game.IsOpen(UIID.LimitHero) && Mails(game).Contains("限時名將"));
        var prize = game.OnWorld(world => world.Find(guest.Id)!.Mails().Single(mail => Util.DecodeBase64(mail.Title) == "限時名將").Items[0]);
        Assert.Equal((hero, 60), (prize.Id, prize.Number));
        game.Click(game.City().limithero_btn);
        game.Read("未上榜");
        Assert.NotEqual(hero, game.View<LimitHeroView>().showhero.showID);
    }

    [Fact]
    public void A_new_list_of_windows_closes_the_open_one_and_the_next_pass_opens_what_runs()
    {
        using var world = new GameWorld();
        var (windows, now) = (ActivityStartTimeMgr.Instance, TimeMgr.GetUtcServerTime());
        for (int signIn = 0; signIn < 2; signIn++)
        {
            List<OpenActTime> times = [new(now - 90, now), new(now, now + 900), new(now + 900, now + 1800)];
            windows.SetActivityStartTime(new(ActivityTimeType.LimitHero, times));
            Assert.False(windows.GetActivityState(ActivityTimeType.LimitHero));
            windows.Update();
            Assert.False(windows.GetActivityState(ActivityTimeType.LimitHero));
            windows.Update();
            Assert.Equal(now + 900, windows.Running(ActivityTimeType.LimitHero)!.EndTime);
        }
    }
}
