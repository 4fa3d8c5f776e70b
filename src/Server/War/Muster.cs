using Qingshi.Server.Core;

namespace Qingshi.Server.War;

/// <summary>Chooses the rivals of a round: as many of each kingdom, most of them a little weaker than the players.</summary>
static class Muster
{
    const int Kingdoms = 3;
    const double WeakerShare = 0.8;

    public static Troop[] Rivals(World world, int power)
    {
        var (all, count) = (world.Rivals, world.Tables.GetWarPlan().teams * Kingdoms);
        int first = Math.Clamp(PlaceOf(all, power) - (int)(count * WeakerShare), 0, all.Count - count);
        return [.. all.Skip(first).Take(count).Select(rival => Troop.Of(rival, LineUpKind.War))];
    }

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
