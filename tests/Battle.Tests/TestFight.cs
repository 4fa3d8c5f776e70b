using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle.Tests;

/// <summary>Chance that always falls the same way: near 1 nothing that is uncertain happens, at 0 all of it does.</summary>
sealed class Fate(float value = 0.999f) : Random
{
    public float Value = value;

    public override float NextSingle() => Value;
    public override int Next(int maxValue) => (int)(Value * maxValue);
    public override int Next(int minValue, int maxValue) => minValue + Next(maxValue - minValue);
}

/// <summary>Small tables of its own, and fights with them.</summary>
sealed class TestTables
{
    public const int Swordsman = 1, Archer = 2, Blow = 10, Nothing = 11, Soldier = 500;

    public readonly List<Hero> Heroes = [];
    public readonly List<Monster> Monsters = [];
    public readonly List<Skill> Skills = [];
    public readonly List<SkillEffect> Effects = [];
    public readonly List<BuffConfig> Buffs = [];
    public readonly List<Bullet> Bullets = [];
    public readonly List<Story> Stories = [];
    public readonly Dictionary<int, float> Numbers = new()
    {
        [1001] = 90, [1002] = 1, [1003] = 1, [1004] = 1, [1005] = 1, [1006] = 100, [1007] = 10, [1009] = 0.5f,
        [1011] = 0.5f, [1012] = 0, [1013] = 1, [1014] = 1, [1024] = 2
    };
    public readonly List<string> Log = [];

    public TestTables()
    {
        Skills.Add(new Skill
        {
            ID = Blow, type = 1, target = 2, cradle = 0.2f, post = 0.3f, effecttimes = 1, effects = [Blow], attackvigour = 100
        });
        Effects.Add(new SkillEffect
        {
            ID = Blow, effect = 1, paramtype = 1, effectparam = "u_atk#1#0", target = 1, isnormal = 1, hitvigour = 50
        });
        // A unit that can do nothing, for tests in which only the blow under test shall fall.
        Skills.Add(new Skill { ID = Nothing, type = 1, target = 1, cradle = 100, post = 100, effecttimes = 1 });
        Heroes.Add(new Hero
        {
            ID = Swordsman, name = "甲", type = 20001, arange = 1.5f, skills = [Blow], skillturn1 = [0], skillturn2 = [0]
        });
        Heroes.Add(new Hero { ID = Archer, name = "乙", type = 20003, arange = 20, skills = [Nothing], skillturn1 = [0], skillturn2 = [0] });
        Monsters.Add(new Monster
        {
            ID = Soldier, name = "卒", type = 20001, level = 1, maxhp = 500, atk = 50, def = 10, asp = 1, arange = 1.5f,
            harmrate = 1, healrate = 1, skills = [Blow], skillturn1 = [0], skillturn2 = [0]
        });
    }

    public FightTables Build() => new(new JsonMgr(name => name switch
    {
        "Hero" => TableText.Write(Heroes),
        "Monster" => TableText.Write(Monsters),
        "Skill" => TableText.Write(Skills),
        "SkillEffect" => TableText.Write(Effects),
        "Buff" => TableText.Write(Buffs),
        "Bullet" => TableText.Write(Bullets),
        "Story" => TableText.Write(Stories),
        "GlobalValue" => TableText.Write(Numbers.Select(number => new { ID = number.Key, value = number.Value })),
        _ => """{"Array": []}"""
    }), Log.Add);

    public static FightUnitData Unit(int hero = Swordsman, int stub = 53, long hp = 1000, float atk = 100, float def = 50) => new()
    {
        ID = hero, StubPos = stub, MaxHP = hp, Atk = atk, Matk = atk, Def = def, MDef = def, Asp = 1, HarmRate = 1, HealRate = 1,
        SkillData = [new() { id = Blow, level = 1 }, new() { id = Nothing, level = 1 }]
    };

    /// <summary>A fight whose units stand in their places and have just begun.</summary>
    public FightLogic Begin(Random random, FightUnitData[] own, params FightUnitData[][] waves)
    {
        var fight = new FightLogic(Build(), random);
        Assert.True(fight.SetFightUnit(own, waves, EFightType.Pve), string.Join('\n', Log));
        Assert.True(fight.CreateFight());
        while (fight.State == FightState.Prepare)
            fight.Update(FightRunner.Step);
        return fight;
    }
}
