using System.Diagnostics.CodeAnalysis;

namespace Qingshi.Engine.Nodes;

/// <summary>
/// The live tree. <see cref="Lasting"/> survives scene changes, <see cref="Scene"/> is what the present scene has built.
/// One call of <see cref="Step"/> is one frame: components in the order in which they woke, then routines, then what was
/// put off to the end of the frame.
/// </summary>
public static class NodeTree
{
    static readonly List<Component?> s_ticking = [];
    static readonly List<Node> s_doomed = [];
    static readonly List<Action> s_frameEnd = [];

    static NodeTree() => Reset();

    public static Node Lasting { get; private set; }
    public static Node Scene { get; private set; }

    /// <summary>All begins anew, as if the program did: each class forgets what this run has left in its static fields.</summary>
    public static event Action? Emptied;

    public static void Step(double seconds)
    {
        Clock.Advance(seconds);
        Log.Deliver();
        // A component that wakes during the walk has its first frame in the same walk.
        for (int i = 0; i < s_ticking.Count; i++)
        {
            if (s_ticking[i] is not { } component || component.Step()) continue;
            component.InFrameList = false;
            s_ticking[i] = null;
        }
        s_ticking.RemoveAll(static component => component == null);
        Routines.Step();
        for (int i = 0; i < s_frameEnd.Count; i++) Guarded.Call(s_frameEnd[i]);
        s_frameEnd.Clear();
        EndDoomed();
    }

    /// <summary>Runs once after the components and routines of the present frame.</summary>
    public static void AtFrameEnd(Action action) => s_frameEnd.Add(action);

    /// <summary>Destroys the present scene at once and opens an empty one.</summary>
    public static Node OpenScene(string name)
    {
        Scene.DestroyNow();
        return Scene = Root(name);
    }

    /// <summary>An empty world at time 0, for the next test or sample. Nothing stays but what is dear to load.</summary>
    [MemberNotNull(nameof(Lasting), nameof(Scene))]
    public static void Reset()
    {
        Scene?.DestroyNow();
        Lasting?.DestroyNow();
        s_ticking.Clear();
        s_doomed.Clear();
        s_frameEnd.Clear();
        Routines.Clear();
        Clock.Reset();
        Lasting = Root("");
        Scene = Root("");
        Emptied?.Invoke();
    }

    static Node Root(string name)
    {
        var root = new Node(name);
        root.WakeRoot();
        return root;
    }

    internal static void Tick(Component component)
    {
        if (component.InFrameList) return;
        component.InFrameList = true;
        s_ticking.Add(component);
    }

    internal static void DestroyLater(Node node)
    {
        if (!node.Gone) s_doomed.Add(node);
    }

    static void EndDoomed()
    {
        for (int i = 0; i < s_doomed.Count; i++) s_doomed[i].DestroyNow();
        s_doomed.Clear();
    }
}
