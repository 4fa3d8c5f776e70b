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

    /// <summary>The screens that "back" walks through, the present one last.</summary>
    protected readonly List<UIID> backList = [];

    /// <summary>The screens that stand open, in the order of opening.</summary>
    protected readonly List<UIID> openList = [];

    /// <summary>They only grow: the screen opened last lies over all others of its layer.</summary>
    readonly Dictionary<string, int> layerOrder = CanvasView.Layers.ToDictionary(layer => layer, _ => 0);

    long _minute;

    public IReadOnlyList<UIID> BackList => backList;
    public IReadOnlyList<UIID> OpenList => openList;
    public IReadOnlyDictionary<UIID, IUICtrl> Screens => _register;

    protected void Registration(UIID id, IUICtrl ctrl) => _register.Add(id, ctrl);

    protected void RegisterMarked(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            foreach (var mark in type.GetCustomAttributes<ScreenAttribute>())
                Registration(mark.Id, (IUICtrl)Activator.CreateInstance(type)!);
    }

    public IUICtrl? GetCtrl(UIID id) => _register.GetValueOrDefault(id);

    protected static UIConfig? Row(UIID id) => JsonMgr.GetSingleton().GetUIConfigByID((int)id);

    protected UIConfig? OpenUI(UIID id, bool forced)
    {
        if (!forced) SoundMgr.Instance.PlaySound(OpenSound);
        var ctrl = _register[id];
        if (Row(id) is not { } row) return null;
        if (!layerOrder.ContainsKey(row.Layer)) throw new InvalidOperationException($"{id} lies on no layer: \"{row.Layer}\"");
        if (!ctrl.GetView().Exists()) MakeView(ctrl, row);
        var view = ctrl.GetView()!;
        view.SetOrder(layerOrder[row.Layer] += OrderStep);
        if (ctrl.IsOpen() && !ctrl.Sleeps)
        {
            ctrl.OnRepeat();
            EDebug.Log("已经打开这个UI");
        }
        else
        {
            view.SetView(true);
            try
            {
                if (!ctrl.Sleeps)
                {
                    view.Appear();
                    ctrl.OnOpen();
                }
                view.Seen = (News.Count, Client.GetSiongleton().LineNumber);
                ctrl.Ask();
                view.Redraw();
            }
            catch
            {
                view.SetView(false); // what isn't open could never be closed
                ctrl.isOpen = false; // one that was woken had stayed open
                view.Listeners.Close();
                throw;
            }
            finally { ctrl.Sleeps = false; }
            openList.Add(id);
        }
        if (backList.Remove(id)) backList.Add(id);
        else if (row.Layer is CanvasLayer.Screens or CanvasLayer.Default)
        {
            EDebug.LogFormat("Add into OpenList {0}", id);
            backList.Add(id);
        }
        return row;
    }

    /// <summary>Once a frame: what is open asks again on a new line, and shows the news as soon as nothing covers it.</summary>
    public void Update()
    {
        long minute = TimeMgr.GetUtcServerTime() / 60;
        if (minute != _minute) News.Touch(); // ages grow by themselves
        _minute = minute;
        var line = Client.GetSiongleton();
        for (int i = 0; i < openList.Count; i++)
        {
            var id = openList[i];
            if (_register[id] is not { } ctrl || ctrl.GetView() is not { } view || !view.Exists()) continue;
            if (view.Seen.Line != line.LineNumber && line.IsLogin)
            {
                view.Seen.Line = line.LineNumber;
                Guarded.Call(ctrl.Ask);
            }
            if (view.Seen.News == News.Count || IsCovered(id)) continue;
            view.Seen.News = News.Count;
            Guarded.Call(view.Redraw);
        }
    }

    /// <summary>Whether a page lies over it, so that nobody sees it.</summary>
    protected abstract bool IsCovered(UIID id);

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

    protected bool CloseUI(IUICtrl ctrl, bool forced)
    {
        if (!ctrl.IsOpen()) return false;
        if (!forced)
        {
            if (!ctrl.CheckClose()) return false;
            SoundMgr.Instance.PlaySound(CloseSound);
        }
        foreach (var (id, question) in _register)
            if (question.Asker == ctrl && CloseUI(question, forced: true)) Drop(id, question);
        ctrl.OnClose();
        ctrl.Asker = null;
        if (ctrl.GetView() is not { } view || !view.Exists()) return false;
        view.Listeners.Close();
        view.SetView(false);
        ctrl.isOpen = false;
        ZEventSystem.Dispatch(EventConst.ONCLOSE, ctrl);
        return true;
    }

    /// <summary>Takes a screen that has closed off the lists, and its view away unless that is kept.</summary>
    protected void Drop(UIID id, IUICtrl ctrl)
    {
        backList.Remove(id);
        openList.Remove(id);
        if (ctrl.GetView()!.config.Destroy == 0) ctrl.OnDestroy();
    }

    /// <summary>Only hides a screen: it stays open through other scenes, until it is shown again or forgotten.</summary>
    protected static void FallAsleep(IUICtrl ctrl)
    {
        ctrl.GetView()!.SetView(false);
        ctrl.Sleeps = true;
    }

    /// <summary>Ends a screen that the player doesn't come back to as if he had closed it.</summary>
    protected void ForgetAsleep(IUICtrl ctrl)
    {
        if (!ctrl.Sleeps) return;
        ctrl.Sleeps = false;
        Destroy(ctrl);
    }

    /// <summary>Closes and destroys every screen before a new scene, but for those asleep.</summary>
    public virtual void DestroyUI()
    {
        foreach (var ctrl in _register.Values)
            if (!ctrl.Sleeps) Destroy(ctrl);
        backList.Clear();
        openList.Clear();
    }

    /// <summary>A screen that fails is logged and goes all the same.</summary>
    void Destroy(IUICtrl ctrl)
    {
        Guarded.Call(() => CloseUI(ctrl, forced: true));
        if (ctrl.GetView() != null && !Guarded.Call(ctrl.OnDestroy) && ctrl.GetView() is { } left)
        {
            if (left.Exists()) left.Node.DestroyNow();
            ctrl.SetView(null);
        }
        ctrl.isOpen = false;
    }

    /// <summary>Memory is short: destroys the views of all closed screens but the navigation bar's.</summary>
    public void RelsaseUI()
    {
        foreach (var (id, ctrl) in _register)
        {
            if (id == UIID.Navicat || ctrl.IsOpen() || ctrl.GetView() == null) continue;
            Guarded.Call(ctrl.OnDestroy);
            backList.Remove(id);
            openList.Remove(id);
        }
    }
}
