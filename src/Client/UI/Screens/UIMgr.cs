using System.Reflection;
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.UI;

/// <summary>The registry of screens and the plain steps of opening and closing; <see cref="UIFace"/> navigates with them.</summary>
public abstract class UIMgr : IUpdate
{
    /// <summary>Places between two screens of a layer.</summary>
    protected const int OrderStep = 10;

    const int OpenSound = 100601, CloseSound = 100602;

    protected readonly SortedDictionary<UIID, IUICtrl> _register = [];

    private protected readonly List<Opening> _openings = [];

    /// <summary>They only grow: the screen opened last lies over all others of its layer.</summary>
    readonly Dictionary<string, int> layerOrder = CanvasView.Layers.ToDictionary(layer => layer, _ => 0);

    long _minute;

    /// <summary>The screens that "back" walks through, the present one last.</summary>
    public IReadOnlyList<UIID> BackList => backList;

    /// <summary>The screens that stand open, the one that was opened last at the end.</summary>
    public IReadOnlyList<UIID> OpenList => openList;

    // Scripts know the two by these names, and as plain lists.
    protected List<UIID> backList => Listed(static opening => opening.Way == BackWay.Here);
    protected List<UIID> openList => Listed(static opening => opening.State == ScreenState.Open);

    List<UIID> Listed(Predicate<Opening> which) => _openings.FindAll(which).ConvertAll(static opening => opening.Id);

    public IReadOnlyDictionary<UIID, IUICtrl> Screens => _register;

    protected void Registration(UIID id, IUICtrl ctrl) => _register.Add(id, ctrl);

    protected void RegisterMarked(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            foreach (var mark in type.GetCustomAttributes<ScreenAttribute>())
                Registration(mark.Id, (IUICtrl)Activator.CreateInstance(type)!);
    }

    public IUICtrl? GetCtrl(UIID id) => _register.GetValueOrDefault(id);

    /// <summary>What a screen shows at present, also while it sleeps; null when it is closed.</summary>
    internal Opening? OpeningOf(IUICtrl ctrl) => _openings.Find(opening => opening.Ctrl == ctrl && opening.State != ScreenState.Closed);

    /// <summary>For a screen that doesn't stand open: it begins anew, whatever waited there.</summary>
    private protected Opening Begin(UIID id)
    {
        var ctrl = _register[id];
        if (OpeningOf(ctrl) != null) Destroy(ctrl);
        _openings.RemoveAll(opening => opening.Id == id && opening.Way != BackWay.City);
        return new(id, ctrl, JsonMgr.GetSingleton().GetUIConfigByID((int)id) ?? throw new InvalidOperationException($"ui表没有ID ----{id}"));
    }

    /// <summary>Opens or wakes a screen, and brings it forward. One that fails isn't open.</summary>
    private protected void OpenUI(Opening opening, bool forced)
    {
        if (!forced) SoundMgr.Instance.PlaySound(OpenSound);
        var (ctrl, row) = (opening.Ctrl, opening.Row);
        if (!layerOrder.ContainsKey(row.Layer)) throw new InvalidOperationException($"{opening.Id} lies on no layer: \"{row.Layer}\"");
        if (!ctrl.GetView().Exists()) MakeView(ctrl, row);
        var view = ctrl.GetView()!;
        view.SetOrder(layerOrder[row.Layer] += OrderStep);
        if (opening.Way != BackWay.Here && row.Layer is CanvasLayer.Screens or CanvasLayer.Default)
        {
            EDebug.LogFormat("Add into OpenList {0}", opening.Id);
            opening.Way = BackWay.Here;
        }
        BringForward(opening);
        if (opening.State == ScreenState.Open)
        {
            ctrl.OnRepeat();
            EDebug.Log("已经打开这个UI");
            return;
        }
        bool sleeps = opening.State == ScreenState.Asleep;
        opening.State = ScreenState.Opening;
        view.SetView(true);
        try
        {
            if (!sleeps)
            {
                view.Appear();
                ctrl.OnOpen();
            }
            opening.Seen = (News.Count, Client.GetSiongleton().LineNumber);
            ctrl.Ask();
            view.Redraw();
        }
        catch
        {
            view.SetView(false); // what isn't open could never be closed
            view.Listeners.Close();
            _openings.Remove(opening);
            throw;
        }
        opening.State = ScreenState.Open;
    }

