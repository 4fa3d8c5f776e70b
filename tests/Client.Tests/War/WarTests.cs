using System.Numerics;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Server.War;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.War;

public sealed class WarTests
{
    static WarMgr War => WarMgr.Instance;

    static PlayWorld OnTheMap()
    {
        var game = PlayWorld.InCity(level: 30, (ItemID.Gold, 100));
        game.Visit(UIID.War);
        game.Until(() => War.TeamMaxHp > 0);
        return game;
    }

    [Fact]
    public void A_player_takes_a_city_falls_to_another_player_revives_and_claims_the_award()
    {
        using var game = OnTheMap();
        var (map, home, gold) = (game.View<WarView>(), War.CurCity, Role.Instance.Gold);
        int target = JsonMgr.GetSingleton().GetWarCityByID(home)!.city[0];
        game.OnWorld(world =>
        {
            var teams = world.Part<Theatre>().Teams;
            teams.RemoveAll(team => team.Leader == Leader.Rival);
            foreach (var guard in teams.Where(team => team.City == target).SelectMany(team => team.Troop.Warriors)) guard.Hp = 1;
            foreach (var team in teams.Where(team => team.City == target)) team.Troop = Armed(team.Troop, attack: 1);
        });

        map.Pan.Centre(map.City(target).Node.Box.Position);
        game.Click(map.City(target).city_btn);
        game.Click("進攻");
        game.Click("急行軍", afterwards: "花費10金錠");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => game.IsOpen(UIID.WarFight));
        Seconds(game, until: () => game.View<WarFightView>().Fighters.Any());
        Seconds(game, until: () => game.IsOpen(UIID.WarSuccess));
        Assert.Equal((Role.Instance.Camp, target), ((int)War.CityInfo[target], War.CurCity));
        Assert.False(game.IsOpen(UIID.WarFight));
        game.Click("確定");
        Assert.False(game.IsOpen(UIID.WarFightResult));

