namespace Qingshi.Client.UI;

/// <summary>Writes how long something still takes into the text of its node, and tells when it is over.</summary>
public sealed class Countdown : Component
{
    long _end, _written = -1;
    string _format = "{0}";
    Action? _over;

    /// <param name="text">Where it is written.</param>
    /// <param name="end">Server time in Unix seconds.</param>
    /// <param name="over">Called once, in the frame in which the time has come.</param>
    /// <param name="format">What stands around the time.</param>
    public static void Start(Label text, long end, Action? over = null, string format = "{0}")
    {
        var count = text.Node.GetOrAdd<Countdown>();
        (count._end, count._written, count._format, count._over) = (end, -1, format, over);
        count.IsOn = true;
        count.Frame();
    }

    protected override void Frame()
    {
        long left = Math.Max(0, _end - TimeMgr.GetUtcServerTime());
        bool isNews = left == 0 && _written > 0;
        if (left != _written) Node.Get<Label>()!.Text = string.Format(_format, TimeMgr.Seconds2DayString(_written = left));
        if (left > 0) return;
        IsOn = false;
        if (isNews) News.Touch(); // whatever waited for it shows so
        var over = _over;
        _over = null;
        over?.Invoke();
    }
}
