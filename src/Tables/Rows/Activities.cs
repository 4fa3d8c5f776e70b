namespace Qingshi.Tables;

/// <summary>The gift of a day of the first week.</summary>
public sealed class Awardinit
{
    public int id;
    public AwardData[] award = [];
}

/// <summary>A kind of banquet. <see cref="payfor"/> is the currency's sprite and the price, or the price alone.</summary>
public sealed class DinnerConfiginit
{
    public int ID, time;
    public int[] payfor = [], drop = [];
    public string color = "";
    public int tips;
}

/// <summary>Shapes of the puzzle's pieces: 1 × 2, 2 × 1 and 1 × 1.</summary>
public enum ChessType { Row = 1, Column, Single }
