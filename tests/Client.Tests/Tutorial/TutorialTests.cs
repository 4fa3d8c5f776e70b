using System.Numerics;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Competition;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Playing.Month;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tutorial;

/// <summary>The lessons, as somebody has them who does what the finger says and nothing else.</summary>
public sealed class TutorialTests
{
    const int FirstSummon = 1, FirstFight = 10, SecondPlace = 13, FreeDraw = 14, Entrance = 21;
    const int GearAgain = 25, PlaceAgain = 26, MissedLevel = 33, Defeat = 35, DefeatOfFew = 36, DefeatOfAll = 37, Chest = 62;
    const int FirstHardStage = 10104;
    const int FirstFunction = 80, HuaTuo = 11320, HuangfuSong = 11300, GongsunZan = 11340, ZhaoE = 11930;

    static GuideBehaviour Driver => GuideBehaviour.Instance;

    static BattleMgr Campaign => BattleMgr.Instance;

    static Node? Target => Driver.Overlay?.Target;

    [Theory, InlineData(1280, 720), InlineData(1440, 1080)]
    public void The_finger_leads_through_all_first_lessons_without_a_lost_fight(int width, int height)
    {
        using var game = Pupil.Arrive();
        Display.Resize(width, height);
        var pointedAt = new HashSet<int>();
        Pupil.Follow(
            game, () => Fights.Instance is { Logic.State: FightState.Fight, Plan.StageId: FirstHardStage }, pointedAt);
        MustSuffice(Fights.Instance.Plan);
        Pupil.Follow(game, () => BattleMgr.Instance.LevelID == Pupil.FirstFreeStage && Target?.Name == "folding_btn", pointedAt);

        // The chest has its lesson when it is full, and three stars in each of three fights are still a matter of luck.
        game.OnServer(player => Array.ForEach([10102, 10104, 10106], stage => player.Campaign().Stars[stage] = CampaignRules.MostStars));
        game.Restart();
        Pupil.Follow(game, () => !Driver.Pending.Contains(Chest) && Driver.Overlay == null, pointedAt);
        game.TakeReward();

        var first = JsonMgr.GetSingleton().GetGuideGroupArray()
            .Where(lesson => lesson.ID < FirstFunction)
            .Where(lesson => lesson.ID is not (GearAgain or PlaceAgain or Defeat or DefeatOfFew or DefeatOfAll));
        Assert.Empty(first.SelectMany(lesson => lesson.guids).Except(pointedAt));
        Assert.Equal(Pupil.FirstHeroes, Role.Instance.HeroesOf(StubType.PVE).Select(hero => hero.HeroId).Order());
        Assert.All(HeroMgr.Instance.UnLockHero, hero => Assert.InRange(hero.Level, Role.Instance.Level - 1, Role.Instance.Level));
        Assert.Contains(HeroMgr.Instance.GetHeroData(HuangfuSong)!.GetEquip()!, piece => piece?.StrengthenLv == 5);
        game.Restart();
        Assert.All(Driver.Pending, lesson => Assert.True(lesson is Defeat or DefeatOfFew or DefeatOfAll or >= FirstFunction));
    }

    /// <summary>The lessons count on three stars, which want nobody to fall.</summary>
    static void MustSuffice(FightPlan plan)
    {
        var tables = JsonMgr.GetSingleton();
        Assert.InRange(tables.GetCopyLevelByID(plan.StageId)!.combat, 1, Role.Instance.GetStubFightPower(StubType.PVE));
        var met = new Encounter(
            "", plan.StageId, Role.Instance.Level, plan.Type, [.. plan.Own], [.. plan.Waves.Select(wave => wave.ToList())], plan.Recovers);
        Assert.InRange(met.Refight(new(tables, Assert.Fail), Hand.Automatic, times: 40).Stars, 2.9, 3);
    }

    [Fact]
    public void Who_goes_on_as_he_was_taught_wins_the_second_chapter()
    {
        const int LastStage = 10210;
        using var game = Pupil.Arrive();
        var campaign = BattleMgr.Instance;
        Pupil.Follow(game, () => campaign.LevelID == Pupil.FirstFreeStage && game.IsOpen(UIID.Main));
        for (int level = 0; campaign.GetSection(LastStage) is { Completed: false };)
        {
            // The last stages want more levels than the way to them gives; he earns them where he has won.
            var stage = campaign.GetSection(campaign.LevelID)!;
            if (stage.Row.level > Role.Instance.Level)
                stage = campaign.GetCopyData(102)!.SectionList.Last(won => won.Completed && won.Row.IsLarge());
            if (Role.Instance.Level > level) Pupil.RaiseHeroes(game);
            level = Role.Instance.Level;
            Pupil.Win(game, stage.Id);
        }
    }

