/*
 * Paints single effects straight onto the canvas, with no state kept between calls: the caller
 * gives the moment or the seed, and the same arguments give the same picture. World points become
 * pixels through view.Pixel. Spark and Dust then let Begin move the origin there and scale the
 * canvas, and have to end with Restore. Sweep projects each point of its outline instead, so its
 * size follows from the world, and Arrow does some of both.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Shows;

/// <summary>Painted over the finished scene: sparks, sword strokes, arrows, dust. Sizes count in pixels of a picture 1080 high.</summary>
public sealed class Effects(SKCanvas canvas, View view)
{
    readonly float _scale = view.Height / 1080f;

    /// <summary>Where weapon meets armour.</summary>
    public void Spark(Vector3 at, double size, int seed)
    {
        // Seeded, so that the effect keeps its shape when it is painted again in the next frame.
        var random = new Random(seed);
        Begin(at);
        canvas.Cloud(0, 0, 1.5 * size, 1.5 * size, (0, Rgb(0xfff3c8).At(0.85)), (0.4, Rgb(0xffc46a).At(0.35)),
            (1, Rgb(0xffb050).At(0)));
        const int points = 11;
        var star = new SKPoint[2 * points];
        for (int i = 0; i < star.Length; i++)
        {
            // Steps of π / 11 take the 22 points once round. Even ones are tips, 0.8 to 1.5 times
            // the size, odd ones the notches at 0.3.
            double angle = Math.PI * i / points + 0.2, length = size * (i % 2 == 0 ? 0.8 + 0.7 * random.NextDouble() : 0.30);
            star[i] = Wash.Spot(length * Math.Cos(angle), 0.86 * length * Math.Sin(angle));
        }
        using var path = Wash.Polygon(star);
        using var fill = Wash.Glow(default, 1.2 * size, (0, SKColors.White), (0.45, Rgb(0xffe08a)), (1, Rgb(0xf08a3c)));
        using var line = Wash.Line(Rgb(0x8a2f1c).At(0.9), 0.07 * size);
        canvas.DrawPath(path, fill);
        canvas.DrawPath(path, line);
        canvas.Restore();
    }

    /// <summary>The way of a blade, as a crescent of brush strands that ends where the blade is now.</summary>
    /// <param name="centre">The shoulder that the blade swings round, in the plane that faces the viewer.</param>
    /// <param name="from">Angles in radians, 0 = to the right, upwards positive.</param>
    public void Sweep(Vector3 centre, double radius, double from, double to, SKColor colour)
    {
        // Each strand has its inner and outer edge as parts of the radius, its start and end as
        // parts of the swing, and its strength.
        foreach (var (inner, outer, start, end, strength) in ((double, double, double, double, double)[])
                 [(0.85, 1, 0, 1, 0.92), (1.03, 1.06, 0.12, 0.92, 0.75), (0.79, 0.82, 0.09, 0.88, 0.59), (1.085, 1.096, 0.28, 0.83, 0.47)])
        {
            const int steps = 24;
            var edge = new SKPoint[2 * steps + 2];
            for (int i = 0; i <= steps; i++)
            {
                // The swell is 0 at both ends and 1 where t to the power of 0.6 is a half, at t ≈
                // 0.31. The strand is thus thickest about a third of the way along and thins out
                // towards the blade.
                double t = (double)i / steps, angle = Mix(from, to, Mix(start, end, t)), swell = Math.Sin(Math.PI * Math.Pow(t, 0.6));
                edge[i] = On(angle, radius * outer);
                // Filled from the end backwards, so the outline runs out along the outer edge and
                // back along the inner one without crossing itself.
                edge[^(i + 1)] = On(angle, radius * Mix(outer, inner, swell));
            }
            using var strand = Wash.Polygon(edge);
            using var paint =
                Wash.Run(edge[0], edge[steps], (0, colour.At(0)), (0.55, colour.At(0.85 * strength)), (1, SKColors.White.At(strength)));
            canvas.DrawPath(strand, paint);
        }

        SKPoint On(double angle, double distance)
        {
            var pixel = view.Pixel(centre + Point(distance * Math.Cos(angle), distance * Math.Sin(angle), 0));
            return new(pixel.X, pixel.Y);
        }
    }

    /// <summary>An arrow on its arc with a pale trail.</summary>
    /// <param name="height">Of the arc over the straight line.</param>
    /// <param name="flown">Part of the way behind it, 0 … 1.</param>
    public void Arrow(Vector3 from, Vector3 to, double height, double flown)
    {
        for (int i = 0; i < 10; i++)
        {
            // Ten pieces, each 0.016 of the way long, begin 0.05 behind the tip. The opacity falls
            // from 0.55 to 0.055 and the width from 3 to 0.75.
            Vector2 a = Pixel(flown - 0.05 - 0.016 * i), b = Pixel(flown - 0.066 - 0.016 * i);
            canvas.Line(a.X, a.Y, b.X, b.Y, Rgb(0xfff8e4).At(0.055 * (10 - i)), _scale * (3 - 0.25 * i));
        }
        Vector2 tip = Pixel(flown), end = Pixel(flown - 0.045);
        canvas.Save();
        canvas.Translate(tip.X, tip.Y);
        canvas.RotateRadians(MathF.Atan2(tip.Y - end.Y, tip.X - end.X));
        canvas.Scale(_scale);
        // Both points are in real pixels, but the canvas is scaled by now, so the length is
        // divided by the scale to keep it from counting twice.
        double length = Vector2.Distance(tip, end) / _scale;
        canvas.Line(-length, 0, 0, 0, Palette.Ink, 4.2);
        canvas.Line(-length, 0, 0, 0, Rgb(0xc89a5c), 2.2);
        for (int i = 0; i < 3; i++) canvas.Path($"M{4 * i - length - 6},-6 l6,6 l-6,6", Palette.Silk, 3);
        canvas.Path("M11,0 L0,5 V-5 Z", Rgb(0xe8edf0));
        canvas.Path("M11,0 L0,5 V-5 Z", Palette.Ink, 1.8);
        canvas.Restore();

        Vector2 Pixel(double way)
        {
            // Trail and shaft reach back before the start early in the flight, and this holds them
            // at the bow: with 0.1 flown, the last piece would end at −0.11. The arc adds nothing
            // at 0 and 1, three quarters of the height at 0.25 and all of it at 0.5.
            double t = Math.Max(0, way);
            return view.Pixel(Vector3.Lerp(from, to, (float)t) + Point(0, 4 * height * t * (1 - t), 0));
        }
    }

    public void Dust(Vector3 at, double size, int seed)
    {
        var random = new Random(seed);
        Begin(at);
        for (int i = 0; i < 6; i++)
        {
            // The order of the draws is part of the look: swapping them changes the dust of every
            // seed. The spread is flattened to 0.35 so that it lies along the ground.
            double angle = Math.Tau * random.NextDouble(), away = size * random.NextDouble(),
                puff = size * (0.28 + 0.3 * random.NextDouble());
            canvas.Cloud(away * Math.Cos(angle), 0.35 * away * Math.Sin(angle), puff, puff,
                (0, Rgb(0xf3e4c2).At(0.75)), (0.65, Rgb(0xe0cda0).At(0.5)), (1, Rgb(0xe0cda0).At(0)));
        }
        canvas.Restore();
    }

    void Begin(Vector3 at)
    {
        var pixel = view.Pixel(at);
        canvas.Save();
        canvas.Translate(pixel.X, pixel.Y);
        canvas.Scale(_scale);
    }
}
