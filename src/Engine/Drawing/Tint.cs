namespace Qingshi.Engine.Drawing;

/// <summary>What a shape is painted with: one colour, or a gradient that is used once and then freed.</summary>
public readonly struct Tint
{
    readonly SKColor _colour;
    readonly SKShader? _gradient;

    Tint(SKColor colour, SKShader? gradient) => (_colour, _gradient) = (colour, gradient);

    public static implicit operator Tint(SKColor colour) => new(colour, null);

    public static implicit operator Tint(SKShader gradient) => new(SKColors.White, gradient);

    /// <summary>From the upper to the lower edge, colours evenly spaced.</summary>
    public static Tint Down(SKRect area, params SKColor[] colours) => Down(area, colours, null);

    public static Tint Down(SKRect area, SKColor[] colours, float[]? stops) =>
        SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom), colours, stops, SKShaderTileMode.Clamp);

    /// <summary>From the left to the right edge, colours evenly spaced.</summary>
    public static Tint Across(SKRect area, params SKColor[] colours) => Across(area, colours, null);

    public static Tint Across(SKRect area, SKColor[] colours, float[]? stops) =>
        SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0), colours, stops, SKShaderTileMode.Clamp);

    /// <summary>From the upper left to the lower right corner.</summary>
    public static Tint Slanting(SKRect area, params SKColor[] colours) =>
        SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Right, area.Bottom), colours, SKShaderTileMode.Clamp);

    public static Tint Round(float x, float y, float radius, params SKColor[] colours) => Round(x, y, radius, colours, null);

    public static Tint Round(float x, float y, float radius, SKColor[] colours, float[]? stops) =>
        SKShader.CreateRadialGradient(new(x, y), radius, colours, stops, SKShaderTileMode.Clamp);

    /// <summary>The caller disposes the paint; the gradient goes with it.</summary>
    public SKPaint Paint()
    {
        var paint = new SKPaint { IsAntialias = true, IsDither = _gradient != null, Color = _colour, Shader = _gradient };
        _gradient?.Dispose(); // the paint keeps its own reference
        return paint;
    }
}
