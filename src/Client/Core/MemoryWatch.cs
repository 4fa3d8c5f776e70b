namespace Qingshi.Client.Core;

/// <summary>
/// A desktop sends no warning when memory runs short, but the collector notes the machine's load at each collection. Each time
/// the load rises above the collector's own limit, the process object cleans up once.
/// </summary>
public sealed class MemoryWatch : Component
{
    int _collections;
    bool _wasShort;

    public Func<bool> IsShort { get; init; } = static () =>
        GC.GetGCMemoryInfo() is var memory && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;

    protected override void Frame()
    {
        if (_collections == GC.CollectionCount(0)) return;
        _collections = GC.CollectionCount(0);
        bool isShort = IsShort();
        if (isShort && !_wasShort) ProcessCtrl.Instance.OnLowMemory();
        _wasShort = isShort;
    }
}