    [Fact]
    public void Who_closes_the_game_at_each_step_is_led_on_all_the_same()
    {
        using var game = Pupil.Arrive();
        var seen = new HashSet<int>();
        while (Unseen()) game.Restart();

        bool Unseen()
        {
            Pupil.Follow(game,
                () => BattleMgr.Instance.LevelID == Pupil.FirstFreeStage || Target != null && seen.Add(Driver.Overlay!.guideId));
            return BattleMgr.Instance.LevelID != Pupil.FirstFreeStage;
        }
    }

    [Fact]
    public void A_broken_off_lesson_leaves_its_screen_whole_and_begins_again()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Target?.Name == "folding_btn");
        game.Driver.Click(game.View<MainView>().knapsack_btn.Node);
        Assert.False(game.IsOpen(UIID.Bag));

        game.Restart();
        Pupil.Follow(game, () => Target?.Name == "enter_btn");
        game.SwitchTo("司馬仲達");
        Pupil.Follow(game, () => Target?.Name == "fire_obj");
        Assert.True(Fights.Instance.Logic.FightPause);

        // As when he is sent back to the login.
        var (head, screen) = (Target!.Parent!, game.View<MatchUIView>());
        Driver.Clear();
        Assert.False(Fights.Instance.Logic.FightPause || screen.isInGuide);
        Assert.Null(head.Get<Canvas>());
        game.Click(head["fire_obj"]);

        // Who closes the game in the fight is led into it again.
        game.Restart();
        Pupil.Follow(game, () => Target?.Name == "PVEBack_btn");
        Assert.DoesNotContain(FirstFight, Driver.Pending);
        game.SwitchTo(PlayWorld.Name);
        Pupil.Follow(game, () => Target?.Name == "folding_btn");
    }

    [Fact]
    public void Who_loses_is_led_to_whom_he_can_raise_and_then_shown_the_way_back_to_the_fight()
    {
        using var game = Pupil.Arrive(level: 4);
        game.OnServer(player =>
        {
            foreach (int stage in new[] { 10101, 10102, 10103 }) player.Campaign().Stars[stage] = CampaignRules.MostStars;
        });
        game.OnServer(player =>
        {
            player.Give(ItemID.ExpPool, 2000);
            player.Give(HuaTuo + HeroRules.AsItem, 1);
        });
        Client.GetSiongleton().Send(
            MsgId.CCMD_SAVE_FORMATION, StubModule.Describe(StubType.PVE, FormationRules.FirstPlaces.Zip([GongsunZan, HuaTuo])),
            param1: Role.Instance.RoleId);
        foreach (int lesson in new[] { FreeDraw, Entrance, MissedLevel }) Client.GetSiongleton().Send(MsgId.CCMD_GUIDE_FINISHED, lesson);
        game.Wait(.1);
        game.Restart();
        Obey("folding_btn", "enter_btn", "begin_btn");
        game.ReadDialogue("營裡有你一雙筷子");
        Lose("公孫瓚才 1 級，儲備經驗還夠升級");
        game.ReadDialogue("然後回來打");
        Obey("UpgradeHero_btn", $"{GongsunZan}", "Add_btn", "levelup_btn", "exit_btn", $"{HuaTuo}", "Add_btn", "levelup_btn", "home_btn");
        Assert.All(Role.Instance.HeroesOf(StubType.PVE), hero => Assert.Equal(Role.Instance.Level, hero.Level));

        // Nobody makes him go back.
        game.Until(() => Target?.Name == "folding_btn");
        game.Click(game.View<MainView>().knapsack_btn);
        Assert.True(game.IsOpen(UIID.Bag) && Driver.Overlay == null);
        game.Click(game.View<NavigationView>().home_btn);
        Obey("folding_btn", "enter_btn", "begin_btn");

        // Nobody can rise before the player himself, so he is led to where he earns that.
        Lose("場打過的大關");
        game.ReadDialogue("回涿郡外圍再贏幾場");
        Obey("FailExit_btn", "enter_btn");
        Assert.Equal(10102, game.View<CustomsPassView>().CustomsID);

        void Obey(params string[] steps)
        {
            foreach (string step in steps)
            {
                game.Until(() => Target?.Name == step);
                game.Click(Target!);
            }
        }

        void Lose(string cause)
        {
            game.Until(() => Fights.Instance.Logic.State == FightState.Fight);
            game.Until(() =>
            {
                if (Target?.Name == "fire_obj") game.Click(Target);
                else if (game.IsOpen(UIID.Dialog)) game.Driver.Press(Key.Space);
                return Fights.Instance.IsSettled;
            }, patience: 90);
            Assert.False(Fights.Instance.HasWin);
            Assert.Contains(cause, game.View<MatchUIView>().advice_txt.Text);
        }
    }

    [Fact]
    public void Lessons_pass_over_what_the_player_has_done_and_rewards_stand_in_light()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Fights.Instance.IsSettled);
        double won = game.Played;
        Assert.False(game.Sees("下一關"));
        game.Until(() => Target?.Name == "PVEBack_btn");
        Assert.True(game.Played > won + 2.5);
        Assert.False(Driver.Overlay!.item_trf.Active || Driver.Overlay.finger_obj.Active);
        Assert.True(Driver.Overlay.hand_obj.Active);
        game.Click("戰鬥統計");
        game.Wait(.5);
        Assert.False(Driver.Overlay.hand_obj.Active);
        game.Driver.Press(Key.Escape);
        game.Until(() => Driver.Overlay.hand_obj.Active);

        // Five others are stronger, so there is no place for who joins at the fifth stage.
        var recruited = JsonMgr.GetSingleton().GetHeroArray(false).OrderByDescending(row => row.niubility).Take(5).ToArray();
        game.OnServer(player =>
        {
            foreach (var hero in recruited) player.Give(hero.ID + HeroRules.AsItem, 1);
            player.Give(ZhaoE + HeroRules.AsItem, 1);
            foreach (int stage in new[] { 10101, 10102, 10103, 10104 }) player.Campaign().Stars[stage] = CampaignRules.MostStars;
        });
        game.Restart();
        game.Click(game.View<MainView>().embattle_btn);
        game.Click("一鍵上陣");
        game.Wait(1);
        game.Click("保存");
        Assert.DoesNotContain(Role.Instance.GetStubData(StubType.PVE), seat => seat.Hero == ZhaoE);
        Pupil.Follow(game, () => Driver.Overlay is { guideId: 421 });
    }

    [Theory, InlineData("enter_btn"), InlineData("fire_obj"), InlineData("PVEBack_btn"), InlineData("levelup_btn")]
    public void The_finger_leads_on_after_a_lost_line(string lostAt)
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Target?.Name == lostAt);
        var (lesson, pending) = (Driver.Overlay, Driver.Pending.ToArray());
        game.LoseLine();
        game.Until(() => Target?.Name == lostAt);
        Assert.Same(lesson, Driver.Overlay);
        Assert.Equal(pending, Driver.Pending);
    }

    [Fact]
    public void A_fight_goes_on_when_the_head_that_it_waits_for_glows_no_longer()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Target?.Name == "fire_obj");
        Target!.Active = false; // a blow that was on its way has stunned him
        game.Until(() => !Fights.Instance.Logic.FightPause);
    }

    [Fact]
    public void The_first_order_is_taught_where_the_player_gives_it()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Target?.Name == "enter_btn");
        Assert.True(Fights.Instance.Start(SampleFights.Duel() with { Type = EFightType.Exercise }));
        game.Until(() =>
        {
            Assert.False(Fights.Instance.Logic.FightPause && Driver.Overlay != null);
            return Fights.Instance.Logic.State == FightState.Over;
        }, patience: 200);
        Assert.Contains(FirstFight, Driver.Pending);
    }

    [Fact]
    public void A_lesson_is_over_when_its_target_is_missing_or_its_hero_has_joined_already()
    {
        using var game = Pupil.Arrive();
        game.Until(() => game.IsOpen(UIID.Dialog));
        game.View<MainView>().folding_btn.Node.Active = false;
        game.OnServer(player => player.Give(HuaTuo + HeroRules.AsItem, 1));
        game.OnServer(player => player.Give(HuaTuo, 20));
        Pupil.Follow(game, () => Target?.Name == "embattle_btn");
        game.Restart();
        Assert.Empty(Driver.Pending.Intersect([FirstFight, FirstSummon]));
    }

    [Fact]
    public void A_click_that_leads_elsewhere_ends_the_lesson_which_then_only_reminds()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Target?.Name == "folding_btn");
        game.View<MainView>().folding_btn.Opens(UIID.Bag);
        game.Click(Target!);
        game.Until(() => Driver.Overlay == null);
        Assert.True(game.IsOpen(UIID.Bag));
        game.Click(game.View<NavigationView>().home_btn);
        game.Until(() => Target?.Name == "folding_btn");
        game.Click(game.View<MainView>().embattle_btn);
        Assert.True(game.IsOpen(UIID.Stub));
    }

    [Fact]
    public void The_first_drag_goes_on_after_a_click_beside_the_finger_and_is_asked_for_once()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Driver.Overlay?.Goal != null);
        game.Driver.Click(new Vector2(4, 400));
        game.Wait(1);
        Assert.NotNull(Driver.Overlay?.Goal);

        Driver.NewGuideGroup(SecondPlace);
        Pupil.Follow(game, () => BattleMgr.Instance.LevelID == 10103);
    }

    [Fact]
    public void Each_later_function_is_shown_as_it_opens_and_a_click_beside_the_finger_declines()
    {
        using var game = Veteran();
        BattleMgr.Instance.OpenLevel(10102);
        Pupil.Follow(game, () => Target?.Name == "operation_btn");
        Decline();
        foreach (var lesson in FirstVisits)
        {
            Reach(game, level: lesson.Numbers()[0]);
            var pointedAt = new HashSet<int>();
            Pupil.Follow(game, () => pointedAt.Count == 1 && Target != null, pointedAt);
            Assert.Equal(lesson.guids[0], Driver.Overlay!.guideId);
            Decline();
        }
        game.Restart();
        Assert.DoesNotContain(Driver.Pending, lesson => lesson >= FirstFunction);

        void Decline()
        {
            game.Driver.Click(new Vector2(4, 400));
            game.Until(() => Driver.Overlay == null);
            UIFace.GetSingleton().GoHome();
            game.Wait(.1);
        }
    }

    [Fact]
    public void Who_jumps_over_the_level_of_a_function_has_its_lesson_at_his_first_visit()
    {
        using var game = Veteran();
        Reach(game, level: 14);
        game.Click(game.View<TeamUpgradeView>().exit_btn);
        game.Restart();
        game.Visit(UIID.Arena);
        game.Read("競技場開了");
        Pupil.Follow(game, () => Target?.Name == "fight_btn");
        var cards = game.View<ArenaView>().ground.EnemyList;
        Assert.Same(cards.Last(), Target!.GetAbove<ArenaNodeView>());
    }

    [Fact]
    public void Who_fills_the_chest_on_his_way_to_the_next_stage_is_shown_it_there()
    {
        const int Fragment = 70021, Stage = 10108;
        using var game = Veteran();
        game.OnServer(player =>
        {
            var stars = player.Campaign().Stars;
            foreach (int won in stars.Keys.ToArray())
                if (won >= Stage) stars.Remove(won);
            stars[10106] = 2;
            player.Give(Fragment, 1);
        });
        game.Restart();
        Pupil.Follow(game, () => Driver.Overlay == null && game.IsOpen(UIID.Main));
        Campaign.CloseDialogue(Stage);
        Campaign.OpenLevel(Stage);
        game.Read("公元 184 年");
        game.Until(() => !game.IsOpen(UIID.BattleShade));
        game.Click("出戰");
        game.Until(() => Fights.Instance is { Logic.State: FightState.Fight, Plan.StageId: Stage });
        var plan = Fights.Instance.Plan;
        Fights.Instance.Start(plan with { Waves = [[plan.Waves[0].First() with { MaxHP = 1 }]] });
        game.Click("下一關");
        game.ReadDialogue("寶箱就在地圖底下");
        game.Until(() => Target?.Name == "Clear_btn");
    }

    /// <summary>Those to which the window of a new level leads.</summary>
    static IEnumerable<GuideGroup> FirstVisits => JsonMgr.GetSingleton().GetGuideGroupArray()
        .Where(lesson => lesson.ID >= FirstFunction && lesson.trigger == (int)GuideTrigger.FromLevel && lesson.panel != (int)UIID.Customs);

    /// <summary>He has the first lessons behind him, and those of the functions before him.</summary>
    static PlayWorld Veteran()
    {
        var game = Pupil.Arrive(level: 11);
        game.OnServer(player => Stages.WinUpTo(player, 101));
        game.Restart();
        return game;
    }

    static void Reach(PlayWorld game, int level) => game.OnServer(player =>
    {
        player.Role.Level = level;
        player.Did(DeedKind.LevelReached);
        player.SendRecord();
    });
}
