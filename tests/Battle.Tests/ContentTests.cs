/*
 * Plays fights on the game's own tables to see that the content is all used, that equal teams are
 * evenly matched and that fights can be repeated and replayed. Duel and Stage set up a fight from
 * a seed, one between two drawn teams and the other against a stage's monsters. FightRunner then
 * runs it, while the tests listen to its events or compare its end.
 */
using System.Text;
using Qingshi.Battle.Record;
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Battle.Tests;

/// <summary>Fights with the game's own heroes, monsters and skills.</summary>
public class ContentTests
{
    /// <summary>
    /// Loaded once and shared by all tests of the class, whereas log and rules are made anew for
    /// each test.
    /// </summary>
    static readonly JsonMgr Tables = new(GameTables.Make().Read);

    readonly List<string> log = [];
    readonly FightTables rules;
    readonly TypicalLineUps lineUps = new(Tables);

    public ContentTests() => rules = new FightTables(Tables, log.Add);

    /// <summary>
    /// Line-ups and fight have a generator each, both from the same seed, so the number of draws
    /// spent on the teams does not shift the chances in the fight. The two sides are drawn one
    /// after the other from the same generator and so can differ.
    /// </summary>
    FightLogic Duel(int seed, int level, bool anybody)
    {
        var draw = new Random(seed);
        var fight = new FightLogic(rules, new Random(seed));
        Assert.True(fight.SetFightUnit(
            lineUps.Draw(draw, level, anybody), [lineUps.Draw(draw, level, anybody)], EFightType.Arena));
        return fight;
    }

    FightLogic Stage(JsonData.CopyLevel stage, int seed, bool isRecord = false)
    {
        // Sets automatic play, as nobody is there to release skills. A stage of level 0 is met by
        // a team of level 1.
        var fight = new FightLogic(rules, new Random(seed)) { PVEAutoFight = true };
        Assert.True(fight.SetFightUnit(
            lineUps.Draw(new Random(seed), Math.Max(1, stage.level)), UnitStart.Waves(Tables, stage.monster), EFightType.Pve,
            isRecord: isRecord));
        return fight;
    }

    [Fact]
    public void Everything_in_the_tables_is_used_and_nobody_stands_about()
    {
        var heroes = Tables.GetHeroArray(true).Select(hero => hero.ID).ToHashSet();
        var skills = Tables.GetSkillArray().Select(skill => skill.ID).ToHashSet();
        var effects = Tables.GetSkillEffectArray().Select(effect => effect.ID).ToHashSet();
        var buffs = Tables.GetBuffConfigArray().Select(buff => buff.ID).ToHashSet();
        var stages = Tables.GetCopyLevelArray();

        // Goes on until every id has been seen and struck off, so the number of fights depends on
        // the content. The bound of 5000 turns an id that is never used into a failure instead of
        // an endless loop.
        for (int seed = 0; heroes.Count + skills.Count + effects.Count + buffs.Count > 0; seed++)
        {
            Assert.True(seed < 5000,
                $"Never used: skills {string.Join(' ', skills)}, effects {string.Join(' ', effects)}, buffs {string.Join(' ', buffs)}");
            // Even seeds are duels and odd ones go through the stages in turn, beginning again
            // after the last: seed 1 takes stage 0, seed 3 stage 1.
            var fight = seed % 2 == 0 ? Duel(seed, 50, true) : Stage(stages[seed / 2 % stages.Length], seed);
            heroes.ExceptWith(fight.Fighters.Select(unit => unit.HeroId));
            // Holds when each unit last used a skill or walked. On a unit's first call the default
            // is the present time, so the gap is 0 and passes.
            var busy = new Dictionary<FightUnit, float>();
            void Watch(FightUnit unit)
            {
                float time = fight.GetRecordTime();
                Assert.True(time - busy.GetValueOrDefault(unit, time) < 15, $"{unit.HeroName} did nothing in fight {seed}.");
                busy[unit] = time;
            }
            fight.Events.FightUnitSkill += (unit, skill, _, _) =>
            {
                skills.Remove(skill.ID);
                Watch(unit);
                // Buffs have no event of their own here; they are looked up on all units whenever
                // a skill is used. One that comes and goes between two skills is not noticed.
                buffs.ExceptWith(fight.AllFighters.SelectMany(unit => unit.BuffMgrObj.Buffs).Select(buff => buff.BuffId));
            };
            fight.Events.FightUnitTakenEffect += (_, effect) => effects.Remove(effect.ID);
            fight.Events.PathPoint += (unit, _) => Watch(unit);

            FightRunner.Run(fight);

            // A last look at the survivors catches those who stopped acting some time before the
            // end.
            foreach (var unit in fight.AllFighters.Where(unit => !unit.IsDead))
                Watch(unit);
        }
        Faults.None(log);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(60)]
    public void Equal_teams_win_equally_often_in_half_a_minute(int level)
    {
        const int fights = 400;
        var (wins, times) = (0, new List<float>());
        for (int seed = 0; seed < fights; seed++)
        {
            var fight = Duel(seed, level, false);
            times.Add(FightRunner.Run(fight));
            wins += fight.HasWin ? 1 : 0;
        }
        times.Sort();
        // Of 400 fights, 168 to 232 must be won. The seeds are fixed, so a change in the count
        // comes from the rules or the tables, not from luck.
        Assert.InRange(wins, fights * 0.42, fights * 0.58);
        // After sorting, entries 20 and 380 mark the shortest and longest twentieth, so a few
        // extreme fights do not fail the test.
        Assert.InRange(times[fights / 20], 18, 40);
        Assert.InRange(times[fights * 19 / 20], 25, 60);
    }

    [Fact]
    public void The_same_seed_gives_the_same_fight_and_its_record_shows_it()
    {
        var stage = Tables.GetCopyLevelArray().First(stage => stage is { monster.Length: 3, level: > 30 });
        var (one, record) = Recorded(stage);
        var (other, _) = Recorded(stage);
        Assert.Equal(Result(one), Result(other));

        // The seed 99 differs from the 7 used for recording, so an equal result has to come from
        // the record.
        var replay = new FightLogic(rules, new Random(99));
        Assert.True(replay.SetRecord(RecordText.Read(Encoding.UTF8.GetBytes(RecordText.Write(record)))!, false));
        FightRunner.Run(replay);
        Assert.Equal(one.HasWin, replay.HasWin);
        Assert.Equal(Result(one), Result(replay));
    }

    (FightLogic, RecordData) Recorded(JsonData.CopyLevel stage)
    {
        var fight = Stage(stage, 7, true);
        RecordData? record = null;
        fight.Events.RecordOver += over => record = over;
        FightRunner.Run(fight);
        return (fight, record!);
    }

    /// <summary>
    /// Units of two fights are different objects, so they are compared as text. All waves are
    /// included, with health and harm dealt, which shows differences that the winner alone would
    /// hide.
    /// </summary>
    static IEnumerable<string> Result(FightLogic fight) => fight.Fighters.Concat(fight.EnemyFighters.SelectMany(wave => wave))
        .Select(unit => $"{unit.UID} {unit.HeroName} {unit.IsDead} {unit.CurHP} {unit.HarmCount}");
}
