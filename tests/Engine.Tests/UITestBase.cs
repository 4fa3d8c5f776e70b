using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

/// <summary>An empty screen for each test, and short ways to put things on it. Places count from the middle with y up.</summary>
public abstract class UITestBase
{
    protected UITestBase()
    {
        NodeTree.Reset();
        Input.Reset();
        Driver = new();
    }

    protected ScreenDriver Driver { get; }
    protected Node Root => Driver.Root;

    protected Node Box(string name, float x, float y, float width, float height, Node? parent = null)
    {
        var node = new Node(name, parent ?? Root);
        (node.Box.Position, node.Box.Size) = (new(x, y), new(width, height));
        return node;
    }

    protected T Put<T>(float x, float y, float width, float height, Node? parent = null, string name = "") where T : Component, new() =>
        Box(name, x, y, width, height, parent).Add<T>();

    protected Picture Square(SKColor colour, float x, float y, float size, Node? parent = null, string name = "")
    {
        var picture = Put<Picture>(x, y, size, size, parent, name);
        picture.Sprite = Plain(colour);
        return picture;
    }

    protected static Sprite Plain(SKColor colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(20, 20));
        surface.Canvas.Clear(colour);
        return new(surface.Snapshot());
    }

    protected SKColor[] PixelsAt(params Vector2[] points)
    {
        using var image = Driver.Render();
        using var bitmap = SKBitmap.FromImage(image);
        return [.. points.Select(point => Display.ToPixel(point)).Select(pixel => bitmap.GetPixel((int)pixel.X, (int)pixel.Y))];
    }
}
