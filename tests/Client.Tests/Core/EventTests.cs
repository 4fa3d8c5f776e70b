using System.Text.RegularExpressions;
using Qingshi.Client.Core;
using Qingshi.Sheets;

namespace Qingshi.Client.Tests.Core;

public sealed partial class EventTests
{
    /// <summary>A name within a call that tells of it, or that hands it on to what does.</summary>
    [GeneratedRegex(@"(?<=\b(Dispatch|Tell|Pass|PassRate|Change|Switch|Show|new)\(([^()]|\([^()]*\))*)EventConst\.(\w+)")]
    private static partial Regex Telling { get; }

    /// <summary>Scripts listen by these names, and would wait for ever.</summary>
    [Fact]
    public void No_event_is_only_a_name()
    {
        string client = Path.Combine(Path.GetDirectoryName(ContentFolder.Path)!, "src", "Client");
        var told = Directory.GetFiles(client, "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Telling.Matches(File.ReadAllText(file))).Select(name => name.Groups[3].Value).ToHashSet();
        var names = typeof(EventConst).GetFields().Where(field => field.FieldType == typeof(string)).Select(field => field.Name);
        Assert.Empty(names.Except(told));
    }
}