    private protected void BringForward(Opening opening)
    {
        _openings.Remove(opening);
        _openings.Add(opening);
    }

    /// <summary>Once a frame: what is open asks again on a new line, and shows the news as soon as nothing covers it.</summary>
    public void Update()
    {
        long minute = TimeMgr.GetUtcServerTime() / 60;
        if (minute != _minute) News.Touch(); // ages grow by themselves
        _minute = minute;
        var line = Client.GetSiongleton();
        for (int i = 0; i < _openings.Count; i++)
        {
            var opening = _openings[i];
            if (opening.State != ScreenState.Open || opening.Ctrl.GetView() is not { } view || !view.Exists()) continue;
            if (opening.Seen.Line != line.LineNumber && line.IsLogin)
            {
                opening.Seen.Line = line.LineNumber;
                Guarded.Call(opening.Ctrl.Ask);
            }
            if (opening.Seen.News == News.Count || IsCovered(opening)) continue;
            opening.Seen.News = News.Count;
            Guarded.Call(view.Redraw);
        }
    }

    /// <summary>Whether a page lies over it, so that nobody sees it.</summary>
    private protected abstract bool IsCovered(Opening opening);

    static void MakeView(IUICtrl ctrl, UIConfig row)
    {
        var root = ResourceMgr.Instance.Place(row.Resid, CanvasView.CanvasRoot)
            ?? throw new InvalidOperationException($"加载UI资源出错 -------- {row.Resid}");
        var view = root.Get<UIViewBase>() ?? throw new InvalidOperationException($"{root.Name} has no view component");
        view.OnCreate();
        ctrl.SetView(view);
        ctrl.OnInit();
        view.Listeners.Keep();
        view.AddComponent(row);
    }

    /// <summary>Its place on the way back stays; <see cref="End"/> takes that away, too.</summary>
    private protected bool CloseUI(Opening opening, bool forced)
    {
        var ctrl = opening.Ctrl;
        if (!forced)
        {
            if (!ctrl.CheckClose()) return false;
            SoundMgr.Instance.PlaySound(CloseSound);
        }
        foreach (var question in _openings.FindAll(other => other.Asker == ctrl)) End(question, forced: true);
        ctrl.OnClose();
        if (ctrl.GetView() is { } view && view.Exists())
        {
            view.Listeners.Close();
            view.SetView(false);
        }
        opening.State = ScreenState.Closed;
        ZEventSystem.Dispatch(EventConst.ONCLOSE, ctrl);
        return true;
    }

    /// <summary>The player is done with a screen. Its view goes unless that is kept.</summary>
    private protected bool End(Opening opening, bool forced)
    {
        bool hasView = opening.State != ScreenState.Closed;
        if (hasView && !CloseUI(opening, forced)) return false;
        _openings.Remove(opening);
        if (hasView && opening.Row.Destroy == 0) opening.Ctrl.OnDestroy();
        return true;
    }

    /// <summary>Closes and destroys every screen.</summary>
    public void DestroyUI()
    {
        foreach (var ctrl in _register.Values) Destroy(ctrl);
        _openings.Clear();
    }

    /// <summary>A screen that fails is logged and goes all the same.</summary>
    private protected void Destroy(IUICtrl ctrl)
    {
        if (OpeningOf(ctrl) is { } opening)
        {
            Guarded.Call(() => CloseUI(opening, forced: true));
            opening.State = ScreenState.Closed;
        }
        if (ctrl.GetView() == null || Guarded.Call(ctrl.OnDestroy) || ctrl.GetView() is not { } left) return;
        if (left.Exists()) left.Node.DestroyNow();
        ctrl.SetView(null);
    }

    /// <summary>Memory is short: destroys the views of all closed screens but the navigation bar's.</summary>
    public void RelsaseUI()
    {
        foreach (var (id, ctrl) in _register)
        {
            if (id == UIID.Navicat || ctrl.IsOpen() || ctrl.GetView() == null) continue;
            Guarded.Call(ctrl.OnDestroy);
            _openings.RemoveAll(opening => opening.Id == id && opening.Way == BackWay.Here);
        }
    }
}
