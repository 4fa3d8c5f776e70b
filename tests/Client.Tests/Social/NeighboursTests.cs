using Google.Protobuf;
using Qingshi.Client.Battle;
using Qingshi.Client.Competition;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Social;

/// <summary>What others do is on the player's screen at once: he opens nothing again.</summary>
public sealed class NeighboursTests
{
    const string Friend = "關雲長";

    static void Say(Guest guest, ChatType channel, string words) =>
        guest.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = words }, (int)channel);

    [Fact]
    public void The_last_lines_stand_over_both_maps_and_friends_come_and_go()
    {
        using var game = PlayWorld.InCity(level: 30);
        var friend = game.Join(Friend, level: 30);
        var chat = game.OpenChat();
        game.Click(chat.Army_tog);
        game.Click(chat.PackUp_btn);
        Say(friend, ChatType.World, "誰在城裡");
        game.Wait(1);
        Say(friend, ChatType.State, "國戰見");
        var city = game.View<MainView>();
        Assert.EndsWith("誰在城裡", city.message_txt.Text);
        Assert.EndsWith("國戰見", city.message1_txt.Text);
        game.Wait(1);
        Say(friend, ChatType.World, string.Concat(Enumerable.Repeat("說來話長", 9)));
        Assert.Equal((true, false), (city.message_txt.Text.EndsWith("說來話長"), city.message1_obj.Active));

        game.Visit(UIID.War);
        var war = game.View<WarView>();
        foreach (string order in new[] { "攻許昌", "守成都" }) Say(friend, ChatType.State, order);
        Assert.EndsWith("攻許昌", war.message_txt.Text);
        Assert.EndsWith("守成都", war.message1_txt.Text);

        Client.GetSiongleton().Send(MsgId.CCMD_ROLE_FRIEND, subId: (int)friend.Id);
        game.Click(war.chat_btn);
        game.Read("級　線上");
        Assert.Single(game.OnWorld(world => world.Find(friend.Id)!.Mails().ToArray())); // and learns of it
        friend.Leave();
        game.Read("級　離線");
        game.Join(Friend);
        game.Read("級　線上");
    }

    [Fact]
    public void An_open_list_of_contacts_keeps_its_order_and_shows_names_as_they_are()
    {
        using var game = PlayWorld.InCity(level: 30);
        var (friend, foe) = (game.Join(Friend, level: 40), game.Join("曹孟德", level: 30));
        foreach (var guest in new[] { friend, foe })
            guest.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "在嗎" }, (int)ChatType.Chat, param2: (int)Role.Instance.RoleId);
        var chat = game.OpenChat();
        game.Click("最近");
        game.Wait(1);
        string[] Names() => [.. chat.Partners.Select(row => row.Name_txt.Text)];
        Assert.Equal([Friend, "曹孟德"], Names());

        game.OnWorld(world => world.Find(friend.Id)!.Role.Nickname = "漢壽亭侯");
        friend.Leave();
        game.Click(chat.Partners.First().Portrait);
        game.Read("漢壽亭侯");
        game.Click("加好友", afterwards: "刪好友");
        game.Click(game.View<CheckPlayerInfoView>().close_btn);
        game.Driver.Point(chat.Partners.Last().Node);
        game.Join("張翼德", level: 60)
            .Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "我來也" }, (int)ChatType.Chat, param2: (int)Role.Instance.RoleId);
        Assert.Equal(["漢壽亭侯", "曹孟德", "張翼德"], Names());
        game.Click(chat.PackUp_btn);
        game.OpenChat();
        game.Click("最近");
        Assert.Equal(["張翼德", "曹孟德", "漢壽亭侯"], Names());
    }

    [Fact]
    public void A_refused_line_comes_back_into_the_field_and_one_key_closes_the_chat()
    {
        using var game = PlayWorld.InCity(level: 30, (ChatRules.Trumpet, 1));
        var chat = game.OpenChat();
        game.Click(chat.Army_tog);
        game.Type(chat.InputField_input, "有人嗎");
        game.Click("發送", afterwards: "加入軍團之後");
        Assert.Equal(("有人嗎", true), (chat.InputField_input.Text, chat.Send_btn.Usable));
        Assert.True(chat.InputField_input.HasFocus);
        game.Driver.Press(Qingshi.Engine.UI.Key.Escape);
        game.Until(() => !game.IsOpen(UIID.Chat));

        var trumpet = TrumpetView.Instance;
        for (int line = 0; line < 5; line++) ChatModule.Say(ChatType.World, "快報");
        game.Click(trumpet.Trumpet_obj);
        game.Type(trumpet.Name_input, "招賢納士");
        game.Click(trumpet.send);
        game.Read("說得太快了");
        game.Click(trumpet.Trumpet_obj);
        Assert.Equal("招賢納士", trumpet.Name_input.Text);
    }

    [Fact]
    public void Who_is_beaten_reads_it_and_sees_his_new_rank()
    {
        using var game = PlayWorld.InCity(level: 50);
        var arenas = ArenaModule.GetSiongleton();
        game.Visit(UIID.Arena);
        game.Read("301");
        var rival = game.Join(Friend, level: 50);
        Beat(MsgId.CCMD_ARENA,
            [MsgId.SCMD_OPEN_ARENA_RESP, MsgId.SCMD_OPEN_ARENA_RESP, MsgId.SCMD_RESP_ARENA_STAET, MsgId.SCMD_RESP_ARENA_END],
            new Msg.RecordData(), list => Msg.ArenaList.Parser.ParseFrom(list).Objs.Select(card => card.Uid));
        game.Read("在競技場擊敗了你，你降到第 302 名");
        Assert.Equal((302, true), (arenas.MyRank, game.IsLit("Challenge_Arena_fightlog_btn")));
        game.Click("戰報", afterwards: "下降 1 名");
        game.MustBeDark("Challenge_Arena_fightlog_btn");
        game.Click(game.View<RecordView>().recorclose_btn);

        arenas.Cross.Ask(ArenaRequest.Open);
        game.Until(() => arenas.MyCrossRank == 201);
        Beat(MsgId.CCMD_CROSS_ARENA,
            [MsgId.SCMD_OPEN_ARENA, MsgId.SCMD_CROSS_ARENA_REFRESH, MsgId.SCMD_CROSS_ARENA_STAET, MsgId.SCMD_CROSS_ARENA_END],
            new Msg.caRecordData { Victory = 1 }, info => Msg.caInfo.Parser.ParseFrom(info).Extra.Select(card => card.Uid));
        game.Until(() => arenas.MyCrossRank == 202 && game.IsLit("WarSituation_PeakArena"));

        // He saves another defence while his old one is on show.
        for (int draws = 0; draws < 200 && arenas.Classic.Enemies.All(enemy => enemy.roleid != rival.Id); draws++)
        {
            arenas.Classic.Ask(ArenaRequest.ChangeOpponents);
            game.Wait(.1);
        }
        game.Click(game.View<ArenaView>().ground.EnemyList.Single(card => card.Enemy.roleid == rival.Id).fight_btn);
        var preview = game.View<JourneyMosterStubView>();
        game.OnWorld(world =>
        {
            var lineUps = world.Find(rival.Id)!.LineUps();
            lineUps.Pvpdefend.Clear();
            lineUps.Pvpdefend.Add(new Msg.StubNode { Heroid = lineUps.Pve[0].Heroid, Pos = 11 });
        });
        game.Click(preview.challenge_btn);
        game.Read("請重新查看");
        game.Click(preview.challenge_btn);
        game.WaitForScene(Scene.Game);
        Assert.Equal(11, Assert.Single(Fights.Instance.Plan.Waves[0]).StubPos);

        void Beat(MsgId command, MsgId[] answers, IMessage report, Func<byte[], IEnumerable<uint>> read)
        {
            uint me = Role.Instance.RoleId;
            var offered = read(rival.Ask(command, answers[0], subId: (int)ArenaRequest.Open).Body!);
            for (int draws = 0; draws < 200 && !offered.Contains(me); draws++)
                offered = read(rival.Ask(command, answers[1], subId: (int)ArenaRequest.ChangeOpponents).Body!);
            rival.Ask(command, answers[2], subId: (int)ArenaRequest.Challenge, param1: me, param2: (int)me);
            rival.Ask(command, answers[3], report, (int)ArenaRequest.Report, param2: 1);
        }
    }

    [Fact]
    public void A_legion_sees_who_signs_up_and_begins_anew_at_midnight()
    {
        using var game = PlayWorld.InCity(level: 30);
        var friend = game.Join(Friend, level: 30);
        game.OnWorld(world =>
        {
            var legion = world.Legion(world.Legions()[0].Id)!;
            foreach (uint id in new[] { Role.Instance.RoleId, friend.Id }) world.Admit(legion, world.Find(id)!);
        });
        game.Visit(UIID.Corps);
        game.Click("城池爭奪");
        game.Pass(TimeSpan.FromSeconds(game.OnWorld(world => world.Round(RoundKind.LegionContest).NextBegins - world.Time)));
        game.Click("雙方名單");
        Assert.False(game.Sees(Friend));
        var lineUps = game.OnWorld(world => world.Find(friend.Id)!.LineUps().Clone());
        lineUps.Rc.Add(lineUps.Pve);
        friend.Ask(MsgId.CCMD_CORPS_ROB_SIGNUP, MsgId.SCMD_CORPS_ROB_SIGNUP, new Msg.OnCorpsRobSignUp { StubInfo = lineUps });
        game.Read(Friend);
        UIFace.GetSingleton().Close(UIID.CorpsRobDetail);
        UIFace.GetSingleton().CallBack();

        game.Click("膜拜");
        game.Click(game.View<WorshipView>().free.worship_btn);
        game.TakeReward();
        game.Click("膜拜", afterwards: "今日已膜拜");
        game.OnWorld(world => world.Find(Role.Instance.RoleId)!.Legion()!.ResetsToday = 1);
        CorpsMgr.Instance.resetTimes = 1;
        game.Pass(TimeSpan.FromDays(1));
        game.Until(() => !game.Sees("今日已膜拜") && CorpsMgr.Instance.resetTimes == 0);
    }
}
