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
    static UIFace? s_single;

    static UIFace() => NodeTree.Emptied += static () => s_single = null;

    public static UIFace GetSingleton() => s_single ??= new UIFace();

    /// <summary>Whether the player may use a function yet; the player's record answers once it is there.</summary>
    public static Func<OpenFunc, bool> IsOpened { get; set; } = _ => true;

    /// <summary>A screen was opened or came on top again: the tutorial looks whether it is its turn.</summary>
    public event Action<IUICtrl>? OnTop;

    readonly IUICtrl? _bar;

    /// <summary>What was asked for while an open screen had a question first: it opens when that one has closed.</summary>
    (UIID Behind, Action Open)? _next;

    UIFace()
    {
        RegisterMarked(typeof(UIFace).Assembly);
        _bar = GetCtrl(UIID.Navicat);
        ProcessCtrl.Instance.AddUpdate(this);
    }

    /// <summary>The screen that the player is busy with.</summary>
    public IUICtrl? Top => Front?.Ctrl;

    Opening? Front => _openings.FindLast(static opening => opening.Way == BackWay.Here);

    /// <summary>Whether a window with its dimmed ground stands open and no page covers it.</summary>
    public bool ShowsWindow => WindowHeight > 0;

    /// <summary>The height of the tallest such window, all of which stand in the middle; 0 without one.</summary>
    public float WindowHeight
    {
        get
        {
            float height = 0;
            foreach (var opening in _openings)
                if (opening.State == ScreenState.Open && opening.Ctrl.GetView() is { mask: not null } view && !IsCovered(opening))
                    height = Math.Max(height, view.Node.Box.Size.Y);
            return height;
        }
    }

    /// <summary>What fills the picture, if anything does.</summary>
    public UIViewBase? Page => Ground >= 0 ? _openings[Ground].Ctrl.GetView() : null;

    /// <summary>The place of the last screen that fills the picture; windows lie over it or wait beneath it.</summary>
    int Ground => _openings.FindLastIndex(static opening => opening is { Way: BackWay.Here, IsWindow: false });

    private protected override bool IsCovered(Opening opening) => opening.Way == BackWay.Here && _openings.IndexOf(opening) < Ground;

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
        var opening = OpeningOf(ctrl);
        if (opening is not { State: ScreenState.Open }) opening = Begin(id);
        else if (BeginsAnew(opening, args))
        {
            if (!ctrl.CheckClose())
            {
                _next = (id, () => Show(id, forced, barRow, args));
                return null;
            }
            CloseUI(opening, forced: true);
            opening = Begin(id);
        }
        if (args != null) ctrl.SetParameters(opening.Arguments = args);
        return Show(opening, forced, barRow);
    }

    IUICtrl Show(Opening opening, bool forced, UIConfig? barRow)
    {
        var (ctrl, isAside, woke) = (opening.Ctrl, opening.Row.IsAside(), opening.State == ScreenState.Asleep);
        if (!isAside) _next = null;
        CanvasView.graphic.TakesHits = false;
        try
        {
            OpenUI(opening, forced);
            if (!isAside) ApplyBar(barRow ?? opening.Row, ctrl);
            if (woke) ctrl.UpdateNavigation();
        }
        finally { CanvasView.graphic.TakesHits = true; }
        if (!isAside) OnTop?.Invoke(ctrl);
        return ctrl;
    }

    /// <summary>So that nothing stays of what it was opened with before: a window that waits beneath a page shows just that.</summary>
    bool BeginsAnew(Opening opening, object?[]? args) =>
        args != null && args.Length + opening.Arguments.Length > 0 && !opening.Ctrl.TakesOver || opening.IsWindow && IsCovered(opening);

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
        if (_openings.FindLast(opening => opening.Id == id) is not { } closed || closed.State == ScreenState.Opening) return;
        if (closed.State != ScreenState.Open)
        {
            Forget(closed);
            return;
        }
        if (!End(closed, forced: closed.Row.IsAside()) || closed.Row.IsAside()) return;
        TipsMgr.CloseTip(); // it told of something there
        if (_openings.Exists(static opening => opening.State == ScreenState.Opening)) return; // that lies over all others
        if (OpenWaiting() || Front is not { } front) return;
        if (closed.Row.Layer != CanvasLayer.Notices) OnTop?.Invoke(front.Ctrl);
        if (Front != front) return; // a listener has led elsewhere
        if (SceneMgr.Instance.Main is { } camera) camera.IsOn = front.Row.ShowMain != 0;
        if (front.IsWindow && !closed.IsWindow && Ground >= 0) ReturnBar(_openings[Ground]);
        if (closed.Row.Order != Opening.BarHidden || front.Row.Order != Opening.BarHidden) ReturnBar(front);
    }

    void ReturnBar(Opening to)
    {
        ApplyBar(to.Row, to.Ctrl);
        to.Ctrl.UpdateNavigation();
    }

    /// <summary>"Back" no longer leads to the screens that stand open now: what they showed is over.</summary>
    public void ForgetWayBack()
    {
        foreach (var opening in _openings)
            if (opening.Way == BackWay.Here) opening.Way = BackWay.None;
    }

    /// <summary>The bar's back button.</summary>
    public void CallBack()
    {
        ZEventSystem.Dispatch(EventConst.NAVIGATIONBACK);
        if (BackList is not [.., var top] way) return;
        if (SceneMgr.Instance.SceneName != Scene.Main && way.Count == 1)
        {
            // The player has come to this place by a screen of the city: back is what lay below that one.
            SceneMgr.Instance.ReturnToCity(Way.TakeWhile(screen => screen.Id != top));
            return;
        }
        Close(top);
        OpenWaiting();
    }

    /// <summary>The bar's home button. A screen that has a question first is closed before it leads home.</summary>
    public void CallHome()
    {
        foreach (var id in OpenList)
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
        var way = _openings.FindAll(static opening => opening.Way == BackWay.Here);
        ForgetWayBack(); // whatever closes leads back to nothing
        foreach (var opening in _openings.ToArray().Reverse())
            if (opening.State != ScreenState.Closed) Guarded.Call(() => CloseUI(opening, forced: true)); // one that fails stays open
        foreach (var opening in way) opening.Way = BackWay.Here;
        _openings.RemoveAll(static opening => opening is { State: ScreenState.Closed, Way: BackWay.None });
        Open(UIID.Main);
    }

    /// <summary>After a jump to a screen of that layer: closes the open ones on the layers below it.</summary>
    public void GoToPanel(int layer)
    {
        foreach (var id in OpenList.Reverse())
            if (GetCtrl(id)?.GetView() is { canvas: { } canvas } view && view.Exists() && canvas.Rank < layer) Close(id);
    }

    /// <summary>The bar lies just over its page, so whatever opens next lies over both.</summary>
    void ApplyBar(UIConfig row, IUICtrl screen)
    {
        if (_bar is not INavigationBar bar) return;
        if (row.Order == Opening.BarHidden)
        {
            if (_bar.GetView().Exists()) bar.Hide();
            return;
        }
        if (!_bar.IsOpen())
        {
            if (row.Order == Opening.BarBehind) return;
            OpenUI(Begin(UIID.Navicat), forced: true);
        }
        if (row.Order == Opening.BarInFront && screen.GetView()?.canvas is { } page && _bar.GetView()?.canvas is { } own)
            (own.Layer, own.Order) = (page.Layer, page.Order + OrderStep / 2);
        bar.Refresh(row);
    }
}
