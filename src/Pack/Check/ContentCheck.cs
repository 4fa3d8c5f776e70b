using Qingshi.Pack.Tables;

namespace Qingshi.Pack.Check;

/// <summary>Something wrong in the content: the file, the row or line in it, and what is missing there.</summary>
public sealed record Finding(string File, string Row, string Problem)
{
    public override string ToString() => $"{File} {Row}: {Problem}";
}

/// <summary>Looks through everything under content/ for what the game would trip over.</summary>
public static class ContentCheck
{
    /// <summary>All checks. A new kind of content adds its own here.</summary>
    static readonly Func<TableSet, string, IEnumerable<Finding>>[] Checks =
    [
        TableCheck.Run, LayoutNames.Run, PriceCheck.Run, GainCheck.Run, BoardCheck.Run, GuideCheck.Run,
    ];

    /// <param name="content">The folder to look through, the working copy's content unless told otherwise.</param>
    public static IReadOnlyList<Finding> Run(string? content = null)
    {
        string folder = content ?? ContentFolder.Path;
        try
        {
            var tables = GameTables.Make(Path.Combine(folder, "tables"));
            return [.. Checks.SelectMany(check => check(tables, folder))];
        }
        catch (ContentException error)
        {
            // A sheet that can't be read stops the tables from being made at all.
            return [new Finding(error.File, error.Row, error.Problem)];
        }
    }
}
