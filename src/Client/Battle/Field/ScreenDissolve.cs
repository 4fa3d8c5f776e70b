using Qingshi.Art.Backdrops;
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Client.Battle;

/// <summary>Eats the camera's picture away in blots: behind a border of ink lies the tent in which the dreamer wakes.</summary>
public sealed class ScreenDissolve : Component
{
    const int NoiseSize = 256;

    /// <summary>Pixels of the noise for one unit of the picture, and for one blot.</summary>
    const float NoiseScale = 9, BlotSize = 36;

    const string Program = """
        uniform shader sourceMap, noiseMap;
        uniform half4 colour;
        uniform float border, dissolve;
        half4 main(float2 spot) {
            float eaten = dissolve * (1 + border) - noiseMap.eval(spot).r;
            return mix(colour, sourceMap.eval(spot), saturate((eaten - border) * 150 + 1)) * saturate(eaten * 150);
        }
        """;

    readonly SKPaint _paint = new();
    SKRuntimeShaderBuilder? _material;

    /// <summary>What is left where the picture has gone.</summary>
    public SKShader SourceTexture { get; init; } = Tent();

    /// <summary>The picture goes first where this is darkest.</summary>
    public SKShader NoiseMap { get; init; } = Blots();

    public SKColor DissolveColor { get; init; } = SKColors.Black;

    public float DissolveBorder { get; init; } = .1f;

    /// <summary>0 shows the whole picture, 1 nothing of it.</summary>
    public float Dissolve { get; set; }

    protected override void Created()
    {
        InitMat();
        Node.Add(new EffectModel { Show = new(1, (brush, _) => Paint(brush.Canvas)) { Loops = true, Covers = true } });
    }

    /// <summary>Where the program can't be compiled, the picture stays as it is.</summary>
    void InitMat()
    {
        if (SKRuntimeEffect.CreateShader(Program, out _) is not { } effect) return;
        _material = new(effect);
        _material.Children["sourceMap"] = SourceTexture;
        _material.Children["noiseMap"] = NoiseMap;
        _material.Uniforms["colour"] = (SKColorF)DissolveColor;
        _material.Uniforms["border"] = DissolveBorder;
    }

    internal void Paint(SKCanvas canvas)
    {
        if (_material == null) return;
        _material.Uniforms["dissolve"] = Dissolve;
        using var eating = Dissolve < 1 ? _material.Build() : null;
        _paint.Shader = eating ?? SourceTexture;
        canvas.DrawPaint(_paint);
    }

    static SKShader Tent()
    {
        using var packed = Landscapes.Source("tent");
        if (packed == null) return SKShader.CreateColor(Palette.PaperShade);
        float scale = Show.PictureHeight / packed.Height;
        var centred = SKMatrix.CreateScaleTranslation(scale, scale, -scale * packed.Width / 2, -Show.PictureHeight / 2);
        using var picture = packed.ToRasterImage(true);
        return picture.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, new SKSamplingOptions(SKFilterMode.Linear), centred);
    }

    static SKShader Blots()
    {
        byte[] greys = new byte[NoiseSize * NoiseSize];
        for (int i = 0; i < greys.Length; i++)
            greys[i] = (byte)(255 * Noise.Step(.1f, .9f, Noise.Cloudy(i % NoiseSize / BlotSize, i / NoiseSize / BlotSize, 4, 1)));
        using var noise = SKImage.FromPixelCopy(new(NoiseSize, NoiseSize, SKColorType.Gray8), greys);
        return noise.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScale(1 / NoiseScale, 1 / NoiseScale).PreConcat(SKMatrix.CreateTranslation(-NoiseSize / 2, -NoiseSize / 2)));
    }

    protected override void Destroyed()
    {
        _material?.Dispose();
        SourceTexture.Dispose();
        _paint.Dispose();
    }
}
