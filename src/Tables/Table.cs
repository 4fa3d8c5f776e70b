namespace Qingshi.Tables;

/// <summary>Gives the text of a configuration asset by its name, or null when there is none.</summary>
public delegate string? TextSource(string name);

/// <summary>
/// The rows of one table in their order, and the index that finds them by id. Of rows with one id the first is
/// found; a table of unique ids reports the repetition on its first look-up.
/// </summary>
public sealed class Table<T> where T : class
{
    readonly string _name;
    readonly Func<T, int> _idOf;
    readonly bool _unique;
    Dictionary<int, T>? _index;

    public Table(TextSource texts, string name, Func<T, int> idOf, bool unique = false)
    {
        (_name, _idOf, _unique) = (name, idOf, unique);
        Rows = TableText.Parse<TableText.Holder<T>>(texts, name).Array;
    }

    public T[] Rows { get; }

    public T? this[int id]
    {
        get
        {
            if (!Index.TryGetValue(id, out var row)) JsonMgr.Missed?.Invoke(_name, id);
            return row;
        }
    }

    /// <summary>For ids that may as well belong to another table.</summary>
    public bool Has(int id) => Index.ContainsKey(id);

    /// <summary>The rows that can be found by id, each id once.</summary>
    public Dictionary<int, T>.ValueCollection Found => Index.Values;

    Dictionary<int, T> Index => _index ?? BuildIndex();

    Dictionary<int, T> BuildIndex()
    {
        var built = new Dictionary<int, T>(Rows.Length);
        try
        {
            foreach (var row in Rows)
                if (!built.TryAdd(_idOf(row), row) && _unique)
                    throw new ArgumentException($"Table {_name} holds the id {_idOf(row)} twice.");
        }
        finally
        {
            _index = built;
        }
        return built;
    }
}
