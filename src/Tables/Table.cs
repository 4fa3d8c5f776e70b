using System.Text.Encodings.Web;
using System.Text.Json;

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

    public T? this[int id] => Index.GetValueOrDefault(id);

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

/// <summary>The form in which tables are written: {"Array": [rows]}, with the fields' own names as keys.</summary>
public static class TableText
{
    static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping
    };

    public sealed class Holder<T>
    {
        public T[] Array = [];
    }

    public static T Parse<T>(TextSource texts, string name)
    {
        var text = texts(name) ?? throw new KeyNotFoundException($"The configuration has no asset \"{name}\".");
        try
        {
            return JsonSerializer.Deserialize<T>(text, Format)
                ?? throw new InvalidDataException($"The asset \"{name}\" is empty.");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"The asset \"{name}\" can't be read: {error.Message}", error);
        }
    }

    public static string Write<T>(IEnumerable<T> rows) =>
        JsonSerializer.Serialize(new Holder<T> { Array = [.. rows] }, Format);
}
