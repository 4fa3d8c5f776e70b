using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Graphics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using SkiaSharp;
using static SDL.SDL3;

namespace Qingshi.Engine.Tests;

/// <summary>What a fault or a closed window leaves to those who draw after it.</summary>
public sealed class DeviceTests
{
    [ScreenFact]
    public void What_was_drawn_with_a_closed_window_is_drawn_with_the_next()
    {
        string data = Directory.CreateTempSubdirectory().FullName;
        (AppFolders.Data, Studio? before) = (data, null);
        NodeTree.Reset();
        var eye = new Node("eye", NodeTree.Scene).Add(new SceneCamera { Shows = 1 << Layers.Named("Hero") });
        for (int i = 0; i < 2; i++)
        {
            using (var window = new GameWindow("test"))
            {
                Assert.Same(window.Graphics, Studio.Main?.Device);
                Draw(eye);
                before = Studio.Main;
            }
            Assert.Null(Studio.Opened);
            Assert.Throws<ObjectDisposedException>(() => before!.Device.Enter().Dispose());
            Draw(eye);
        }
        NodeTree.Reset();
        Directory.Delete(data, true);

        static void Draw(SceneCamera camera)
        {
            using var surface = SKSurface.Create(new SKImageInfo(64, 64));
            camera.Draw(surface.Canvas, SKRect.Create(64, 64), new(64, 64));
        }
    }

    [Fact]
    public void A_figure_looks_the_same_whatever_was_drawn_before_it()
    {
        var studio = Studio.Main!;
        var view = Cameras.Figure(200, 300, 120);
        var woman = new Figure(Cast.Find("女將"), Detail.Portrait);
        using var before = studio.Portrait(woman, view);
        using (studio.Device.Enter())
        {
            using var surface = SKSurface.Create(studio.Device.Skia, false, new SKImageInfo(64, 64));
            surface.Canvas.DrawImage(before, SKRect.Create(64, 64), new SKSamplingOptions(SKFilterMode.Linear));
            surface.Flush();
        }
        using var after = studio.Portrait(woman, view);
        Assert.Equal(SKBitmap.FromImage(before).Pixels, SKBitmap.FromImage(after).Pixels);
    }

    [ScreenFact]
    public void An_error_of_the_X_server_is_logged_and_ends_nothing()
    {
        NodeTree.Reset();
        List<string> heard = [];
        Log.Written += Hear;
        XErrors.Survive();
        XScreen.AskForNoWindow();
        NodeTree.Step(0);
        Log.Written -= Hear;
        Assert.Contains("X error 3 after request 42.0", heard);

        void Hear(LogLine line) => heard.Add(line.Text);
    }

    [Fact]
    public unsafe void Who_can_t_use_a_device_keeps_nobody_else_waiting()
    {
        var device = GraphicsDevice.Hidden();
        SDL_DestroyWindow(device.Window);
        Refuses();
        var other = new Thread(Refuses) { IsBackground = true };
        other.Start();
        Assert.True(other.Join(TimeSpan.FromSeconds(20)), "It waits for ever.");

        void Refuses() => Assert.Throws<InvalidOperationException>(() => device.Enter().Dispose());
    }

    [Fact]
    public void A_drawing_that_fails_leaves_its_studio_to_the_next()
    {
        Studio? failed = null;
        Assert.Throws<InvalidDataException>(() => Darkroom.Draw(studio =>
        {
            failed = studio;
            throw new InvalidDataException();
        }));
        using var picture = Darkroom.Draw(studio =>
        {
            Assert.Same(failed, studio);
            return Painting.Of(1, 1, static _ => { });
        });
    }

    [Fact]
    public void A_figure_that_fails_in_a_crowd_ends_nothing_but_the_picture()
    {
        using var scene = new SceneView(Studio.Main!);
        var view = Cameras.Battle(320, 180);
        scene.Figures.AddRange(Enumerable.Range(0, 40).Select(_ => new Broken()));
        Assert.Throws<AggregateException>(() => scene.Draw(view));
        scene.Figures.Clear();
        scene.Figures.Add(new Figure(Cast.Find("魏軍大盾"), Detail.Crowd).Take(Movements.Of(Cast.Find("魏軍大盾"), "Move").At(0)));
        using var picture = scene.Picture(view);
        Assert.Contains(SKBitmap.FromImage(picture).Pixels, colour => colour.Alpha > 200);
    }

    sealed class Broken : Puppet
    {
        public override bool InCrowd => true;

        public override Vector2 Spot => default;

        public override Mesh Mesh { get; } = new Figure(Cast.Find("魏軍大盾"), Detail.Crowd).Mesh;

        public override Placed Placed => throw new InvalidDataException();
    }
}
