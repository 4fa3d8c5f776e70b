using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Shows;

/// <summary>
/// What shows are painted with. Paints and gradients are kept, so that a running show allocates nothing. Motifs are drawn
/// last, all at once, over the show's paths and glows.
/// </summary>
public sealed partial class ShowBrush
{
    static readonly Dictionary<SKColor, SKShader> s_glows = [];

    readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    float _opacity;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>Units from the origin to the edge of the picture that the show turns its back on.</summary>
    public float RoomBehind { get; set; } = float.MaxValue;

    /// <summary>Paints one moment.</summary>
    /// <param name="unit">Pixels of the canvas for one unit.</param>
    /// <param name="angle">In radians; 0 leaves the show as it was made, flying to the right.</param>
    /// <param name="mirrored">For somebody who faces left.</param>
    public void Paint(Show show, float progress, SKCanvas canvas, Vector2 at, float unit, float alpha = 1,
        float angle = 0, bool mirrored = false)
    {
        int saved = canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(unit);
        if (angle != 0) canvas.RotateRadians(angle);
        if (mirrored) canvas.Scale(show.Flies ? 1 : -1, show.Flies ? -1 : 1); // what flies has turned already and only stays upright
        (Canvas, _opacity, Dry, Facing) = (canvas, alpha, 0, mirrored ? -1 : 1);
        show.Paint(this, progress);
        _washes?.Draw(canvas);
        _batch?.Draw(canvas);
        canvas.RestoreToCount(saved);
    }

    /// <summary>A small shape with an ink line. Paths are drawn in a box of 100 round their middle.</summary>
    /// <param name="size">Of that box, in units.</param>
    public void Mote(SKPath shape, float x, float y, float size, float degrees, SKColor colour, float alpha = 1)
    {
        if (alpha <= 0 || size <= 0) return;
        int saved = Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.RotateDegrees(degrees);
        Canvas.Scale(size / 100);
        Fill(colour.At(alpha));
        Canvas.DrawPath(shape, _paint);
        Line(Palette.Ink.At(0.75 * alpha), 7);
        Canvas.DrawPath(shape, _paint);
        Canvas.RestoreToCount(saved);
    }

    /// <summary>Light that fades outwards.</summary>
    public void Glow(float x, float y, float radius, SKColor colour, float alpha = 1)
    {
        if (alpha <= 0 || radius <= 0) return;
        if (!s_glows.TryGetValue(colour, out var shader))
            s_glows[colour] = shader =
                SKShader.CreateRadialGradient(default, 1, [colour, colour.At(0.45), colour.At(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        int saved = Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.Scale(radius);
        Fill(SKColors.White.At(alpha));
        _paint.Shader = shader;
        Canvas.DrawCircle(0, 0, 1, _paint);
        _paint.Shader = null;
        Canvas.RestoreToCount(saved);
    }

    /// <summary>A ring that lies on the ground or, as high as wide, faces the viewer.</summary>
    public void Ring(float x, float y, float width, float height, SKColor colour, float line, float alpha = 1)
    {
        if (alpha <= 0) return;
        Line(colour.At(alpha), line);
        Canvas.DrawOval(x, y, width, height, _paint);
    }

    void Fill(SKColor colour) => (_paint.IsStroke, _paint.Color) = (false, colour.At(colour.Alpha / 255f * _opacity));

    void Line(SKColor colour, float width) =>
        (_paint.IsStroke, _paint.StrokeWidth, _paint.Color) = (true, width, colour.At(colour.Alpha / 255f * _opacity));
}
