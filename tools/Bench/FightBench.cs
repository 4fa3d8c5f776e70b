using System.Diagnostics;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.UI;
using Qingshi.Samples;

namespace Qingshi.Bench;

/// <summary>Five heroes against five at 1280 × 720 as the player sees them, from the click in the city to the last blow.</summary>
static class FightBench
{
    const double Goal = 60, LongestFrame = 50, LongestWait = 1000;

    public static void Run()
    {
        using var game = new OfflineGame();
        Sample.Open("main-city");
        for (int i = 0; i < 120; i++) game.Frame();

        var fight = Fights.Instance.Logic;
        fight.Random = new(1);
        long click = Stopwatch.GetTimestamp();
        Fights.Instance.Start(SampleFights.Duel());
        while (fight.State == FightState.None || CanvasView.Instance.IsLoading) game.Frame();
        double waited = Stopwatch.GetElapsedTime(click).TotalMilliseconds;

        List<(double Time, bool Held)> frames = [];
        while (fight.State != FightState.Over) frames.Add((game.Frame(), fight.UnitPause));
        double speed = 1000 / frames.Average(frame => frame.Time), longest = frames.Max(frame => frame.Time);
        double held = 1000 / frames.Where(frame => frame.Held).Average(frame => frame.Time);
        Report.Line("from the click to the field", $"{waited:N0} ms", $"goal {LongestWait:N0}", waited <= LongestWait);
        Report.Line("a fight with its screen", $"{speed:N0} frames a second", $"goal {Goal}; in active skills {held:N0}", speed >= Goal);
        Report.Line("its longest frame", $"{longest:N0} ms",
            $"goal {LongestFrame}; {frames.Count(frame => frame.Time > LongestFrame)} of {frames.Count:N0} above it",
            longest <= LongestFrame);
    }
}
