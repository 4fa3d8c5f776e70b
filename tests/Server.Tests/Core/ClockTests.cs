using Qingshi.Protocol;
using Qingshi.Server.Activities;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>A machine's clock may be wrong for an evening, while the server runs or between two starts.</summary>
public class ClockTests
{
    static readonly TimeSpan s_day = TimeSpan.FromDays(1);

    static async Task Turn(TestServer test, TimeSpan by, bool runs = true)
    {
        if (!runs) await test.Stop();
        test.Pass(by);
        if (!runs) await test.Restart();
        await test.Tick();
    }

    /// <summary>The player takes what a day has for him: his sign-in, and by mail the arena's award.</summary>
    /// <returns>How many awards he has had by now, and whether he could sign in.</returns>
    static async Task<(int Awards, bool SignsIn)> Live(TestServer test)
    {
        using var player = await test.Enter("mateng");
        await test.Tick();
        bool signsIn = await test.Look(player, me => !me.Role.IsSign);
        if (signsIn) player.Send(MsgId.CCMD_ROLE_SINGNIN);
        if (signsIn) await player.Receive(MsgId.SCMD_ROLE_SINGNIN);
        return (await test.Look(player, me => me.Mails().Count(mail => mail.Title == Post.Encoded("競技場每日獎勵"))), signsIn);
    }

    [Theory]
    [InlineData(8, true), InlineData(8, false), InlineData(365 * 24, true), InlineData(365 * 24, false)]
    public async Task An_evening_with_the_clock_ahead_stops_nothing_after_it(int hours, bool runs)
    {
        await using var test = await TestServer.Start();
        test.Pass(TimeSpan.FromHours(11));
        using (var player = await test.Enter("mateng", level: 40))
        {
            player.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
            await player.Receive(MsgId.SCMD_OPEN_ARENA_RESP);
        }
        await Live(test);
        await Turn(test, TimeSpan.FromHours(hours), runs);
        await Live(test);
        await Turn(test, -TimeSpan.FromHours(hours), runs);
        var (awards, _) = await Live(test);
        for (int day = 1; day <= 3; day++)
        {
            await Turn(test, s_day, runs);
            Assert.Equal((awards + day - 1, true), await Live(test)); // one award came while the clock was ahead
        }
    }

    [Fact]
    public async Task Who_turns_his_clock_to_and_fro_gets_no_day_without_end()
    {
        const int times = 30, spared = 8;
        await using var test = await TestServer.Start();
        (await test.Enter("mateng")).Dispose();
        int signIns = 0;
        for (int i = 0; i < times; i++)
        {
            if ((await Live(test)).SignsIn) signIns++;
            await Turn(test, i % 2 == 0 ? s_day : -s_day);
        }
        Assert.InRange(signIns, 2, 1 + spared);
    }

    [Theory, InlineData(365), InlineData(-365)]
    public async Task What_takes_an_hour_takes_an_hour_when_the_clock_is_put_right_meanwhile(int days)
    {
        var byHand = TimeSpan.FromMinutes(2);
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mateng", level: 40);
        await Turn(test, days * s_day);
        await test.Look(player, me =>
        {
            me.GrantFight(TicketKind.Arena, lasts: TimeSpan.FromHours(1));
            me.Role.ProtectTm = me.World.Time + 3600;
            me.Role.LotteryFree = me.World.Time;
        });
        await Turn(test, -days * s_day - byHand);
        Assert.Equal((3600, 3600, 0), await test.Look(player, me =>
            (me.Ticket()!.Until - me.World.Time, me.Role.ProtectTm - me.World.Time, me.World.Time - me.Role.LotteryFree)));
    }

    [Fact]
    public async Task A_clock_that_is_behind_at_each_start_lets_no_time_pass_when_it_is_put_right()
    {
        await using var test = await TestServer.Start();
        (await test.Enter("mateng")).Dispose();
        foreach (int days in new[] { 7, -7 }) await Turn(test, days * s_day); // the game's time stays ahead
        long began = await test.Look(world => world.Time);
        for (int evening = 0; evening < 3; evening++)
            foreach (int days in new[] { -1200, -30, 1230 }) await Turn(test, days * s_day, runs: false);
        Assert.Equal(began, await test.Look(world => world.Time));
        await Turn(test, s_day, runs: false);
        Assert.Equal(began + (long)s_day.TotalSeconds, await test.Look(world => world.Time));
    }

    [Fact]
    public async Task What_runs_for_a_week_keeps_the_date_on_which_it_began_while_nobody_plays()
    {
        await using var test = await TestServer.Start();
        HashSet<long> begins = [];
        foreach (int daysOff in new[] { 0, 2, 1, 3 })
        {
            await Turn(test, daysOff * s_day, runs: false);
            using var player = await test.Enter("mateng");
            begins.Add(player.Role.TopUp.StartTime);
            player.Send(MsgId.CCMD_ACTIVITY_CONFIG_REQUEST);
            var goals = (await player.Receive<Msg.ActivityCfgs>(MsgId.SCMD_ACTIVITY_CONFIG)).Acts;
            begins.UnionWith(goals.Where(goal => goal.Endtime - goal.Starttime > s_day.TotalSeconds).Select(goal => goal.Starttime));
        }
        Assert.Single(begins);
    }

    [Fact]
    public async Task A_first_evening_years_in_the_past_uses_up_no_first_week()
    {
        await using var test = await TestServer.Start();
        test.Pass(-20 * 365 * s_day);
        await test.Restart();
        (await test.Enter("mateng")).Dispose();
        await Turn(test, 20 * 365 * s_day);
        using var player = await test.Enter("mateng");
        Assert.InRange(await test.Look(player, me => me.DayIndex()), 0, 1);
    }

    [Fact]
    public async Task A_clock_that_is_set_back_by_minutes_keeps_nobody_from_signing_in()
    {
        await using var test = await TestServer.Start();
        (await test.Enter("mateng")).Dispose();
        for (int guess = 0; guess < 5; guess++)
        {
            using var wrong = await TestClient.Connect(test.Server.Game);
            wrong.SignIn("mateng", "wrong");
            await wrong.Receive(MsgId.ECMD_AUTH_FAILED);
        }
        test.Pass(-TimeSpan.FromMinutes(5));
        (await test.Enter("mateng")).Dispose();
    }

    [Fact]
    public async Task Days_begin_at_midnight_also_in_the_week_in_which_summer_time_begins()
    {
        var change = TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), 5, 8);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), change,
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 3, 0, 0), 10, 1));
        var zone = TimeZoneInfo.CreateCustomTimeZone("home", s_day / 24, "home", "home", "summer", [summer]);
        var clock = new MovedClock { Zone = zone };
        await using var test = await TestServer.Start(options => options with { Clock = clock });
        using var player = await test.Enter("mateng");
        for (int day = 0; day < 7; day++)
        {
            var (begins, ahead) = await test.Look(player, me => (me.World.Midnight(me.FirstDay()), me.World.Clock.Zone));
            Assert.Equal(new(2030, 5, 4), TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(begins), zone).DateTime);
            Assert.Equal(day < 4 ? 3600 : 7200, ahead);
            clock.Now += s_day;
        }
    }
}
