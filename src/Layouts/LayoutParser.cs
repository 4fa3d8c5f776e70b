using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Microsoft.CodeAnalysis.CSharp;
using Qingshi.Engine;

namespace Qingshi.Layouts;

/// <summary>Finds the named children of a layout and the types of their fields.</summary>
sealed class LayoutParser(string file)
{
    const string Plain = "Node";

    /// <summary>What the end of a name promises.</summary>
    static readonly Dictionary<string, string> Suffixes = new()
    {
        ["txt"] = "Label", ["img"] = "Picture", ["btn"] = "Button", ["obj"] = Plain, ["trf"] = Plain,
        ["rect"] = Plain, ["sr"] = "ScrollView", ["tog"] = "Toggle",
        ["input"] = "InputField", ["slider"] = "Slider", ["mask"] = "Mask", ["cr"] = "Visual", ["bb"] = "UIBillboard",
    };

    readonly List<Binder> _binders = [];
    readonly SortedSet<string> _components = new(StringComparer.Ordinal);
    readonly List<Fault> _faults = [];

    string Name => Path.GetFileNameWithoutExtension(file);

    public LayoutFile Parse(string text)
    {
        try
        {
            var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
            AddBinder(root, Name);
        }
        catch (XmlException failure)
        {
            _faults.Add(new(file, Math.Max(0, failure.LineNumber - 1), Math.Max(0, failure.LinePosition - 1), failure.Message));
        }
        return new(new(_binders), new(_components), new(_faults));
    }

    void AddBinder(XElement element, string name)
    {
        var found = new List<(string[] Path, string[] Names, string Type)>();
        Collect(element, [], found);
        var children = found.SelectMany(child => child.Names).ToLookup(own => own);
        var parts = new Dictionary<string, Part>();
        foreach (var (path, names, type) in found)
        {
            // If one of two children had their name for itself, a new one above it would take its field without a word.
            if (children[names[0]].Count() > 1) parts[names[0]] = new(names[0], type, null);
            if (names.FirstOrDefault(own => children[own].Count() == 1) is { } field)
                parts[field] = new(field, type, string.Join("/", path));
        }
        string basis = (string?)element.Attribute("base") ?? (element.Name.LocalName == "view" ? "UIViewBase" : "Component");
        _binders.Add(new(name, basis, Name, new(parts.Values)));
    }

    void Collect(XElement parent, string[] above, List<(string[], string[], string)> found)
    {
        foreach (var element in parent.Elements())
        {
            string kind = element.Name.LocalName;
            if (Vocabulary.IsComponent(element))
            {
                _components.Add(kind);
                continue;
            }
            string[] path = (string?)element.Attribute("name") is { Length: > 0 } name ? [.. above, .. name.Split('/')] : above;
            string? part = (string?)element.Attribute("class");
            string[] names = (string?)element.Attribute("field") is { } field ? [field] : [.. Tails(path)];
            if (path != above) found.Add((path, names, TypeOf(element, path[path.Length - 1], part)));
            if (part != null) AddBinder(element, part);
            else if (kind != "template") Collect(element, path, found);
        }
    }

    string TypeOf(XElement element, string name, string? part)
    {
        string kind = element.Name.LocalName;
        if (!Vocabulary.Elements.TryGetValue(kind, out var known))
        {
            Blame(element, $"<{kind}> is unknown");
            return Plain;
        }
        string own = known.Widget == "" ? Plain : known.Widget;
        int suffix = name.LastIndexOf('_');
        if (suffix < 0 || !Suffixes.TryGetValue(name.Substring(suffix + 1), out string? promised))
            return (part ?? (kind == "use" ? (string?)element.Attribute("template") : null)) is { } binder ? binder + "Base" : own;
        bool kept = promised is Plain || promised == own || kind is "use"
            || element.Elements().Any(child => child.Name.LocalName == promised)
            || promised == "Picture" && element.Attribute("sprite") != null
            || promised == "Visual" && (own is "Label" or "Picture" || element.Attribute("style") != null);
        if (!kept) Blame(element, $"\"{name}\" promises a {promised}, which <{kind}> is not");
        return promised;
    }

    void Blame(XElement element, string text)
    {
        var place = (IXmlLineInfo)element;
        _faults.Add(new(file, place.LineNumber - 1, place.LinePosition - 1, text));
    }

    /// <summary>What the field may be called: by the child's own name, by that with its parent's before it, and so on.</summary>
    static IEnumerable<string> Tails(string[] path) =>
        Enumerable.Range(1, path.Length).Select(count => string.Join("_", path.Skip(path.Length - count).Select(Identifier)));

    /// <summary>"Image (1)" becomes Image_1.</summary>
    static string Identifier(string name)
    {
        name = Regex.Replace(name, @"\W+", "_").Trim('_');
        if (name == "" || char.IsDigit(name[0])) name = "_" + name;
        return SyntaxFacts.GetKeywordKind(name) == SyntaxKind.None ? name : "@" + name;
    }
}
