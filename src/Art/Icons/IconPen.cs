using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>How far an icon is worked out. The game uses the last step.</summary>
public enum IconStep { Silhouette, Flat, Shaded, Inked }

/// <summary>
/// Draws the parts of one icon in a box of 100, things within 6 to 94. Light falls from the upper left, so every part
/// is shaded at its lower right edge and lit at its upper left one, in flat steps, and then outlined with ink.
/// </summary>
public sealed class IconPen(SKCanvas canvas, SKColor colour, string character, float outline, IconStep step)
{
    static readonly SKColor Shade = Rgb(0x2a1210);
    static readonly SKColor Light = Rgb(0xfff6e0);

    /// <summary>The main colour: the drawing's own, or the one that was asked for.</summary>
    public SKColor Colour => colour;

    public bool HasCharacter => character != "";

    /// <summary>A character was asked for, and the drawing has no place of its own for it.</summary>
    public bool OwesCharacter { get; private set; } = character != "";

    public void Shape(string svg, SKColor colour, bool outlined = true)
    {
        using var shape = Shapes.Svg(svg);
        Shape(shape, colour, outlined);
    }

    public void Circle(float x, float y, float radius, SKColor colour, bool outlined = true)
    {
        using var shape = Shapes.Circle(x, y, radius);
        Shape(shape, colour, outlined);
    }

    public void Oval(float x, float y, float width, float height, SKColor colour, bool outlined = true)
    {
        using var shape = Shapes.Oval(Area.Around(x, y, width, height));
        Shape(shape, colour, outlined);
    }

    public void Box(float left, float top, float width, float height, SKColor colour, float corner = 2)
    {
        using var shape = Shapes.Rounded(Area.At(left, top, width, height), corner);
        Shape(shape, colour);
    }

    /// <summary>A detail inside a part: one flat colour, neither shaded nor outlined.</summary>
    public void Patch(string svg, SKColor colour)
    {
        if (step == IconStep.Silhouette) return;
        using var shape = Shapes.Svg(svg);
        canvas.Fill(shape, colour);
    }

    public void Spot(float x, float y, float radius, SKColor colour)
    {
        if (step > IconStep.Silhouette) canvas.Disc(x, y, radius, colour);
    }

    /// <summary>A painted line: rope, seam, pattern.</summary>
    public void Line(string svg, float width, SKColor colour)
    {
        if (step > IconStep.Silhouette) canvas.Line(svg, colour, width);
    }

    /// <summary>A thin rod with an ink line on both sides: antlers, poles, wire.</summary>
    public void Rod(string svg, float width, SKColor colour)
    {
        if (step == IconStep.Inked) canvas.Line(svg, Pigments.Ink, width + outline);
        canvas.Line(svg, step == IconStep.Silhouette ? Palette.PaperShade : colour, width);
    }

    /// <summary>An ink line inside a part.</summary>
    public void Crease(string svg)
    {
        if (step == IconStep.Inked) canvas.Line(svg, Pigments.Ink, outline * 0.8f);
    }

    /// <summary>Repeats an outline that patches have covered.</summary>
    public void Outline(string svg)
    {
        if (step == IconStep.Inked) canvas.Line(svg, Pigments.Ink, outline);
    }

    public void Ring(float x, float y, float radius, float width, SKColor colour)
    {
        if (step > IconStep.Silhouette) canvas.Ring(x, y, radius, colour, width);
    }

    /// <summary>A medal seen from the front, with an emblem that ends at its rim.</summary>
    public void Disc(float radius, SKColor colour, Action emblem)
    {
        using var disc = Shapes.Circle(50, 50, radius);
        if (step == IconStep.Silhouette)
        {
            canvas.Fill(disc, Palette.PaperShade);
            return;
        }
        canvas.Fill(disc, Tint.Round(42, 36, 70, colour.Lighter(0.28f), colour, colour.Darker(0.55f)));
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(disc, antialias: true);
            emblem();
        }
        if (step == IconStep.Inked) canvas.Line(disc, Pigments.Ink, outline);
    }

    /// <summary>Writes the character that was asked for, or else the drawing's own.</summary>
    public void Write(string own, float x, float y, float size, SKColor colour, float outline = 0)
    {
        if (step == IconStep.Silhouette) return;
        var letters = new TextStyle(Face.Strong, size, colour) { Outline = outline, OutlineColour = Pigments.Ink.At(0.92f) };
        canvas.WriteCentred(character == "" ? own : character, x, y, letters);
        OwesCharacter = false;
    }

    public void Turned(float degrees, Action draw, float x = 50, float y = 50)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.RotateDegrees(degrees, x, y);
        draw();
    }

    /// <summary>Draws something at the left and once more, mirrored, at the right.</summary>
    public void OnBothSides(Action draw)
    {
        draw();
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Scale(-1, 1, 50, 50);
        draw();
    }

    /// <summary>Long things lie along the diagonal and are made larger to fill it.</summary>
    public void Diagonal(float degrees, float scale, Action draw)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.RotateDegrees(degrees, 50, 50);
        canvas.Scale(scale, scale, 50, 50);
        draw();
    }

    /// <summary>Draws something smaller, its box beginning at x, y.</summary>
    public void Placed(float x, float y, float scale, Action draw)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(scale);
        draw();
    }

    void Shape(SKPath shape, SKColor colour, bool outlined = true)
    {
        canvas.Fill(shape, step == IconStep.Silhouette ? Palette.PaperShade : colour);
        if (step >= IconStep.Shaded)
        {
            float depth = MathF.Min(8, 1.8f + 0.08f * MathF.Min(shape.Bounds.Width, shape.Bounds.Height));
            var away = AwayFromLight();
            Edge(shape, -depth * away.X, -depth * away.Y, colour.Mix(Shade, 0.34f));
            Edge(shape, depth * 0.6f * away.X, depth * 0.6f * away.Y, colour.Mix(Light, 0.5f));
        }
        if (step == IconStep.Inked && outlined) canvas.Line(shape, Pigments.Ink, outline);
    }

    /// <summary>What is left of a shape when the same shape, moved along the light, is taken away.</summary>
    void Edge(SKPath shape, float movedX, float movedY, SKColor colour)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(shape, antialias: true);
        using var rest = new SKPath(shape);
        rest.Offset(movedX, movedY);
        canvas.ClipPath(rest, SKClipOperation.Difference, antialias: true);
        canvas.DrawColor(colour);
    }

    /// <summary>Down and to the right on the screen, however the part itself is turned.</summary>
    SKPoint AwayFromLight()
    {
        if (!canvas.TotalMatrix.TryInvert(out var toPart)) return new(1, 1);
        var direction = toPart.MapVector(1, 1);
        float scale = MathF.Sqrt(2) / direction.Length;
        return new(direction.X * scale, direction.Y * scale);
    }
}
