using System.Xml;
using System.Xml.Linq;
using Qingshi.Art.Pictures;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack.Check;

/// <summary>The pictures and templates that layouts name exist.</summary>
static class LayoutNames
{
    public static IEnumerable<Finding> Run(TableSet tables, string folder)
    {
        var files = Files(folder);
        return files.OrderBy(file => file.Key, StringComparer.Ordinal).SelectMany(file => Read(file.Value, files.ContainsKey));
    }

    /// <summary>The file of each layout, by its name.</summary>
    public static Dictionary<string, string> Files(string content) =>
        Directory.GetFiles(Path.Combine(content, "layouts"), "*.xml", SearchOption.AllDirectories)
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file));

    static List<Finding> Read(string file, Func<string, bool> isLayout)
    {
        string name = Path.GetFileName(file);
        try
        {
            return
            [
                .. from attribute in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants().Attributes()
                   let problem = IsPicture(attribute) && !PicturePainter.Knows(attribute.Value)
                       ? $"nobody draws the picture \"{attribute.Value}\""
                       : attribute.Name == "template" && !isLayout(attribute.Value) ? $"there is no template {attribute.Value}"
                       : null
                   where problem != null
                   select new Finding(name, $"line {((IXmlLineInfo)attribute).LineNumber}", problem)
            ];
        }
        catch (XmlException fault)
        {
            return [new(name, $"line {fault.LineNumber}", fault.Message)];
        }
    }

    /// <summary>A drawing that a layout names, as in sprite="icon 元寶".</summary>
    public static bool IsPicture(XAttribute attribute) => attribute.Name.LocalName.EndsWith("sprite", StringComparison.OrdinalIgnoreCase);
}
