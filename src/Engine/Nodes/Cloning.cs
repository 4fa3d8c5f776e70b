/*
 * Clones a node tree in two passes. CopyTree first makes all nodes and components and notes in a
 * map which copy belongs to which original. Only then does References go through the fields of
 * each copied component, because a field may point to something that is copied later than its
 * owner. Which fields need this is found by reflection once per type and kept in s_fields.
 */
using System.Collections;
using System.Reflection;

namespace Qingshi.Engine.Nodes;

public sealed partial class Node
{
    /// <summary>
    /// Copies the node with its components and everything below it. References inside the copied tree point to the copies;
    /// handlers that code has added stay with the original.
    /// </summary>
    public Node Clone(Node? parent = null, string? name = null)
    {
        // Compares by identity, so two components that call themselves equal still get a copy
        // each.
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(copies);
        foreach (object made in copies.Values)
            if (made is Component component) References.Redirect(component, copies);
        if (name != null) copy.Name = name;
        // The top of the copy is active even if the original is not; nodes below keep their own
        // flag.
        copy._active = true;
        // Attached last, when references inside the tree already lead to the copies.
        if (parent != null) copy.Parent = parent;
        return copy;
    }

    Node CopyTree(Dictionary<object, object> copies)
    {
        var copy = new Node(Name) { Layer = Layer, _active = _active, _position = _position, Rotation = Rotation, Scale = Scale };
        copies[this] = copy;
        if (_flat) copy.Box.CopyFrom(Box);
        foreach (var component in _components)
        {
            var made = component.Unborn();
            copies[component] = made;
            copy.Add(made);
        }
        foreach (var child in _children) child.CopyTree(copies).Parent = copy;
        return copy;
    }
}

/// <summary>On a field of a component: its copies keep the same object, which never changes or is somebody else's.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SharedAttribute : Attribute;

/// <summary>Finds the fields of components that a copy must not share with its original.</summary>
static class References
{
    static readonly Dictionary<Type, FieldInfo[]> s_fields = [];

    public static void Redirect(Component component, Dictionary<object, object> copies)
    {
        foreach (var field in FieldsOf(component.GetType()))
        {
            object? value = field.GetValue(component);
            // A field that already holds the copy's own node is right as it stands.
            if (value == null || value == component.Node) continue;
            // The order of cases matters: arrays are lists too, but have a fixed length and must
            // be cloned, not refilled. Maps start empty. Queues and sets are new but hold the same
            // items. Own state starts afresh from its constructor. Anything else is looked up: a
            // node inside the tree becomes its copy, one outside stays.
            field.SetValue(component, value switch
            {
                Delegate => null,
                Array array => Copy((IList)array.Clone(), copies),
                IList list => Copy((IList)Activator.CreateInstance(list.GetType())!, copies, list),
                IDictionary map => Activator.CreateInstance(map.GetType()),
                IEnumerable when IsQueueOrSet(field.FieldType) => Activator.CreateInstance(field.FieldType, value),
                _ when IsOwnState(field) => Activator.CreateInstance(field.FieldType),
                _ => copies.GetValueOrDefault(value, value),
            });
        }
    }

    /// <summary>
    /// Without a source the target is a cloned array, changed in place; with one it is an empty
    /// list that grows.
    /// </summary>
    static IList Copy(IList target, Dictionary<object, object> copies, IList? source = null)
    {
        int count = (source ?? target).Count;
        for (int i = 0; i < count; i++)
        {
            object? item = (source ?? target)[i];
            if (item is Delegate) continue;
            // Items that are not in the map, such as numbers or nodes outside the tree, pass
            // unchanged.
            if (item != null) item = copies.GetValueOrDefault(item, item);
            if (source == null) target[i] = item;
            else target.Add(item);
        }
        return target;
    }

    static FieldInfo[] FieldsOf(Type type)
    {
        if (s_fields.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        // Climbs class by class because reflection does not return the private fields of base
        // classes; it stops before Component, whose own fields are left alone.
        for (Type? at = type; at != null && at != typeof(Component); at = at.BaseType)
            fields.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => (Matters(field.FieldType) || IsOwnState(field)) && !field.IsDefined(typeof(SharedAttribute))));
        return s_fields[type] = [.. fields];
    }

    /// <summary>What a component keeps in an object that it has made for itself alone: <c>readonly Counter _counter = new();</c></summary>
    static bool IsOwnState(FieldInfo field) => field is { IsInitOnly: true, FieldType: { IsClass: true } type }
        && type != typeof(string) && !Matters(type) && type.GetConstructor(Type.EmptyTypes) != null;

    /// <summary>
    /// Needed because neither type is an IList. Only the exact types count, not classes derived
    /// from them.
    /// </summary>
    static bool IsQueueOrSet(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var kind && (kind == typeof(Queue<>) || kind == typeof(HashSet<>));

    /// <summary>
    /// Interfaces from the product's own namespaces count too, since a component may stand behind
    /// one.
    /// </summary>
    static bool Matters(Type type) =>
        type == typeof(Node) || typeof(Component).IsAssignableFrom(type) || typeof(Delegate).IsAssignableFrom(type)
        || typeof(IList).IsAssignableFrom(type) || typeof(IDictionary).IsAssignableFrom(type) || IsQueueOrSet(type)
        || type is { IsInterface: true, Namespace: { } space } && space.StartsWith(AppFolders.Product, StringComparison.Ordinal);
}
