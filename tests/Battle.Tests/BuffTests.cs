/*
 * Checks how buffs stack, displace each other, tick, trigger, bounce back and end. The tests add
 * rows to a shared TestTables, begin a fight between archers, lay buffs on through BuffMgrObj and
 * read the outcome from the units' values. Pass moves the clock where time matters; elsewhere the
 * effect is expected at once, without an update.
 */
using JsonData;
using Qingshi.Tables;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

public class BuffTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so rows added by one are not seen by
    /// another.
    /// </summary>
    readonly TestTables tables = new();

    /// <summary>
    /// Adds the row at once and returns the same object, so a test can go on to set layers, times
    /// or triggers on it. With caltype 2 the single parameter is the value itself, whatever the
    /// level.
    /// </summary>
    BuffConfig Row(int id, BuffEffect effect, float value, BuffType type = BuffType.Time)
    {
        var row = new BuffConfig { ID = id, type = (int)type, effect = (int)effect, caltype = 2, buffparam = [$"{value}"] };
        tables.Buffs.Add(row);
        return row;
    }

    FightLogic Begin() => tables.Begin(new Fate(0), [Unit(Archer)], [Unit(Archer)]);

    /// <summary>
    /// Runs one step more than the seconds hold, whichever way the product is rounded: 1.1 gives
    /// the bound 11.5, so i goes from 0 to 11 and twelve steps of 0.1 pass.
    /// </summary>
    static void Pass(FightLogic fight, float seconds)
    {
        for (int i = 0; i < seconds * 10 + 0.5f; i++)
            fight.Update(0.1f);
    }

    [Fact]
    public void Layers_pile_up_to_their_limit_and_leave_nothing_behind()
    {
        var row = Row(1, BuffEffect.AddAtk, 50);
        (row.layers, row.bufftime, row.resid) = (3, 1, 77);
        var fight = Begin();
        var unit = fight.Fighters[0];
        var pictures = new List<bool>();
        fight.Events.FightUnitAddBuff += (_, _, _, add) => pictures.Add(add);

        // Four layers are laid on but the row allows three: 100 + 3 * 50 = 250.
        for (int i = 0; i < 4; i++)
            unit.BuffMgrObj.AddBuff(unit, 1, 1);
        Assert.Equal(250, unit.Atk);

        Pass(fight, 1.1f);
        Assert.Equal(100, unit.Atk);
        Assert.Empty(unit.BuffMgrObj.Buffs);
        // The picture is announced once with the first layer and withdrawn once at the end, not
        // for each layer.
        Assert.Equal([true, false], pictures);
    }

    /// <summary>
    /// A higher priority drives out a lower one, and a lower one is turned away while a higher one
    /// stands. Priorities 0 and -1 stay out of this contest and live beside the others, but the
    /// same -1 buff laid on twice is held once.
    /// </summary>
    [Theory]
    [InlineData(new[] { 2 }, 3, new[] { 3 })]
    [InlineData(new[] { 3 }, 2, new[] { 3 })]
    [InlineData(new[] { 1, 3 }, 2, new[] { 3 })]
    [InlineData(new[] { -1 }, -1, new[] { -1 })]
    [InlineData(new[] { 2 }, -1, new[] { 2, -1 })]
    [InlineData(new[] { 0 }, 2, new[] { 0, 2 })]
    public void Priority_decides_which_buffs_stay(int[] held, int added, int[] left)
    {
        // The priority also makes the id, so -1 becomes row 9 and 3 becomes row 13.
        foreach (int priority in held.Append(added))
            Row(10 + priority, BuffEffect.AddAtk, 1).priority = priority;
        var fight = Begin();
        var buffs = fight.Fighters[0].BuffMgrObj;
        // Held buffs go on in ascending order. In the case of 1 and 3, the 3 has therefore already
        // removed the 1 before the 2 arrives.
        foreach (int priority in held.Order())
            buffs.AddBuff(fight.Fighters[0], 10 + priority, 1);
        buffs.AddBuff(fight.Fighters[0], 10 + added, 1);
        Assert.Equal(left, buffs.Buffs.Where(buff => buff.IsUsing).Select(buff => buff.Row.priority));
    }

    [Fact]
    public void Poison_ticks_as_often_as_its_row_says()
    {
        var row = Row(1, BuffEffect.LastHarm, 20, BuffType.Times);
        (row.caltype, row.buffparam, row.buffcd, row.usetimes) = (3, ["20", "0"], 1, 3);
        var fight = Begin();
        var unit = fight.Fighters[0];
        unit.BuffMgrObj.AddBuff(fight.EnemyFighters[0][0], 1, 1);
        // Nine steps make 0.9 seconds, just short of buffcd, so the first tick waits for a full
        // interval and does not come with the buff.
        Pass(fight, 0.8f);
        Assert.Equal(1000, unit.CurHP);
        Pass(fight, 5);
        // Time enough for five ticks has passed, but usetimes stops them at three: 1000 - 3 * 20 =
        // 940. The harm is credited to the caster.
        Assert.Equal(940, unit.CurHP);
        Assert.Equal(60, fight.EnemyFighters[0][0].HarmCount);
    }

    [Fact]
    public void A_buff_for_low_health_holds_exactly_while_health_is_low()
    {
        var row = Row(1, BuffEffect.AddAtk, 40, BuffType.Trigger);
        (row.trigger, row.triggerparam) = ((int)BuffTrigger.HpPro, 0.3f);
        var fight = Begin();
        var unit = fight.Fighters[0];
        unit.BuffMgrObj.AddBuff(unit, 1, 1);
        // The bound is strict: 300 of 1000 is exactly 0.3 and does not count as low, 299 does. The
        // list goes down, up and down again to show that the bonus leaves and returns without an
        // update in between.
        foreach (var (hp, atk) in new[] { (300, 100), (299, 140), (200, 140), (300, 100), (100, 140) })
        {
            unit.CurHP = hp;
            Assert.Equal(atk, unit.Atk);
        }
    }

    [Fact]
    public void A_buff_thrown_back_stays_with_its_caster()
    {
        var mirror = Row(1, BuffEffect.None, 0, BuffType.ReverseBuff);
        (mirror.caltype, mirror.buffparam) = (5, ["1", $"{(int)BuffEffect.Faint}", "0"]);
        Row(2, BuffEffect.Faint, 1);
        var fight = Begin();
        var (one, other) = (fight.Fighters[0], fight.EnemyFighters[0][0]);
        one.BuffMgrObj.AddBuff(one, 1, 1);
        // The caster carries a mirror as well. Were a returned buff reflected again, the two would
        // throw it to and fro without end.
        other.BuffMgrObj.AddBuff(other, 1, 1);
        one.BuffMgrObj.AddBuff(other, 2, 1);
        Assert.Equal((ControlState.None, ControlState.Faint), (one.CState, other.CState));
    }

    [Fact]
    public void Buffs_that_add_each_other_come_to_an_end()
    {
        // The value of AddBuff is the id of the buff to add, so row 1 calls for row 2 and row 2
        // for row 1.
        Row(1, BuffEffect.AddBuff, 2);
        Row(2, BuffEffect.AddBuff, 1);
        var fight = Begin();
        fight.Fighters[0].BuffMgrObj.AddBuff(fight.Fighters[0], 1, 1);
        // The chain is cut with a single line in the log, and the fight goes on afterwards.
        Assert.Single(tables.Log);
        fight.Update(0.1f);
        Assert.Equal(FightState.Fight, fight.State);
    }

    [Fact]
    public void Buffs_end_with_their_kind_or_their_caster()
    {
        (Row(1, BuffEffect.AddAtk, 1).dispel, Row(2, BuffEffect.AddAtk, 10).dispel) = (1, 2);
        Row(3, BuffEffect.AddAtk, 100).needcaster = 1;
        var fight = tables.Begin(new Fate(0), [Unit(Archer)], [Unit(Archer, 51), Unit(Archer, 52)]);
        var (unit, caster) = (fight.Fighters[0], fight.EnemyFighters[0][0]);
        for (int id = 1; id <= 3; id++)
            unit.BuffMgrObj.AddBuff(caster, id, 1);
        // The bonuses 1, 10 and 100 can be told apart in the sum: 100 + 111 = 211. Dispelling then
        // takes only the 1, and the caster's death only the 100.
        Assert.Equal(211, unit.Atk);
        unit.BuffMgrObj.ClearBuff(ClearBuffType.Dispel);
        Assert.Equal(210, unit.Atk);
        caster.CurHP = 0;
        Assert.Equal(110, unit.Atk);

        // The arrow that killed him also bore a buff.
        Row(4, BuffEffect.Reverse, 1);
        // The buff is laid on a unit already dead, and his living neighbour must not be turned by
        // it.
        caster.BuffMgrObj.AddBuff(unit, 4, 1);
        Assert.Null(fight.EnemyFighters[0][1].ReverseTarget);
    }
}
