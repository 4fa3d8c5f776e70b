using Qingshi.Engine.Drawing;
using Qingshi.Engine.Rendering;

namespace Qingshi.Engine.UI;

/// <summary>
/// Draws frame after frame as the <see cref="Display"/> does, but only where something has changed. Without a graphics card each
/// pixel that lies over another takes time, and most of a screen stands still.
/// </summary>
public sealed class KeptPicture : IDisposable
{
    /// <summary>Where more of the screen changes, keeping the rest doesn't pay for the copy.</summary>
    const float MostChanged = .85f;

    readonly Damage _damage = new();
    readonly SKPaint _copy = new() { BlendMode = SKBlendMode.Src };
    SKSurface? _surface;
    SKSizeI _size;
    bool _isCurrent;

    /// <summary>Covers the whole canvas.</summary>
    public void Draw(SKCanvas canvas)
    {
        _damage.Find();
        // A loading picture is there to hide the time that a camera's first picture takes.
        if (_damage.Ground != null && SceneCamera.AnyIsNew) SceneCamera.DrawScreen(canvas, Display.Pixels);
        if (_damage.Ground == null && SceneCamera.FillsScreen || Changed > MostChanged)
        {
            _isCurrent = false;
            Paint(canvas);
            return;
        }
        if (_surface == null || _size != Display.Pixels) Resize(canvas.Context);
        if (_isCurrent) Retouch(_surface!.Canvas);
        else Paint(_surface!.Canvas);
        _isCurrent = true;
        _surface.Draw(canvas, 0, 0, _copy);
    }

    public void Dispose()
    {
        _surface?.Dispose();
        _damage.Dispose();
        _copy.Dispose();
    }

    float Changed
    {
        get
        {
            float pixels = 0;
            foreach (var region in _damage.Regions) pixels += region.Width * region.Height;
            return pixels / (Display.Pixels.Width * Display.Pixels.Height);
        }
    }

    void Resize(GRRecordingContext? context)
    {
        _surface?.Dispose();
        (_size, _isCurrent) = (Display.Pixels, false);
        var info = new SKImageInfo(_size.Width, _size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        _surface = context == null ? SKSurface.Create(info) : SKSurface.Create(context, budgeted: false, info);
    }

    void Retouch(SKCanvas canvas)
    {
        foreach (var region in _damage.Regions)
        {
            int saved = canvas.Save();
            canvas.ClipRect(region);
            Paint(canvas);
            canvas.RestoreToCount(saved);
        }
    }

    void Paint(SKCanvas canvas)
    {
        canvas.Clear(Colours.Shade);
        Display.Draw(canvas, _damage.Ground);
    }
}
