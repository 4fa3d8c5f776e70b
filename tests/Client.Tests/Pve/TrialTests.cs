using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Player;
using Qingshi.Client.Pve;
using Qingshi.Client.Tests.Equipment;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>The tower, the seven stars, the journey and robbing.</summary>
public sealed class TrialTests
{
    const int Level = 45, Piece = 30086;
    const double LongFight = 240;
    const string NotGranted = "已經結算或逾時";

    static JourneyData Journey => Role.Instance.Journey!;

    /// <summary>A player with five heroes in every line-up, of his own level unless another is given.</summary>
    static PlayWorld WithTeam(int heroLevel = Level)
    {
        var game = PlayWorld.InCity(Level, (ItemID.Gold, 1000));
        game.OnServer(player =>
        {
            Msg.StubNode[] seats = Recruit(player);
            Formation.Save(player, new() { Pve = { seats }, March = { seats }, SevenStar = { seats } });
            foreach (var hero in player.OwnedHeroes) hero.Level = heroLevel;
            Strength.Refresh(player);
        });
        game.Restart();
        return game;
    }

    static Msg.StubNode[] Recruit(Server.Core.Player player)
    {
        Barracks.Add(player, player.World.Rivals.Last().OwnedHeroes.Select(hero => (hero.Id + HeroRules.AsItem, 1L)));
        foreach (var hero in player.OwnedHeroes) hero.Level = Level;
        Strength.Refresh(player);
        return [.. FormationRules.FirstPlaces.Zip(player.OwnedHeroes, (place, hero) => new Msg.StubNode { Pos = place, Heroid = hero.Id })];
    }

    static void Fight(PlayWorld game, Action begin)
    {
        var (before, fight) = (Fights.Instance.Plan, Fights.Instance.Logic);
        fight.Random = new(1);
        begin();
        game.Until(() =>
        {
            if (fight.State == FightState.Fight) fight.IsAutoFight = true;
            return !ReferenceEquals(Fights.Instance.Plan, before) && Fights.Instance.IsSettled;
        }, LongFight);
        game.Wait(1);
        Assert.True(Fights.Instance.HasWin);
    }

    static void Leave(PlayWorld game, UIID to)
    {
        var result = game.View<MatchUIView>();
        game.Click(result.RobRetry_btn.Running ? result.RobRetry_btn : result.PVPRetry_btn);
        game.Until(() => game.IsOpen(to));
        game.Wait(1);
    }

    static void Send(PlayWorld game, MsgId id, IMessage? body = null, int subId = 0, int param2 = 0, string? refused = null)
    {
        var line = Client.GetSiongleton();
        if (body == null) line.Send(id, subId: subId, param2: param2);
        else line.Send(id, body, subId, param2: param2);
        if (refused != null) game.Read(refused);
    }

    [Fact]
    public void A_tier_is_won_once_and_swept_once_a_day()
    {
        using var game = WithTeam();
        long medals = ItemData.Held((int)ItemID.Medal);
        game.Visit(UIID.Tower);
        game.Click("掃蕩", afterwards: "先打贏一層");
        Fight(game, () => game.Click(game.View<ExperienceView>().challenge_obj));
        Send(game, MsgId.CCMD_TOWER_CHALLENGE_END, new TierList { Level = 1 }, 1, ExperienceMgr.Instance.examine, NotGranted);
        Assert.Equal(medals + 6, ItemData.Held((int)ItemID.Medal));
        Leave(game, UIID.Tower);
        Assert.Equal("第 2 層", game.View<ExperienceView>().tiernum_txt.Text);
        for (int tier = 2; tier <= 3; tier++)
        {
            Fight(game, () => game.Click(game.View<ExperienceView>().challenge_obj));
            Leave(game, UIID.Tower);
        }

        game.Restart();
        game.Visit(UIID.Tower);
        Assert.Equal(4, ExperienceMgr.Instance.NowTierNum);
        long copper = ItemData.Held((int)ItemID.Cash);
        game.Click("掃蕩");
        game.Click(game.View<TipView>().right_btn);
        game.Click(game.View<SweepView>().Quit_btn);
        game.TakeReward();
        Assert.True(ItemData.Held((int)ItemID.Cash) > copper);
        Send(game, MsgId.CCMD_TOWER_SWEEP, refused: "今日已經掃蕩過了");
    }

    [Fact]
    public void A_weakened_shadow_gives_one_chest_until_the_stars_are_reset()
    {
        using var game = WithTeam();
        Send(game, MsgId.CCMD_SVEVENSTAR_CHALLENGE, param2: 1, refused: NotGranted);
        game.Visit(UIID.Sevenstar);
        var altar = game.View<ChallengeYourselfView>();
        game.Click(altar.Weaken_btn);
        game.Click(altar.sure_btn);
        game.Click(altar.cancle_btn);
        game.Read("68%");
        game.Click("登壇");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Sevenstar);
        Send(game, MsgId.CCMD_SVEVENSTAR_RESET, refused: "還有寶箱沒領");

