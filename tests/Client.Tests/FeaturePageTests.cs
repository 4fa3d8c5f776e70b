extern alias layouts;

using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using Qingshi.Client.Core;
using Qingshi.Protocol;
using Qingshi.Sheets;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>The feature that docs/features.md builds: its code compiles against the game, and its numbers and rows are free.</summary>
public sealed partial class FeaturePageTests
{
    /// <summary>Each project sees those before it. Two go by the names of tests, to which the game shows its insides.</summary>
    static readonly (string Folder, string Assembly)[] s_projects =
    [
        ("src/Tables", "Page.Tables"), ("src/Server", "Qingshi.Server.Tests"), ("src/Client", "Page.Client"),
        ("tools/Samples", "Page.Samples"), ("tests/Client.Tests", "Qingshi.Client.Tests"),
    ];

    static readonly string s_root = Path.GetDirectoryName(ContentFolder.Path)!;
    static readonly string s_page = File.ReadAllText(Path.Combine(s_root, "docs/features.md"));

    [GeneratedRegex(@"`([\w/.]+\.(?:cs|xml))`[^\n]*\n\n```\w+\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex FileOnPage { get; }

    [GeneratedRegex(@"^\| `[\w/]+/(\w+)\.cs` \| `(.*?)`", RegexOptions.Multiline)]
    private static partial Regex MembersOnPage { get; }

    [GeneratedRegex(@"^# content/tables/(\w+)\.tsv.*\n((?:(?![#`]).+\n)+)", RegexOptions.Multiline)]
    private static partial Regex RowsOnPage { get; }

    [PageFact]
    public void The_code_compiles()
    {
        var files = FileOnPage.Matches(s_page).ToDictionary(file => file.Groups[1].Value, file => WithNumbers(file.Groups[2].Value));
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(file => Path.GetFileName(file) != "Qingshi.Client.Tests.dll")
            .Select(MetadataReference (file) => MetadataReference.CreateFromFile(file)).ToList();
        foreach (var (folder, assembly) in s_projects)
        {
            var own = files.Where(file => file.Key.StartsWith(folder + "/") && file.Key.EndsWith(".cs"));
            var project = Compile(assembly, folder, own, references, folder == "src/Client" ? files.Where(IsLayout) : []);
            references.Add(project.ToMetadataReference());
            files = files.Except(own).ToDictionary();
        }
        Assert.All(files, file => Assert.True(IsLayout(file), file.Key));
    }

    static bool IsLayout(KeyValuePair<string, string> file) => file.Key.StartsWith("content/layouts/");

    static Compilation Compile(string assembly, string folder, IEnumerable<KeyValuePair<string, string>> files,
        IEnumerable<MetadataReference> references, IEnumerable<KeyValuePair<string, string>> layoutFiles)
    {
        // Only with documentation does the compiler find usings that nothing needs.
        var style = new CSharpParseOptions(LanguageVersion.Preview, DocumentationMode.Diagnose);
        SyntaxTree[] sources = [.. files.Select(file => CSharpSyntaxTree.ParseText(file.Value, style, file.Key))];
        Assert.NotEmpty(sources);
        var project = CSharpCompilation.Create(assembly, [CSharpSyntaxTree.ParseText(Usings(folder), style), .. sources], references,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        CSharpGeneratorDriver.Create([new layouts::Qingshi.Layouts.BinderGenerator().AsSourceGenerator()],
                layoutFiles.Select(file => new Layout(file.Key, file.Value)), style)
            .RunGeneratorsAndUpdateCompilation(project, out var whole, out var faults);
        const string NeedlessUsing = "CS8019";
        Faults.None(faults.Concat(whole.GetDiagnostics()).Where(found => found.Severity == DiagnosticSeverity.Error
            || found.Id == NeedlessUsing && sources.Contains(found.Location.SourceTree)).Select(found => found.ToString()));
        return whole;
    }

    static string Usings(string folder)
    {
        string file = Directory.GetFiles(Path.Combine(s_root, folder), "*.csproj").Single();
        string[] usual = ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Threading.Tasks", "Xunit"];
        return string.Concat(XDocument.Load(file).Descendants("Using").Select(one => (string)one.Attribute("Include")!)
            .Concat(usual).Select(name => $"global using {name};\n"));
    }

    /// <summary>The game's own lists lack the feature's members, so their numbers stand in.</summary>
    static string WithNumbers(string code) => NewMembers().Aggregate(code, (text, member) =>
        Regex.Replace(text, $@"\b{member.Kind.Name}\.{member.Name}\b", $"(({member.Kind.Name}){member.Number})"));

    static IEnumerable<(Type Kind, string Name, long Number)> NewMembers()
    {
        Type[] kinds = [typeof(MsgId), typeof(UIID), typeof(NotifyCheckType), typeof(GameFunction)];
        return
            from list in MembersOnPage.Matches(s_page)
            let kind = kinds.Single(kind => kind.Name == list.Groups[1].Value)
            from member in list.Groups[2].Value.Split(", ")
            let parts = member.Split(" = ")
            select (kind, parts[0], parts.Length > 1 ? long.Parse(parts[1]) : Enum.GetValues(kind).Length);
    }

    [PageFact]
    public void Its_numbers_and_rows_are_free()
    {
        Assert.All(NewMembers(), member => Assert.False(
            Enum.IsDefined(member.Kind, member.Name) || Enum.GetName(member.Kind, Enum.ToObject(member.Kind, member.Number)) != null,
            $"{member.Kind.Name} has {member.Name} or {member.Number}"));
        var rows = RowsOnPage.Matches(s_page);
        Assert.NotEmpty(rows);
        foreach (var found in rows.Select(match => match.Groups))
        {
            string[] sheet = File.ReadAllLines(Path.Combine(ContentFolder.Path, "tables", found[1].Value + ".tsv"));
            string[] added = found[2].Value.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            _ = new Sheet(found[1].Value, [.. sheet, .. added]); // throws on a wrong number of cells and on an id that is taken
        }
    }

    /// <summary>Whoever has built the page's feature has nothing left to check here.</summary>
    sealed class PageFact : FactAttribute
    {
        public PageFact()
        {
            if (NewMembers().Any(member => Enum.IsDefined(member.Kind, member.Name))) Skip = "The game has this feature.";
        }
    }

    sealed class Layout(string path, string text) : AdditionalText
    {
        public override string Path => path;
        public override SourceText GetText(CancellationToken stop = default) => SourceText.From(text);
    }
}
