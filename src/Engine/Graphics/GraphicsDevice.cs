using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Qingshi.Engine.Graphics;

/// <summary>The machine has no OpenGL that would do.</summary>
public sealed class NoGraphicsException(string message) : InvalidOperationException(message);

/// <summary>
/// An OpenGL 3.3 context with Skia on it, in a visible window or without any. Own OpenGL calls stand in a <see cref="Pass"/>;
/// everything else draws with Skia.
/// </summary>
public sealed unsafe class GraphicsDevice : IDisposable
{
    /// <summary>Bytes of pictures that Skia keeps on the graphics card while they aren't drawn.</summary>
    const long MostKept = 64 << 20;

    /// <summary>Bytes of unpacked pictures that Skia keeps beside those: a window draws from the card and seldom needs them.</summary>
    const long MostUnpacked = 4 << 20;

    /// <summary>Milliseconds since it was last drawn in which a picture counts as one of the present screen.</summary>
    const int StillInUse = 250;

    static readonly Lock VideoStart = new();

    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    readonly bool _visible;
    readonly Lock _turn = new();
    int _depth;
    (nint Window, nint Context) _before;
    SKSurface? _screen;
    GRBackendRenderTarget? _screenTarget;

    GraphicsDevice(string title, int width, int height, SDL_WindowFlags flags, bool visible)
    {
        _visible = visible;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8); // Skia clips with it
        _window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (_window == null) throw new NoGraphicsException($"No window with OpenGL can be opened: {SDL_GetError()}");
        _context = SDL_GL_CreateContext(_window);
        if (_context == null)
        {
            var failure = new NoGraphicsException($"No OpenGL 3.3 context: {SDL_GetError()}");
            SDL_DestroyWindow(_window);
            throw failure;
        }
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        // Skia asks for EGL's functions too and would call what GLX answers for unknown names.
        using var functions =
            GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        Skia = GRContext.CreateGl(functions) ?? throw new NoGraphicsException("Skia can't draw with this OpenGL driver.");
        Skia.SetResourceCacheLimit(MostKept);
    }

    /// <summary>A window on the screen. Its context belongs to the calling thread for good.</summary>
    public static GraphicsDevice ForWindow(string title, int width, int height,
        SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE)
    {
        StartVideo(needsScreen: true);
        SKGraphics.SetResourceCacheTotalByteLimit(MostUnpacked);
        return Main = new(title, width, height, flags, visible: true);
    }

    /// <summary>Draws into memory only; works without a screen, and from any thread that holds <see cref="Enter"/>.</summary>
    public static GraphicsDevice Hidden()
    {
        StartVideo(needsScreen: false);
        var device = new GraphicsDevice("", 16, 16, SDL_WindowFlags.SDL_WINDOW_HIDDEN, visible: false);
        SDL_GL_MakeCurrent(device._window, null);
        return device;
    }

    /// <summary>The device of the game's window while there is one.</summary>
    public static GraphicsDevice? Main { get; private set; }

    /// <summary>It can't be entered any more. Whoever keeps something on it asks for the present device instead.</summary>
    public bool IsClosed { get; private set; }

    public GL Gl { get; }

    /// <summary>Draws 2D in this context.</summary>
    public GRContext Skia { get; }

    /// <summary>The window's handle, for the host that reads its events.</summary>
    public SDL_Window* Window => _window;

    /// <summary>The window's picture at its present size in pixels.</summary>
    public SKSurface Screen
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            (width, height) = (Math.Max(1, width), Math.Max(1, height));
            if (_screen != null && (_screenTarget!.Width, _screenTarget.Height) == (width, height)) return _screen;
            _screen?.Dispose();
            _screenTarget?.Dispose();
            _screenTarget = new(width, height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
            _screen = SKSurface.Create(Skia, _screenTarget, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException($"No picture of {width}×{height} for the window.");
            return _screen;
        }
    }

    /// <summary>Shows what was drawn on <see cref="Screen"/>.</summary>
    public void Present()
    {
        Skia.Flush();
        SDL_GL_SwapWindow(_window);
    }

    /// <summary>Whoever keeps something on the card for later gives it up now.</summary>
    internal event Action? MakingRoom;

    /// <summary>Before something large comes onto the card, the pictures of earlier screens leave it.</summary>
    public void MakeRoom()
    {
        MakingRoom?.Invoke();
        Skia.PurgeUnusedResources(StillInUse);
        NativeMemory.Release();
    }

    /// <summary>Hands over what Skia has drawn so far; own OpenGL calls may follow until the result is disposed.</summary>
    public Pass BeginPass() => new(this);

    /// <summary>
    /// Makes a hidden device usable on this thread until the result is disposed; other threads wait. Does nothing for
    /// a window.
    /// </summary>
    public Stay Enter() => new(this);

    public void Dispose()
    {
        if (IsClosed) return;
        if (Main == this) Main = null;
        using (Enter())
        {
            IsClosed = true;
            _screen?.Dispose();
            _screenTarget?.Dispose();
            Skia.AbandonContext(releaseResources: true); // pictures that are still held would go later, without a context
            Skia.Dispose();
            Gl.Dispose();
        }
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
    }

    /// <summary>The time of own OpenGL calls. However it ends, Skia is told that the state of the context has changed.</summary>
    public readonly ref struct Pass
    {
        const uint TextureUnits = 3;

        readonly GRContext _skia;

        internal Pass(GraphicsDevice device)
        {
            _skia = device.Skia;
            _skia.Flush();
            // Skia's samplers would go before what our textures say of themselves: that a pattern repeats.
            for (uint unit = 0; unit < TextureUnits; unit++) device.Gl.BindSampler(unit, 0);
        }

        public void Dispose() => _skia.ResetContext();
    }

    /// <summary>The time in which one thread uses a hidden device.</summary>
    public readonly ref struct Stay
    {
        readonly GraphicsDevice _device;

        internal Stay(GraphicsDevice device)
        {
            ObjectDisposedException.ThrowIf(device.IsClosed, device);
            _device = device;
            if (device._visible) return;
            device._turn.Enter();
            if (device._depth == 0)
            {
                device._before = ((nint)SDL_GL_GetCurrentWindow(), (nint)SDL_GL_GetCurrentContext());
                if (!SDL_GL_MakeCurrent(device._window, device._context))
                {
                    device._turn.Exit();
                    throw Failure("The OpenGL context can't be used here");
                }
            }
            device._depth++;
        }

        public void Dispose()
        {
            if (_device._visible) return;
            // A window on this thread goes on with its own context.
            if (--_device._depth == 0)
                SDL_GL_MakeCurrent((SDL_Window*)_device._before.Window, (SDL_GLContextState*)_device._before.Context);
            _device._turn.Exit();
        }
    }

    /// <summary>Where no desktop runs, pictures are still drawn in memory. All devices of a program share one video system.</summary>
    static void StartVideo(bool needsScreen)
    {
        lock (VideoStart)
        {
            if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0) return;
            NativeMemory.Tune();
            if (!needsScreen && !HasDesktop)
            {
                SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
                bool started = SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
                SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
                if (started) return;
            }
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw Failure("No screen");
            if (SDL_GetCurrentVideoDriver() == "x11") XErrors.Survive();
        }
    }

    /// <summary>Whether a window can be opened.</summary>
    public static bool HasDesktop => !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    static InvalidOperationException Failure(string what) => new($"{what}: {SDL_GetError()}");
}
