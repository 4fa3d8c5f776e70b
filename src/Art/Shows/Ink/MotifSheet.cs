using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Shows;

/// <summary>
/// All motifs on one picture, so that a whole show is one call. A pixel's opacity tells how long it withstands drying:
/// a motif doesn't pale, it breaks up into streaks like a brush that runs out of ink.
/// </summary>
static class MotifSheet
{
    const int Width = 2048, Margin = 6, DrySteps = 32, StepHeight = 2048;
    const float Thinnest = 0.45f;

    /// <summary>Triangles can tell a shader nothing but a spot on the picture: dryness moves that spot down by whole steps.</summary>
    const string Program = """
        uniform shader sheet;
        half4 main(float2 spot) {
            float steps = floor(spot.y / 2048);
            half4 paint = sheet.eval(float2(spot.x, spot.y - 2048 * steps));
            half cover = saturate(steps > 0 ? (paint.a - 0.34 - steps * 0.021) * 12 : paint.a * 2.2);
            return half4(paint.rgb / max(paint.a, 0.004), 1) * cover;
        }
        """;

    static readonly Lazy<SKPaint> s_paint = new(Make);

    /// <summary>Paints the sheet when it is first asked for; from then on the motifs know their areas.</summary>
    public static SKPaint Paint => s_paint.Value;

    /// <summary>How far down a spot on the sheet is moved for a dryness of 0 to 1.</summary>
    public static float Down(float dry) => StepHeight * MathF.Ceiling(Math.Clamp(dry, 0, 1) * DrySteps);

    static SKPaint Make()
    {
        var motifs = Motifs.All;
        using var sheet = new SKBitmap(Width, Arrange(motifs), SKColorType.Rgba8888, SKAlphaType.Premul);
        sheet.Erase(SKColors.Transparent);
        Parallel.ForEach(motifs, motif => Put(motif, sheet));
        sheet.SetImmutable();
        using var picture = SKImage.FromBitmap(sheet);
        using var effect = SKRuntimeEffect.CreateShader(Program, out string errors) ?? throw new InvalidOperationException(errors);
        using var source = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        return new() { Shader = effect.ToShader(new(effect), new(effect) { ["sheet"] = source }) };
    }

    /// <summary>Lays the motifs in rows, the tallest first, and tells the height they take.</summary>
    static int Arrange(Motif[] motifs)
    {
        int x = Margin, y = Margin, bottom = 0;
        foreach (var motif in motifs.OrderByDescending(motif => motif.Height * motif.Sharpness))
        {
            int width = (int)(motif.Width * motif.Sharpness), height = (int)(motif.Height * motif.Sharpness);
            if (x + width + Margin > Width) (x, y) = (Margin, bottom);
            motif.Area = SKRect.Create(x, y, width, height);
            (x, bottom) = (x + width + Margin, Math.Max(bottom, y + height + Margin));
        }
        return bottom <= StepHeight ? bottom : throw new InvalidOperationException("The motifs don't fit on their sheet.");
    }

    /// <summary>Paints a motif and gives it the marks of a brush: a trembling edge, streaks along its longer side, a frayed tail.</summary>
    static unsafe void Put(Motif motif, SKBitmap sheet)
    {
        var area = SKRectI.Round(motif.Area);
        using var clean = new SKBitmap(sheet.Info.WithSize(area.Width, area.Height));
        using (var canvas = new SKCanvas(clean))
        {
            canvas.Clear();
            canvas.Scale(motif.Sharpness);
            motif.Paint(canvas);
        }
        var pixels = clean.GetPixelSpan();
        bool lying = area.Width > area.Height;
        float tremble = motif.Keen ? 0 : Math.Min(3.4f, Math.Max(area.Width, area.Height) / 110f);
        for (int y = 0; y < area.Height; y++)
        {
            byte* pixel = (byte*)sheet.GetAddress(area.Left, area.Top + y);
            for (int x = 0; x < area.Width; x++, pixel += 4)
            {
                var colour = Sample(pixels, area.Size, x + tremble * (Noise.Smooth(x / 11f, y / 11f, 3) - 0.5f),
                    y + tremble * (Noise.Smooth(x / 11f, y / 11f, 4) - 0.5f));
                if (colour.W == 0) continue;
                var (along, across, fromTail) = lying ? (x, y, (float)x / area.Width) : (y, x, 1 - (float)y / area.Height);
                float broad = Noise.Smooth(along / 80f, across / 9f, 1), fine = Noise.Smooth(along / 60f, across / 3f, 2);
                if (motif.Frayed > 0) colour *= Math.Clamp(9 * (fromTail / motif.Frayed - 0.55f * broad - 0.6f * fine + 0.08f), 0, 1);
                float shade = 1 - motif.Streaked * Noise.Step(0.45f, 0.85f, 0.4f * broad + 0.6f * fine);
                colour *= new Vector4(shade, shade, shade, 1) * float.Lerp(Thinnest, 1,
                    Math.Clamp(0.62f * broad + 0.26f * fine + 0.36f * fromTail - 0.12f, 0, 1));
                for (int part = 0; part < 4; part++) pixel[part] = (byte)(colour[part] + 0.5f);
            }
        }
    }

    /// <summary>The colour between four pixels.</summary>
    static Vector4 Sample(ReadOnlySpan<byte> pixels, SKSizeI size, float x, float y)
    {
        (x, y) = (Math.Clamp(x, 0, size.Width - 1.01f), Math.Clamp(y, 0, size.Height - 1.01f));
        int at = 4 * ((int)y * size.Width + (int)x), below = at + 4 * size.Width;
        return Vector4.Lerp(Vector4.Lerp(Read(pixels[at..]), Read(pixels[(at + 4)..]), x % 1),
            Vector4.Lerp(Read(pixels[below..]), Read(pixels[(below + 4)..]), x % 1), y % 1);

        static Vector4 Read(ReadOnlySpan<byte> pixel) => new(pixel[0], pixel[1], pixel[2], pixel[3]);
    }
}
