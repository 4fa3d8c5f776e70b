using System.Collections;

namespace Qingshi.Engine.Nodes;

/// <summary>A pause of game time. It holds no progress, so that many routines may share one.</summary>
public sealed class Wait(double seconds)
{
    public double Seconds { get; } = seconds;
}

/// <summary>A pause of real time, whatever the game's speed.</summary>
public sealed class RealWait(double seconds)
{
    public double Seconds { get; } = seconds;
}

/// <summary>Something a routine can wait for.</summary>
public interface IPending
{
    bool IsDone { get; }
}

/// <summary>
/// Steps that go on frame by frame. A step may be null (until the next frame), a <see cref="Wait"/>, a <see cref="RealWait"/>,
/// another list of steps, or anything <see cref="IPending"/>, such as another routine or a download.
/// </summary>
public sealed class Routine : IPending
{
    readonly Stack<IEnumerator> _steps = new();
    double _until;
    bool _realTime;
    IPending? _pending;

    internal Routine(IEnumerator steps, Component? owner)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    internal Component? Owner { get; }
    public bool IsDone { get; private set; }

    /// <summary>Ends the routine; what follows its present wait never runs.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        while (_steps.TryPop(out var steps)) (steps as IDisposable)?.Dispose();
    }

    internal void Resume()
    {
        if (IsDone || (_realTime ? Clock.RealNow : Clock.Now) < _until || _pending is { IsDone: false }) return;
        (_until, _realTime, _pending) = (0, false, null);
        try
        {
            while (_steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    if (IsDone) return;
                    _steps.Pop();
                    continue;
                }
                if (IsDone || !GoesOn(steps.Current)) return;
            }
            IsDone = true;
        }
        catch (Exception failure)
        {
            Stop();
            Log.Failure("routine", failure);
        }
    }

    // Nested steps run to their first wait at once.
    bool GoesOn(object? step)
    {
        switch (step)
        {
            case null: return false;
            case IEnumerator nested: _steps.Push(nested); return true;
            case Wait wait: _until = Clock.Now + wait.Seconds; return false;
            case RealWait wait: (_until, _realTime) = (Clock.RealNow + wait.Seconds, true); return false;
            case IPending pending: _pending = pending; return pending.IsDone;
            default: throw new InvalidOperationException($"a routine can't wait for {step.GetType().Name}");
        }
    }
}

public static class Routines
{
    static readonly List<Routine> s_running = [];

    public static int Count => s_running.Count;

    /// <summary>Runs to the first wait before it returns; goes on after the components of each frame.</summary>
    public static Routine Start(IEnumerator steps, Component? owner = null)
    {
        var routine = new Routine(steps, owner);
        routine.Resume();
        if (!routine.IsDone) s_running.Add(routine);
        return routine;
    }

    internal static void Step()
    {
        int count = s_running.Count; // those started now wait for the next frame
        for (int i = 0; i < count && i < s_running.Count; i++) s_running[i].Resume();
        s_running.RemoveAll(static routine => routine.IsDone);
    }

    public static void EndOf(Component owner)
    {
        for (int i = 0; i < s_running.Count; i++)
            if (s_running[i].Owner == owner) s_running[i].Stop();
    }

    internal static void Clear()
    {
        foreach (var routine in s_running) routine.Stop();
        s_running.Clear();
    }
}
