using Qingshi.Server.Core;

namespace Qingshi.Server.Activities;

/// <summary>Activities count their days from each player's own first day.</summary>
static class Days
{
    public static DateOnly FirstDay(this Player player) => player.Part<Arrival>().Day ??= player.World.Day;

    /// <summary>0 on the first day.</summary>
    public static int DayIndex(this Player player, DateOnly day) => Math.Max(0, day.DayNumber - player.FirstDay().DayNumber);

    public static int DayIndex(this Player player) => player.DayIndex(player.World.Day);

    [Kept("activities.arrival")]
    sealed class Arrival
    {
        public DateOnly? Day { get; set; }
    }
}
