using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

readonly record struct StampKey(int Stamp, int Width, int Height, int Look);

/// <summary>The painted stamps of one thread. Those that were not used for the longest time go first.</summary>
sealed class StampCache
{
    const long MostBytes = 160 << 20;

    [ThreadStatic] static StampCache? mine;

    readonly Dictionary<StampKey, Entry> entries = [];
    readonly SKPaint faded = new();
    long bytes, clock;

    sealed class Entry(SKImage image)
    {
        public readonly SKImage Image = image;
        public long LastUse;

        public long Bytes => 4L * Image.Width * Image.Height;
    }

    public static StampCache Mine => mine ??= new();

    public static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear);

    public SKImage? Find(StampKey key)
    {
        if (!entries.TryGetValue(key, out var entry)) return null;
        entry.LastUse = ++clock;
        return entry.Image;
    }

    public SKImage Keep(StampKey key, SKImage image)
    {
        var entry = entries[key] = new(image) { LastUse = ++clock };
        bytes += entry.Bytes;
        if (bytes > MostBytes) Drop(MostBytes * 3 / 4);
        return image;
    }

    public SKPaint Faded(float opacity)
    {
        faded.Color = SKColors.White.At(opacity);
        return faded;
    }

    public void Clear() => Drop(0);

    void Drop(long most)
    {
        foreach (var (key, entry) in entries.OrderBy(pair => pair.Value.LastUse).ToArray())
        {
            if (bytes <= most || (most > 0 && entry.LastUse == clock)) return;
            bytes -= entry.Bytes;
            entries.Remove(key);
            entry.Image.Dispose();
        }
    }
}
