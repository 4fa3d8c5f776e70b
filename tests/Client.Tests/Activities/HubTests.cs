using Qingshi.Client.Activities;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Payments;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Activities.Festival;
using static Qingshi.Tables.ActivityType;

namespace Qingshi.Client.Tests.Activities;

public sealed class HubTests
{
    const int SmallestOffer = 1, EightTicket = 71021, EasiestRank = 250;

    [Fact]
    public void Every_list_pays_what_it_shows_and_its_dot_goes_out()
    {
        using var game = PlayWorld.InCity(level: 9, (ItemID.Gold, 2000));
        game.MustBeDark("OpenActivity_Act");
        game.OnServer(player =>
        {
            player.Did(DeedKind.Recharged, SmallestOffer, 60);
            player.Give(ItemID.VIPExp, 60);
            player.Take(ItemID.Gold, 100);
            player.Did(DeedKind.Recruited, amount: 3);
            player.Role.MaxArenaRank = 240;
            player.SendRecord();
        });
        game.GrowStrong();
        var city = game.City();
        foreach (var type in Enum.GetValues<ActivityType>().Except([ChengZhangJiJin, CangBaoGe]))
        {
            string dot = $"OpenActivity_{ActivityModule.GetOwnerName(type)}_{type}";
            game.MustBeLit(dot);
            game.Click(new[] { city.Fuli_btn, city.Act_btn, city.Jinzhu_btn }[ActivityModule.GetActivityOwner(type)]);
            game.Choose(type);
            while (Claimable != null) game.CollectRow(price: type == ChaoZhiGouMai ? 68 : 0);
            game.MustBeDark(dot);
            game.Home();
        }
        game.Restart();
        game.MustBeDark("OpenActivity_Act");
        game.SwitchTo("關雲長", level: 9);
        game.MustBeLit("OpenActivity_Fuli_DengJiJiangLi");
        Assert.Equal(0, ActivityModule.GetSiongleton().TotalNum);
    }

