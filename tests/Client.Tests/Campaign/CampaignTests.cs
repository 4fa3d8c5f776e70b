using Google.Protobuf;
using Qingshi.Client.Activities;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Campaign;

/// <summary>The campaign's screens and its server, without the fights themselves.</summary>
public sealed class CampaignTests
{
    static readonly Goods s_vip = (ItemID.VIPExp, 60), s_stamina = (ItemID.Power, 300);

    static BattleMgr Campaign => BattleMgr.Instance;

    static BattleView OpenMap(PlayWorld game)
    {
        game.Click(game.View<MainView>().folding_btn.Node["sign"]); // below the picture
        game.Wait(.1);
        game.Until(() => !game.IsOpen(UIID.BattleShade));
        return game.View<BattleView>();
    }

    static CustomsPassView OpenStage(PlayWorld game, BattleView map, int stage)
    {
        game.Click(map.Stages.Single(node => node.ID == stage).enter_btn);
        return game.View<CustomsPassView>();
    }

    static void Sweep(PlayWorld game, Engine.UI.Button button)
    {
        long copper = Holdings.Of(ItemID.Cash);
        game.Click(button);
        game.Until(() => game.View<SweepView>().sum_txt.Text.EndsWith($"共得銅錢 {Holdings.Of(ItemID.Cash) - copper:N0}"));
        game.Click(game.View<SweepView>().Quit_btn);
        UIFace.GetSingleton().Close(UIID.TeamUpgrade);
    }

    [Fact]
    public void A_chest_is_taken_once_and_no_other_reward_marks_one()
    {
        using var game = PlayWorld.InCity(level: 20);
        game.OnServer(player => Stages.WinUpTo(player, 101));
        var map = OpenMap(game);
        Assert.Equal(102, map.ChapterID);
        game.MustBeLit("common_tog_queen_btn");
        game.Click(map.queen_btn);

        long gold = Role.Instance.LockedGold;
        game.Click(map.Star_8.Clear_btn);
        Assert.Equal(gold + 30, Role.Instance.LockedGold);
        var gift = new ItemCollect { Items = { new Item { ItemID = (int)ItemID.Cash, ItemNum = 1 } } };
        game.OnServer(player => player.Send(MsgId.SCMD_BATTLE_TAKE_AWARD, gift));
        Assert.Equal([false, true, false], map.Chests.Select(chest => chest.Open_obj.Active));

        game.Restart();
        Assert.Equal([true, false, true], Enumerable.Range(1, 3).Select(Campaign.GetCopyData(101)!.CanTake));
        game.SwitchTo("司馬仲達");
        Assert.Equal((10101, 0), (Campaign.LevelID, Campaign.GetCopyData(101)!.StarCount));
        game.MustBeDark("folding_btn");
    }

    [Fact]
    public void Whoever_waits_for_the_next_stage_reads_its_level_there_and_sweeps_ten_times_with_the_first_days_gift()
    {
        using var game = PlayWorld.InCity(level: 10, s_stamina);
        game.OnServer(player => Stages.WinUpTo(player, 102));
        var map = OpenMap(game);
        game.Read("15級開啟");
        game.Click(map.queen_btn);
        Assert.False(game.Sees("級開啟"));

        var panel = OpenStage(game, map, 10206);
        game.Click(panel.operation_10_btn);
        game.Read("七日登入");
        SevendaysModule.GetSiongleton().ClaimLoginDay(0);
        game.Until(() => Role.Instance.Vip == 1);
        game.TakeReward();
        game.Click(panel.operation_10_btn);
        game.Until(() => panel.nowTime_txt.Text == "0");
    }

    [Fact]
    public void An_elite_stage_is_swept_to_its_limit_once_more_for_gold_and_again_the_next_day()
    {
        using var game = PlayWorld.InCity(level: 30, s_vip, s_stamina);
        game.OnServer(player => Stages.WinUpTo(player, 201));
        var map = OpenMap(game);
        game.Click("精英");
        game.Click(map.queen_btn);
        var panel = OpenStage(game, map, 20101);
        Assert.Single(panel.Drops, icon => JsonMgr.GetSingleton().GetHeroByID(icon.itemUIid) != null);

        int stamina = Role.Instance.Power;
        Sweep(game, panel.operation_10_btn);
        Assert.Equal(("0", stamina - 36), (panel.nowTime_txt.Text, Role.Instance.Power));
        game.Click(panel.operation_btn);
        game.Read("今日挑戰次數已用完");

        game.Click(panel.buy_btn);
        game.Click(panel.confirm_btn);
        Assert.Equal("1", panel.nowTime_txt.Text);
        Sweep(game, panel.operation_btn);
        game.Click(panel.buy_btn);
        game.Read("今日購買次數已用完");

        game.Pass(TimeSpan.FromDays(1));
        game.Until(() => panel.nowTime_txt.Text == "3");
        var tower = new Msg.sweep_list { Objs = { new Msg.PVEFightResponse { Cash = 5 } } };
        game.OnServer(player => player.Send(MsgId.SCMD_BATTLE_SWEEP, tower));
        game.Read("第 1 層");
        Assert.Equal(3, Campaign.AttemptsLeft(20101));
    }

