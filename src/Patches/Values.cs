using System.Collections;
using System.Linq.Expressions;
using System.Runtime.CompilerServices;

namespace Qingshi.Patches;

/// <summary>Carries values between the languages. Numbers, texts and truth are copied; all else a script holds by a handle.</summary>
sealed class Values
{
    /// <summary>Lua's numbers hold whole numbers exactly up to here; larger ones travel by a handle.</summary>
    const long LargestExact = 1L << 53;

    readonly LuaEnv _env;
    readonly Reach _reach;
    readonly Members _members;

    /// <summary>One handle for each object, class and value of an enum, so that scripts can compare them and use them as keys.</summary>
    readonly ConditionalWeakTable<object, Handle> _objects = [];
    readonly Dictionary<object, Handle> _constants = [];

    /// <summary>One function is always the same callback, so that it can be removed where it was added.</summary>
    readonly ConditionalWeakTable<LuaFunction, Dictionary<Type, object>> _callbacks = [];

    public Values(LuaEnv env, Reach reach) => (_env, _reach, _members) = (env, reach, new(this, reach));

    public static object? ObjectOf(LuaValue value) => value.Type == LuaValueType.UserData ? value.Read<Handle>().Target : null;

    public static Type? ClassOf(LuaValue value) => ObjectOf(value) as Type;

    public LuaValue ClassNamed(string name) => Constant(_reach.TypeNamed(name));

    public LuaValue ToLua(object? value) => value switch
    {
        null or MemberInfo or Assembly or Module => LuaValue.Nil,
        LuaValue own => own,
        LuaTable table => table,
        bool truth => truth,
        string text => text,
        Enum or long and (> LargestExact or < -LargestExact) or ulong and > LargestExact => Constant(value),
        char letter => letter,
        IConvertible number when IsNumber(value.GetType()) => number.ToDouble(null),
        _ => new(_objects.GetValue(value, target => new(target, _members.Metatable))),
    };

    public object? Read(LuaValue value, Type type) =>
        TryRead(value, type, out object? result) ? result : throw new LuaException($"{value.TypeToString()} is no {type.Name}");

    public bool TryRead(LuaValue value, Type type, out object? result)
    {
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        result = value.Type switch
        {
            LuaValueType.Boolean => value.ToBoolean(),
            LuaValueType.String => value.Read<string>(),
            LuaValueType.Number => Number(value.Read<double>(), plain),
            LuaValueType.Function => Callback(value.Read<LuaFunction>(), plain),
            LuaValueType.Table => plain.IsSZArray ? ArrayOf(value.Read<LuaTable>(), plain.GetElementType()!) : value.Read<LuaTable>(),
            _ => ObjectOf(value),
        };
        if (value.Type != LuaValueType.Nil) return result is not Type && plain.IsInstanceOfType(result);
        if (type == typeof(bool)) result = false;
        return result != null || !type.IsValueType || plain != type;
    }

    LuaValue Constant(object value) =>
        new(_constants.TryGetValue(value, out var known) ? known : _constants[value] = new(value, _members.Metatable));

    static bool IsNumber(Type type) => Type.GetTypeCode(type) is >= TypeCode.Char and <= TypeCode.Decimal;

    /// <summary>Where a whole number is needed the fraction is cut off, as a cast does.</summary>
    static object? Number(double number, Type type)
    {
        if (!IsNumber(type)) return double.IsInteger(number) && Math.Abs(number) <= int.MaxValue ? (int)number : (object)number;
        if (type.IsEnum) return Enum.ToObject(type, (long)number);
        if (type == typeof(char)) return (char)number;
        try { return Convert.ChangeType(Type.GetTypeCode(type) < TypeCode.Single ? Math.Truncate(number) : number, type); }
        catch (OverflowException) { return null; }
    }

    Array? ArrayOf(LuaTable table, Type element)
    {
        var array = Array.CreateInstance(element, table.ArrayLength);
        for (int i = 0; i < array.Length; i++)
        {
            if (!TryRead(table[i + 1], element, out object? item)) return null;
            array.SetValue(item, i);
        }
        return array;
    }

    object? Callback(LuaFunction function, Type type)
    {
        if (type == typeof(IEnumerator)) return Routine(function);
        if (type != typeof(object) && type.BaseType != typeof(MulticastDelegate)) return null;
        var made = _callbacks.GetOrCreateValue(function);
        if (made.TryGetValue(type, out object? known)) return known;
        if (type == typeof(object)) return made[type] = new LuaListener(arguments => _env.Call("listener", function, arguments));

        var signature = type.GetMethod("Invoke")!;
        var parameters = Array.ConvertAll(signature.GetParameters(), parameter => Expression.Parameter(parameter.ParameterType));
        Func<object?[], object?> call = arguments =>
            _env.Result("callback", _env.Call("callback", function, arguments).FirstOrDefault(), signature.ReturnType);
        Expression body = Expression.Invoke(Expression.Constant(call),
            Expression.NewArrayInit(typeof(object), parameters.Select(parameter => Expression.Convert(parameter, typeof(object)))));
        if (signature.ReturnType != typeof(void)) body = Expression.Convert(body, signature.ReturnType);
        return made[type] = Expression.Lambda(type, body, parameters).Compile();
    }

    /// <summary>Runs the function as a coroutine: what it yields, the routine waits for.</summary>
    IEnumerator Routine(LuaFunction function)
    {
        const string Name = "routine";
        var coroutine = _env.Call(Name, _env.Coroutines.Create, [(LuaValue)function])[0];
        while (true)
        {
            var results = _env.Call(Name, _env.Coroutines.Resume, [coroutine]);
            if (!results[0].ToBoolean()) throw new LuaException($"{Name}: {results.ElementAtOrDefault(1)}");
            if (coroutine.Read<LuaState>().GetStatus() == LuaThreadStatus.Dead) yield break;
            yield return _env.Result(Name, results.ElementAtOrDefault(1), typeof(object));
        }
    }

    sealed class Handle(object target, LuaTable metatable) : ILuaUserData
    {
        public object Target => target;

        public LuaTable? Metatable
        {
            get => metatable;
            set => throw new LuaException("the game's objects keep their metatable");
        }
    }
}

/// <summary>A script's function where an object is asked for: the event bus can bind its method <c>Call</c>.</summary>
public sealed class LuaListener(Action<object?[]> call)
{
    public void Call(params object?[] arguments) => call(arguments);
}
