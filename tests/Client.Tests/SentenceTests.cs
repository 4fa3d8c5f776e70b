using System.Text.RegularExpressions;
using Qingshi.Sheets;

namespace Qingshi.Client.Tests;

public sealed partial class SentenceTests
{
    /// <summary>Client and server often refuse the same thing. Two copies of the reason soon say different things.</summary>
    [Fact]
    public void What_both_sides_say_stands_once_in_the_tables_rules_or_texts()
    {
        string root = Path.Combine(ContentFolder.Path, "..");
        var texts = File.ReadLines(Path.Combine(ContentFolder.Path, "tables", "texts.tsv"))
            .Select(line => line.Split('\t').ElementAtOrDefault(2) ?? "");
        HashSet<string>[] homes = [Said("Client"), Said("Server"), Said("Tables"), [.. texts]];
        Assert.All(homes[..3], home => Assert.NotEmpty(home));
        Faults.None(homes.SelectMany(home => home).GroupBy(words => words).Where(same => same.Count() > 1).Select(same => same.Key),
            "It stands twice: a rule in src/Tables can give it to both sides.");

        HashSet<string> Said(string project) =>
            [.. Directory.EnumerateFiles(Path.Combine(root, "src", project), "*.cs", SearchOption.AllDirectories)
                .SelectMany(file => Sentence().Matches(File.ReadAllText(file)).Select(match => match.Groups[1].Value))];
    }

    [GeneratedRegex("\"([^\"\n]{5,}[。！])\"")]
    private static partial Regex Sentence();
}
