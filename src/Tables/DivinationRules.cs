namespace Qingshi.Tables;

public static class DivinationRules
{
    /// <summary>Global numbers: the luck that leads to the last tree, and the price of ten divinations for gold.</summary>
    public const int FullLuck = 1021, GoldPrice = 2096;

    /// <summary>The item that comes out when a divination fails. It can only be sold.</summary>
    public const int BrokenTile = 40043;

    const int BestTree = 5;

    /// <summary>
    /// The tree to which a divination leads, and the luck that it leaves: on to the next one or back to the first, but with full luck to
    /// the best, which uses it up.
    /// </summary>
    public static (int Tree, int Luck) AfterTree(this JsonMgr tables, JsonData.TotemTree tree, int luck, bool onward)
    {
        int full = (int)tables.Number(FullLuck);
        luck = Math.Min(full, (tree.ID == BestTree ? 0 : luck) + (int)tree.rate);
        return (luck == full ? BestTree : onward ? tree.ID + 1 : 1, luck);
    }

    /// <summary>The most copper that so many divinations can take.</summary>
    public static long DearestDivinations(this JsonMgr tables, int tree, int luck, int times)
    {
        long copper = 0;
        for (int i = 0; i < times; i++)
        {
            var row = tables.GetTotemTreeByID(tree)!;
            copper += row.spend;
            (tree, luck) = tables.AfterTree(row, luck, onward: row.onward > 0);
        }
        return copper;
    }
}
