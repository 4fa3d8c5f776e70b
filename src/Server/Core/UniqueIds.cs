namespace Qingshi.Server.Core;

static class UniqueIds
{
    /// <summary>A number for a piece of gear, a totem or a bond. No two things of the whole world share one.</summary>
    public static long NextId(this World world) => ++world.Part<Last>().Id;

    [Kept("ids")]
    sealed class Last
    {
        public long Id { get; set; } = 1000;
    }
}
