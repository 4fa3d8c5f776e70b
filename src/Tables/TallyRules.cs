namespace Qingshi.Tables;

/// <summary>What client and server both know about raids for the pieces of tallies: the numbers of the global numbers.</summary>
public static class TallyRules
{
    public const int VigourCost = 9122, MostAtOnce = 9127;

    public const string NothingToSwallow = "請先放入材料。";
}