    [Fact]
    public void A_weekday_chapter_shares_its_attempts_and_opens_only_on_its_days_after_five()
    {
        using var game = PlayWorld.InCity(level: 30, s_stamina);
        game.OnServer(player => Stages.WinUpTo(player, 401));
        game.MustBeLit("Activitybattle_401");
        UIFace.GetSingleton().Open(UIID.ActivityBattle);
        game.Click("銅山舊礦");
        foreach (string difficulty in new[] { "初陣", "勁旅" })
        {
            game.Click(difficulty);
            Sweep(game, game.View<CustomsPassView>().operation_btn);
            game.Click(game.View<CustomsPassView>().close_btn);
        }
        Assert.Equal("0", game.View<AelecttheDifficultyView>().Time_txt.Text);
        game.MustBeDark("Activitybattle_401");
        game.Click(game.View<AelecttheDifficultyView>().close_btn);

        game.Pass(TimeSpan.FromHours(24 + 17)); // Monday, two in the morning
        game.Wait(1.1);
        game.Click("銅山舊礦");
        game.Read("五點之後再來");
        game.Click(game.View<ActivityBattleView>().Copies.Last().zhezhao);
        game.Read("今天沒有開啟");
    }

    [Fact]
    public void A_result_counts_once_and_what_is_refused_changes_nothing()
    {
        using var game = PlayWorld.InCity(level: 12);
        long ticket = game.OnServer(player => player.GrantFight(TicketKind.Stage, 10101).Id);
        Refused("戰果有誤", MsgId.CCMD_BATTLE_END, 10101, 4, new Msg.PVEFightId { Id = ticket });
        Refused("已經結算", MsgId.CCMD_BATTLE_END, 10102, 3, new Msg.PVEFightId { Id = ticket });
        Client.GetSiongleton().Send(MsgId.CCMD_BATTLE_END, new Msg.PVEFightId { Id = ticket }, 10101, param2: 2);
        game.Until(() => Campaign.GetSectionStarNum(10101) == 2);
        Refused("已經結算", MsgId.CCMD_BATTLE_END, 10101, 3, new Msg.PVEFightId { Id = ticket });
        Refused("小關只打一次", MsgId.CCMD_BATTLE_BEGIN, 10101);
        Refused("請先打下前一關", MsgId.CCMD_BATTLE_BEGIN, 10103);
        Refused("還沒有開啟", MsgId.CCMD_BATTLE_BEGIN, 30101);
        Refused("20級才能進入", MsgId.CCMD_BATTLE_BEGIN, 20101);
        Refused("三星通關後", MsgId.CCMD_BATTLE_SWEEP, 10102, body: new sweepItem { Type = 1 });
        Refused("9 顆星", MsgId.CCMD_BATTLE_TAKE_AWARD, 101, 1);

        game.OnServer(player =>
        {
            Stages.WinUpTo(player, 101);
            player.Campaign().Chests.Add((101, 1));
            player.Take(ItemID.Power, player.Count(ItemID.Power));
        });
        Refused("已經領過", MsgId.CCMD_BATTLE_TAKE_AWARD, 101, 1);
        Refused("不必購買", MsgId.CCMD_BUY_BATTLETIME, 10102);
        Refused(JsonMgr.GetSingleton().Text((int)ErrorConst.體力不足), MsgId.CCMD_BATTLE_SWEEP, 10102, body: new sweepItem { Type = 1 });

        void Refused(string notice, MsgId request, int subId, int param2 = 0, IMessage? body = null)
        {
            var before = Standing();
            Client.GetSiongleton().Send(request, body ?? new Msg.PVEFightId(), subId, param2: param2, openWait: true);
            game.Read(notice);
            game.Until(() => !game.Sees(notice));
            Assert.False(CanvasView.Instance.IsWaiting);
            Assert.Equal(before, Standing());
        }

        (long, long, long, int) Standing() => game.OnServer(player =>
            (player.Count(ItemID.Power), player.Count(ItemID.Cash), player.Count(ItemID.Gold), player.Campaign().Stars.Values.Sum()));
    }

    [Theory]
    [InlineData(10101, "1-1")]
    [InlineData(11210, "12-10")]
    [InlineData(20101, "1-1")]
    [InlineData(20303, "3-2")]
    public void Stages_are_numbered_within_their_chapter(int stage, string label) =>
        Assert.Equal(label, new Section(new() { ID = stage }).Label);
}
