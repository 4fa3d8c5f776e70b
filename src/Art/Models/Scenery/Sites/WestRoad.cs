using System.Collections.Concurrent;

namespace Qingshi.Art.Models;

/// <summary>The country that a stretch of the road west leads through.</summary>
public enum Land { Valley, Gorge, Steppe, Desert, Oasis, Snow }

/// <summary>The road west where a gate bars it. It runs from the viewer over the origin to the gate.</summary>
public static class WestRoad
{
    /// <summary>Where the gate's keeper stands, above its arch.</summary>
    public static readonly Vector3 Rampart = new(0, 3.1f, -7.9f);

    /// <summary>From low down, as one who rides up to the gate sees it.</summary>
    public static readonly View View = new(new(0, 7.4f, 22), new(0, 2.45f, -1), 28, 1920, 1080, 1.55);

    static readonly ConcurrentDictionary<Land, PassingScenery> s_built = new();

    /// <summary>The same while it is in use: what has been painted for it stays with it.</summary>
    public static Scenery In(Land land) =>
        s_built.GetOrAdd(land, static land => new(() => new RoadSite(new(Detail.Scene), land).Build(Battleground.Plain))).Value;
}
