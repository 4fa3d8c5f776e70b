namespace Qingshi.Server.Core;

/// <summary>
/// So many at once for each key, and one more after every pause. It lives in memory only and no refusal takes it back, so it can
/// count failed tries.
/// </summary>
public sealed class Allowance<TKey>(int atOnce, TimeSpan pause, TimeProvider clock) where TKey : notnull
{
    const int KeysBeforeTidying = 1000;

    /// <summary>When each key has its whole allowance again.</summary>
    readonly Dictionary<TKey, DateTimeOffset> _wholeAt = [];
    readonly Lock _lock = new();

    /// <summary>Uses one; false when there is none left.</summary>
    public bool Take(TKey key)
    {
        lock (_lock)
        {
            var now = clock.GetUtcNow();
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