    [Fact]
    public void A_top_up_begun_from_its_row_comes_back_to_a_row_that_pays()
    {
        using var game = PlayWorld.InCity(options => options with { TestPayments = true }, level: 9);
        game.Click(game.City().Act_btn);
        game.Choose(KaiFuLeiChong);
        game.Click("前往");
        game.Click(game.View<RechargeView>().monthcard.buy_btn);
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => game.IsLit("OpenActivity_Act_KaiFuLeiChong") && game.IsLit("Sevendays_lianxuchongzhi"));
        UIFace.GetSingleton().CallBack();
        game.Until(() => Claimable != null);
    }

    [Fact]
    public void A_rank_won_in_the_arena_lights_its_reward()
    {
        using var game = PlayWorld.InCity(level: 90);
        game.Visit(UIID.Arena);
        while (Role.Instance.BestArenaRank is 0 or > EasiestRank)
        {
            game.MustBeDark("OpenActivity_Fuli_JingJiChangPaiMing");
            game.WinInArena();
        }
        game.MustBeLit("OpenActivity_Fuli_JingJiChangPaiMing");
    }

    [Fact]
    public void A_daily_activity_begins_anew_under_the_players_eyes_a_weekly_one_after_seven_days()
    {
        using var game = PlayWorld.InCity(level: 9);
        game.OnServer(player => player.Did(DeedKind.Recharged, SmallestOffer, 60));
        game.Click(game.City().Act_btn);
        game.Choose(MeiRiChongZhi);
        game.Read("活動時間:2030.05.04-05.04");
        game.CollectRow();
        game.Pass(Day);
        game.Read("活動時間:2030.05.05-05.05");
        game.Read("0/6");
        Assert.False(game.Sees("已領取"));
        game.MustBeLit("OpenActivity_Act_ChongZhiFuDai");
        game.Pass(6 * Day);
        game.MustBeDark("OpenActivity_Act_ChongZhiFuDai");
        game.Choose(KaiFuLeiChong);
        game.Read("活動時間:永久");
        Assert.NotNull(Claimable);
    }

    [Fact]
    public void The_fund_needs_its_VIP_level_is_bought_once_and_pays_by_level()
    {
        using var game = PlayWorld.InCity(level: 12, (ItemID.Gold, 2000));
        Assert.Equal(JsonMgr.GetSingleton().Number(ActivityRules.FundReturn), JsonMgr.GetSingleton().GetActivityGoals()
            .Where(goal => ActivityRules.IsPersonalFund(goal.subject)).Sum(goal => goal.reward[0].num));
        game.Click(game.City().Fuli_btn);
        game.Choose(ChengZhangJiJin);
        Assert.Null(Claimable);
        game.Click("購買基金", afterwards: "VIP 2 才能購買");
        game.OnServer(player => player.Give(ItemID.VIPExp, 300));
        long gold = game.Holds(ItemID.Gold);
        game.Click("購買基金");
        game.Click("購買", afterwards: "已購買");
        Assert.Equal(gold - 980, game.Holds(ItemID.Gold));
        game.CollectRow();
        game.Click("全服獎勵");
        game.Read("7/20");
        game.CollectRow();
        game.MustBeDark("OpenActivity_Fuli_ChengZhangJiJin");
        ActivityModule.GetSiongleton().BuyFund();
        game.Read("只能購買一次");
    }

    [Fact]
    public void Both_wheels_stop_on_the_prize_that_is_given_and_refuse_without_tickets()
    {
        using var game = PlayWorld.InCity(level: 9, (ActivityRules.CompassTicket, 1), (EightTicket, 10));
        game.MustBeLit("OpenActivity_Fuli_CangBaoGe");
        game.MustBeLit("eight_btn");
        game.Click(game.City().Fuli_btn);
        game.Choose(CangBaoGe);
        game.Click("轉十次", afterwards: "司南籤不足");
        UIFace.GetSingleton().CallBack();
        Turn("轉一次", () => ActivityModule.GetSiongleton().cItemList);
        game.Home();
        game.Click(game.City().eight_btn);
        Turn("轉十次", () => ItemMgr.Instance.compassList);
        game.Read("獲取八門籤");
        game.Click("轉十次", afterwards: "八門籤不足");
        UIFace.GetSingleton().CallBack();
        game.MustBeDark("OpenActivity_Fuli_CangBaoGe");
        game.MustBeDark("eight_btn");

        var stopped = false;
        List<Item> prize = [new() { ItemID = 70011, ItemNum = 1 }];
        var last = Shown<PrizeWheel>().Single();
        last.Spin(prize, () => stopped = true);
        game.Until(() => stopped && game.IsOpen(UIID.JourneySuccess), patience: 8);
        game.TakeReward();

        last.Spin(prize, () => { });
        Fights.Instance.Start(SampleFights.Stage());
        game.Until(() => !last.IsTurning, patience: 8);
        game.Wait(.2);
        Assert.False(game.IsOpen(UIID.JourneySuccess));
        SceneMgr.Instance.ReturnToCity();
        game.TakeReward();

        void Turn(string button, Func<List<Item>> won)
        {
            var wheel = Shown<PrizeWheel>().Single();
            var before = Shown<ActivityCompassNodeView>().ToDictionary(slot => slot.item.itemUIid, slot => game.Holds(slot.item.itemUIid));
            game.Click(button);
            Assert.True(wheel.IsTurning);
            game.TakeReward();
            Assert.Equal(won()[0].ItemID, wheel.LitItem);
            Assert.All(won(), prize => Assert.Equal(before[prize.ItemID] + prize.ItemNum, game.Holds(prize.ItemID)));
        }
    }

    [Fact]
    public void What_is_not_earned_or_was_taken_is_refused()
    {
        using var game = PlayWorld.InCity();
        var guest = game.Join("關雲長", level: 15);
        guest.Ask(MsgId.CCMD_ACTIVITY_GETAWARD, MsgId.SCMD_ACTIVITY_AWARD_OVER, subId: 4101);
        (int Goal, string Words)[] goals =
            [(4101, "領過"), (4104, "達成"), (5101, "達成"), (3101, "達成"), (1101, "達成"), (2101, "先購買"), (13100, "沒有"), (7, "沒有")];
        foreach (var (goal, words) in goals) guest.IsRefused(words, MsgId.CCMD_ACTIVITY_GETAWARD, goal);
        guest.IsRefused("沒有", MsgId.CCMD_COMPASS_LOTTERY, 3);
        guest.IsRefused("天數", MsgId.CCMD_ROLE_SEVENDAYS, 1);
        guest.IsRefused("沒有", MsgId.CCMD_ROLE_SEVENDAYS, -1);
        guest.IsRefused("達成", MsgId.CCMD_SEVENDAYS_AWARD, 0, (uint)SevenActivityType.chongjikuanghuan, 1);
        guest.IsRefused("今天沒有", MsgId.CCMD_SEVENDAYS_AWARD, 0, (uint)SevenActivityType.qitianchaozhi, 1);
        guest.IsRefused("沒有", MsgId.CCMD_SEVENDAYS_AWARD, 0, (uint)SevenActivityType.zhanlidiyi, 2);
        guest.IsRefused("不能領取", MsgId.CCMD_ONLINEGIFT_GETAWARD, param2: 1);
        guest.IsRefused("先完成", MsgId.CCMD_ROLE_SINGNIN, 1);
        guest.IsRefused("太晚", MsgId.CCMD_QUESTION_AWARD, 10);
        game.Pass(TimeSpan.FromHours(3));
        foreach (int right in (int[])[11, -1]) guest.IsRefused("不能算數", MsgId.CCMD_QUESTION_AWARD, right);
        guest.Ask(MsgId.CCMD_QUESTION_AWARD, MsgId.SCMD_BATTLE_TAKE_AWARD, subId: 0);
        guest.IsRefused("交過卷", MsgId.CCMD_QUESTION_AWARD, 10);
    }

    [Fact]
    public void A_new_level_lights_its_reward()
    {
        using var game = PlayWorld.InCity(level: 4);
        game.MustBeDark("OpenActivity_Fuli_DengJiJiangLi");
        game.MustBeLit("Activity_OpenActivity");
        game.OnServer(player => player.Give(ItemID.VIPExp, 60));
        var hub = ActivityModule.GetSiongleton();
        var free = hub.CActivity.Keys.Except([ChaoZhiGouMai]).SelectMany(hub.GetActivityData).Where(goal => goal.State == AwardState.Award);
        foreach (var goal in free.ToArray()) hub.Claim(goal.ID);
        game.Wait(.5);
        game.MustBeLit("OpenActivity_Jinzhu_ChaoZhiGouMai");
        game.MustBeDark("Activity_OpenActivity"); // packs that are on sale don't call him
        game.OnServer(player => player.Give(ItemID.Exp, 200));
        game.Until(() => Role.Instance.Level >= 5);
        game.MustBeLit("OpenActivity_Fuli_DengJiJiangLi");
        game.MustBeLit("Activity_OpenActivity");
    }
}
