using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Qingshi.Pack.Tables;

/// <summary>
/// Reads ids out of the tables that are made already. "Tower.first_reward.item" is that field of all rows, through lists and
/// nested rows; "Section[type=1,ID=10000-19999].drop" only of some rows; "71012" is that id itself.
/// </summary>
sealed partial class TableQuery(TableSet tables)
{
    readonly Dictionary<string, JsonNode[]> _rows = [];

    [GeneratedRegex(@"^(?<table>\w+)(\[(,?(?<field>\w+)=(?<from>\d+)(?<to>(-\d+)?))+\])?(\.(?<step>\w+))+$")]
    private static partial Regex Form { get; }

    /// <exception cref="FormatException">The query names what the tables don't have.</exception>
    public IEnumerable<int> Ids(string query)
    {
        if (int.TryParse(query, out int id)) return [id];
        if (Form.Match(query) is not { Success: true, Groups: var parts }) throw new FormatException($"\"{query}\" is no Table.field");
        IEnumerable<JsonNode> nodes = Rows(parts["table"].Value);
        foreach (var (i, field) in parts["field"].Captures.Index())
        {
            int from = int.Parse(parts["from"].Captures[i].Value);
            int to = parts["to"].Captures[i].Value is ['-', .. var last] ? int.Parse(last) : from;
            nodes = nodes.Where(row => Field(row, field.Value).Any(value => (int)value >= from && (int)value <= to));
        }
        foreach (var step in parts["step"].Captures.ToArray()) nodes = nodes.SelectMany(node => Field(node, step.Value));
        return [.. nodes.Select(node => (int)node).Where(found => found != 0).Distinct()];
    }

    JsonNode[] Rows(string table)
    {
        if (_rows.TryGetValue(table, out var rows)) return rows;
        string text = tables.Read(table) ?? throw new FormatException($"there is no table {table}");
        return _rows[table] = [.. JsonNode.Parse(text)!["Array"]!.AsArray().Select(row => row!)];
    }

    static IEnumerable<JsonNode> Field(JsonNode row, string name) => (row as JsonObject)?[name] switch
    {
        null => throw new FormatException($"there is no field {name}"),
        JsonArray list => list.Select(item => item!),
        var one => [one],
    };
}
