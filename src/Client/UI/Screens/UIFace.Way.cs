namespace Qingshi.Client.UI;

// The way from the main city to where the player is. He may leave it for a fight, and finds it again as he left it.
partial class UIFace
{
    /// <summary>
    /// What lies over the main city, each screen over the one that led to it. Elsewhere it is the way that the player had gone when he left
    /// his city, but for what has ended since.
    /// </summary>
    public IReadOnlyList<OpenScreen> Way =>
        [.. (SceneMgr.Instance.SceneName == Scene.Main ? OverCity : _openings.FindAll(static opening => opening.Way == BackWay.City))
            .Select(opening => new OpenScreen(opening.Id, opening.Arguments, opening.IsWindow))];

    IEnumerable<Opening> OverCity => _openings.Skip(_openings.FindIndex(static opening => opening.Id == UIID.Main) + 1)
        .Where(static opening => opening.Way == BackWay.Here);

    /// <summary>Before another scene: the way over the main city falls asleep, and every other screen ends.</summary>
    public void LeaveScene()
    {
        if (SceneMgr.Instance.SceneName == Scene.Main)
        {
            foreach (var opening in OverCity)
            {
                opening.Way = BackWay.City;
                if (opening.State != ScreenState.Open || opening.Ctrl.OpensAnew) continue;
                opening.Ctrl.GetView()!.SetView(false);
                opening.State = ScreenState.Asleep;
            }
        }
        foreach (var ctrl in _register.Values)
            if (OpeningOf(ctrl) is not { State: ScreenState.Asleep }) Destroy(ctrl);
        _openings.RemoveAll(static opening => opening.Way != BackWay.City);
    }

    /// <summary>Back in the city: opens the last screen of a way. Those before it come when the player goes back to them.</summary>
    public void Return(IReadOnlyList<OpenScreen> way)
    {
        var left = _openings.FindAll(static opening => opening.Way == BackWay.City);
        foreach (var (id, arguments, _) in way)
        {
            var opening = left.Find(opening => opening.State == ScreenState.Asleep && opening.Id == id && opening.Arguments == arguments);
            if (opening == null) (opening = Begin(id)).Ctrl.SetParameters(opening.Arguments = arguments);
            opening.Way = BackWay.Here;
            BringForward(opening);
        }
        foreach (var opening in left)
            if (opening.Way == BackWay.City) Forget(opening);
        OpenWaiting();
    }

    /// <summary>Opens what the player has come back to, if it waits: a page with the windows over it.</summary>
    bool OpenWaiting()
    {
        bool waits = false;
        while (_openings.Skip(Ground).Where(static opening => opening.Way == BackWay.Here)
            .SkipWhile(static opening => opening.State == ScreenState.Open).ToArray() is { Length: > 0 } front)
        {
            waits = true;
            foreach (var opening in front) // whatever stands open over it comes in front again
            {
                if (_openings.Contains(opening)) Guarded.Call(() => Show(opening, forced: true, null));
                if (opening.State != ScreenState.Open) _openings.Remove(opening);
            }
        }
        return waits;
    }

    /// <summary>The player doesn't come back to a screen that he has left. If it sleeps, it ends as if he had closed it.</summary>
    void Forget(Opening opening)
    {
        if (opening.State == ScreenState.Asleep) Destroy(opening.Ctrl);
        _openings.Remove(opening);
    }
}
