using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine.Tests;

/// <summary>Moves the mouse, presses keys and resizes the window from outside, through the X server, as a player's devices do.</summary>
sealed unsafe partial class XScreen : IDisposable
{
    const int CharacterBase = 0x1000000;

    readonly nint server = XOpenDisplay(null);
    readonly SDL_Window* window;
    readonly nint number;

    public XScreen(GameWindow window)
    {
        this.window = window.Graphics.Window;
        number = (nint)SDL_GetNumberProperty(SDL_GetWindowProperties(this.window), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        XSetInputFocus(server, number, 1, 0);
        XSync(server, false);
    }

    public void Point(Vector2 pixel)
    {
        int x, y;
        SDL_GetWindowPosition(window, &x, &y);
        XTestFakeMotionEvent(server, -1, x + (int)pixel.X, y + (int)pixel.Y, 0);
        XSync(server, false);
    }

    public void Press(bool down = true)
    {
        XTestFakeButtonEvent(server, 1, down, 0);
        XSync(server, false);
    }

    /// <summary>As a window manager that looks at each press before the window gets it, and raises the window.</summary>
    public void HoldBack()
    {
        const int AnyModifier = 1 << 15, ButtonPress = 1 << 2;
        XGrabButton(server, 1, AnyModifier, number, false, ButtonPress, 0, 1, 0, 0);
        XSync(server, false);
    }

    public void LetThrough()
    {
        const int ReplayPointer = 2;
        XAllowEvents(server, ReplayPointer, 0);
        XSync(server, false);
    }

    /// <summary>Puts each character on a free key, as on a keyboard that has it, and presses the key.</summary>
    public void Type(string text)
    {
        const int FreeKey = 200;
        for (int i = 0; i < text.Length; i++)
        {
            nint symbol = CharacterBase + text[i];
            XChangeKeyboardMapping(server, FreeKey + i, 1, &symbol, 1);
        }
        XSync(server, false);
        for (int i = 0; i < text.Length; i++)
        {
            XTestFakeKeyEvent(server, FreeKey + i, true, 0);
            XTestFakeKeyEvent(server, FreeKey + i, false, 0);
        }
        XSync(server, false);
    }

    public void Resize(int width, int height)
    {
        XMoveResizeWindow(server, number, 0, 0, width, height);
        XSync(server, false);
    }

    public void Dispose() => XCloseDisplay(server);

    /// <summary>Which the server answers with an error.</summary>
    public static void AskForNoWindow()
    {
        nint server = XOpenDisplay(null);
        XSetInputFocus(server, 12345, 1, 0);
        XSync(server, false);
        XCloseDisplay(server);
    }

    const string X11 = "libX11.so.6", XTest = "libXtst.so.6";

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XOpenDisplay(string? name);
    [LibraryImport(X11)] private static partial int XCloseDisplay(nint server);
    [LibraryImport(X11)] private static partial int XSync(nint server, [MarshalAs(UnmanagedType.Bool)] bool discard);
    [LibraryImport(X11)] private static partial int XSetInputFocus(nint server, nint window, int revertTo, nint time);
    [LibraryImport(X11)] private static partial int XMoveResizeWindow(nint server, nint window, int x, int y, int width, int height);
    [LibraryImport(X11)] private static partial int XChangeKeyboardMapping(nint server, int first,
        int symbolsPerKey, nint* symbols, int count);
    [LibraryImport(X11)] private static partial int XGrabButton(nint server, uint button, uint modifiers, nint window,
        [MarshalAs(UnmanagedType.Bool)] bool ownerToo, uint events, int pointerMode, int keyboardMode, nint confineTo, nint cursor);
    [LibraryImport(X11)] private static partial int XAllowEvents(nint server, int mode, nint time);
    [LibraryImport(XTest)] private static partial int XTestFakeMotionEvent(nint server, int screen, int x, int y, nint delay);
    [LibraryImport(XTest)] private static partial int XTestFakeButtonEvent(nint server, int button,
        [MarshalAs(UnmanagedType.Bool)] bool down, nint delay);
    [LibraryImport(XTest)] private static partial int XTestFakeKeyEvent(nint server, int key,
        [MarshalAs(UnmanagedType.Bool)] bool down, nint delay);
}
