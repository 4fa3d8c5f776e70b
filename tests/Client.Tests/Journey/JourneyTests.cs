using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Journey;
using Qingshi.Client.Players;
using Qingshi.Client.Tests.Equipment;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Protocol;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Trial;

namespace Qingshi.Client.Tests.Journey;

public sealed class JourneyTests
{
    static JourneyData Journey => Role.Instance.Journey!;

    [Fact]
    public void Who_has_given_his_fight_up_may_watch_another()
    {
        using var game = PlayWorld.InCity(level: 60);
        game.OnServer(me =>
        {
            me.OwnedHeroes.First().Level = 60;
            me.LineUps().March.Add(me.LineUps().Pve);
        });
        game.Restart();
        game.Visit(UIID.Journey);
        game.Click("闖關");
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
        game.WaitForScene(Scene.Game);
        game.Until(() => game.View<MatchUIView>().pause_btn.Usable, patience: 30);
        game.Click(game.View<MatchUIView>().pause_btn);
        game.Click("退出戰鬥");
        game.Until(() => game.IsOpen(UIID.Journey));
        Assert.False(Fights.Instance.Forbids());
    }

    [Fact]
    public void Wounds_of_the_journey_carry_into_the_next_fight()
    {
        using var game = WithTeam();
        game.Visit(UIID.Journey);
        game.Click(game.View<JourneyView>().encourage_btn);
        game.Click(game.View<JourneyEncourageView>().sure_btn);
        game.Click("取消");
        game.Read("全軍激勵 +10%");
        Hold(game, game.View<JourneyView>().encourage_obj, "最大生命 +10%");
        game.Click("重新出發");
        game.Click("困難路線");
        Assert.Equal((false, 0), (Journey.IsNormal, Journey.BuffID));
        game.Click("闖關");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Journey);
        long medals = Holdings.Of(ItemID.Medal);
        game.Click("開啟寶箱");
        game.TakeReward();
        Assert.Equal(medals + 18, Holdings.Of(ItemID.Medal));

