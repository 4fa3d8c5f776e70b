using Qingshi.Engine.UI;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>Switches the system's input method on while a field is written in, and keeps its candidates beside the caret.</summary>
sealed unsafe class TextEntry(SDL_Window* window)
{
    InputField? _field;
    SKRect _caret;

    /// <summary>Once a frame, after the field has handled its keys.</summary>
    public void Follow()
    {
        if (Focus.Current != _field)
        {
            if (_field != null) SDL_ClearComposition(window);
            _field = Focus.Current;
            if (_field == null) SDL_StopTextInput(window);
            else SDL_StartTextInput(window);
        }
        if (Focus.Caret is not { } now || now == _caret) return;
        _caret = now;
        float density = SDL_GetWindowPixelDensity(window);
        var area = new SDL_Rect { x = (int)(now.Left / density), y = (int)(now.Top / density),
            w = (int)(now.Width / density) + 1, h = (int)(now.Height / density) };
        SDL_SetTextInputArea(window, &area, 0);
    }
}
