using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

public class SkillTests
{
    const int Trick = 21, Finale = 22, Shot = 23, Wounds = 24;

    readonly TestTables tables = new();

    public SkillTests()
    {
        tables.Skills.Add(new Skill { ID = Trick, type = 3, target = 1, cradle = 0.1f, post = 0.1f, effecttimes = 1, effects = [Wounds] });
        tables.Skills.Add(new Skill
        {
            ID = Finale, type = 4, target = 6, targetnum = 9, cradle = 1, post = 0.5f, effecttimes = 2, effectcd = 0.5f, effects = [Wounds]
        });
        tables.Skills.Add(new Skill { ID = Shot, type = 5, target = 2, effects = [Shot] });
        tables.Effects.Add(new SkillEffect { ID = Wounds, effect = 1, paramtype = 1, effectparam = "u_atk#1#0", target = 1 });
        tables.Effects.Add(new SkillEffect { ID = Shot, effect = 5, paramtype = 3, effectparam = "31#0", target = 1 });
        tables.Heroes.Add(new Hero
        {
            ID = 3, type = 20001, arange = 20, skills = [Blow, Trick, Finale, Shot], skillturn1 = [0, 1], skillturn2 = [1, 0, 1]
        });
    }

    static FightUnitData Caster(int stub = 53) => Unit(3, stub) with
    {
        Vigour = 900, SkillData = [.. new[] { Blow, Trick, Finale, Shot }.Select(id => new SkillLevelData { id = id, level = 1 })]
    };

    static void Until(FightLogic fight, Func<bool> done)
    {
        for (int i = 0; !done(); i++, fight.Update(FightRunner.Step))
            Assert.True(i < 600, "That never happened.");
    }

    [Fact]
    public void The_rotation_opens_and_repeats()
    {
        var fight = tables.Begin(new Fate(), [Caster()], [Unit(Archer, hp: 100_000)]);
        fight.Fighters[0].Vigour = 0;
        var cast = new List<int>();
        fight.Events.FightUnitSkill += (unit, skill, _, _) => { if (!unit.IsEnemy) cast.Add(skill.ID); };
        Until(fight, () => cast.Count == 7);
        Assert.Equal([Blow, Trick, Trick, Blow, Trick, Trick, Blow], cast);
    }

    [Fact]
    public void An_active_skill_holds_all_others_still_until_its_last_effect()
    {
        tables.Buffs.Add(new BuffConfig { ID = 1, type = 1, effect = (int)BuffEffect.Slient });
        var fight = tables.Begin(new Fate(), [Caster(), Caster(51)], [Unit(stub: 53, hp: 100_000)]);
        var (hero, silenced, enemy) = (fight.Fighters[0], fight.Fighters[1], fight.EnemyFighters[0][0]);
        silenced.Vigour = hero.Vigour = 1000;
        silenced.UseActiveSkill();
        silenced.BuffMgrObj.AddBuff(silenced, 1, 1);
        hero.UseActiveSkill();
        Assert.Equal(0, hero.Vigour);
        Until(fight, () => fight.UnitPause);
        var (place, began, hits) = (enemy.CurPos, fight.GetRecordTime(), 0);
        fight.Events.FightUnitHit += (_, _) => hits++;
        Until(fight, () => !fight.UnitPause);
        Assert.Equal((2, place), (hits, enemy.CurPos));
        Assert.InRange(fight.GetRecordTime() - began, 1.4f, 1.8f);
        Until(fight, () => !hero.IsUsingActiveSkill);
    }

    /// <summary>A queued active skill waits while it may not be cast, instead of driving the unit out of its state.</summary>
    [Fact]
    public void A_stunned_unit_with_a_queued_skill_stays_still()
    {
        tables.Buffs.Add(new BuffConfig { ID = 1, type = 1, effect = (int)BuffEffect.Faint, bufftime = 2 });
        var fight = tables.Begin(new Fate(), [Caster()], [Unit(Archer, hp: 100_000)]);
        var hero = fight.Fighters[0];
        hero.Vigour = 1000;
        hero.UseActiveSkill();
        hero.BuffMgrObj.AddBuff(hero, 1, 1);
        int casts = 0;
        fight.Events.FightUnitSkill += (unit, _, _, _) => casts += unit == hero ? 1 : 0;
        for (int i = 0; i < 50; i++)
            fight.Update(FightRunner.Step);
        Assert.Equal((0, true), (casts, hero.SkillMgrObj.IsWaitActiveSkill));
        Until(fight, () => hero.IsUsingActiveSkill);
    }

