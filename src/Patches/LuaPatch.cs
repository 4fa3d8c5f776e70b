using System.Runtime.CompilerServices;
using static System.Runtime.CompilerServices.MethodImplOptions;

namespace Qingshi.Patches;

/// <summary>A script has failed. The message names it, with file and line.</summary>
public sealed class LuaException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>What a filled slot holds. Its public methods are called by woven code alone, and stay out of line to keep that small.</summary>
public sealed class LuaPatch
{
    readonly LuaEnv _env;
    readonly LuaValue _function;
    readonly string _name;

    /// <summary>The places of the arguments that the function's extra results go back to.</summary>
    readonly int[] _outputs;

    internal LuaPatch(LuaEnv env, LuaValue function, MethodBase method, string name)
    {
        (_env, _function, _name) = (env, function, $"patch {name}");
        _outputs = [.. method.GetParameters().Where(Overloads.IsOutput).Select(parameter =>
            parameter.Position + (method.IsStatic ? 0 : 1))];
    }

    [MethodImpl(NoInlining)] public void Run() => RunWith([]);
    [MethodImpl(NoInlining)] public void Run<A>(A a) => RunWith([a]);
    [MethodImpl(NoInlining)] public void Run<A, B>(A a, B b) => RunWith([a, b]);
    [MethodImpl(NoInlining)] public void Run<A, B, C>(A a, B b, C c) => RunWith([a, b, c]);
    [MethodImpl(NoInlining)] public void Run<A, B, C, D>(A a, B b, C c, D d) => RunWith([a, b, c, d]);
    [MethodImpl(NoInlining)] public void RunWith(object?[] arguments) => Invoke(arguments, typeof(void));

    [MethodImpl(NoInlining)] public R Call<R>() => CallWith<R>([]);
    [MethodImpl(NoInlining)] public R Call<A, R>(A a) => CallWith<R>([a]);
    [MethodImpl(NoInlining)] public R Call<A, B, R>(A a, B b) => CallWith<R>([a, b]);
    [MethodImpl(NoInlining)] public R Call<A, B, C, R>(A a, B b, C c) => CallWith<R>([a, b, c]);
    [MethodImpl(NoInlining)] public R Call<A, B, C, D, R>(A a, B b, C c, D d) => CallWith<R>([a, b, c, d]);
    [MethodImpl(NoInlining)] public R CallWith<R>(object?[] arguments) => (R)Invoke(arguments, typeof(R))!;

    /// <summary>The value of an argument after the call; one for which the function gave no result stays as it was.</summary>
    [MethodImpl(NoInlining)]
    public static T TakeBack<T>(object? argument) => argument switch
    {
        Output(var patch, var value) => (T)patch._env.Result(patch._name, value, typeof(T))!,
        null => default!,
        _ => (T)argument,
    };

    object? Invoke(object?[] arguments, Type result)
    {
        var results = _env.Call(_name, _function, arguments);
        int first = result == typeof(void) ? 0 : 1;
        for (int i = 0; i < _outputs.Length && first + i < results.Length; i++)
            arguments[_outputs[i]] = new Output(this, results[first + i]);
        return _env.Result(_name, results.FirstOrDefault(), result);
    }

    sealed record Output(LuaPatch Patch, LuaValue Value);
}
