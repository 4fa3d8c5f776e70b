using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

readonly record struct StampKey(int Stamp, int Width, int Height, int Look);

/// <summary>A painted stamp, and where its image begins, in pixels from the upper left corner of its area.</summary>
sealed record Print(SKImage Image, int Left, int Top);

/// <summary>The painted stamps of one thread. Those that were not used for the longest time go first.</summary>
sealed class StampCache
{
    const long MostBytes = 160 << 20;

    [ThreadStatic] static StampCache? mine;

    readonly Dictionary<StampKey, Entry> entries = [];
    readonly SKPaint faded = new();
    long bytes, clock;

    sealed class Entry(Print print)
    {
        public readonly Print Print = print;
        public long LastUse;

        public long Bytes => 4L * Print.Image.Width * Print.Image.Height;
    }

    public static StampCache Mine => mine ??= new();

    public Print? Find(StampKey key)
    {
        if (!entries.TryGetValue(key, out var entry)) return null;
        entry.LastUse = ++clock;
        return entry.Print;
    }

    public Print Keep(StampKey key, Print print)
    {
        var entry = entries[key] = new(print) { LastUse = ++clock };
        bytes += entry.Bytes;
        if (bytes > MostBytes) Drop(MostBytes * 3 / 4);
        return print;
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
            entry.Print.Image.Dispose();
        }
    }
}
