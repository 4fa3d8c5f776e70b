namespace Qingshi.Client.Core;

/// <summary>A manager of which there is one, made when it is first asked for. Game thread only.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? s_instance;

    public static T Instance => s_instance ??= new T();

    /// <summary>Whether somebody has asked for it yet.</summary>
    public static bool Exists => s_instance != null;

    /// <summary>Lets go of the instance, so that a test starts with a fresh one.</summary>
    public static void Forget() => s_instance = null;
}
