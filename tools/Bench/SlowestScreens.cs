using System.Diagnostics;
using System.Text.RegularExpressions;
using Qingshi.Client.UI;
using Qingshi.Tables.Sheets;

namespace Qingshi.Bench;

/// <summary>Every scene of the game: from nothing to its first picture, and a frame once it stands.</summary>
static class SlowestScreens
{
    const double OpenGoal = 150, FrameGoal = 1000 / 60.0;
    const int Listed = 6, Frames = 24;

    /// <param name="First">With the compiling of its code and the unpacking of its pictures.</param>
    /// <param name="Opening">Its view is made anew, and its made-up data too.</param>
    sealed record Timing(string Scene, double First, double Opening, double Frame);

    /// <summary><c>SCENES='bag|forge'</c> measures only those. All figures go into artifacts/screens.tsv.</summary>
    public static void Run()
    {
        using var game = new OfflineGame();
        var wanted = new Regex(Environment.GetEnvironmentVariable("SCENES") ?? "");
        Timing[] all = [.. Scenes.Names.Where(scene => wanted.IsMatch(scene)).Select(scene => Measure(game, scene))];
        File.WriteAllLines(Path.Combine(ContentFolder.Path, "..", "artifacts", "screens.tsv"),
            ["scene\tfirst\topening\tframe", .. all.Select(one => $"{one.Scene}\t{one.First:F0}\t{one.Opening:F0}\t{one.Frame:F1}")]);
        List("opening", one => one.Opening, OpenGoal);
        List("a frame of", one => one.Frame, FrameGoal);

        void List(string what, Func<Timing, double> time, double goal) => Report.Line($"{what} each of {all.Length} screens",
            string.Join(", ", all.OrderByDescending(time).Take(Listed).Select(one => $"{one.Scene} {time(one):F1} ms")),
            $"the slowest; goal {goal:F1}, {all.Count(one => time(one) > goal)} above it", all.Max(time) <= goal);
    }

    static Timing Measure(OfflineGame game, string scene)
    {
        double first = Open(game, scene), opening = Open(game, scene);
        game.Settle();
        return new(scene, first, opening, Enumerable.Range(0, Frames).Average(_ => game.Frame()));
    }

    /// <summary>Where a scene opens one screen over another, the time counts from when the lower one was seen.</summary>
    static double Open(OfflineGame game, string scene)
    {
        OfflineGame.Begin();
        long start = Stopwatch.GetTimestamp();
        UIFace.GetSingleton().Opening += ShowWhatIsBelow;
        Scenes.Open(scene);
        UIFace.GetSingleton().Opening -= ShowWhatIsBelow;
        game.Frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        void ShowWhatIsBelow()
        {
            game.Draw();
            start = Stopwatch.GetTimestamp();
        }
    }
}
