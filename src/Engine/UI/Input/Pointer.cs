using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>The mouse or one finger: where it is and what it is doing. The object stays the same, so handlers may keep it.</summary>
public sealed class Pointer
{
    const double LongPress = .5, DoubleClick = .35;
    const float DragStart = 8;

    /// <summary>So near, a finger means the same place.</summary>
    const float Fingertip = 40;

    readonly List<Node> _under = [];
    readonly List<Node> _entered = [];
    Vector2 _pixel = new(float.NaN);
    Node? _start;
    Node? _pressed;
    Node? _clickable;
    Vector2 _clickedAt;
    double _clickedWhen;
    Node? _dragged;
    double _since = double.NegativeInfinity;
    bool _held;

    internal Pointer(int touch) => Touch = touch;

    /// <summary>0 is the mouse.</summary>
    public int Touch { get; internal set; }

    /// <summary>In canvas units from the middle of the screen, y up.</summary>
    public Vector2 At { get; private set; }

    /// <summary>The same in pixels from the upper left.</summary>
    public Vector2 Pixel => _pixel;

    /// <summary>The last movement, in units.</summary>
    public Vector2 Moved { get; private set; }

    /// <summary>It is on its way: what it meets now has not come to it by itself.</summary>
    public bool IsMoving { get; private set; }

    public Vector2 PressedAt { get; private set; }

    /// <summary>The press follows another in the same place so quickly that the two mean a double click.</summary>
    public bool IsSecondPress { get; private set; }

