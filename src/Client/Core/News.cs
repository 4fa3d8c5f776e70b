namespace Qingshi.Client.Core;

/// <summary>
/// Counts what may have changed what the client knows: every message that was handled, and what the player did to settings that a
/// screen or a red dot reads. Whoever has seen the present number is up to date.
/// </summary>
public static class News
{
    public static long Count { get; private set; }

    static News() => Engine.UI.Display.Resized += Touch; // lists fill their windows

    public static void Touch() => Count++;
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
