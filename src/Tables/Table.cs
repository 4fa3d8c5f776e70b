namespace Qingshi.Tables;

/// <summary>Gives the text of a configuration asset by its name, or null when there is none.</summary>
public delegate string? TextSource(string name);

/// <summary>
/// The rows of one table in their order, and the index that finds them by id. Of rows with one id the first is
/// found; a table of unique ids reports the repetition on its first look-up.
/// </summary>
public sealed class Table<T> where T : class
{
    readonly string name;
    readonly Func<T, int> idOf;
    readonly bool unique;
    Dictionary<int, T>? index;

    public Table(TextSource texts, string name, Func<T, int> idOf, bool unique = false)
    {
        (this.name, this.idOf, this.unique) = (name, idOf, unique);
        Rows = TableText.Parse<TableText.Holder<T>>(texts, name).Array;
    }

    public T[] Rows { get; }

    public T? this[int id]
    {
        get
        {
            if (!Index.TryGetValue(id, out var row)) JsonMgr.Missed?.Invoke(name, id);
            return row;
        }
    }

    /// <summary>The rows that can be found by id, each id once.</summary>
    public Dictionary<int, T>.ValueCollection Found => Index.Values;

    Dictionary<int, T> Index => index ?? BuildIndex();

    Dictionary<int, T> BuildIndex()
    {
        var built = new Dictionary<int, T>(Rows.Length);
        try
        {
            foreach (var row in Rows)
                if (!built.TryAdd(idOf(row), row) && unique)
                    throw new ArgumentException($"Table {name} holds the id {idOf(row)} twice.");
        }
        finally
        {
            index = built;
        }
        return built;
    }
}
