namespace Qingshi.Server.Core;

// The server's time. It follows the machine's clock, which may be wrong: after another system has run, or without a battery.
partial class World
{
    /// <summary>In seconds. A clock that is put right by less changes nothing.</summary>
    const int Tolerance = 60;

    /// <summary>So many seconds may pass before a change notes the time again.</summary>
    const int NotedEvery = 60;

    /// <summary>The latest time that the server has seen, and the date by which it last looked for a new day.</summary>
    (long Time, DateOnly Date) _latest;

    public DateTimeOffset Now => Options.Clock.GetLocalNow() + Part<Shift>().Span;

    /// <summary>Server time in Unix seconds, as messages carry it.</summary>
    public long Time => Now.ToUnixTimeSeconds();

    /// <summary>What the players' clocks follow.</summary>
    public Msg.ServerTime Clock => new() { Servertime = Time, Zone = (int)Now.Offset.TotalSeconds };

    /// <summary>The date, unless that brings no new day: see <see cref="Almanac"/>.</summary>
    public DateOnly Today { get; private set; }

    /// <summary>Moves the server's clock.</summary>
    internal void MoveTime(TimeSpan by)
    {
        Part<Shift>().Span += by;
        FollowClock();
    }

    /// <summary>Brings the world to the date, or back from a future in which the machine's clock was wrong.</summary>
    /// <returns>Whether there was anything to do.</returns>
    bool FollowClock()
    {
        var (now, date) = (Time, DateOnly.FromDateTime(Now.DateTime));
        bool isBack = _latest.Time - now > Tolerance;
        if (date == _latest.Date && !isBack)
        {
            _latest.Time = Math.Max(_latest.Time, now);
            return false;
        }
        Today = Part<Almanac>().Turn(date, isBack);
        if (isBack) SetBack(new(_latest.Time, now, Today));
        _latest = (now, date);
        return true;
    }

    /// <summary>Within a change, so that the disk has no more to do than without.</summary>
    bool NoteTime()
    {
        var shift = Part<Shift>();
        if (Math.Abs(Time - shift.Latest) < NotedEvery) return false;
        shift.Latest = Time;
        return true;
    }

    /// <summary>After a change that was taken back, the clock is looked at as if for the first time.</summary>
    void ForgetTime() => _latest = (Math.Max(_latest.Time, Part<Shift>().Latest), default);

    /// <summary>Saved games that are older than the notes of time tell it by their players' last days.</summary>
    long LastDay()
    {
        var day = _players.Values.Select(player => player.LastDay).DefaultIfEmpty().Max();
        return new DateTimeOffset(day.ToDateTime(TimeOnly.MinValue), TimeSpan.Zero).ToUnixTimeSeconds();
    }

    void SetBack(Setback by)
    {
        Log($"The clock was {TimeSpan.FromSeconds(by.From - by.To):d\\.hh\\:mm} ahead.");
        foreach (var feature in Features) feature.SetBack(this, by);
        foreach (var player in _players.Values.Where(player => player.HasRole)) player.SetBack(by);
        foreach (var player in Online) player.Send(Protocol.MsgId.SCMD_RELOGIN); // what his client has been told of times is wrong
    }

    [Kept("clock")]
    sealed class Shift
    {
        public TimeSpan Span { get; set; }

        /// <summary>The time of about the last change. After it, the clock can't be right if it is earlier.</summary>
        public long Latest { get; set; }
    }

    /// <summary>
    /// The days that there have been. A date comes back when a clock was ahead, and then it is a new day once more, but only some times:
    /// whoever turns his clock to and fro would get its gifts without end.
    /// </summary>
    [Kept("almanac")]
    sealed class Almanac
    {
        const int MostRepeats = 7, LongestMemory = 1000;

        DateOnly _day;

        public SortedSet<DateOnly> Past { get; } = [];
        public int Repeats { get; private set; }

        /// <returns>The day that it is in the game now.</returns>
        public DateOnly Turn(DateOnly date, bool isBack)
        {
            if (isBack && date < _day) return _day = date;
            if (date <= _day || !Past.Add(date) && ++Repeats > MostRepeats) return _day;
            if (Past.Count > LongestMemory) Past.Remove(Past.Min);
            return _day = date;
        }
    }
}
