/*
 * Checks what blows, heals, shields and bonds do to health and vigour, with chance fixed by a
 * Fate. Tests of the formula go through MakeEffect with a rule built by Effect; tests of what
 * happens after it call HarmHp with a ready amount. Listen gathers the numbers shown to the
 * player, so that the reported amount can be compared with the health lost.
 */
using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

/// <summary>
/// Attack 100 against defence 50 on equal levels leaves 51 points: 50, and 0.22 that the formula gives back, rounded up.
/// </summary>
public class HarmTests
{
    /// <summary>
    /// Only the normal blow brings attackvigour, which lets the tests tell apart vigour gained by
    /// attacking and by being hit.
    /// </summary>
    static readonly Skill Normal = new() { ID = Blow, type = (int)SkillType.NORMAL, attackvigour = 100 };
    static readonly Skill Special = new() { ID = 12, type = (int)SkillType.AUTO };

    static FightUnitData Idler(int stub = 53, long hp = 1000) => Unit(Archer, stub, hp);

    /// <summary>
    /// Builds a rule without going through the tables. Assert.Fail is handed to the parser as its
    /// reporter, so a value it complains about fails the test at once.
    /// </summary>
    static EffectRule Effect(EffectType effect, string value, int target = 1, int paramtype = 1) => new(
        new SkillEffect { ID = 99, effect = (int)effect, target = target, isnormal = 1, hitvigour = 50 },
        Expression.Parse(paramtype, value.Split('#'), Assert.Fail));

    /// <summary>
    /// Each row gives name, attacker, target, fate, whether the blow is normal, and the kind and
    /// amount expected. Counter rates reduce a chance: block 1 against rout 0.6 leaves 0.4, which a
    /// fate of 0.5 misses. In "firm" and "sure hit" nothing is left, and even a fate of 0 must not
    /// succeed. However weak the attack, a blow that lands takes at least one point.
    /// </summary>
    public static TheoryData<string, FightUnitData, FightUnitData, float, bool, EffectState, long> Blows => new()
    {
        { "plain", Idler(), Idler(), 0.999f, true, EffectState.None, -51 },
        { "critical", Idler() with { CritRate = 1, CritInc = 2 }, Idler(), 0.5f, true, EffectState.Crit, -89 },
        { "firm", Idler() with { CritRate = 1 }, Idler() with { FirmRate = 1 }, 0, true, EffectState.None, -51 },
        { "blocked", Idler(), Idler() with { BlockRate = 1 }, 0.5f, true, EffectState.Block, -25 },
        { "block broken", Idler() with { RoutRate = 0.6f }, Idler() with { BlockRate = 1 }, 0.5f, true, EffectState.None, -51 },
        { "dodged", Idler(), Idler() with { DodgeRate = 1 }, 0.5f, true, EffectState.Dodge, 0 },
        { "sure hit", Idler() with { HitRate = 1 }, Idler() with { DodgeRate = 1 }, 0, true, EffectState.None, -51 },
        { "skills are not dodged", Idler(), Idler() with { DodgeRate = 1 }, 0.5f, false, EffectState.None, -51 },
        { "pierced", Idler() with { DefBreak = 0.2f }, Idler() with { DefRate = 0.5f }, 0.5f, true, EffectState.None, -36 },
        { "higher level", Idler() with { Level = 3 }, Idler(), 0.5f, true, EffectState.None, -76 },
        { "half the harm", Idler(), Idler() with { HarmRate = 0.5f }, 0.5f, true, EffectState.None, -25 },
        { "too weak", Idler() with { Atk = 10 }, Idler(), 0.5f, true, EffectState.None, -1 },
        { "no attack", Idler() with { Atk = 0 }, Idler(), 0.5f, true, EffectState.None, -1 },
        { "no defence", Idler(), Idler() with { Def = 0 }, 0.5f, true, EffectState.None, -100 }
    };

