using Qingshi.Pack.Tables;

namespace Qingshi.Pack.Check;

/// <summary>The resources that no layout describes. Only the client knows which of them it can build.</summary>
public static class BuiltByCode
{
    public static IEnumerable<(int Id, string Name)> Resources =>
        GameTables.Make().Assets.Where(asset => asset.Bundle != "view.uab").Select(asset => (asset.Id, asset.Path));

    /// <summary>The names of those that are known to be empty nodes; unbuilt.tsv says why.</summary>
    public static string[] Unbuilt =>
        [.. new Sheet(Path.Combine(ContentFolder.Path, "tables"), "unbuilt").Lines.Select(line => line["id"])];
}
