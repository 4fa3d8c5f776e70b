using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>What comes in rounds, by its id in content/tables/rounds.tsv.</summary>
public enum RoundKind { War = 1, Invasion, LegionContest }

/// <summary>
/// The round that began last. It follows from the clock alone, so a server that was off catches up in one step: a feature keeps the
/// number of the round that it settled last and compares it with <see cref="LastEnded"/>. Times are Unix seconds.
/// </summary>
public readonly record struct Round(long Number, long Begins, long Ends, long NextBegins, bool IsOpen)
{
    public long LastEnded => IsOpen ? Number - 1 : Number;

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
