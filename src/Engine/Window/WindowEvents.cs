using Qingshi.Engine.UI;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>Puts what the system reports into the queue of <see cref="Input"/>.</summary>
sealed unsafe class WindowEvents(SDL_Window* window)
{
    /// <summary>In nanoseconds: a touch so soon after the window came to the front has only brought it there.</summary>
    const ulong Coming = 50_000_000;

    static readonly Dictionary<SDL_Keycode, Key> s_keys = new()
    {
        [SDL_Keycode.SDLK_RETURN] = Key.Enter, [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter, [SDL_Keycode.SDLK_ESCAPE] = Key.Escape,
        [SDL_Keycode.SDLK_TAB] = Key.Tab, [SDL_Keycode.SDLK_SPACE] = Key.Space, [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete, [SDL_Keycode.SDLK_INSERT] = Key.Insert, [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right, [SDL_Keycode.SDLK_UP] = Key.Up, [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End, [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp, [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
    };

    ulong _cameToFront;

    public void Post(in SDL_Event e)
    {
        if (BringsToFront(e)) return;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: Input.Post(new PointerMoved(e.motion.x * Density, e.motion.y * Density)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when ButtonOf(e.button) is { } button:
                Input.Post(new PointerPressed(e.button.x * Density, e.button.y * Density, button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(e.button) is { } button:
                Input.Post(new PointerReleased(e.button.x * Density, e.button.y * Density, button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Post(new WheelTurned(e.wheel.mouse_x * Density, e.wheel.mouse_y * Density, e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: Input.Post(new PointerLeft()); break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Input.Post(new PointerPressed(Across(e.tfinger), Down(e.tfinger), Touch: TouchOf(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.Post(new PointerMoved(Across(e.tfinger), Down(e.tfinger), TouchOf(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Input.Post(new PointerReleased(Across(e.tfinger), Down(e.tfinger), Touch: TouchOf(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Input.Post(new PointerLeft(TouchOf(e.tfinger))); break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Input.Post(new KeyPressed(KeyOf(e.key.key), ModifiersOf(e.key.mod), e.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP: Input.Post(new KeyReleased(KeyOf(e.key.key))); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when e.text.GetText() is { Length: > 0 } text: Input.Post(new TextEntered(text)); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                string composed = e.edit.GetText() ?? "";
                Input.Post(new TextComposed(composed, UnitsIn(composed, e.edit.start)));
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _cameToFront = e.window.timestamp;
                Input.Post(new FocusLost()); // some systems tell of the touch first
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: Input.Post(new FocusLost()); break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: PostSize(); break;
        }
    }

    public void PostSize()
    {
        int width, height;
        if (SDL_GetWindowSizeInPixels(window, &width, &height)) Input.Post(new WindowResized(width, height));
    }

    /// <summary>Of the mouse, SDL keeps back the click that brings the window to the front, but not of fingers and pens.</summary>
    bool BringsToFront(in SDL_Event e) => e.common.timestamp < _cameToFront + Coming && e.Type switch
    {
        SDL_EventType.SDL_EVENT_FINGER_DOWN => true,
        SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN => e.button.which == SDL_PEN_MOUSEID,
        _ => false,
    };

    /// <summary>Places come in points, of which each may be several pixels.</summary>
    float Density => SDL_GetWindowPixelDensity(window);

    float Across(in SDL_TouchFingerEvent finger) => finger.x * Display.Pixels.Width;
    float Down(in SDL_TouchFingerEvent finger) => finger.y * Display.Pixels.Height;
    static int TouchOf(in SDL_TouchFingerEvent finger) => 1 + (int)((ulong)finger.fingerID % int.MaxValue);

    static PointerButton? ButtonOf(in SDL_MouseButtonEvent e) =>
        e.button switch { 1 => PointerButton.Left, 2 => PointerButton.Middle, 3 => PointerButton.Right, _ => null };

    static Key KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        _ => s_keys.GetValueOrDefault(code),
    };

    static KeyModifiers ModifiersOf(SDL_Keymod mod)
    {
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        return ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
            | ((mod & command) != 0 ? KeyModifiers.Control : 0)
            | ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);
    }

    /// <summary>The system counts whole characters, .NET counts those beyond the first 65,536 twice.</summary>
    static int UnitsIn(string text, int characters)
    {
        if (characters < 0) return -1;
        int units = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            if (characters-- <= 0) break;
            units += rune.Utf16SequenceLength;
        }
        return units;
    }
}
