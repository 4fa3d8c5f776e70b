using System.Text.RegularExpressions;
using Lua.Runtime;

namespace Qingshi.Patches;

/// <summary>
/// One world of scripts. Any thread may enter it, one at a time: code that a script calls must never wait for another thread.
/// Disposing it empties the slots that it has filled.
/// </summary>
public sealed partial class LuaEnv : IDisposable
{
    /// <summary>How often scripts and the game may call each other in turn; a patch that calls its own method ends here.</summary>
    const int Deepest = 60;

    readonly Lock _gate = new();
    readonly Reach _reach;
    readonly Values _values;
    readonly LuaState _main;

    /// <summary>One stack for each depth of calls between the languages.</summary>
    readonly List<LuaState> _stacks = [];

    CancellationTokenSource _watch = new();
    int _depth;

    /// <param name="game">The assemblies whose types scripts may name, as far as <see cref="HotFixConfig"/> allows.</param>
    /// <param name="loader">Gives the text of a module, or null.</param>
    /// <param name="print">Takes what scripts print.</param>
    public LuaEnv(Assembly[] game, Func<string, string?> loader, Action<string> print)
    {
        _reach = new(game);
        _values = new(this, _reach);
        _main = OpenSandbox(loader, print);
    }

    /// <summary>A script that runs longer without returning is stopped.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(5);

    /// <exception cref="LuaException">The text isn't Lua, fails or doesn't end.</exception>
    public void DoString(string source, string name = "chunk")
    {
        lock (_gate) Call(name, Compile(source, name), []);
    }

    /// <summary>Whether a script is running on this thread and must not get at the method, not even by its name.</summary>
    public bool Forbids(MethodInfo method) =>
        _gate.IsHeldByCurrentThread && method.DeclaringType != typeof(LuaListener) && !_reach.Allows(method);

    /// <summary>Once a frame: lets go of the stacks that a deep call has left.</summary>
    public void Tick()
    {
        if (_stacks.Count <= 2 || !_gate.TryEnter()) return;
        if (_depth == 0) _stacks.RemoveRange(2, _stacks.Count - 2);
        _gate.Exit();
    }

    public void Dispose()
    {
        lock (_gate)
        {
            foreach (var slot in _filled) slot.SetValue(null, null);
            _filled.Clear();
        }
    }

    /// <param name="name">What errors call the function.</param>
    internal LuaValue[] Call(string name, LuaValue function, object?[] arguments)
    {
        lock (_gate)
        {
            if (_depth == Deepest) throw new LuaException($"{name}: calls are nested too deeply");
            if (_depth == _stacks.Count) _stacks.Add(_main.CreateThread());
            var values = Array.ConvertAll(arguments, _values.ToLua);

            // The interpreter resumes coroutines through awaits, which must go on at once and on this thread.
            var context = SynchronizationContext.Current;
            SynchronizationContext.SetSynchronizationContext(null);
            if (_depth == 0) _watch.CancelAfter(Patience);
            int depth = _depth++;
            try
            {
                var call = _stacks[depth].CallAsync(function, values, _watch.Token);
                return call.IsCompleted ? call.Result : throw new LuaException("only a routine can yield");
            }
            catch (Exception failure)
            {
                _stacks[depth] = _main.CreateThread();
                throw new LuaException($"{name}: {Describe(failure)}", failure);
            }
            finally
            {
                if (--_depth == 0 && !_watch.TryReset()) _watch = new();
                SynchronizationContext.SetSynchronizationContext(context);
            }
        }
    }

    /// <summary>What a function gave, as the type that its caller needs.</summary>
    internal object? Result(string name, LuaValue value, Type type)
    {
        if (type == typeof(void)) return null;
        lock (_gate)
        {
            return _values.TryRead(value, type, out object? result) ? result
                : throw new LuaException($"{name}: gave {value.TypeToString()} where {type.Name} is needed");
        }
    }

    LuaValue Compile(string source, string name)
    {
        try { return _main.Load(source.AsSpan(), "@" + name); }
        catch (Exception failure) when (failure is LuaCompileException or LuaParseException)
        {
            throw new LuaException(failure.Message.ReplaceLineEndings(" "), failure);
        }
    }

    /// <summary>One line, with the place in the script.</summary>
    static string Describe(Exception failure) => failure switch
    {
        LuaCanceledException stopped => $"{Place(stopped.LuaTraceback)}doesn't end",
        LuaRuntimeException { InnerException: LuaException inner } when inner.InnerException != null => inner.Message,
        LuaRuntimeException { InnerException: { } inner } error => Place(error.LuaTraceback) + inner.Message,
        _ => failure.Message.Replace("Lua-CSharp: ", "").Split('\n')[0].TrimEnd(),
    };

    static string Place(Traceback? trace)
    {
        if (trace == null) return "";
        try { return Regex.Match($"{trace}", @"[^\s:]+:\d+:") is { Success: true } place ? place.Value + " " : ""; }
        catch (IndexOutOfRangeException)
        {
            // The interpreter can't name the line of a function that has just jumped back to its very first instruction.
            var code = trace.StackFrames.ToArray().Select(frame => frame.Function).OfType<LuaClosure>().Last().Proto;
            return $"{code.ChunkName.TrimStart('@')}:{code.LineInfo[0]}: ";
        }
    }
}
