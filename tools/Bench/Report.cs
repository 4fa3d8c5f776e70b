namespace Qingshi.Bench;

static class Report
{
    public static int Misses { get; private set; }

    /// <summary>One figure beside its reference from the same run.</summary>
    public static void Line(string what, string figure, string reference, bool reached)
    {
        if (!reached) Misses++;
        Console.WriteLine($"{(reached ? "ok  " : "MISS")} {what}: {figure} ({reference})");
    }

    /// <summary>
    /// The shortest time of each work in milliseconds: what it costs when nothing disturbs it. They take turns, so that
    /// all meet the same machine, and first run for a second until the compiler is done with them.
    /// </summary>
    public static double[] Shortest(params Action[] works)
    {
        var shortest = new double[works.Length];
        foreach (int seconds in new[] { 1, 2 })
        {
            Array.Fill(shortest, double.MaxValue);
            for (long begin = TimeProvider.System.GetTimestamp(); TimeProvider.System.GetElapsedTime(begin).TotalSeconds < seconds;)
                for (int i = 0; i < works.Length; i++)
                {
                    long start = TimeProvider.System.GetTimestamp();
                    works[i]();
                    shortest[i] = Math.Min(shortest[i], TimeProvider.System.GetElapsedTime(start).TotalMilliseconds);
                }
        }
        return shortest;
    }
}
