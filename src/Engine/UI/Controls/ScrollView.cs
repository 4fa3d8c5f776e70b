using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// Shows a part of its content, which is dragged, thrown and turned by the wheel. The content is a child that game code may
/// place and size by itself; a drag on one of its cells scrolls, too.
/// </summary>
public sealed class ScrollView : Component, IPointerTarget
{
    const float WheelStep = 120, SpringRate = 14, GlideRate = 16, Friction = 2;

    Vector2 _speed;
    Vector2 _glide;
    Vector2 _grip;
    Vector2 _last;
    Pointer? _hand;
    ScrollBar? _bar;

    /// <summary>What moves; without one, the first child.</summary>
    public Node? Content
    {
        get
        {
            if (field is { Gone: false }) return field;
            for (int i = 0; i < Node.Children.Count; i++)
                if (Node.Children[i] != _bar?.Node) return Node.Children[i];
            return null;
        }
        set;
    }

    public bool Sideways { get; set; }
    public bool Upright { get; set; } = true;

    /// <summary>It can be pulled beyond its ends and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>It goes on after a drag.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Whether a bar at the side shows the place of a long list.</summary>
    public bool HasBar { get; set; } = true;

    /// <summary>After each movement.</summary>
    public Action? Moved { get; set; }

    /// <summary>Let go while pulled beyond the lower (or right) end: more may be loaded.</summary>
    public Action? PulledPastEnd { get; set; }

    public bool IsDragging => _hand != null;

    /// <summary>
    /// The part in view: (0, 1) shows the upper left corner, (1, 0) the lower right one. Pulled beyond the lower end, y is
    /// below 0. Setting it moves at once.
    /// </summary>
    public Vector2 Share
    {
        get => new(ShareOf(0), ShareOf(1));
        set
        {
            if (Content is not { } content) return;
            Arrangement.Arrange(Node); // rows may have come just now
            var (view, list) = (Bounds(Node, Vector2.Zero), Bounds(content, content.Box.LocalPoint));
            var room = Vector2.Max(Vector2.Zero, list.Size - view.Size);
            var wanted = view.Low - room * value - list.Low;
            if (room.Y == 0) wanted.Y = view.High.Y - list.High.Y;
            Move(new(Sideways ? wanted.X : 0, Upright ? wanted.Y : 0));
            Stop();
        }
    }

    /// <summary>The part of the content that is in view in the direction in which it scrolls.</summary>
    public float Visible
    {
        get
        {
            int axis = Upright ? 1 : 0;
            return Content is { } content ? Math.Min(1, Node.Box.Size[axis] / Math.Max(1, content.Box.Size[axis])) : 1;
        }
    }

    /// <summary>Moves just as far as is needed to show a node of the content.</summary>
    public void Show(Node cell)
    {
        if (Content is not { } content) return;
        Arrangement.Arrange(Node);
        var at = Node.FromWorld(cell.WorldPosition);
        var (view, part) = (Bounds(Node, Vector2.Zero), Bounds(cell, new(at.X, at.Y)));
        var way = Vector2.Max(Vector2.Zero, view.Low - part.Low) - Vector2.Max(Vector2.Zero, part.High - view.High);
        Move(new(Sideways ? way.X : 0, Upright ? way.Y : 0));
        Stop();
        Move(Overhang(content));
    }

    public void Stop() => _speed = _glide = Vector2.Zero;

    Takes IPointerTarget.Takes => Takes.Drag | Takes.Wheel;

    bool IPointerTarget.TakesDrag(Vector2 way) =>
        Content != null
            && (Sideways && Upright || (Upright ? Math.Abs(way.Y) >= Math.Abs(way.X) : Sideways && Math.Abs(way.X) >= Math.Abs(way.Y)));

    void IPointerTarget.Pressed(Pointer pointer) => Stop();
    void IPointerTarget.DragBegan(Pointer pointer) => BeginDrag(pointer);
    void IPointerTarget.Dragged(Pointer pointer) => Drag(pointer);
    void IPointerTarget.DragEnded(Pointer pointer) => EndDrag(pointer);

    void IPointerTarget.Wheeled(Pointer pointer)
    {
        var turned = pointer.Turned;
        if (!Upright && turned.X == 0) turned = new(turned.Y, 0);
        _glide += new Vector2(Sideways ? turned.X : 0, Upright ? -turned.Y : 0) * WheelStep;
    }

    /// <summary>For a cell that handles drags itself and hands them on.</summary>
    public void BeginDrag(Pointer pointer)
    {
        Stop();
        if (Content is not { } content) return;
        _hand = pointer;
        _grip = content.Box.LocalPoint - pointer.In(Node);
        _last = content.Box.LocalPoint;
    }

