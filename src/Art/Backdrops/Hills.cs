using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Backdrops;

/// <summary>A few ink hills on nothing, highest at the right. They are painted once and laid on paper at any size.</summary>
static class Hills
{
    /// <summary>Their width for each unit of height.</summary>
    public const float Breadth = Width / (float)Height;

    const int Width = 1080, Height = 300, Step = 3;

    // Crests are measured in a picture of the usual height, of which the hills take the foot.
    const int Whole = 1080;

    static readonly MountainRange[] s_ranges =
    [
        new(0.97f, 0.23f, Rgb(0x6d7a7c), 23,
            new(0.3f, 0.34f, 0.1f), new(0.5f, 0.6f, 0.08f), new(0.7f, 0.9f, 0.07f), new(0.95f, 0.7f, 0.08f))
            { Strength = 0.5f, Depth = 0.2f, Relief = 0 },
        new(1.01f, 0.21f, Rgb(0x3a3c38), 37,
            new(0.14f, 0.22f, 0.08f), new(0.6f, 0.4f, 0.07f), new(0.83f, 0.95f, 0.07f), new(1, 0.5f, 0.06f))
            { Strength = 0.9f, Depth = 0.2f, Relief = 0 },
    ];

    static readonly Lazy<SKImage> s_picture = new(() => Painting.Of(Width, Height, Paint));

    /// <summary>They stand on the lower right corner of the area and are cut at its left edge.</summary>
    public static void Draw(SKCanvas canvas, SKRect area, float opacity)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        using var ink = new SKPaint { Color = SKColors.White.At(opacity) };
        canvas.ClipRect(area);
        var place = area with { Left = area.Right - area.Height * Breadth };
        canvas.DrawImage(s_picture.Value, place, new SKSamplingOptions(SKFilterMode.Linear), ink);
    }

    static void Paint(SKCanvas canvas)
    {
        canvas.Translate(0, Height - Whole);
        foreach (var range in s_ranges)
        {
            var crest = new Crest(range, Width, Whole);
            Wash(canvas, crest);
            BrushWork.RockStrokes(canvas, crest, 900, (int)range.Seed, range.Ink, 36, 110, Width, sunX: 0);
            BrushWork.Pines(canvas, crest, Width * 0.5f, Width, 22, (int)range.Seed, range.Ink, 18);
        }
    }

    /// <summary>Darkest at the crest and melting into mist below it, strip by strip.</summary>
    static void Wash(SKCanvas canvas, Crest crest)
    {
        var range = crest.Range;
        using var shape = Shapes.Polygon([
            .. Enumerable.Range(0, Width / Step + 1).Select(i => new SKPoint(i * Step, crest.Top(i * Step))),
            new(Width, Whole), new(0, Whole)]);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(shape, antialias: true);
        for (int x = 0; x < Width; x += Step)
        {
            var strip = new SKRect(x, crest.Top(x) - 2 * Step, x + Step, range.Foot * Whole);
            canvas.Fill(strip, Tint.Down(strip, range.Ink.At(range.Strength * crest.Rise(x)), range.Ink.At(0)));
        }
    }
}
