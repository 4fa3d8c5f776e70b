using System.Diagnostics;
using System.Text.RegularExpressions;
using Qingshi.Client.UI;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.UI;
using Qingshi.Samples;
using Qingshi.Sheets;

namespace Qingshi.Bench;

/// <summary>Every sample of a screen: the way to its first picture, and a frame once it stands.</summary>
static class SlowestScreens
{
    const double OpenGoal = 150, WorldGoal = 1000, FrameGoal = 1000 / 60.0;
    const int Listed = 6, Frames = 24;

    /// <param name="First">With the compiling of its code and the unpacking of its pictures.</param>
    /// <param name="Opening">Its view is made anew, and its made-up data too.</param>
    /// <param name="BuildsWorld">It comes with a 3D world of its own, behind a loading picture.</param>
    sealed record Timing(string Name, double First, double Opening, bool BuildsWorld, double Frame);

    /// <summary><c>SAMPLES='bag|forge'</c> measures only those. All figures go into artifacts/screens.tsv.</summary>
    public static void Run()
    {
        using var game = new OfflineGame();
        var wanted = new Regex(Environment.GetEnvironmentVariable("SAMPLES") ?? "");
        Timing[] all = [.. Sample.Names.Where(sample => wanted.IsMatch(sample)).Select(sample => Measure(game, sample))];
        File.WriteAllLines(Path.Combine(ContentFolder.Path, "..", "artifacts", "screens.tsv"),
            ["sample\tfirst\topening\tframe", .. all.Select(one => $"{one.Name}\t{one.First:F0}\t{one.Opening:F0}\t{one.Frame:F1}")]);
        List("opening a screen", [.. all.Where(one => !one.BuildsWorld)], one => one.Opening, OpenGoal);
        List("opening a 3D world", [.. all.Where(one => one.BuildsWorld)], one => one.Opening, WorldGoal);
        List("a frame", all, one => one.Frame, FrameGoal);
    }

    static void List(string what, Timing[] all, Func<Timing, double> time, double goal) =>
        Report.Line($"{what}, the slowest of {all.Length}",
            string.Join(", ", all.OrderByDescending(time).Take(Listed).Select(one => $"{one.Name} {time(one):F1} ms")),
            $"goal {goal:F1}; {all.Count(one => time(one) > goal)} above it", all.All(one => time(one) <= goal));

    static Timing Measure(OfflineGame game, string sample)
    {
        var (first, _) = Open(game, sample);
        var (opening, buildsWorld) = Open(game, sample);
        game.Settle();
        return new(sample, first, opening, buildsWorld, Enumerable.Range(0, Frames).Average(_ => game.Frame()));
    }

    /// <summary>Where a sample opens one screen over another, the time counts from when the lower one was seen.</summary>
    static (double Milliseconds, bool BuildsWorld) Open(OfflineGame game, string sample)
    {
        OfflineGame.Begin();
        List<(long When, bool HasWorld)> seen = [(Stopwatch.GetTimestamp(), false)];
        UIFace.GetSingleton().OnTop += Show;
        Sample.Open(sample);
        UIFace.GetSingleton().OnTop -= Show;
        game.Frame();
        var (start, hadWorld) = seen[Math.Max(0, seen.Count - 2)];
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds, SceneCamera.FillsScreen && !hadWorld);

        void Show(IUICtrl screen)
        {
            Canvas.ArrangeAll();
            game.Draw();
            seen.Add((Stopwatch.GetTimestamp(), SceneCamera.FillsScreen));
        }
    }
}
