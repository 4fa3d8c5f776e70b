using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Formations;

public sealed class FormationTests
{
    const int Gongsun = 11340, Huangfu = 11300, HuaTuo = 11320, LiuBei = 11310, DiaoChan = 11350, HuaXiong = 11490;

    static readonly Goods[] s_heroes =
        [.. new[] { Huangfu, HuaTuo, LiuBei, DiaoChan, HuaXiong }.Select(hero => new Goods(hero + HeroRules.AsItem, 1))];

    static Dictionary<int, int> Stored(StubType type = StubType.PVE) => Role.Instance.GetStubData(type).ToDictionary();

    static StubView OpenBoard(PlayWorld game)
    {
        game.Click(game.View<MainView>().embattle_btn);
        game.Wait(.3);
        return game.View<StubView>();
    }

    static void Drag(PlayWorld game, Node from, Node to)
    {
        game.Driver.Drag(from, new(to.WorldPosition.X - from.WorldPosition.X, to.WorldPosition.Y - from.WorldPosition.Y));
        game.Wait(.1);
    }

    static Node Head(StubView board, int hero) => board.Heads.First(cell => cell.Hero.HeroId == hero).Node;

    [Fact]
    public void Heroes_are_dragged_swapped_and_taken_off_and_the_saved_line_up_outlasts_a_restart()
    {
        using var game = PlayWorld.InCity(level: 5, s_heroes);
        var board = OpenBoard(game);
        Drag(game, board.NodeAt(53).Node, board.count_txt.Node);
        game.Read("至少要有一名武將上陣");

        game.Driver.Click(Head(board, Huangfu));
        game.Read("往上拖");
        Drag(game, Head(board, Huangfu), board.NodeAt(42).Node);
        game.Driver.Click(Head(board, Huangfu));
        game.Read("他已經在陣上");
        Drag(game, Head(board, HuaTuo), board.NodeAt(22).Node);
        Drag(game, Head(board, LiuBei), board.NodeAt(22).Node);
        Drag(game, board.NodeAt(53).Node, board.NodeAt(42).Node);
        Drag(game, board.NodeAt(22).Node, board.NodeAt(11).Node);
        game.Read("這個陣位還沒有開啟");
        Assert.Equal(new() { [53] = Huangfu, [42] = Gongsun, [22] = LiuBei }, board.StubData);

        Drag(game, board.NodeAt(22).Node, board.count_txt.Node);
        game.Click("保存");
        game.Until(() => !game.IsOpen(UIID.Stub));
        Assert.False(KeepsBandsAside.IsShown);
        game.Restart();
        Assert.Equal(new() { [53] = Huangfu, [42] = Gongsun }, Stored());
        Assert.True(HeroMgr.Instance.GetHeroData(Huangfu)!.isInStub);

        game.SwitchTo("司馬仲達");
        Assert.Equal(new() { [53] = Gongsun }, Stored());
    }

    [Fact]
    public void A_bought_place_strengthens_everybody_but_takes_no_sixth_hero_and_leaving_asks_first()
    {
        using var game = PlayWorld.InCity(level: 5, s_heroes);
        var board = OpenBoard(game);
        var (gold, power) = (game.OnServer(player => player.Count(ItemID.Gold)), HeroMgr.Instance.GetTeamFighting());
        game.Click(board.NodeAt(15));
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => board.NodeAt(15).State == StubState.Open);
        Assert.Equal(gold - 20, game.OnServer(player => player.Count(ItemID.Gold)));
        Assert.True(HeroMgr.Instance.GetTeamFighting() > power);

        game.Click("一鍵上陣");
        game.Wait(.3);
        Assert.Equal(5, board.StubData.Count);
        int foremost = board.StubData.MaxBy(place => FormationRules.Column(place.Key)).Value;
        Assert.Equal((int)HeroType.Tank, HeroMgr.Instance.GetHeroData(foremost)!.JsonData.type);
        int free = FormationRules.Places.Single(place => board.NodeAt(place).State == StubState.Open);
        Drag(game, board.Heads.Single(head => !board.StubData.ContainsValue(head.Hero.HeroId)).Node, board.NodeAt(free).Node);
        game.Read("上陣武將已滿五名");

