using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Backdrops;

/// <summary>Great characters written with a brush, and the red seals beside them.</summary>
public static class Calligraphy
{
    /// <summary>The picture is a little larger than the letters, which stand in its middle. Make it once and keep it.</summary>
    public static SKImage Write(string text, float size, SKColor ink, float tracking = 0, uint seed = 15)
    {
        var style = new TextStyle(Face.Strong, size, SKColors.White) { Tracking = tracking, Outline = size * 0.006f,
            OutlineColour = SKColors.White };
        int width = (int)(Lettering.Width(text, style) + 80), height = (int)(size * 1.35f);
        using var printed = new SKBitmap(width, height);
        using (var canvas = new SKCanvas(printed))
        {
            canvas.Clear();
            canvas.WriteCentred(text, width / 2f, height / 2f, style);
        }

        var print = printed.Pixels;
        var pixels = new uint[width * height];
        var colour = new Vector4(ink.Red, ink.Green, ink.Blue, 255) / 255;
        float unit = 200 / size; // patterns grow with the letters
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                float u = x * unit, v = y * unit;
                float covered = Sample(print, width, height, x + Tremble(u, v, seed) / unit, y + Tremble(u + 2500, v, seed + 5) / unit);
                if (covered > 0) pixels[y * width + x] = Pixels.Pack(colour with { W = covered * Wetness(u, v, seed) });
            }
        });
        return Pixels.ToImage(pixels, width, height);
    }

    /// <summary>A square seal with one, two or four characters, read from the upper right. Its edges are worn.</summary>
    public static void Seal(SKCanvas canvas, float x, float y, float size, string text)
    {
        var area = Area.Around(x, y, size, size);
        SKColor paste = Palette.Vermilion, paper = Rgb(0xf8ead0);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.SaveLayer();
        canvas.Fill(area, paste, size * 0.09f);
        canvas.Frame(area.Inset(size * 0.07f), paper, size * 0.03f, size * 0.05f);

        int columns = text.Length > 2 ? 2 : 1, rows = text.Length > 1 ? 2 : 1;
        var letters = new TextStyle(Face.Title, size * (rows > 1 ? 0.38f : 0.72f), paper);
        for (int i = 0; i < text.Length; i++)
        {
            float column = (columns - 1) / 2f - i / rows, row = i % rows - (rows - 1) / 2f;
            canvas.WriteCentred(text[i].ToString(), x + column * size * 0.4f, y + row * size * 0.4f, letters);
        }

        var random = new Random(3);
        using var wear = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut };
        for (int i = 0; i < 60; i++)
        {
            wear.Color = SKColors.Black.At(0.3f + 0.6f * random.NextSingle());
            float right = random.NextSingle() * size, down = random.NextSingle() * size,
                hole = (0.004f + 0.012f * random.NextSingle()) * size;
            canvas.DrawCircle(area.Left + right, area.Top + down, hole, wear);
        }
    }

    /// <summary>How far the brush strays from the printed letter.</summary>
    static float Tremble(float x, float y, uint seed) =>
        (Noise.Cloudy(x * 0.02f, y * 0.02f, 2, seed) - 0.5f) * 9 + (Noise.Cloudy(x * 0.09f, y * 0.09f, 2, seed + 3) - 0.5f) * 2.6f;

    /// <summary>In some places the hairs of the brush run dry and leave streaks.</summary>
    static float Wetness(float x, float y, uint seed)
    {
        float streaks = Noise.Cloudy((x * 0.9f + y * 0.25f) * 0.012f, (y * 0.9f - x * 0.25f) * 0.16f, 3, seed + 20);
        float places = Noise.Step(0.5f, 0.72f, Noise.Cloudy(x * 0.008f, y * 0.008f, 2, seed + 30));
        return 1 - Noise.Step(0.44f, 0.62f, streaks) * places * 0.85f;
    }

    static float Sample(SKColor[] print, int width, int height, float x, float y)
    {
        int left = Math.Clamp((int)x, 0, width - 2), top = Math.Clamp((int)y, 0, height - 2), at = top * width + left;
        float upper = float.Lerp(print[at].Alpha, print[at + 1].Alpha, x - left);
        float lower = float.Lerp(print[at + width].Alpha, print[at + width + 1].Alpha, x - left);
        return float.Lerp(upper, lower, y - top) / 255;
    }
}