    /// <summary>Turns of the wheel, to the right and up.</summary>
    public Vector2 Turned { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>Everything under the pointer, the frontmost first.</summary>
    public IReadOnlyList<Node> Under => _under;

    public Node? Over => _under.Count > 0 ? _under[0] : null;

    /// <summary>What it has clicked last, even if that is gone; none once it has been elsewhere since, or has turned the wheel.</summary>
    public Node? LastClicked { get; private set; }

    /// <summary>Whether the player presses something here or has clicked it last: it mustn't become another thing under his hand.</summary>
    public bool Holds(Node node) => _start?.IsWithin(node) == true || LastClicked?.IsWithin(node) == true;

    /// <summary>The place in a node's own space, from its pivot with y up.</summary>
    public Vector2 In(Node node)
    {
        var point = node.FromWorld(new(At, 0));
        return new(point.X, point.Y);
    }

    /// <summary>Touches bring the mouse along on some systems: that is no other place.</summary>
    internal bool IsNear(Vector2 pixel) => Vector2.Distance(Display.ToUnits(pixel), At) < Fingertip;

    internal void Move(Vector2 pixel)
    {
        (bool known, IsMoving) = (!float.IsNaN(_pixel.X), _pixel != pixel);
        _pixel = pixel;
        var before = At;
        At = Display.ToUnits(pixel);
        Moved = known ? At - before : Vector2.Zero;
        if (Vector2.Distance(At, _clickedAt) >= (Touch == 0 ? DragStart : Fingertip)) LastClicked = null;
        Look();
        if (!IsDown) return;
        if (_dragged == null && !_held && !Rests(PressedAt)) BeginDrag(At - PressedAt);
        if (_dragged != null) Tell(_dragged, static (target, pointer) => target.Dragged(pointer));
    }

    /// <summary>Whether a press there chooses a field.</summary>
    internal bool IsToWrite(Vector2 pixel)
    {
        Move(pixel);
        return Taker(Over, Takes.Press | Takes.Click)?.Get<InputField>() != null;
    }

    internal void Press(Vector2 pixel, PointerButton button)
    {
        Move(pixel);
        if (button != PointerButton.Left) return;
        if (IsDown) Cancel();
        IsSecondPress = Rests(PressedAt) && Clock.RealNow - _since < DoubleClick;
        (IsDown, _held, PressedAt, _since) = (true, false, At, Clock.RealNow);
        _start = Over;
        _pressed = Taker(_start, Takes.Press | Takes.Click | Takes.LongPress);
        _clickable = Taker(_start, Takes.Click);
        Tell(_pressed, static (target, pointer) => target.Pressed(pointer));
    }

    internal void Release(Vector2 pixel, PointerButton button)
    {
        Move(pixel);
        if (button != PointerButton.Left || !IsDown) return;
        // Whoever scrolls writes on.
        if (_dragged == null && Focus.Current is { } field && _start?.IsWithin(field.Node) != true) Focus.Set(null);
        bool clicked = _clickable != null && _dragged == null && !_held && IsStillOn(_clickable);
        var node = _clickable;
        Cancel();
        if (!clicked || !TakesClick(node!)) return;
        bool isSecondHalf = IsSecondHalf(node!);
        _clickedWhen = Clock.RealNow;
        if (isSecondHalf) return;
        (LastClicked, _clickedAt) = (node, At);
        Click(node!);
    }

    /// <summary>What a click on the node does, without going there: for keys.</summary>
    public void Click(Node node) => Wish.Click(node, () => Tell(node, static (target, pointer) => target.Clicked(pointer)));

    /// <summary>Ends whatever is pressed or dragged, without a click.</summary>
    internal void Cancel()
    {
        if (!IsDown) return;
        IsDown = false;
        var (pressed, dragged) = (_pressed, _dragged);
        _start = _pressed = _clickable = _dragged = null;
        Tell(pressed, static (target, pointer) => target.Released(pointer));
        Tell(dragged, static (target, pointer) => target.DragEnded(pointer));
    }

    internal void Leave()
    {
        if (Touch != 0) Cancel();
        _pixel = new(float.NaN);
        LastClicked = null;
        Look();
    }

    internal void Wheel(Vector2 pixel, Vector2 turns)
    {
        Move(pixel);
        Turned = turns;
        LastClicked = null;
        Tell(Taker(Over, Takes.Wheel), static (target, pointer) => target.Wheeled(pointer));
        Turned = Vector2.Zero;
    }

    /// <summary>Once a frame: things may have moved under a pointer that rests.</summary>
    internal void Rest()
    {
        IsMoving = false;
        Look();
        if (!IsDown || _held || _dragged != null || Clock.RealNow - _since < LongPress) return;
        if (Taker(_start, Takes.LongPress) is not { } node) return;
        _held = true;
        Tell(node, static (target, pointer) => target.LongPressed(pointer));
    }

    void BeginDrag(Vector2 way)
    {
        for (var node = _start; node != null; node = node.Parent)
        {
            if (!WantsDrag(node, way)) continue;
            _dragged = node;
            if (node != _pressed)
            {
                Tell(_pressed, static (target, pointer) => target.Released(pointer));
                _pressed = null;
            }
            Tell(node, static (target, pointer) => target.DragBegan(pointer));
            return;
        }
    }

    void Look()
    {
        if (float.IsNaN(_pixel.X)) _under.Clear();
        else HitTester.Find(At, _under);
        var over = Over;
        // Inner nodes stand before outer ones, and hear first.
        for (int i = 0; i < _entered.Count; i++)
        {
            var node = _entered[i];
            if (over != null && over.IsWithin(node)) continue;
            _entered.RemoveAt(i--);
            Tell(node, static (target, pointer) => target.Left(pointer));
        }
        int at = 0;
        for (var node = over; node != null && !_entered.Contains(node); node = node.Parent)
        {
            _entered.Insert(Math.Min(at++, _entered.Count), node);
            Tell(node, static (target, pointer) => target.Entered(pointer));
        }
    }

    bool Rests(Vector2 at) => Vector2.Distance(At, at) < DragStart;

    // A row of a list may have moved away under a pointer that rests: the click is for what was pressed.
    bool IsStillOn(Node pressed) => Taker(Over, Takes.Click) == pressed || Rests(PressedAt) && HitTester.Reaches(pressed);

    // A double click, or a longer row of quick ones, is for what the first has met, not for what that has uncovered. It switches once.
    bool IsSecondHalf(Node node) => LastClicked is { } first && (first != node || node.Get<Control>() is { Switches: true })
        && Clock.RealNow - _clickedWhen < DoubleClick;

    bool TakesClick(Node node)
    {
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is IPointerTarget target && components[i].Running && !target.TakesClick(this)) return false;
        return true;
    }

    static Node? Taker(Node? node, Takes wanted)
    {
        for (; node != null; node = node.Parent)
        {
            var components = node.Components;
            for (int i = 0; i < components.Count; i++)
                if (components[i] is IPointerTarget target && components[i].Running && (target.Takes & wanted) != 0) return node;
        }
        return null;
    }

    static bool WantsDrag(Node node, Vector2 way)
    {
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is IPointerTarget target && components[i].Running && (target.Takes & Takes.Drag) != 0
                && target.TakesDrag(way))
                return true;
        return false;
    }

    // Handlers may destroy nodes, remove components and open screens.
    void Tell(Node? node, Action<IPointerTarget, Pointer> what)
    {
        if (node == null) return;
        for (int i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is not IPointerTarget target || !node.Components[i].Running) continue;
            try { what(target, this); }
            catch (Exception failure) { Log.Failure($"{target.GetType().Name} on {node.Path}", failure); }
        }
    }
}
