using System.Numerics;
using Qingshi.Battle;

namespace Qingshi.Client.Battle;

/// <summary>From the places of the simulation to those that are seen.</summary>
static class Ways
{
    /// <summary>Rows stand a little apart and every second one aside, so that nobody hides the one behind him.</summary>
    const float Spread = 1.1f, Stagger = .42f;

    /// <summary>The ground under a place of the strip.</summary>
    public static Vector3 Ground(Vector2 place)
    {
        float middle = MapMgr.MiddleOf(1).Z, across = place.Y - middle;
        return new(place.X + Stagger * MathF.Cos(MathF.PI * across / PathFinder.GRID_SIZE), 0, middle + Spread * across);
    }

    /// <summary>A step on the straight way, or its end.</summary>
    public static Vector3 Towards(Vector3 from, Vector3 to, float step) =>
        Vector3.Distance(from, to) <= step ? to : from + Vector3.Normalize(to - from) * step;

    public static float Towards(float from, float to, float step) => from + Math.Clamp(to - from, -step, step);
}
