namespace Qingshi.Patches;

/// <summary>Applies <see cref="HotFixConfig"/>: finds types and slots, and says which members a script may use.</summary>
sealed class Reach(Assembly[] game)
{
    public const BindingFlags Own =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    readonly Lazy<HashSet<string>> _callable = new(() => [.. HotFixConfig.Callable]);
    readonly Dictionary<Assembly, Dictionary<string, FieldInfo>?> _slots = [];
    ILookup<string, Type>? _types;

    /// <summary>The overloads of a name in the order in which they were written.</summary>
    public static MethodBase[] Declared(Type type, string name) =>
        [.. type.GetMember(name, MemberTypes.Method | MemberTypes.Constructor, Own).Cast<MethodBase>()
            .Where(method => method.Name == name).OrderBy(method => method.MetadataToken)];

    /// <summary>By its full name, or by its own where no other has the same.</summary>
    public Type TypeNamed(string name)
    {
        _types ??= game.SelectMany(assembly => assembly.GetTypes()).Where(Allows)
            .SelectMany(type => new[] { type.Name, type.FullName! }.Distinct(), (type, key) => (type, key))
            .ToLookup(entry => entry.key, entry => entry.type);
        return _types[name].ToArray() switch
        {
            [var only] => only,
            [] => throw new LuaException($"no class {name} is within reach"),
            var several => throw new LuaException($"{name} may be {string.Join(" or ", several.Select(type => type.FullName))}"),
        };
    }

    public FieldInfo? SlotOf(MethodBase method)
    {
        var type = Definition(method.DeclaringType!);
        int overload = Array.FindIndex(Declared(type, method.Name), other => other.MetadataToken == method.MetadataToken);
        return SlotsOf(type.Assembly)?.GetValueOrDefault(HotFixConfig.SlotName(type.FullName!, method.Name, overload));
    }

    /// <summary>Until then no method of the slot's assembly looks at its slot.</summary>
    public void SwitchOn(FieldInfo slot) => SlotsOf(slot.Module.Assembly)![HotFixConfig.InUse].SetValue(null, true);

    public bool Allows(MethodBase method) => IsCallable(method.DeclaringType!) ? method.IsPublic : SlotOf(method) != null;

    public bool Allows(FieldInfo field) => IsCallable(field.DeclaringType!) ? field.IsPublic : Allows(field.DeclaringType!);

    bool Allows(Type type) =>
        IsCallable(type) || Definition(type).FullName is { } name && !name.Contains('<') && !HotFixConfig.IsClosed(name) && IsWoven(type);

    public bool IsWoven(Type type) => SlotsOf(type.Assembly) != null;

    bool IsCallable(Type type) => _callable.Value.Contains(Definition(type).FullName ?? "");

    static Type Definition(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;

    // Looking for one field among thousands takes long, so all are listed once.
    Dictionary<string, FieldInfo>? SlotsOf(Assembly assembly) => _slots.TryGetValue(assembly, out var slots) ? slots
        : _slots[assembly] = assembly.GetType(HotFixConfig.SlotClass)?.GetFields().ToDictionary(slot => slot.Name);
}
