namespace Qingshi.Client.Core;

/// <summary>
/// A desktop sends no warning when memory runs short, but the collector notes the machine's load at each collection. Each time
/// the load rises above the collector's own limit, the process object cleans up once. The collector doesn't know what pictures
/// take, so it is also called whenever the program has grown by some of them.
/// </summary>
public sealed class MemoryWatch : Component
{
    const long Growth = 32 << 20;
    const double Pause = 2;

    int _collections;
    long _least = long.MaxValue;
    double _nextLook;
    bool _wasShort;

    public Func<bool> IsShort { get; init; } = static () =>
        GC.GetGCMemoryInfo() is var memory && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;

    protected override void Frame()
    {
        WatchMachine();
        if (Clock.RealNow >= _nextLook) WatchSize();
    }

    void WatchSize()
    {
        _nextLook = Clock.RealNow + Pause;
        long size = Environment.WorkingSet;
        _least = Math.Min(_least, size);
        if (size - _least < Growth) return;
        _least = size;
        NativeMemory.Collect();
    }

    void WatchMachine()
    {
        if (_collections == GC.CollectionCount(0)) return;
        _collections = GC.CollectionCount(0);
        bool isShort = IsShort();
        if (isShort && !_wasShort) ProcessCtrl.Instance.OnLowMemory();
        _wasShort = isShort;
    }
}