        var foe = game.Join("張遼", level: 30);
        int beyond = JsonMgr.GetSingleton().GetWarCityByID(target)!.city.First(city => city != home);
        game.OnWorld(world => world.Find(foe.Id)!.Role.Camp = Role.Instance.Camp % 3 + 1);
        foe.Ask(MsgId.CCMD_WAR_REQUEST, MsgId.SCMD_WAR_OPEN, subId: (int)WarRequest.Enter);
        game.OnWorld(world =>
        {
            var team = world.Part<Theatre>().Find(foe.Id)!;
            (team.City, team.Troop) = (beyond, Armed(team.Troop, attack: 1_000_000));
        });
        foe.Ask(MsgId.CCMD_WAR_REQUEST, MsgId.SCMD_WAR_STATE, subId: (int)WarRequest.March, param1: (uint)target);
        game.Until(() => map.Marching.Contains(foe.Id));
        Seconds(game, until: () => game.Sees("遭到攻打"));
        Assert.False(game.IsOpen(UIID.WarFailed));
        Seconds(game, until: () => game.IsOpen(UIID.WarFailed));
        game.Click("確定");
        game.Click(map.movetocenter_btn);
        game.Click("重整", afterwards: "花費20金錠");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => War.TeamHp == War.TeamMaxHp && !map.revive_btn.Running);
        Assert.Equal((home, gold - 30), (War.CurCity, Role.Instance.Gold));

        game.Click("排行", afterwards: "張遼");
        UIFace.GetSingleton().CallBack();
        game.Click("商店");
        game.Until(() => game.IsOpen(UIID.ShopItem));
        UIFace.GetSingleton().CallBack();

        game.Pass(TimeSpan.FromMinutes(14));
        game.Read("今日的封賞可以領了");
        game.MustBeLit("War_Tools_Award");
        game.Click("看封賞");
        game.Click(game.View<WarAwardView>().getaward_btn);
        game.TakeReward();
        game.Read("今日封賞已領取");
        game.MustBeDark("War_Tools_Award");

        game.SwitchTo("新人");
        Assert.False(War.WarAward || War.Score > 0 || RobberMgr.Instance.RobberDic.Count > 0 || game.IsLit("War"));
    }

    [Fact]
    public void The_map_shows_the_kingdoms_chat_and_a_team_retreats_from_a_siege()
    {
        using var game = OnTheMap();
        var (map, home) = (game.View<WarView>(), War.CurCity);
        game.Click(map.chat_btn);
        game.Click(game.View<ChatSystemView>().PackUp_btn);
        game.Join("關雲長").Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "速來助陣" }, (int)ChatType.State);
        game.Read("速來助陣");
        game.Click(map.navigate_btn);
        game.Wait(.3);
        Assert.Equal((map.war_task_btn.Node.Box.Position, Vector3.Zero), (map.war_rank_btn.Node.Box.Position, map.war_rank_btn.Node.Scale));
        game.Click(map.navigate_inverse_btn);
        game.Wait(.3);
        game.Click("封賞", afterwards: "今日封賞");
        game.Click(game.View<WarAwardView>().close_btn);

        int target = JsonMgr.GetSingleton().GetWarCityByID(home)!.city[0];
        game.OnWorld(world =>
        {
            var teams = world.Part<Theatre>().Teams;
            teams.RemoveAll(team => team.Leader == Leader.Rival);
            foreach (var team in teams) team.Troop = Armed(team.Troop, attack: 1);
        });
        // The way to a city further off begins with the next.
        var tables = JsonMgr.GetSingleton();
        int lost = tables.GetWarCityByID(target)!.city.First(city => city != home);
        map.Pan.Centre(map.City(lost).Node.Box.Position);
        game.Click(map.City(lost).city_btn);
        game.Click($"先攻{tables.GetWarCityByID(target)!.name}");
        Seconds(game, until: () => game.IsOpen(UIID.WarFight));

        // Whence the team came is lost meanwhile, so it will go home, and the question says so.
        game.OnWorld(world => world.Part<Theatre>().Find(Role.Instance.RoleId)!.LastCity = lost);
        Seconds(game, until: () => War.LastCity == lost);
        game.Click(game.View<WarFightView>().run_btn);
        game.Read($"退回{tables.GetWarCityByID(home)!.name}");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => !game.IsOpen(UIID.WarFight));
        Assert.Equal(home, War.CurCity);
    }

    [Fact]
    public void A_new_line_shows_a_siege_as_it_is_now_and_only_who_stands_there_can_retreat()
    {
        using var game = OnTheMap();
        int target = JsonMgr.GetSingleton().GetWarCityByID(War.CurCity)!.city[0];
        game.OnWorld(world =>
        {
            var teams = world.Part<Theatre>().Teams;
            teams.RemoveAll(team => team.Leader == Leader.Rival);
            foreach (var team in teams) team.Troop = Armed(team.Troop, attack: 1);
        });
        WarView.MoveTo(target);
        var watch = () => game.View<WarFightView>();
        Seconds(game, until: () => game.IsOpen(UIID.WarFight) && watch().Fighters.Any());
        int fighters = watch().Fighters.Count();
        Assert.True(watch().run_btn.Running);

        game.StopServer();
        game.Read("重新連線");
        game.StartServer();
        game.OnWorld(world =>
        {
            var bouts = world.Part<Theatre>().Cities[target - 1].Bouts;
            bouts[0] = bouts[0] with { Place = 3 };
        });
        game.Click("重新連線");
        game.Until(() => watch().Fighters.Any() && !CanvasView.Instance.IsWaiting);
        Assert.Equal(fighters, watch().Fighters.Count());

        game.Click(watch().run_btn);
        game.Read("鳴金收兵");
        game.OnWorld(world =>
        {
            foreach (var guard in world.Part<Theatre>().Teams.Where(team => team.City == target && team.Leader == Leader.Guard))
                guard.Troop = Armed(guard.Troop, attack: 1_000_000);
        });
        Seconds(game, until: () => game.IsOpen(UIID.WarFailed));
        Assert.False(game.IsOpen(UIID.WarFight) && watch().run_btn.Running);
        Assert.False(game.IsOpen(UIID.Tip));
    }

    [Fact]
    public void Who_storms_a_city_when_the_truce_comes_reads_why_he_is_at_home()
    {
        using var game = OnTheMap();
        int home = War.CurCity, target = JsonMgr.GetSingleton().GetWarCityByID(home)!.city[0];
        WarView.MoveTo(target);
        game.Until(() => game.View<WarView>().Marching.Contains(Role.Instance.RoleId));
        game.Pass(TimeSpan.FromSeconds(WarRules.MarchSeconds));
        game.Until(() => game.IsOpen(UIID.WarFight));
        game.Pass(TimeSpan.FromMinutes(14));
        game.Read("各路兵馬收兵回城");
        game.Wait(1);
        Assert.True(game.Sees("各路兵馬收兵回城"));
        Assert.Equal((home, false), (War.CurCity, game.IsOpen(UIID.WarFight)));
    }

    [Fact]
    public void Who_has_signed_in_elsewhere_since_he_left_for_a_siege_gets_word_of_the_truce()
    {
        using var game = OnTheMap();
        WarView.MoveTo(JsonMgr.GetSingleton().GetWarCityByID(War.CurCity)!.city[0]);
        game.Until(() => game.View<WarView>().Marching.Contains(Role.Instance.RoleId));
        uint me = game.Join(PlayWorld.Name, level: 30).Id;
        game.Read("這個帳號剛才在別處登入");
        game.Pass(TimeSpan.FromMinutes(14));
        Assert.Contains(game.OnWorld(world => world.Find(me)!.Mails().ToArray()), mail => Util.DecodeBase64(mail.Content).Contains("收兵回到"));
    }

    [Fact]
    public void A_team_that_arrives_during_another_fight_does_not_call_its_lord_away()
    {
        using var game = OnTheMap();
        int target = JsonMgr.GetSingleton().GetWarCityByID(War.CurCity)!.city[0];
        WarView.MoveTo(target);
        game.Until(() => game.View<WarView>().Marching.Contains(Role.Instance.RoleId));
        Fights.Instance.Start(SampleFights.Stage());
        Seconds(game, until: () => game.OnWorld(world => world.Part<Theatre>().Cities[target - 1].Burns));
        game.Wait(1);
        Assert.Equal((Scene.Game, false), (SceneMgr.Instance.SceneName, game.IsOpen(UIID.WarFight)));
    }

    [Fact]
    public void The_window_of_a_city_counts_on_and_stays_closed_once_closed()
    {
        using var game = OnTheMap();
        var map = game.View<WarView>();
        int target = JsonMgr.GetSingleton().GetWarCityByID(War.CurCity)!.city[0];
        map.Pan.Centre(map.City(target).Node.Box.Position);
        game.Click(map.City(target).city_btn);
        var window = game.View<WarCityView>();
        var before = Shown();
        game.OnWorld(world => world.Part<Theatre>().Teams.ForEach(team => team.City = target));
        game.Until(() => Shown() != before);
        WarModule.Recount(target);
        UIFace.GetSingleton().Close(UIID.WarCity);
        game.Wait(1);
        Assert.False(game.IsOpen(UIID.WarCity));

        (string, string) Shown() => (window.battleinfo_attack_txt.Text, window.battleinfo_defend_txt.Text);
    }

    [Fact]
    public void The_map_opens_at_the_own_army_and_shows_how_it_departs()
    {
        using var game = OnTheMap();
        var (home, cities) = (War.CurCity, JsonMgr.GetSingleton().GetAllWarCity().Where(city => city.camp < 1).ToArray());
        int post = cities.MaxBy(city => Vector2.Distance(Place(city.ID), Place(home)))!.ID;
        game.OnWorld(world =>
        {
            var theatre = world.Part<Theatre>();
            theatre.Teams.RemoveAll(team => team.Leader != Leader.Player);
            foreach (var city in cities) theatre.Cities[city.ID - 1].Owner = Role.Instance.Camp;
            theatre.Find(Role.Instance.RoleId)!.City = post;
        });
        game.Restart();
        game.Visit(UIID.War);
        game.Until(() => War.CurCity == post);
        var map = game.View<WarView>();
        Assert.True(IsSeen(post) && !IsSeen(home));

        map.Pan.Centre(Place(home));
        game.Click(map.City(home).city_btn);
        game.Click("先到");
        game.Until(() => map.Marching.Contains(Role.Instance.RoleId));
        Assert.True(IsSeen(post));

        bool IsSeen(int city) => map.Pan.Shows(Place(city));

        static Vector2 Place(int city) => JsonMgr.GetSingleton().GetWarCityByID(city) is { } row ? new(row.x, row.y) : default;
    }

    [Fact]
    public void A_foe_whom_another_fights_is_marked_and_free_again_when_that_one_is_gone()
    {
        using var game = PlayWorld.InCity(level: 30);
        Train(game, level: 30, stars: 3);
        var chest = Meet(game, RobberKind.Tennyo);
        var friend = game.Join("張遼", level: 30);
        friend.Ask(MsgId.CCMD_INVADE_COMBAT_BEGIN, MsgId.SCMD_INVADE_COMBAT_BEGIN, chest.Message(chest.HPs));
        game.View<WarView>().Pan.Centre(new(chest.X, chest.Y));
        game.Read("有人交戰");
        game.Click(Marker(game, chest)!["click"]);
        game.Read("已經有人");
        Assert.False(game.IsOpen(UIID.Tip));

        friend.Leave();
        Seconds(game, until: () => !game.Sees("有人交戰"));
        game.Click(Marker(game, chest)!["click"]);
        Assert.True(game.IsOpen(UIID.Tip));
    }

    [Fact]
    public void Robbers_who_left_while_the_line_was_down_are_gone_from_the_map()
    {
        using var game = PlayWorld.InCity(level: 30);
        Meet(game, RobberKind.Robber);
        game.StopServer();
        game.Read("重新連線");
        game.Pass(TimeSpan.FromMinutes(10));
        game.StartServer();
        game.Click("重新連線");
        game.Until(() => RobberMgr.Instance.RobberDic.Count == 0 && !game.IsLit("War"));
        Assert.DoesNotContain(game.View<WarView>().Robbers_trf.Children, marker => marker.Active);
    }

    [Fact]
    public void A_robber_is_beaten_and_leaves_the_map()
    {
        using var game = PlayWorld.InCity(level: 30);
        Train(game, level: 100, stars: 5);
        Preferences.Set("Analytics", 1);
        var robber = Meet(game, RobberKind.Robber);
        ulong copper = Role.Instance.Cash;
        Fight(game, robber);
        string[] log = File.ReadAllLines(AnalyzeMgr.File);
        Assert.Equal(["battle", "won"], log.Where(line => line.Contains($"mission={robber.NPCID}")).Select(line => line.Split('\t')[1]));
        Assert.True(Role.Instance.Cash > copper);
        Assert.False(Marker(game, robber)?.Active ?? false);
    }

    [Theory, InlineData(RobberKind.Robber), InlineData(RobberKind.Tennyo), InlineData(RobberKind.Invader)]
    public void Who_beats_a_foe_while_the_war_begins_is_paid(RobberKind kind)
    {
        using var game = PlayWorld.InCity(level: 30);
        Train(game, level: 100, stars: 5);
        var foe = Meet(game, kind);
        ulong copper = Role.Instance.Cash;
        Fight(game, foe, meanwhile: () =>
        {
            game.Pass(TimeSpan.FromMinutes(6));
            game.Until(() => RobberMgr.Instance.RobberDic.Count == 0);
        });
        Assert.True(Role.Instance.Cash > copper);
    }

    [Fact]
    public void An_invader_keeps_his_wounds_from_fight_to_fight_until_he_falls()
    {
        using var game = PlayWorld.InCity(level: 30);
        Train(game, level: 30, stars: 3);
        var invader = Meet(game, RobberKind.Invader);
        ulong copper = Role.Instance.Cash;
        long[] whole = Fight(game, invader);
        long[] wounded = [.. RobberMgr.Instance.RobberDic.Single(foe => foe.Pos == invader.Pos).HPs.Select(hp => (long)hp)];
        Assert.InRange(wounded.Sum(), 1, whole.Sum() - 1);
        Assert.Equal(copper, Role.Instance.Cash);
        game.Read("負傷");

        Train(game, level: 100, stars: 5);
        Assert.Equal(wounded.Sum(), Fight(game, invader).Sum());
        Assert.True(Role.Instance.Cash > copper);
        Assert.False(Marker(game, invader)?.Active ?? false);
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1440, 1080)]
    [InlineData(2520, 1080)]
    [InlineData(1224, 720)]
    public void The_map_follows_the_pointer_and_always_covers_the_screen(int width, int height)
    {
        using var world = new GameWorld();
        Display.Resize(width, height);
        Sample.Open("war-far");
        var view = (WarView)UIFace.GetSingleton().GetCtrl(UIID.War)!.GetView()!;
        var map = view.map_rect;
        world.Driver.Frames(2);
        world.Driver.Drag(map, new(300, 200));
        var spare = map.Box.Size * view.Pan.Scale / 2 - Vector2.Abs(map.Box.Position) - Display.Units / 2;
        Assert.True(spare is { X: > -.1f, Y: > -.1f }, $"{spare}");

        world.Driver.Wheel(map, 20);
        Assert.Equal(1, view.Pan.Scale);
        view.Pan.Centre(default);
        var before = ScreenDriver.MiddleOf(map);
        world.Driver.Drag(map, new(200, 0));
        Assert.InRange((ScreenDriver.MiddleOf(map) - before).X / Display.Scale, 199, 201);
    }

    [Fact]
    public void What_fits_no_city_and_no_place_is_passed_over_and_a_closed_replay_stops()
    {
        using var world = new GameWorld();
        Sample.Open("war-duels");
        var face = UIFace.GetSingleton();
        GameWorld.Receive(MsgId.SCMD_WAR_STATE, new Msg.WarState { City = { 9, 3 }, Fight = { Enumerable.Repeat(true, 40) } });
        Assert.Equal((WarOwner.Qun, WarOwner.Wu, true), (War.CityInfo[1], War.CityInfo[2], War.Burns(22)));
        ZEventSystem.Dispatch(EventConst.WARUPDATEFIGHT, new Msg.WarRound { TeamPos = 4 });

        var waiting = War.GetCityQueue(attack: true).ToArray();
        War.UpdateCityQueue(new() { Attack = { waiting[0], waiting[0] } }, onlyDelete: false);
        Assert.Equal([.. waiting[1..], waiting[0]], War.GetCityQueue(attack: true));

        WarFightCtrl.Replay(Rounds(2));
        face.Close(UIID.WarFight);
        WarFightCtrl.Replay(Rounds(3));
        world.Driver.Wait(6);
        Assert.Contains(UIID.WarFight, face.OpenList);
        world.Driver.Wait(1.5);
        Assert.DoesNotContain(UIID.WarFight, face.OpenList);

        static Msg.Record Rounds(int count) => new() { Roundlist = { Enumerable.Repeat(new Msg.WarRound { TeamPos = 2 }, count) } };
    }

    static void Train(PlayWorld game, int level, int stars) => game.OnServer(player =>
    {
        var lineUps = player.LineUps().Clone();
        if (lineUps.War.Count == 0) lineUps.War.Add(lineUps.Pve);
        Formation.Save(player, lineUps);
        foreach (var hero in player.OwnedHeroes) (hero.Level, hero.Star) = (level, stars);
        Strength.Refresh(player);
        player.Send(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { player.OwnedHeroes } });
    });

    internal static Robber Meet(PlayWorld game, RobberKind kind)
    {
        game.Pass(TimeSpan.FromMinutes(14));
        game.Until(() => game.IsLit("War"));
        game.Visit(UIID.War);
        game.Until(() => RobberMgr.Instance.RobberDic.Count > 0);
        return RobberMgr.Instance.RobberDic.First(robber => robber.Type == kind);
    }

    static Node? Marker(PlayWorld game, Robber foe) => game.View<WarView>().Robbers_trf.Find($"{(int)foe.Type}{foe.Pos}");

    /// <summary>From the map and back to it. Gives the health with which the first wave began.</summary>
    static long[] Fight(PlayWorld game, Robber foe, Action? meanwhile = null)
    {
        game.View<WarView>().Pan.Centre(new(foe.X, foe.Y));
        var place = game.View<WarView>().map_rect.Box.Position;
        game.Click(Marker(game, foe)!["click"]);
        game.Click(game.View<TipView>().right_btn);
        game.WaitForScene(Scene.Game);
        long[] health = [.. Fights.Instance.Logic.EnemyFighters[0].Select(unit => unit.IsDead ? 0 : (long)unit.CurHP)];
        meanwhile?.Invoke();
        game.Until(() =>
        {
            if (Fights.Instance.Logic.State == FightState.Fight) Fights.Instance.Logic.IsAutoFight = true;
            return Fights.Instance.IsSettled;
        }, patience: 120);
        Fights.Instance.ExitFight();
        game.WaitForScene(Scene.Main);
        game.Until(() => game.IsOpen(UIID.War));
        game.Wait(.2);
        Assert.Equal(place, game.View<WarView>().map_rect.Box.Position);
        return health;
    }

    static Troop Armed(Troop troop, int attack) =>
        troop with { Warriors = [.. troop.Warriors.Select(one => one with { Attack = attack })] };

    /// <summary>The war moves once a second; the frames between are left out.</summary>
    static void Seconds(PlayWorld game, Func<bool> until) => game.Until(() =>
    {
        game.Pass(TimeSpan.FromSeconds(1));
        return until();
    }, patience: 3);
}
