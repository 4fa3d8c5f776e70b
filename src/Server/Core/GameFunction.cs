namespace Qingshi.Server.Core;

/// <summary>What opens with the player's level, by its id in content/tables/functions.tsv.</summary>
public enum GameFunction
{
    SignIn = 1, FirstWeek, Recruiting, Campaign, Heroes, Formation, Bag, Meals, Forge, Shops,
    Arena, WeekdayStages, Divination, Journey, Quiz, Legion, SevenStar, Banquet, Tasks, Consorts,
    Puzzle, Tallies, Tower, War, Lieutenants, SecondLieutenant, Mines, CrossArena, Chat, Rankings,
    BooksAndHorses, Activities, Sweeps = 34,
}

public static class GameFunctions
{
    public static bool HasOpen(this Player player, GameFunction function) =>
        player.Level >= (player.World.Tables.GetOpenFunc((int)function)?.openlevel ?? 0);

    /// <summary>Refuses the request of a player below the function's level.</summary>
    public static void Require(this Player player, GameFunction function)
    {
        if (player.HasOpen(function)) return;
        var row = player.World.Tables.GetOpenFunc((int)function)!;
        throw new Refusal($"主公 {row.openlevel} 級才能開啟{row.name}。");
    }
}