    [Theory, MemberData(nameof(Blows))]
    public void A_blow_takes_what_the_formula_says(
        string name, FightUnitData attacker, FightUnitData target, float fate, bool normal, EffectState kind, long amount)
    {
        var fight = new TestTables().Begin(new Fate(fate), [attacker], [target]);
        var (user, victim) = (fight.Fighters[0], fight.EnemyFighters[0][0]);
        var pops = Listen(fight);

        Assert.True(user.MakeEffect(Effect(EffectType.HARM_HP, "u_atk#1#0"), normal ? Normal : Special, 1, victim));

        // The comparison goes through Assert.True so that the message can name the failing row and
        // the pops seen.
        Assert.True(pops.SequenceEqual([(victim, new Pop(kind, amount))]), $"{name}: {string.Join(' ', pops)}");
        Assert.Equal(1000 + amount, victim.CurHP);
        Assert.Equal(-amount, user.HarmCount);
        // Being aimed at brings the target hitvigour even when it dodges. The attacker gains only
        // by a normal blow that takes health.
        Assert.Equal(50, victim.Vigour);
        Assert.Equal(normal && amount < 0 ? 100 : 0, user.Vigour);
    }

    /// <summary>A row names the worth at level 0 and what each level adds. The buff comes by 40 % at level 2, by 50 % at level 3.</summary>
    [Theory]
    [InlineData(2, 898, 100)]
    [InlineData(3, 873, 180)]
    public void A_skill_hits_harder_and_lays_its_buff_on_more_often_and_more_strongly_with_each_level(int level, int health, int attack)
    {
        var tables = new TestTables();
        tables.Buffs.Add(new BuffConfig
        {
            ID = 7, type = (int)BuffType.Time, effect = (int)BuffEffect.AddAtk, caltype = 3, buffparam = ["50", "10"],
        });
        // A fate of .45 lies between the two chances, 0.2 + 2 * 0.1 and 0.2 + 3 * 0.1, so the buff
        // fails at level 2 and takes at level 3.
        var fight = tables.Begin(new Fate(.45f), [Idler()], [Idler()]);
        var (user, target) = (fight.Fighters[0], fight.EnemyFighters[0][0]);
        user.MakeEffect(Effect(EffectType.HARM_HP, "u_atk#1#0.5"), Special, level, target);
        user.MakeEffect(Effect(EffectType.BUFF, "0.2#0.1#7", paramtype: 4), Special, level, target);
        // The blow is multiplied by 1 + 0.5 * level. Level 2 takes 2 * 51 = 102 points; level 3
        // takes 2.5 * 51 = 127.5, of which the half is dropped. The buff at level 3 adds 50 + 3 *
        // 10 = 80 attack.
        Assert.Equal((health, attack), (target.CurHP, target.Atk));
    }

    [Theory]
    [InlineData(0.999f, 0, EffectState.Heal, 100)]
    [InlineData(0.999f, 0.5f, EffectState.Heal, 110)]
    [InlineData(0, 0, EffectState.HealCrit, 150)]
    public void Healing_grows_with_the_healer(float fate, float pierce, EffectState kind, long amount)
    {
        // A CritRate of 1 does not make a critical heal certain: a fate of 0.999 still gives a
        // plain one, unlike with blows.
        var healer = Idler(51) with { CritRate = 1, MdefBreak = pierce };
        // The friend starts at 500, so the largest heal of 150 is not cut off by his maximum.
        var fight = new TestTables().Begin(new Fate(fate), [healer, Idler(52) with { CurHP = 500 }], [Idler()]);
        var pops = Listen(fight);

        fight.Fighters[0].MakeEffect(Effect(EffectType.HEAL_HP, "u_matk#1#0", 2), Special, 1, fight.Fighters[1]);

        Assert.Equal([(fight.Fighters[1], new Pop(kind, amount))], pops);
        Assert.Equal(500 + amount, fight.Fighters[1].CurHP);
    }

