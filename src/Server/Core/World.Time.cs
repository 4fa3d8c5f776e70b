namespace Qingshi.Server.Core;

// The machine's clock may be wrong: after another system has run, or without a battery. It tells the hour, the weekday and the month,
// which are right as soon as it is. The game's own time and days only go forward, and whatever lasts or is due goes by them.
partial class World
{
    /// <summary>In seconds. Nothing takes longer, so no absence and no clock that is years ahead has to count for more.</summary>
    const long LongestStep = 30 * 24 * 3600;

    /// <summary>In seconds. Who is set back by less sees nothing of it.</summary>
    const int Tolerance = 60;

    /// <summary>So many seconds may pass before a change notes the time again.</summary>
    const int NotedEvery = 60;

    /// <summary>The latest time that the server has seen.</summary>
    long _seen;

    /// <summary>By the machine's clock.</summary>
    public DateTimeOffset Now => Options.Clock.GetLocalNow() + Part<Course>().Span;

    /// <inheritdoc cref="Now"/>
    public DateOnly Date => DateOnly.FromDateTime(Now.DateTime);

    /// <summary>The game's time in Unix seconds, as messages carry it.</summary>
    public long Time => Now.ToUnixTimeSeconds() + Part<Course>().Lead;

    /// <summary>The game's day. It follows the last one, however long the server was off, so it may be behind the date.</summary>
    public DateOnly Today => Part<Course>().Day;

    /// <summary>The date has gone back, and not forward since: maybe only for an evening.</summary>
    public bool WasSetBack => Part<Course>().SetBack > 0;

    /// <summary>What the players' clocks follow: the zone leads from the game's time to the hour and the date.</summary>
    public Msg.ServerTime Clock =>
        new() { Servertime = Time, Zone = (int)(new DateTimeOffset(Now.DateTime, TimeSpan.Zero).ToUnixTimeSeconds() - Time) };

    /// <summary>Moves the server's clock.</summary>
    internal void MoveTime(TimeSpan by)
    {
        Part<Course>().Span += by;
        FollowClock();
    }

    /// <summary>When a day of the game begins, if the server runs until then.</summary>
    public long Midnight(DateOnly day) =>
        Time + (long)(TimeSpan.FromDays(day.DayNumber - Today.DayNumber) - Now.TimeOfDay).TotalSeconds;

    void BeginTime()
    {
        var course = Part<Course>();
        // Older saved games tell the last day by their players, and no time.
        if (course.Day == default)
            course.Day = course.Date = _players.Values.Select(player => player.LastDay).DefaultIfEmpty().Max();
        int ahead = course.Date.DayNumber - Date.DayNumber;
        _seen = course.Latest > 0 ? course.Latest : ahead > 0 ? Time + (ahead + 1) * (long)TimeSpan.FromDays(1).TotalSeconds : Time;
        FollowClock();
    }

    /// <summary>Takes note of what has passed since the last look.</summary>
    void FollowClock()
    {
        var course = Part<Course>();
        long passed = Time - _seen, counted = course.Follow(Date, passed);
        course.Lead += counted - passed;
        _seen += counted;
        if (passed >= -Tolerance) return;
        Log($"The clock was set back by {TimeSpan.FromSeconds(-passed):d\\.hh\\:mm}.");
        foreach (var player in Online) player.Send(Protocol.MsgId.SCMD_RELOGIN); // his clock shows another hour or date now
    }

    /// <summary>Within a change, so that the disk has no more to do than without.</summary>
    bool NoteTime()
    {
        var course = Part<Course>();
        if (Math.Abs(Time - course.Latest) < NotedEvery) return false;
        course.Latest = Time;
        return true;
    }

    [Kept("clock")]
    sealed class Course
    {
        /// <summary>By which developers have moved the clock.</summary>
        public TimeSpan Span { get; set; }

        /// <summary>The time of about the last change.</summary>
        public long Latest { get; set; }

        /// <summary>The seconds by which the game's time is ahead of the clock.</summary>
        public long Lead { get; set; }

        public DateOnly Day { get; set; }

        /// <summary>That of the last look.</summary>
        public DateOnly Date { get; set; }

        /// <summary>By how many seconds, while the date hasn't gone forward since.</summary>
        public long SetBack { get; set; }

        /// <summary>
        /// After the clock was set back, the first step forward begins no day: the clock was behind and is right again, or it was ahead and
        /// that date has had its day already.
        /// </summary>
        /// <returns>How many of the seconds count.</returns>
        public long Follow(DateOnly date, long passed)
        {
            if (date < Date) SetBack += Math.Max(1, -passed);
            if (date > Date)
            {
                if (SetBack == 0) Day = Day == default ? date : Day.AddDays(1);
                if (passed >= SetBack) passed -= SetBack;
                SetBack = 0;
            }
            Date = date;
            return Math.Clamp(passed, 0, LongestStep);
        }
    }
}
