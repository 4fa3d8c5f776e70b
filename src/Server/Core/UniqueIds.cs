namespace Qingshi.Server.Core;

static class UniqueIds
{
    /// <summary>
    /// A number for a piece of gear, a totem or a bond. No two things of the whole world share one: it goes by the time, and nobody gets a
    /// thousand things a second for long.
    /// </summary>
    public static long NextId(this World world) => world.Part<Last>().Id = Math.Max(world.Part<Last>().Id + 1, world.Time * 1000);

    [Kept("ids")]
    sealed class Last
    {
        public long Id { get; set; } = 1000;
    }
}
