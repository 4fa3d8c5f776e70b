using Qingshi.Tables;

namespace Qingshi.Client.UI;

/// <summary>
/// The root of the interface, there for the whole run: parent of every screen, and owner of what belongs to none of them:
/// the loading panel, the waiting and reconnect signs, notices and the change of fighting power.
/// </summary>
public sealed partial class CanvasView : CanvasViewBase, IStartView, IWaitingSigns
{
    /// <summary>The canvas is older than any bundle, so it takes its pictures when it first needs them.</summary>
    const int RunnerPicture = 21291, EnvelopePicture = 21292;

    /// <summary>From back to front.</summary>
    public static readonly string[] Layers =
        [CanvasLayer.Default, CanvasLayer.Screens, CanvasLayer.Overlays, CanvasLayer.Notices, CanvasLayer.Guide];

    public static CanvasView Instance { get; private set; } = null!;

    /// <summary>The parent of every screen.</summary>
    public static Node CanvasRoot => Instance.Node;

    /// <summary>Its hits are switched off while a screen opens.</summary>
    public static Canvas graphic { get; private set; } = null!;

    readonly Dictionary<int, int> _waitingData = [];

    /// <summary>The player asks for another try after the line was lost.</summary>
    public event Action? Reconnecting;

    /// <summary>The player opens the red envelope that waits for him.</summary>
    public event Action? EnvolopeClicked;

    /// <summary>Whoever has put a sign of his own on the canvas takes it away.</summary>
    public event Action? SignsHidden;

    /// <summary>Builds the root canvas into the lasting part of the world.</summary>
    public static CanvasView Create()
    {
        Canvas.LayerNames = Layers;
        using var layout = new StreamReader(typeof(CanvasView).Assembly.GetManifestResourceStream("CanvasView.xml")!);
        Layouts.Add(nameof(CanvasView), layout.ReadToEnd());
        var view = Layouts.Make<CanvasView>(NodeTree.Lasting);
        view.Node.Name = "Canvas";
        return view;
    }

    protected override void Created()
    {
        Instance = this;
        graphic = Node.GetOrAdd<Canvas>();
        _notices = notice_pop.Get<PopTextMgr>()!;
        (_noticePlace, _noticePitch) = (notice_pop.Box.Position, _notices.Pitch);
        // In 160 ms, then 1600 ms of reading, out in 240 ms while it rises.
        _notices.AnimAlpha = new(new(0, 0, 0, 12.5f), new(.08f, 1, 12.5f, 0), new(.88f, 1, 0, -8.3f), new(1, 0, -8.3f, 0));
        _notices.AnimY = new(new(.88f, 0, 0, 8.3f), new(1, 1, 8.3f, 0));
        Button.Refused = why => AddNotice(why, 0);
        Control.Hurried = () => AddNotice("別急，先看清楚，停一下再點。", 0);
        InputField.Overfilled = most => AddNotice($"最多{most}個字，多出的沒有寫進去。", 0);
        leave_btn.Clicked = () => ProcessCtrl.Instance.Quit();
        envolope_btn.Clicked = () => EnvolopeClicked?.Invoke();
        update_btn.Clicked = OnUpdateClick;
        Run(ShowTitle());
        CloseLoading();
        OpenConnect(false);
        WaitObj.Active = FightPower_obj.Active = false;
        Input.KeyDown += ToggleLog;
        Log.Written += AddLog;
        ZEventSystem.Register(EventConst.ONHEROFIGHTPOWERCHANGE, this, nameof(OnHeroFightPowerChange));
    }

    protected override void Destroyed()
    {
        Input.KeyDown -= ToggleLog;
        Log.Written -= AddLog;
    }

    public bool IsOpenConnect { get; private set; }

    /// <summary>The line is gone for now: offers to connect again.</summary>
    public void OpenConnect(bool open, string? unreachable = null)
    {
        IsOpenConnect = open;
        string text = unreachable == null ? "與伺服器的連線中斷了。" : $"連不上伺服器 {unreachable}\n請確認位址無誤、伺服器已經啟動。";
        if (open) Ask(text + "\n一連上就會自動繼續。", "重新連線", OnClickReConnection);
        else ConnectObj.Active = false;
    }

    void OnClickReConnection() => Reconnecting?.Invoke();

    /// <summary>The game can't begin: says why, with the choice to try again or to leave.</summary>
    public void AskRetry(string text, Action retry) => Ask(text, "重試", retry);

    void Ask(string text, string again, Action action)
    {
        (ask_txt.Text, again_txt.Text, ConnectObj.Active) = (text, again, true);
        again_btn.Clicked = () =>
        {
            OpenConnect(false);
            action();
        };
    }

    /// <summary>One more request of a module waits for its answer.</summary>
    public void OpenWaiting(int module)
    {
        _waitingData[module] = _waitingData.GetValueOrDefault(module) + 1;
        WaitObj.Active = true;
    }

    /// <summary>A module has answered. Its last answer takes the sign away, even while another module waits.</summary>
    public void CloseWaiting(int module)
    {
        if (!_waitingData.TryGetValue(module, out int count)) return;
        if (count > 1)
        {
            _waitingData[module] = count - 1;
            return;
        }
        _waitingData.Remove(module);
        WaitObj.Active = false;
    }

    /// <summary>For a wait that no module answers; the counts stay as they are.</summary>
    public void OpenSDKWaiting(bool open) => WaitObj.Active = open;

    public void ClearWaiting()
    {
        _waitingData.Clear();
        WaitObj.Active = false;
    }

    public void LoseWaiting()
    {
        if (_waitingData.Count > 0) AddNotice("連線中斷，剛才的命令也許沒有送到，請再確認一次。", 0);
        ClearWaiting();
    }

    /// <summary>Shows the button of a red envelope.</summary>
    public void OpenEnvolope(bool open)
    {
        if (open) envolope_img.Show(EnvelopePicture);
        Envolope_obj.Active = open;
    }

    /// <summary>Nothing but the screens is left.</summary>
    public void HideSigns()
    {
        CloseLoading();
        OpenConnect(false);
        OpenUpdate(false, "");
        ClearWaiting();
        OpenEnvolope(false);
        ForgetFightPower();
        SignsHidden?.Invoke();
    }

    public bool IsWaiting => WaitObj.Active;
}
