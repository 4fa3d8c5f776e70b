using Qingshi.Engine.Graphics;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Keeps pictures that a view has given back for the next one. Without a graphics card, their memory takes longer to come by than a
/// scenery to draw.
/// </summary>
sealed class SpareTargets(GraphicsDevice device)
{
    const long Most = 128 << 20; // bytes: all that one view needs in a window of 1920 × 1080

    readonly List<RenderTarget> _spare = [];

    /// <summary>What it shows is left from earlier.</summary>
    public RenderTarget Take(int width, int height, int samples = 0)
    {
        int found = _spare.FindLastIndex(spare => (spare.Width, spare.Height, spare.Samples) == (width, height, samples));
        if (found < 0)
        {
            if (samples > 0) device.MakeRoom();
            return new(device.Gl, width, height, samples);
        }
        var target = _spare[found];
        _spare.RemoveAt(found);
        return target;
    }

    public void Return(RenderTarget target)
    {
        _spare.Add(target);
        while (_spare.Sum(static spare => spare.Bytes) > Most)
        {
            _spare[0].Dispose();
            _spare.RemoveAt(0);
        }
    }
}
