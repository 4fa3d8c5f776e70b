using Qingshi.Tables;

namespace Qingshi.Server.Items;

static class Lots
{
    /// <summary>One of the things, by their weights.</summary>
    public static Drop Draw(this Random random, DropGroup group)
    {
        float luck = random.NextSingle() * group.drops.Sum(drop => drop.chance);
        return group.drops.FirstOrDefault(drop => (luck -= drop.chance) < 0) ?? group.drops[^1];
    }
}
