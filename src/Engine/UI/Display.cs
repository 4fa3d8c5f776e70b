using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;

namespace Qingshi.Engine.UI;

/// <summary>
/// The window's picture as the interface sees it: pixels outside, canvas units inside. A host or test calls
/// <see cref="Frame"/> and <see cref="Draw(SKCanvas)"/>; everything else follows from them.
/// </summary>
public static class Display
{
    public const float DesignWidth = 1920, DesignHeight = 1080;

    static readonly Painter s_painter = new();

    static Display() => Resize((int)DesignWidth, (int)DesignHeight);

    /// <summary>The size in pixels.</summary>
    public static SKSizeI Pixels { get; private set; }

    /// <summary>The size in canvas units: at least the design size, and more in one direction where the proportions differ.</summary>
    public static Vector2 Units { get; private set; }

    /// <summary>Pixels for one unit. Windows wider than the design match its height, all others its width.</summary>
    public static float Scale { get; private set; }

    /// <summary>After the size has changed. Whoever places things by the screen's size places them again.</summary>
    public static event Action? Resized;

    public static void Resize(int width, int height)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        if (Pixels == new SKSizeI(width, height)) return;
        Pixels = new(width, height);
        bool wide = (float)width / height > DesignWidth / DesignHeight;
        Scale = wide ? height / DesignHeight : width / DesignWidth;
        Units = new Vector2(width, height) / Scale;
        Canvas.FitRoots();
        Resized?.Invoke();
    }

    /// <summary>A pixel, counted from the upper left, as a point in units from the middle with y up: the space of root canvases.</summary>
    public static Vector2 ToUnits(Vector2 pixel) => new(pixel.X / Scale - Units.X / 2, Units.Y / 2 - pixel.Y / Scale);

    public static Vector2 ToPixel(Vector2 point) => new Vector2(point.X + Units.X / 2, Units.Y / 2 - point.Y) * Scale;

    /// <summary>An area as <see cref="Flat"/> gives it, in pixels of the window.</summary>
    internal static SKRect PixelsOf(SKRect area)
    {
        var corner = ToPixel(new(area.Left, -area.Top));
        return SKRect.Create(corner.X, corner.Y, area.Width * Scale, area.Height * Scale);
    }

    /// <summary>One frame: what the player did, then the world, then the places of everything.</summary>
    public static void Frame(double seconds)
    {
        Input.Handle();
        NodeTree.Step(seconds);
        Canvas.ArrangeAll();
    }

    /// <summary>Draws what the cameras see, and all canvases over it.</summary>
    public static void Draw(SKCanvas canvas) => Draw(canvas, null);

    /// <param name="ground">It hides the cameras and all visuals before it.</param>
    internal static void Draw(SKCanvas canvas, Visual? ground)
    {
        Styles.Density = Scale;
        if (ground == null) SceneCamera.DrawScreen(canvas, Pixels);
        s_painter.Draw(canvas, ground);
    }
}