    [Theory]
    [InlineData(BulletType.Normal, 1)]
    [InlineData(BulletType.Pass, 1)]
    [InlineData(BulletType.Bounce, 3)]
    public void A_projectile_lands_once_and_once_more_for_each_bounce(BulletType type, int landings)
    {
        tables.Bullets.Add(new Bullet
        {
            ID = 31, speed = -0.5f, type = (int)type, bounce = 2, effects = [Wounds, Shot], offset = [0, 1, 0]
        });
        var fight = tables.Begin(new Fate(0), [Unit(Archer)], [Unit(Archer, 51), Unit(Archer, 55)]);
        var hits = new List<FightUnit>();
        fight.Events.FightUnitHit += (unit, _) => hits.Add(unit);
        var target = fight.EnemyFighters[0][0];
        fight.BulletMgrObj.CrateBullet(31, 1, fight.Fighters[0], target, null, null);
        for (int i = 0; i < 14; i++)
            fight.Update(FightRunner.Step);
        Assert.Empty(hits);
        for (int i = 0; i < 100; i++)
            fight.Update(FightRunner.Step);
        Assert.Equal(landings, hits.Count);
        Assert.Equal(landings, tables.Log.Count(line => line.EndsWith("create bullet again", StringComparison.Ordinal)));
        Assert.All(hits.Zip(hits.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }

    /// <summary>Enemies stand in the rows 1, 3 and 5 of their front; places 53 and 51 are 4 units apart.</summary>
    [Theory]
    [InlineData(SkillTarget.ENEMY, ChooseType.HP_Min, 0, RangeType.Line, 0, "55")]
    [InlineData(SkillTarget.ENEMY, ChooseType.DISTANCE_MIN_WITH_LIMIT, 0, RangeType.Line, 0, "53")]
    [InlineData(SkillTarget.ENEMY, ChooseType.DISTANCE_MIN_WITH_LIMIT, 1, RangeType.Line, 0, "")]
    [InlineData(SkillTarget.ENEMY, ChooseType.TYPE_SHOOTER, 0, RangeType.Line, 0, "51 53 55")]
    [InlineData(SkillTarget.ENEMY, ChooseType.HP_Min, 0, RangeType.Circle, 4, "55 53")]
    [InlineData(SkillTarget.ENEMY, ChooseType.DISTANCE_MIN_WITH_LIMIT, 0, RangeType.Fan, 90, "53")]
    [InlineData(SkillTarget.ENEMY, ChooseType.DISTANCE_MIN_WITH_LIMIT, 0, RangeType.Fan, 150, "53 51 55")]
    [InlineData(SkillTarget.SELF, ChooseType.HP_Min, 0, RangeType.Rectangle, 4, "51 53 55")]
    [InlineData(SkillTarget.SELF, ChooseType.HP_Min, 0, RangeType.Rectangle, 3, "53")]
    [InlineData(SkillTarget.SELF, ChooseType.HP_Min, 0, RangeType.CasterCircle, 2, "53")]
    [InlineData(SkillTarget.RAND_ENEMY, ChooseType.HP_Min, 0, (RangeType)0, 0, "53 55")]
    public void A_skill_reaches_whom_its_row_describes(
        SkillTarget target, ChooseType choose, int limit, RangeType range, float size, string reached)
    {
        tables.Skills.Add(new Skill
        {
            ID = 40, type = 5, target = (int)target, choosetype = (int)choose, chooseparam = limit, targetnum = 2, selftarget = -1,
            rangetype = (int)range, range = size == 0 ? [] : [size, 20], rangeenemy = 1, effects = [Wounds]
        });
        var fight = tables.Begin(new Fate(0),
            [Unit(Archer)], [Unit(Archer, 51), Unit(Archer, 53), Unit(Archer, 55) with { CurHP = 900 }]);
        var hit = new List<int>();
        fight.Events.FightUnitHit += (unit, _) => hit.Add(unit.StubPos);
        fight.Fighters[0].UseSKill(tables.Skills[^1], 1);
        Assert.Equal(reached, string.Join(' ', hit));
    }
}
