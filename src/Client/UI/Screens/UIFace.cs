using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.UI;

/// <summary>What the registry asks of the navigation bar; its controller is one of the screens.</summary>
public interface INavigationBar
{
    void Refresh(UIConfig row);
    void Hide();
}

/// <summary>
/// Opens and closes the screens: <c>UIFace.GetSingleton().Open(UIID.Bag)</c>. One that takes arguments is opened by its controller,
/// as <c>ItemCtrl.Open(itemId)</c>.
/// </summary>
public sealed partial class UIFace : UIMgr
{
    /// <summary>What a screen's row says of the bar: it lies over a page, stays behind a window, or is hidden.</summary>
    const int BarInFront = 0, BarBehind = 1, BarHidden = 2;

    static UIFace? s_single;

    public static UIFace GetSingleton() => s_single ??= new UIFace();

    public static void Forget() => s_single = null;

    /// <summary>Whether the player may use a function yet; the player's record answers once it is there.</summary>
    public static Func<OpenFunc, bool> IsOpened { get; set; } = _ => true;

    /// <summary>A screen was opened or came on top again: the tutorial looks whether it is its turn.</summary>
    public event Action<IUICtrl>? OnTop;

    readonly IUICtrl? _bar;

    /// <summary>A screen is opening, and will lie over whatever it closes: that leads back to nothing then.</summary>
    bool _opens;

    /// <summary>What was asked for while an open screen had a question first: it opens when that one has closed.</summary>
    (UIID Behind, Action Open)? _next;

    UIFace()
    {
        RegisterMarked(typeof(UIFace).Assembly);
        _bar = GetCtrl(UIID.Navicat);
        ProcessCtrl.Instance.AddUpdate(this);
    }

    /// <summary>The screen that the player is busy with.</summary>
    public IUICtrl? Top => backList.Count > 0 ? _register[backList[^1]] : null;

    /// <summary>Whether a window with its dimmed ground stands open and no page covers it.</summary>
    public bool ShowsWindow => WindowHeight > 0;

    /// <summary>The height of the tallest such window, all of which stand in the middle; 0 without one.</summary>
    public float WindowHeight
    {
        get
        {
            float height = 0;
            foreach (var id in openList)
                if (_register[id].GetView() is { mask: not null } view && !IsCovered(id)) height = Math.Max(height, view.Node.Box.Size.Y);
            return height;
        }
    }

    /// <summary>What fills the picture, if anything does.</summary>
    public UIViewBase? Page => Ground is >= 0 and var place ? _register[backList[place]].GetView() : null;

    /// <summary>The last of the screens that fill the picture; windows lie over it or wait beneath it.</summary>
    int Ground => backList.FindLastIndex(static id => Row(id)?.Order != BarBehind);

    protected override bool IsCovered(UIID id) => backList.IndexOf(id) is >= 0 and var place && place < Ground;

    public IUICtrl? Open(UIID id, params object?[] args) => Open(id, null, args);

    /// <summary>The same under a name without overloads, for scripts.</summary>
    public IUICtrl? LuaOpen(UIID id, UIConfig? barRow, object?[] args) => Open(id, barRow, args);

    /// <summary>
    /// Opens a screen, or brings it forward. A function that isn't open yet, or isn't built, answers with its notice and null.
    /// </summary>
    public IUICtrl? Open(UIID id, UIConfig? barRow, object?[] args)
    {
        if (WhyClosed(id) is not { } why) return Show(id, forced: false, barRow, args);
        CanvasView.Instance.AddNotice(why, 0);
        return null;
    }

    /// <summary>From which level on the player may open a screen, if he may not yet; else null.</summary>
    public static string? WhyClosed(UIID id)
    {
        var tables = JsonMgr.GetSingleton();
        return tables.GetFuncByUID((int)id) is { } function && !IsOpened(function)
            ? tables.OpensAt(function.openlevel, function.name) : null;
    }

    /// <summary>What a number without a screen says.</summary>
    public const string Coming = "敬請期待";

    /// <summary>Opens without gate, sound or arguments: the first screen of a scene.</summary>
    public IUICtrl? ForceOpen(UIID id) => Show(id, forced: true, null, null);

    IUICtrl? Show(UIID id, bool forced, UIConfig? barRow, object?[]? args)
    {
        if (GetCtrl(id) is not { } ctrl)
        {
            EDebug.LogWarning($"没有注册UI ---{id}");
            CanvasView.Instance.AddNotice(Coming, 0);
            return null;
        }
        _waiting.Remove(id);
        if (args != ctrl.OpenedWith) ForgetAsleep(ctrl);
        bool sleeps = ctrl.Sleeps;
        if (id is not (UIID.Tips or UIID.Notice)) _next = null;
        CanvasView.graphic.TakesHits = false;
        try
        {
            if (!sleeps && ctrl.IsOpen() && BeginsAnew(id, ctrl, args))
            {
                if (!ctrl.CheckClose())
                {
                    _next = (id, () => Show(id, forced, barRow, args));
                    return null;
                }
                if (!CloseUI(ctrl, forced: true)) return null;
                openList.Remove(id);
            }
            if (args != null && !sleeps) ctrl.SetParameters(ctrl.OpenedWith = args);
            var row = OpenOver(id, forced);
            if (id is not (UIID.Tips or UIID.Notice)) ApplyBar(barRow ?? row, ctrl); // a tip changes nothing of the screen below
            if (sleeps) ctrl.UpdateNavigation();
        }
        finally { CanvasView.graphic.TakesHits = true; }
        if (id != UIID.Notice) OnTop?.Invoke(ctrl);
        ctrl.isOpen = true;
        return ctrl;
    }

