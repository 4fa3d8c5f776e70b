using Microsoft.Data.Sqlite;
using Qingshi.Protocol;

namespace Qingshi.Server.Core;

// The machine's clock may be wrong: after another system has run, or without a battery. It tells the hour, the weekday and the month.
// Whatever lasts or is due goes by the game's own seconds and days, which only go forward.
partial class World
{
    /// <summary>In seconds. If more has passed since the last look, the server was off, or somebody has set the clock.</summary>
    const int Tolerance = 60;

    /// <summary>In seconds. Who sets his clock right by hand may be as far behind.</summary>
    const int AsGoodAsRight = 3600;

    /// <summary>In seconds. By then all that grows is full.</summary>
    const long LongestAbsence = 30 * 24 * 3600;

    /// <summary>So many seconds may pass before a change notes the time again.</summary>
    const int NotedEvery = 60;

    /// <summary>More days than any round has whose beginning is told.</summary>
    const int DatesKept = 30;

    /// <summary>The game's time at the last look.</summary>
    long _seen;

    /// <summary>The zone by which the players' clocks go.</summary>
    long _told;

    /// <summary>By the machine's clock.</summary>
    public DateTimeOffset Now =>
        TimeZoneInfo.ConvertTime(Options.Clock.GetUtcNow() + Look<Course>().Span, Options.Clock.LocalTimeZone);

    /// <summary>By the machine's clock, for what goes by the weeks and months of the calendar. It may go back.</summary>
    public DateOnly Date => Look<Course>().Date;

    /// <summary>The game's time in Unix seconds, as messages carry it. It is ahead of a clock that was set back.</summary>
    public long Time => Now.ToUnixTimeSeconds() + Look<Course>().Lead;

    /// <summary>The game's day. It follows the last one, however long the server was off, so it falls behind the date.</summary>
    public DateOnly Day => Look<Course>().Day;

    /// <summary>What the players' clocks follow: the zone leads from the game's time to the hour and the date.</summary>
    public Msg.ServerTime Clock => new() { Servertime = Time, Zone = Zone };

    long Zone => (long)Now.Offset.TotalSeconds - Look<Course>().Lead;

    /// <summary>The game's time when the machine's clock shows this.</summary>
    public long TimeAt(DateTime local) =>
        new DateTimeOffset(local, Options.Clock.LocalTimeZone.GetUtcOffset(local)).ToUnixTimeSeconds() + Look<Course>().Lead;

    /// <summary>When a day of the game begins, if the server runs until then.</summary>
    public long Midnight(DateOnly day) =>
        TimeAt(DateOnly.FromDateTime(Now.DateTime).AddDays(day.DayNumber - Day.DayNumber).ToDateTime(default));

    /// <summary>When a day of the last weeks began. Since then the server may have been off for longer than a day of the game.</summary>
    public long Began(DateOnly day) => Look<Course>().Dates.TryGetValue(day.DayNumber, out var date)
        ? Math.Min(Midnight(day), TimeAt(date.ToDateTime(default))) : Midnight(day);

    /// <summary>Moves the server's clock. The next look finds it moved.</summary>
    internal void MoveTime(TimeSpan by) => Part<Course>().Span += by;

    void BeginTime()
    {
        var course = Part<Course>();
        if (course.Reached == default)
        {
            // Older saved games went by the date, and some tell no time. The days on which they were off don't count either.
            var last = _players.Values.Select(player => player.LastDay).Where(day => day != default)
                .DefaultIfEmpty(DateOnly.FromDateTime(Now.DateTime)).Max();
            course.Begin(last);
            if (course.Latest == 0) course.Latest = TimeAt(last.ToDateTime(default));
        }
        (_seen, _told) = (course.Latest, Zone);
        FollowClock();
    }

    /// <summary>What has passed since the last look is kept by itself, so that no refused request takes it back.</summary>
    void FollowClock()
    {
        long seen = _seen;
        if (!LookAtClock()) return;
        try { Keep(); }
        catch (SqliteException)
        {
            TakeBack();
            _seen = seen;
            LookAtClock(); // with the work that follows: whoever asks for that hears that the disk is full
        }
    }

