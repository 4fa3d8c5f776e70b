using Qingshi.Server.Core;

namespace Qingshi.Server.Activities;

/// <summary>Activities count their days from each player's own first day.</summary>
static class Days
{
    public static DateOnly FirstDay(this Player player) => player.Part<Arrival>().Day ??= player.World.Today;

    /// <summary>0 on the first day.</summary>
    public static int DayIndex(this Player player, DateOnly day) => Math.Max(0, day.DayNumber - player.FirstDay().DayNumber);

    public static int DayIndex(this Player player) => player.DayIndex(player.World.Today);

    /// <summary>The second at which the day begins.</summary>
    public static long Midnight(this World world, DateOnly day)
    {
        var midnight = day.ToDateTime(TimeOnly.MinValue);
        return new DateTimeOffset(midnight, world.Options.Clock.LocalTimeZone.GetUtcOffset(midnight)).ToUnixTimeSeconds();
    }

    sealed class FirstDays : Feature
    {
        protected internal override Phase Phase => Phase.Role;

        /// <summary>
        /// Who came on one day only and misses his whole first week gets it now. Mostly he wasn't away: the clock was years behind when he
        /// began.
        /// </summary>
        protected internal override void NewDay(Player player, DateOnly last, DateOnly today)
        {
            if (last == player.FirstDay() && player.DayIndex(today) > FirstWeek.Length) player.Part<Arrival>().Day = today.AddDays(-1);
        }

        protected internal override void SetBack(Player player, Setback by) => player.Part<Arrival>().Day = by.Past(player.FirstDay());
    }

    [Kept("activities.arrival")]
    sealed class Arrival
    {
        public DateOnly? Day { get; set; }
    }
}
