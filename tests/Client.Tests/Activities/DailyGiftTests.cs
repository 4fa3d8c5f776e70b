using Qingshi.Client.Activities;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Activities.Festival;

namespace Qingshi.Client.Tests.Activities;

public sealed class DailyGiftTests
{
    [Fact]
    public void Signing_in_making_up_and_a_new_month_with_the_calendar_left_open()
    {
        using var game = PlayWorld.InCity(level: 5, (ItemID.Gold, 100));
        game.MustBeLit("Activity_SignIn");
        game.Visit(UIID.SignIn);
        var view = game.View<SignInView>();
        Take();
        game.MustBeDark("Activity_SignIn");
        long gold = game.Holds(ItemID.Gold);
        for (int missed = 3; missed > 0; missed--)
        {
            Assert.Equal($"{missed}", view.signInNum_txt.Text);
            game.Click(view.Replenish_btn);
            game.Read("補簽要花20金錠");
            game.Click("補簽");
            Take();
        }
        Assert.Equal(gold - 60, game.Holds(ItemID.Gold));
        game.Click(view.Replenish_btn);
        game.Read("沒有需要補簽");

        game.Pass(28 * Day);
        Assert.Equal((30, "0"), (Shown<SignInEntry>().Count(), view.taken_txt.Text));
        game.Click(view.Replenish_btn);
        Take();
        game.Restart();
        Assert.Equal((true, 1), (Role.Instance.isSignIn, Role.Instance.GetSigninTime(1)));

        void Take()
        {
            var (item, expected) = (view.item.itemUIid, game.Holds(view.item.itemUIid) + view.item.num);
            game.Click("收下");
            Assert.Equal(expected, game.Holds(item));
        }
    }

    [Fact]
    public void A_missed_day_that_is_on_offer_over_midnight_becomes_the_new_day_and_costs_nothing()
    {
        using var game = PlayWorld.InCity(level: 5, (ItemID.Gold, 100));
        game.Visit(UIID.SignIn);
        game.Read("收下");
        game.Driver.Press(Key.Escape); // takes the gift like any click, and leaves the calendar open
        game.Until(() => Role.Instance.isSignIn);
        var view = game.View<SignInView>();
        var (missed, gold) = (view.signInNum_txt.Text, game.Holds(ItemID.Gold));
        game.Click(view.Replenish_btn);
        game.Click("補簽");
        game.Pass(Day);
        game.Click("收下");
        game.Until(() => Role.Instance.isSignIn);
        Assert.Equal((missed, gold), (view.signInNum_txt.Text, game.Holds(ItemID.Gold)));
    }

    [Fact]
    public void The_kitchen_serves_once_in_its_hours()
    {
        using var game = PlayWorld.InCity(level: 5);
        UIFace.GetSingleton().Open(UIID.GetPower);
        game.Click("領取體力", afterwards: "12:00–14:00開飯");
        game.Pass(TimeSpan.FromHours(3));
        game.Read("飯菜正熱");
        game.Home();
        int stamina = Role.Instance.Power;
        game.Click(game.City().GetPower_btn);
        game.Click("領取體力", afterwards: "這一頓吃過了");
        game.Click("領取體力", afterwards: "18:00–20:00再來");
        Assert.Equal(stamina + 60, Role.Instance.Power);
    }

    [Fact]
    public void Online_gifts_come_for_the_time_in_the_game_and_the_last_that_is_due_brings_those_before_it()
    {
        using var game = PlayWorld.InCity();
        game.Click(game.City().online_btn);
        Assert.False(game.IsLit("online_btn") || game.Sees("領取"));
        game.Pass(TimeSpan.FromMinutes(3));
        game.Until(() => game.IsLit("online_btn"));
        var first = Assert.Single(Due);
        game.Collect(first.award_btn, first.rewards.Icons);
        game.MustBeDark("online_btn");
        game.Pass(TimeSpan.FromMinutes(37));
        game.Restart();
        game.Click(game.City().online_btn);
        Assert.Equal(3, Due.Count());
        game.Click(Due.First().award_btn);
        game.TakeReward();
        Assert.Equal(2, Due.Count());
        game.Click(Due.Last().award_btn);
        game.TakeReward();
        Assert.False(game.IsOpen(UIID.OnLineGift));
        Assert.False(game.City().online_btn.Node.Active || game.IsLit("online_btn"));
        game.Pass(Day);
        Assert.True(game.City().online_btn.Node.Active);
        game.MustBeDark("online_btn");
    }

    static IEnumerable<OnLineItemView> Due => Shown<OnLineItemView>().Where(gift => gift.award_btn.Node.Active);

    [Fact]
    public void The_pot_sells_at_the_prices_it_shows_until_the_day_is_used_up()
    {
        using var game = PlayWorld.InCity(level: 15, (ItemID.Gold, 500));
        game.Visit(UIID.TreasurePot);
        var view = game.View<TreasurePotView>();
        int paid = int.MaxValue;
        while (view.times_txt.Text != "0")
        {
            int price = int.Parse(view.price.price_txt.Text);
            var (gold, copper) = (game.Holds(ItemID.Gold) - price, game.Holds(ItemID.Cash) + PotOffer.Copper);
            game.Click(view.exchange_btn);
            bool isSudden = price / 2 >= paid;
            if (isSudden)
            {
                game.Read($"這次要花費 {price} 金錠");
                Assert.Equal(gold + price, game.Holds(ItemID.Gold));
                game.Click(game.View<TipView>().right_btn);
            }
            paid = price;
            game.Wait(.6);
            Assert.True(game.Holds(ItemID.Gold) == gold && game.Holds(ItemID.Cash) >= copper);
            Assert.All(CanvasView.Instance.notice_pop.Children.Where(notice => notice.Active && !isSudden),
                notice => Assert.False(HitTester.AreaOf(notice).IntersectsWith(HitTester.AreaOf(view.exchange_btn.Node))));
        }
        game.Click("聚寶", afterwards: "今日購買次數已用完");
        CanvasView.Instance.AddNotice(ErrorConst.儲備銅錢不足);
        game.Read("獲取途徑", "競技場", "今日已用完");
        UIFace.GetSingleton().Close(UIID.Goto);
        Role.Instance.SetRoleTimes(RoleTimes.BuyCopper, 99);
        Assert.Equal(JsonMgr.GetSingleton().GetVipById(1)!.moneycost[^1], PotOffer.Price);
        game.Pass(Day);
        Assert.Equal("5", view.times_txt.Text);
    }

