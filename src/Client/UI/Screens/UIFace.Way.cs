namespace Qingshi.Client.UI;

// The way from the main city to where the player is. He may leave it for a fight, and finds it again as he left it.
partial class UIFace
{
    /// <summary>Screens on the way back that the player had left with his city. They open when he returns to them.</summary>
    readonly HashSet<UIID> _waiting = [];

    /// <summary>The screens over the main city that "back" walks through.</summary>
    public IReadOnlyList<OpenScreen> Way =>
        [.. backList.Skip(backList.IndexOf(UIID.Main) + 1)
            .Select(id => new OpenScreen(id, _register[id].OpenedWith, Row(id)?.Order == BarBehind))];

    /// <summary>Before another scene: the way over the main city falls asleep, and every other screen ends.</summary>
    public void LeaveScene()
    {
        if (SceneMgr.Instance.SceneName == Scene.Main)
        {
            foreach (var screen in Way)
                if (_register[screen.Id] is { OpensAnew: false } ctrl && ctrl.IsOpen()) FallAsleep(ctrl);
        }
        _waiting.Clear();
        base.DestroyUI();
    }

    /// <summary>Opens the last screen of a way. Those before it come when the player goes back to them.</summary>
    public void Return(IReadOnlyList<OpenScreen> way)
    {
        foreach (var (id, arguments, _) in way)
        {
            var ctrl = _register[id];
            if (ctrl.OpenedWith != arguments) ForgetAsleep(ctrl);
            ctrl.OpenedWith = arguments;
            backList.Remove(id);
            backList.Add(id);
            _waiting.Add(id);
        }
        if (SceneMgr.Instance.SceneName == Scene.Main)
            foreach (var (id, ctrl) in _register)
                if (!_waiting.Contains(id)) ForgetAsleep(ctrl);
        OpenWaiting();
    }

    /// <summary>Opens what the player has come back to, if it waits: a page with the windows over it.</summary>
    bool OpenWaiting()
    {
        bool waits = false;
        while (backList[Math.Max(0, Ground)..] is var front && front.FindIndex(_waiting.Contains) is >= 0 and var first)
        {
            waits = true;
            foreach (var id in front[first..]) // whatever stands open over it comes in front again
            {
                if (!_waiting.Remove(id) && !_register[id].IsOpen()) continue;
                if (!Guarded.Call(() => Show(id, forced: true, null, _register[id].OpenedWith))) backList.Remove(id);
            }
        }
        return waits;
    }

    void ForgetWay()
    {
        _waiting.Clear();
        foreach (var ctrl in _register.Values) ForgetAsleep(ctrl);
    }
}
