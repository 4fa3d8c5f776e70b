namespace Qingshi.Client.Login;

/// <summary>One cut-scene of a list.</summary>
public sealed class MovieParam
{
    /// <summary>The film's resource.</summary>
    public int MovieId { get; init; }

    public bool ShowClose { get; init; } = true;

    /// <summary>Goes on through the following cut-scenes until one has none.</summary>
    public int MusicId { get; init; }

    /// <summary>Which row of pictures is shown when it isn't a film.</summary>
    public int BackGroundId { get; init; } = -1;

    public bool UseMovieOrTexture { get; init; } = true;

    /// <summary>
    /// Seconds at which the cut-scene waits for the dialogue at the same place of the other list. One that was used is 0.
    /// </summary>
    public List<float> PausePos { get; init; } = [];
    public List<int> DialogId { get; init; } = [];
}

/// <summary>A still picture, and the second at which it gives way to the next.</summary>
public sealed record MovieTexturePair(Sprite Texture, float Time);

public sealed record MovieTextureList(List<MovieTexturePair> Frames);
