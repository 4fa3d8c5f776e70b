namespace Qingshi.Engine.Tests;

static class Allocation
{
    /// <summary>
    /// The bytes that one call takes once everything is warm: the least of many, for a call may take some more whenever the
    /// thread has to wait for a processor.
    /// </summary>
    public static long Of(Action work)
    {
        for (int i = 0; i < 20; i++) work();
        long least = long.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
