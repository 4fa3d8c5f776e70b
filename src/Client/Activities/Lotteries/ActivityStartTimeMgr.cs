namespace Qingshi.Client.Activities;

public enum ActivityTimeType { LimitHero = 1 }

/// <summary>A window in server time. Its start belongs to it, its end does not.</summary>
public sealed record OpenActTime(long StartTime, long EndTime)
{
    /// <summary>It is open now.</summary>
    public bool State { get; set; }
}

/// <summary>The windows of one activity that haven't closed yet, in the server's order.</summary>
public sealed record ActivityTimeData(ActivityTimeType ActivityType, List<OpenActTime> openTiems);

/// <summary>Opens and closes the activities that the server announces as lists of windows.</summary>
public sealed class ActivityStartTimeMgr : Singleton<ActivityStartTimeMgr>
{
    readonly Dictionary<ActivityTimeType, ActivityTimeData> ActivityStartTimeDic = [];

    /// <summary>The window that is open, if any.</summary>
    public OpenActTime? Running(ActivityTimeType kind) =>
        ActivityStartTimeDic.GetValueOrDefault(kind)?.openTiems.Find(static window => window.State);

    public bool GetActivityState(ActivityTimeType kind) => Running(kind) != null;

    /// <summary>A new list closes what is open; the next pass opens the window that runs.</summary>
    public void SetActivityStartTime(ActivityTimeData windows)
    {
        var kind = windows.ActivityType;
        if (Running(kind) is { } open) SetActivityState(kind, open, false);
        ActivityStartTimeDic[kind] = windows;
    }

    public void Update()
    {
        long now = TimeMgr.GetUtcServerTime();
        foreach (var (kind, data) in ActivityStartTimeDic)
        {
            foreach (var window in data.openTiems)
                if (now >= window.StartTime && !GetActivityState(kind)) SetActivityState(kind, window, true);
            if (Running(kind) is { } open && now >= open.EndTime) SetActivityState(kind, open, false);
        }
    }

    public void Clear() => ActivityStartTimeDic.Clear();

    /// <summary>A window that closes never comes back.</summary>
    void SetActivityState(ActivityTimeType kind, OpenActTime window, bool open)
    {
        if (!open) ActivityStartTimeDic[kind].openTiems.Remove(window);
        window.State = open;
        News.Touch(); // the clock alone has brought it
        if (kind == ActivityTimeType.LimitHero) ZEventSystem.Dispatch(EventConst.OPENLIMITHERO, open);
    }
}
