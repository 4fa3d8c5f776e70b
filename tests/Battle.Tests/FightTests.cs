/*
 * Covers the course of a fight: its states and waves, walking in, time limit, summons, story and
 * recovery between rounds. Most tests begin a fight through TestTables.Begin; those concerned with
 * the setup itself call SetFightUnit and CreateFight in that order. They then move the clock by
 * Update or FightRunner.Run, or set health directly to force a death at a chosen moment.
 */
using JsonData;
using Qingshi.Tables;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

public class FightTests
{
    /// <summary>
    /// New for each test, as xUnit makes an instance for every one, so the numbers and stories set
    /// below stay within their test.
    /// </summary>
    readonly TestTables tables = new();

    [Fact]
    public void A_fight_goes_through_its_waves_to_the_end()
    {
        var fight = new FightLogic(tables.Build(), new Random(5));
        Assert.True(fight.SetFightUnit(
            [Unit(stub: 51), Unit(stub: 53)], [[Unit(stub: 52, hp: 400)], [Unit(stub: 53, hp: 400)]], EFightType.Pve, treasure: 3));
        var (states, treasures) = (new List<FightState>(), 0);
        // Listening begins after SetFightUnit, and Init is still among the states seen: it is
        // announced only when the fight is created.
        fight.Events.FightStateChange += states.Add;
        fight.Events.CreateTreasure += (_, count) => treasures += count;

        Assert.InRange(FightRunner.Run(fight), 5, 40);

        Assert.True(fight.HasWin);
        Assert.Equal(
            [
                FightState.Init, FightState.Prepare, FightState.Fight, FightState.Continue, FightState.Prepare, FightState.Fight,
                FightState.Over
            ],
            states);
        // The counts are added up, so it does not matter over how many drops the three treasures
        // are spread.
        Assert.Equal(3, treasures);
    }

    /// <summary>Whoever leaves his place while others still walk in, for a rounding error's sake, has won half the fight.</summary>
    [Theory]
    [InlineData(1 / 30f)]
    [InlineData(1 / 60f)]
    [InlineData(0.0171f)]
    public void Everybody_begins_in_his_place(float step)
    {
        // All 25 places, 11 to 55, are taken on both sides, so the longest and the shortest ways
        // in are both walked.
        var all = Enumerable.Range(1, 5)
            .SelectMany(column => Enumerable.Range(1, 5).Select(row => Unit(stub: 10 * column + row))).ToArray();
        var fight = new FightLogic(tables.Build(), new Random(1));
        Assert.True(fight.SetFightUnit(all, [all], EFightType.Arena));
        // Positions are checked at the very moment the state turns to Fight, before anybody can
        // leave. For other states the list is empty and the assertion passes.
        fight.Events.FightStateChange += state => Assert.All(
            state == FightState.Fight ? fight.AllFighters : [],
            unit => Assert.Equal(PathFinder.Grid2Pos(PathFinder.Stub2FightPos(1, unit.IsEnemy, unit.StubPos)), unit.CurPos));
        fight.CreateFight();
        while (fight.State == FightState.Prepare)
            fight.Update(step);
        // The walk takes about two seconds whatever the step, including one that does not divide
        // them evenly.
        Assert.InRange(fight.AccRoundTime, 1.9f, 2.1f);
    }

    [Fact]
    public void Time_runs_out_only_while_somebody_can_still_fight()
    {
        // Number 1001 is the time limit of a round, here ten seconds.
        tables.Numbers[1001] = 10;
        var fight = tables.Begin(new Fate(), [Unit(Archer)], [Unit(Archer)], [Unit(Archer)]);
        while (fight.AccRoundTime < 9.99f)
            fight.Update(0.01f);
        // The first wave dies just before the limit. Ten more seconds then pass, but between waves
        // nobody is left to fight, so the clock must not end the fight.
        fight.EnemyFighters[0][0].CurHP = 0;
        for (int i = 0; i < 10; i++)
            fight.Update(1);
        Assert.Equal((FightState.Continue, false), (fight.State, fight.HasFinished));

        // This call lets the next wave begin. Time then runs out against living enemies, and that
        // counts as a defeat.
        fight.OnFightMaskOver();
        while (fight.State != FightState.Over)
            fight.Update(0.1f);
        Assert.False(fight.HasWin);
        Assert.InRange(fight.AccRoundTime, 10, 10.3f);
    }

    /// <summary>Units that nobody knows are left out, impossible places are changed, and an empty side is refused.</summary>
    [Fact]
    public void A_line_up_from_outside_is_put_right_or_refused()
    {
        var fight = new FightLogic(tables.Build(), new Random(1));
        // Both enemies are dropped, one for an unknown hero and one for an attack that is not a
        // number. That leaves the side empty, so the whole line-up is refused and no fight can be
        // created from it.
        Assert.False(fight.SetFightUnit([Unit()], [[Unit(hero: 77), Unit() with { Atk = float.NaN }]], EFightType.Arena));
        Assert.False(fight.CreateFight());

        // Place 99 does not exist and 51 is taken twice. The units concerned are moved to free
        // places instead of being dropped, and only the unknown hero is left out.
        Assert.True(fight.SetFightUnit([Unit(stub: 99), Unit(stub: 51), Unit(stub: 51), Unit(hero: 77)], [[Unit()]], EFightType.Arena));
        Assert.Equal([51, 52, 53], fight.Fighters.Select(unit => unit.StubPos));
        Assert.True(fight.IsAutoFight);
        Assert.False(fight.AllowChangeAutoFight);
        FightRunner.Run(fight);
        Assert.Equal(FightState.Over, fight.State);
    }

