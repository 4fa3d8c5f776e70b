/*
 * Translates what a script does with a handle into reflection on the object or class behind it.
 * The functions in Metatable first call Open to tell a class from an object, then Find to look the
 * name up along the base types, as far as Reach allows. Find remembers each answer by type and
 * name, and Overloads makes the actual calls. Whatever isn't found ends in a LuaException that
 * names the type and the member.
 */
namespace Qingshi.Patches;

/// <summary>What a script can do with a handle: use fields, properties and items, call methods, make an object of a class.</summary>
sealed class Members
{
    /// <summary>
    /// A script writes handle:base_Name() for what C# calls base.Name(). Methods whose real name
    /// begins so can't be called by it.
    /// </summary>
    const string BasePrefix = "base_";

    readonly Values _values;
    readonly Reach _reach;
    /// <summary>
    /// Names that weren't found are kept too, and nothing is ever removed, so what Reach allows for
    /// a member must not change after its first use.
    /// </summary>
    readonly Dictionary<(Type, string), Member> _found = [];

    public Members(Values values, Reach reach)
    {
        (_values, _reach) = (values, reach);
        // By Lua's rules the false __metatable hides this table from getmetatable and makes
        // setmetatable fail, so scripts can't swap these functions.
        Metatable = new()
        {
            ["__index"] = LuaEnv.Function("index", arguments => [Get(arguments[0], arguments[1])]),
            ["__newindex"] = LuaEnv.Function("newindex", arguments => Set(arguments[0], arguments[1], arguments[2])),
            ["__call"] = LuaEnv.Function("call", Call),
            ["__tostring"] = LuaEnv.Function("tostring", arguments => [$"{Values.ObjectOf(arguments[0])}"]),
            ["__metatable"] = false,
        };
    }

    public LuaTable Metatable { get; }

    /// <summary>
    /// The order decides: array elements and an enum's value come first, then items, fields,
    /// properties and at last methods.
    /// </summary>
    LuaValue Get(LuaValue handle, LuaValue key)
    {
        var (type, target) = Open(handle);
        // Indexes count from 0, as in C#.
        if (target is Array array) return $"{key}" == "Length" ? array.Length : _values.ToLua(array.GetValue(key.Read<int>()));
        if (target is Enum && $"{key}" == "value") return Convert.ToDouble(target);
        // Only keys that aren't strings reach the indexer. A string is taken as a member's name,
        // so a dictionary with string keys must be read with handle:get_Item("key").
        if (key.Type != LuaValueType.String) return Methods(type, "get_Item").Call([handle, key])[0];
        var member = Find(type, key.Read<string>());
        if (member.Field != null) return _values.ToLua(member.Field.GetValue(target));
        if (!member.Getter.IsEmpty) return member.Getter.Call(member.Getter.IsStatic ? [] : [handle])[0];
        return member.Function ?? throw OutOfReach(type, $"{key}");
    }

    /// <summary>
    /// A readonly field isn't written; the name then goes on to the property setter, and fails if
    /// there is none. As in Get, a string key means a member and any other key an item.
    /// </summary>
    LuaValue[] Set(LuaValue handle, LuaValue key, LuaValue value)
    {
        var (type, target) = Open(handle);
        if (target is Array array) array.SetValue(_values.Read(value, type.GetElementType()!), key.Read<int>());
        else if (key.Type != LuaValueType.String) Methods(type, "set_Item").Call([handle, key, value]);
        else if (Find(type, $"{key}").Field is { IsInitOnly: false } field) field.SetValue(target, _values.Read(value, field.FieldType));
        else
        {
            var setter = Methods(type, $"set_{key}");
            setter.Call(setter.IsStatic ? [value] : [handle, value]);
        }
        return [];
    }

    /// <summary>
    /// Calling a class makes an object, and the class handle is dropped from the arguments. For a
    /// delegate the handle stays, because it is the target of Invoke.
    /// </summary>
    LuaValue[] Call(LuaValue[] arguments) => Open(arguments[0]) switch
    {
        (var type, null) => Methods(type, ConstructorInfo.ConstructorName).Call(arguments[1..]),
        (var type, Delegate) => new Overloads(_values, [type.GetMethod("Invoke")!]).Call(arguments),
        var (type, _) => throw new LuaException($"a {type.Name} can't be called"),
    };

    /// <summary>The handle of a class stands for its static members.</summary>
    static (Type Type, object? Target) Open(LuaValue handle) =>
        Values.ObjectOf(handle) is var target && target is Type type ? (type, null) : (target!.GetType(), target);

    Overloads Methods(Type type, string name) =>
        Find(type, name).Methods is { IsEmpty: false } methods ? methods : throw OutOfReach(type, name);

    static LuaException OutOfReach(Type type, string name) => new($"{type.Name} has no member {name} within reach");

    /// <summary>
    /// The field nearest to the type wins, but one that Reach forbids is passed over for one
    /// further up. Function stays null without methods, which Get reports as out of reach.
    /// </summary>
    Member Find(Type type, string name)
    {
        if (_found.TryGetValue((type, name), out var known)) return known;
        var field = Line(type).Select(owner => owner.GetField(name, Reach.Own))
            .FirstOrDefault(field => field != null && _reach.Allows(field));
        var methods = name.StartsWith(BasePrefix) ? BaseVersions(type, name[BasePrefix.Length..]) : new(_values, Named(type, name));
        return _found[(type, name)] =
            new(field, new(_values, Named(type, $"get_{name}")), methods, methods.IsEmpty ? null : LuaEnv.Function(name, methods.Call));
    }

    /// <summary>
    /// Constructors come from the type itself alone, since those of a base type would make a
    /// different object. For other names the overloads of derived types come first.
    /// </summary>
    MethodBase[] Named(Type type, string name) =>
        [.. Line(type).Take(name == ConstructorInfo.ConstructorName ? 1 : int.MaxValue)
            .SelectMany(owner => Reach.Declared(owner, name)).Where(_reach.Allows)];

    /// <summary>What <c>base.Name(…)</c> calls in the nearest class that overrides the method.</summary>
    Overloads BaseVersions(Type type, string name)
    {
        // An override is known by a base definition in another class. If A declares a virtual
        // method, B overrides it and C only inherits, then a C finds B here and the search below
        // starts at A.
        var owner = Line(type).FirstOrDefault(owner => Reach.Declared(owner, name).OfType<MethodInfo>()
            .Any(method => method.GetBaseDefinition().DeclaringType != owner && _reach.Allows(method)));
        // Without an override the line is empty and the member counts as missing. Abstract methods
        // have no body to call. Methods that Reach forbids still pass if their class isn't woven.
        var versions = Line(owner?.BaseType).SelectMany(above => Reach.Declared(above, name))
            .Where(method => method is { IsVirtual: true, IsAbstract: false })
            .Where(method => _reach.Allows(method) || !_reach.IsWoven(method.DeclaringType!));
        // A virtual call would lead back to the override, and from a patch of that override into
        // the patch again.
        return new(_values, [.. versions], isVirtual: false);
    }

    /// <summary>
    /// Goes from the type up to object; null gives nothing.
    /// </summary>
    static IEnumerable<Type> Line(Type? type)
    {
        for (; type != null; type = type.BaseType) yield return type;
    }

    sealed record Member(FieldInfo? Field, Overloads Getter, Overloads Methods, LuaFunction? Function);
}
