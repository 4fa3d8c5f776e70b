using System.Text.RegularExpressions;
using Qingshi.Sheets;

namespace Qingshi.Tables.Tests;

public sealed partial class SourceStyleTests
{
    const int LongestLine = 140;

    [Theory]
    [InlineData("src")]
    [InlineData("tests")]
    [InlineData("tools")]
    public void No_line_of_code_is_too_long(string folder)
    {
        string root = Path.GetDirectoryName(ContentFolder.Path)!;
        string[] files = Directory.GetFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories);
        var faults =
            from file in files
            from line in File.ReadLines(file).Index()
            where line.Item.Length > LongestLine
            select $"{Path.GetRelativePath(root, file)}:{line.Index + 1} has {line.Item.Length} characters";
        Assert.NotEmpty(files);
        Faults.None(faults);
    }

    [GeneratedRegex("^```.*?^```", RegexOptions.Singleline | RegexOptions.Multiline)]
    private static partial Regex Example { get; }

    [GeneratedRegex("`[^`\n]+`")]
    private static partial Regex Quoted { get; }

    [GeneratedRegex(@"\b[A-Z][a-z]\w+")]
    private static partial Regex Name { get; }

    /// <summary>A name may stand in the sources, in a path or in an example of the same page.</summary>
    [Fact]
    public void The_manual_names_only_what_is_there()
    {
        string root = Path.GetDirectoryName(ContentFolder.Path)!;
        string[] files = [.. new[] { "src", "tools", "tests", "content/layouts" }
            .SelectMany(folder => Directory.GetFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
            .Where(file => Path.GetExtension(file) is ".cs" or ".csproj" or ".xml")];
        var known = files.SelectMany(file => Name.Matches(file + File.ReadAllText(file))).Select(name => name.Value).ToHashSet();
        string all = string.Join(' ', known); // a page may give only what many names have in common
        string[] pages = [Path.Combine(root, "README.md"), .. Directory.GetFiles(Path.Combine(root, "docs"), "*.md")];
        var strays =
            from page in pages
            let text = File.ReadAllText(page)
            let examples = string.Concat(Example.Matches(text))
            from quoted in Quoted.Matches(Example.Replace(text, ""))
            from name in Name.Matches(quoted.Value)
            where !all.Contains(name.Value, StringComparison.Ordinal) && !examples.Contains(name.Value, StringComparison.Ordinal)
            select $"{Path.GetFileName(page)} names {name.Value}";
        Faults.None(strays);
    }
}
