namespace Qingshi.Art.Backdrops;

/// <summary>A mountain: middle and half width as shares of the picture's width, height as a share of its range's.</summary>
readonly record struct Peak(float X, float Height, float HalfWidth, float Sharpness = 1.5f)
{
    public float At(float x) => Height * MathF.Exp(-MathF.Pow(MathF.Abs(x - X) / HalfWidth, Sharpness));
}

/// <summary>
/// One range of an ink landscape. Foot and height are shares of the picture's height. Without peaks it is a low, even chain.
/// </summary>
sealed record MountainRange(float Foot, float Height, SKColor Ink, uint Seed, params Peak[] Peaks)
{
    /// <summary>Share of ink at the crest.</summary>
    public required float Strength { get; init; }

    /// <summary>How far down the ink reaches before it melts into mist, as a share of the picture's height.</summary>
    public required float Depth { get; init; }

    /// <summary>How much rock is visible in the wash, from 0 to 1.</summary>
    public required float Relief { get; init; }

    /// <summary>How small the rocks are.</summary>
    public float Grain { get; init; } = 1.4f;
}