    /// <summary>Every row deals 100 points; the bonds decide who loses them. Health of target, friend and friend; hits shown.</summary>
    [Theory]
    [InlineData(BuffType.Shield, BuffEffect.None, 150, 1000, 1000, 1000)]
    [InlineData(BuffType.Shield, BuffEffect.None, 30, 930, 1000, 1000)]
    [InlineData(BuffType.ReverseShield, BuffEffect.None, 60, 960, 1000, 1000)]
    [InlineData(BuffType.Time, BuffEffect.AddToAid, 0.3f, 930, 970, 1000)]
    [InlineData(BuffType.Time, BuffEffect.AddToAverage, 0.2f, 936, 980, 984)]
    [InlineData(BuffType.Time, BuffEffect.AddToTransfer, 0.2f, 900, 980, 980)]
    [InlineData(BuffType.Time, BuffEffect.Invincible, 1, 1000, 1000, 1000)]
    public void Bonds_and_shields_stand_between_a_blow_and_its_target(
        BuffType type, BuffEffect effect, float value, long target, long friend, long other)
    {
        var tables = new TestTables();
        tables.Buffs.Add(new BuffConfig { ID = 7, type = (int)type, effect = (int)effect, caltype = 2, buffparam = [$"{value}"] });
        var fight = tables.Begin(new Fate(), [Idler()], [Idler(51), Idler(52), Idler(53)]);
        var side = fight.EnemyFighters[0];
        // The friend carries the bond and takes part in groups; an aid is bound to the one who gave it.
        foreach (var unit in effect is BuffEffect.AddToAverage or BuffEffect.AddToTransfer ? side : [side[0]])
            unit.BuffMgrObj.AddBuff(side[1], 7, 1);

        // The amount is given ready-made, so only the bonds alter it. A shield takes its own worth
        // off: 100 - 30 = 70. Aid moves 30 to the friend. Average passes on a fifth of what
        // remains, friend by friend: 20, then 16 of 80, leaving 64. Transfer spares the target
        // nothing and costs each friend another 20.
        side[0].HarmHp(new Pop(EffectState.None, -100), fight.Fighters[0], Special);

        Assert.Equal([target, friend, other], side.Select(unit => unit.CurHP));
    }

    [Fact]
    public void Blood_drawn_heals_the_attacker_silently()
    {
        var fight = new TestTables().Begin(new Fate(), [Idler() with { HPSuck = 0.5f, CurHP = 900 }], [Idler()]);
        var pops = Listen(fight);
        fight.EnemyFighters[0][0].HarmHp(new Pop(EffectState.None, -100), fight.Fighters[0], Special);
        // Half of the 100 points drawn comes back: 900 + 50. The single pop is that of the target,
        // so the gain is not shown.
        Assert.Equal(950, fight.Fighters[0].CurHP);
        Assert.Single(pops);
    }

    [Fact]
    public void Charges_stop_a_deadly_blow()
    {
        var fight = new TestTables().Begin(new Fate(), [Idler()], [Idler(51), Idler(52)]);
        var (stubborn, saved) = (fight.EnemyFighters[0][0], fight.EnemyFighters[0][1]);
        // One charge each, of two kinds. The first leaves its bearer with 100 health, the second
        // lets him stand at 0 until the next blow.
        stubborn.ChangeHpTimes = saved.Booster = 1;

        stubborn.HarmHp(new Pop(EffectState.None, -1500), fight.Fighters[0], null);
        saved.HarmHp(new Pop(EffectState.None, -1500), fight.Fighters[0], null);
        Assert.Equal((100L, false, 0L, false), (stubborn.CurHP, stubborn.IsDead, saved.CurHP, saved.IsDead));

        saved.HarmHp(new Pop(EffectState.None, -1), fight.Fighters[0], null);
        Assert.True(saved.IsDead);
        // Vigour is paid for the one real kill only; the two deadly blows that were held off bring
        // none.
        Assert.Equal(100, fight.Fighters[0].Vigour);
    }

    /// <summary>
    /// Returns a list that goes on filling as the fight raises the event, so call it before the
    /// blow. Pops of all units land in it, in the order they are shown.
    /// </summary>
    internal static List<(FightUnit, Pop)> Listen(FightLogic fight)
    {
        var pops = new List<(FightUnit, Pop)>();
        fight.Events.FightUnitPop += (unit, pop) => pops.Add((unit, pop));
        return pops;
    }

    /// <summary>
    /// All rows use the same two arguments, so the results differ by the weight of the attribute
    /// alone, and Def adds nothing. The last argument of Assert.Equal is the number of decimals
    /// compared.
    /// </summary>
    [Theory]
    [InlineData(Attr.MaxHp, .06f)]
    [InlineData(Attr.Def, 0)]
    [InlineData(Attr.MdefRate, 6000)]
    [InlineData(Attr.DeFaintRate, 300)]
    [InlineData(Attr.BetrayRate, 6)]
    public void Attributes_weigh_differently_in_power(Attr attr, float power) =>
        Assert.Equal(power, AttrUtil.CalculatePower(attr, 2, 3), 4);
}
