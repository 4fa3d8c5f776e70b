using Qingshi.Engine.Graphics;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>A small window that needs no OpenGL, so that it can say that this is missing.</summary>
public static unsafe class SystemBox
{
    const int Margin = 32, LineHeight = 32, ButtonWidth = 120, ButtonHeight = 40, LetterSize = 19;
    const string Close = "知道了";

    /// <summary>Returns when the player has read it, or at once where there is no screen.</summary>
    public static void Show(string title, string text)
    {
        if (!GraphicsDevice.HasDesktop) return;
        // Linux has no box of its own, and the one that SDL paints there knows no Chinese.
        if (OperatingSystem.IsLinux()) ShowPainted(title, text);
        else SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }

    static void ShowPainted(string title, string text)
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) == 0 && !SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return;
        using var face = SKFontManager.Default.MatchCharacter(Close[0]) ?? SKTypeface.CreateDefault();
        using var font = new SKFont(face, LetterSize);
        string[] lines = text.Split('\n');
        int width = 2 * Margin + (int)lines.Max(line => font.MeasureText(line));
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        var window = SDL_CreateWindow(title, width, 3 * Margin + lines.Length * LineHeight + ButtonHeight,
            SDL_WindowFlags.SDL_WINDOW_ALWAYS_ON_TOP);
        if (window == null) return;
        SDL_Event next = default;
        do
        {
            if (SDL_GetWindowSurface(window) is var surface && surface == null) break;
            var size = new SKImageInfo(surface->w, surface->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
            using (var picture = SKSurface.Create(size, surface->pixels, surface->pitch)) Paint(picture.Canvas, font, lines, size.Size);
            SDL_UpdateWindowSurface(window);
        }
        while (SDL_WaitEvent(&next) && next.Type is not (SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED
            or SDL_EventType.SDL_EVENT_KEY_UP or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP));
        SDL_DestroyWindow(window);
    }

    static void Paint(SKCanvas canvas, SKFont font, string[] lines, SKSizeI size)
    {
        using var ink = new SKPaint { Color = new(0xFF33281C), IsAntialias = true };
        using var wood = new SKPaint { Color = new(0xFFD9C7A0), IsAntialias = true };
        canvas.Clear(new(0xFFF5ECD7));
        for (int i = 0; i < lines.Length; i++)
            canvas.DrawText(lines[i], Margin, Margin + (i + .7f) * LineHeight, SKTextAlign.Left, font, ink);
        float left = size.Width - Margin - ButtonWidth, top = size.Height - Margin - ButtonHeight;
        var button = SKRect.Create(left, top, ButtonWidth, ButtonHeight);
        canvas.DrawRoundRect(button, 6, 6, wood);
        canvas.DrawText(Close, button.MidX, button.MidY + LetterSize * .36f, SKTextAlign.Center, font, ink);
    }
}
