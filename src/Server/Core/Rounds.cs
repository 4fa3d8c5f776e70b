using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>What comes in rounds, by its id in content/tables/rounds.tsv.</summary>
public enum RoundKind { War = 1, Invasion, LegionContest }

/// <summary>The round that began last. It follows from the clock alone, also on a server that was off. Times are Unix seconds.</summary>
public readonly record struct Round(long Number, long Begins, long Ends, long NextBegins, bool IsOpen)
{
    public static Round At(RoundPlan plan, long time)
    {
        long number = (time - plan.offset) / plan.period, begins = plan.offset + number * plan.period;
        return new(number, begins, begins + plan.length, begins + plan.period, IsOpen: time < begins + plan.length);
    }
}

public static class Rounds
{
    public static Round Round(this World world, RoundKind kind) => Core.Round.At(world.Tables.GetRoundPlan((int)kind)!, world.Time);
}
