namespace Qingshi.Client.Core;

/// <summary>When modules are called; <see cref="ModuleBase"/> has a hook for each.</summary>
enum Moment { Connect, FirstRecordSet, RecordSet, SignedIn, AddDots, Frame, SignedOut }

/// <summary>Every module of the client, in the order of their names.</summary>
sealed class ServerModules : Singleton<ServerModules>, IUpdate
{
    static readonly Type[] s_types =
    [
        .. typeof(ModuleBase).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(ModuleBase)))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    readonly Dictionary<Type, ModuleBase> _made = [];
    bool _signedIn;

    public ModuleBase[] All => field ??= Array.ConvertAll(s_types, Get);

    public T Get<T>() where T : ModuleBase => (T)Get(typeof(T));

    ModuleBase Get(Type type) =>
        _made.TryGetValue(type, out var module) ? module : _made[type] = (ModuleBase)Activator.CreateInstance(type)!;

    /// <summary>Gives every module its turn.</summary>
    public void Announce(Moment moment)
    {
        if (moment is Moment.SignedIn or Moment.SignedOut) _signedIn = moment == Moment.SignedIn;
        foreach (var module in All)
        {
            try { module.Hear(moment); }
            catch (Exception failure) { Log.Failure($"{module.GetType().Name}.{moment}", failure); }
        }
    }

    public void Update()
    {
        if (_signedIn) Announce(Moment.Frame);
    }
}
