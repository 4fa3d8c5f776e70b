using System.Text.Json.Nodes;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack.Check;

/// <summary>Ids are unique and point to rows that exist, and lists that belong together are equally long.</summary>
sealed class TableCheck
{
    static readonly string[] Keys = ["ID", "id", "grade_id", "npc_id", "beauty"];

    readonly string _folder;
    readonly Dictionary<string, JsonObject[]> _rows = [];
    readonly Dictionary<string, HashSet<long>> _ids = [];

    TableCheck(TableSet tables, string folder)
    {
        _folder = folder;
        foreach (var (name, text) in tables.Texts)
            if (text.StartsWith('{') && JsonNode.Parse(text)!["Array"] is JsonArray array)
            {
                _rows[name] = [.. array.Select(row => row!.AsObject())];
                _ids[name] = [.. _rows[name].Select(Id)];
            }
    }

    public static IEnumerable<Finding> Run(TableSet tables, string folder)
    {
        var check = new TableCheck(tables, folder);
        return
        [
            .. check.Repeated(), .. Lines(TableLinks.Rules).SelectMany(check.Missing),
            .. Lines(TableLinks.Parallels).SelectMany(check.Uneven)
        ];
    }

    static string[] Lines(string text) => text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    static long Id(JsonObject row) => (long)row[Keys.First(row.ContainsKey)]!;

    IEnumerable<Finding> Repeated() =>
        from table in _rows
        from same in table.Value.GroupBy(Id)
        where same.Count() > 1
        select Found(table.Key, same.Key, same.Key, $"the id stands {same.Count()} times in {table.Key}");

    IEnumerable<Finding> Missing(string rule)
    {
        var (from, to) = (rule.Split(" -> ")[0].Split('.'), rule.Split(" -> ")[1].Split(" | "));
        foreach (var row in _rows[from[0]])
            foreach (long id in Values([row], from.AsSpan(1)).Where(id => id != 0 && !to.Any(table => _ids[table].Contains(id))))
                yield return Found(from[0], Id(row), id, $"{from[^1]} {id} of {from[0]} {Id(row)} has no row in {string.Join(" or ", to)}");
    }

    static List<long> Values(List<JsonNode> nodes, ReadOnlySpan<string> path)
    {
        foreach (string field in path) nodes = [.. nodes.SelectMany(node => Flat(node[field]!))];
        return [.. nodes.Select(node => (long)node)];
    }

    static IEnumerable<JsonNode> Flat(JsonNode node) => node is JsonArray array ? array.Select(item => item!) : [node];

    IEnumerable<Finding> Uneven(string rule)
    {
        var (table, fields) = (rule.Split(':')[0], rule.Split(':')[1].Split(' ', StringSplitOptions.RemoveEmptyEntries));
        foreach (var row in _rows[table])
        {
            int first = row[fields[0]]!.AsArray().Count;
            foreach (string field in fields[1..])
            {
                var (name, more) = field.EndsWith("+1") ? (field[..^2], 1) : (field, 0);
                if (row[name]!.AsArray().Count is var count && count != first + more)
                    yield return Found(table, Id(row), Id(row), $"{table} {Id(row)} has {first} of {fields[0]} but {count} of {name}");
            }
        }
    }

    /// <summary>Names the line of the sheet where the id was written, or the table when a formula made it.</summary>
    Finding Found(string table, long row, long id, string problem)
    {
        var places =
            from file in Directory.GetFiles(Path.Combine(_folder, "tables"), "*.tsv").Order()
            from line in File.ReadLines(file).Index()
            let words = line.Item.Split('\t', ' ', '*', '@', ':', '#', '|')
            where words.Contains(id.ToString())
            orderby words[0] == row.ToString() descending
            select new Finding(Path.GetFileName(file), $"line {line.Index + 1}", problem);
        return places.FirstOrDefault() ?? new Finding(table, $"row {row}", problem);
    }
}
