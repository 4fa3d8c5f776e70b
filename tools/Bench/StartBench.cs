using System.Diagnostics;
using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine;

namespace Qingshi.Bench;

/// <summary>From the command to a login screen that is drawn and can be used, beside an empty window of the same libraries.</summary>
static class StartBench
{
    public const string EmptyWindow = "empty-window";

    const string Ready = "ready";
    const double Goal = 1;
    const int Starts = 7;

    public static void Run()
    {
        Launch.Prepare();
        List<double> empty = [], first = [], again = [];
        for (int i = 0; i < Starts; i++)
        {
            using var machine = new Launch();
            empty.Add(Seconds(machine.Bench(EmptyWindow)));
            first.Add(Seconds(machine.Game<Guest>()));
            again.Add(Seconds(machine.Game<Guest>()));
        }
        Tell("start to the login screen", again);
        Tell("the first start, which also copies the bundles", first);

        void Tell(string what, List<double> times) => Report.Line(what, $"{Median(times):F2} s",
            $"slowest {times.Max():F2} s; an empty window {Median(empty):F2} s, goal {Goal} s more", Median(times) <= Median(empty) + Goal);
    }

    public static void ShowEmptyWindow()
    {
        using var window = new GameWindow(EmptyWindow);
        window.Frame();
        Console.WriteLine(Ready);
    }

    static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);

    static double Seconds(IEnumerable<string> reports)
    {
        var watch = Stopwatch.StartNew();
        return reports.Where(line => line == Ready).Select(_ => watch.Elapsed.TotalSeconds).Single();
    }

    /// <summary>Goes on until the game server knows him, so that the next start is that of a player who comes back.</summary>
    sealed class Guest : Visitor
    {
        const string AsGuest = "遊客入局", HaveRead = "知道了", Enter = "進入遊戲";

        protected override void Play()
        {
            Until(() => !CanvasView.Instance.IsLoading && (Sees(AsGuest) || Sees(Enter)));
            Step(); // now it has been drawn
            Console.WriteLine(Ready);
            if (!Sees(AsGuest)) return;
            Click(AsGuest);
            Click(HaveRead);
            Click(Enter);
            Until(() => !IsOpen(UIID.Login));
        }
    }
}
