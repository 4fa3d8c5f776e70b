namespace Qingshi.Client.Tutorial;

/// <summary>Finds what the paths of a lesson mean, and the screen that the player has before him.</summary>
static class GuidePaths
{
    /// <summary>A path may lead into the hidden pattern of a list: it then means the first cell that shows this part.</summary>
    public static Node? Target(Node root, string path) => root.Find(path) switch
    {
        null => null,
        { Live: true } found => found,
        _ => Namesake(root, path),
    };

    /// <summary>The first shown node that is named like the end of the path.</summary>
    public static Node? Namesake(Node root, string path) => Shown(root, PathUtil.GetName(path));

    /// <summary>What is lifted with a target: the nearest of that name around it, or else what the path leads to.</summary>
    public static Node? Around(Node target, Node root, string path)
    {
        string name = PathUtil.GetName(path);
        for (var node = target; node != null && node != root; node = node.Parent)
            if (node.Name == name) return node;
        return root.Find(path);
    }

    /// <summary>The open screen that lies over all others. The bar, tips and running lines cover nothing.</summary>
    public static IUICtrl? Front()
    {
        var face = UIFace.GetSingleton();
        (IUICtrl? Ctrl, (int Rank, int Order) Place) front = default;
        foreach (var screen in face.OpenList)
        {
            var ctrl = face.GetCtrl(screen)!;
            if (screen != UIID.Navicat && ctrl.GetView() is { Node.Live: true, canvas: { } canvas } view && !view.config.IsAside()
                && (canvas.Rank, canvas.Order).CompareTo(front.Place) > 0)
                front = (ctrl, (canvas.Rank, canvas.Order));
        }
        return front.Ctrl;
    }

    public static bool IsOpen(this UIViewBase screen) => screen.Exists() && screen.Node.Layer != Layers.HideUI;

    /// <summary>Nothing lies over it, and nothing is about to change it.</summary>
    public static bool IsInReach(this UIViewBase screen) =>
        Front()?.GetView() == screen && !SceneMgr.Instance.IsLoadingScene
        && CanvasView.Instance is { IsWaiting: false, IsOpenConnect: false };

    static Node? Shown(Node node, string name) => node.Children.Where(child => child.Live)
        .Select(child => child.Name == name ? child : Shown(child, name)).FirstOrDefault(found => found != null);
}
