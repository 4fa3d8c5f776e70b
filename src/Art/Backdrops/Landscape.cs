using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Backdrops;

/// <summary>
/// Ink mountains behind everything. Painting one takes seconds, so do it once for each size and keep the picture.
/// </summary>
public static class Landscape
{
    /// <summary>Bright, with a red sun, a river and an old pine: login and loading.</summary>
    public static SKImage Morning(int width, int height)
    {
        var sky = new Sky(Rgb(0xe4d6b6), Rgb(0xf3e8ce), new Sun(0.5f, 0.345f, 0.158f, Rgb(0xbd4330), 0.92f), WaterFrom: 0.76f);
        MountainRange[] ranges =
        [
            new(0.62f, 0.3f, Rgb(0x7d8a90), 11) { Strength = 0.3f, Depth = 0.12f, Relief = 0.25f, Grain = 1.6f },
            new(0.68f, 0.4f, Rgb(0x5a676b), 23,
                new(0.3f, 0.62f, 0.06f), new(0.37f, 0.34f, 0.05f), new(0.7f, 0.4f, 0.05f),
                new(0.76f, 0.74f, 0.045f), new(0.84f, 0.95f, 0.055f), new(0.93f, 0.6f, 0.05f))
                { Strength = 0.46f, Depth = 0.15f, Relief = 0.5f },
            new(0.8f, 0.64f, Rgb(0x2c3133), 37,
                new(0.045f, 0.72f, 0.05f), new(0.115f, 1, 0.05f), new(0.185f, 0.66f, 0.042f),
                new(0.245f, 0.32f, 0.045f), new(0.955f, 0.46f, 0.05f))
                { Strength = 0.86f, Depth = 0.2f, Relief = 0.9f, Grain = 1.2f },
            new(1.03f, 0.34f, Rgb(0x1d1816), 41,
                new(0, 0.72f, 0.11f, 1.8f), new(0.12f, 0.32f, 0.08f, 1.8f), new(0.93f, 0.62f, 0.07f, 1.8f), new(1, 1, 0.08f, 1.7f))
                { Strength = 1.12f, Depth = 0.42f, Relief = 0.55f, Grain = 1.5f },
        ];
        return Paint(sky, ranges, width, height, (canvas, crests, right) =>
        {
            float sunX = right / 2;
            var ink = Rgb(0x1f1a18);
            BrushWork.RockStrokes(canvas, crests[1], 1400, 3, Rgb(0x55636a), 44, 150, right, sunX);
            BrushWork.RockStrokes(canvas, crests[2], 5200, 5, Rgb(0x23282a), 54, 330, right, sunX);
            BrushWork.RockStrokes(canvas, crests[3], 3600, 7, Rgb(0x120e0c), 60, 300, right, sunX);
            BrushWork.Pines(canvas, crests[2], right * 0.03f, right * 0.27f, 70, 4, Rgb(0x23282a), 22);
            BrushWork.Pines(canvas, crests[3], 0, right * 0.2f, 40, 8, ink, 30);
            BrushWork.Birds(canvas, right * 0.62f, 190, Rgb(0x2a2624));
            BrushWork.Boat(canvas, right * 0.29f, 862, ink);
            OldPine(canvas, right, ink);
        });
    }

