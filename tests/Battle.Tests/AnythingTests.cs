/*
 * Stages a hundred seeded fights on randomly filled tables, records each and plays the record
 * again. Mix fills the tables, Side draws the teams, and the test checks that both the fight and
 * its replay come to an end with the same winner. One Random per seed passes through Mix, the
 * fight and Side in turn, so an added or moved draw changes everything that follows it for that
 * seed.
 */
using System.Text;
using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

/// <summary>Skills, effects, buffs and projectiles thrown together by chance: every kind there is meets every other.</summary>
public class AnythingTests
{
    [Fact]
    public void No_mixture_of_rows_breaks_a_fight()
    {
        for (int seed = 0; seed < 100; seed++)
        {
            // A failing seed can be run again by itself, since tables, teams and chances all come
            // from this one generator.
            var random = new Random(seed);
            var rows = Mix(random);
            var tables = rows.Build();
            var fight = new FightLogic(tables, random);
            RecordData? record = null;
            // The record is handed out only through this event, so the listener has to be there
            // before the fight runs.
            fight.Events.RecordOver += over => record = over;
            Assert.True(fight.SetFightUnit(Side(random), [Side(random), Side(random)], EFightType.Arena, isRecord: true));
            FightRunner.Run(fight);
            Assert.Equal(FightState.Over, fight.State);

            // The generator has already been moved on by the first fight, so the same winner must
            // come from the record and not from repeated draws.
            var replay = new FightLogic(tables, random);
            // Writing to text and reading back puts the text format under test along with the
            // replay.
            var sent = RecordText.Read(Encoding.UTF8.GetBytes(RecordText.Write(record!)))!;
            Assert.True(replay.SetRecord(sent, true), $"seed {seed}: {rows.Log.LastOrDefault()}");
            FightRunner.Run(replay);
            Assert.Equal(fight.HasWin, replay.HasWin);
        }
    }

    /// <summary>
    /// Ids run from 1 to 12, while Next(1, Rows) excludes its upper bound and draws 1 to 11.
    /// </summary>
    const int Rows = 12;

    /// <summary>
    /// Five units, one for each tens digit: place 3 gives a stub from 31 to 35, so no two units of
    /// a side share one. Levels are listed for all 48 skills, whichever hero is drawn.
    /// </summary>
    static FightUnitData[] Side(Random random) =>
    [
        .. Enumerable.Range(1, 5).Select(place => Unit(random.Next(1, Rows), 10 * place + random.Next(1, 6)) with
        {
            Vigour = random.Next(2000), CritRate = random.NextSingle(), BlockRate = random.NextSingle(), DodgeRate = random.NextSingle(),
            SkillData = [.. Enumerable.Range(1, 4 * Rows).Select(id => new SkillLevelData { id = id, level = 1 })]
        })
    ];

    static TestTables Mix(Random random)
    {
        T Any<T>() where T : struct, Enum => random.GetItems(Enum.GetValues<T>(), 1)[0];
        int Id() => random.Next(1, Rows);
        // Worth an amount, a chance or the id of another row, whatever the kind makes of it.
        string[] Value() => [$"{random.NextSingle()}", $"{(random.Next(3) == 0 ? random.Next(200) : Id())}", $"{Id()}"];

        // Number 1001 limits the time of a round, so teams that cannot hurt each other still come
        // to an end.
        var tables = new TestTables { Numbers = { [1001] = 30 } };
        // The rows TestTables brings along go first, so that an id in these three tables can only
        // mean a row drawn below.
        tables.Heroes.Clear();
        tables.Skills.Clear();
        tables.Effects.Clear();
        for (int id = 1; id <= Rows; id++)
        {
            // The four skills come from four blocks of twelve ids: id itself, 13 to 23, 25 to 35
            // and 37 to 47. The loop over skills below gives types by the same blocks, for example
            // (13 - 1) / 12 = 1 and so type 3; change both together.
            tables.Heroes.Add(new Hero
            {
                ID = id, type = random.Next(20001, 20006), arange = random.Next(1, 7),
                skills = [id, Rows + Id(), 2 * Rows + Id(), 3 * Rows + Id()],
                skillturn1 = [0, 1], skillturn2 = [1, 0]
            });
            tables.Monsters.Add(new Monster
            {
                ID = id, level = 1, maxhp = 300, atk = 60, def = 20, harmrate = 1, healrate = 1, asp = 1, arange = 2,
                skills = [id, Rows + Id()],
                skillturn1 = [0], skillturn2 = [0]
            });
            // The enum values are drawn without regard to each other, so kinds, triggers and
            // effects meet that a sensible table would not combine. The trigger parameter is zero
            // about half the time.
            tables.Buffs.Add(new BuffConfig
            {
                ID = id, type = (int)Any<BuffType>(), trigger = (int)Any<BuffTrigger>(),
                triggerparam = random.Next(2) * random.NextSingle(),
                layers = random.Next(4), priority = random.Next(-1, 3), dispel = random.Next(3), needcaster = random.Next(2),
                effect = (int)Any<BuffEffect>(), caltype = 5, buffparam = Value(), bufftime = random.Next(6), usetimes = 3, buffcd = 1,
                resid = random.Next(2), pop = random.Next(2)
            });
            tables.Bullets.Add(new Bullet
            {
                ID = id, speed = random.Next(-1, 20), type = (int)Any<BulletType>(), bounce = random.Next(4), effects = [Id(), Id()]
            });
            // The three values are joined by '#', because an effect keeps its parameters in one
            // string where a buff has an array.
            tables.Effects.Add(new SkillEffect
            {
                ID = id, effect = (int)Any<EffectType>(), paramtype = 5, effectparam = string.Join('#', Value()),
                target = random.Next(2), hitvigour = 50
            });
        }
        // One row of skills for each place of a hero's list: normal, auto, active, and passive or prompted ones.
        for (int id = 1; id <= 4 * Rows; id++)
            tables.Skills.Add(new Skill
            {
                ID = id, type = ((id - 1) / Rows) switch { 0 => 1, 1 => 3, 2 => 4, _ => random.Next(2) == 0 ? 2 : 5 },
                target = (int)Any<SkillTarget>(), selftarget = random.Next(-1, 2), choosetype = (int)Any<ChooseType>(),
                targetnum = random.Next(4),
                rangetype = random.Next(6), range = [random.Next(1, 90), 8], rangeenemy = random.Next(3), passivetype = random.Next(2),
                cradle = 0.2f, post = 0.2f, effecttimes = random.Next(1, 3), effectcd = 0.2f, effects = [Id(), Id()], attackvigour = 100
            });
        return tables;
    }
}
