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
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tutorial;

/// <summary>
/// Newcomers who won't be led: at each step of each lesson they do something else, before the finger comes and when it is there.
/// </summary>
public sealed class WilfulTests
{
    /// <summary>Seconds without anything to do after which he looks for his own way.</summary>
    const double Bored = 4;

    /// <summary>At the first stage that isn't won by itself, nobody should need more.</summary>
    const int Tries = 3, FirstHardStage = 10104;

    static readonly Dictionary<string, Action<PlayWorld>> s_whims = new()
    {
        ["steps back"] = game => game.Driver.Press(Key.Escape),
        ["goes home"] = _ =>
        {
            if (SceneMgr.Instance.SceneName == Scene.Main) UIFace.GetSingleton().CallHome();
            else if (Fights.Instance.IsSettled) UIFace.GetSingleton().GoHome();
        },
        ["chats"] = game =>
        {
            if (GuidePaths.Front()?.GetView() is not MainView) return;
            game.OpenChat();
            game.Wait(.5);
            game.Driver.Press(Key.Escape);
        },
        ["signs out"] = game => game.SwitchTo(PlayWorld.Name),
        ["has no copper"] = game => game.OnServer(player => player.Take(ItemID.Cash, player.Count(ItemID.Cash))),
        ["has done it already"] = DoEverything,
    };

    public static TheoryData<string> Whims => [.. s_whims.Keys];

    static GuideView? Overlay => GuideBehaviour.Instance.Overlay;

    static BattleMgr Campaign => BattleMgr.Instance;

    [Theory, MemberData(nameof(Whims))]
    public void Who_does_something_else_at_each_step_has_the_same_heroes_in_the_end_and_is_free(string whim)
    {
        using var game = Pupil.Arrive();
        Assert.True(Play(game, s_whims[whim], Pupil.FirstFreeStage, heeds: true) < Tries);
        Assert.Equal(Pupil.FirstHeroes, HeroMgr.Instance.UnLockHero.Select(hero => hero.HeroId).Order());

        game.Restart();
        game.Wait(2);
        Pupil.Follow(game, () => Overlay == null && !game.IsOpen(UIID.Dialog));
        UIFace.GetSingleton().GoHome();
        game.Click(game.View<MainView>().knapsack_btn);
        Assert.True(game.IsOpen(UIID.Bag));
    }

    [Fact]
    public void Who_heeds_nothing_until_he_loses_is_told_what_turns_the_defeat()
    {
        using var game = Pupil.Arrive();
        Assert.InRange(Play(game, s_whims["goes home"], FirstHardStage + 1, heeds: false), 1, Tries - 1);
    }

    /// <summary>Leaves each step of a lesson once, in his way, and fights on until a stage is open.</summary>
    /// <param name="heeds">Whether he follows the finger when it comes again; otherwise he does so only after a defeat.</param>
    /// <returns>The lost fights.</returns>
    static int Play(PlayWorld game, Action<PlayWorld> whim, int stage, bool heeds)
    {
        var seen = new HashSet<(int Step, bool Points)>();
        var lost = new HashSet<FightPlan>(ReferenceEqualityComparer.Instance);
        for (double acted = 0; Campaign.LevelID < stage; game.Wait(.25))
        {
            if (SceneMgr.Instance.IsLoadingScene) continue;
            bool fights = game.IsOpen(UIID.Match) && !Fights.Instance.IsSettled;
            if (game.IsOpen(UIID.Match) && Fights.Instance is { IsSettled: true, HasWin: false }) lost.Add(Fights.Instance.Plan);
            bool looksAway = !heeds && lost.Count == 0 && !fights && Overlay is { Target: not null, item_trf.Active: false };
            if (Overlay is { } overlay && lost.Count == 0 && seen.Add((overlay.guideId, overlay.Target != null))) whim(game);
            else if ((looksAway || !Pupil.Act(game)) && !fights)
            {
                if (game.Played < acted + Bored) continue;
                GoOn(game);
            }
            acted = game.Played;
        }
        return lost.Count;
    }

    /// <summary>One step of his own towards the next stage.</summary>
    static void GoOn(PlayWorld game)
    {
        switch (GuidePaths.Front()?.GetView())
        {
            case MainView city: game.Click(city.folding_btn); break;
            case BattleView map: game.Click(map.Stages.Single(stage => stage.ID == Campaign.LevelID).enter_btn); break;
            case CustomsPassView: game.Click("出戰"); break;
            case MatchUIView: game.LeaveFight(); break;
            default: UIFace.GetSingleton().GoHome(); break;
        }
    }

    /// <summary>All that a lesson might show him, as soon as it can be done.</summary>
    static void DoEverything(PlayWorld game)
    {
        if (SceneMgr.Instance.SceneName != Scene.Main) return;
        var (heroes, module) = (HeroMgr.Instance, HeroModule.GetSiongleton());
        foreach (var guest in heroes.Heros)
            if (!guest.UnLock && heroes.CheckUnLock(guest.HeroId)) module.OnUnLockHero(guest.HeroId);
        if (RecruitModule.IsFree(LotteryType.HighOne)) RecruitModule.GetSiongleton().OnLottery(LotteryType.HighOne);
        game.Wait(.2);
        foreach (var hero in heroes.UnLockHero.ToArray())
        {
            if (hero.Level < Role.Instance.Level) module.OnHeroLevelUp(hero.HeroId, Role.Instance.Level);
            OneKey.Dress(hero);
        }
        var lineUp = FormationRules.FirstPlaces.Zip(heroes.UnLockHero.Select(hero => hero.HeroId)).ToArray();
        Client.GetSiongleton().Send(MsgId.CCMD_SAVE_FORMATION, StubModule.Describe(StubType.PVE, lineUp), param1: Role.Instance.RoleId);
        StubModule.Store(StubType.PVE, lineUp);
        game.Wait(.2);
    }
}
