using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>Gets the node that the pointer has met.</summary>
public delegate void TriggerDelegate(Node node);

public delegate void EventDataDelegate(Pointer pointer);

/// <summary>
/// The pointer handlers of any node, one of each kind. A hold or a resting mouse can show a tip (<see cref="Press"/>), and a click
/// that does nothing else; a hold can repeat the press (<see cref="Ping"/>), as step buttons do.
/// </summary>
public sealed class EventListener : Component, IPointerTarget
{
    /// <summary>A fast screen must not spend faster.</summary>
    const double ShortestRepeat = 1 / 60.0;

    /// <summary>A finger can't rest on a thing without pressing it. If it stays so long, it was there to read the tip.</summary>
    const double Reading = .5;

    /// <summary>A hand that has clicked isn't quite still.</summary>
    const float Tremble = 8;

    Pointer? _held, _resting;
    Vector2? _cameAt;
    double _since, _lastRepeat;
    bool _tipShown;

    /// <summary>Pressed; also called again while a repeating hold lasts.</summary>
    public EventDataDelegate? PointerDown { get; set; }

    /// <summary>Describes the tip; null when there is nothing to tell.</summary>
    public Func<TipsParam?>? Press { get; set; }

    /// <summary>How long the pointer stays before the tip shows.</summary>
    public float dealy { get; set; }

    /// <summary>How long a hold lasts before <see cref="PointerDown"/> repeats; 0 for never.</summary>
    public float Ping { get; set; }

    public TriggerDelegate? OnClick { get; set; }
    public TriggerDelegate? PointerUp { get; set; }
    public TriggerDelegate? PointerEnter { get; set; }
    public TriggerDelegate? PointerExit { get; set; }
    public TriggerDelegate? OnDestroyCallback { get; set; }
    public EventDataDelegate? BegineDragEvent { get; set; }
    public EventDataDelegate? DragEvent { get; set; }
    public EventDataDelegate? EndDragEvent { get; set; }

    /// <summary>The node's listener, added when it has none.</summary>
    public static EventListener Get(Node node) => node.GetOrAdd<EventListener>();

    public static EventListener Get(Component component) => Get(component.Node);

    Takes IPointerTarget.Takes =>
        (PointerDown == null && PointerUp == null && Press == null ? 0 : Takes.Press)
        | (OnClick == null ? 0 : Takes.Click)
        | (BegineDragEvent == null && DragEvent == null && EndDragEvent == null ? 0 : Takes.Drag)
        | (PointerEnter == null && PointerExit == null ? 0 : Takes.Hover);

    void IPointerTarget.Pressed(Pointer pointer)
    {
        (_held, _since) = (pointer, Clock.RealNow);
        PointerDown?.Invoke(pointer);
    }

    void IPointerTarget.Released(Pointer pointer)
    {
        _held = null;
        EndTip();
        PointerUp?.Invoke(Node);
    }

    bool IPointerTarget.TakesClick(Pointer pointer) =>
        pointer.Touch == 0 || Clock.RealNow - _since < Reading || Press?.Invoke() == null;

    void IPointerTarget.Clicked(Pointer pointer)
    {
        if (OnClick != null) OnClick(Node);
        else if (Node.Get<Button>()?.Clicked == null)
        {
            _resting = pointer;
            ShowTip();
        }
    }

    void IPointerTarget.DragBegan(Pointer pointer) => BegineDragEvent?.Invoke(pointer);
    void IPointerTarget.Dragged(Pointer pointer) => DragEvent?.Invoke(pointer);
    void IPointerTarget.DragEnded(Pointer pointer) => EndDragEvent?.Invoke(pointer);

    void IPointerTarget.Entered(Pointer pointer)
    {
        if (!_tipShown && pointer is { Touch: 0, IsDown: false })
            (_resting, _since, _cameAt) = (pointer, Clock.RealNow, pointer.IsMoving ? null : pointer.At);
        PointerEnter?.Invoke(Node);
    }

    void IPointerTarget.Left(Pointer pointer)
    {
        if (_held == null && _resting == pointer) EndTip();
        PointerExit?.Invoke(Node);
    }

    public void OnPressEnter(TipsParam tip) => TipsMgr.OpenTip(tip);

    protected override void Frame()
    {
        if (_held == null && _resting == null) return;
        double held = Clock.RealNow - _since;
        if (!_tipShown && held >= dealy && (_held != null || IsMeant)) ShowTip();
        if (_held == null || Ping <= 0 || held <= Ping || Clock.RealNow - _lastRepeat < ShortestRepeat) return;
        _lastRepeat = Clock.RealNow;
        PointerDown?.Invoke(_held);
    }

    // Nobody tells a node that has gone of the release.
    protected override void Disabled()
    {
        EndTip();
        _held = null;
    }

    /// <summary>What has opened or moved under a mouse that rests tells nothing by itself.</summary>
    bool IsMeant => _cameAt is not { } place || Vector2.Distance(_resting!.At, place) >= Tremble;

    void ShowTip()
    {
        if (Press == null) return;
        _tipShown = true;
        if (Press() is { } tip) OnPressEnter(tip);
    }

    void EndTip()
    {
        if (_tipShown) TipsMgr.CloseTip();
        (_tipShown, _resting) = (false, null);
    }

    protected override void Destroyed() => OnDestroyCallback?.Invoke(Node);
}
