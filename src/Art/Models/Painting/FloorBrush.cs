using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>
/// Paints the floor of a battleground in units of the world, z for y. "From" and "to" are the far and the near end of a strip across it.
/// </summary>
sealed class FloorBrush(SKCanvas canvas)
{
    const double Side = 24;

    readonly Random _random = new(5);

    public SKCanvas Canvas => canvas;

    public double Any(double from, double to) => Space.Mix(from, to, _random.NextDouble());

    /// <summary>Covers everything with colours that flow into each other from far to near.</summary>
    public void Ground(params (double Z, uint Colour)[] bands)
    {
        double from = bands[0].Z, to = bands[^1].Z;
        using var paint =
            Wash.Run(Wash.Spot(0, from), Wash.Spot(0, to), [.. bands.Select(band => ((band.Z - from) / (to - from), Rgb(band.Colour)))]);
        canvas.DrawPaint(paint);
    }

    public void Spot(double x, double z, double radius, SKColor colour, double deep = 0.75) =>
        canvas.Cloud(x, z, radius, deep * radius, (0, colour), (0.5, colour.At(0.6 * colour.Alpha / 255)), (1, colour.At(0)));

    public void Patches(SKColor colour, int count, double from, double to, double size = 3)
    {
        for (int i = 0; i < count; i++) Spot(Any(-Side, Side), Any(from, to), size * Any(0.4, 1.2), colour, 0.35);
    }

    /// <summary>Thin strokes across: ruts, ripples, drifts.</summary>
    public void Streaks(SKColor colour, int count, double from, double to, double length, double width, double bend = 0.06)
    {
        for (int i = 0; i < count; i++)
        {
            double x = Any(-Side, Side), z = Any(from, to), part = length * Any(0.13, 0.4), wave = bend * Any(0.3, 1);
            canvas.Stroke(colour, (0, width * Any(0.5, 1.2), 0), (x, z), (x + part, z - wave),
                (x + 2 * part, z + 0.6 * wave), (x + 3 * part, z - 0.4 * wave));
        }
    }

    /// <summary>Flat stones, each with a shadow.</summary>
    public void Pebbles(SKColor colour, int count, double from, double to, double size)
    {
        for (int i = 0; i < count; i++)
        {
            double x = Any(-Side, Side), z = Any(from, to), radius = size * Any(0.35, 1);
            canvas.Oval(x + 0.15 * radius, z + 0.4 * radius, 1.05 * radius, radius, Palette.Ink.At(0.28));
            canvas.Oval(x, z, radius, radius, colour.Darker((float)Any(0, 0.18)));
        }
    }

    /// <summary>Fallen leaves or straw, lying every way.</summary>
    public void Litter(SKColor colour, int count, double from, double to, double length, double width)
    {
        for (int i = 0; i < count; i++)
        {
            double x = Any(-Side, Side), z = Any(from, to), angle = Any(0, Math.Tau);
            canvas.Stroke(colour, (0, width, 0), (x, z), (x + length * Math.Cos(angle), z + length * Math.Sin(angle)));
        }
    }

    /// <summary>Slabs or planks in rows that are set off against each other.</summary>
    public void Paving(double from, double to, double length, double depth, SKColor joint, double mottle = 0.12)
    {
        for (int row = 0; from + row * depth < to - 0.01; row++)
            for (double x = -Side - length * (row * 0.5 % 1 + (length > 3 * depth ? Any(0, 0.4) : 0)); x < Side; x += length)
            {
                canvas.Bar(x, from + row * depth, length, depth, (_random.Next(2) == 0 ? Palette.Cream : joint).At(Any(0, mottle)));
                canvas.Frame(x, from + row * depth, length, depth, joint.At(0.5), 0.05);
            }
    }

    /// <summary>Paints only within a shape.</summary>
    public void Within(SKPath shape, Action paint, SKClipOperation how = SKClipOperation.Intersect)
    {
        canvas.Save();
        canvas.ClipPath(shape, how, antialias: true);
        paint();
        canvas.Restore();
    }

    /// <summary>All that lies beyond a line, which gives z for each x.</summary>
    public static SKPath Beyond(Func<double, double> line) => Wash.Polygon(
        [Wash.Spot(30, -30), Wash.Spot(-30, -30), .. Enumerable.Range(-100, 201).Select(step => Wash.Spot(step / 4.0, line(step / 4.0)))]);
}
