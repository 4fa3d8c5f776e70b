using System.Reflection;

namespace Qingshi.Client.UI;

/// <summary>
/// Marks a public static method without parameters that fills the managers with made-up data and opens a screen the normal way.
/// The method can then be looked at by its name, and the tests open it at several sizes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>All methods marked with <see cref="SceneAttribute"/>.</summary>
public static class Scenes
{
    static readonly SortedDictionary<string, Action> s_all = Find();

    public static IEnumerable<string> Names => s_all.Keys;

    /// <summary>What follows each scene, once its made-up data is there.</summary>
    public static Action? Opened { get; set; }

    /// <summary>Closes all screens and opens the scene in an empty world. The client must have been created and loaded.</summary>
    /// <exception cref="KeyNotFoundException">There is none of that name.</exception>
    public static void Open(string name)
    {
        var open = s_all[name];
        Clear(name);
        open();
        Opened?.Invoke();
    }

    /// <summary>Leaves nothing of what was open.</summary>
    public static Node Clear(string name)
    {
        ProcessCtrl.Instance.KillAllCoroutine();
        UIFace.GetSingleton().DestroyUI();
        UIBillboard.Clear();
        NotifyMgr.Instance.Clear();
        CanvasView.Instance.HideSigns();
        return World.OpenScene(name);
    }

    static SortedDictionary<string, Action> Find()
    {
        var found = new SortedDictionary<string, Action>(StringComparer.Ordinal);
        var methods = typeof(Scenes).Assembly.GetTypes().SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public));
        foreach (var method in methods)
            if (method.GetCustomAttribute<SceneAttribute>() is { } scene) found.Add(scene.Name, method.CreateDelegate<Action>());
        return found;
    }
}
