using System.Runtime.CompilerServices;
using static SDL.SDL3;

namespace Qingshi.Engine.Tests;

/// <summary>A test that opens a window. The test script brings a virtual screen for it.</summary>
public sealed class ScreenFact : FactAttribute
{
    public ScreenFact()
    {
        if (!HasScreen) Skip = "There is no X11 screen.";
    }

    static bool HasScreen => OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    // Whatever is drawn first chooses the video driver for the whole process.
    [ModuleInitializer]
    internal static void Start()
    {
        if (HasScreen) SDL_Init(SDL.SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
