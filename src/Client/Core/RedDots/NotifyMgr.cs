using System.Text;

namespace Qingshi.Client.Core;

/// <summary>
/// The tree of red dots by full name. Whoever changes data that a check reads dispatches NOTIFYCHECK with its type; the
/// nodes of all types named during a frame are evaluated once, at its end.
/// </summary>
public sealed class NotifyMgr : Singleton<NotifyMgr>
{
    readonly HashSet<NotifyCheckType> _asked = [];
    bool _waiting;

    public Dictionary<string, NotifyNode> AllNotifyNodes { get; } = [];

    /// <summary>How often nodes were evaluated again; a frame adds one at most.</summary>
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

    /// <summary>
    /// Removes the node and all below it. A check that is still due is made first, so that a dot whose cause is gone leaves no lit parent.
    /// </summary>
    public void RemoveNode(NotifyNode? node)
    {
        if (node == null) return;
        if (_asked.Contains(node.CheckType)) node.Check();
        node.RemoveSelf();
    }

    public void CheckType(NotifyCheckType type)
    {
        _asked.Add(type);
        if (_waiting) return;
        _waiting = true;
        NodeTree.AtFrameEnd(Evaluate);
    }

    public void Clear() => AllNotifyNodes.Clear();

    /// <summary>The whole tree with its states, for the log.</summary>
    public string Display()
    {
        var text = new StringBuilder();
        foreach (var (name, node) in AllNotifyNodes) text.Append(name).Append(' ').Append(node.NotifyState).Append('\n');
        Log.Info(text.ToString());
        return text.ToString();
    }

    // Listeners may add or remove nodes, and ask again: that counts for the next frame.
    void Evaluate()
    {
        _waiting = false;
        Evaluations++;
        var due = AllNotifyNodes.Values.Where(node => _asked.Contains(node.CheckType)).ToArray();
        _asked.Clear();
        foreach (var node in due)
            if (AllNotifyNodes.GetValueOrDefault(node.Name) == node) node.Check();
    }
}
