using Qingshi.Engine.Graphics;
using Qingshi.Engine.UI;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Keeps pictures that a view has given back for the next one. Without a graphics card, their memory takes longer to come by than a
/// scenery to draw.
/// </summary>
sealed class SpareTargets
{
    /// <summary>Bytes for each pixel of the window: all that one view needs, and a little more.</summary>
    const long MostForPixel = 64;

    readonly GraphicsDevice _device;
    readonly List<RenderTarget> _spare = [];

    public SpareTargets(GraphicsDevice device)
    {
        _device = device;
        device.MakingRoom += () => Keep(0);
    }

    /// <summary>What it shows is left from earlier.</summary>
    public RenderTarget Take(int width, int height, int samples = 0)
    {
        int found = _spare.FindLastIndex(spare => (spare.Width, spare.Height, spare.Samples) == (width, height, samples));
        if (found < 0)
        {
            if (samples > 0) _device.MakeRoom();
            return new(_device.Gl, width, height, samples);
        }
        var target = _spare[found];
        _spare.RemoveAt(found);
        return target;
    }

    public void Return(RenderTarget target)
    {
        _spare.Add(target);
        Keep(MostForPixel * Display.Pixels.Width * Display.Pixels.Height);
    }

    void Keep(long most)
    {
        while (_spare.Sum(static spare => spare.Bytes) > most)
        {
            _spare[0].Dispose();
            _spare.RemoveAt(0);
        }
    }
}
