namespace Qingshi.Testing;

/// <summary>It stands still until it is moved.</summary>
/// <param name="hasTimers">Whether timers run out in real time; otherwise they never do.</param>
public sealed class MovedClock(bool hasTimers = false) : TimeProvider
{
    long _passed;

    public DateTimeOffset Now
    {
        get;
        set
        {
            _passed += Math.Max(0, (value - field).Ticks);
            field = value;
        }
    } = new(2030, 5, 4, 9, 0, 0, TimeSpan.Zero);

    public TimeZoneInfo Zone { get; init; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>It counts what has passed, so setting the clock back takes nothing away from it.</summary>
    public override long GetTimestamp() => _passed;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        hasTimers ? base.CreateTimer(callback, state, dueTime, period)
            : base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
}
