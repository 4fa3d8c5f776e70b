using Silk.NET.OpenGL;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine.Graphics;

/// <summary>
/// An OpenGL 3.3 context with Skia on it, in a visible window or without any. Own OpenGL calls stand between
/// <see cref="BeginPass"/> and <see cref="EndPass"/>; everything else draws with Skia.
/// </summary>
public sealed unsafe class GraphicsDevice : IDisposable
{
    static readonly Lock VideoStart = new();

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly bool visible;
    readonly Lock turn = new();
    int turnDepth;
    SKSurface? screen;
    GRBackendRenderTarget? screenTarget;

    GraphicsDevice(string title, int width, int height, SDL_WindowFlags flags, bool visible)
    {
        this.visible = visible;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8); // Skia clips with it
        window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window == null) throw Failure("No window can be opened");
        context = SDL_GL_CreateContext(window);
        if (context == null)
        {
            var failure = Failure("No OpenGL 3.3 context");
            SDL_DestroyWindow(window);
            throw failure;
        }
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        // Skia asks for EGL's functions too and would call what GLX answers for unknown names.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        Skia = GRContext.CreateGl(functions) ?? throw new InvalidOperationException("Skia can't draw with this OpenGL driver.");
    }

    /// <summary>A window on the screen. Its context belongs to the calling thread for good.</summary>
    public static GraphicsDevice ForWindow(string title, int width, int height, SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE)
    {
        StartVideo(needsScreen: true);
        return Main = new(title, width, height, flags, visible: true);
    }

    /// <summary>Draws into memory only; works without a screen, and from any thread that holds <see cref="Enter"/>.</summary>
    public static GraphicsDevice Hidden()
    {
        StartVideo(needsScreen: false);
        var device = new GraphicsDevice("", 16, 16, SDL_WindowFlags.SDL_WINDOW_HIDDEN, visible: false);
        SDL_GL_MakeCurrent(device.window, null);
        return device;
    }

    /// <summary>The device of the game's window while there is one.</summary>
    public static GraphicsDevice? Main { get; private set; }

    public GL Gl { get; }

    /// <summary>Draws 2D in this context.</summary>
    public GRContext Skia { get; }

    /// <summary>The window's handle, for the host that reads its events.</summary>
    public SDL_Window* Window => window;

    /// <summary>The window's picture at its present size in pixels.</summary>
    public SKSurface Screen
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            (width, height) = (Math.Max(1, width), Math.Max(1, height));
            if (screen != null && (screenTarget!.Width, screenTarget.Height) == (width, height)) return screen;
            screen?.Dispose();
            screenTarget?.Dispose();
            screenTarget = new(width, height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
            screen = SKSurface.Create(Skia, screenTarget, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException($"No picture of {width}×{height} for the window.");
            return screen;
        }
    }

    /// <summary>Shows what was drawn on <see cref="Screen"/>.</summary>
    public void Present()
    {
        Skia.Flush();
        SDL_GL_SwapWindow(window);
    }

    /// <summary>Hands over what Skia has drawn so far; own OpenGL calls may follow.</summary>
    public void BeginPass() => Skia.Flush();

    /// <summary>Tells Skia that the state of the context has changed.</summary>
    public void EndPass() => Skia.ResetContext();

    /// <summary>
    /// Makes a hidden device usable on this thread until the result is disposed; other threads wait. Does nothing for
    /// a window.
    /// </summary>
    public Turn Enter() => new(this);

    public void Dispose()
    {
        if (Main == this) Main = null;
        using (Enter())
        {
            screen?.Dispose();
            screenTarget?.Dispose();
            Skia.Dispose();
            Gl.Dispose();
        }
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
    }

    /// <summary>The time in which one thread uses a hidden device.</summary>
    public readonly ref struct Turn
    {
        readonly GraphicsDevice device;

        internal Turn(GraphicsDevice device)
        {
            this.device = device;
            if (device.visible) return;
            device.turn.Enter();
            if (device.turnDepth++ == 0 && !SDL_GL_MakeCurrent(device.window, device.context)) throw Failure("The OpenGL context can't be used here");
        }

        public void Dispose()
        {
            if (device.visible) return;
            if (--device.turnDepth == 0) SDL_GL_MakeCurrent(device.window, null);
            device.turn.Exit();
        }
    }

    /// <summary>Where no desktop runs, pictures are still drawn in memory. All devices of a program share one video system.</summary>
    static void StartVideo(bool needsScreen)
    {
        lock (VideoStart)
        {
            if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0) return;
            if (!needsScreen && OperatingSystem.IsLinux() && !HasDesktop)
            {
                SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
                bool started = SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
                SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
                if (started) return;
            }
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw Failure("No screen");
        }
    }

    static bool HasDesktop => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    static InvalidOperationException Failure(string what) => new($"{what}: {SDL_GetError()}");
}
