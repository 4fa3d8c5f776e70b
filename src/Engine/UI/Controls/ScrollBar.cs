using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>The bar that a scroll view puts at its side while its content is longer than itself.</summary>
public sealed class ScrollBar : Control
{
    const float Thickness = 8, Distance = 4;

    ScrollView _view = null!;
    Surface _surface = null!;

    internal static ScrollBar For(ScrollView view)
    {
        var node = new Node("", view.Node) { Layer = view.Node.Layer };
        var box = node.Box;
        if (view.Upright)
        {
            (box.AnchorMin, box.AnchorMax, box.Pivot) = (new(1, 0), new(1, 1), new(1, .5f));
            (box.Extra, box.Position) = (new(Thickness, -2 * Distance), new(-Distance, 0));
        }
        else
        {
            (box.AnchorMin, box.AnchorMax, box.Pivot) = (new(0, 0), new(1, 0), new(.5f, 0));
            (box.Extra, box.Position) = (new(-2 * Distance, Thickness), new(0, Distance));
        }
        node.Add<LayoutHint>().Free = true;
        var surface = node.Add(new Surface { Style = Styles.Get(IsOnDark(view) ? "scroll light" : "scroll") });
        return node.Add(new ScrollBar { _view = view, _surface = surface });
    }

    // Where letters are light, the ground is dark.
    static bool IsOnDark(ScrollView view) => Surface.LettersAt(view.Node).Colour.Green > 128;

    public override Takes Takes => Takes.Press | Takes.Drag;

    protected override void Press(Pointer pointer) => Follow(pointer);
    protected override void Drag(Pointer pointer) => Follow(pointer);

    protected override void Frame()
    {
        float visible = _view.Visible, from = Math.Clamp(_view.Upright ? 1 - _view.Share.Y : _view.Share.X, 0, 1);
        _surface.Traits = new() { Share = from * (1 - visible), Visible = visible };
        _surface.Alpha = visible < .999f ? 1 : 0;
        _surface.TakesHits = visible < .999f;
    }

    void Follow(Pointer pointer)
    {
        var box = Node.Box;
        var share = pointer.In(Node) / Vector2.Max(Vector2.One, box.Size) + box.Pivot;
        float half = _view.Visible / 2, along = _view.Upright ? share.Y : share.X;
        float wanted = Math.Clamp((along - half) / Math.Max(.001f, 1 - 2 * half), 0, 1);
        _view.Share = _view.Upright ? new(_view.Share.X, wanted) : new(wanted, _view.Share.Y);
    }
}
