namespace Qingshi.Client.Core;

/// <summary>
/// One red dot of the tree, lit while its own check or a child says so. Its full name is the path to it, joined by "_"; a name
/// that is taken gives a node on its own that no widget finds.
/// </summary>
public sealed class NotifyNode
{
    readonly List<NotifyNode> _children = [];
    readonly NotifyNode? _parent;
    bool _lit;

    public NotifyNode(string name, NotifyNode? parent = null)
    {
        if (!NotifyMgr.Instance.AllNotifyNodes.TryAdd(name, this))
        {
            Log.Error($"NotifyNode contruct failed, name {name} already included.");
            return;
        }
        (Name, _parent) = (name, parent);
        parent?._children.Add(this);
    }

    public string Name { get; } = "";
    public NotifyCheckType CheckType { get; private set; }
    public long[] CheckParams { get; private set; } = [];
    public IReadOnlyList<NotifyNode> Children => _children;

    /// <summary>Whether the dot is lit. A change is told to the widgets and then to the parent.</summary>
    public bool NotifyState
    {
        get => _lit;
        set
        {
            if (_lit == value) return;
            _lit = value;
            ZEventSystem.Dispatch(EventConst.ONNOTIFYCHANGE, Name, value);
            _parent?.Check();
        }
    }

    public NotifyNode AddChild(string name) => new($"{Name}_{name}", this);

    /// <summary>Gives the node its check and evaluates it at once.</summary>
    public void SetCheck(NotifyCheckType type, params long[] parameters)
    {
        (CheckType, CheckParams) = (type, parameters);
        Check();
        ZEventSystem.Dispatch(EventConst.ONNOTIFYJUDGE, Name, type);
    }

    public void SetCheck(NotifyCheckType type, int[] parameters) => SetCheck(type, Array.ConvertAll(parameters, value => (long)value));

    public void Check() => NotifyState = _children.Exists(child => child._lit) || NotifyLogic.Check(CheckType, CheckParams);

    /// <summary>Takes the node and all below it out of the tree. The parent keeps its state until a child changes.</summary>
    public void RemoveSelf()
    {
        for (int i = _children.Count - 1; i >= 0; i--) _children[i].RemoveSelf();
        RemoveFromParent();
        NotifyMgr.Instance.AllNotifyNodes.Remove(Name);
    }

    public void RemoveFromParent() => _parent?._children.Remove(this);
}