    public void Drag(Pointer pointer)
    {
        if (pointer != _hand || Content is not { } content) return;
        var way = pointer.In(Node) + _grip - content.Box.LocalPoint;
        var box = content.Box;
        var before = box.Position;
        way = new(Sideways ? way.X : 0, Upright ? way.Y : 0);
        box.Position += way;
        var beyond = Overhang(content);
        // The farther it is pulled beyond an end, the heavier it gets.
        box.Position += Elastic ? new(Yield(beyond.X, Node.Box.Width), Yield(beyond.Y, Node.Box.Height)) : beyond;
        if (box.Position != before) Moved?.Invoke();
    }

    public void EndDrag(Pointer pointer)
    {
        if (pointer != _hand) return;
        _hand = null;
        if (!Inertia) _speed = Vector2.Zero;
        if (ShareOf(Upright ? 1 : 0) is var share && (Upright ? share < 0 : share > 1)) PulledPastEnd?.Invoke();
    }

    protected override void Enabled()
    {
        if (Node.Get<Mask>() == null) Node.Add<Mask>();
    }

    protected override void Started()
    {
        if (HasBar && !_bar.Exists()) _bar = ScrollBar.For(this);
    }

    protected override void Disabled()
    {
        _hand = null;
        Stop();
    }

    protected override void Frame()
    {
        if (Content is not { } content) return;
        float time = Math.Max(Clock.RealDelta, .001f);
        var place = content.Box.LocalPoint;
        if (_hand != null)
        {
            _speed = Vector2.Lerp(_speed, (place - _last) / time, Math.Min(1, time * 10));
            _last = place;
            return;
        }
        var back = Overhang(content);
        if (_speed == Vector2.Zero && _glide == Vector2.Zero && back == Vector2.Zero) return;
        var way = _speed * time;
        if (_glide != Vector2.Zero)
        {
            var part = _glide.LengthSquared() < 1 ? _glide : _glide * (1 - MathF.Exp(-GlideRate * time));
            _glide -= part;
            way += part;
        }
        _speed *= MathF.Exp(-Friction * time);
        if (_speed.LengthSquared() < 100) _speed = Vector2.Zero;
        for (int axis = 0; axis < 2; axis++)
        {
            if (back[axis] == 0) continue;
            _speed[axis] = _glide[axis] = 0;
            way[axis] = !Elastic || Math.Abs(back[axis]) < .5f ? back[axis] : back[axis] * (1 - MathF.Exp(-SpringRate * time));
        }
        Move(way);
        if (!Elastic) Move(Overhang(content));
    }

    void Move(Vector2 way)
    {
        if (way == Vector2.Zero || Content is not { } content) return;
        content.Box.Position += way;
        Moved?.Invoke();
    }

    static float Yield(float beyond, float room) =>
        beyond == 0 ? 0 : beyond - Math.Sign(beyond) * room * (1 - 1 / (Math.Abs(beyond) * .55f / Math.Max(1, room) + 1));

    float ShareOf(int axis)
    {
        if (Content is not { } content) return axis;
        var (view, list) = (Bounds(Node, Vector2.Zero), Bounds(content, content.Box.LocalPoint));
        float room = list.Size[axis] - view.Size[axis];
        if (room > .5f) return (view.Low[axis] - list.Low[axis]) / room;
        float pulled = -Overhang(content)[axis] / Math.Max(1, view.Size[axis]);
        return axis == 1 ? 1 - (pulled > .001f ? 1 + pulled : 0) : pulled < -.001f ? 1 - pulled : 0;
    }

    // How the content must move to leave no gap at an end; short content stands at the upper left.
    Vector2 Overhang(Node content)
    {
        var (view, list) = (Bounds(Node, Vector2.Zero), Bounds(content, content.Box.LocalPoint));
        float x = list.Size.X <= view.Size.X || list.Low.X > view.Low.X ? view.Low.X - list.Low.X : Math.Max(0, view.High.X - list.High.X);
        float y = list.Size.Y <= view.Size.Y || list.High.Y < view.High.Y
            ? view.High.Y - list.High.Y
            : Math.Min(0, view.Low.Y - list.Low.Y);
        return new(Sideways ? x : 0, Upright ? y : 0);
    }

    static (Vector2 Low, Vector2 High, Vector2 Size) Bounds(Node node, Vector2 at)
    {
        var size = node.Box.Size;
        var low = at - node.Box.Pivot * size;
        return (low, low + size, size);
    }
}
