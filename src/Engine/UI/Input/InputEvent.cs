namespace Qingshi.Engine.UI;

/// <summary>
/// What the player or the window did. Hosts and tests put these in the queue of <see cref="Input"/> as they come; places are
/// pixels from the upper left of the window's picture.
/// </summary>
public abstract record InputEvent;

/// <summary>Touch 0 is the mouse; fingers have other numbers.</summary>
public sealed record PointerMoved(float X, float Y, int Touch = 0) : InputEvent;
public sealed record PointerPressed(float X, float Y, PointerButton Button = PointerButton.Left, int Touch = 0) : InputEvent;
public sealed record PointerReleased(float X, float Y, PointerButton Button = PointerButton.Left, int Touch = 0) : InputEvent;

/// <summary>The mouse has left the window, or the system has taken a finger for a gesture of its own.</summary>
public sealed record PointerLeft(int Touch = 0) : InputEvent;

/// <summary>Turns of the wheel: to the right and up, away from the player.</summary>
public sealed record WheelTurned(float X, float Y, float Right, float Up) : InputEvent;

public sealed record KeyPressed(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool Repeated = false) : InputEvent;
public sealed record KeyReleased(Key Key) : InputEvent;

/// <summary>Finished characters, from the keyboard or an input method.</summary>
public sealed record TextEntered(string Text) : InputEvent;

/// <summary>What the input method is composing; empty when it gives up. The caret stands behind so many characters.</summary>
public sealed record TextComposed(string Text, int Caret = -1) : InputEvent;

/// <summary>The keyboard has gone to another window, or come from there: nothing is pressed any more.</summary>
public sealed record FocusLost : InputEvent;

public sealed record WindowResized(int Width, int Height) : InputEvent;

public enum PointerButton { Left, Middle, Right }

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    /// <summary>Control, or the command key where that is used for shortcuts.</summary>
    Control = 2,
    Alt = 4,
}

public enum Key
{
    Other,
    Enter, Escape, Tab, Space, Backspace, Delete, Insert,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}