    [Fact]
    public void The_last_screen_may_close_after_the_next_fight_was_prepared()
    {
        var fight = tables.Begin(new Fate(), [Unit()], [[Unit()]]);
        fight.Update(1);
        Assert.NotEqual(0, fight.GetRecordTime());
        // The next fight is set up before Clear is called for the last one. Clear must therefore
        // leave the new settings alone, and RecordFight is still true afterwards.
        fight.SetFightUnit([Unit()], [[Unit()]], EFightType.March, isRecord: true);
        fight.FightOverAward = false;
        fight.Clear();
        Assert.Equal((true, false), (fight.RecordFight, fight.FightOverAward));
        Assert.True(fight.CreateFight());
        // Who is summoned on the way in stands at the beginning of the record.
        fight.Update(1);
        Assert.Equal((FightState.Prepare, 0), (fight.State, fight.GetRecordTime()));
    }

    [Fact]
    public void Summons_fill_the_front_and_leave_with_the_round()
    {
        var fight = tables.Begin(new Fate(), [Unit(Archer)], [Unit(Archer)], [Unit(Archer)]);
        // Six soldiers without a fixed cell fill the column 20 to 24, and the sixth starts the one
        // behind at 15. A cell asked for by number is used as it is, as with 33, while 9999 lies
        // off the grid and becomes 75.
        fight.Summon(Soldier, 1, false, 6, 0);
        fight.Summon(Soldier, 1, false, 1, 33);
        fight.Summon(Soldier, 1, false, 1, 9999);
        Assert.Equal([20, 21, 22, 23, 24, 15, 33, 75], fight.AllFighters.Where(unit => unit.IsSummon).Select(unit => unit.GridPos));

        // Living summons do not keep a side in the fight: it is lost once the last real unit has
        // fallen.
        fight.Fighters[0].CurHP = 0;
        Assert.True(fight.HasFinished);
        fight.Update(0.1f);
        fight.Update(0.1f);
        Assert.Equal((FightState.Over, false), (fight.State, fight.HasWin));
        Assert.All(fight.AllFighters.Where(unit => unit.IsSummon), unit => Assert.True(unit.IsDead));
    }

    [Fact]
    public void The_story_speaks_sends_help_and_holds_the_end()
    {
        tables.Stories.AddRange(
        [
            new Story { ID = 1, condition = 3, param1 = 4.7f, action = 2, actparam = Soldier },
            new Story { ID = 2, condition = 4, param1 = Swordsman, param2 = 0.5f, action = 1, actparam = 8 },
            new Story { ID = 3, condition = 2, action = 1, actparam = 9 },
            new Story { ID = 4, condition = 2, action = 3 }
        ]);
        var fight = new FightLogic(tables.Build(), new Random(1));
        fight.SetFightUnit([Unit(hp: 100_000)], [[Unit()]], EFightType.Pve);
        // Stories 1 to 3 belong to the first set and 4 to the second. Row 4 is the one that keeps
        // the fight open after the victory.
        fight.SetStoryData(1, [1, 2, 3]);
        fight.SetStoryData(2, [4]);
        var told = new List<string>();
        fight.Events.ShowDialog += id => told.Add($"{id}");
        fight.Events.CreateSummon += unit => told.Add($"help at {fight.AccRoundTime:0}");

        fight.CreateFight();
        // A fixed number of steps is used because the fight does not reach Over by itself; it
        // waits for the dialog to be closed.
        for (int i = 0; i < 2000; i++)
            fight.Update(FightRunner.Step);

        Assert.Equal(["help at 4", "8", "9"], told);
        Assert.Equal((true, FightState.Fight), (fight.HasWin, fight.State));
        fight.OnCloseDialog(0);
        Assert.Equal(FightState.Over, fight.State);
    }

    [Fact]
    public void Survivors_recover_up_to_their_maximum()
    {
        // Half of the maximum would give 800 + 500 = 1300, so the expected 1000 shows the cap.
        var wounded = Unit(Archer) with { HPRec = 0.5f, VigourRec = 150, CurHP = 800 };
        var fight = tables.Begin(new Fate(), [wounded], [Unit(Archer)], [Unit(Archer)]);
        // The blow ends the first wave, and a second one is waiting, so the recovery between
        // rounds applies.
        fight.EnemyFighters[0][0].HarmHp(new Pop(EffectState.None, -5000), fight.Fighters[0], null);
        Assert.Equal(FightState.Continue, fight.State);
        // 100 for the kill at once, 10 for it and 150 when the round is over.
        Assert.Equal((1000, 260), (fight.Fighters[0].CurHP, fight.Fighters[0].Vigour));
    }
}
