namespace Qingshi.Tables;

/// <summary>What the crafts cost and bring. The screens show beforehand what the server then does.</summary>
public static class Crafts
{
    /// <summary>The states of a refined line.</summary>
    public const int FreeLine = 1, LockedLine = 2;

    public const int Sockets = 4, GemsTogether = 3;

    const int GoldBase = 1025, GoldLocked = 1026, GoldFree = 1027, StoneBase = 2081, StoneLocked = 2082, StoneFree = 2083;
    const int FineFactor = 1039, SocketRarity = 2018, SocketUnit = 2019, TotemLevels = 2084;

    /// <summary>How far the copper strengthens a piece, and how much of it that takes.</summary>
    public static (int Level, long Price) Strengthened(JsonMgr tables, int level, int cap, long copper)
    {
        var steps = Strengthening(tables, [level], cap, copper).ToArray();
        return (level + steps.Length, steps.Sum(step => (long)step.Price));
    }

    /// <summary>The steps by which several pieces rise together, always the weakest next, as far as the copper goes.</summary>
    public static IEnumerable<(int Piece, int Price)> Strengthening(JsonMgr tables, IEnumerable<int> levels, int cap, long copper)
    {
        int[] now = [.. levels];
        while (now.Length > 0)
        {
            int weakest = Array.IndexOf(now, now.Min());
            if (now[weakest] >= cap || tables.GetStrengthenSpendByID(now[weakest]) is not { } row || row.spend > copper) yield break;
            (copper, now[weakest]) = (copper - row.spend, now[weakest] + 1);
            yield return (weakest, row.spend);
        }
    }

    /// <summary>In refining stones or in gold, for a piece whose lines have these states.</summary>
    public static long RefinePrice(JsonMgr tables, IEnumerable<int> lines, bool stones, bool fine)
    {
        var (first, locked, free) = stones ? (StoneBase, StoneLocked, StoneFree) : (GoldBase, GoldLocked, GoldFree);
        float price = tables.Number(first) + lines.Where(line => line != 0).Sum(line => tables.Number(line == LockedLine ? locked : free));
        return (long)(price * (fine ? tables.Number(FineFactor) : 1));
    }

    public static bool TakesSockets(JsonMgr tables, int itemId) => tables.GetItemConfigByID(itemId)?.rare >= tables.Number(SocketRarity);

    /// <summary>The gold for the next one.</summary>
    public static long SocketPrice(JsonMgr tables, int opened) => (long)tables.Number(SocketUnit) * (opened + 1);

    /// <summary>
    /// What one gem is made of: the highest gems first, and what is missing of them made from lower ones. Null when they don't suffice.
    /// </summary>
    public static List<(int Gem, long Count)>? GemCost(JsonMgr tables, int gem, Func<int, long> held)
    {
        List<(int, long)> cost = [];
        for (long missing = 1; missing > 0;)
        {
            if (gem == 0 || Array.Find(tables.GetDiamonds(), row => row.target == gem) is not { } lower) return null;
            long used = Math.Min(missing * GemsTogether, held(lower.ID));
            if (used > 0) cost.Add((lower.ID, used));
            (gem, missing) = (lower.ID, missing * GemsTogether - used);
        }
        return cost;
    }

    /// <summary>
    /// What is made when all gems are put together, and how many from which. Low ones come first, for what they make counts for the next.
    /// </summary>
    public static IEnumerable<(JsonData.Diamond From, long Made)> GemsComposed(JsonMgr tables, Func<int, long> held)
    {
        Dictionary<int, long> gained = [];
        foreach (var row in tables.GetDiamonds().Where(row => row.target != 0).OrderBy(row => row.ID))
        {
            long made = (held(row.ID) + gained.GetValueOrDefault(row.ID)) / GemsTogether;
            if (made == 0) continue;
            gained[row.target] = made;
            yield return (row, made);
        }
    }

    public static (int Level, int Exp) TallyGrown(JsonMgr tables, int itemId, int level, long exp, int cap) =>
        Grown(level, exp, cap, next => Gear.TallyNeed(tables, itemId, next));

    public static int TotemCap(JsonMgr tables) => (int)tables.Number(TotemLevels);

    public static (int Level, int Exp) TotemGrown(JsonMgr tables, int itemId, int level, long exp) =>
        Grown(level, exp, TotemCap(tables), next => tables.GetTotemExpById(next)?.exp[tables.GetItemConfigByID(itemId)!.rare - 1]);

    /// <summary>
    /// Rises while the experience pays for the next level; the price is null for the last one. The rest counts for the level
    /// after, even if the cap holds it back.
    /// </summary>
    public static (int Level, int Exp) Grown(int level, long exp, int cap, Func<int, int?> price)
    {
        while (level < cap && price(level) is { } needed && exp >= needed)
        {
            exp -= needed;
            level++;
        }
        return (level, (int)Math.Min(exp, int.MaxValue));
    }
}

/// <summary>How a book is read or a horse fed: once, once finely, or with all that there is of the plain kind.</summary>
public enum Portion { Plain, Fine, AllPlain }

/// <summary>What reading or feeding uses up, what a pack of the fine kind costs and holds, and what leaving a level takes.</summary>
public sealed record Nurturing(int PlainItem, int FineItem, int Price, int Pack, Func<int, int?> Need)
{
    public const int MostAtOnce = 9999;

    /// <summary>The player's level from which it is open, and what he is told before.</summary>
    public int Opens { get; private init; }
    public ErrorConst TooEarly { get; private init; }

    public static Nurturing Of(JsonMgr tables, EquipPart part)
    {
        const int ReadingItem = 2109, FineReadingItem = 2110, ReadingPrice = 2118, ReadingPack = 2119, ReadingLevel = 9716;
        const int FeedItem = 2111, FineFeedItem = 2112, FeedPrice = 2120, FeedPack = 2121, FeedingLevel = 9717;
        return part == EquipPart.Book ? Reading() : Feeding();

        Nurturing Reading() =>
            new(Number(ReadingItem), Number(FineReadingItem), Number(ReadingPrice), Number(ReadingPack), level => Row(level)?.bookexp)
            {
                Opens = Number(ReadingLevel), TooEarly = ErrorConst.六十級開啟,
            };

        Nurturing Feeding() =>
            new(Number(FeedItem), Number(FineFeedItem), Number(FeedPrice), Number(FeedPack), level => Row(level)?.horseexp)
            {
                Opens = Number(FeedingLevel), TooEarly = ErrorConst.七十級開啟,
            };

        int Number(int id) => (int)tables.Number(id);

        JsonData.StrengthenSpend? Row(int level) => tables.GetStrengthenSpendByID(level);
    }
}
