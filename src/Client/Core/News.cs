namespace Qingshi.Client.Core;

/// <summary>
/// Counts what may have changed what the client knows: every message that was handled, and whatever the player clicked or typed.
/// Whoever has seen the present number is up to date.
/// </summary>
public static class News
{
    static long s_told;

    public static long Count => s_told + Input.Deeds;

    /// <summary>For what comes by itself, when its time has come.</summary>
    public static void Touch() => s_told++;
}

/// <summary>For who shows what may also fall due by itself: time to look again is when there is news, and once a second.</summary>
public struct Lookout()
{
    long _news = -1, _second;

    public bool IsTime()
    {
        var now = (News.Count, TimeMgr.GetUtcServerTime());
        if ((_news, _second) == now) return false;
        (_news, _second) = now;
        return true;
    }
}
