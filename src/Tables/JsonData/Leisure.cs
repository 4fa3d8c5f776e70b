using Qingshi.Tables;

namespace JsonData;

/// <summary>A consort with the two attributes that her favour raises.</summary>
public sealed class CopperPeacockData
{
    public int beauty;
    public string name = "";
    public int title, head, show, show2, condition, condition_value;
    public string condition_desc = "";
    public Pro[] initial_value = [];
    public int times, attribute1, value1, attribute2, value2;
    /// <summary>What one cultivation brings, in per cent of an even step.</summary>
    public int least, most;
    public string desc = "";
    /// <summary>What she says when the player comes, to a result, and when he accepts it.</summary>
    public string[] lines = [];
}

/// <summary>Heroes who stand on the puzzle's pieces of one <see cref="ChessType"/> and kingdom.</summary>
public sealed class Klotski
{
    public int id, type;
    public int[] heroid = [];
    public int disablehero, camp;
    public int[] res = [];
}

/// <summary>
/// A fixed board. A cell is row × 10 + column; the shape of obstacle n is the type field that follows it, 1 lying.
/// </summary>
public sealed class KlotskiSort
{
    public int id, difficulty, principal,
        type1, obstacle1, type2, obstacle2, type3, obstacle3, type4, obstacle4, type5, obstacle5, type6,
        soldier1, type7, soldier2, type8, soldier3, type9, soldier4, type10;
}

/// <summary>Rewards and prices of a difficulty.</summary>
public sealed class KlotskiAeward
{
    public int id, clear, reset;
    public AwardData[] reward = [];
}
