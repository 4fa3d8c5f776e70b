using Qingshi.Engine.Drawing;

namespace Qingshi.Engine.Backdrops;

/// <summary>The finished landscapes by name. The game brings them along; without them they are painted, which takes a second.</summary>
public static class Landscapes
{
    public static readonly IReadOnlyDictionary<string, Func<int, int, SKImage>> All = new Dictionary<string, Func<int, int, SKImage>>
    {
        ["morning"] = Landscape.Morning,
        ["dusk"] = Landscape.Dusk,
    };

    // Several times as fast as with smaller copies, which nobody misses in washes of ink.
    static readonly SKSamplingOptions s_quick = new(SKFilterMode.Linear);

    /// <summary>Finds a finished picture by name. The caller of the function owns what it returns.</summary>
    public static Func<string, SKImage?> Source { get; set; } = static _ => null;

    internal static void Draw(SKCanvas canvas, SKRect area, string name)
    {
        using var picture = Source(name) ?? All[name]((int)MathF.Round(area.Width * Styles.Density), (int)MathF.Round(area.Height * Styles.Density));
        canvas.Save();
        canvas.ClipRect(area);
        canvas.DrawImage(picture, area.Covering(picture), s_quick);
        canvas.Restore();
    }
}
