using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Something that the player uses. Surfaces on its node and below show its state.</summary>
public abstract class Control : Component, IPointerTarget
{
    /// <summary>In so many seconds a player has seen what lies under his hand now.</summary>
    const double Glance = 2;

    /// <summary>Who has clicked in vain so often doesn't see by himself that he has to pause.</summary>
    internal const int ManyClicks = 3;

    /// <summary>How the game tells a player who clicks on and on what is wanted of him.</summary>
    public static Action? Hurried { get; set; }

    bool _over;
    bool _down;
    double _since;
    bool _isAnother;
    int _inVain;
    Pointer? _refused;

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

    /// <summary>
    /// A click costs or changes what the player would miss. So the control takes none that was meant for what lay here before: a
    /// pointer that has clicked something else in this place has to move or to rest for a moment first. On a click the control
    /// looks off until then.
    /// </summary>
    public bool Spends { get; set; }

    /// <summary>A click turns back what the last has done, so a double click counts once.</summary>
    public bool Switches { get; set; }

    public ControlState State =>
        !Usable || _refused != null && IsNewTo(_refused) ? ControlState.Disabled | Own
        : (_over ? ControlState.Hover : 0) | (_down ? ControlState.Pressed : 0) | Own;

    /// <summary>What the control adds to the pointer's part: switched on, holding the caret.</summary>
    protected virtual ControlState Own => ControlState.Normal;

    protected virtual void StateChanged() { }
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

    public bool TakesClick(Pointer pointer)
    {
        if (!Spends || !IsNewTo(pointer))
        {
            (_isAnother, _inVain) = (false, 0);
            return true;
        }
        (_refused, _since) = (pointer, Clock.RealNow);
        if (!Usable) Refuse();
        else if (++_inVain % ManyClicks == 0) Hurried?.Invoke();
        return false;
    }

    /// <summary>From now on the control stands for something else, as the button of a box which asks the next question.</summary>
    public void StandAnew() => (_isAnother, _since) = (true, Clock.RealNow);

    bool IsNewTo(Pointer pointer) =>
        pointer.LastClicked is { } last && (last != Node || _isAnother) && Clock.RealNow - _since < Glance;

    void IPointerTarget.Entered(Pointer pointer)
    {
        _over = pointer.Touch == 0; // a finger doesn't hover
        _since = Clock.RealNow;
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