        var standing = Journey.HeroRemain.Where(left => left.Hp > 0).ToArray();
        Assert.Contains(Journey.HeroRemain, left => left.Hp < left.MaxHp);
        game.OnServer(player =>
        {
            foreach (var hero in player.OwnedHeroes) hero.Level += 20;
            Strength.Refresh(player);
        });
        game.Click("闖關");
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
        game.Until(() => Fights.Instance.Plan.Title == Journey.Opponent!.Card.Nickname);
        foreach (var (left, unit) in standing.Zip(Fights.Instance.Plan.Own))
        {
            Assert.True(unit.MaxHP > left.MaxHp);
            Assert.Equal(left.Health, (float)unit.CurHP! / unit.MaxHP, .001f);
        }
        game.WaitForScene(Scene.Game);
        game.Restart();
        Assert.Equal((3, false), (Journey.Level, Journey.IsNormal));
    }

    [Fact]
    public void A_weak_team_sees_a_fair_first_opponent_beats_him_and_goes_back_to_the_city()
    {
        using var game = WithTeam(heroLevel: 5);
        game.Visit(UIID.Journey);
        game.Click("重新出發");
        game.Click("困難路線");
        double power = HeroMgr.Instance.UnLockHero.Select(hero => hero.FightPower).OrderDescending().Take(FormationRules.MostHeroes).Sum();
        foreach (var (keeper, stage) in Journey.monsters.Zip(JsonMgr.GetSingleton().GetJourneyArray()))
            Assert.InRange(keeper.Power / power, stage.fightpower - .1, stage.fightpower + .01);

        var foes = Journey.Opponent!.LineUp.ConvertAll(seat => seat.Hero);
        game.Click(game.View<JourneyView>().positions[2].figure_btn);
        var popup = game.View<JourneyMatchInfoView>();
        Assert.Equal(foes[2].HeroId, popup.Figure.showID);
        game.Click(popup.Shown<HeroHeadView>()[0].Button);
        Assert.Equal((foes[0].HeroId, Util.Amount(foes[0].FightPower)), (popup.Figure.showID, popup.Power_txt.Text));
        Assert.NotNull(EquipMgr.Instance.GetMonsterEquip(foes[0].Equips![0]));
        game.Click(popup.divination_tog);
        game.Click(popup.Shown<HeroHeadView>()[1].Button);
        Assert.Equal((false, true), (popup.Equip_obj.Active, popup.Divination_obj.Active));
        game.Click(popup.close_btn);

        game.Click("闖關");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Journey);
        UIFace.GetSingleton().CallBack();
        game.WaitForScene(Scene.Main);
        game.Until(() => game.IsOpen(UIID.Main));
    }

    [Fact]
    public void A_whole_journey_takes_only_sound_reports_and_the_fallen_stay_out()
    {
        using var game = PlayWorld.InCity(Level);
        var guest = game.Join("張文遠", Level, (ItemID.Gold, 50));
        game.OnWorld(world =>
        {
            var player = world.Find(guest.Id)!;
            player.LineUps().March.Add(Recruit(player));
        });
        var guards = Msg.JourneyInfo.Parser.ParseFrom(Ask(JourneyStep.Restart, MsgId.SCMD_JOURNEY_SYNC, JourneyRules.Normal)).Objs;
        Assert.Equal(JourneyRules.Stages, guards.DistinctBy(guard => guard.Uid).Count());
        Refused(JourneyStep.Fight, "已經換人", (int)guards[1].Uid);
        Refused(JourneyStep.Restart, "明天再來", JourneyRules.Hard);

        foreach (var (stage, guard) in guards.Index())
        {
            if (stage == 2)
                Ask(JourneyStep.Revive, MsgId.SCMD_JOURNEY_RELIVE, game.OnWorld(world => world.Find(guest.Id)!.LineUps().March[0].Heroid));
            var sides = Msg.ArenaFightList.Parser.ParseFrom(Ask(JourneyStep.Fight, MsgId.SCMD_JOURNEYBATTLE_START, (int)guard.Uid));
            Assert.Equal(stage == 1 ? 4 : 5, sides.OwnFighters.Count);
            var report = new Msg.ResidueList
            {
                HeroRemain = { sides.OwnFighters.Select(unit => new Msg.Residue { HeroId = unit.ID, Hp = (long)unit.MaxHp + 1 }) },
                MonsterRemain = { sides.Fighters.Select(unit => new Msg.Residue { HeroId = unit.ID }) },
            };
            Refused(JourneyStep.Report, "戰報有誤", 1, report);
            foreach (var left in report.HeroRemain) left.Hp /= 2;
            if (stage == 0) report.HeroRemain[0].Hp = 0;
            Ask(JourneyStep.Report, MsgId.SCMD_JOURNEYBATTLE_END, 1, report);
            Refused(JourneyStep.Report, NotGranted, 1, report);
            Ask(JourneyStep.Chest, MsgId.SCMD_JOURNEY_REWARD);
            Refused(JourneyStep.Chest, "沒有寶箱");
        }
        Refused(JourneyStep.Fight, "沒有守將", (int)guards[^1].Uid);
        Assert.Equal(12 * JourneyRules.Stages, game.OnWorld(world => world.Find(guest.Id)!.Count(ItemID.Medal)));

        byte[]? Ask(JourneyStep step, MsgId answer, int value = 0, IMessage? body = null) =>
            guest.Ask(MsgId.CCMD_JOURNEY, answer, body, (int)step, param2: value).Body;

        void Refused(JourneyStep step, string words, int value = 0, IMessage? body = null) =>
            Assert.Contains(words, Assert.ThrowsAny<Exception>(() => Ask(step, MsgId.SCMD_JOURNEY_SYNC, value, body)).Message);
    }

    [Fact]
    public void Fifteen_hard_gates_are_fought_with_carried_wounds_and_without_the_one_who_fell()
    {
        using var game = WithTeam();
        game.Visit(UIID.Journey);
        game.Click("重新出發");
        game.Click("困難路線");
        int weakling = Role.Instance.GetStubData(StubType.March).MaxBy(seat => FormationRules.Column(seat.Slot)).Hero;
        Train(game, hero => hero == weakling ? 1 : 100);
        for (int bought = 0; bought < 3; bought++) BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Encourage);
        game.Read("全軍激勵 +30%");
        long medals = Holdings.Of(ItemID.Medal);

        for (int stage = 1; stage <= JourneyRules.Stages; stage++)
        {
            var standing = Journey.HeroRemain.Where(left => left.Hp > 0).Select(left => (left.heroID, (long?)left.Hp)).Order().ToArray();
            game.Read($"第 {stage}/15 關");
            Storm(game);
            if (stage > 1) Assert.Equal(standing, Fights.Instance.Plan.Own.Select(unit => (unit.ID, unit.CurHP)).Order());
            if (stage == 8)
            {
                var before = Journey.HeroRemain;
                game.Restart();
                game.Visit(UIID.Journey);
                Assert.Equal(before, Journey.HeroRemain);
                Assert.Equal((true, false, 3), (Journey.HasChest, Journey.IsNormal, Journey.BuffID));
            }
            var road = game.View<JourneyView>();
            Assert.True(road.boxGo!.IsGlowing);
            game.Click(road.box_obj);
            game.Click(road.get_btn); // while the lid moves; a second request would be refused
            game.TakeReward();
        }

        game.Read("十五關盡破");
        Assert.False(game.View<JourneyView>().begin_btn.Usable);
        Assert.Contains(weakling, Journey.DiedHero);
        Assert.DoesNotContain(Fights.Instance.Plan.Own, unit => unit.ID == weakling);
        Assert.Equal(0, Role.PowerIn(StubType.March, weakling));
        int plain = JsonMgr.GetSingleton().GetJourneyArray().Sum(stage => stage.award.Single(award => award.drop == (int)ItemID.Medal).num);
        Assert.Equal(medals + plain * 3 / 2, Holdings.Of(ItemID.Medal));

        game.Pass(TimeSpan.FromDays(1));
        game.Click("重新出發");
        game.Click("普通路線");
        game.Read("第 1/15 關");
        Assert.Equal((true, 0, 0), (Journey.IsNormal, Journey.BuffID, Journey.DiedHero.Count));
    }

    [Fact]
    public void A_line_up_that_has_fallen_is_told_so_until_one_of_it_is_revived()
    {
        using var game = WithTeam(heroLevel: 100);
        game.Visit(UIID.Journey);
        game.Click("重新出發");
        game.Click("困難路線");
        Train(game, _ => 1);
        Storm(game, wins: false);
        var fellows = game.View<JourneyView>().Shown<JourneyFellow>();
        Assert.Equal(5, fellows.Count(fellow => fellow.head.IsDead));
        game.Click("闖關");
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
        game.Read("上陣的武將都已陣亡");

        game.Click(game.View<JourneyMosterStubView>().gostub_btn);
        game.Click(game.View<StubView>().Shown<StubHeadCell>().First(cell => cell.head.IsDead).head);
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => Journey.DiedHero.Count == 4);
        UIFace.GetSingleton().Close(UIID.Stub);
        game.Until(() => fellows.Count(fellow => fellow.head.IsDead) == 4);
    }

    [Fact]
    public void The_road_has_a_scene_of_its_own_and_a_broken_opponent_gives_his_gate_to_the_next()
    {
        using var game = WithTeam();
        SceneMgr.Instance.LoadScene(Scene.JourneyScene);
        game.Read("第 1/15 關");
        Assert.Single(NodeTree.Scene.GetAll<JourneyRoad>());

        Msg.ArenaObj[] cards = [.. Journey.monsters.Select(monster => monster.Card.Clone())];
        cards[0].Heros.RemoveAt(0);
        game.Expect($"错误的 UID {cards[0].Uid}");
        Assert.Equal(cards[1].Uid, new JourneyData(new() { Progress = 1, Objs = { cards } }).Opponent!.Card.Uid);
    }

    [Fact]
    public void The_road_is_there_again_after_a_fight_elsewhere()
    {
        using var game = WithTeam();
        game.Visit(UIID.Journey);
        Fights.Instance.Start(SampleFights.Stage());
        game.Until(() => Fights.Instance.Logic.State == FightState.Fight);
        SceneMgr.Instance.ReturnToCity(UIFace.GetSingleton().Way);
        game.View<JourneyView>();
        Assert.Single(NodeTree.Scene.GetAll<JourneyRoad>());
    }

    /// <summary>The keepers were chosen when the journey began, and don't grow with the player's heroes.</summary>
    static void Train(PlayWorld game, Func<int, int> levelOf) => game.OnServer(player =>
    {
        foreach (var hero in player.OwnedHeroes) hero.Level = levelOf(hero.Id);
        Strength.Refresh(player);
    });

    static void Storm(PlayWorld game, bool wins = true)
    {
        game.Click(game.View<JourneyView>().begin_btn);
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn), wins);
        Leave(game, UIID.Journey);
    }
}
