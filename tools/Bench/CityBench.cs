using Qingshi.Client.Core;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.UI;
using Qingshi.Samples;
using SkiaSharp;

namespace Qingshi.Bench;

/// <summary>The main city as the player sees it, beside the same figures and the recorded strokes of its screen.</summary>
static class CityBench
{
    const double Goal = 1000 / 60.0;

    public static void Run()
    {
        if (Studio.Main is not { } studio)
        {
            Console.WriteLine("main city: no OpenGL here");
            return;
        }
        using var game = new OfflineGame();
        Sample.Open("main-city");
        game.Driver.Wait(2);

        var camera = SceneMgr.Instance.Main!;
        using var turn = studio.Device.Enter();
        using var surface = SKSurface.Create(studio.Device.Skia, false, new SKImageInfo(1280, 720));
        var canvas = surface.Canvas;
        using var interfaceAlone = Record(camera);
        double[] times = Report.Shortest(
            () => Pair(() =>
            {
                game.Driver.Frames();
                Display.Draw(canvas);
            }),
            () => Pair(() =>
            {
                NodeTree.Step(1 / 60.0); // the figures act here, too
                camera.Draw(canvas, SKRect.Create(1280, 720), Display.Pixels);
                canvas.DrawPicture(interfaceAlone);
            }));
        var (whole, bare) = (times[0] / 2, times[1] / 2);
        Report.Line("a frame of the main city", $"{whole:F1} ms", $"goal {Goal:F1}; bare {bare:F1} ms, ×{whole / bare:F2}, goal ×1.2",
            whole <= Goal && whole <= bare * 1.2);

        Qingshi.Client.Players.Role.Instance.OnLine = false; // its countdown writes a text each second
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
        {
            game.Driver.Frames();
            Display.Draw(canvas);
        }
        long allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / 30;
        const long ToWakeProcessors = 2000; // which move and light the figures
        Report.Line("memory that a frame of it allocates", $"{allocated:N0} bytes", $"goal {ToWakeProcessors:N0}",
            allocated <= ToWakeProcessors);

        // On a busy machine only every second frame draws the world anew: of two frames, each side gets one of either kind.
        void Pair(Action frame)
        {
            for (int i = 0; i < 2; i++)
            {
                frame();
                studio.Device.Skia.Flush(submit: true, synchronous: true);
            }
        }
    }

    static SKPicture Record(SceneCamera camera)
    {
        using var recorder = new SKPictureRecorder();
        camera.IsOn = false;
        Display.Draw(recorder.BeginRecording(SKRect.Create(1280, 720)));
        camera.IsOn = true;
        return recorder.EndRecording();
    }
}
