using JsonData;

namespace Qingshi.Client.UI;

/// <summary>
/// The looks of a screen: the component on the root of its layout. Its class derives from the binder that the layout gives.
/// </summary>
public abstract class UIViewBase : Component
{
    /// <summary>In a screen's row: a click on the dimmed ground closes it.</summary>
    public const int ClosingMask = 2;

    public Canvas? canvas { get; private set; }
    public FullMask? mask { get; private set; }
    public UIConfig config { get; private set; } = new();

    /// <summary>Set while the tutorial drives this screen.</summary>
    public bool isInGuide { get; set; }

    public Node go => Node;

    /// <summary>Once, right after the layout was built and the children were bound.</summary>
    public virtual void OnCreate() { }

    public virtual void OnSetOrder() { }

    /// <summary>
    /// Hears an event with a public method until the screen closes. What is begun in <see cref="OnCreate"/> or the controller's
    /// <see cref="IUICtrl.OnInit"/> lasts as long as the view.
    /// </summary>
    public void Listen(string eventName, object target, string method) => Listeners.Add(eventName, target, method);

    public void Listen(string eventName, string method) => Listen(eventName, this, method);

    /// <summary>
    /// Writes what is true now into the widgets, and does nothing else. The registry calls it when that may have changed.
    /// </summary>
    public virtual void Redraw() { }

    internal ScreenListeners Listeners => Node.GetOrAdd<ScreenListeners>();

    /// <summary>Gives a new view its own canvas and, where its row asks for one, the dimming mask behind it.</summary>
    public void AddComponent(UIConfig row)
    {
        config = row;
        Node.Box.Position = default;
        if (Node.GetBelow<PageFrame>() is { Title: "" } frame) frame.Title = row.Title;
        canvas = Node.Add(new Canvas { Layer = row.Layer });
        if (row.Mask < 1) return;
        mask = new Node("ui_mask", Node) { Layer = Node.Layer }.Add(new FullMask(row.Layer) { Darkness = row.MaskAlpha });
        if (row.Mask == ClosingMask) mask.SetClick(row.ID);
    }

    /// <summary>When the player opened the screen, by the real clock.</summary>
    internal double OpenedAt { get; private set; }

    /// <summary>Windows grow a little and fade in; pages are there at once.</summary>
    internal void Appear()
    {
        OpenedAt = Clock.RealNow;
        if (mask == null) return;
        var fade = Node.GetOrAdd<Fade>();
        this.Tweened(.18, share => (fade.Alpha, Node.Scale) = (share, new(.94f + .06f * share)));
    }

    public void SetOrder(int order)
    {
        canvas!.Order = order;
        if (mask != null) mask.Canvas.Order = order - 1;
        OnSetOrder();
    }

    /// <summary>A hidden view is neither drawn nor hit, but goes on running.</summary>
    public void SetView(bool shown)
    {
        Node.SetLayer(shown ? Layers.UI : Layers.HideUI);
        canvas!.TakesHits = shown;
        if (mask != null) mask.Canvas.TakesHits = shown;
    }
}
