namespace Qingshi.Art.Shows;

/// <summary>A small painting that shows stamp, stretch and bend: a flame, a wave, a stroke of the brush.</summary>
/// <param name="Width">Of the box it is drawn in; likewise the height.</param>
/// <param name="Sharpness">Pixels on the sheet for one step of that box.</param>
sealed record Motif(float Width, float Height, float Sharpness, Action<SKCanvas> Paint)
{
    /// <summary>The point that it is placed by and turns round, in parts of its box.</summary>
    public Vector2 Root { get; init; } = new(0.5f);

    /// <summary>Over this part of its length, from the tail or the foot, the paper shows between the bristles.</summary>
    public float Frayed { get; init; }

    /// <summary>How much the streaks of the brush darken its colours.</summary>
    public float Streaked { get; init; } = 0.16f;

    /// <summary>Its edge doesn't tremble: steel, ice.</summary>
    public bool Keen { get; init; }

    /// <summary>Where it lies on the <see cref="MotifSheet"/>.</summary>
    public SKRect Area { get; set; }
}
