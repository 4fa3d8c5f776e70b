using System.Reflection;
using System.Runtime.CompilerServices;
using Qingshi.Client.Login;
using Qingshi.Client.Players;

namespace Qingshi.Samples;

/// <summary>
/// Marks a public static method without parameters that fills the managers with made-up data and opens a screen the normal way.
/// The method can then be looked at by its name, and the tests open it at several sizes.
/// </summary>
/// <param name="shows">The screens that it is there for.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute(string name, params UIID[] shows) : Attribute
{
    public string Name => name;
    public UIID[] Shows => shows;
}

/// <summary>All methods marked with <see cref="SampleAttribute"/>.</summary>
public static class Sample
{
    static readonly SortedDictionary<string, (Action Open, UIID[] Shows)> s_all = Find();

    public static IEnumerable<string> Names => s_all.Keys;

    public static IEnumerable<UIID> Screens => s_all.Values.SelectMany(sample => sample.Shows);

    /// <summary>The screens that this sample is there for.</summary>
    public static UIID[] ShownBy(string name) => s_all[name].Shows;

    /// <summary>Closes all screens and opens the sample in an empty world. The client must have been created and loaded.</summary>
    /// <exception cref="KeyNotFoundException">There is none of that name.</exception>
    public static void Open(string name)
    {
        var open = s_all[name].Open;
        Clear(name);
        open();
        News.Touch(); // much of it came without a message
        // As after a sign-in, the red dots light up by what the player has.
        if (Role.Instance.RoleId != 0) LoginModule.GetSiongleton().BuildNotifyTree();
    }

    /// <summary>Leaves nothing of what was open.</summary>
    public static Node Clear(string name)
    {
        ProcessCtrl.Instance.KillAllCoroutine();
        UIFace.GetSingleton().DestroyUI();
        NotifyMgr.Instance.Clear();
        CanvasView.Instance.HideSigns();
        return NodeTree.OpenScene(name);
    }

    /// <summary>The samples' own layouts are in no bundle.</summary>
    [ModuleInitializer]
    internal static void AddLayouts()
    {
        var own = typeof(Sample).Assembly;
        foreach (string file in own.GetManifestResourceNames())
        {
            using var text = new StreamReader(own.GetManifestResourceStream(file)!);
            Layouts.Add(Path.GetFileNameWithoutExtension(file), text.ReadToEnd());
        }
    }

    static SortedDictionary<string, (Action, UIID[])> Find()
    {
        var found = new SortedDictionary<string, (Action, UIID[])>(StringComparer.Ordinal);
        var methods = typeof(Sample).Assembly.GetTypes().SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public));
        foreach (var method in methods)
            if (method.GetCustomAttribute<SampleAttribute>() is { } sample)
                found.Add(sample.Name, (method.CreateDelegate<Action>(), sample.Shows));
        return found;
    }
}
