using System.Numerics;

namespace Qingshi.Client.Battle;

/// <summary>The ground on which a figure stands or is about to, counted from the middle of the round, and how wide it looks.</summary>
readonly record struct Stand(Vector3 Place, float Width)
{
    /// <summary>How much smaller things look for each unit that they stand further back.</summary>
    const float Perspective = .034f;

    /// <summary>Where the one stands whom its weapon has to reach.</summary>
    public Vector3? Foe { get; init; }

    /// <summary>How far to the right it is seen, in units of the middle row.</summary>
    public float Seen => Place.X / (1 + Perspective * Place.Z);
}

/// <summary>
/// Finds the spot near a cell where a figure hides its neighbours least. The viewer looks at the field from low down, so
/// that a man covers those who stand even three rows behind him.
/// </summary>
static class ElbowRoom
{
    /// <summary>The farthest that a figure stands from the middle of its cell, along the strip and across it.</summary>
    const float Along = 2.4f, Across = .5f;
    const int Steps = 8;

    /// <summary>How far behind a figure the ground is still hidden by it.</summary>
    const float Shadow = 9;

    /// <summary>How far the picture reaches to each side.</summary>
    const float Edge = 11.4f;

    /// <summary>What it costs to leave the middle, against hiding a strip of somebody one unit wide.</summary>
    const float Reluctance = .02f;

    /// <summary>How far a blow carries, and what it costs to stand further from the foe.</summary>
    const float Reach = 3.2f, Eagerness = .05f;

    /// <summary>What a figure that stands must gain before it gives way, and how far it does so at once.</summary>
    const float Worthwhile = .04f, Hop = 2.2f;

    /// <summary>The best spot for one who is on his way to a cell, counted from its middle.</summary>
    public static Vector3 Aside(Stand middle, ReadOnlySpan<Stand> others) => Best(middle, default, float.MaxValue, float.MaxValue, others);

    /// <summary>Where one who stands aside already would rather stand; mostly where he is.</summary>
    public static Vector3 GiveWay(Stand middle, Vector3 aside, ReadOnlySpan<Stand> others) =>
        Best(middle, aside, Hop, Cost(middle, aside, others) - Worthwhile, others);

    static Vector3 Best(Stand middle, Vector3 from, float reach, float toBeat, ReadOnlySpan<Stand> others)
    {
        var best = from;
        for (int along = -Steps; along <= Steps && toBeat > 0; along++)
            for (int across = -1; across <= 1; across++)
            {
                var aside = new Vector3(Along * along / Steps, 0, Across * across);
                if (Vector3.Distance(from, aside) <= reach && Cost(middle, aside, others) is var cost && cost < toBeat)
                    (best, toBeat) = (aside, cost);
            }
        return best;
    }

    static float Cost(Stand middle, Vector3 aside, ReadOnlySpan<Stand> others)
    {
        var stand = middle with { Place = middle.Place + aside };
        float outside = Math.Max(0, Math.Abs(stand.Seen) + stand.Width / 2 - Edge);
        float cost = Reluctance * aside.LengthSquared() + outside * outside;
        if (stand.Foe is { } foe && Vector3.Distance(foe, stand.Place) - Reach is > 0 and var tooFar) cost += Eagerness * tooFar * tooFar;
        foreach (var other in others) cost += Hidden(stand, other);
        return cost;
    }

    /// <summary>How much two figures cover of each other; 0 if both are seen whole.</summary>
    public static float Hidden(Stand one, Stand other)
    {
        float shared = Math.Max(0, (one.Width + other.Width) / 2 - Math.Abs(one.Seen - other.Seen));
        return shared * shared * Math.Max(0, 1 - Math.Abs(one.Place.Z - other.Place.Z) / Shadow);
    }
}