    [Fact]
    public void Who_lacks_gold_for_the_pot_tops_up_and_comes_back_to_it()
    {
        using var game = PlayWorld.InCity(level: 15);
        game.OnServer(player => player.Take(ItemID.Gold, player.Count((int)ItemID.Gold)));
        game.Visit(UIID.TreasurePot);
        game.Click(game.View<TreasurePotView>().exchange_btn);
        Assert.True(game.IsOpen(UIID.Recharge));
        game.OnServer(player => player.Give(ItemID.LockedGold, 100));
        game.Click(game.View<NavigationView>().exit_btn);
        game.Wait(.6);
        game.Click(game.View<TreasurePotView>().exchange_btn);
        Assert.Equal(1, PotOffer.Bought);
    }

    [Theory]
    [InlineData("1.50 2 3.9 -4.2", "1 2 3 -4")]
    [InlineData("1.5 abc 3 4", "1.5 abc 3 4")]
    public void Options_lose_their_fractions_only_when_all_four_are_numbers(string written, string shown)
    {
        string[] options = written.Split(' ');
        var question = new JsonData.Question { option1 = options[0], option2 = options[1], option3 = options[2], option4 = options[3] };
        Assert.Equal(shown.Split(' '), AnswerQuestionMgr.OptionsOf(question));
    }

    [Fact]
    public void The_quiz_pays_for_a_whole_run_once_in_a_sitting()
    {
        using var game = PlayWorld.InCity(level: 15);
        game.Visit(UIID.AnswerQuestion);
        game.Click("答錯 +200", afterwards: "答錯也有銅錢 200");
        game.Click("開始答題", afterwards: "開考後再來");
        game.Click("規則", afterwards: "每日 12:00–14:00、20:00–22:00 開考，各十題。\n答對得贈金 1 與銅錢 800");
        game.Driver.Press(Key.Escape);
        game.Pass(TimeSpan.FromHours(3));
        game.MustBeLit("RecruitList_Answer");
        var (gold, copper) = (game.Holds(ItemID.Gold), game.Holds(ItemID.Cash));
        game.Click("開始答題");
        for (int number = 1; number <= 10; number++)
        {
            game.Read($"第 {number} / 10 題");
            string right = AnswerQuestionMgr.Instance.Current!.correct;
            game.Click(game.View<AnswerQuestionView>().Options.First(option => option.Letter == right == number <= 7));
        }
        game.TakeReward();
        game.Read("10題答對7題");
        Assert.True(game.View<AnswerQuestionView>().giftbag_obj.Active);
        Assert.Equal((gold + 7, copper + 6200), (game.Holds(ItemID.Gold), game.Holds(ItemID.Cash)));
        game.MustBeDark("RecruitList_Answer");
        game.Home();
        game.Visit(UIID.AnswerQuestion);
        game.Read("10題答對7題");
        game.Pass(TimeSpan.FromHours(8));
        game.Read("開始答題");

        game.Click("開始答題");
        game.Read("第 1 / 10 題");
        string answer = AnswerQuestionMgr.Instance.Current!.correct;
        game.Click(game.View<AnswerQuestionView>().Options.First(option => option.Letter == answer));
        game.Read("第 2 / 10 題");
        copper = game.Holds(ItemID.Cash);
        game.Pass(TimeSpan.FromHours(2));
        game.Read("答過的 1 題照樣計分");
        game.TakeReward();
        Assert.Equal(copper + 800, game.Holds(ItemID.Cash));
        game.Read("開始答題");
        Assert.Equal("/ 0", game.View<AnswerQuestionView>().answered_txt.Text);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void Answers_that_a_dead_line_has_lost_count_on_the_next_but_not_for_another_sitting(int hoursLater)
    {
        using var game = PlayWorld.InCity(level: 15);
        game.Visit(UIID.AnswerQuestion);
        game.Pass(TimeSpan.FromHours(3));
        game.Click("開始答題");
        for (int number = 1; number <= 10; number++)
        {
            game.Read($"第 {number} / 10 題");
            if (number == 10)
            {
                game.Pass(game.Now.Date.AddHours(14) - game.Now.DateTime - TimeSpan.FromSeconds(8));
                game.LoseNetwork();
            }
            game.Click(game.View<AnswerQuestionView>().Options.First());
        }
        game.Read("10題答對");
        game.Pass(TimeSpan.FromHours(hoursLater));
        game.AwaitNetwork();
        Assert.Equal(14 + hoursLater, game.Now.Hour);
        if (hoursLater == 0) game.TakeReward();
        else
        {
            game.Read("這份答卷來得太晚");
            game.Read("開始答題");
        }
        Assert.Equal(hoursLater == 0, game.OnServer(player => player.Role.QuestionsTm) != 0);
    }
}
