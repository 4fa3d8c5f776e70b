using System.Xml.Linq;

namespace Qingshi.Engine;

/// <summary>
/// What layouts can say, for those who read them while the program runs and for the generator that gives them classes when it
/// is built, which is compiled with this file too.
/// </summary>
static class Vocabulary
{
    /// <param name="Widget">The class of its component; nothing for a mere place.</param>
    /// <param name="Family">The first word of its styles, which layouts leave away.</param>
    /// <param name="Style">What it wears when its layout names no style.</param>
    public sealed record Element(string Widget = "", string Family = "", string Style = "");

    public static readonly Dictionary<string, Element> Elements = new()
    {
        ["view"] = new(),
        ["template"] = new(),
        ["use"] = new(),
        ["box"] = new(),
        ["row"] = new("Row"),
        ["column"] = new("Column"),
        ["grid"] = new("Grid"),
        ["scroll"] = new("ScrollView"),
        ["text"] = new("Label"),
        ["image"] = new("Picture"),
        ["button"] = new("Button", "button"),
        ["toggle"] = new("Toggle"),
        ["input"] = new("InputField", "field", "field"),
        ["slider"] = new("Slider", "slider", "slider"),
        ["bar"] = new("Picture", "bar", "bar loading"),
    };

    /// <summary>All other attributes set the property of their name.</summary>
    static readonly string[] s_attributes =
        ["name", "style", "at", "size", "pivot", "off", "grow", "wholeRow", "template", "class", "base", "field"];

    public static bool IsProperty(XAttribute attribute) => Array.IndexOf(s_attributes, attribute.Name.LocalName) < 0;

    /// <summary>Whether the element is no child but a component of the one around it.</summary>
    public static bool IsComponent(XElement element) => char.IsUpper(element.Name.LocalName[0]);
}
