using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>
/// Where a fight takes place. The last map is that of the last wave, the others are drawn for the waves before it. The fog is
/// red, green and blue up to 255, and a density. Without music of its own the fight gets the common battle tune.
/// </summary>
public sealed record Battlefield(int[] Maps, float[] Fog, int Music = 0)
{
    const int Altar = 10106;
    const int DuelMap = 2022, JourneyMap = 2027, HardJourneyMap = 2034, DuelMusic = 2051, JourneyMusic = 2052;

    /// <summary>Of the arenas, robbing and sparring.</summary>
    public static Battlefield Duel => FromGlobals(DuelMap, DuelMusic);

    public static Battlefield SevenStar => new([Altar], [255, 188, 121, .015f]);

    public static Battlefield Journey(bool isNormal) => FromGlobals(isNormal ? JourneyMap : HardJourneyMap, JourneyMusic);

    /// <summary>The player is looking at a fight: the maps on which it may begin are made meanwhile.</summary>
    public void Prepare()
    {
        foreach (int map in Maps.Length > 1 ? Maps[..^1] : Maps) Templates.PrepareMap(map);
    }

    /// <summary>The four numbers of the fog follow that of the map.</summary>
    static Battlefield FromGlobals(int map, int music)
    {
        var tables = JsonMgr.GetSingleton();
        return new([(int)tables.Number(map)], [.. Enumerable.Range(map + 1, 4).Select(tables.Number)], (int)tables.Number(music));
    }
}
