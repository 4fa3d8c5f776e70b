namespace Qingshi.Engine.UI;

/// <summary>What a component wants from the pointer. Everything else goes on to the nodes above it.</summary>
[Flags]
public enum Takes
{
    Nothing = 0,
    Press = 1,
    Click = 2,
    LongPress = 4,
    Drag = 8,
    Wheel = 16,
    Hover = 32,
}

/// <summary>
/// A component that the pointer can use. The frontmost node under the pointer is asked first, then those above it. The node
/// that takes an event passes it to all its targets. A drag that another node takes ends the press without a click.
/// </summary>
public interface IPointerTarget
{
    Takes Takes { get; }

    /// <summary>Asked when a drag begins in this direction; a list that scrolls up and down leaves sideways drags to others.</summary>
    bool TakesDrag(Vector2 way) => true;

    /// <summary>Asked before a click; when one of a node's targets refuses, none gets it.</summary>
    bool TakesClick(Pointer pointer) => true;

    /// <summary>The pointer came over the node or something below it; every node of the branch hears of it.</summary>
    void Entered(Pointer pointer) { }
    void Left(Pointer pointer) { }

    void Pressed(Pointer pointer) { }
    void Released(Pointer pointer) { }
    void Clicked(Pointer pointer) { }

    /// <summary>Held for half a second without a drag; no click follows.</summary>
    void LongPressed(Pointer pointer) { }

    void DragBegan(Pointer pointer) { }
    void Dragged(Pointer pointer) { }

    /// <summary><see cref="Pointer.Under"/> tells where something was dropped.</summary>
    void DragEnded(Pointer pointer) { }

    void Wheeled(Pointer pointer) { }
}
