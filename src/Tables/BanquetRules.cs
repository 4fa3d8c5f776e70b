namespace Qingshi.Tables;

public static class BanquetRules
{
    /// <summary>The seats before it are the player's.</summary>
    public const int GuestSeat = 6;

    const int FirstLevel = 2095, LevelsApart = 10;

    public static int OpenLevel(JsonMgr tables, int seat) => (int)tables.Number(FirstLevel) + seat * LevelsApart;
}
