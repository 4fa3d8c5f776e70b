using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Items;

static class Lots
{
    const int TwiceChance = 9711, FivefoldChance = 9712;

    /// <summary>One of the things, by their weights.</summary>
    public static Drop Draw(this Random random, DropGroup group)
    {
        float luck = random.NextSingle() * group.drops.Sum(drop => drop.chance);
        return group.drops.FirstOrDefault(drop => (luck -= drop.chance) < 0) ?? group.drops[^1];
    }

    /// <summary>How often a gain counts: mostly once, with luck twice or five times. Odds multiply the chance of that.</summary>
    public static int Luck(this World world, float odds = 1)
    {
        float lot = world.Random.NextSingle() / odds, fivefold = world.Tables.Number(FivefoldChance);
        return lot < fivefold ? 5 : lot < fivefold + world.Tables.Number(TwiceChance) ? 2 : 1;
    }
}
