using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

readonly record struct StampKey(int Stamp, int Width, int Height, int Look);

/// <summary>A painted stamp, and where its image begins, in pixels from the upper left corner of its area.</summary>
sealed record Print(SKImage Image, int Left, int Top);

/// <summary>The painted stamps of one thread. Those that were not used for the longest time go first.</summary>
sealed class StampCache
{
    [ThreadStatic] static StampCache? s_mine;

    readonly Dictionary<StampKey, Entry> _entries = [];
    readonly SKPaint _faded = new();
    long _bytes, _clock;

    sealed class Entry(Print print)
    {
        public readonly Print Print = print;
        public long LastUse;

        public long Bytes => 4L * Print.Image.Width * Print.Image.Height;
    }

    /// <summary>Stamps grow with the window; this is room for those of several screens.</summary>
    static long MostBytes => (long)Math.Clamp(48 * Styles.Density * Styles.Density, 32, 64) << 20;

    public static StampCache Mine => s_mine ??= new();

    public Print? Find(StampKey key)
    {
        if (!_entries.TryGetValue(key, out var entry)) return null;
        entry.LastUse = ++_clock;
        return entry.Print;
    }

    public Print Keep(StampKey key, Print print)
    {
        var entry = _entries[key] = new(print) { LastUse = ++_clock };
        _bytes += entry.Bytes;
        if (_bytes > MostBytes) Drop(MostBytes * 3 / 4);
        return print;
    }

    public SKPaint Faded(float opacity)
    {
        _faded.Color = SKColors.White.At(opacity);
        return _faded;
    }

    public void Clear() => Drop(0);

    void Drop(long most)
    {
        foreach (var (key, entry) in _entries.OrderBy(pair => pair.Value.LastUse).ToArray())
        {
            if (_bytes <= most || (most > 0 && entry.LastUse == _clock)) return;
            _bytes -= entry.Bytes;
            _entries.Remove(key);
            entry.Print.Image.Dispose();
        }
    }
}
