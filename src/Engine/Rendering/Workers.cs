namespace Qingshi.Engine.Rendering;

/// <summary>Spreads the steps of one job over all processors, again and again without allocating.</summary>
sealed class Workers(Action<int> step) : IThreadPoolWorkItem
{
    const int Closed = int.MaxValue / 2; // helpers that wake too late find no step

    static readonly int s_helpers = Math.Min(Environment.ProcessorCount, 8) - 1;

    readonly ManualResetEventSlim _finished = new();
    int _count, _next = Closed, _done;

    /// <summary>Does the steps 0 to <paramref name="steps"/> − 1 and returns when all are done.</summary>
    public void Run(int steps)
    {
        if (steps == 0) return;
        _finished.Reset();
        (_count, _done) = (steps, 0);
        Volatile.Write(ref _next, 0);
        for (int i = Math.Min(s_helpers, steps - 1); i > 0; i--) ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        ((IThreadPoolWorkItem)this).Execute();
        _finished.Wait();
        Volatile.Write(ref _next, Closed);
    }

    void IThreadPoolWorkItem.Execute()
    {
        for (int i; (i = Interlocked.Increment(ref _next) - 1) < _count;)
        {
            step(i);
            if (Interlocked.Increment(ref _done) == _count) _finished.Set();
        }
    }
}
