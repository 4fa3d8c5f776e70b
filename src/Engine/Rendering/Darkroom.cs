using Qingshi.Engine.Graphics;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Draws pictures that are kept. Without a window several threads draw at the same time, each in a studio of its own:
/// where there is no graphics card, one of them alone leaves most processors idle.
/// </summary>
public static class Darkroom
{
    const int MostStudios = 4; // each holds some 80 MB of patterns

    static readonly Stack<Studio> s_idle = [];
    static readonly SemaphoreSlim s_places = new(MostStudios);

    /// <summary>Null on a machine without OpenGL.</summary>
    public static SKImage? Draw(Func<Studio, SKImage> draw)
    {
        if (GraphicsDevice.Main != null) return draw(Studio.Main!);
        s_places.Wait();
        try
        {
            if (Take() is not { } studio) return null;
            try { return draw(studio); }
            finally { lock (s_idle) s_idle.Push(studio); }
        }
        finally
        {
            s_places.Release();
        }
    }

    static Studio? Take()
    {
        lock (s_idle) return s_idle.TryPop(out var idle) ? idle : Studio.On(null);
    }
}
