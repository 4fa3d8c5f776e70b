namespace Qingshi.Server.Equipment;

static class Growth
{
    /// <summary>Rises while the experience pays for the next level. The rest counts for the one after, even if the cap holds it back.</summary>
    /// <param name="price">What leaving a level takes, null for the last one.</param>
    public static (int Level, int Exp) Raise(int level, long exp, int cap, Func<int, int?> price)
    {
        while (level < cap && price(level) is { } needed && exp >= needed)
        {
            exp -= needed;
            level++;
        }
        return (level, (int)Math.Min(exp, int.MaxValue));
    }
}
