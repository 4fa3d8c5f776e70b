using System.Reflection;

namespace Qingshi.Client.Core;

/// <summary>
/// The game's event bus: features that must not know each other meet through names (<see cref="EventConst"/>). A listener
/// names one of its public methods, `Register(EventConst.RECHARGED, this, nameof(OnRecharged))`, which takes what the event carries,
/// or all of it as `params object?[]`. A component stops listening when it is destroyed; screens have `Listen`, which ends when they close.
/// </summary>
public static class ZEventSystem
{
    enum EventState : short { Enable = 1, Using = 2, Disable = 3 }

    /// <summary>One of the methods that share a name.</summary>
    sealed record Form(MethodInfo Method)
    {
        public readonly MethodInvoker Invoker = MethodInvoker.Create(Method);
        public readonly ParameterInfo[] Parameters = Method.GetParameters();
    }

    sealed class EventPair(object obj, string name, Form[] forms)
    {
        readonly bool _takesAll = forms[0].Parameters is [var all] && all.IsDefined(typeof(ParamArrayAttribute));

        public readonly object Obj = obj;
        public readonly string Name = name;
        public EventState State = EventState.Enable;

        public bool IsGone => Obj is Component { Gone: true };

        public void Call(object?[] args)
        {
            if (_takesAll) args = [args];
            var form = forms.Length == 1 ? forms[0] : Array.Find(forms, form => Fits(form.Parameters, args)) ?? forms[0];
            if (form.Parameters.Length != args.Length)
                throw new TargetParameterCountException(
                    $"{Obj.GetType().Name}.{Name} takes {form.Parameters.Length} arguments, the event carries {args.Length}");
            form.Invoker.Invoke(Obj, args);
        }

        static bool Fits(ParameterInfo[] parameters, object?[] args)
        {
            if (parameters.Length != args.Length) return false;
            for (int i = 0; i < args.Length; i++)
                if (args[i] is { } arg ? !parameters[i].ParameterType.IsInstanceOfType(arg) : parameters[i].ParameterType.IsValueType)
                    return false;
            return true;
        }
    }

    static readonly Dictionary<string, List<EventPair>> events = [];
    /// <summary>Kept, since each is compiled at its second call.</summary>
    static readonly Dictionary<(Type, string), Form[]> s_forms = [];
    static readonly HashSet<List<EventPair>> s_withRemoved = [];
    static int s_depth;

    static ZEventSystem() => NodeTree.Emptied += ClearEvent;

    /// <summary>Binds a public method of the target; the same method is bound once only.</summary>
    public static void Register(string eventName, object target, string method)
    {
        var forms = FormsOf(target.GetType(), method);
        if (forms.Length == 0 || Array.Exists(forms, form => LuaMgr.Forbids(form.Method)))
        {
            Log.Error($"ZEventSystem register failed, obj {target} get method:{method} failed, no this method");
            return;
        }
        if (!events.TryGetValue(eventName, out var pairs)) events[eventName] = pairs = [];
        if (s_depth == 0) pairs.RemoveAll(static pair => pair.IsGone);
        if (!pairs.Exists(pair => pair.State == EventState.Enable && pair.Obj == target && pair.Name == method))
            pairs.Add(new(target, method, forms));
    }

    /// <summary>Ends what the target listens to under that name, or one method of it; without a target, all listeners end.</summary>
    public static void DeRegister(string eventName, object? target = null, string? method = null)
    {
        if (!events.TryGetValue(eventName, out var pairs)) return;
        foreach (var pair in pairs)
            if (target == null || pair.Obj == target && (method == null || pair.Name == method)) pair.State = EventState.Disable;
        s_withRemoved.Add(pairs);
        RemoveDisabled();
    }

    /// <summary>Whether anybody listens. Who has much to tell and mostly nobody to hear it asks first.</summary>
    public static bool IsHeard(string eventName) => events.TryGetValue(eventName, out var pairs) && pairs.Count > 0;

    /// <summary>
    /// Calls the listeners in the order in which they registered, those added meanwhile included. A failing one is logged;
    /// the others and the caller go on. A listener is not called again while it runs.
    /// </summary>
    public static void Dispatch(string eventName, params object?[] args)
    {
        s_depth++;
        if (events.TryGetValue(eventName, out var pairs))
        {
            for (int i = 0; i < pairs.Count; i++)
            {
                var pair = pairs[i];
                if (pair.State != EventState.Enable || pair.IsGone) continue;
                pair.State = EventState.Using;
                try { pair.Call(args); }
                catch (Exception failure) { Log.Failure($"event {eventName}, {pair.Obj.GetType().Name}.{pair.Name}", failure); }
                if (pair.State == EventState.Using) pair.State = EventState.Enable;
            }
        }
        s_depth--;
        RemoveDisabled();
    }

    public static void ClearEvent() => events.Clear();

    static Form[] FormsOf(Type type, string name)
    {
        if (s_forms.TryGetValue((type, name), out var forms)) return forms;
        var methods = type.GetMethods(BindingFlags.Public | BindingFlags.Instance).Where(method => method.Name == name);
        return s_forms[(type, name)] = [.. methods.Select(method => new Form(method))];
    }

    // Lists stay as they are while any dispatch walks them.
    static void RemoveDisabled()
    {
        if (s_depth > 0 || s_withRemoved.Count == 0) return;
        foreach (var pairs in s_withRemoved) pairs.RemoveAll(static pair => pair.State == EventState.Disable);
        s_withRemoved.Clear();
    }
}
