using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Backdrops;

/// <summary>What a fine brush adds to a wash: rock strokes, trees, a boat, birds. Lengths are pixels of a picture 1080 high.</summary>
static class BrushWork
{
    /// <summary>Long thin strokes that run down the flanks, denser on the side away from the sun.</summary>
    public static void RockStrokes(SKCanvas canvas, Crest crest, int count, int seed, SKColor ink,
        float length, float depth, float width, float sunX)
    {
        var random = new Random(seed);
        using var restore = new SKAutoCanvasRestore(canvas);
        using var mountain = Below(crest, width);
        canvas.ClipPath(mountain, antialias: true);
        for (int i = 0; i < count; i++)
        {
            float x = width * random.NextSingle();
            if (crest.Rise((int)x) < 0.7f) continue;
            float share = MathF.Pow(random.NextSingle(), 1.5f), y = crest.Top((int)x) + 3 + share * depth;
            float slope = Math.Clamp(crest.Slope((int)x, 26), -3.2f, 3.2f);
            float lit = MathF.Tanh(slope * 1.2f) * (x < sunX ? 1 : -1);
            if (lit > 0 && random.NextSingle() < lit * 0.62f) continue;

            // Steep at the crest, bending outwards with the slope further down.
            float outwards = MathF.Sign(slope) * (1 - 0.35f * share) * MathF.Min(1, MathF.Abs(slope));
            float angle = MathF.Atan2(1 + MathF.Abs(slope) * 0.9f, outwards) + (random.NextSingle() - 0.5f) * 0.34f;
            float reach = length * (0.45f + 0.9f * random.NextSingle());
            float thickness = (1 + 2.6f * random.NextSingle()) * (lit < 0 ? 1.25f : 0.9f);
            float opacity = (0.1f + 0.34f * random.NextSingle()) * (1 - share * 0.85f) * (lit < 0 ? 1.25f : 0.8f);
            opacity *= Noise.Step(crest.Range.Foot * 1080, crest.Range.Foot * 1080 - 160, y); // the foot stands in mist
            Stroke(canvas, new(x, y), angle, reach, (random.NextSingle() - 0.5f) * reach * 0.28f, thickness, ink.At(opacity));
        }
    }

