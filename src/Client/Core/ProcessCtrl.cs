using System.Collections;

namespace Qingshi.Client.Core;

/// <summary>
/// The one object that outlives every scene: it calls the per-frame list, runs the named routines and cleans up when
/// memory is short. Features connect to the program's life through its events, so that none of them is known here.
/// </summary>
public sealed class ProcessCtrl : Component
{
    public static ProcessCtrl Instance { get; private set; } = null!;

    /// <summary>While set, the per-frame list rests.</summary>
    public bool Pause;

    public readonly Wait WaitForMoment = new(.1), WaitForItem = new(.3), WatiForOneSecond = new(1), WatiForTwoSecond = new(2);
    public Wait? StubDragDelay;

    readonly List<IUpdate> _updateList = [];
    readonly Dictionary<string, Routine> _allCoroutine = [];
    double _lastCleanUp = double.NegativeInfinity;

    /// <summary>Asked for by the Escape key: shows the question whether to quit.</summary>
    public event Action? ExitAsked;

    /// <summary>Memory is short: let go of what nobody looks at.</summary>
    public event Action? MemoryLow;

    /// <summary>The program ends.</summary>
    public event Action? Quitting;

    /// <summary>Puts the process object into the lasting part of the world.</summary>
    public static ProcessCtrl Create() => new Node("ProcessCtrl", NodeTree.Lasting).Add<ProcessCtrl>();

    protected override void Created()
    {
        Instance = this;
        EDebug.EnableDebug = Preferences.GetInt("EDEBUG") != 0 || File.Exists(Path.Combine(AppFolders.Data, "debug"));
    }

    /// <summary>The list is walked by index: what is added during the walk is called in the same frame.</summary>
    protected override void Frame()
    {
        if (Pause) return;
        for (int i = 0; i < _updateList.Count; i++)
        {
            var obj = _updateList[i];
            try { obj.Update(); }
            catch (Exception failure) { Log.Failure(obj.GetType().Name, failure); }
        }
    }

    public bool AddUpdate(IUpdate? obj)
    {
        if (obj == null || _updateList.Contains(obj)) return false;
        _updateList.Add(obj);
        return true;
    }

    public bool RemoveUpdate(IUpdate? obj) => obj != null && _updateList.Remove(obj);

    public void ClearUpdate() => _updateList.Clear();

    /// <summary>Starts a routine under a name; a name that still runs is refused.</summary>
    public bool GoCoroutine(string name, IEnumerator steps)
    {
        if (_allCoroutine.TryGetValue(name, out var running) && !running.IsDone)
        {
            Log.Warning($"Coroutine {name} is running");
            return false;
        }
        _allCoroutine.Remove(name);
        var routine = Run(steps);
        if (!routine.IsDone) _allCoroutine[name] = routine;
        return true;
    }

    public bool KillCoroutine(string name)
    {
        if (!_allCoroutine.Remove(name, out var routine) || routine.IsDone) return false;
        routine.Stop();
        return true;
    }

    /// <summary>Stops every routine of the process object, named or not.</summary>
    public void KillAllCoroutine()
    {
        _allCoroutine.Clear();
        Routines.EndOf(this);
    }

    public void ExitGame() => ExitAsked?.Invoke();

    /// <summary>Cleans up at most once in five seconds.</summary>
    public void OnLowMemory()
    {
        if (Clock.RealNow - _lastCleanUp < 5) return;
        _lastCleanUp = Clock.RealNow;
        Log.Warning("Low Memory~~~~~~~~~~!!!");
        MemoryLow?.Invoke();
    }

    /// <summary>Ends the program after this frame.</summary>
    public void Quit() => QuitAsked?.Invoke();

    /// <summary>The host closes its window then.</summary>
    public event Action? QuitAsked;

    /// <summary>A purchase in the platform's store is finished; the argument is its receipt, which no log may hold.</summary>
    public event Action<string>? PayCompleted;

    public void OnPayComplete(string receipt)
    {
        EDebug.Log("OnPayComplete");
        PayCompleted?.Invoke(receipt);
    }

    public void OnQuit() => Quitting?.Invoke();
}
