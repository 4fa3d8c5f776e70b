using System.Diagnostics;
using Qingshi.Battle;

namespace Qingshi.Bench;

/// <summary>How fast a fight without a screen runs: five heroes against three waves of the campaign.</summary>
static class BattleBench
{
    const int Fights = 500;

    public static void Run()
    {
        var fights = new CampaignFights();
        var (current, running, samples, finding) = ((FightLogic?)null, true, 0L, 0L);

        float Fight(int seed)
        {
            var fight = fights.SetUp(seed % fights.Stages, seed);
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
