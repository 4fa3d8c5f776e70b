namespace Qingshi.Server.Core;

/// <summary>
/// So many at once for each key, and one more after every pause. It lives in memory only and no refusal takes it back, so it can
/// count failed tries. It doesn't go by the date, so nobody waits for a clock that was set back.
/// </summary>
public sealed class Allowance<TKey>(int atOnce, TimeSpan pause, TimeProvider clock) where TKey : notnull
{
    const int KeysBeforeTidying = 1000;

    readonly long _start = clock.GetTimestamp();

    /// <summary>When each key has its whole allowance again, counted from the start.</summary>
    readonly Dictionary<TKey, TimeSpan> _wholeAt = [];
    readonly Lock _lock = new();

    /// <summary>Uses one; false when there is none left.</summary>
    public bool Take(TKey key)
    {
        lock (_lock)
        {
            var now = clock.GetElapsedTime(_start);
            var wholeAt = (_wholeAt.TryGetValue(key, out var then) && then > now ? then : now) + pause;
            if (wholeAt - now > atOnce * pause) return false;
            if (_wholeAt.Count >= KeysBeforeTidying)
                foreach (var (rested, _) in _wholeAt.Where(entry => entry.Value <= now)) _wholeAt.Remove(rested);
            _wholeAt[key] = wholeAt;
            return true;
        }
    }

    /// <summary>The last one taken doesn't count.</summary>
    public void GiveBack(TKey key)
    {
        lock (_lock)
            if (_wholeAt.ContainsKey(key)) _wholeAt[key] -= pause;
    }
}
