using System.Numerics;

namespace Qingshi.Client.War;

/// <summary>Lets a large map be dragged, and zoomed by the wheel or two fingers. It always covers the screen.</summary>
public sealed class MapPan : Component, IPointerTarget
{
    const float scaleMax = 1, ScalePerNotch = .08f, ScalePerDiagonal = 2;

    readonly List<Pointer> _fingers = [];
    Vector2 _screen;
    float _lastDis;

    public float Scale { get; private set; } = scaleMax;

    Takes IPointerTarget.Takes => Takes.Drag | Takes.Wheel;

    float scaleMin => Math.Max(Display.Units.X / Node.Box.Width, Display.Units.Y / Node.Box.Height);

    /// <summary>Brings a point of the map as near to the middle of the screen as the borders allow.</summary>
    public void Centre(Vector2 point) => Place(-point * Scale);

    public bool Shows(Vector2 point)
    {
        var place = Vector2.Abs(Node.Box.Position + point * Scale) * 2;
        return place.X < Display.Units.X && place.Y < Display.Units.Y;
    }

    /// <param name="about">The point of the screen that stays where it is.</param>
    public void AddSize(float delta, Vector2 about = default) => ChangeSize(Scale + delta, about);

    public void ChangeSize(float scale, Vector2 about = default)
    {
        var point = (about - Node.Box.Position) / Scale;
        Scale = Math.Max(Math.Min(scale, scaleMax), scaleMin);
        Node.Scale = new(Scale, Scale, 1);
        Place(about - point * Scale);
    }

    protected override void Frame()
    {
        if (_screen == Display.Units) return;
        _screen = Display.Units;
        ChangeSize(Scale);
    }

    protected override void Disabled() => _fingers.Clear();

    void Place(Vector2 position) => Node.Box.Position = Vector2.Clamp(position, -calBorder(), calBorder());

    /// <summary>How far the map may be moved from the middle, either way.</summary>
    Vector2 calBorder() => Vector2.Max(default, (Node.Box.Size * Scale - Display.Units) / 2);

    void IPointerTarget.Wheeled(Pointer pointer) => AddSize(pointer.Turned.Y * ScalePerNotch, pointer.At);

    void IPointerTarget.DragBegan(Pointer pointer)
    {
        _fingers.Add(pointer);
        _lastDis = Vector2.Distance(_fingers[0].At, pointer.At);
    }

    void IPointerTarget.Dragged(Pointer pointer)
    {
        if (_fingers is not [var first, var second, ..])
        {
            Place(Node.Box.Position + pointer.Moved);
            return;
        }
        float distance = Vector2.Distance(first.At, second.At);
        AddSize((distance - _lastDis) / Display.Units.Length() * ScalePerDiagonal, (first.At + second.At) / 2);
        _lastDis = distance;
    }

    void IPointerTarget.DragEnded(Pointer pointer) => _fingers.Remove(pointer);
}
