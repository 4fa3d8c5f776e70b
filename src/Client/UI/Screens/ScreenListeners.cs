namespace Qingshi.Client.UI;

/// <summary>What one screen listens to on the event bus, so that nobody has to end it by hand.</summary>
sealed class ScreenListeners : Component
{
    readonly List<(string Event, object Target, string Method)> _all = [];
    int _lasting;

    public void Add(string eventName, object target, string method)
    {
        if (_all.Contains((eventName, target, method))) return;
        ZEventSystem.Register(eventName, target, method);
        _all.Add((eventName, target, method));
    }

    /// <summary>Those that are there now stay as long as the view.</summary>
    public void Keep() => _lasting = _all.Count;

    /// <summary>Ends all that came after <see cref="Keep"/>.</summary>
    public void Close() => EndFrom(_lasting);

    protected override void Destroyed() => EndFrom(0);

    void EndFrom(int first)
    {
        foreach (var (name, target, method) in _all.Skip(first)) ZEventSystem.DeRegister(name, target, method);
        _all.RemoveRange(first, _all.Count - first);
        _lasting = first;
    }
}