        game.Restart();
        game.Visit(UIID.Sevenstar);
        altar = game.View<ChallengeYourselfView>();
        game.Click(altar.Chests.First().Clear_btn);
        game.TakeReward();
        Send(game, MsgId.CCMD_SVEVENSTAR_BOX, refused: "現在不能領取");
        game.Click("登壇");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Sevenstar);
        altar = game.View<ChallengeYourselfView>();
        game.Click(altar.Chests.ElementAt(1).Clear_btn);
        game.TakeReward();
        game.Click(altar.Replace_btn);
        game.Click(game.View<TipView>().right_btn);
        game.Read("破軍幻影　實力為我軍的 70%");
        Assert.False(game.IsLit("Challenge_Sevenstar"));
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
        game.Click("重新出發");
        game.Click("困難路線");
        Assert.Equal((false, 0), (Journey.IsNormal, Journey.BuffID));
        game.Click("闖關");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Journey);
        long medals = ItemData.Held((int)ItemID.Medal);
        game.Click("開啟寶箱");
        game.TakeReward();
        Assert.Equal(medals + 18, ItemData.Held((int)ItemID.Medal));

        var standing = Journey.HeroRemain.Where(left => left.Hp > 0).ToArray();
        Assert.Contains(Journey.HeroRemain, left => left.Hp < left.MaxHp);
        game.Click("闖關");
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
        game.Until(() => Fights.Instance.Plan.Title == Journey.Opponent!.Card.Nickname);
        Assert.Equal(standing.Select(left => left.Hp), Fights.Instance.Plan.Own.Select(unit => unit.CurHP ?? 0));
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
        Assert.InRange(Journey.Opponent!.Power / power, .5, .61);
        Assert.InRange(Journey.monsters[^1].Power / power, 1, 1.16);

        var foes = Journey.Opponent.LineUp.ConvertAll(seat => seat.Hero);
        game.Click(game.View<JourneyView>().positions[2].figure_btn);
        var popup = game.View<JourneyMatchInfoView>();
        Assert.Equal(foes[2].HeroId, popup.Figure.showID);
        game.Click(popup.Shown<HeroHeadView>()[0].Button);
        Assert.Equal((foes[0].HeroId, Util.Amount(foes[0].FightPower)), (popup.Figure.showID, popup.Power_txt.Text));
        Assert.NotNull(EquipMgr.GetSingleton().GetMonsterEquip(foes[0].Equips![0]));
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
        Refused(JourneyStep.Fight, "不是他", (int)guards[1].Uid);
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
    public void A_holder_is_raided_for_vigour_and_protection_lasts_eight_hours()
    {
        using var game = WithTeam();
        Send(game, MsgId.CCMD_ROBBEDBATTLEEND, new Msg.RobbedFight { Piece = 1 }, refused: NotGranted);
        game.Join("袁本初", Level, (Piece, 2));
        var (vigour, honour) = (ItemData.Held((int)ItemID.Vigour), ItemData.Held((int)ItemID.Honor));
        game.Visit(UIID.EquipRobbed);
        game.Click("青銅虎符");
        game.Click(game.View<EquipRobbedView>().Shown<RobbedItemView>()[^1].icon);
        game.Read("袁本初");
        var row = game.View<RobbedListView>().Shown<RobbedListItemView>().Single(holder => holder.name_txt.Text == "袁本初");
        Fight(game, () => game.Click(row.Node.GetAll<Engine.UI.Button>().Last(button => button.Running && button.Node.Name.EndsWith("_btn"))));
        Assert.Equal((vigour - 2, honour + 2), (ItemData.Held((int)ItemID.Vigour), ItemData.Held((int)ItemID.Honor)));
        Assert.Equal(2, game.OnWorld(world => world.Players.Sum(player => player.Count(Piece))));
        Leave(game, UIID.EquipRobbed);

        long held = ItemData.Held(Piece);
        HoldersModule.GetSiongleton().OneKeyRobbed(Piece);
        game.Until(() => game.IsOpen(UIID.Sweep));
        Assert.Equal(held + 1, ItemData.Held(Piece));
        HoldersModule.GetSiongleton().Protect();
        game.Until(() => Role.Instance.Protected);
        Send(game, MsgId.CCMD_ROB_PROTECT, refused: "已經受到保護");
        game.Pass(TimeSpan.FromHours(8));
        game.Restart();
        Assert.False(Role.Instance.Protected);
    }
}
