using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>Shows the red dot of one node on the button or cell it sits on; the picture is the child "point_obj".</summary>
public sealed class UINotifyView : Component
{
    string _name = "";
    Node? _point;

    public string NotifyName
    {
        get => _name;
        set
        {
            if (_name == value) return;
            if (_name != "") SetPoint(false); // it was another's
            _name = value;
            Refresh();
        }
    }

    protected override void Created()
    {
        ZEventSystem.Register(EventConst.ONNOTIFYCHANGE, this, nameof(OnNotifyStateChange));
        Refresh();
    }

    public void OnNotifyStateChange(string name, bool show)
    {
        if (name != _name) return;
        EDebug.LogFormat("OnNotifyStateChange {0} {1}", name, show);
        SetPoint(show);
        ZEventSystem.Dispatch(EventConst.ONNOTIFYSTATECHANGE, name, show);
    }

    public void SetPoint(bool show)
    {
        _point ??= Node.Find("point_obj");
        if (_point.Exists()) _point.Active = show;
    }

    void Refresh()
    {
        if (_name == "") return;
        if (NotifyMgr.Instance.GetNotifyNode(_name) is { } node) SetPoint(node.NotifyState);
        else EDebug.LogFormat("UINotifyView updateNotify failed, no NotifyNode named {0}", _name);
    }
}

public static class NotifyPoints
{
    /// <summary>Binds the dot below a node to that name. Without a child, the node gets a dot, moved by the offset.</summary>
    public static void CreateNotify(this NotifyMgr tree, string name, Node parent, Vector2 offset)
    {
        if (parent.Children.Count == 0) Layouts.Make("NotifyPoint", parent).Box.Position += offset;
        parent.Children[0].Get<UINotifyView>()!.NotifyName = name;
    }
}
