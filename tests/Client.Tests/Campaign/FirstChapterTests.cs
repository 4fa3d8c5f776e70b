using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Campaign;

/// <summary>Stages as they are fought, from the map to the result and back.</summary>
public sealed class FirstChapterTests
{
    /// <summary>They join during the lessons.</summary>
    const int HuaTuo = HeroRules.FirstGuest + HeroRules.AsItem, HuaXiong = HeroRules.SecondGuest + HeroRules.AsItem;

    const double LongFight = 240;

    static BattleMgr Campaign => BattleMgr.Instance;

    /// <summary>Fights the stage whose panel is open, reading whatever is said, and tells how many dialogues there were.</summary>
    static int Fight(PlayWorld game)
    {
        var (before, said, dialog) = (Fights.Instance.Plan, 0, (UIDialogCtrl)UIFace.GetSingleton().GetCtrl(UIID.Dialog)!);
        var fight = Fights.Instance.Logic;
        fight.Random = new(1);
        game.Click("出戰");
        game.Until(() =>
        {
            if (fight.State == FightState.Fight) fight.IsAutoFight = true;
            said += dialog.IsOpen() ? 1 : 0;
            while (dialog.IsOpen() && !game.IsOpen(UIID.ShowHero)) dialog.ClickDialog();
            UIFace.GetSingleton().Close(UIID.ShowHero);
            return !ReferenceEquals(Fights.Instance.Plan, before) && Fights.Instance.IsSettled;
        }, LongFight);
        game.Wait(1);
        UIFace.GetSingleton().Close(UIID.TeamUpgrade);
        return said;
    }

    /// <summary>As the lessons do it, out of the pool that victories fill.</summary>
    static void Train(PlayWorld game)
    {
        foreach (var hero in HeroMgr.Instance.UnLockHero.Where(hero => hero.Level < Role.Instance.Level))
            HeroModule.GetSiongleton().OnHeroLevelUp(hero.HeroId, Role.Instance.Level);
        game.Until(() => HeroMgr.Instance.UnLockHero.All(hero => hero.Level == Role.Instance.Level));
    }

    [Fact]
    public void A_new_player_fights_through_the_first_chapter_into_the_second()
    {
        using var game = PlayWorld.InCity(level: 1, (HuaTuo, 1), (HuaXiong, 1));
        game.Click(game.View<MainView>().folding_btn);
        game.Read("公元 184 年");
        game.Until(() => !game.IsOpen(UIID.BattleShade));
        for (int stage = 10101; stage <= 10110; stage++)
        {
            // Past the first stages the marker's walk ends in the panel.
            if (stage <= 10105) game.Click(game.View<BattleView>().Stages.Single(node => node.ID == stage).enter_btn);
            Assert.Equal(stage, game.View<CustomsPassView>().CustomsID);
            if (HeroMgr.Instance.UnLockHero.Count > Role.Instance.GetStubData(StubType.PVE).Count)
            {
                game.Click(game.View<CustomsPassView>().embattle_btn);
                game.Click("一鍵上陣");
                game.Wait(.3);
                game.Click(game.View<StubView>().StubCommit_btn);
            }
            Train(game);
            int dialogues = Fight(game);
            Assert.True(Campaign.GetSection(stage)!.Completed, $"{stage} was lost.");
            if (stage == 10110) Assert.Equal(2, dialogues);
            game.Click("下一關");
            if (stage != 10103) continue;
            game.Driver.Press(Key.Escape);
            game.WaitForScene(Scene.Main);
            game.Click(game.View<MainView>().folding_btn);
        }
        game.Read("公元 190–192 年");
        var standing = Standing();
        Assert.Equal((10201, 8, 5), (standing.Stage, standing.Level, standing.Heroes));
        Assert.InRange(standing.Stars, 9, 15);

        // Who gives up finds the map of that stage, though he had left his city from another.
        game.Until(() => !game.IsOpen(UIID.BattleShade));
        Campaign.CloseDialogue(10201);
        Campaign.OnStartFight(10201, 0, 0);
        game.Until(() => Fights.Instance.Logic.State == FightState.Fight);
        game.LeaveFight();
        Assert.Equal(102, game.View<BattleView>().ChapterID);

        game.Restart();
        Assert.Equal(standing, Standing());

        // Who fights an old stage again is led on to where he stands.
        Campaign.OpenLevel(10102);
        Fight(game);
        game.Click("下一關");
        Assert.Equal(10201, game.View<CustomsPassView>().CustomsID);

        static (int Stage, int Level, int Heroes, int Stars, int Attempts, int Power) Standing() => (
            Campaign.LevelID, Role.Instance.Level, Role.Instance.GetStubData(StubType.PVE).Count, Campaign.GetCopyData(101)!.StarCount,
            Campaign.AttemptsLeft(10110), Role.Instance.GetStubFightPower(StubType.PVE));
    }

    [Fact]
    public void A_defeat_costs_nothing_leads_back_to_the_map_and_tells_no_story_twice()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.OnServer(player => Stages.WinUpTo(player, 103));
        long stamina = game.OnServer(player => player.Count(ItemID.Power));
        Campaign.OpenLevel(10310);
        Assert.Equal(0, Fight(game));
        Assert.False(Fights.Instance.HasWin);
        Assert.Equal((3, 10), (Campaign.GetSectionStarNum(10310), Campaign.AttemptsLeft(10310)));
        Assert.Equal(stamina, game.OnServer(player => player.Count(ItemID.Power)));
        ReturnToMap(103);

        Campaign.OpenLevel(10401);
        game.Read("公元 195");
        game.Until(() => !game.IsOpen(UIID.BattleShade));
        Assert.Equal(1, Fight(game));
        ReturnToMap(104);
        Campaign.OpenCustoms(10401);
        Assert.Equal(0, Fight(game));
        ReturnToMap(104);

        // Nor what a leader says in the midst of a fight.
        foreach (int heard in (int[])[10410, 104103]) Campaign.CloseDialogue(heard);
        Campaign.OnStartFight(10410, 0, 0);
        Assert.Equal(10410, Fights.Instance.Plan.StageId);
        Assert.Empty(Fights.Instance.Plan.Stories[^1]);

        void ReturnToMap(int chapter)
        {
            game.Click("離開");
            game.WaitForScene(Scene.Main);
            Assert.Equal(chapter, game.View<BattleView>().ChapterID);
            game.Wait(.5);
            Assert.False(game.IsOpen(UIID.BattleShade));
        }
    }
}
