namespace Qingshi.Client.UI;

/// <summary>
/// The rows of a short list: copies of one pattern, made when they are first needed and used again. The list's own layout
/// places them and grows with them; for long lists there is <see cref="ScrollRectView"/>.
/// </summary>
public sealed class RowPool<T>(T pattern) where T : Component
{
    readonly List<T> _rows = [];
    int _shown;

    /// <summary>The rows that are shown.</summary>
    public IEnumerable<T> Rows => _rows.Take(_shown);

    public void Show<TItem>(IEnumerable<TItem> items, Action<T, TItem> fill)
    {
        _shown = 0;
        foreach (var item in items)
        {
            if (_shown == _rows.Count) _rows.Add(pattern.Copy());
            var row = _rows[_shown++];
            row.Node.Active = true;
            fill(row, item);
        }
        for (int i = _shown; i < _rows.Count; i++) _rows[i].Node.Active = false;
    }
}
