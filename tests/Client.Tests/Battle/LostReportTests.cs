using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Competition;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Server.Heroes;
using Qingshi.Server.Legions;

namespace Qingshi.Client.Tests.Battle;

/// <summary>A network that is gone when a fight ends takes its report or the answer along: it counts all the same, and once.</summary>
public sealed class LostReportTests : IDisposable
{
    const int FirstBoss = 50501;

    readonly PlayWorld _game = PlayWorld.InCity(level: 90, (ItemID.Gold, 10_000));

    public LostReportTests()
    {
        _game.OnServer(me => { foreach (var hero in me.Heroes().Owned) (hero.Level, hero.Star, hero.Rare) = (90, 5, 8); });
        _game.Restart();
        _game.LoseNetwork();
        _game.AwaitNetwork(); // from now on it can be lost at any moment
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Until the player is offered to go without the answer.</summary>
    void LoseReport(bool answersOnly)
    {
        _game.WaitForScene(Scene.Game);
        Fights.Instance.Logic.IsAutoFight = true;
        Fights.Instance.Logic.Events.Terminate += _ => _game.LoseNetwork(answersOnly);
        _game.Until(() => Fights.Instance.Logic.State == FightState.Over, patience: 120);
        _game.Read("戰果未能確認");
    }

    /// <summary>Goes home when he has heard how the fight ended, or before.</summary>
    void GoHome(bool isHeard, bool waits)
    {
        if (!waits)
        {
            _game.Click("離開");
            _game.WaitForScene(Scene.Main);
        }
        _game.AwaitNetwork();
        if (isHeard || !waits) _game.Read("戰果已經記下");
        else _game.Until(() => Fights.Instance.IsSettled);
        if (waits) _game.LeaveFight();
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void A_victory_in_the_arena_takes_its_place(bool isHeard, bool waits)
    {
        _game.Visit(UIID.Arena);
        _game.Read("301");
        var card = _game.View<ArenaView>().ground.EnemyList.Last();
        int rank = (int)card.Enemy.rank;
        _game.Click(card.fight_btn);
        _game.Click(_game.View<JourneyMosterStubView>().challenge_btn);
        LoseReport(isHeard);
        GoHome(isHeard, waits);
        _game.Until(() => ArenaModule.GetSiongleton().MyRank == rank);
        _game.Click("戰報");
        _game.Read($"上升 {301 - rank} 名");
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void The_wounds_of_a_legions_boss_are_credited(bool isHeard, bool waits)
    {
        _game.FoundLegion("桃園");
        _game.Click("軍團副本");
        _game.Click("黑山飛燕");
        _game.Click(_game.View<GroupCustomsView>().Start_btn);
        LoseReport(isHeard);
        GoHome(isHeard, waits);
        Assert.Equal(1, Role.Instance.CorpsCopyTimes);
        _game.OnServer(me => Assert.InRange(LegionBosses.BossOf(me.World, me.Legion()!, FirstBoss).Damage[me.Id], 1, long.MaxValue));
    }
}
