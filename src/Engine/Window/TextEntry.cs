using Qingshi.Engine.UI;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>Switches the system's input method on while a field is written in, and keeps its candidates beside the caret.</summary>
sealed unsafe class TextEntry(SDL_Window* window)
{
    (InputField?, int) _followed;
    SKRect _caret;

    /// <summary>Once a frame, after the field has handled its keys.</summary>
    public void Follow()
    {
        // On X11 a key's release passes through the input method as well. Stopped in between, that would miss the next letter.
        if (Focus.Current == null && Input.IsAnyKeyDown) return;
        if ((Focus.Current, Focus.WordsFinished) != _followed)
        {
            _followed = (Focus.Current, Focus.WordsFinished);
            SDL_StopTextInput(window); // ends a word on every system; clearing it does so only on Windows
            if (Focus.Current != null) SDL_StartTextInput(window);
        }
        if (Focus.Caret is not { } now || now == _caret) return;
        _caret = now;
        float density = SDL_GetWindowPixelDensity(window);
        int top = (int)(now.Top / density);
        var area = new SDL_Rect { x = (int)(now.Left / density), y = top,
            w = (int)(now.Width / density) + 1, h = (int)Math.Ceiling(now.Bottom / density) - top };
        SDL_SetTextInputArea(window, &area, 0);
    }
}
