using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Something that the player uses. Surfaces on its node and below show its state.</summary>
public abstract class Control : Component, IPointerTarget
{
    bool _over;
    bool _down;

    /// <summary>Off: greyed, and the pointer does nothing here.</summary>
    public bool Usable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!value) _down = false;
            StateChanged();
        }
    } = true;

    public ControlState State =>
        !Usable ? ControlState.Disabled | Own
        : (_over ? ControlState.Hover : 0) | (_down ? ControlState.Pressed : 0) | Own;

    /// <summary>What the control adds to the pointer's part: switched on, holding the caret.</summary>
    protected virtual ControlState Own => ControlState.Normal;

    protected virtual void StateChanged() { }
    protected virtual void Enter(Pointer pointer) { }
    protected virtual void Press(Pointer pointer) { }
    protected virtual void Drag(Pointer pointer) { }
    protected virtual void Click(Pointer pointer) { }

    /// <summary>Instead of a click, while it isn't usable.</summary>
    protected virtual void Refuse() { }

    protected override void Created() => _over = _down = false; // a copy begins anew
    protected override void Disabled() => _over = _down = false;

    /// <summary>Small pictures are found in a larger area; what has a shape of its own decides by that.</summary>
    internal virtual bool Covers(SKRect grown, SKPoint point) =>
        Node.Get<Visual>() is null or Picture { TakesHits: true, HitOpacity: <= 0 } && grown.Contains(point);

    public virtual Takes Takes => Takes.Press | Takes.Click;

    public virtual bool TakesClick(Pointer pointer) => true;

    void IPointerTarget.Entered(Pointer pointer)
    {
        _over = pointer.Touch == 0; // a finger doesn't hover
        Enter(pointer);
    }

    void IPointerTarget.Left(Pointer pointer) => _over = false;

    void IPointerTarget.Pressed(Pointer pointer)
    {
        if (!Usable) return;
        _down = true;
        StateChanged();
        Press(pointer);
    }

    void IPointerTarget.Released(Pointer pointer)
    {
        _down = false;
        StateChanged();
    }

    void IPointerTarget.Dragged(Pointer pointer)
    {
        if (Usable) Drag(pointer);
    }

    void IPointerTarget.Clicked(Pointer pointer)
    {
        if (Usable) Click(pointer);
        else Refuse();
    }
}
