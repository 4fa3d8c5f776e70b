namespace Qingshi.Tables;

/// <summary>What a lord can change about his picture, as the request numbers it.</summary>
public enum LookKind { Portrait = 1, Frame }

/// <summary>What client and server must hold alike about the lord himself.</summary>
public static class PlayerRules
{
    /// <summary>Seconds in which one point comes back.</summary>
    public const int PowerPeriod = 360, VigourPeriod = 600;

    /// <summary>The global numbers of what one purchase gives.</summary>
    public const int PowerPortion = 2087, VigourPortion = 2088;

    /// <summary>The global numbers of how many readings he can save up, and of the seconds in which one comes back.</summary>
    public const int MostReadings = 2107, ReadingPeriod = 2108;

    /// <summary>The frame of a portrait that everybody has.</summary>
    public const int PlainFrame = 20600;

    /// <summary>The item in the bag for which the currency of the peak arena stands.</summary>
    public const int PeakArenaTicket = 71010;

    public const string NoBlanks = "名字中間不能有空格。";

    const int GoldForName = 9061;

    public static int RenamePrice(this JsonMgr tables) => (int)tables.Number(GoldForName);

    /// <summary>The stamina that comes with all levels on the way from one to the other.</summary>
    public static int PowerForLevels(this JsonMgr tables, int from, int to) =>
        Enumerable.Range(from, Math.Max(0, to - from)).Sum(level => tables.GetExpByID(level)?.GivePower ?? 0);
}
