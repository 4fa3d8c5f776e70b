/*
 * Wraps Skia's paints, gradients and shapes so that the painting code can work in doubles and pass
 * colour stops as tuples. The static methods make paints and paths, which the caller owns and must
 * dispose; the canvas methods make their own, draw and dispose them at once. Cloud builds on Glow,
 * and Stroke samples Curve to get an outline that it closes with Polygon and fills. No state is
 * kept between calls.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Brush and wash: what models, floors and scrolls are painted with. Lengths are doubles, like those of the models.</summary>
static class Wash
{
    public static SKPoint Spot(double x, double y) => new((float)x, (float)y);

    public static SKPaint Fill(SKColor colour) => new() { Color = colour, IsAntialias = true };

    public static SKPaint Line(SKColor colour, double width) => new()
    {
        Color = colour,
        IsAntialias = true,
        IsStroke = true,
        StrokeWidth = (float)width,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    /// <summary>A run of colours from one point to another; the stops give each colour's place.</summary>
    public static SKPaint Run(SKPoint from, SKPoint to, params ReadOnlySpan<(double At, SKColor Colour)> stops) =>
        Shaded(SKShader.CreateLinearGradient(from, to, Colours(stops), Places(stops), SKShaderTileMode.Clamp));

    /// <summary>A run of colours from a centre outwards.</summary>
    public static SKPaint Glow(SKPoint centre, double radius, params ReadOnlySpan<(double At, SKColor Colour)> stops) =>
        Shaded(SKShader.CreateRadialGradient(centre, (float)radius, Colours(stops), Places(stops), SKShaderTileMode.Clamp));

    /// <summary>
    /// The last corner is joined to the first. Detach hands the path over to the caller, so
    /// disposing the builder does not touch it.
    /// </summary>
    public static SKPath Polygon(params ReadOnlySpan<SKPoint> corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        return builder.Detach();
    }

    /// <summary>
    /// Dithering breaks up the bands that slow runs of colour would otherwise show.
    /// </summary>
    static SKPaint Shaded(SKShader shader) => new() { Shader = shader, IsAntialias = true, IsDither = true };

    static SKColor[] Colours(ReadOnlySpan<(double At, SKColor Colour)> stops)
    {
        var colours = new SKColor[stops.Length];
        for (int i = 0; i < stops.Length; i++) colours[i] = stops[i].Colour;
        return colours;
    }

    static float[] Places(ReadOnlySpan<(double At, SKColor Colour)> stops)
    {
        var places = new float[stops.Length];
        for (int i = 0; i < stops.Length; i++) places[i] = (float)stops[i].At;
        return places;
    }

    extension(SKCanvas canvas)
    {
        // Here x and y are the centre and width and height are radii, so the oval is twice as wide
        // and high as the numbers; Bar and Frame take a corner and full sizes.
        public void Oval(double x, double y, double width, double height, SKColor colour)
        {
            using var paint = Fill(colour);
            canvas.DrawOval((float)x, (float)y, (float)width, (float)height, paint);
        }

        public void Bar(double x, double y, double width, double height, SKColor colour, double round = 0) =>
            canvas.Fill(SKRect.Create((float)x, (float)y, (float)width, (float)height), colour, (float)round);

        public void Frame(double x, double y, double width, double height, SKColor colour, double line, double round = 0) =>
            Painting.Frame(canvas, SKRect.Create((float)x, (float)y, (float)width, (float)height), colour, (float)line, (float)round);

        public void Line(double x, double y, double toX, double toY, SKColor colour, double width) =>
            Painting.Line(canvas, (float)x, (float)y, (float)toX, (float)toY, colour, (float)width);

        /// <summary>A path in the notation of SVG, filled or, with a line width, drawn as a line.</summary>
        public void Path(string svg, SKColor colour, double line = 0)
        {
            using var path = Shapes.Svg(svg);
            // A width of 0, the default, means fill.
            if (line > 0) canvas.Line(path, colour, (float)line);
            else canvas.Fill(path, colour);
        }

        /// <summary>A round soft spot, squeezed to an oval: shadows, mist, dust.</summary>
        public void Cloud(double x, double y, double width, double height, params ReadOnlySpan<(double At, SKColor Colour)> stops)
        {
            canvas.Save();
            canvas.Translate((float)x, (float)y);
            // A radial gradient is round, so a unit circle is painted on a stretched canvas. Width
            // and height are therefore half axes, and a stop at 1 falls on the rim. Save and
            // Restore keep the stretch from later drawing.
            canvas.Scale((float)width, (float)height);
            using var paint = Glow(default, 1, stops);
            canvas.DrawCircle(0, 0, 1, paint);
            canvas.Restore();
        }

        /// <summary>One stroke of a brush through some points; its width at the start, in the middle and at the end.</summary>
        public void Stroke(SKColor colour, (double Start, double Middle, double End) width,
            params ReadOnlySpan<(double X, double Y)> points)
        {
            const int steps = 28;
            // 29 samples give 58 corners: one side fills 0 to 28 forwards, the other 57 down to
            // 29, so that the outline runs round the stroke without crossing over.
            var edge = new SKPoint[2 * steps + 2];
            for (int i = 0; i <= steps; i++)
            {
                double t = (double)i / steps, swell = Math.Sin(t * Math.PI);
                // The change from Start to End at t = 0.5 does not show, as swell is 1 there and
                // only Middle counts. For widths (0, 2, 0) at t = 0.25 swell is 0.71, and so is
                // half.
                double half = Mix(t < 0.5 ? width.Start : width.End, width.Middle, swell) / 2;
                var place = Curve(points, t);
                // The direction is taken from just before to just after the place, cut off at both
                // ends. The two must differ, since normalizing a zero vector gives NaN; a stroke
                // thus needs at least two separate points.
                var along = Curve(points, Math.Min(1, t + 0.02)) - Curve(points, Math.Max(0, t - 0.02));
                var across = Vector2.Normalize(new(-along.Y, along.X)) * (float)half;
                edge[i] = new(place.X + across.X, place.Y + across.Y);
                edge[^(i + 1)] = new(place.X - across.X, place.Y - across.Y);
            }
            using var path = Polygon(edge);
            using var fill = Fill(colour);
            canvas.DrawPath(path, fill);
        }
    }

    /// <summary>A smooth curve through all points (Catmull-Rom), t from 0 to 1.</summary>
    static Vector2 Curve(ReadOnlySpan<(double X, double Y)> points, double t)
    {
        double place = t * (points.Length - 1);
        // The limit keeps t = 1 in the last piece: with 3 points place is 2, i becomes 1 and u
        // becomes 1, which ends exactly on the last point.
        int i = Math.Min(points.Length - 2, (int)place);
        float u = (float)(place - i);
        var (a, b, c, d) = (At(points, i - 1), At(points, i), At(points, i + 1), At(points, i + 2));
        // At u = 0 this is b and at u = 1 it is c, so neighbouring pieces meet in the points. With
        // only two points the curve is a straight line.
        return 0.5f * (2 * b + (c - a) * u + (2 * a - 5 * b + 4 * c - d) * u * u + (3 * b - a - 3 * c + d) * u * u * u);

        static Vector2 At(ReadOnlySpan<(double X, double Y)> points, int i)
        {
            // The ends have no outer neighbour, so the end point stands in for it.
            var (x, y) = points[Math.Clamp(i, 0, points.Length - 1)];
            return new((float)x, (float)y);
        }
    }
}
