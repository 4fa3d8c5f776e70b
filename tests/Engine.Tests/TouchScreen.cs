using System.Numerics;
using Qingshi.Engine.UI;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine.Tests;

/// <summary>Reports fingers and a pen as the window system does; the virtual screen has neither.</summary>
static unsafe class TouchScreen
{
    public static void Finger(Vector2 pixel, SDL_EventType what, SDL_TouchID device = (SDL_TouchID)1)
    {
        var place = pixel / new Vector2(Display.Pixels.Width, Display.Pixels.Height);
        Push(new() { tfinger = new() { type = what, touchID = device, fingerID = (SDL_FingerID)1, x = place.X, y = place.Y } });
    }

    /// <summary>As long as no hint says otherwise, a pen is a mouse and a finger at once.</summary>
    public static void Pen(Vector2 pixel, bool down)
    {
        if (SDL_GetHintBoolean(SDL_HINT_PEN_MOUSE_EVENTS, true))
        {
            var what = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
            Push(new() { button = new() { type = what, which = SDL_PEN_MOUSEID, button = 1, down = down, x = pixel.X, y = pixel.Y } });
        }
        if (SDL_GetHintBoolean(SDL_HINT_PEN_TOUCH_EVENTS, true))
            Finger(pixel, down ? SDL_EventType.SDL_EVENT_FINGER_DOWN : SDL_EventType.SDL_EVENT_FINGER_UP, SDL_PEN_TOUCHID);
    }

    public static void Push(SDL_Event what) => SDL_PushEvent(&what);
}