    /// <summary>Cool and dark, so that brown boards stand out: behind all pages.</summary>
    public static SKImage Dusk(int width, int height)
    {
        var sky = new Sky(Rgb(0x35383a), Rgb(0x8f8468), new Sun(0.41f, 0.3f, 0.125f, Rgb(0xa84a34), 0.8f), Stains: 0.6f);
        MountainRange[] ranges =
        [
            new(0.6f, 0.3f, Rgb(0x3c4648), 11) { Strength = 0.34f, Depth = 0.14f, Relief = 0.25f, Grain = 1.6f },
            new(0.72f, 0.46f, Rgb(0x2b3436), 23,
                new(0.06f, 0.6f, 0.06f), new(0.22f, 0.95f, 0.055f), new(0.29f, 0.5f, 0.05f), new(0.54f, 0.55f, 0.05f),
                new(0.6f, 0.8f, 0.045f), new(0.78f, 0.8f, 0.05f), new(0.9f, 1, 0.06f))
                { Strength = 0.6f, Depth = 0.17f, Relief = 0.5f },
            new(0.94f, 0.5f, Rgb(0x14191a), 37,
                new(0.02f, 0.8f, 0.07f), new(0.1f, 0.5f, 0.05f), new(0.24f, 0.32f, 0.05f),
                new(0.6f, 0.38f, 0.05f), new(0.66f, 0.2f, 0.05f), new(0.955f, 0.8f, 0.07f))
                { Strength = 0.95f, Depth = 0.24f, Relief = 0.8f, Grain = 1.2f },
        ];
        return Paint(sky, ranges, width, height, (canvas, crests, right) =>
        {
            float sunX = right * 0.41f;
            BrushWork.RockStrokes(canvas, crests[1], 1800, 3, Rgb(0x1c2224), 44, 200, right, sunX);
            BrushWork.RockStrokes(canvas, crests[2], 3200, 5, Rgb(0x07090a), 54, 330, right, sunX);
            BrushWork.Pines(canvas, crests[2], right * 0.2f, right * 0.33f, 26, 4, Rgb(0x0e1213), 20);
            BrushWork.Pines(canvas, crests[2], right * 0.55f, right * 0.66f, 26, 5, Rgb(0x0e1213), 20);
            var edges = Rgb(0x14100e);
            var night = Tint.Round(right * 0.47f, 560, right * 0.6f, [edges.At(0.1f), edges.At(0.28f), edges.At(0.74f)], [0, 0.45f, 1]);
            canvas.Fill(Area.At(0, 0, right, 1080), night);
        });
    }

    /// <summary>Washes first, then brush strokes in units of a picture 1080 high.</summary>
    static SKImage Paint(Sky sky, MountainRange[] ranges, int width, int height, Action<SKCanvas, Crest[], float> strokes)
    {
        float scale = height / 1080f, right = width / scale;
        using var wash = new InkWash(sky, [.. ranges.Select(range => new Crest(range, width, height))], width, height).Paint();
        return Painting.Of(width, height, canvas =>
        {
            canvas.Picture(wash, Area.At(0, 0, width, height));
            canvas.Scale(scale);
            strokes(canvas, [.. ranges.Select(range => new Crest(range, (int)right, 1080))], right);
        });
    }

    /// <summary>A pine that leans in from the right bank.</summary>
    static void OldPine(SKCanvas canvas, float right, SKColor ink)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(right - 1920, 0);
        BrushWork.Branch(canvas, ink, 3, 34, 9, new(1990, 1010), new(1905, 910), new(1842, 800), new(1800, 690),
            new(1730, 600), new(1640, 556));
        BrushWork.Branch(canvas, ink, 5, 13, 4, new(1806, 700), new(1740, 700), new(1670, 724), new(1610, 716));
        BrushWork.Branch(canvas, ink, 6, 12, 4, new(1770, 640), new(1800, 570), new(1850, 520));
        BrushWork.Branch(canvas, ink, 7, 12, 5, new(1846, 806), new(1890, 740), new(1919, 700));
        int seed = 0;
        foreach (var (x, y, width, height) in new[]
        {
            (1630, 545, 190, 62), (1725, 575, 150, 50), (1600, 706, 170, 50), (1690, 716, 120, 40),
            (1856, 506, 170, 60), (1800, 560, 120, 44), (1906, 690, 130, 56), (1560, 585, 90, 30),
        })
        {
            BrushWork.Needles(canvas, Area.Around(x, y, width, height), ++seed, Rgb(0x1d2320));
        }
    }
}
