using JsonData;

namespace Qingshi.Tables;

/// <summary>The sub ids of the requests of both arenas.</summary>
public enum ArenaRequest { Open = 1, ClearCoolDown, Challenge, Report, ChangeOpponents, Records, Ranking }

public static class ArenaRules
{
    /// <summary>Global numbers.</summary>
    public const int Map = 2022, ClearingPrice = 2032, CoolDown = 2401, WinHonour = 2402, WinCopper = 2403;

    /// <summary>Parameter 1 of a report that tells of a record watched to its end, not of a fight.</summary>
    public const uint Watched = 1;

    /// <summary>In bytes; with its envelope it still fits into one request.</summary>
    public const int LongestRecord = 1_000_000;

    /// <summary>The gold that a new best rank is worth: the nearer to the top, the more.</summary>
    public static int BestRankAward(int before, int after) =>
        (int)MathF.Ceiling(18000 * (1 / MathF.Sqrt(after + 10) - 1 / MathF.Sqrt(before + 10)));
}

public static class MineRules
{
    public const int MostHeld = 5;

    const int Capacity = 2020;

    /// <summary>The most units that wait in one point.</summary>
    public static int MineCapacity(this JsonMgr tables) => (int)tables.Number(Capacity);

    /// <summary>The units that a point has yielded in so many seconds.</summary>
    public static int MineOutput(this JsonMgr tables, MineData point, long seconds) =>
        point.per <= 0 ? 0 : (int)Math.Clamp(seconds / point.per, 0, tables.MineCapacity());
}
