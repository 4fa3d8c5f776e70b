namespace Qingshi.Client.Core;

/// <summary>A manager of which there is one, made when it is first asked for. Game thread only.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? s_instance;

    public static T Instance => s_instance ?? Make();

    /// <summary>Whether somebody has asked for it yet.</summary>
    public static bool Exists => s_instance != null;

    /// <summary>Lets go of the instance, so that a test starts with a fresh one.</summary>
    public static void Forget() => s_instance = null;

    static T Make()
    {
        Singletons.Made[typeof(T)] = Forget;
        return s_instance = new T();
    }
}

/// <summary>Knows every manager that was made. All are let go together but the one of the bundles, which are dear to load.</summary>
static class Singletons
{
    public static Dictionary<Type, Action> Made { get; } = [];

    static Singletons() => NodeTree.Emptied += static () =>
    {
        foreach (var (type, forget) in Made)
            if (type != typeof(ResourceMgr)) forget();
    };
}