        foreach (var leave in new[] { game.View<NavigationView>().home_btn, game.View<NavigationView>().exit_btn })
        {
            game.Click(leave);
            game.Read("陣容尚未保存");
            game.Driver.Press(Key.Escape);
            game.Wait(.3);
            Assert.Equal((false, true, 5), (game.IsOpen(UIID.Tip), game.IsOpen(UIID.Stub), board.StubData.Count));
        }
        game.Click(game.View<NavigationView>().home_btn);
        game.Click("不保存");
        game.Until(() => !game.IsOpen(UIID.Stub));
        Assert.Single(Stored());
    }

    /// <summary>As the first chapter leaves a player, a fourth who fights at close quarters would stand among the archers.</summary>
    [Fact]
    public void One_click_places_the_only_healer_rather_than_a_blade_in_the_rear()
    {
        const int zhaoE = 11930, gaoShun = 11900, level = 5;
        int[] heroes = [Huangfu, HuaTuo, HuaXiong, zhaoE, gaoShun];
        using var game = PlayWorld.InCity(level, [.. heroes.Select(hero => new Goods(hero + HeroRules.AsItem, 1))]);
        game.OnServer(player => Array.ForEach([Gongsun, .. heroes], hero => Training.SetLevel(player, player.Hero(hero), level)));
        var board = OpenBoard(game);
        game.Click("一鍵上陣");
        game.Wait(.3);
        var rear = board.StubData.Where(place => FormationRules.Column(place.Key) == 2);
        Assert.Equal([HuaTuo, Gongsun], rear.Select(place => place.Value).Order());
        Assert.Equal(5, board.StubData.Count);
    }

    [Fact]
    public void A_line_that_comes_back_opens_no_place_anew()
    {
        using var game = PlayWorld.InCity(level: 5);
        OpenBoard(game);
        int places = Role.Instance.GetStubCnt();
        Heard heard = new();
        heard.To(EventConst.ONSTUBOPEN);
        game.LoseLine();
        Assert.Empty(heard.Names);
        Assert.Equal(places, Role.Instance.GetStubCnt());
    }

    [Fact]
    public void A_line_up_saved_while_the_screen_closes_is_not_lost_by_the_next_save()
    {
        using var game = PlayWorld.InCity(level: 5, s_heroes);
        var face = UIFace.GetSingleton();
        foreach (var type in new[] { StubType.PVPDefend, StubType.March })
        {
            StubCtrl.Open(type);
            game.Click("一鍵上陣");
            game.Wait(.3);
            game.View<StubView>().StubCommit_btn.Click();
            face.GoHome();
            game.Wait(.3);
        }
        Assert.Equal((5, 5), (Stored(StubType.PVPDefend).Count, Stored(StubType.March).Count));
        Assert.Equal(5, game.OnServer(player => player.LineUps().Pvpdefend.Count));
    }

    [Fact]
    public void An_open_board_asks_and_then_turns_to_the_kind_of_fight_that_is_asked_for()
    {
        using var game = PlayWorld.InCity(level: 20, s_heroes);
        var board = OpenBoard(game);
        Drag(game, Head(board, Huangfu), board.NodeAt(42).Node);
        UIFace.GetSingleton().Open(UIID.Arena);
        game.Click("防守陣容");
        game.Read("陣容尚未保存");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => board.stubType == StubType.PVPDefend);
        Dictionary<int, int> campaign = new() { [53] = Gongsun, [42] = Huangfu };
        Assert.Equal(campaign, board.StubData);

        Drag(game, board.NodeAt(53).Node, board.NodeAt(22).Node);
        game.Click("保存");
        game.Until(() => !game.IsOpen(UIID.Stub));
        Assert.Equal(campaign, Stored());
        Assert.Equal(new() { [22] = Gongsun, [42] = Huangfu }, Stored(StubType.PVPDefend));
        Assert.Equal([22, 42], game.OnServer(player => player.LineUps().Pvpdefend.Select(seat => seat.Pos)).Order());

        StubCtrl.Open(StubType.March);
        game.Wait(.1);
        UIFace.GetSingleton().Open(UIID.Stub);
        game.Wait(.1);
        Assert.Equal(StubType.PVE, board.stubType);
        Assert.Equal(campaign, board.StubData);
    }

    [Fact]
    public void A_line_up_that_is_saved_as_the_line_breaks_is_saved_on_the_next()
    {
        using var game = PlayWorld.InCity(level: 5, s_heroes);
        var board = OpenBoard(game);
        Drag(game, Head(board, Huangfu), board.NodeAt(42).Node);
        game.StopServer();
        board.StubCommit_btn.Click();
        game.Read("重新連線");
        game.StartServer();
        game.Click("重新連線");
        game.Until(() => !game.IsOpen(UIID.Stub));
        Assert.Equal(new() { [53] = Gongsun, [42] = Huangfu }, Stored());
        Assert.Equal(2, game.OnServer(player => player.LineUps().Pve.Count));
    }

    [Fact]
    public void Until_a_line_up_is_saved_the_campaigns_stands_in_and_is_left_without_a_question()
    {
        using var game = PlayWorld.InCity(level: 20, s_heroes);
        foreach (var type in new[] { StubType.PVPDefend, StubType.War, StubType.SevenStar })
        {
            StubCtrl.Open(type);
            Assert.Equal(new() { [53] = Gongsun }, game.View<StubView>().StubData);
            UIFace.GetSingleton().CallBack();
            game.Wait(.1);
            Assert.Equal((false, false), (game.IsOpen(UIID.Stub), game.IsOpen(UIID.Tip)));
        }
        Assert.Single(LineUps.Own(StubType.War));
    }

    [Fact]
    public void The_lieutenants_follow_a_save_and_one_of_them_is_placed_only_after_a_question()
    {
        using var game = PlayWorld.InCity(level: 45, s_heroes);
        game.OnServer(player => Training.SetLevel(player, player.Hero(Gongsun), 45));
        var board = OpenBoard(game);
        Drag(game, board.NodeAt(53).Node, board.NodeAt(22).Node);
        game.Click(board.deputy_tog);
        game.Click("再排一排");
        Assert.Equal(new() { [22] = Gongsun }, board.StubData);
        Assert.False(game.IsOpen(UIID.Iieutenant));
        game.Click(board.deputy_tog);
        game.Click(game.View<TipView>().right_btn);
        game.Click(game.View<IieutenantView>().Remove_btn);
        int deputy = DeputyHeroMgr.Instance.GetDeputyID(StubType.PVE, Gongsun)[0];
        UIFace.GetSingleton().CallBack();
        game.Wait(.2);

        Drag(game, Head(board, deputy), board.NodeAt(53).Node);
        game.Read("是公孫瓚的副將");
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal(new() { [22] = Gongsun, [53] = deputy }, board.StubData);
        Assert.Equal(0, game.OnServer(player => player.Heroes().Deputies.Pve.Single().DeputyId));

        // From the lieutenants of the campaign to those of the defence, for which the line-up that stands in is saved first.
        game.Click("保存");
        game.Click(OpenBoard(game).deputy_tog);
        game.View<IieutenantView>();
        StubCtrl.Open(StubType.PVPDefend);
        Assert.Equal((false, StubType.PVPDefend), (game.IsOpen(UIID.Iieutenant), board.stubType));
        game.Click(board.deputy_tog);
        game.Click(game.View<TipView>().right_btn);
        game.Click(game.View<IieutenantView>().Remove_btn);
        game.Wait(.1);
        Assert.Equal(Stored(), Stored(StubType.PVPDefend));
        Assert.Equal((1, 2), game.OnServer(player => (Seated(player.Heroes().Deputies.Pve), Seated(player.Heroes().Deputies.Pvpdefend))));

        static int Seated(IEnumerable<LieutenantData> all) => all.Sum(seats => Math.Sign(seats.DeputyId) + Math.Sign(seats.Deputy1Id));
    }

    [Fact]
    public void The_lieutenants_for_the_contested_city_are_kept_like_all_others()
    {
        using var game = PlayWorld.InCity(level: 45, s_heroes);
        game.OnServer(player =>
        {
            Training.SetLevel(player, player.Hero(Gongsun), 45);
            (int, int)[] lineUp = [(53, Gongsun)];
            Formation.Save(player, new() { Pve = { StubModule.Seats(lineUp) }, Rc = { StubModule.Seats(lineUp) } });
        });
        StubCtrl.Open(StubType.CORPS_ROB);
        game.Click(game.View<StubView>().deputy_tog);
        game.Click("一鍵配置");
        int deputy = DeputyHeroMgr.Instance.GetDeputyID(StubType.CORPS_ROB, Gongsun)[0];
        Assert.NotEqual(0, deputy);
        while (game.IsOpen(UIID.Stub))
        {
            game.Driver.Press(Key.Escape);
            game.Wait(.3);
        }
        game.Restart();
        Assert.Equal(deputy, DeputyHeroMgr.Instance.GetDeputyID(StubType.CORPS_ROB, Gongsun)[0]);
    }

    [Fact]
    public void The_preview_mirrors_the_line_up_that_was_saved_from_it_and_the_seven_stars_want_five_seasoned_heroes()
    {
        using var game = PlayWorld.InCity(level: 20, s_heroes);
        UIFace.GetSingleton().LuaOpen(UIID.JourneyMonsterStub, null, [StubType.SevenStar, 1u, null, 0, 0, 20, "幻影", 0, "", 1.5f]);
        var preview = game.View<JourneyMosterStubView>();
        game.OnServer(player => Training.SetLevel(player, player.Hero(Huangfu), 20));
        game.Click(preview.gostub_btn);
        game.Click("一鍵上陣");
        game.Read("滿二十級");
        game.Click("保存");

        game.Click(preview.challenge_btn);
        game.Read(JsonMgr.GetSingleton().Text(2195));
        Assert.Equal("stubpos_13", preview.elsestub_trf.GetBelow<HeroHeadView>()!.Node.Parent!.Name);
        Assert.Equal($"{(int)(Role.Instance.GetStubFightPower(StubType.SevenStar) * 1.5f):N0}",
            preview.else_trf.Get<CorpsHeadView>()!.power_txt.Text);
    }

    [Fact]
    public void The_server_keeps_only_own_heroes_on_open_places_and_none_twice()
    {
        using var game = PlayWorld.InCity(level: 5, s_heroes);
        game.OnServer(player => player.LineUps().Poss.Add(33));
        (int Place, int Hero)[][] wrong =
        [
            [], [(53, 11330)], [(11, Gongsun)], [(53, Gongsun), (42, Gongsun)], [(53, Gongsun), (53, HuaTuo)],
            [(53, Gongsun), (42, Huangfu), (44, HuaTuo), (22, LiuBei), (24, DiaoChan), (33, HuaXiong)],
        ];
        foreach (var lineUp in wrong)
            Assert.Throws<Refusal>(() => game.OnServer(player => Formation.Save(player, new() { Pve = { StubModule.Seats(lineUp) } })));
        Assert.Equal(Gongsun, game.OnServer(player => player.LineUps().Pve.Single().Heroid));
    }

    [Theory]
    [InlineData(true, 51)]
    [InlineData(false, 11)]
    public void Who_fights_at_close_quarters_goes_to_the_front(bool isClose, int place) =>
        Assert.Equal(place, FormationRules.BestPlace([12, 51, 11], isClose));
}
