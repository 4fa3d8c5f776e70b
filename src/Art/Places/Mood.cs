namespace Qingshi.Art.Places;

/// <summary>The hour and the weather of a place. Colours of light multiply those of things.</summary>
sealed record Mood
{
    /// <summary>Towards the sun or the moon.</summary>
    public required Vector3 ToSun { get; init => field = Vector3.Normalize(value); }

    public required SKColor Sun { get; init; }

    /// <summary>The light in the shade: on what faces up, and on what faces down.</summary>
    public required (SKColor Above, SKColor Below) Shade { get; init; }

    /// <summary>It begins and is densest at these z.</summary>
    public required (SKColor Colour, double From, double To, double Most) Haze { get; init; }

    /// <summary>The colour that the edges of the picture sink into.</summary>
    public required SKColor Vignette { get; init; }

    /// <summary>Between these heights things melt into the painted sky: a sea of clouds.</summary>
    public (double Top, double Foot)? Sinks { get; init; }

    /// <summary>The sun throws shadows so far round the middle of the set.</summary>
    public double Shadows { get; init; } = 20;

    /// <summary>How brightly sunbeams stand in the air, per unit of their depth.</summary>
    public double Beams { get; init; }

    /// <summary>How brightly the paper windows of halls shine.</summary>
    public double Windows { get; init; }

    /// <summary>Height of the polished floor or the water.</summary>
    public double MirrorLevel { get; init; }
}
