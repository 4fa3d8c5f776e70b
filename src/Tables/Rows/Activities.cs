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
    /// <summary>First of the hero's own pieces, then of each drop; chances in per cent.</summary>
    public int[] amounts = [], chances = [];
    /// <summary>The chance in per cent that a guest comes when it ends.</summary>
    public int guest;
    public string color = "";
    public int tips;
}

/// <summary>Shapes of the puzzle's pieces: 2 × 2, 1 × 2, 2 × 1 and 1 × 1.</summary>
public enum ChessType { Main, Row, Column, Single }

/// <summary>What a task counts, in the column tasktype of the daily and the lasting tasks.</summary>
public enum TaskKind
{
    PlayerLevel = 1, Stage = 3, EliteStage, Heroes, Stars, Strengthen, Arena, Recruiting, Gems, Meal, SignIn, WeekdayStage,
    Quiz, Divination, Journey, WholeJourney, DailyTasks, Worship, LegionBoss, DailyChest = 99, WeeklyChest = 100
}