    /// <summary>Small pines along a stretch of a crest, none on cliffs and summits.</summary>
    public static void Pines(SKCanvas canvas, Crest crest, float from, float to, int count, int seed, SKColor ink, float size)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            float x = from + (to - from) * random.NextSingle();
            float height = size * (0.6f + 0.7f * random.NextSingle()), y = crest.Top((int)x) + 2 + random.NextSingle() * size * 1.2f;
            bool summit = crest.Top((int)x) < MathF.Min(crest.Top((int)x - 24), crest.Top((int)x + 24));
            if (summit || crest.Rise((int)x) < 0.7f || MathF.Abs(crest.Slope((int)x, 3)) > 2.2f) continue;
            canvas.Line(x, y, x + height * 0.1f, y - height * 0.9f, ink.At(0.8f), 1.6f);
            for (int tuft = 0; tuft < 7; tuft++)
            {
                float up = 0.32f + 0.1f * tuft, side = (random.NextSingle() - 0.5f) * (1.15f - up) * height;
                float reach = height * (0.5f - 0.3f * up) * (0.7f + 0.6f * random.NextSingle());
                using var needles = Shapes.Oval(Area.Around(x + height * 0.1f * up + side, y - height * up, reach, reach * 0.5f));
                canvas.Fill(needles, ink.At(0.35f + 0.45f * random.NextSingle()));
            }
        }
    }

    /// <summary>A branch through the given points, thinner towards its end, with a lighter side.</summary>
    public static void Branch(SKCanvas canvas, SKColor ink, uint seed, float thick, float thin, params SKPoint[] points)
    {
        const int steps = 14;
        foreach (bool highlight in new[] { false, true })
        {
            for (int i = 0; i < steps * (points.Length - 1); i++)
            {
                float along = i / (float)steps / (points.Length - 1);
                float width = float.Lerp(thick, thin, along) * (0.82f + 0.4f * Noise.Smooth(along * 20, highlight ? 1 : 0, seed));
                SKPoint from = Between(points, i / (float)steps), to = Between(points, (i + 1) / (float)steps);
                float shift = highlight ? width * 0.18f : 0;
                var colour = highlight ? Rgb(0x8a7460).At(0.35f) : ink.At(0.92f);
                canvas.Line(from.X - shift, from.Y, to.X - shift, to.Y, colour, highlight ? width * 0.4f : width);
            }
        }
    }

    /// <summary>A flat cloud of pine needles that stand up and lean outwards.</summary>
    public static void Needles(SKCanvas canvas, SKRect area, int seed, SKColor ink)
    {
        var random = new Random(seed);
        using var shade = Shapes.Oval(area.Inset(area.Width * 0.04f, area.Height * 0.14f));
        canvas.Glow(shade, ink.At(0.3f), 3);
        int count = (int)(area.Width * area.Height * 0.055f) + 30;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            float reach = MathF.Sqrt(random.NextSingle()) / 2;
            float x = area.MidX + cos * reach * area.Width, y = area.MidY + sin * reach * area.Height * (sin > 0 ? 0.55f : 1);
            float angle = -MathF.PI / 2 + (x - area.MidX) / area.Width * 2.4f + (random.NextSingle() - 0.5f) * 0.9f;
            float length = 9 + 7 * random.NextSingle();
            canvas.Line(x, y, x + MathF.Cos(angle) * length, y + MathF.Sin(angle) * length,
                ink.At(0.35f + 0.5f * random.NextSingle()), 1.7f);
        }
    }

    /// <summary>A fisherman's boat, 150 wide, with its ripples.</summary>
    public static void Boat(SKCanvas canvas, float x, float y, SKColor ink)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        foreach (string part in new[]
        {
            "M-70 0 C-40 12 40 12 78 -8 C64 14 40 20 0 20 C-36 20 -60 14 -70 0 Z", // hull
            "M-22 4 C-22 -18 26 -18 28 2 Z", // mat roof
            "M-48 4 L-52 -22 C-52 -32 -40 -32 -40 -22 L-36 4 Z", // fisherman
            "M-60 -30 L-46 -42 L-31 -30 Z", // his hat
        })
        {
            using var shape = Shapes.Svg(part);
            canvas.Fill(shape, ink.At(0.92f));
        }
        canvas.Line(-30, -46, -66, 34, ink.At(0.85f), 2);
        for (int i = 0; i < 5; i++) canvas.Line(-60 + i * 9, 27 + i * 6, 60 - i * 14, 27 + i * 6, ink.At(0.2f - 0.03f * i), 2.4f);
    }

    public static void Birds(SKCanvas canvas, float x, float y, SKColor ink)
    {
        foreach (var (right, down, size) in new[] { (0, 0, 1f), (50, -24, 0.8f), (97, 6, 0.7f), (132, -37, 0.55f), (33, 37, 0.6f) })
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(x + right, y + down);
            canvas.Scale(16 * size);
            canvas.Line("M-1 -0.35 Q-0.4 -0.45 0 0 Q0.4 -0.55 1 -0.25", ink.At(0.75f), 0.21f);
        }
    }

    static void Stroke(SKCanvas canvas, SKPoint start, float angle, float length, float bend, float thickness, SKColor ink)
    {
        const int parts = 6;
        var (sin, cos) = MathF.SinCos(angle);
        var from = start;
        for (int i = 1; i <= parts; i++)
        {
            float t = i / (float)parts, aside = bend * t * (1 - t) * 2;
            var to = new SKPoint(start.X + cos * length * t - sin * aside, start.Y + sin * length * t + cos * aside);
            canvas.Line(from.X, from.Y, to.X, to.Y, ink.At(ink.Alpha / 255f * (1 - t * 0.65f)),
                thickness * (t < 0.2f ? 0.7f : 1 - t * 0.55f));
            from = to;
        }
    }

    static SKPoint Between(SKPoint[] points, float place)
    {
        int index = Math.Min((int)place, points.Length - 2);
        float t = place - index;
        return new(float.Lerp(points[index].X, points[index + 1].X, t), float.Lerp(points[index].Y, points[index + 1].Y, t));
    }

    static SKPath Below(Crest crest, float width)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, 1080);
        for (int x = 0; x <= width; x += 2) path.LineTo(x, crest.Top(x) + 1);
        path.LineTo(width, 1080);
        path.Close();
        return path.Detach();
    }
}
