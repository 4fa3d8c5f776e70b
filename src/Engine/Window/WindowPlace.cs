using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>Remembers from one start to the next where the window stands and how large it is.</summary>
sealed unsafe class WindowPlace
{
    const string Name = "Window";
    const float ShareOfScreen = .8f;

    readonly SDL_Window* _window;
    SDL_Rect _rect;

    public WindowPlace(SDL_Window* window)
    {
        _window = window;
        int[] kept = [.. Preferences.GetText(Name).Split(' ')
            .Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out int number) ? number : 0)];
        if (kept is [var x, var y, > 0 and var width, > 0 and var height, var state] && IsOnScreen(x + width / 2, y))
        {
            _rect = new() { x = x, y = y, w = width, h = height };
            SDL_SetWindowSize(window, width, height);
            SDL_SetWindowPosition(window, x, y);
            if (state == 1) SDL_MaximizeWindow(window);
            if (state == 2) SDL_SetWindowFullscreen(window, true);
            return;
        }
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &screen)) return;
        float size = Math.Min(screen.w / 16f, screen.h / 9f) * ShareOfScreen;
        SDL_SetWindowSize(window, (int)(16 * size), (int)(9 * size));
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
    }

    /// <summary>The window was moved or got another size.</summary>
    public void Follow()
    {
        if (State != 0) return;
        SDL_Rect now;
        SDL_GetWindowPosition(_window, &now.x, &now.y);
        SDL_GetWindowSize(_window, &now.w, &now.h);
        _rect = now;
    }

    public void Keep()
    {
        if (_rect.w > 0) Preferences.Set(Name, $"{_rect.x} {_rect.y} {_rect.w} {_rect.h} {State}");
    }

    int State => SDL_GetWindowFlags(_window) switch
    {
        var flags when flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) => 2,
        var flags when flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) => 1,
        _ => 0,
    };

    // The screen on which it stood may be gone.
    static bool IsOnScreen(int x, int y)
    {
        var point = new SDL_Point { x = x, y = y };
        SDL_Rect screen;
        return SDL_GetDisplayBounds(SDL_GetDisplayForPoint(&point), &screen)
            && x >= screen.x && x < screen.x + screen.w && y >= screen.y && y < screen.y + screen.h;
    }
}
