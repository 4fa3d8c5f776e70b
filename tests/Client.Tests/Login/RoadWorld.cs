using System.Text.RegularExpressions;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Assets;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Server;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Login;

/// <summary>
/// A player before the game with a real server behind it. He knows only what is on the screen: he reads, clicks what he
/// reads, and types.
/// </summary>
sealed class RoadWorld : IDisposable
{
    const double Patience = 40;

    readonly string _folder = Directory.CreateTempSubdirectory("qingshi").FullName;
    GameServer? _server;
    (int Login, int Game) _ports;
    GameWorld _world;

    public RoadWorld(Func<ServerOptions, ServerOptions>? change = null)
    {
        Change = change ?? (options => options);
        _world = new GameWorld();
        StartServer();
        Enter();
    }

    Func<ServerOptions, ServerOptions> Change { get; }

    public ScreenDriver Driver => _world.Driver;

    /// <summary>What the log holds of failures and errors.</summary>
    public string Failures => _world.Failures;

    /// <summary>Seconds of the game since it was started last.</summary>
    public double Played { get; private set; }

    public void StartServer()
    {
        var options = new ServerOptions
        {
            DataFolder = _folder,
            Tables = new JsonMgr(new AssetBundle(Path.Combine(AppFolders.Package, "textasset.uab")).Load<string>),
            LoginPort = _ports.Login,
            GamePort = _ports.Game,
            Log = _ => { },
        };
        _server = Task.Run(() => GameServer.Start(Change(options))).GetAwaiter().GetResult();
        _ports = (_server.Login.Port, _server.Game.Port);
    }

    public void StopServer()
    {
        if (_server is { } server) Task.Run(async () => await server.DisposeAsync()).GetAwaiter().GetResult();
        _server = null;
    }

    /// <summary>Ends the program and starts it again on the same machine.</summary>
    public void Restart(bool otherMachine = false)
    {
        ProcessCtrl.Instance.OnQuit();
        Driver.Frames(2);
        _world = otherMachine ? new GameWorld() : _world.Again();
        Enter();
    }

    void Enter()
    {
        Played = 0;
        var login = JsonMgr.GetSingleton().GetClientCfg();
        (login.ip, login.port) = ("127.0.0.1", _ports.Login);
        LoginCtrl.ShouldLogin = true;
        SceneMgr.Instance.LoadScene(Scene.Login);
    }

    /// <summary>Plays on until this text can be read; another one may be waited for at the same time.</summary>
    public string Read(params string[] texts)
    {
        string? seen = null;
        Until(() => (seen = texts.FirstOrDefault(Sees)) != null);
        return seen!;
    }

    public bool Sees(string text) => Find(text) != null;

    /// <summary>Clicks where a text stands, once it can be read, and again until something shows that it worked.</summary>
    public void Click(string text, string? afterwards = null)
    {
        Read(text);
        Until(() =>
        {
            if (Find(text) is { } words) Driver.Click(words.Node.GetAbove<Control>()?.Node ?? words.Node);
            if (afterwards == null) return true;
            Wait(.5);
            return Sees(afterwards);
        });
    }

    /// <summary>Clicks through a dialogue to the line with these words, and beyond.</summary>
    public void ReadDialogue(string last)
    {
        Until(() => UIFace.GetSingleton().GetCtrl(UIID.Dialog)!.IsOpen());
        Until(() => Next(Sees(last)));
        Until(() => Next(!Sees(last)));

        bool Next(bool done)
        {
            if (done) return true;
            Driver.Click(new System.Numerics.Vector2(Display.Pixels.Width / 2, Display.Pixels.Height * .85f));
            Wait(.2);
            return false;
        }
    }

    public void Until(Func<bool> holds)
    {
        for (double end = Played + Patience; !holds(); Step())
            if (Played > end) throw new TimeoutException($"It doesn't come. {_world.Failures} There is: {string.Join(" | ", Texts().Select(label => label.Text))}");
    }

    /// <summary>Writes into the field that has this hint while it is empty.</summary>
    public void Type(string hint, string text)
    {
        InputField? empty = null;
        Until(() => (empty = World.Lasting.GetAll<InputField>().LastOrDefault(field => field.Running && field.Hint == hint)) != null);
        Write(empty!, text);
    }

    void Write(InputField field, string text)
    {
        Driver.Click(field.Node);
        Driver.Press(Key.A, KeyModifiers.Control);
        Driver.Press(Key.Delete);
        Driver.Type(text);
    }

    public void Wait(double seconds)
    {
        for (double end = Played + seconds; Played < end;) Step();
    }

    void Step()
    {
        Driver.Frames();
        Played += ScreenDriver.FrameTime;
        Thread.Sleep(1); // the server's turn
    }

    static Label? Find(string text) => Texts().LastOrDefault(label => Regex.Replace(label.Text, "<[^>]*>", "").Contains(text));

    static IEnumerable<Label> Texts() => World.Lasting.GetAll<Label>().Where(label => label.Running && label.Text.Length > 0 && label.Node.Layer != Layers.HideUI && label.Node.Live);

    public void Dispose()
    {
        StopServer();
        _world.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
