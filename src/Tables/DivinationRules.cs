namespace Qingshi.Tables;

public static class DivinationRules
{
    /// <summary>Global numbers: the luck that leads to the last tree, and the price of ten divinations for gold.</summary>
    public const int FullLuck = 1021, GoldPrice = 2096;

    /// <summary>The item that comes out when a divination fails. It can only be sold.</summary>
    public const int BrokenTile = 40043;
}
