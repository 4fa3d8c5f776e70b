using Qingshi.Art.Places;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Backdrops;

/// <summary>
/// The finished landscapes and places by name. The game brings them along; without them they are painted, which takes a second.
/// </summary>
public static class Landscapes
{
    public static readonly IReadOnlyDictionary<string, Func<int, int, SKImage>> All = new Dictionary<string, Func<int, int, SKImage>>
    {
        ["morning"] = Landscape.Morning,
        ["dusk"] = Landscape.Dusk,
    }.Concat(PlaceBook.Names.ToDictionary(name => name, Func<int, int, SKImage> (name) => (_, _) => PlaceBook.Paint(name))).ToDictionary();

    // Several times as fast as with smaller copies, which nobody misses in washes of ink.
    static readonly SKSamplingOptions s_quick = new(SKFilterMode.Linear);

    static readonly Dictionary<string, Task<SKImage?>> s_prepared = [];

    /// <summary>Finds a finished picture by name. The caller of the function owns what it returns.</summary>
    public static Func<string, SKImage?> Source { get; set; } = static _ => null;

    /// <summary>
    /// Begins to unpack a picture on another processor, for the next time that it is drawn. Should that fail, the source is asked.
    /// </summary>
    public static void Prepare(string name, Func<string, SKImage?> source) => s_prepared[name] = Task.Run(() =>
    {
        try
        {
            var picture = source(name);
            if (picture is not { IsLazyGenerated: true }) return picture;
            using (picture) return picture.ToRasterImage(true);
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException) { return null; }
    });

    internal static void Draw(SKCanvas canvas, SKRect area, string name)
    {
        s_prepared.Remove(name, out var prepared);
        using var picture = prepared?.Result ?? Source(name)
            ?? All[name]((int)MathF.Round(area.Width * Styles.Density), (int)MathF.Round(area.Height * Styles.Density));
        canvas.Save();
        canvas.ClipRect(area);
        canvas.DrawImage(picture, area.Covering(picture), s_quick);
        canvas.Restore();
    }
}
