using System.Numerics;
using Qingshi.Battle;

namespace Qingshi.Client.Battle;

/// <summary>From the places of the simulation to those that are seen.</summary>
static class Ways
{
    /// <summary>Rows stand a little apart and every second one aside, so that nobody hides the one behind him.</summary>
    const float Spread = 1.22f, Back = .6f, Stagger = .5f;

    /// <summary>The rows before the middle stand closer, which keeps the nearest clear of the portraits.</summary>
    const float NearSpread = .95f;

    /// <summary>The middle of a round, where all the swords meet, is drawn wider at the cost of its ends.</summary>
    const float Widening = 1.15f, HalfWidth = PathFinder.GRID_SIZE * PathFinder.V_GRID;

    /// <summary>The ground under a place of the strip.</summary>
    public static Vector3 Ground(Vector2 place)
    {
        Vector3 first = MapMgr.MiddleOf(1), second = MapMgr.MiddleOf(2);
        float along = MathF.IEEERemainder(place.X - first.X, second.X - first.X), across = place.Y - first.Z;
        float wider = MathF.Abs(along) < HalfWidth ? Widening * MathF.Sin(MathF.PI * along / HalfWidth) : 0;
        float depth = Back + across * (across < 0 ? NearSpread : Spread);
        return new(place.X + wider + Stagger * MathF.Cos(MathF.PI * across / PathFinder.GRID_SIZE), 0, first.Z + depth);
    }

    /// <summary>A step on the straight way, or its end.</summary>
    public static Vector3 Towards(Vector3 from, Vector3 to, float step) =>
        Vector3.Distance(from, to) <= step ? to : from + Vector3.Normalize(to - from) * step;

    public static float Towards(float from, float to, float step) => from + Math.Clamp(to - from, -step, step);
}
