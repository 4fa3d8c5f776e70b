namespace Qingshi.Engine;

/// <summary>What the pointer and the game are doing with a control. Several may hold at once.</summary>
[Flags]
public enum ControlState
{
    Normal = 0,
    Hover = 1,
    Pressed = 2,
    Disabled = 4,

    /// <summary>Switched on, ticked or chosen.</summary>
    Selected = 8,

    /// <summary>Holds the caret.</summary>
    Focused = 16,

    /// <summary>Not yet open to the player.</summary>
    Locked = 32,

    /// <summary>A place where something could be.</summary>
    Empty = 64,
}

public static class ControlStates
{
    public static bool Has(this ControlState state, ControlState part) => (state & part) != 0;

    /// <summary>What the pointer does, as one state: a disabled control doesn't answer, a pressed one is also hovered.</summary>
    public static ControlState Pointer(this ControlState state) =>
        state.Has(ControlState.Disabled) ? ControlState.Disabled
        : state.Has(ControlState.Pressed) ? ControlState.Pressed
        : state & ControlState.Hover;
}
