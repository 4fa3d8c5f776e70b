using System.Text;

namespace Qingshi.Client.Core;

/// <summary>
/// The tree of red dots by full name. All of them are asked together, when there is news and once a second: nobody has to
/// remind them. NOTIFYCHECK asks for the next frame, for what changes without a message. Scripts hear it for every kind of dot
/// that was asked.
/// </summary>
public sealed class NotifyMgr : Singleton<NotifyMgr>, IUpdate
{
    static readonly object[][] s_kinds = [.. Enum.GetValues<NotifyCheckType>().Skip(1).Select(kind => new object[] { kind })];

    readonly List<NotifyNode> _asked = [];
    Lookout _lookout = new();
    bool _isTelling;

    public Dictionary<string, NotifyNode> AllNotifyNodes { get; } = [];

    /// <summary>How often the dots were asked again; a frame adds one at most.</summary>
    public int Evaluations { get; private set; }

    public NotifyMgr() => ZEventSystem.Register(EventConst.NOTIFYCHECK, this, nameof(CheckType));

    public NotifyNode CreateNotifyTree(string name) => new(name);

    /// <summary>
    /// The node of a path such as "Activity/MailBox/12", whose full name is "Activity_MailBox_12". It is made with the nodes above
    /// it unless it is there, and gets the check if one is given.
    /// </summary>
    public NotifyNode Add(string path, NotifyCheckType check = NotifyCheckType.None, params long[] parameters)
    {
        int last = path.LastIndexOf('/');
        var node = GetNotifyNode(path.Replace('/', '_'))
            ?? (last < 0 ? CreateNotifyTree(path) : Add(path[..last]).AddChild(path[(last + 1)..]));
        if (check != NotifyCheckType.None) node.SetCheck(check, parameters);
        return node;
    }

    public NotifyNode? GetNotifyNode(string name) => AllNotifyNodes.GetValueOrDefault(name);

    public void RemoveNode(string name) => RemoveNode(GetNotifyNode(name));

    /// <summary>Removes the node and all below it. It goes dark first, so that a dot whose cause is gone leaves no lit parent.</summary>
    public void RemoveNode(NotifyNode? node)
    {
        if (node == null) return;
        node.NotifyState = false;
        node.RemoveSelf();
    }

    public void CheckType(NotifyCheckType type)
    {
        if (!_isTelling) News.Touch();
    }

    /// <summary>Once a frame. Listeners may add or remove nodes meanwhile.</summary>
    public void Update()
    {
        if (!_lookout.IsTime()) return;
        Evaluations++;
        _asked.Clear();
        _asked.AddRange(AllNotifyNodes.Values);
        foreach (var node in _asked)
            if (node.CheckType != NotifyCheckType.None && AllNotifyNodes.GetValueOrDefault(node.Name) == node) node.Check();
        _isTelling = true;
        foreach (object[] kind in s_kinds) ZEventSystem.Dispatch(EventConst.NOTIFYCHECK, kind);
        _isTelling = false;
    }

    /// <summary>Empties the tree; what still shows a dot of it goes dark.</summary>
    public void Clear()
    {
        // The longest names first: a child that changes lets its parent ask again.
        foreach (var node in AllNotifyNodes.Values.OrderByDescending(node => node.Name.Length)) node.NotifyState = false;
        AllNotifyNodes.Clear();
    }

    /// <summary>The whole tree with its states, for the log.</summary>
    public string Display()
    {
        var text = new StringBuilder();
        foreach (var (name, node) in AllNotifyNodes) text.Append(name).Append(' ').Append(node.NotifyState).Append('\n');
        Log.Info(text.ToString());
        return text.ToString();
    }
}
