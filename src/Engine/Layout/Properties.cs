using System.Globalization;
using System.Reflection;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Engine;

/// <summary>Sets properties of components by the names and texts that layouts write.</summary>
static class Properties
{
    const BindingFlags Flags = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;

    /// <summary>Finds the component that has the property; the name may begin with a small letter.</summary>
    public static (Component Owner, PropertyInfo Property)? Find(IEnumerable<Component> components, string name)
    {
        foreach (var component in components)
            if (Named(component.GetType(), name) is { CanWrite: true } property) return (component, property);
        return null;
    }

    // Some components have two names for one thing, apart in their first letter only.
    static PropertyInfo? Named(Type type, string name) => type.GetProperty(name) ?? type.GetProperty(name, Flags);

    public static string Near(IEnumerable<Component> components, string name) => Styles.Near(name, components
        .SelectMany(component => component.GetType().GetProperties(Flags)).Where(property => property.CanWrite)
        .Select(property => char.ToLowerInvariant(property.Name[0]) + property.Name[1..]).Distinct());

    /// <summary>Whether the text is the path of a node.</summary>
    public static bool IsReference(Type type) => type == typeof(Node) || type.IsSubclassOf(typeof(Component));

    public static object? Read(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum) return Enum.Parse(type, text.Replace(' ', ','), ignoreCase: true);
        if (type == typeof(Sprite)) return Layouts.Sprites(text);
        if (type == typeof(Vector2))
            return Numbers(text) switch { [var both] => new Vector2(both), [var x, var y] => new Vector2(x, y), _ => throw Unfit() };
        if (type == typeof(Vector3)) return Numbers(text) is [var right, var up, var ahead] ? new Vector3(right, up, ahead) : throw Unfit();
        if (type == typeof(Edges))
        {
            return Numbers(text) switch
            {
                [var all] => new Edges(all),
                [var sideways, var upright] => new Edges(sideways, upright),
                [var left, var top, var right, var bottom] => new Edges(left, top, right, bottom),
                _ => throw Unfit(),
            };
        }
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);

        FormatException Unfit() => new($"\"{text}\" has too many or too few numbers");
    }

    static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Length.Number)];
}
