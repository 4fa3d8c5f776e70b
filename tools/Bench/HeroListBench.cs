using System.Diagnostics;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.UI;
using Qingshi.Samples;

namespace Qingshi.Bench;

/// <summary>The list of a player who has all heroes: from the click to its first frame, and a frame while it scrolls.</summary>
static class HeroListBench
{
    const double OpenGoal = 100, FrameGoal = 1000 / 60.0;
    const int ScrolledFrames = 240;

    public static void Run()
    {
        using var game = new OfflineGame();
        Sample.Open("hero-list-full");
        game.Driver.Wait(1);
        game.Frame();

        // Its view is made anew, as at the first click; the code has run before.
        var face = UIFace.GetSingleton();
        face.Close(UIID.Hero);
        face.RelsaseUI();
        var watch = Stopwatch.StartNew();
        var list = (HeroView)face.Open(UIID.Hero)!.GetView()!;
        game.Frame();
        double opened = watch.Elapsed.TotalMilliseconds;
        Report.Line("the list of all heroes opens", $"{opened:F0} ms", $"goal {OpenGoal}", opened <= OpenGoal);

        game.Driver.Wait(1);
        watch.Restart();
        for (int i = 0; i < ScrolledFrames; i++)
        {
            list.ScrollView_sr.Share = new(0, 1 - (float)i / ScrolledFrames);
            game.Frame();
        }
        double scrolled = watch.Elapsed.TotalMilliseconds / ScrolledFrames;
        Report.Line("a frame of it while it scrolls", $"{scrolled:F1} ms", $"goal {FrameGoal:F1}", scrolled <= FrameGoal);
    }
}
