using System.Diagnostics;
using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Samples;
using Qingshi.Testing;

namespace Qingshi.Bench;

/// <summary>The war map with many armies on its roads, moved about from near and from far; and a crowd of players at war.</summary>
static class WarBench
{
    const int Teams = 60, Frames = 120;
    const double FrameGoal = 60;

    public static void Run()
    {
        Map();
        Network.Crowd(players: 200, perSecond: 5, seconds: 5, atWar: true).GetAwaiter().GetResult();
    }

    static void Map()
    {
        using var game = new OfflineGame();
        TimeMgr.Device = new MovedClock(); // on a slow machine the armies would arrive before the frames are counted
        Sample.Open("war-far");
        var view = (WarView)UIFace.GetSingleton().GetCtrl(UIID.War)!.GetView()!;
        game.Settle();
        foreach (var (name, scale) in new[] { ("near", 1f), ("far", 0) })
        {
            view.StopAllTeam();
            WarSamples.March(Teams);
            view.Pan.ChangeSize(scale);
            game.Frame();
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Frames; i++)
            {
                view.Pan.Centre(new(10 * i - 600, 3 * i - 180));
                game.Frame();
            }
            double speed = Frames / Stopwatch.GetElapsedTime(start).TotalSeconds;
            Report.Line($"war map from {name}, {view.Marching.Count()} teams",
                $"{speed:N0} frames a second", $"goal {FrameGoal}", speed >= FrameGoal);
        }
    }
}
