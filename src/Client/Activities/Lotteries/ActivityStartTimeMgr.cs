namespace Qingshi.Client.Activities;

public enum ActivityTimeType { LimitHero = 1 }

/// <summary>A window in server time. Its start belongs to it, its end does not.</summary>
public sealed record OpenActTime(long StartTime, long EndTime);

/// <summary>Opens and closes the activities that the server announces as lists of windows.</summary>
public sealed class ActivityStartTimeMgr : Singleton<ActivityStartTimeMgr>
{
    readonly Dictionary<ActivityTimeType, Windows> _kinds = [];

    /// <summary>The window that is open, if any.</summary>
    public OpenActTime? Running(ActivityTimeType kind) => _kinds.GetValueOrDefault(kind)?.Open;

    public bool GetActivityState(ActivityTimeType kind) => Running(kind) != null;

    /// <summary>A new list closes what is open; the next pass opens the window that runs.</summary>
    public void SetActivityStartTime(ActivityTimeType kind, IEnumerable<OpenActTime> openTimes)
    {
        bool wasOpen = GetActivityState(kind);
        _kinds[kind] = new([.. openTimes]);
        if (wasOpen) Tell(kind, false);
    }

    public void Update()
    {
        long now = TimeMgr.GetUtcServerTime();
        foreach (var (kind, windows) in _kinds)
        {
            for (int i = 0; windows.Open == null && i < windows.Coming.Count; i++)
            {
                if (now < windows.Coming[i].StartTime) continue;
                windows.Open = windows.Coming[i];
                windows.Coming.RemoveAt(i);
                Tell(kind, true);
            }
            if (windows.Open == null || now < windows.Open.EndTime) continue;
            windows.Open = null;
            Tell(kind, false);
        }
    }

    public void Clear() => _kinds.Clear();

    static void Tell(ActivityTimeType kind, bool open)
    {
        if (kind == ActivityTimeType.LimitHero) ZEventSystem.Dispatch(EventConst.OPENLIMITHERO, open);
    }

    sealed record Windows(List<OpenActTime> Coming)
    {
        public OpenActTime? Open { get; set; }
    }
}