    UIConfig OpenOver(UIID id, bool forced)
    {
        bool within = _opens;
        _opens = true;
        try
        {
            return OpenUI(id, forced) ?? throw new InvalidOperationException($"ui表没有ID ----{id}");
        }
        finally { _opens = within; }
    }

    /// <summary>So that nothing stays of what it was opened with before: a window that waits beneath a page shows just that.</summary>
    bool BeginsAnew(UIID id, IUICtrl ctrl, object?[]? args) =>
        args != null && args.Length + ctrl.OpenedWith.Length > 0 && !ctrl.TakesOver || Row(id)?.Order == BarBehind && IsCovered(id);

    public void Close(UIID id)
    {
        var next = _next;
        Leave(id);
        if (next is not { } asked || asked.Behind != id || _register[id].IsOpen()) return;
        _next = null;
        NodeTree.AtFrameEnd(asked.Open); // whoever closes it may still be busy with it
    }

    /// <summary>The player was asked before he left, and doesn't leave after all: what he had asked for is forgotten.</summary>
    public void Stay() => _next = null;

    void Leave(UIID id)
    {
        if (_waiting.Remove(id)) backList.Remove(id);
        if (GetCtrl(id) is not { } ctrl) return;
        if (ctrl.Sleeps) SceneMgr.Instance.LeaveOut(id);
        ForgetAsleep(ctrl);
        if (!CloseUI(ctrl, forced: id == UIID.Notice)) return;
        if (id != UIID.Notice) TipsMgr.CloseTip(); // it told of something there
        var closed = ctrl.GetView()!.config;
        Drop(id, ctrl);
        if (_opens || id == UIID.Notice) return; // what opens lies over all others, and a notice only passes by
        if (OpenWaiting()) return;
        if (backList.Count == 0 || GetCtrl(backList[^1]) is not { } top || Row(backList[^1]) is not { } topRow) return;
        if (closed.Layer != CanvasLayer.Notices) OnTop?.Invoke(top);
        if (backList.Count == 0 || _register[backList[^1]] != top) return; // a listener has led elsewhere
        if (SceneMgr.Instance.Main is { } camera) camera.IsOn = topRow.ShowMain != 0;
        if (topRow.Order == BarBehind && closed.Order != BarBehind && Ground >= 0) ReturnBar(backList[Ground]);
        if (closed.Order != BarHidden || topRow.Order != BarHidden) ReturnBar(backList[^1]);
    }

    void ReturnBar(UIID to)
    {
        var ctrl = _register[to];
        ApplyBar(Row(to)!, ctrl);
        ctrl.UpdateNavigation();
    }

    /// <summary>"Back" no longer leads to the screens that stand open now: what they showed is over.</summary>
    public void ForgetWayBack() => backList.Clear();

    /// <summary>The bar's back button.</summary>
    public void CallBack()
    {
        ZEventSystem.Dispatch(EventConst.NAVIGATIONBACK);
        if (SceneMgr.Instance.SceneName != Scene.Main && backList.Count == 1)
        {
            // The player has come to this place by a screen of the city: back is what lay below that one.
            SceneMgr.Instance.ReturnToCity(SceneMgr.Instance.WayBack.TakeWhile(screen => screen.Id != backList[0]));
            return;
        }
        if (backList.Count == 0) return;
        Close(backList[^1]);
        if (backList.Count > 0 && GetCtrl(backList[^1]) is { } below && !below.IsOpen()) Open(backList[^1], below.OpenedWith);
    }

    /// <summary>The bar's home button. A screen that has a question first is closed before it leads home.</summary>
    public void CallHome()
    {
        foreach (var id in openList)
        {
            if (_register[id].CheckClose()) continue;
            _next = (id, GoHome);
            return;
        }
        GoHome();
    }

    /// <summary>Back to the main city at once: every screen is hidden, and the main one opened.</summary>
    public void GoHome()
    {
        if (SceneMgr.Instance.SceneName != Scene.Main)
        {
            SceneMgr.Instance.LoadScene(Scene.Main);
            return;
        }
        ForgetWay();
        // One that fails stays open and doesn't keep the player from home.
        foreach (var id in openList.ToArray().Reverse())
        {
            Guarded.Call(() =>
            {
                if (CloseUI(_register[id], forced: true)) openList.Remove(id);
            });
        }
        Open(UIID.Main);
    }

    public override void DestroyUI()
    {
        ForgetWay();
        base.DestroyUI();
    }

    /// <summary>After a jump to a screen of that layer: closes the open ones on the layers below it.</summary>
    public void GoToPanel(int layer)
    {
        foreach (var id in openList.ToArray().Reverse())
            if (GetCtrl(id)?.GetView() is { canvas: { } canvas } view && view.Exists() && canvas.Rank < layer) Close(id);
    }

    /// <summary>The bar lies just over its page, so whatever opens next lies over both.</summary>
    void ApplyBar(UIConfig row, IUICtrl screen)
    {
        if (_bar is not INavigationBar bar) return;
        if (row.Order == BarHidden)
        {
            if (_bar.GetView().Exists()) bar.Hide();
            return;
        }
        if (!_bar.IsOpen())
        {
            if (row.Order == BarBehind) return;
            OpenUI(UIID.Navicat, forced: true);
        }
        if (row.Order == BarInFront && screen.GetView()?.canvas is { } page && _bar.GetView()?.canvas is { } own)
            (own.Layer, own.Order) = (page.Layer, page.Order + OrderStep / 2);
        bar.Refresh(row);
        _bar.isOpen = true;
    }
}
