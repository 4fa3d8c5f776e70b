using System.Reflection.Emit;

namespace Qingshi.Patches;

/// <summary>The methods of one name. A call takes the one that its arguments fit best, and the first among equals.</summary>
/// <param name="isVirtual">False calls exactly these versions, whatever overrides them.</param>
sealed class Overloads(Values values, MethodBase[] methods, bool isVirtual = true)
{
    const BindingFlags Unwrapped = BindingFlags.DoNotWrapExceptions;

    readonly Dictionary<MethodBase, DynamicMethod> _forwarders = [];

    public bool IsEmpty => methods.Length == 0;
    public bool IsStatic => methods[0].IsStatic;

    public static bool IsOutput(ParameterInfo parameter) => parameter.ParameterType.IsByRef && (parameter.IsOut || !parameter.IsIn);

    /// <summary>Takes the instance, a generic method's classes and all but the out arguments; gives the result and outputs.</summary>
    public LuaValue[] Call(LuaValue[] given)
    {
        var (method, target, arguments, _) = methods.Select(method => Bind(method, given)).MinBy(binding => binding?.Cost ?? int.MaxValue)
            ?? throw new LuaException($"{methods[0].Name} doesn't take ({string.Join(", ", given.Select(value => value.TypeToString()))})");
        object? result = method is ConstructorInfo constructor ? constructor.Invoke(Unwrapped, null, arguments, null)
            : isVirtual ? method.Invoke(target, Unwrapped, null, arguments, null)
            : CallExactly((MethodInfo)method, target, arguments);
        var outputs = method.GetParameters().Where(IsOutput).Select(parameter => values.ToLua(arguments[parameter.Position]));
        return method is MethodInfo { ReturnType: var type } && type == typeof(void) ? [.. outputs] : [values.ToLua(result), .. outputs];
    }

    Binding? Bind(MethodBase method, LuaValue[] given)
    {
        var (next, cost, target) = (0, 0, (object?)null);
        if (method is MethodInfo { IsStatic: false })
        {
            target = Values.ObjectOf(given.ElementAtOrDefault(next++));
            if (!method.DeclaringType!.IsInstanceOfType(target)) return null;
        }
        if (method is MethodInfo { IsGenericMethodDefinition: true } generic)
        {
            int count = generic.GetGenericArguments().Length;
            Type[] classes = [.. given.Skip(next).Take(count).Select(Values.ClassOf).OfType<Type>()];
            if (classes.Length < count) return null;
            next += count;
            method = generic.MakeGenericMethod(classes);
        }

        var parameters = method.GetParameters();
        var arguments = new object?[parameters.Length];
        foreach (var parameter in parameters)
        {
            var type = parameter.ParameterType.IsByRef ? parameter.ParameterType.GetElementType()! : parameter.ParameterType;
            ref object? argument = ref arguments[parameter.Position];
            if (parameter.IsOut) continue;
            if (parameter.IsDefined(typeof(ParamArrayAttribute)) && !IsWholeArray(given.AsSpan(next), type))
            {
                var rest = new LuaTable();
                for (int i = 1; next < given.Length; i++) rest[i] = given[next++];
                if (!values.TryRead(rest, type, out argument)) return null;
                cost += 2;
            }
            else if (next < given.Length)
            {
                if (!values.TryRead(given[next], type, out argument)) return null;
                cost += Cost(given[next++], type);
            }
            else if (parameter.HasDefaultValue) (argument, cost) = (Type.Missing, cost + 1);
            else return null;
        }
        return next < given.Length ? null : new(method, target, arguments, cost);
    }

    static bool IsWholeArray(ReadOnlySpan<LuaValue> rest, Type type) =>
        rest is [var only] && (only.Type == LuaValueType.Table || type.IsInstanceOfType(Values.ObjectOf(only)));

    /// <summary>A whole number likes an integer best, a fraction hates it; anything prefers its own type to <c>object</c>.</summary>
    static int Cost(LuaValue value, Type type)
    {
        if (type == typeof(object)) return 2;
        if (value.Type != LuaValueType.Number) return value.Type == LuaValueType.Nil ? 1 : 0;
        bool takesFractions = type == typeof(float) || type == typeof(double);
        return double.IsInteger(value.Read<double>()) ? takesFractions || type.IsEnum ? 1 : 0 : takesFractions ? 0 : 10;
    }

    /// <summary>Reflection always calls the override, so a forwarder is made that doesn't.</summary>
    object? CallExactly(MethodInfo method, object? target, object?[] arguments)
    {
        var parameters = method.GetParameters();
        if (!_forwarders.TryGetValue(method, out var forwarder))
        {
            Type[] types = [method.DeclaringType!, .. parameters.Select(parameter => parameter.ParameterType)];
            _forwarders[method] = forwarder = new($"base_{method.Name}", method.ReturnType, types, restrictedSkipVisibility: true);
            var code = forwarder.GetILGenerator();
            for (short i = 0; i < types.Length; i++) code.Emit(OpCodes.Ldarg, i);
            code.Emit(OpCodes.Call, method);
            code.Emit(OpCodes.Ret);
        }
        object?[] all = [target, .. arguments.Select((argument, i) => argument == Type.Missing ? parameters[i].DefaultValue : argument)];
        object? result = forwarder.Invoke(null, Unwrapped, null, all, null);
        Array.Copy(all, 1, arguments, 0, arguments.Length);
        return result;
    }

    sealed record Binding(MethodBase Method, object? Target, object?[] Arguments, int Cost);
}
