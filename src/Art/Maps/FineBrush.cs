using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>The few marks that all maps are made of.</summary>
static class FineBrush
{
    public static readonly SKColor Ink = Colours.Rgb(0x2a2620);

    /// <summary>A stroke that swells in its middle and ends in two points.</summary>
    public static void Stroke(this SKCanvas canvas, SKPoint[] line, Tint tint, float width)
    {
        using var shape = line.Ribbon(t => width * MathF.Sqrt(MathF.Max(0, MathF.Sin(t * MathF.PI))));
        canvas.Fill(shape, tint);
    }

    public static void Trace(this SKCanvas canvas, SKPoint[] line, Tint tint, float width)
    {
        using var shape = line.Open();
        canvas.Line(shape, tint, width);
    }

    public static void Dab(this SKCanvas canvas, float x, float y, float width, float height, Tint tint)
    {
        using var paint = tint.Paint();
        canvas.DrawOval(x, y, width / 2, height / 2, paint);
    }

    /// <summary>An oval of colour that thins out to nothing at its edge.</summary>
    public static void Haze(this SKCanvas canvas, float x, float y, float width, float height, SKColor colour,
        SKBlendMode blend = SKBlendMode.SrcOver)
    {
        float opacity = colour.Alpha / 255f;
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(width / 2, height / 2);
        using var paint = Tint.Round(0, 0, 1, colour, colour.At(opacity * 0.8f), colour.At(opacity * 0.42f),
            colour.At(opacity * 0.12f), colour.At(0)).Paint();
        (paint.BlendMode, paint.IsAntialias) = (blend, false);
        canvas.DrawCircle(0, 0, 1, paint);
    }

    /// <summary>Colour inside an ink line. Disposes of the shape.</summary>
    public static void Inked(this SKCanvas canvas, SKPath shape, Tint tint, float line = 0.8f)
    {
        canvas.Fill(shape, tint);
        canvas.Line(shape, Ink.At(0.8f), line);
        shape.Dispose();
    }

    /// <summary>Paints with the origin at a place, enlarged.</summary>
    public static void Placed(this SKCanvas canvas, SKPoint place, float scale, Action paint)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(place);
        canvas.Scale(scale);
        paint();
    }

    public static float Between(this Random chance, float low, float high) => low + (high - low) * chance.NextSingle();

    public static float Spread(this Random chance, float reach) => chance.Between(-reach, reach);

    public static T Pick<T>(this Random chance, IReadOnlyList<T> choice) => choice[chance.Next(choice.Count)];
}
