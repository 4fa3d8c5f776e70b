using Qingshi.Engine.Drawing;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Samples;

/// <summary>Shows the screen as the game's window does, which paints only what has changed since its last picture.</summary>
sealed class KeptWindow : IDisposable
{
    /// <summary>The edges of what is painted in parts may differ by less.</summary>
    const int Shade = 24;

    readonly KeptPicture _picture = new();
    readonly SKSurface _screen = SKSurface.Create(new SKImageInfo(Display.Pixels.Width, Display.Pixels.Height));

    public KeptWindow() => Draw();

    /// <summary>A line for the first pixel that it wouldn't show as it is now.</summary>
    public List<string> Stale()
    {
        for (int i = 0; i < 2; i++) Draw(); // a camera that has moved shows its best picture the second time
        using var anew = SKSurface.Create(new SKImageInfo(Display.Pixels.Width, Display.Pixels.Height));
        anew.Canvas.Clear(Colours.Shade);
        Display.Draw(anew.Canvas);
        using SKPixmap shown = _screen.PeekPixels(), right = anew.PeekPixels();
        ReadOnlySpan<byte> old = shown.GetPixelSpan(), now = right.GetPixelSpan();
        if (old.SequenceEqual(now)) return [];
        for (int i = 0; i < old.Length; i++)
        {
            if (Math.Abs(old[i] - now[i]) <= Shade) continue;
            var (y, x) = Math.DivRem(i / 4, Display.Pixels.Width);
            return [$"the window still shows at {x}, {y} what was there before: does the Look of a visual miss something?"];
        }
        return [];
    }

    void Draw()
    {
        // Without a graphics card figures take turns, and some show an earlier moment on purpose.
        foreach (var board in NodeTree.Lasting.GetAll<Billboard>().Concat(NodeTree.Scene.GetAll<Billboard>())) board.Alpha = 0;
        _picture.Draw(_screen.Canvas);
    }

    public void Dispose()
    {
        _picture.Dispose();
        _screen.Dispose();
    }
}