    /// <returns>Whether there is anything to keep or to tell.</returns>
    bool LookAtClock()
    {
        var (now, course) = (Now, Look<Course>());
        long clock = now.ToUnixTimeSeconds(), last = _seen - course.Lead;
        long passed = clock - course.SetBackFrom.Where(reached => reached <= clock).Append(last).Max();
        bool leaps = clock - last > Tolerance;
        // The game goes by the clock again as soon as that has caught up.
        _seen = leaps && clock >= _seen - AsGoodAsRight ? Math.Max(clock, _seen) : _seen + Math.Clamp(passed, 0, LongestAbsence);
        var date = DateOnly.FromDateTime(now.DateTime);
        if (_seen == clock + course.Lead && date == course.Seen && !leaps && Math.Abs(Zone - _told) <= Tolerance) return false;
        Part<Course>().Lead = _seen - clock;
        Part<Course>().Turn(date);
        Part<Course>().Note(last, clock);
        TellClock(leaps);
        return true;
    }

    /// <summary>Whose clock shows another hour or date now hears of all times again.</summary>
    void TellClock(bool leaps)
    {
        if (Math.Abs(Zone - _told) > Tolerance)
        {
            _told = Zone;
            Broadcast(MsgId.SCMD_RELOGIN);
        }
        else if (leaps) Broadcast(MsgId.SCMD_SERVER_TIME, Clock);
    }

    /// <summary>Within a change, so that the disk has no more to do than without.</summary>
    bool NoteTime()
    {
        if (Math.Abs(Time - Look<Course>().Latest) < NotedEvery) return false;
        Part<Course>().Latest = Time;
        return true;
    }

    [Kept("clock", Version = 2)]
    sealed class Course
    {
        /// <summary>By which developers have moved the clock.</summary>
        public TimeSpan Span { get; set; }

        /// <summary>The game's time at about the last change.</summary>
        public long Latest { get; set; }

        /// <summary>The seconds by which the game's time is ahead of the clock.</summary>
        public long Lead { get; set; }

        /// <summary>What the clock showed each time before it was set back. Up to there, time has passed already.</summary>
        public List<long> SetBackFrom { get; } = [];

        /// <inheritdoc cref="World.Day"/>
        public DateOnly Day { get; private set; }

        /// <inheritdoc cref="World.Date"/>
        public DateOnly Date { get; private set; }

        /// <summary>The date before it.</summary>
        public DateOnly Before { get; private set; }

        /// <summary>By the numbers of the game's last days, the dates on which they began.</summary>
        public Dictionary<int, DateOnly> Dates { get; } = [];

        /// <summary>The date for which there was a day last.</summary>
        public DateOnly Reached { get; private set; }

        /// <summary>What the clock showed at the last look.</summary>
        public DateOnly Seen { get; private set; }

        /// <summary>One midnight has passed by which no day began.</summary>
        public bool HasRepeated { get; private set; }

        public void Note(long last, long clock)
        {
            const int most = 8;
            SetBackFrom.RemoveAll(reached => reached <= clock);
            if (clock < last - Tolerance) SetBackFrom.Add(last);
            if (SetBackFrom.Count > most) SetBackFrom.RemoveAt(0);
        }

        public void Begin(DateOnly day) => Dates[day.DayNumber] = Day = Date = Before = Reached = Seen = day;

        /// <summary>
        /// A date that comes again has had its day: the clock was ahead, or is behind for a while. After a second midnight it is taken for
        /// right. A clock that goes back changes the date only if that is as it was before; otherwise it is wrong now.
        /// </summary>
        public void Turn(DateOnly date)
        {
            if (date > Seen)
            {
                bool isNew = date > Reached || date < Reached && HasRepeated;
                HasRepeated = date < Reached && !isNew;
                if (isNew)
                {
                    (Day, Reached) = (Day.AddDays(1), date);
                    Dates[Day.DayNumber] = date;
                    Dates.Remove(Day.DayNumber - DatesKept);
                }
                (Before, Date) = (Date, date);
            }
            else if (date >= Before) Date = date;
            Seen = date;
        }
    }
}
