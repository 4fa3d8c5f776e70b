using System.Xml.Linq;
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Pack.Check;

/// <summary>Every lesson of the tutorial hangs together, and each of its paths leads to something in the layout of its screen.</summary>
sealed class GuideCheck(JsonMgr tables, Dictionary<string, string> files)
{
    public static IEnumerable<Finding> Run(TableSet built, string content)
    {
        var tables = new JsonMgr(name => built.Texts[name]);
        var check = new GuideCheck(tables, LayoutNames.Files(content));
        return
        [
            .. tables.GetGuideGroupArray()
                .SelectMany(check.Faults, (group, fault) => new Finding("guide_groups.tsv", $"{group.ID}", fault)),
            .. tables.GetGuideCofingArray().SelectMany(check.Faults, (step, fault) => new Finding("guide.tsv", $"{step.ID}", fault)),
        ];
    }

    IEnumerable<string> Faults(GuideGroup group)
    {
        var steps = group.guids.Select(tables.GetGuideCofingByID).OfType<GuideConfig>().ToArray();
        var trigger = (GuideTrigger)group.trigger;
        bool mayHold = Enum.IsDefined(trigger) && group.Numbers().Length switch
        {
            1 => trigger != GuideTrigger.Pieces,
            2 => trigger is GuideTrigger.Pieces or GuideTrigger.Stage or GuideTrigger.Defeat,
            _ => false,
        };
        if (!mayHold) yield return "its trigger never holds";
        if (steps.FirstOrDefault()?.panelID != group.panel) yield return "its first step isn't on its screen";
        // One that leads back repeats the work for the next hero, until the step behind it comes in its place.
        bool Follows(GuideConfig step, int i) =>
            i == steps.Length - 1 ? step.followUp == 0 : Array.IndexOf(group.guids, step.followUp, 0, i + 2) >= 0;
        if (steps.Length < group.guids.Length || !steps.Index().All(step => Follows(step.Item, step.Index)))
            yield return "its steps don't follow each other";
        if (group.finishedID != 0 && !group.guids.Contains(group.finishedID)) yield return "none of its steps finishes it";
    }

    IEnumerable<string> Faults(GuideConfig step)
    {
        if (step.clickItem.Length == 0 || step.layerItem.Length < step.clickItem.Length) yield return "it points at nothing that is lifted";
        if (step.clickItem.Length > 1 && step.fingerTc.Length == 0) yield return "a drag needs the time of its finger";
        foreach (var (target, lifted) in step.clickItem.Zip(step.layerItem))
            if (!$"{target}/".StartsWith($"{lifted}/", StringComparison.Ordinal)) yield return $"{target} stays under the veil";

        // From the root canvas, a path begins with the name of a layout.
        string? view = tables.GetUIConfigByID(step.panelID) is { } screen ? tables.GetResArrayByID(screen.Resid)?.ResourcePath : null;
        foreach (string path in step.clickItem.Union(step.layerItem))
            if ((step.isUI != 0 ? path : $"{view}/{path}").Split('/') is [var layout, .. var names] && !Leads(Load(layout), names))
                yield return $"{layout} has no {string.Join('/', names)}";
    }

    bool Leads(XElement? from, string[] names) =>
        from != null && (names is not [var name, .. var rest] || Children(from).Any(child => IsNamed(child, name) && Leads(child, rest)));

    /// <summary>The copies of a template are named by the code: "11320", "stubnode_22" and "{hero}" may be any of them.</summary>
    static bool IsNamed(XElement element, string name) =>
        element.Attribute("name")?.Value == name || IsPattern(element) && name is [.., >= '0' and <= '9' or '}'];

    static bool IsPattern(XElement element) =>
        element.Name == "template" || element.Name == "use" && element.Attribute("off")?.Value == "true";

    /// <summary>Elements without a name don't count in paths, and a used template brings its own children.</summary>
    IEnumerable<XElement> Children(XElement parent) => parent.Elements().Concat(Load(parent.Attribute("template")?.Value)?.Elements() ?? [])
        .SelectMany(child => child.Attribute("name") == null ? Children(child) : [child]);

    XElement? Load(string? layout) => layout != null && files.TryGetValue(layout, out string? file) ? XElement.Load(file) : null;
}
