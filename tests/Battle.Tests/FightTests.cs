using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

public class FightTests
{
    [Fact]
    public void A_fight_of_two_waves_runs_to_its_end()
    {
        var fight = new FightLogic(new TestTables().Build(), new Random(5));
        Assert.True(fight.SetFightUnit(
            [Unit(stub: 51), Unit(stub: 53)], [[Unit(stub: 52, hp: 400)], [Unit(stub: 53, hp: 400)]], EFightType.Pve));

        Assert.InRange(FightRunner.Run(fight), 5, 40);

        Assert.True(fight.HasWin);
        Assert.Equal(2, fight.CurRound);
        Assert.All(fight.EnemyFighters.SelectMany(wave => wave), unit => Assert.True(unit.IsDead));
    }
}
