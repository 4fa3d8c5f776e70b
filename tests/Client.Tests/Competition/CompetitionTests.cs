using Google.Protobuf;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Client.Competition;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Competition;

public sealed class CompetitionTests
{
    static ArenaModule Arenas => ArenaModule.GetSiongleton();

    static void Challenge(PlayWorld game, ArenaNodeView card)
    {
        game.Click(card.fight_btn);
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
    }

    static void Strengthen(Server.Core.Player player)
    {
        foreach (var hero in player.Heroes().Owned) (hero.Level, hero.Star, hero.Rare) = (90, 5, 8);
    }

    [Fact]
    public void A_victory_takes_the_place_pays_for_the_best_rank_and_can_be_watched_again()
    {
        using var game = PlayWorld.InCity(level: 90);
        game.OnServer(Strengthen);
        game.Visit(UIID.Arena);
        game.Read("301");
        game.Click("防守陣容");
        game.Click("一鍵上陣");
        game.Click("保存");
        game.Until(() => !game.IsOpen(UIID.Stub));
        Assert.NotEmpty(Role.Instance.GetStubData(StubType.PVPDefend));
        long gold = game.OnServer(player => player.Count(ItemID.Gold));
        var card = game.View<ArenaView>().ground.EnemyList.Last();
        var foe = card.Enemy;
        Challenge(game, card);
        game.WatchFight();
        Assert.True(game.IsOpen(UIID.ArenaChange));
        game.LeaveFight();
        Assert.Equal((foe.rank, foe.rank), (Arenas.MyRank, Role.Instance.BestArenaRank));

        game.Read("後可再次挑戰");
        game.Click("立刻再戰");
        game.Click(game.View<TipView>().right_btn);
        game.Read("換一批");
        Assert.Equal(gold - 20 + ArenaRules.BestRankAward(301, foe.rank), game.OnServer(player => player.Count(ItemID.Gold)));

        game.Click("戰報");
        game.Read($"上升 {301 - foe.rank} 名");
        game.Click("重播");
        game.WatchFight();
        Assert.True(Fights.Instance.Logic.ReplayFight);
        var record = Fights.Instance.Logic.RecordDatas!;
        game.LeaveFight();
        Assert.Equal([UIID.Main, UIID.MainFunction, UIID.Arena, UIID.Record], UIFace.GetSingleton().BackList);

        // A record that the server sends unasked waits for the server's word at its end.
        (record.TypeId, record.BattleId) = (3, 7);
        var pushed = new Msg.caRecordData { Record = ByteString.CopyFromUtf8(RecordText.Write(record)) };
        game.OnServer(player => player.Send(MsgId.SCMD_SERVER_ARENA_RECORD, pushed));
        game.WatchFight();
        game.LeaveFight();
        Assert.Equal((foe.rank, false), (Arenas.MyRank, Arenas.Classic.IsResting));
        game.Pass(TimeSpan.FromDays(1));
        Assert.Contains(game.OnServer(player => player.Mails().ToArray()), mail => mail.Items.Any(gift => gift.Id == (int)ItemID.Honor));
    }

