using System.Diagnostics;
using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Bench;

/// <summary>How many frames a second a battle at 1280 × 720 has in which every figure moves.</summary>
static class FiguresBench
{
    const int Goal = 60;

    static readonly string[] s_movements = ["Move", "Attack", "Hit", "Guard"];

    public static void Run()
    {
        if (Studio.Main is not { } studio)
        {
            Console.WriteLine("moving figures: no OpenGL here");
            return;
        }
        double empty = FramesPerSecond(studio, 0);
        foreach (int count in (int[])[10, 20])
            Console.WriteLine($"{count} moving figures: {FramesPerSecond(studio, count):N0} frames a second (goal {Goal}), the field alone {empty:N0}");
    }

    static double FramesPerSecond(Studio studio, int count)
    {
        using var scene = new SceneView(studio) { Scenery = Battleground.Plain.Build() };
        var cast = Cast.Heroes;
        var actors = new Actor[count];
        for (int i = 0; i < count; i++)
        {
            var spec = cast[i * 7 % cast.Count];
            scene.Figures.Add(new(spec, studio.CrowdDetail));
            actors[i] = new(spec) { OnGuard = true };
        }
        var view = Cameras.Battle(1280, 720);
        using var window = SKSurface.Create(studio.Device.Skia, false, new SKImageInfo(1280, 720));
        Frames(0.5);
        return Frames(3);

        double Frames(double seconds)
        {
            using var turn = studio.Device.Enter();
            int frames = 0;
            var watch = Stopwatch.StartNew();
            double last = 0, now;
            for (; (now = watch.Elapsed.TotalSeconds) < seconds; last = now, frames++)
            {
                for (int i = 0; i < count; i++) Act(i, now, now - last);
                scene.Show(window.Canvas, SKRect.Create(1280, 720), view);
                studio.Device.Skia.Flush(submit: true, synchronous: true);
            }
            return frames / now;
        }

        // One second each, in one of two rows on his side of the field.
        void Act(int i, double now, double step)
        {
            string movement = s_movements[(int)(now + 0.37 * i) % s_movements.Length];
            if (actors[i].Playing != movement && actors[i].Progress >= 1) actors[i].Play(movement);
            actors[i].Advance(step);
            int side = i % 2 * 2 - 1, place = i / 2;
            scene.Figures[i].Take(actors[i].Pose, side * (1.6 + 2.1 * (place / 2 % 5)), place % 2 * 5.2 - 2.6 + place / 2 % 5 * 0.3, -side * 68, Battleground.FigureSize);
        }
    }
}
