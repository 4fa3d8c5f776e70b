using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>Chooses the rivals of a round: most of them a little weaker than the players.</summary>
static class Muster
{
    const double WeakerShare = 0.8;

    public static Troop[] Rivals(World world, int power)
    {
        var (all, teams) = (world.Rivals, world.Tables.GetWarPlan().teams);
        int count = teams.Max() * teams.Length;
        int first = Math.Clamp(PlaceOf(all, power) - (int)(count * WeakerShare), 0, all.Count - count);
        // For those who are too young for the war come others, who are no stronger here.
        int later = Math.Max(0, all.Count(rival => !world.Tables.HasOpen(GameFunction.War, rival.Level)) - first);
        return
        [
            .. Enumerable.Range(first, count).Select(place => (Wanted: all[place], Comes: all[place + later]))
                .GroupBy(seat => seat.Comes.Camp).SelectMany(camp => Spread([.. camp], teams[camp.Key - 1]))
                .Select(seat => Troop.Of(seat.Comes, LineUpKind.War).Times((double)PowerOf(seat.Wanted) / PowerOf(seat.Comes))),
        ];
    }

    static int PowerOf(IContender rival) => rival.Power(LineUpKind.War);

    /// <summary>So many of them, evenly from the weakest to the strongest.</summary>
    static IEnumerable<T> Spread<T>(T[] rivals, int count) =>
        Enumerable.Range(0, count).Select(i => rivals[(2 * i + 1) * rivals.Length / (2 * count)]);

    /// <summary>By halving, since rivals grow with their place and a team is only made when somebody looks at it.</summary>
    static int PlaceOf(IReadOnlyList<IContender> rivals, int power)
    {
        var (low, high) = (0, rivals.Count);
        while (low < high)
        {
            int middle = (low + high) / 2;
            (low, high) = PowerOf(rivals[middle]) < power ? (middle + 1, high) : (low, middle);
        }
        return low;
    }
}
