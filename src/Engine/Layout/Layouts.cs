using System.Xml;
using System.Xml.Linq;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Engine;

/// <summary>A class whose fields hold named children of its node. The build writes one for each layout.</summary>
public interface IBinder
{
    /// <summary>Finds the children. A missing one throws.</summary>
    void Bind();
}

/// <summary>
/// The layout files by name. Each is read once, when it is first wanted, into a sleeping tree; whoever wants it gets a copy.
/// </summary>
public static class Layouts
{
    static readonly Dictionary<string, string> s_texts = [];
    static readonly Dictionary<string, Node> s_trees = [];
    static readonly Dictionary<string, Func<Component>> s_classes = [];
    static readonly Dictionary<Type, string> s_names = [];
    static readonly List<string> s_open = [];

    /// <summary>Files of this folder come before the texts that were added, and may change while the program runs.</summary>
    public static LayoutFolder? Folder { get; set { field = value; Forget(); } }

    /// <summary>Finds the pictures that layouts name.</summary>
    public static Func<string, Sprite?> Sprites { get; set; } = static _ => null;

    /// <summary>Makes a layout known by its text, as the bundles hold it.</summary>
    public static void Add(string name, string text)
    {
        s_texts[name] = text;
        s_trees.Remove(name);
    }

    /// <summary>Puts a component of this class on the root of the layout, or of the part of one, that has the class's name.</summary>
    public static void Register<T>(string name) where T : Component, new()
    {
        s_classes[name] = static () => new T();
        s_names[typeof(T)] = name;
    }

    public static bool Exists(string name) => s_trees.ContainsKey(name) || Text(name) != null;

    /// <summary>A copy of the layout below the parent.</summary>
    /// <exception cref="LayoutException">The layout is missing or faulty.</exception>
    public static Node Make(string name, Node? parent = null) => Template(name).Clone(parent);

    /// <summary>A copy of the layout to which the class belongs.</summary>
    public static T Make<T>(Node? parent = null) where T : Component =>
        Make(s_names.GetValueOrDefault(typeof(T), typeof(T).Name), parent).Get<T>()!;

    /// <summary>A copy of a part that serves as a pattern, such as a row of a list, switched on.</summary>
    public static T Copy<T>(this T pattern, Node? parent = null) where T : Component =>
        pattern.Node.Clone(parent ?? pattern.Node.Parent).Get<T>()!;

    /// <summary>The one tree from which copies are made. It sleeps and is not to be changed.</summary>
    public static Node Template(string name)
    {
        if (s_trees.TryGetValue(name, out var tree)) return tree;
        if (s_open.Contains(name)) throw new LayoutException(name, 1, $"it stands within itself: {string.Join(" → ", s_open)}");
        string text = Text(name) ?? throw new LayoutException(name, 1, "there is no such layout");
        s_open.Add(name);
        try { return s_trees[name] = Read(name, text); }
        finally { s_open.Remove(name); }
    }

    /// <summary>Reads all layouts anew when they are next wanted.</summary>
    public static void Forget() => s_trees.Clear();

    /// <summary>The component on a child that must be there, or the child itself.</summary>
    public static T Part<T>(this Component binder, string path) where T : class
    {
        var node = binder.Node[path];
        return node as T ?? node.Get<T>() ?? throw new KeyNotFoundException($"{node.Path} has no {typeof(T).Name}");
    }

    internal static Component? NewComponent(string name)
    {
        if (s_classes.TryGetValue(name, out var make)) return make();
        var own = typeof(Canvas).Assembly.GetType($"{typeof(Canvas).Namespace}.{name}");
        return own is { IsAbstract: false } && own.IsSubclassOf(typeof(Component)) ? (Component)Activator.CreateInstance(own)! : null;
    }

    static string? Text(string name) => Folder?.Read(name) ?? s_texts.GetValueOrDefault(name);

    static Node Read(string name, string text)
    {
        XElement root;
        try { root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!; }
        catch (XmlException failure) { throw new LayoutException(name, failure.LineNumber, failure.Message, failure); }
        return new LayoutReader(name).Read(root);
    }
}
