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

    /// <summary>How often a gain counts: one in ten twice, one in fifty five times, and better odds as many times as likely.</summary>
    public static int Luck(this Random random, int odds = 1) => random.Next(50 / odds) switch { 0 => 5, < 6 => 2, _ => 1 };
}
