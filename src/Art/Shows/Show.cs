namespace Qingshi.Art.Shows;

/// <summary>
/// A painted effect in motion: fire that breaks out, dust, a glow. It is drawn round the origin in units of the 3D world,
/// y downwards; <see cref="Paint"/> gets the part of its time that has passed, 0 to 1.
/// </summary>
public sealed record Show(double Seconds, Action<ShowBrush, float> Paint)
{
    /// <summary>Goes on until somebody ends it.</summary>
    public bool Loops { get; init; }

    /// <summary>Made for flat screens: it fills a rectangle.</summary>
    public bool Flat { get; init; }

    /// <summary>Made to fly to the right; it turns to where it really goes.</summary>
    public bool Flies { get; init; }

    /// <summary>
    /// Lies in the middle of its camera's picture, wherever its node is. The picture is <see cref="PictureHeight"/> units high.
    /// </summary>
    public bool Covers { get; init; }

    /// <summary>The parts by which it is recognised, which no text should cover.</summary>
    public SKRect[] Telling { get; init; } = [];

    /// <summary>A telling part that the picture's edge would cut behind the caster goes before him.</summary>
    internal static SKRect Fitted(SKRect part, float roomBehind) =>
        part.MidX < 0 && part.Left < -roomBehind ? new(-part.Right, part.Top, -part.Left, part.Bottom) : part;

    public const float PictureHeight = 14;

    /// <summary>The show of a resource name such as "fire_hit" or "dust"; a plain flash if there is none.</summary>
    public static Show Find(string name) => SceneShows.All.GetValueOrDefault(name) ?? EmblemShows.Find(name) ?? SceneShows.Flash;

    public static bool Knows(string name) => SceneShows.All.ContainsKey(name) || EmblemShows.Find(name) != null;

    public static IEnumerable<string> Names => [.. SceneShows.All.Keys, .. EmblemShows.Names];
}
