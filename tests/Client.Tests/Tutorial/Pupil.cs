using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tutorial;

/// <summary>Somebody new. He does what the finger shows, and afterwards what it has shown him.</summary>
static class Pupil
{
    /// <summary>The lessons lead up to it.</summary>
    public const int FirstFreeStage = 10107;

    const double Patience = 100, FingersPause = 10;

    /// <summary>Who has joined by then.</summary>
    public static readonly int[] FirstHeroes = [11300, HeroRules.FirstGuest, HeroRules.FirstHero, HeroRules.SecondGuest, 11930];

    static GuideView? Overlay => GuideBehaviour.Instance.Overlay;

    public static PlayWorld Arrive(int level = 1) => PlayWorld.InCity(options => options with { Lessons = true }, level);

    /// <summary>
    /// Reads what is said, closes what has only one way out, fires the skills that are ready, and otherwise does what the finger
    /// shows.
    /// </summary>
    public static void Follow(PlayWorld game, Func<bool> isThere, HashSet<int>? pointedAt = null)
    {
        double levelled = game.Played;
        for (double acted = game.Played; !isThere(); game.Wait(.25))
        {
            if (!game.IsOpen(UIID.TeamUpgrade)) levelled = game.Played;
            Assert.False(game.IsOpen(UIID.Match) && Fights.Instance is { IsSettled: true, HasWin: false }, "The fight was lost.");
            Assert.True(game.Played < acted + Patience, $"Nothing leads on from {string.Join(", ", UIFace.GetSingleton().OpenList)}"
                + $" at step {Overlay?.guideId}, stage {BattleMgr.Instance.LevelID}, level {Role.Instance.Level}.");
            // At a new level the finger may still come.
            if (game.IsOpen(UIID.TeamUpgrade) && Overlay?.Target == null && game.Played < levelled + FingersPause) continue;
            if (Act(game, pointedAt)) acted = game.Played;
        }
    }

    /// <summary>Does the next thing that is plain to do, if there is any.</summary>
    public static bool Act(PlayWorld game, HashSet<int>? pointedAt = null)
    {
        if (Overlay is { Target: { } target } overlay)
        {
            Assert.True(pointedAt?.Add(overlay.guideId) != false, $"Step {overlay.guideId} doesn't end.");
            var finger = overlay.hand_obj.WorldPosition;
            if (overlay.Goal?.WorldPosition - finger is { } way) game.Driver.Drag(target, new(way.X, way.Y));
            else game.Driver.Click(Display.ToPixel(new(finger.X, finger.Y)));
        }
        else if (game.IsOpen(UIID.TeamUpgrade)) game.Click(game.View<TeamUpgradeView>().exit_btn);
        else if (game.Sees("確定")) game.Click("確定");
        else if (game.IsOpen(UIID.ShowHero)) return false;
        else if (game.IsOpen(UIID.Dialog)) game.Driver.Press(Key.Space);
        else if (game.IsOpen(UIID.JourneySuccess)) game.TakeReward();
        else return game.IsOpen(UIID.Match) && Fire(game);
        return true;
    }

    /// <summary>Clicks on a head that glows.</summary>
    static bool Fire(PlayWorld game)
    {
        if (game.View<MatchUIView>().Heads.Values.FirstOrDefault(head => head.IsActiveSkillEnable) is not { } ready) return false;
        game.Driver.Click(ready.fire_obj);
        return true;
    }

    /// <summary>Gear, its strength and the level of each who fights.</summary>
    public static void RaiseHeroes(PlayWorld game)
    {
        GoHome(game);
        foreach (int id in Role.Instance.GetStubData(StubType.PVE).Select(seat => seat.Hero).ToArray())
        {
            game.Click(game.View<MainView>().Hero_btn);
            game.Click(game.View<HeroView>().showList.Single(card => card.HeroID == id));
            var details = game.View<HeroDetailView>();
            game.Click(details.Dress_btn);
            game.Click(details.Intensify_btn);
            game.Wait(.2);
            if (game.IsOpen(UIID.Tip)) game.Click(game.View<TipView>().right_btn);
            game.Wait(.6);
            if (HeroMgr.Instance.GetHeroData(id)!.Level < Role.Instance.Level)
            {
                game.Click(details.Add_btn);
                game.Click(game.View<ExpPoolView>().levelup_btn);
            }
            GoHome(game);
        }
    }

    /// <summary>Wins a stage, from the city and back.</summary>
    public static void Win(PlayWorld game, int stage)
    {
        GoHome(game);
        var before = Fights.Instance.Plan;
        game.Click(game.View<MainView>().folding_btn);
        Settle(game);
        game.Click(game.View<BattleView>().Stages.Single(node => node.ID == stage).enter_btn);
        Settle(game);
        game.Click("出戰");
        Follow(game, () => !ReferenceEquals(Fights.Instance.Plan, before));
        Follow(game, () => Fights.Instance.IsSettled);
        game.LeaveFight();
    }

    /// <summary>In the city a lesson may wait, and lead him away again.</summary>
    static void GoHome(PlayWorld game)
    {
        do
        {
            Settle(game);
            UIFace.GetSingleton().GoHome();
            Settle(game);
        }
        while (game.IsOpen(UIID.BattleNew));
    }

    /// <summary>Hears and does what comes up by itself.</summary>
    static void Settle(PlayWorld game)
    {
        game.Wait(1);
        Follow(game, () => Overlay == null && !game.Sees("確定")
            && !new[] { UIID.Dialog, UIID.BattleShade, UIID.TeamUpgrade }.Any(game.IsOpen));
    }
}
