namespace Qingshi.Engine.Drawing;

/// <summary>Two seamless tiles of 512 pixels, laid over fills. They darken and lighten, so they suit any colour.</summary>
public sealed class Textures
{
    const int Side = 512;

    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    readonly SKImage _tile;
    volatile Sized? _last;

    Textures(Func<float, float, Vector4> colourAt) => _tile = Weave(colourAt);

    /// <summary>Wood grain: streaks thirty times as long as high.</summary>
    public static readonly Textures Grain = new((x, y) =>
    {
        float streaks = Noise.Cloudy(x * 3, y * 90, 3, 5, 3, 90) - 0.5f;
        float bands = Noise.Cloudy(x * 6, y * 24, 4, 9, 6, 24) - 0.5f;
        float grain = streaks * 0.9f + bands * 0.8f;
        return grain > 0 ? new Vector4(1, 0.8f, 0.62f, grain * 0.16f) : new Vector4(0, 0, 0, -grain * 0.42f);
    });

    /// <summary>Paper and cloth: crossed threads over faint stains.</summary>
    public static readonly Textures Fibre = new((x, y) =>
    {
        float stains = Noise.Cloudy(x * 4, y * 4, 5, 15, 4, 4) - 0.5f;
        float weft = Noise.Cloudy(x * 10, y * 120, 2, 19, 10, 120) - 0.5f;
        float warp = Noise.Cloudy(x * 120, y * 10, 2, 23, 120, 10) - 0.5f;
        float dust = Noise.Speck((int)(x * Side), (int)(y * Side), 3) - 0.5f;
        float fibre = stains * 0.55f + (weft + warp) * 0.32f + dust * 0.16f;
        return fibre < 0 ? new Vector4(0.42f, 0.28f, 0.12f, -fibre * 0.34f) : new Vector4(1, 1, 0.96f, fibre * 0.34f);
    });

    sealed record Sized(float Scale, SKImage Tile);

    /// <summary>
    /// The tile for a canvas of this scale. It is brought to size once, so that every paint only copies pixels: filtering
    /// them anew made great surfaces thirty times as slow.
    /// </summary>
    internal SKImage Tile(float scale)
    {
        scale = Math.Clamp(scale, 0.1f, 4);
        var sized = _last;
        if (sized?.Scale != scale) _last = sized = new(scale, scale == 1 ? _tile : Resized((int)MathF.Round(Side * scale)));
        return sized.Tile;
    }

    internal SKShader Shader(float scale) =>
        Tile(scale).ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, Exact, SKMatrix.CreateScale(1 / scale, 1 / scale));

    SKImage Resized(int side) => Painting.Of(side, side, canvas => canvas.Picture(_tile, Area.At(0, 0, side, side)));

    /// <summary>Asks for red, green, blue and opacity at every place from 0 to 1.</summary>
    static SKImage Weave(Func<float, float, Vector4> colourAt)
    {
        var pixels = new uint[Side * Side];
        Parallel.For(0, Side, y =>
        {
            for (int x = 0; x < Side; x++) pixels[y * Side + x] = Pixels.Pack(colourAt(x / (float)Side, y / (float)Side));
        });
        return Pixels.ToImage(pixels, Side, Side);
    }
}
