namespace Qingshi.Client.Core;

/// <summary>
/// The device's and the server's time, and the short texts for spans. The server's seconds never go back; dates and hours are
/// those of its clock, for meals, markets and new days go by that.
/// </summary>
public static class TimeMgr
{
    static TimeSpan s_timeSpan;

    /// <summary>How far the hour there is from what its seconds are in this device's zone.</summary>
    static TimeSpan s_abroad;

    /// <summary>The device's clock; tests set their own.</summary>
    public static TimeProvider Device { get; set; } = TimeProvider.System;

    /// <summary>What its clock showed when its timer began.</summary>
    static DateTimeOffset? s_start;

    static TimeMgr() =>
        NodeTree.Emptied += static () => (s_timeSpan, s_abroad, s_start, Device) = (default, default, default, TimeProvider.System);

    /// <summary>Whether the device's clock was set since the last question, or the device has slept, by more than a minute.</summary>
    internal static bool HasLeapt()
    {
        var start = Device.GetUtcNow() - Device.GetElapsedTime(0);
        if ((start - (s_start ??= start)).Duration() <= TimeSpan.FromMinutes(1)) return false;
        s_start = start;
        return true;
    }

    /// <summary>The server said what time it is.</summary>
    /// <param name="zone">What leads from its seconds to the hour there; this device's zone unless it is told.</param>
    public static void Init(long serverSeconds, TimeSpan? zone = null)
    {
        var now = DateTimeOffset.FromUnixTimeSeconds(serverSeconds);
        var here = Device.LocalTimeZone.GetUtcOffset(now);
        s_abroad = (zone ?? here) - here;
        // It tells whole seconds only: what agrees with them is more exact.
        if (GetUtcServerTime() != serverSeconds) s_timeSpan = now - Device.GetUtcNow();
    }

    public static DateTime Utc2DateTime(long seconds) => Local(DateTimeOffset.FromUnixTimeSeconds(seconds)) + s_abroad;

    public static DateTime GetClientTime() => Local(Device.GetUtcNow());

    public static long GetUtcClientTime() => Device.GetUtcNow().ToUnixTimeSeconds();

    public static DateTime GetServerTime() => Local(Device.GetUtcNow() + s_timeSpan) + s_abroad;

    public static long GetUtcServerTime() => (Device.GetUtcNow() + s_timeSpan).ToUnixTimeSeconds();

    static DateTime Local(DateTimeOffset time) => TimeZoneInfo.ConvertTime(time, Device.LocalTimeZone).DateTime;

    /// <summary>05:09, 01:05:09, 100:00:00.</summary>
    public static string Seconds2String(long seconds) => seconds switch
    {
        < 0 => "",
        < Hour => $"{seconds / Minute:D2}:{seconds % Minute:D2}",
        _ => $"{seconds / Hour:D2}:{seconds % Hour / Minute:D2}:{seconds % Minute:D2}",
    };

    /// <summary>The same below a day, whole days above.</summary>
    public static string Seconds2DayString(long seconds) => seconds < Day ? Seconds2String(seconds) : $"{seconds / Day}天";

    /// <summary>Spelled out: 1小時1分鐘1秒.</summary>
    public static string SecondsDayString(long seconds) => seconds switch
    {
        < 0 => "",
        < Minute => $"{seconds}秒",
        < Hour => $"{seconds / Minute}分鐘{seconds % Minute}秒",
        < Day => $"{seconds / Hour}小時{seconds % Hour / Minute}分鐘{seconds % Minute}秒",
        _ => $"{seconds / Day}天",
    };

    /// <summary>How long ago.</summary>
    public static string Seconds2Day(long seconds) => seconds switch
    {
        < Minute => "剛剛",
        < Hour => $"{seconds / Minute}分鐘前",
        < Day => $"{seconds / Hour}小時前",
        _ => $"{seconds / Day}天前",
    };

    const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
}
