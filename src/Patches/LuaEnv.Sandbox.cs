/*
 * Builds the Lua state that scripts run in and the global functions they find there. OpenSandbox
 * is called once, by the constructor; it opens the libraries, puts its own functions over some of
 * theirs and lets the prelude take away the ways to load code. Afterwards scripts run inside Call,
 * which holds the gate, so the functions here take no lock themselves. Patch fills slots and notes
 * them in _filled, from which Dispose empties them.
 */
using System.Collections;
using Lua.Platforms;
using Lua.Standard;

namespace Qingshi.Patches;

// What scripts find when they begin.
public sealed partial class LuaEnv
{
    /// <summary>Runs first. It takes the function that compiles a module.</summary>
    const string Prelude = """
        local compile, loaded = ..., {}
        dofile, loadfile, load, loadstring, string.dump = nil
        function require(name)
            if loaded[name] == nil then
                local module = compile(name)(name)
                loaded[name] = module == nil or module
            end
            return loaded[name]
        end
        """;

    /// <summary>
    /// A slot stays in here after a script has cleared it with nil; emptying it once more changes
    /// nothing.
    /// </summary>
    readonly HashSet<FieldInfo> _filled = [];

    /// <summary>
    /// Wraps a plain function for Lua. It finishes before it returns, so the call never leaves the
    /// thread.
    /// </summary>
    internal static LuaFunction Function(string name, Func<LuaValue[], LuaValue[]> body) =>
        new(name, (context, _) => new(context.Return(body(context.Arguments.ToArray()))));

    LuaState OpenSandbox(Func<string, string?> loader, Action<string> print)
    {
        // No files, no system and no console stand behind it, and no library that would ask for them is opened.
        var state = LuaState.Create(new LuaPlatform(null!, null!, null!, TimeProvider.System));
        state.OpenBasicLibrary();
        state.OpenStringLibrary();
        state.OpenTableLibrary();
        state.OpenMathLibrary();
        state.OpenCoroutineLibrary();
        state.OpenBitwiseLibrary();

        var globals = state.Environment;
        var coroutines = globals["coroutine"].Read<LuaTable>();
        // Read before any script runs, so a script that overwrites the coroutine table doesn't
        // affect them.
        Coroutines = (coroutines["create"], coroutines["resume"]);
        // Lua passes the table first and the missing key second, so CS.Name asks for the class
        // "Name". Nothing is stored in the table, and each access asks again.
        var classNamed = Function("CS", arguments => [_values.ClassNamed($"{arguments[1]}")]);
        globals["CS"] = new LuaTable { Metatable = new() { ["__index"] = classNamed } };
        globals["patch"] = Function("patch", Patch);
        globals["each"] = Function("each", Each);
        globals["collectgarbage"] = Function("collectgarbage", CollectGarbage);
        globals["print"] = Function("print", arguments =>
        {
            print(string.Join('\t', arguments));
            return [];
        });
        // Never becomes a global: only the prelude receives it, and scripts reach it through
        // require. That runs a module once and remembers its result, or true if it returned nil.
        var compile = Function("require", arguments =>
            [Compile(loader($"{arguments[0]}") ?? throw new LuaException($"{arguments[0]}.lua is missing"), $"{arguments[0]}.lua")]);
        // Must come after the libraries are open, since the prelude clears functions that they
        // define. It doesn't yield, so waiting here can't hang.
        state.CallAsync(state.Load(Prelude.AsSpan(), "@require"), [compile]).AsTask().GetAwaiter().GetResult();
        return state;
    }

    /// <summary>The library's own functions, whatever scripts do to theirs.</summary>
    internal (LuaValue Create, LuaValue Resume) Coroutines { get; private set; }

    /// <summary><c>patch(class, member, function or nil [, overload])</c></summary>
    LuaValue[] Patch(LuaValue[] arguments)
    {
        // Arguments left out read as nil, so patch(class, "Name") clears the slot just as an
        // explicit nil does.
        var (function, number) = (arguments.ElementAtOrDefault(2), arguments.ElementAtOrDefault(3));
        if (arguments.Length < 2 || Values.ClassOf(arguments[0]) is not { } type
            || function.Type is not (LuaValueType.Function or LuaValueType.Nil))
            throw new LuaException("patch takes a class, the name of a member and a function or nil");
        string member = $"{arguments[1]}";
        // Overloads count from 0, in the order in which Reach.Declared gives them.
        int overload = number.Type == LuaValueType.Nil ? 0 : number.Read<int>();
        if (Reach.Declared(type, member).ElementAtOrDefault(overload) is not { } method || _reach.SlotOf(method) is not { } slot)
            throw new LuaException($"{HotFixConfig.SlotName(type.Name, member, overload)} has no slot");
        // Slots are static fields, hence no target object. A second patch of the same method
        // replaces the first.
        slot.SetValue(null, function.Type == LuaValueType.Nil ? null : new LuaPatch(this, function, method, slot.Name));
        _reach.SwitchOn(slot);
        _filled.Add(slot);
        return [];
    }

    /// <summary><c>for index, item in each(collection)</c>, counting from 0 as the collection does.</summary>
    LuaValue[] Each(LuaValue[] arguments)
    {
        if (Values.ObjectOf(arguments.FirstOrDefault()) is not IEnumerable collection) throw new LuaException("each takes a collection");
        var (items, index) = (collection.GetEnumerator(), 0);
        // The position lives in this closure, so the arguments of Lua's loop are ignored. A nil
        // index ends the loop, while a nil item doesn't.
        return [Function("each", _ => items.MoveNext() ? [index++, _values.ToLua(items.Current)] : [LuaValue.Nil])];
    }

    /// <summary>The scripts' values lie in the program's own heap, whose collector knows whether the moment is worth a pause.</summary>
    static LuaValue[] CollectGarbage(LuaValue[] arguments)
    {
        // As in Lua, "count" answers in kilobytes, here for the whole managed heap. Any other
        // option, or none, only suggests a collection and gives 0.
        if (arguments is [var option, ..] && $"{option}" == "count") return [GC.GetTotalMemory(false) / 1024.0];
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        return [0];
    }
}
