using System.Numerics;

namespace Qingshi.Client.Battle;

/// <summary>The ground on which a figure stands or is about to, and how wide it looks.</summary>
readonly record struct Stand(Vector3 Place, float Width);

/// <summary>
/// Finds the spot in a cell where a figure hides its neighbours least. The viewer looks at the field from low down, so
/// that a man covers those who stand even two rows behind him.
/// </summary>
static class ElbowRoom
{
    /// <summary>The farthest that a figure stands from the middle of its cell, along the strip and across it.</summary>
    const float Along = 1, Across = .4f;
    const int Steps = 4;

    /// <summary>How far behind a figure the ground is still hidden by it.</summary>
    const float Shadow = 6;

    /// <summary>What it costs to leave the middle, against hiding a strip of somebody one unit wide.</summary>
    const float Reluctance = .12f;

    public static Vector3 Aside(Stand middle, IReadOnlyList<Stand> others)
    {
        var (best, least) = (Vector3.Zero, float.MaxValue);
        for (int along = -Steps; along <= Steps; along++)
            for (int across = -1; across <= 1; across++)
            {
                var aside = new Vector3(Along * along / Steps, 0, Across * across);
                float cost = Reluctance * aside.LengthSquared();
                foreach (var other in others) cost += Hidden(middle with { Place = middle.Place + aside }, other);
                if (cost < least) (best, least) = (aside, cost);
            }
        return best;
    }

    /// <summary>How much two figures cover of each other; 0 if both are seen whole.</summary>
    public static float Hidden(Stand one, Stand other)
    {
        var apart = Vector3.Abs(one.Place - other.Place);
        float shared = Math.Max(0, (one.Width + other.Width) / 2 - apart.X);
        return shared * shared * Math.Max(0, 1 - apart.Z / Shadow);
    }
}
