using JsonData;

namespace Qingshi.Tables;

/// <summary>What opens with the player's level, by its id in content/tables/functions.tsv.</summary>
public enum GameFunction
{
    SignIn = 1, FirstWeek, Recruiting, Campaign, Heroes, Formation, Bag, Meals, Forge, Shops,
    Arena, WeekdayStages, Divination, Journey, Quiz, Legion, SevenStar, Banquet, Tasks, Consorts,
    Puzzle, Tallies, Tower, War, Lieutenants, SecondLieutenant, Mines, CrossArena, Chat, Rankings,
    BooksAndHorses, Activities, Sweeps = 34, EliteStages,
}

public static class GameFunctions
{
    const int OpensAtLevel = 2043;

    /// <summary>Whether it is open to a player of this level, or for lieutenants to a hero. One without a row is open to nobody.</summary>
    public static bool HasOpen(this JsonMgr tables, GameFunction function, int level) =>
        tables.GetOpenFunc((int)function).IsOpenAt(level);

    /// <summary>Why something can't be used yet.</summary>
    public static string OpensAt(this JsonMgr tables, float level, string name) => tables.Text(OpensAtLevel, level, name);

    public static bool IsOpenAt(this OpenFunc? row, int level) => level >= row?.openlevel;
}
