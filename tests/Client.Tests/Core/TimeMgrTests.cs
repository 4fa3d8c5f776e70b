using Qingshi.Client.Core;

namespace Qingshi.Client.Tests.Core;

public sealed class TimeMgrTests : IDisposable
{
    public void Dispose()
    {
        TimeMgr.Device = TimeProvider.System;
        TimeMgr.Init(TimeProvider.System.GetUtcNow().ToUnixTimeSeconds());
    }

    [Fact]
    public void Server_time_keeps_its_distance_and_dates_follow_the_zone_in_summer_and_winter()
    {
        var device = new Device();
        TimeMgr.Device = device;
        TimeMgr.Init(device.Now + 100);
        device.Now += 60;
        Assert.Equal(device.Now, TimeMgr.GetUtcClientTime());
        Assert.Equal(device.Now + 100, TimeMgr.GetUtcServerTime());
        Assert.Equal(TimeMgr.GetClientTime().AddSeconds(100), TimeMgr.GetServerTime());

        Assert.Equal(new DateTime(2030, 1, 1, 1, 0, 0), TimeMgr.Utc2DateTime(Unix(2030, 1)));
        Assert.Equal(new DateTime(2030, 7, 1, 2, 0, 0), TimeMgr.Utc2DateTime(Unix(2030, 7)));

        // A server abroad, eight hours ahead of UTC.
        TimeMgr.Init(device.Now, TimeSpan.FromHours(8));
        Assert.Equal(TimeMgr.GetClientTime().AddHours(7), TimeMgr.GetServerTime());
        Assert.Equal(new DateTime(2030, 1, 1, 8, 0, 0), TimeMgr.Utc2DateTime(Unix(2030, 1)));
    }

    [Theory]
    [InlineData(-1, "", "", "", "剛剛")]
    [InlineData(59, "00:59", "00:59", "59秒", "剛剛")]
    [InlineData(61, "01:01", "01:01", "1分鐘1秒", "1分鐘前")]
    [InlineData(3661, "01:01:01", "01:01:01", "1小時1分鐘1秒", "1小時前")]
    [InlineData(360_000, "100:00:00", "4天", "4天", "4天前")]
    public void Spans_read_as_players_expect(long seconds, string clock, string days, string words, string ago) => Assert.Equal(
        (clock, days, words, ago),
        (TimeMgr.Seconds2String(seconds), TimeMgr.Seconds2DayString(seconds), TimeMgr.SecondsDayString(seconds),
            TimeMgr.Seconds2Day(seconds)));

    static long Unix(int year, int month) => new DateTimeOffset(year, month, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    sealed class Device : TimeProvider
    {
        public long Now { get; set; } = Unix(2030, 3);

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Now);

        /// <summary>An hour ahead, two from April to October.</summary>
        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("test",
            TimeSpan.FromHours(1), "test", "test", "summer",
        [
            TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
                TimeZoneInfo.TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 2, 0, 0), 4, 1),
                TimeZoneInfo.TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 3, 0, 0), 10, 1)),
        ]);
    }
}
