using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// Plays without a window: steps frames, points, clicks, drags and types as a player would, and makes pictures. Pass it a size
/// in pixels; the interface below <see cref="Root"/> is as large.
/// </summary>
public sealed class ScreenDriver
{
    public const double FrameTime = 1 / 60.0;

    /// <summary>Farther than a hand shakes.</summary>
    const float Aside = 10;

    int _taps;

    public ScreenDriver(int width = 1920, int height = 1080)
    {
        Display.Resize(width, height);
        Root = (NodeTree.Lasting.GetBelow<Canvas>() ?? new Node("ui", NodeTree.Lasting).Add<Canvas>()).Node;
    }

    /// <summary>The root canvas of the world: the one that is there, or a new one.</summary>
    public Node Root { get; }

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++) Display.Frame(FrameTime);
    }

    public void Wait(double seconds) => Frames((int)Math.Ceiling(seconds / FrameTime));

    /// <summary>The pixel in the middle of a node.</summary>
    public static Vector2 MiddleOf(Node node)
    {
        var area = Flat.OnScreen(node);
        return Display.ToPixel(new(area.MidX, -area.MidY));
    }

    public void Point(Node node) => Point(MiddleOf(node));

    public void Point(Vector2 pixel) => Send(new PointerMoved(pixel.X, pixel.Y));

    /// <summary>Moves the mouse to the middle of a node, from elsewhere, so that a click there is meant. Returns the pixel.</summary>
    public static Vector2 Seek(Node node)
    {
        var pixel = MiddleOf(node);
        Input.Post(new PointerMoved(pixel.X + Aside * Display.Scale, pixel.Y));
        return pixel;
    }

    public void Click(Node node) => Click(Seek(node));

    /// <summary>Presses and releases within one frame.</summary>
    public void Click(Vector2 pixel)
    {
        Input.Post(new PointerPressed(pixel.X, pixel.Y));
        Send(new PointerReleased(pixel.X, pixel.Y));
    }

    public void Tap(Vector2 pixel) => Tap(pixel, .06);

    /// <summary>
    /// As a finger does: it comes from nowhere, and never twice to the same pixel. Windows lets the mouse follow it, and vanish.
    /// </summary>
    public void Tap(Vector2 pixel, double seconds)
    {
        pixel.X += (_taps++ % 2 == 0 ? -Aside : Aside) * Display.Scale;
        Send(new PointerPressed(pixel.X, pixel.Y, Touch: 1));
        Wait(seconds);
        Send(new PointerReleased(pixel.X, pixel.Y, Touch: 1));
        Input.Post(new PointerMoved(pixel.X, pixel.Y));
        Send(new PointerLeft());
    }

    public void Hold(Node node, double seconds)
    {
        var pixel = MiddleOf(node);
        Send(new PointerPressed(pixel.X, pixel.Y));
        Wait(seconds);
        Send(new PointerReleased(pixel.X, pixel.Y));
    }

    /// <summary>Drags from the middle of a node, by canvas units with y up, and lets go.</summary>
    public void Drag(Node node, Vector2 way, int frames = 10)
    {
        var from = MiddleOf(node);
        Vector2 step = new Vector2(way.X, -way.Y) * Display.Scale / frames, at = from;
        Send(new PointerPressed(at.X, at.Y));
        for (int i = 0; i < frames; i++)
        {
            at += step;
            Send(new PointerMoved(at.X, at.Y));
        }
        Send(new PointerReleased(at.X, at.Y));
    }

    public void Wheel(Node node, float up)
    {
        var pixel = MiddleOf(node);
        Send(new WheelTurned(pixel.X, pixel.Y, 0, up));
    }

    public void Type(string text) => Send(new TextEntered(text));

    public void Press(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Input.Post(new KeyPressed(key, modifiers));
        Send(new KeyReleased(key));
    }

    public SKImage Render() => Painting.Of(Display.Pixels.Width, Display.Pixels.Height, Display.Draw);

    public void Save(string file)
    {
        using var image = Render();
        File.WriteAllBytes(file, image.ToPng());
    }

    void Send(InputEvent what)
    {
        Input.Post(what);
        Frames();
    }
}
