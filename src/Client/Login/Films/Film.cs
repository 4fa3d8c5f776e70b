using System.Numerics;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Login;

/// <summary>A moving picture: figures act in one place while the camera travels and a few words say what happens.</summary>
public sealed record Film(Func<Scenery> Place, params Shot[] Shots)
{
    public double Length => Shots.Sum(shot => shot.Seconds);
}

/// <summary>One travel of the camera. All places count from the middle of the scenery; z leads away from the viewer.</summary>
/// <param name="Words">Stand below the picture, line by line, each for an equal share of the shot.</param>
public sealed record Shot(double Seconds, Look From, Look To, Extra[] Cast, params string[] Words)
{
    /// <summary>Sparks drift through the picture.</summary>
    public bool Burns { get; init; }
}

/// <summary>Where the camera stands and what it looks at.</summary>
public readonly record struct Look(Vector3 Eye, Vector3 Target)
{
    public static Look Between(Look from, Look to, float share) =>
        new(Vector3.Lerp(from.Eye, to.Eye, share), Vector3.Lerp(from.Target, to.Target, share));
}

/// <summary>Somebody in a shot.</summary>
/// <param name="Figure">His id; 0 is the player, as far as he has chosen his look.</param>
/// <param name="Turn">In degrees: 180 faces the viewer, 90 the right.</param>
/// <param name="Acts">The movement he begins with.</param>
/// <param name="Pace">Units that he walks ahead in a second.</param>
public readonly record struct Extra(int Figure, float X, float Z, float Turn, string Acts = "Idle", float Pace = 0);
