using Qingshi.Client.Login;
using Qingshi.Client.Players;

namespace Qingshi.Client;

/// <summary>Puts the parts of the client together.</summary>
public static class Game
{
    const int QuitQuestion = 37;

    /// <summary>Lets the other processors begin with what the first screens show, while the window opens.</summary>
    /// <param name="updates">Where the server's newer content comes from; null for none.</param>
    public static void Prepare(Uri? updates = null)
    {
        PathUtil.KeepApart(updates);
        HotUpdate.Prepare();
        ResourceMgr.PrepareBackdrop();
        LacquerAndPaper.Use();
        LoginStage.Prepare();
    }

    /// <summary>The parts that outlive every scene: the process object and the root canvas with what connects them.</summary>
    public static void Create()
    {
        LacquerAndPaper.Use();
        var process = ProcessCtrl.Create();
        var canvas = CanvasView.Create();
        process.MemoryLow += () =>
        {
            UIFace.GetSingleton().RelsaseUI();
            ResourceMgr.Instance.ReleaseMemory();
        };
        process.ExitAsked += () => TipCtrl.AskOverAll(QuitQuestion, process.Quit);
        SceneMgr.Instance.Screens = new SceneScreens(canvas);
        Templates.Add("film", FilmClip.Make);
        Role.Connect();
        process.Node.Add<PublisherSdkHelper>().SetListener(process.Node.Name);
        AnalyzeMgr.Instance.Init();
        canvas.Reconnecting += () => Client.GetSiongleton().Login(isWish: true);
        Client.GetSiongleton().Signs = canvas;
        process.AddUpdate(ServerModules.Instance);
        process.AddUpdate(NotifyMgr.Instance);
        ServerModules.Instance.Announce(Moment.Connect);
        canvas.Node.Add<EscapeKey>();
        canvas.Node.Add<AnswerKey>();
    }

    /// <summary>Brings the bundles up to date, loads what is always needed, and opens the login scene.</summary>
    /// <param name="updates">Where newer bundles come from; null for nowhere.</param>
    /// <param name="server">Where players sign in, in place of what the tables say.</param>
    public static void Start(Uri? updates, (string Host, int Port)? server = null)
    {
        if (server is { } address) Client.GetSiongleton().LoginServer = address;
        ProcessCtrl.Instance.Node.Add<MemoryWatch>();
        var update = new HotUpdate(CanvasView.Instance, updates);
        update.GameReady += () =>
        {
            Client.GetSiongleton().ClientVer = update.GetClientVerInt();
            SceneMgr.Instance.LoadScene(Scene.Login);
        };
        new Node("HotUpdate", NodeTree.Lasting).Add(update);
    }

    /// <summary>Only loads what is always needed, at once: for single screens without the way to them.</summary>
    public static void Preload()
    {
        string? fault = null;
        bool ready = false;
        var done = new Listener(() => ready = true);
        ZEventSystem.Register(EventConst.ONGAMEPRELOADED, done, nameof(Listener.Hear));
        ResourceMgr.GamePreload(CanvasView.Instance, text => fault = text);
        for (var pause = new SpinWait(); !ready && fault == null; pause.SpinOnce()) NodeTree.Step(0);
        ZEventSystem.DeRegister(EventConst.ONGAMEPRELOADED, done);
        CanvasView.Instance.CloseLoading();
        if (fault != null) throw new InvalidOperationException(fault);
    }

    sealed class Listener(Action heard)
    {
        public void Hear() => heard();
    }
}
