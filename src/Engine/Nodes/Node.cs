using System.Diagnostics.CodeAnalysis;

namespace Qingshi.Engine.Nodes;

/// <summary>
/// A named place in the tree that holds components and children. A tree outside the <see cref="NodeTree"/> sleeps:
/// that is how templates are kept. Its components wake when it is put below a live parent.
/// </summary>
public sealed partial class Node
{
    readonly List<Node> _children = [];
    readonly List<Component> _components = [];
    Node? _parent;
    bool _active = true;
    bool _live;

    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        if (parent != null) Parent = parent;
    }

    public string Name { get; set; }

    /// <summary>What cameras and canvases choose by; see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public IReadOnlyList<Node> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    /// <summary>True once the node was destroyed. Game code asks <see cref="Existence.Exists(Node?)"/>.</summary>
    public bool Gone { get; private set; }

    /// <summary>The node's own switch; it is live only when all its parents are switched on, too.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || Gone) return;
            _active = value;
            if (!value) Sleep();
            else if (_parent is { _live: true }) Wake();
        }
    }

    /// <summary>Whether the node is in the world and no switch above it is off.</summary>
    public bool Live => _live;

    /// <summary>Moving below another parent keeps the local place; see <see cref="MoveTo"/> for the place on screen.</summary>
    public Node? Parent
    {
        get => _parent;
        set
        {
            if (_parent == value || Gone) return;
            if (value != null && (value.Gone || value.IsWithin(this)))
                throw new InvalidOperationException($"{Path} can't move below {value.Path}");
            _parent?._children.Remove(this);
            _parent = value;
            value?._children.Add(this);
            if (value is not { _live: true }) Sleep();
            else if (_active && !_live) Wake();
        }
    }

    /// <summary>The place among the siblings; later ones are drawn over earlier ones.</summary>
    public int Order
    {
        get => _parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (_parent == null) return;
            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
        }
    }

    public void ToFront() => Order = int.MaxValue;

    public string Path => _parent == null ? Name : $"{_parent.Path}/{Name}";

    public bool IsWithin(Node other)
    {
        for (Node? node = this; node != null; node = node._parent)
            if (node == other) return true;
        return false;
    }

    /// <summary>Finds a child by its path, inactive ones included: "left_btn/left_txt". Names may hold blanks and brackets.</summary>
    public Node? Find(string path) => Find(path.AsSpan());

    Node? Find(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in _children)
        {
            if (child.Name == "" && child.Find(path) is { } below) return below; // nameless nodes only place their children
            if (!name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            if (child.Find(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>As <see cref="Find(string)"/>, for children that must be there.</summary>
    public Node this[string path] => Find(path) ?? throw new KeyNotFoundException($"{Path} has no child \"{path}\"");

    /// <summary>The first node of that name anywhere below.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var child in _children)
            if ((child.Name == name ? child : child.FindDeep(name)) is { } found) return found;
        return null;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        _components.Add(component);
        if (_live) component.Wake();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The component on this node or the nearest one above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Node? node = this; node != null; node = node._parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of the kind on this node or below, in the order of the tree.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in _children)
            if (child.GetBelow<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components of the kind on this node and below, in the order of the tree, sleeping ones included.</summary>
    public List<T> GetAll<T>() where T : class
    {
        var all = new List<T>();
        Collect(all);
        return all;
    }

    void Collect<T>(List<T> all) where T : class
    {
        foreach (var component in _components)
            if (component is T found) all.Add(found);
        foreach (var child in _children) child.Collect(all);
    }

    public void SetLayer(int layer)
    {
        Layer = layer;
        foreach (var child in _children) child.SetLayer(layer);
    }

    /// <summary>Destroys the node and all below it at the end of the frame.</summary>
    public void Destroy() => NodeTree.DestroyLater(this);

    /// <summary>Destroys at once: the parent's child count has dropped when this returns.</summary>
    public void DestroyNow()
    {
        if (Gone) return;
        Sleep();
        Gone = true;
        _parent?._children.Remove(this);
        _parent = null;
        for (int i = _components.Count - 1; i >= 0; i--) _components[i].Bury();
        while (_children.Count > 0) _children[^1].DestroyNow();
    }

    public void DestroyChildren()
    {
        while (_children.Count > 0) _children[^1].DestroyNow();
    }

    internal void Remove(Component component) => _components.Remove(component);

    /// <summary>Makes this node a root of the live world.</summary>
    internal void WakeRoot() => Wake();

    void Wake()
    {
        _live = true;
        VisitAll(_components, static component =>
        {
            if (component.Node._live) component.Wake();
        });
        VisitAll(_children, static child =>
        {
            if (child is { _active: true, _live: false, _parent._live: true }) child.Wake();
        });
    }

    void Sleep()
    {
        if (!_live) return;
        _live = false;
        VisitAll(_components, static component => component.Sleep());
        VisitAll(_children, static child => child.Sleep());
    }

    // Components run game code while they wake and sleep, which may add, move and destroy nodes: the visit then begins anew,
    // and those who are awake or asleep already take no notice.
    static void VisitAll<T>(List<T> members, Action<T> visit) where T : class
    {
        for (int i = 0; i < members.Count; i++)
        {
            var member = members[i];
            visit(member);
            if (i >= members.Count || members[i] != member) i = -1;
        }
    }

    public override string ToString() => Path;
}

public static class Existence
{
    /// <summary>A destroyed node counts as missing.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { Gone: false };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { Gone: false };
}
