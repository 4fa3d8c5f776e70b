using Qingshi.Engine.Graphics;
using Qingshi.Engine.Sound;
using Qingshi.Engine.UI;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>The window in which the game is played: it hands on what the player does, runs the frames and shows them.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    const double RestingFrame = .05;

    readonly KeptPicture _picture = new();
    readonly WindowPlace _place;
    readonly WindowEvents _events;
    readonly TextEntry _textEntry;
    ulong _lastFrame;

    /// <summary>Opens it where it was when it was last closed.</summary>
    /// <exception cref="InvalidOperationException">There is no screen, or no OpenGL.</exception>
    public GameWindow(string title)
    {
        SDL_SetAppMetadata(title, null, AppFolders.Product.ToLowerInvariant());
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // fingers are pointers of their own
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"); // a pen is a mouse, not a finger as well
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"); // fields show what is being composed
        XButtons.HearOnce();
        Graphics = GraphicsDevice.ForWindow(title, 1280, 720,
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        SDL_SetWindowMinimumSize(Handle, 640, 360);
        _place = new(Handle);
        _events = new(Handle);
        _textEntry = new(Handle);
        SDL_GL_SetSwapInterval(1);
        SDL_ShowWindow(Handle);
        SDL_SyncWindow(Handle); // now it has its size: nothing is painted for another one
        Input.Clipboard = new SystemClipboard();
        SoundDevice.Current = new();
        if (SoundDevice.Current.Missing is { } reason) Log.Info($"No sound: {reason}");
        _lastFrame = SDL_GetTicksNS();
        _events.PostSize();
        Current = this;
    }

    /// <summary>The one window, while there is one.</summary>
    public static GameWindow? Current { get; private set; }

    public GraphicsDevice Graphics { get; }

    /// <summary>The player has closed the window, or the game has.</summary>
    public bool IsClosed { get; private set; }

    public bool IsFull
    {
        get => Flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set
        {
            SDL_SetWindowFullscreen(Handle, value);
            SDL_SyncWindow(Handle);
        }
    }

    /// <summary>The picture by which the system shows the program.</summary>
    public SKImage Icon
    {
        set
        {
            using var pixels = new SKBitmap(value.Width, value.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            value.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
            var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
                pixels.GetPixels(), pixels.RowBytes);
            SDL_SetWindowIcon(Handle, surface);
            SDL_DestroySurface(surface);
        }
    }

    SDL_Window* Handle => Graphics.Window;

    SDL_WindowFlags Flags => SDL_GetWindowFlags(Handle);

    /// <summary>Ends <see cref="Run"/> after the present frame.</summary>
    public void Close() => IsClosed = true;

    public void Run()
    {
        while (!IsClosed) Frame();
    }

    /// <summary>One frame. It takes as long as the screen shows a picture, also where the driver doesn't wait for it.</summary>
    public void Frame()
    {
        ReadEvents();
        ulong now = SDL_GetTicksNS();
        Display.Frame((now - _lastFrame) / 1e9);
        _lastFrame = now;
        _textEntry.Follow();

        bool seen = (Flags & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;
        if (seen) Draw();
        double length = seen ? 1 / RefreshRate : RestingFrame, past = (SDL_GetTicksNS() - now) / 1e9;
        if (past < length * .9) SDL_DelayPrecise((ulong)((length - past) * 1e9));
    }

    public void Dispose()
    {
        _place.Keep();
        Current = null;
        SoundDevice.Current.Dispose();
        SoundDevice.Current = new(audible: false);
        _picture.Dispose();
        Graphics.Dispose();
    }

    void Draw()
    {
        _picture.Draw(Graphics.Screen.Canvas);
        Graphics.Present();
    }

    void ReadEvents()
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            switch (next.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED: Close(); break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN when next.key.key == SDL_Keycode.SDLK_F11
                    || next.key.key == SDL_Keycode.SDLK_RETURN && (next.key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0:
                    if (!next.key.repeat) IsFull = !IsFull;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED: _place.Follow(); break;
                default: _events.Post(next); break;
            }
        }
    }

    double RefreshRate => SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle)) is var mode && mode != null && mode->refresh_rate > 0
        ? mode->refresh_rate
        : 60;

    sealed class SystemClipboard : IClipboard
    {
        public string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }
}
