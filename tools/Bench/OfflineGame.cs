using System.Diagnostics;
using Qingshi.Client;
using Qingshi.Engine;
using Qingshi.Engine.Graphics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.UI;
using Qingshi.Pack;
using SkiaSharp;

namespace Qingshi.Bench;

/// <summary>The client at 1280 × 720 without window or server, in a data folder that goes with it.</summary>
sealed class OfflineGame : IDisposable
{
    const int Width = 1280, Height = 720;

    readonly GraphicsDevice _device = (Studio.Main ?? throw new InvalidOperationException("There is no OpenGL here.")).Device;
    readonly SKSurface _surface;
    readonly KeptPicture _picture = new();

    public OfflineGame()
    {
        ContentPack.Prepare();
        AppFolders.Data = Directory.CreateTempSubdirectory("qingshi").FullName;
        Driver = new(Width, Height);
        Begin();
        using (_device.Enter()) _surface = SKSurface.Create(_device.Skia, false, new SKImageInfo(Width, Height));
    }

    public ScreenDriver Driver { get; }

    /// <summary>Leaves nothing of what was played but what a running game keeps of its content.</summary>
    public static void Begin()
    {
        NodeTree.Reset();
        Game.Create();
        Game.Preload();
    }

    /// <summary>Plays and draws one frame as the window does, and tells its milliseconds.</summary>
    public double Frame()
    {
        long start = Stopwatch.GetTimestamp();
        Driver.Frames();
        Draw();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public void Draw()
    {
        using var turn = _device.Enter();
        _picture.Draw(_surface.Canvas);
        _device.Skia.Flush(submit: true, synchronous: true);
    }

    /// <summary>Plays on until windows have opened and what other processors unpack has come.</summary>
    public void Settle()
    {
        const int Steps = 6, PauseInEach = 100;
        for (int i = 0; i < Steps; i++)
        {
            Driver.Wait(.25);
            Thread.Sleep(Math.Max(0, PauseInEach - (int)Frame()));
        }
    }

    public void Dispose()
    {
        NodeTree.Reset();
        using (_device.Enter())
        {
            _picture.Dispose();
            _surface.Dispose();
        }
        Directory.Delete(AppFolders.Data, recursive: true);
    }
}
