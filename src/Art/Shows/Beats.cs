using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Shows;

/// <summary>The timing of shows.</summary>
static class Beats
{
    /// <summary>How much of a stretch of time has passed, 0 to 1.</summary>
    public static float Part(float time, float from, float to) => Math.Clamp((time - from) / (to - from), 0, 1);

    /// <summary>Starts fast and comes to rest.</summary>
    public static float Out(float part) => 1 - (1 - part) * (1 - part) * (1 - part);

    /// <summary>Starts fast, goes a tenth too far and comes back.</summary>
    public static float Pop(float part) => part <= 0 ? 0 : 1 + (part - 1) * (part - 1) * (2.7f * (part - 1) + 1.7f);

    /// <summary>From 0 to 1 and back.</summary>
    public static float Swell(float part) => 4 * part * (1 - part);

    /// <summary>A sine, counted in turns.</summary>
    public static float Swing(float turns) => MathF.Sin(MathF.Tau * turns);

    /// <summary>Looks random but is the same every time, 0 to 1.</summary>
    public static float Chance(int which, uint what) => Noise.Speck(which, 7, what);

    /// <summary>The same from −1 to 1.</summary>
    public static float Either(int which, uint what) => 2 * Chance(which, what) - 1;
}
