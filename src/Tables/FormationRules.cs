using JsonData;

namespace Qingshi.Tables;

/// <summary>
/// The field on which line-ups stand. A place is 10 × column + row, both from 1 to 5; column 5 is the front line.
/// </summary>
public static class FormationRules
{
    public const int Side = 5, MostHeroes = 5;

    /// <summary>A global number: the range up to which a hero fights at close quarters.</summary>
    const int CloseRange = 1024;

    const int LeastForSevenStars = 2080;

    /// <summary>From the rear to the front.</summary>
    public static readonly int[] Places =
        [.. from column in Enumerable.Range(1, Side) from row in Enumerable.Range(1, Side) select column * 10 + row];

    /// <summary>Open from the beginning: a wedge.</summary>
    public static readonly int[] FirstPlaces = [53, 42, 44, 22, 24];

    /// <summary>Below it nobody is let to the seven stars.</summary>
    public static int SevenStarLevel(this JsonMgr tables) => (int)tables.Number(LeastForSevenStars);

    public static int Column(int place) => place / 10;

    public static int Row(int place) => place % 10;

    /// <summary>What a hero of a line-up counts: his own power and a tenth of that of each of his lieutenants.</summary>
    public static int Power(int hero, params ReadOnlySpan<int> lieutenants)
    {
        foreach (int power in lieutenants) hero += power / 10;
        return hero;
    }

    /// <summary>The place as the other side sees it.</summary>
    public static int Mirrored(int place) => (Side + 1 - Column(place)) * 10 + Row(place);

    public static bool FightsClose(this JsonMgr tables, Hero hero) => hero.arange <= tables.Number(CloseRange);

    /// <summary>Who fights at close quarters goes as far to the front as he can, all others to the rear; 0 without a free place.</summary>
    public static int BestPlace(IEnumerable<int> free, bool isClose) =>
        free.OrderBy(place => isClose ? -Column(place) : Column(place)).ThenBy(Row).FirstOrDefault();
}
