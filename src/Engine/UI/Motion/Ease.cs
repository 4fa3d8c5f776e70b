namespace Qingshi.Engine.UI;

/// <summary>The courses of motions: shares of the way for shares of the time, both 0 to 1.</summary>
public static class Ease
{
    public static float Linear(float t) => t;
    public static float In(float t) => t * t * t;
    public static float Out(float t) => 1 - (1 - t) * (1 - t) * (1 - t);

    /// <summary>A little beyond the end and back.</summary>
    public static float Overshoot(float t)
    {
        const float Beyond = 1.7f;
        t--;
        return 1 + t * t * ((Beyond + 1) * t + Beyond);
    }
}
