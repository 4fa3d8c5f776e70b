namespace Qingshi.Engine.Nodes;

/// <summary>The one source of frame times. The host or a test advances it; nothing else reads a system clock for the game's pace.</summary>
public static class Clock
{
    /// <summary>Dragging a window can stall the loop for seconds; the game then goes on from where it was.</summary>
    public const double LongestFrame = .25;

    /// <summary>0 paused, 1 normal.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds of game time, and its last step.</summary>
    public static double Now { get; private set; }
    public static float Delta { get; private set; }

    /// <summary>The same without the scale.</summary>
    public static double RealNow { get; private set; }
    public static float RealDelta { get; private set; }

    public static long FrameCount { get; private set; }

    internal static void Advance(double seconds)
    {
        seconds = Math.Clamp(seconds, 0, LongestFrame);
        (RealDelta, Delta) = ((float)seconds, (float)(seconds * Scale));
        RealNow += seconds;
        Now += seconds * Scale;
        FrameCount++;
    }

    internal static void Reset() => (Scale, Now, Delta, RealNow, RealDelta, FrameCount) = (1, 0, 0, 0, 0, 0);
}
