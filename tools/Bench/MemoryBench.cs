using System.Diagnostics;
using Qingshi.Client.Core;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.UI;
using Qingshi.Pack;
using SkiaSharp;

namespace Qingshi.Bench;

/// <summary>A quarter of an hour of going to and fro between the scenes, drawn all the while: the program must not grow.</summary>
static class MemoryBench
{
    const double Minutes = 15, Stay = 5, Step = .1;

    public static void Run()
    {
        if (Studio.Main is not { } studio)
        {
            Console.WriteLine("memory: no OpenGL here");
            return;
        }
        ContentPack.Prepare();
        AppFolders.Data = Directory.CreateTempSubdirectory("qingshi").FullName;
        var driver = new ScreenDriver(1280, 720);
        Game.Create();
        Game.Preload();
        using var turn = studio.Device.Enter();
        using var surface = SKSurface.Create(studio.Device.Skia, false, new SKImageInfo(1280, 720));
        var scenes = new[] { Scene.Login, Scene.Main, Scene.Game };
        int changes = (int)(Minutes * 60 / Stay);
        double ten = 0;
        for (int i = 0; i < changes; i++)
        {
            SceneMgr.Instance.LoadScene(scenes[i % scenes.Length]);
            for (double time = 0; time < Stay; time += Step)
            {
                Display.Frame(Step);
                Display.Draw(surface.Canvas);
                studio.Device.Skia.Flush(submit: true, synchronous: true);
            }
            if (i == changes * 2 / 3) ten = Megabytes();
        }
        double end = Megabytes();
        Report.Line("a client after fifteen minutes of changing scenes", $"{end:F0} MB", $"after ten {ten:F0} MB, goal no more than a tenth above", end <= ten * 1.1);
        World.Reset();
        Directory.Delete(AppFolders.Data, recursive: true);
    }

    static double Megabytes()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        using var own = Process.GetCurrentProcess();
        return own.WorkingSet64 / 1048576.0;
    }
}
