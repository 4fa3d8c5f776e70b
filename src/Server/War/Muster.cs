using Qingshi.Server.Core;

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
        return
        [
            .. all.Skip(first).Take(count).GroupBy(rival => rival.Camp).SelectMany(camp => Spread([.. camp], teams[camp.Key - 1]))
                .Select(rival => Troop.Of(rival, LineUpKind.War)),
        ];
    }

    /// <summary>So many of them, evenly from the weakest to the strongest.</summary>
    static IEnumerable<IContender> Spread(IContender[] rivals, int count) =>
        Enumerable.Range(0, count).Select(i => rivals[(2 * i + 1) * rivals.Length / (2 * count)]);

    /// <summary>By halving, since rivals grow with their place and a team is only made when somebody looks at it.</summary>
    static int PlaceOf(IReadOnlyList<IContender> rivals, int power)
    {
        var (low, high) = (0, rivals.Count);
        while (low < high)
        {
            int middle = (low + high) / 2;
            (low, high) = rivals[middle].Power(LineUpKind.War) < power ? (middle + 1, high) : (low, middle);
        }
        return low;
    }
}
