using System.Diagnostics;
using Qingshi.Battle;
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Bench;

/// <summary>How fast a fight without a screen runs: five heroes against three waves of the campaign.</summary>
static class BattleBench
{
    const int Fights = 500;

    public static void Run()
    {
        var json = new JsonMgr(GameTables.Make().Read);
        var tables = new FightTables(json);
        var lineUps = new LineUps(json);
        var stages = json.GetCopyLevelArray().Where(stage => stage is { monster.Length: 3, level: > 0 }).ToArray();
        var (current, running, samples, finding) = ((FightLogic?)null, true, 0L, 0L);

        float Fight(int seed)
        {
            var stage = stages[seed % stages.Length];
            var fight = new FightLogic(tables, new Random(seed)) { PVEAutoFight = true };
            fight.SetFightUnit(
                lineUps.Draw(new Random(seed), stage.level), UnitStart.Waves(json, stage.monster), EFightType.Pve);
            Volatile.Write(ref current, fight);
            return FightRunner.Run(fight);
        }

        (float Seconds, TimeSpan Taken) Measure()
        {
            long start = Stopwatch.GetTimestamp();
            return (Enumerable.Range(0, Fights).Sum(Fight), Stopwatch.GetElapsedTime(start));
        }

        Measure();
        var (seconds, taken) = Measure();

        // A second thread looks again and again whether the fight is just finding a way.
        var watcher = new Thread(() =>
        {
            for (; Volatile.Read(ref running); samples++)
            {
                finding += Volatile.Read(ref Volatile.Read(ref current)!.IsFindingWay) ? 1 : 0;
                Thread.SpinWait(20);
            }
        });
        watcher.Start();
        Measure();
        Volatile.Write(ref running, false);
        watcher.Join();

        Console.WriteLine(
            $"a fight of 5 against 3 waves: {seconds / taken.TotalSeconds:N0} × real time (goal 1,000), "
            + $"{Fights / taken.TotalSeconds:N0} fights a second, path finding {100.0 * finding / samples:0.0} % of it");
    }
}