    [Fact]
    public void The_defender_watches_how_he_lost_his_place_and_shows_it_in_the_chat()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Cash, 100_000));
        game.Visit(UIID.Arena);
        game.Read("301");
        game.SwitchTo("袁本初", level: 90);
        game.OnServer(Strengthen);
        game.Visit(UIID.Arena);
        game.Read("302");
        for (int draws = 0; draws < 100 && Arenas.Classic.Enemies.All(enemy => enemy.rank != 301); draws++)
        {
            Arenas.Classic.Ask(ArenaRequest.ChangeOpponents);
            game.Wait(.1);
        }
        Challenge(game, game.View<ArenaView>().ground.EnemyList.Single(card => card.Enemy.rank == 301));
        game.WatchFight();
        game.LeaveFight();

        game.SwitchTo(PlayWorld.Name);
        game.Visit(UIID.Arena);
        game.Read("302");
        game.Click("戰報");
        game.Read("下降 1 名");
        game.Click(game.View<RecordView>().Node.GetAll<ArenaRecordNodeView>().Single(row => row.Running).send_btn);
        game.Click(game.View<TipView>().right_btn);
        UIFace.GetSingleton().Close(UIID.Record);
        UIFace.GetSingleton().Close(UIID.Arena);
        ChatSystemCtrl.Open(ChatType.World);
        game.Click("VS 袁本初");
        game.WatchFight();
        var (fights, sides) = (Fights.Instance, game.View<MatchUIView>());
        Assert.Equal((true, true, false), (fights.Logic.ReplayFight, fights.Logic.HasWin, fights.HasWin));
        Assert.Equal(("袁本初", PlayWorld.Name), (sides.own.name_txt.Text, sides.enemy.name_txt.Text));
        Assert.True(sides.FailExit_btn.Running);
        Assert.Equal(fights.Logic.EnemyFighters[0].Select(unit => $"{unit.HarmCount:N0}"),
            sides.Damage.own.Node.GetAll<DataAnalyzeView>().Where(row => row.Node.Active).Select(row => row.data_text.Text));
        game.LeaveFight();
        Assert.False(game.IsOpen(UIID.Arena));

        // The winner shows the same fight: to the player it is still his defeat.
        var fight = Msg.RecordInfo.Parser.ParseFrom(ChatSystemMgr.Instance.GetChat(ChatType.World).Last().Texts[0].ShareData);
        Arenas.AskReplay(new(new(fight) { Name = PlayWorld.Name, Win = true }), "袁本初");
        game.WatchFight();
        Assert.False(fights.HasWin);

        // Somebody else sees who has won, whoever of them shows it.
        game.SwitchTo("路人", level: 30);
        Arenas.AskReplay(new(fight), PlayWorld.Name);
        game.WatchFight();
        Assert.True(Fights.Instance.HasWin);
        Assert.Equal("袁本初", game.View<MatchUIView>().victory.Node.GetAll<GainLine>().Single(line => line.Running).amount_txt.Text);
    }

    [Fact]
    public void Between_servers_a_victory_takes_the_place_and_can_be_watched_again()
    {
        using var game = PlayWorld.InCity(level: 90, (ItemID.Gold, 100));
        game.OnServer(player =>
        {
            foreach (var hero in player.Heroes().Owned) (hero.Level, hero.Star, hero.Rare) = (100, 5, 10);
        });
        game.Visit(UIID.Arena);
        game.Click("跨服");
        game.Read("201");
        var card = game.View<PeakArenaView>().ground.EnemyList.Last();
        int rank = card.Enemy.rank;
        Challenge(game, card);
        game.WatchFight();
        game.LeaveFight();
        Assert.Equal(rank, Arenas.MyCrossRank);

        var ground = game.View<PeakArenaView>().ground;
        Challenge(game, ground.EnemyList.Last());
        game.Read("立刻再戰？");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => !Arenas.Cross.IsResting);
        game.Driver.Press(Key.Escape);
        game.Click(ground.fightlog_btn);
        game.Click("重播");
        game.WatchFight();
        Assert.True(Fights.Instance.Logic.ReplayFight);
        game.LeaveFight();
        Assert.True(game.IsOpen(UIID.PeakArena));
    }

    [Fact]
    public void Between_servers_the_ranking_comes_in_pages_and_a_defeat_costs_only_a_rest()
    {
        using var game = PlayWorld.InCity(level: 50);
        game.Visit(UIID.Arena);
        game.Click("跨服");
        game.Read("201");
        game.Click(game.View<PeakArenaView>().ground.rank_btn);
        game.Read("前 20 名");
        var ranking = game.View<PeakArenaRankView>();
        game.Wait(.5);
        ranking.ranking_sr.Share = new(0, 0);
        game.Wait(.1);
        game.Driver.Drag(ranking.ranking_sr.Node, new(0, 250));
        game.Read("前 40 名");
        ranking.ranking_sr.Share = new(0, 0);
        game.LoseLine();
        Assert.Equal((40, 0), (ranking.Rows.Count(), ranking.ranking_sr.Share.Y));
        for (int page = 2; page <= Arenas.MyCrossRank / 20; page++)
        {
            game.Click("更多名次");
            game.Wait(.5);
        }
        game.Read("已列出全部 201 名");
        Assert.False(ranking.more_btn.Node.Active);
        game.Click(ranking.close_btn);

        Challenge(game, game.View<PeakArenaView>().ground.EnemyList.First());
        game.WatchFight();
        game.LeaveFight();
        game.Read("後可再次挑戰");
        Assert.Equal((201, true), (Arenas.MyCrossRank, game.IsOpen(UIID.PeakArena)));
        game.Pass(TimeSpan.FromMinutes(10));
        game.Read("換一批");

        game.Click(game.View<PeakArenaView>().ground.fightlog_btn);
        game.Click("分享", afterwards: "沒有留下錄影");
        game.Wait(3);
        game.Click("重播", afterwards: "沒有留下錄影");
        Assert.False(game.IsOpen(UIID.Tip));
    }

    [Fact]
    public void Who_beats_an_opponent_after_another_reads_why_he_keeps_his_rank_and_needs_no_rest()
    {
        using var game = PlayWorld.InCity(level: 90);
        game.OnServer(Strengthen);
        game.Visit(UIID.Arena);
        game.Read("301");
        var (rival, foe) = (game.Join("袁本初", level: 90), Arenas.Classic.Enemies.Last(enemy => enemy.rank < 301));
        Msg.ArenaList Opponents(ArenaRequest request) =>
            Msg.ArenaList.Parser.ParseFrom(rival.Ask(MsgId.CCMD_ARENA, MsgId.SCMD_OPEN_ARENA_RESP, subId: (int)request).Body);
        var offered = Opponents(ArenaRequest.Open);
        for (int draws = 0; draws < 500 && offered.Objs.All(card => card.Uid != foe.roleid); draws++)
            offered = Opponents(ArenaRequest.ChangeOpponents);

        Challenge(game, game.View<ArenaView>().ground.EnemyList.Single(card => card.Enemy == foe));
        game.WaitForScene(Scene.Game);
        rival.Ask(MsgId.CCMD_ARENA, MsgId.SCMD_RESP_ARENA_STAET, subId: (int)ArenaRequest.Challenge, param2: (int)foe.roleid);
        rival.Ask(MsgId.CCMD_ARENA, MsgId.SCMD_RESP_ARENA_END, new Msg.RecordData(), (int)ArenaRequest.Report, param2: 1);
        game.WatchFight();
        Assert.True(Fights.Instance.HasWin);
        game.Read($"{foe.rolename}剛輸給別人，退到了第 302 名，你的名次不變");
        game.LeaveFight();
        game.Read("換一批");
        Assert.Equal((301, false), (Arenas.MyRank, Arenas.Classic.IsResting));
    }

    [Fact]
    public void A_fight_that_is_left_by_closing_the_game_counts_as_lost()
    {
        using var game = PlayWorld.InCity(level: 50);
        game.Visit(UIID.Arena);
        game.Read("301");
        Challenge(game, game.View<ArenaView>().ground.EnemyList.First());
        game.WaitForScene(Scene.Game);
        game.Pass(TimeSpan.FromMinutes(1));
        game.Restart();
        game.Visit(UIID.Arena);
        game.Read("後可再次挑戰");
        game.Click("戰報");
        game.Read("名次不變");
    }

    public static TheoryData<UIID, Func<bool>> AskedScreens => new()
    {
        { UIID.Arena, () => Arenas.MyRank > 0 }, { UIID.PeakArena, () => Arenas.MyCrossRank > 0 },
        { UIID.PeakArenaRank, () => RankingsMgr.Instance.crossList.Count == 20 },
        { UIID.WarRank, () => RankingsMgr.Instance.GetPlayerInfo(RankingType.RANK_WAR) != null },
    };

    [Theory]
    [MemberData(nameof(AskedScreens))]
    public void What_was_asked_for_when_the_line_broke_comes_with_the_next_one(UIID screen, Func<bool> isFilled)
    {
        using var game = PlayWorld.InCity(level: 50);
        game.StopServer();
        UIFace.GetSingleton().Open(screen);
        game.Read("重新連線");
        Assert.False(isFilled());
        game.StartServer();
        game.Click("重新連線");
        game.Until(isFilled);
        game.Until(() => !CanvasView.Instance.IsWaiting);
    }

    [Fact]
    public void Opponents_are_ranked_and_a_list_without_sense_changes_nothing()
    {
        using var game = new GameWorld();
        game.Expect("错误的 UID 12");
        game.Expect("is enmpt");
        var unarmed = Card(12);
        unarmed.Pvpdefend.Add(new Msg.StubNode { Pos = 53, Heroid = 1 });
        var list = new Msg.ArenaList { Rank = 8, Objs = { Card(7), Card(3), unarmed, Card(5), Card(9) } };
        GameWorld.Receive(MsgId.SCMD_OPEN_ARENA_RESP, list);
        GameWorld.Receive(MsgId.SCMD_OPEN_ARENA_RESP, new Msg.ArenaList { Rank = 2 });
        Assert.Equal([3, 5, 7, 9, 12, null], Enumerable.Range(0, 6).Select(place => Arenas.GetArenaEnemy(place)?.rank));
        Assert.Equal(8, Arenas.MyRank);
        Assert.True(Arenas.GetArenaEnemyStub(9) != null && Arenas.GetArenaEnemyStub(12) == null);

        var half = new Msg.caInfo { Rank = 4, Challenge = true, Top = { new Msg.crossArenaObj { Uid = 1 } } };
        GameWorld.Receive(MsgId.SCMD_OPEN_ARENA, half);
        Assert.Equal((0, null, false), (Arenas.MyCrossRank, Arenas.GetCrossArenaEnemy(0), Arenas.isCrossChallenge));

        static Msg.ArenaObj Card(uint rank) => new() { Uid = rank, Rank = rank };
    }

    [Fact]
    public void A_mine_is_garrisoned_yields_while_the_game_is_off_and_is_left_again()
    {
        const int Gem = 50101;
        using var game = PlayWorld.InCity(level: 32);
        game.Visit(UIID.Mine);
        game.Click(game.View<VeinView>().point1);
        Garrison();
        game.Click(game.View<JourneyMosterStubView>().occupy_btn);
        game.Click(game.View<VeinView>().Held[0]);
        game.Read("還在開採");

        game.Restart();
        game.MustBeDark("Challenge_Mine_Stub_11");
        game.Pass(TimeSpan.FromHours(5));
        game.Wait(.1);
        game.MustBeLit("Challenge_Mine_Stub_11");
        game.Visit(UIID.Mine);
        game.Click(game.View<VeinView>().Held[0].diamond);
        game.TakeReward();
        Assert.Equal(2, game.OnServer(player => player.Count(Gem)));

        game.Click(game.View<VeinView>().point1);
        Garrison();
        Assert.Contains("換防", VeinMgr.Instance.MineralVeinLog[0]);
        game.Click(game.View<JourneyMosterStubView>().descend_btn);
        game.Click("撤離");
        Assert.Empty(VeinMgr.Instance.mineralStub);
        game.Click(game.View<VeinView>().incident_btn);
        game.Read("我軍撤出");

        void Garrison()
        {
            game.Click(game.View<JourneyMosterStubView>().gostub_btn);
            game.Click("一鍵上陣");
            game.Click("保存");
            game.Wait(.5);
        }
    }
}
