namespace Qingshi.Client.UI;

/// <summary>
/// The rows of a short list: copies of one pattern, made when they are first needed and used again. The list's own layout
/// places them and grows with them; for long lists there is <see cref="ScrollRectView"/>.
/// </summary>
public sealed class RowPool<T>(T pattern) where T : Component
{
    List<(T Row, object? Item)> _rows = []; // the shown ones first, as they stand
    int _shown;

    /// <summary>The rows that are shown.</summary>
    public IEnumerable<T> Rows => _rows.Take(_shown).Select(entry => entry.Row);

    /// <summary>By what the item under the player's hand is known.</summary>
    public object? Aimed => _rows.Take(_shown).LastOrDefault(entry => Input.IsAt(entry.Row.Node)).Item;

    /// <summary>
    /// Each row keeps its item while the list changes, and what the player presses becomes no other item's: his click does what he
    /// saw, or nothing.
    /// </summary>
    /// <param name="items">What the list shows, in this order.</param>
    /// <param name="fill">Writes an item into its row.</param>
    /// <param name="id">By what an item is known, where it comes as a new object that isn't equal to the old one.</param>
    public void Show<TItem>(IEnumerable<TItem> items, Action<T, TItem> fill, Func<TItem, object?>? id = null)
    {
        TItem[] wanted = [.. items];
        var ids = Array.ConvertAll(wanted, item => id == null ? item : id(item));
        var free = _rows;
        var rows = Array.ConvertAll(ids, known => Take(free, entry => Equals(entry.Item, known)));
        for (int i = 0; i < rows.Length; i++) rows[i] ??= Take(free, entry => !Input.Holds(entry.Row.Node)) ?? pattern.Copy();
        (_rows, _shown) = ([.. rows.Zip(ids, (row, known) => (row!, known)), .. free], rows.Length);

        Rows.StandInOrder();
        for (int i = 0; i < _shown; i++)
        {
            rows[i]!.Node.Active = true;
            fill(rows[i]!, wanted[i]);
        }
        foreach (var (row, _) in free) row.Node.Active = false;
    }

    static T? Take(List<(T Row, object? Item)> free, Predicate<(T Row, object? Item)> fits)
    {
        int at = free.FindIndex(fits);
        if (at < 0) return null;
        var row = free[at].Row;
        free.RemoveAt(at);
        return row;
    }
}
