using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Bench;

/// <summary>How many frames a second a battle at 1280 × 720 has in which every figure moves.</summary>
static class FiguresBench
{
    const int Goal = 60, Frames = 15;

    public static void Run()
    {
        if (Studio.Main is not { } studio)
        {
            Console.WriteLine("moving figures: no OpenGL here");
            return;
        }
        using var turn = studio.Device.Enter();
        using var window = SKSurface.Create(studio.Device.Skia, false, new SKImageInfo(1280, 720));
        using Fight field = new(studio, 0), ten = new(studio, 10), twenty = new(studio, 20);
        double[] taken = Report.Shortest(() => field.Play(window), () => ten.Play(window), () => twenty.Play(window));
        double[] speed = [.. taken.Select(milliseconds => 1000 * Frames / milliseconds)];
        Report.Line("20 moving figures", $"{speed[2]:N0} frames a second", $"goal {Goal}; ten {speed[1]:N0}, the field alone {speed[0]:N0}", speed[2] >= Goal);
    }

    /// <summary>Everybody walks, strikes, is hit and stands, one after the other, in two rows on each side.</summary>
    sealed class Fight : IDisposable
    {
        static readonly string[] s_movements = ["Move", "Attack", "Hit", "Guard"];

        readonly Studio _studio;
        readonly SceneView _scene;
        readonly View _view = Cameras.Battle(1280, 720);
        readonly Actor[] _actors;

        public Fight(Studio studio, int count)
        {
            _studio = studio;
            _scene = new(studio) { Scenery = Battleground.Plain.Build() };
            _actors = new Actor[count];
            for (int i = 0; i < count; i++)
            {
                var spec = Cast.Heroes[i * 7 % Cast.Heroes.Count];
                _scene.Figures.Add(new(spec, studio.CrowdDetail));
                _actors[i] = new(spec) { OnGuard = true };
                _actors[i].Play(s_movements[i % 4]);
            }
        }

        public void Play(SKSurface window)
        {
            for (int frame = 0; frame < Frames; frame++)
            {
                for (int i = 0; i < _actors.Length; i++) Act(i);
                _scene.Show(window.Canvas, SKRect.Create(1280, 720), _view);
                _studio.Device.Skia.Flush(submit: true, synchronous: true);
            }
        }

        public void Dispose() => _scene.Dispose();

        void Act(int i)
        {
            var actor = _actors[i];
            actor.Advance(1.0 / 60);
            if (actor.Progress >= 1) actor.Play(s_movements[(Array.IndexOf(s_movements, actor.Playing) + 1) % s_movements.Length]);
            int side = i % 2 * 2 - 1, row = i / 2 % 2, place = i / 4;
            _scene.Figures[i].Take(actor.Pose, side * (1.6 + 2.1 * place), row * 5.2 - 2.6 + place * 0.3, -side * 68, Battleground.FigureSize);
        }
    }
}
