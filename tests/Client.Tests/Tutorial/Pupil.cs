using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Tutorial;

/// <summary>Somebody new. He does what the finger shows, and afterwards what it has shown him.</summary>
static class Pupil
{
    const double Patience = 100;



    public static PlayWorld Arrive(int level = 1) => PlayWorld.InCity(options => options with { Lessons = true }, level);

    /// <summary>
    /// Reads what is said, closes what has only one way out, fires the skills that are ready, and otherwise does what the finger
    /// shows.
    /// </summary>
    public static void Follow(PlayWorld game, Func<bool> isThere, HashSet<int>? pointedAt = null)
    {
        for (double acted = game.Played; !isThere(); game.Wait(.25))
        {
            Assert.False(game.IsOpen(UIID.Match) && Fights.Instance is { IsSettled: true, HasWin: false }, "The fight was lost.");
            Assert.True(game.Played < acted + Patience, $"Nothing leads on from {string.Join(", ", UIFace.GetSingleton().OpenList)}"
                + $" at step {GuideBehaviour.Instance.Overlay?.guideId}, stage {BattleMgr.GetBattle().LevelID}, level {Role.Instance.Level}.");
            if (GuideBehaviour.Instance.Overlay is { Target: { } target } overlay)
            {
                Assert.True(pointedAt?.Add(overlay.guideId) != false, $"Step {overlay.guideId} doesn't end.");
                var finger = overlay.hand_obj.WorldPosition;
                if (overlay.Goal?.WorldPosition - finger is { } way) game.Driver.Drag(target, new(way.X, way.Y));
                else game.Driver.Click(Display.ToPixel(new(finger.X, finger.Y)));
            }
            else if (game.IsOpen(UIID.Tip)) game.Click(game.View<TipView>().right_btn);
            else if (game.Sees("確定")) game.Click("確定");
            else if (game.IsOpen(UIID.ShowHero)) continue;
            else if (game.IsOpen(UIID.Dialog)) game.Driver.Press(Key.Space);
            else if (game.IsOpen(UIID.JourneySuccess)) game.TakeReward();
            else if (game.IsOpen(UIID.Match) && Fire(game)) continue;
            else continue;
            acted = game.Played;
        }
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
        UIFace.GetSingleton().GoHome();
        game.Wait(.1);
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
            UIFace.GetSingleton().GoHome();
            game.Wait(.1);
        }
    }

    /// <summary>Fights a stage from the city and back, and casts what is ready. False after a defeat.</summary>
    public static bool Fight(PlayWorld game, int stage)
    {
        var before = Fights.Instance.Plan;
        BattleMgr.GetBattle().OpenLevel(stage);
        Follow(game, () =>
        {
            // A chapter's title and a lesson take clicks for themselves.
            if (game.IsOpen(UIID.Customs) && !game.IsOpen(UIID.BattleShade) && GuideBehaviour.Instance.Overlay == null) game.Click("出戰");
            return !ReferenceEquals(Fights.Instance.Plan, before);
        });
        Follow(game, () => Fights.Instance.IsSettled);
        bool won = Fights.Instance.HasWin;
        game.LeaveFight();
        return won;
    }
}
