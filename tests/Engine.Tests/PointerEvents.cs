/*
 * Lets a test attach a delegate to a pointer event without writing a component of its own. The
 * Takes property tells the pointer code which kinds of event this node wants, worked out from the
 * handlers set at that moment, and the interface methods pass the events on to them.
 */
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Engine.Tests;

/// <summary>One handler for each pointer event. An event without a handler goes on to the nodes above.</summary>
sealed class PointerEvents : Component, IPointerTarget
{
    public Action<Pointer>? Enter { get; set; }
    public Action<Pointer>? Leave { get; set; }
    public Action<Pointer>? Press { get; set; }
    public Action<Pointer>? Release { get; set; }
    public Action<Pointer>? Click { get; set; }
    public Action<Pointer>? LongPress { get; set; }
    public Action<Pointer>? BeginDrag { get; set; }
    public Action<Pointer>? Drag { get; set; }
    public Action<Pointer>? EndDrag { get; set; }
    public Action<Pointer>? Wheel { get; set; }

    /// <summary>
    /// Related events are claimed together: a handler for Release alone claims Press, and one for
    /// EndDrag alone claims Drag. With Click and Enter set, the result is Click and Hover.
    /// </summary>
    Takes IPointerTarget.Takes =>
        (Press == null && Release == null ? 0 : Takes.Press) | (Click == null ? 0 : Takes.Click) | (LongPress == null ? 0 : Takes.LongPress)
        | (BeginDrag == null && Drag == null && EndDrag == null ? 0 : Takes.Drag) | (Wheel == null ? 0 : Takes.Wheel)
        | (Enter == null && Leave == null ? 0 : Takes.Hover);

    /// <summary>
    /// The null checks matter because a claimed group may have handlers for only some of its
    /// events.
    /// </summary>
    void IPointerTarget.Entered(Pointer pointer) => Enter?.Invoke(pointer);
    void IPointerTarget.Left(Pointer pointer) => Leave?.Invoke(pointer);
    void IPointerTarget.Pressed(Pointer pointer) => Press?.Invoke(pointer);
    void IPointerTarget.Released(Pointer pointer) => Release?.Invoke(pointer);
    void IPointerTarget.Clicked(Pointer pointer) => Click?.Invoke(pointer);
    void IPointerTarget.LongPressed(Pointer pointer) => LongPress?.Invoke(pointer);
    void IPointerTarget.DragBegan(Pointer pointer) => BeginDrag?.Invoke(pointer);
    void IPointerTarget.Dragged(Pointer pointer) => Drag?.Invoke(pointer);
    void IPointerTarget.DragEnded(Pointer pointer) => EndDrag?.Invoke(pointer);
    void IPointerTarget.Wheeled(Pointer pointer) => Wheel?.Invoke(pointer);
}
