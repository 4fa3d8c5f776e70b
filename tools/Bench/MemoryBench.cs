using System.Diagnostics;
using Qingshi.Client.Core;
using Qingshi.Samples;

namespace Qingshi.Bench;

/// <summary>The game's window, open while scenes and screens change every second: the program must not grow.</summary>
static class MemoryBench
{
    const double Minutes = 60, Stay = .6, MostMegabytes = 1024;

    /// <summary>For a long while the runtime goes on compiling busy methods anew, which takes some megabytes.</summary>
    const double Tolerance = 1.02;

    const string Mark = "megabytes ";

    /// <summary>Caches fill in these; they don't count.</summary>
    const int FirstRounds = 2;

    public static void Run()
    {
        Launch.Prepare();
        using var machine = new Launch();
        List<int> rounds = [];
        int peak = 0;
        foreach (string line in machine.Game<Wanderer>().Where(line => line.StartsWith(Mark)))
        {
            int[] sizes = Array.ConvertAll(line[Mark.Length..].Split(' '), int.Parse);
            rounds.Add(sizes[0]);
            peak = sizes[1];
            Console.WriteLine($"{DateTime.Now:HH:mm} round {rounds.Count}: {sizes[0]} MB on average; the most so far {peak} MB");
        }
        Report.Line("the most memory that the game takes", $"{peak} MB", $"goal {MostMegabytes}", peak <= MostMegabytes);
        int half = (rounds.Count - FirstRounds) / 2;
        double early = rounds[FirstRounds..][..half].Average(), late = rounds[^half..].Average();
        Report.Line($"the game in {Minutes} minutes of changing scenes", $"{early:F0} MB in the first half, {late:F0} MB in the second",
            $"round by round {string.Join(' ', rounds)}; goal no more than {Tolerance - 1:P0} apart", late <= early * Tolerance);
    }

    /// <summary>
    /// Goes round through all screens, with a change of scene before each, and tells after each round its mean size, and the
    /// greatest that the system has seen at any moment.
    /// </summary>
    sealed class Wanderer : Visitor
    {
        static readonly Scene[] s_places = [Scene.Main, Scene.Game, Scene.Login];

        protected override void Play()
        {
            Until(() => SceneMgr.Instance.SceneName == Scene.Login);
            double end = Played + Minutes * 60;
            for (int round = 0; round < FirstRounds + 2 || Played < end; round++) Round();
        }

        void Round()
        {
            var sizes = new List<long>();
            foreach (var (i, screen) in Sample.Names.Index())
            {
                Ask(() => SceneMgr.Instance.LoadScene(s_places[i % s_places.Length]));
                Arrive();
                Linger();
                Ask(() => Sample.Open(screen));
                Linger();
                sizes.Add(Environment.WorkingSet >> 20);
            }
            using var game = Process.GetCurrentProcess();
            Console.WriteLine($"{Mark}{sizes.Average():F0} {game.PeakWorkingSet64 >> 20}");
        }

        /// <summary>The game may change the scene by itself meanwhile, and opening a screen would cut that change off.</summary>
        void Linger()
        {
            Wait(Stay);
            Arrive();
        }

        void Arrive() => Until(() => !SceneMgr.Instance.IsLoadingScene);
    }
}
