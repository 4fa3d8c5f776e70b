using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server;

namespace Qingshi.Playing;

/// <summary>So many of an item, by its number or its name: <c>(60401, 3)</c>, <c>(ItemID.Gold, 500)</c>.</summary>
public readonly record struct Goods(int Item, long Count)
{
    public static implicit operator Goods((int Item, long Count) goods) => new(goods.Item, goods.Count);

    public static implicit operator Goods((ItemID Item, long Count) goods) => new((int)goods.Item, goods.Count);
}

/// <summary>
/// A player before the game with the real server behind it. Both live on one clock that only the test moves, and in step: what
/// was asked in one frame is answered in the next. An error in either log fails the test unless it was expected.
/// </summary>
public sealed partial class PlayWorld : ScreenPlayer, IDisposable
{
    /// <summary>The account and role name of the player who begins in the city.</summary>
    public const string Name = "趙子龍";

    readonly GameWorld _world = new();
    string? _inCity;
    double _played;

    PlayWorld(Func<ServerOptions, ServerOptions>? change)
    {
        _change = change ?? (options => options);
        Expect("服务器发生未知错误"); // the client's line names no cause; the server's own does, and that one counts
        StartServer();
        Prepare();
    }

    /// <summary>A new machine at the first screen.</summary>
    public static PlayWorld AtLogin(Func<ServerOptions, ServerOptions>? change = null) => Begin(change, game => game.Enter());

    /// <summary>A player of the first kingdom who stands in his city at this level, with these goods beside a new role's own.</summary>
    public static PlayWorld InCity(int level = 1, params Goods[] goods) => InCity(null, level, goods);

    public static PlayWorld InCity(Func<ServerOptions, ServerOptions>? change, int level, params Goods[] goods) =>
        Begin(change, game => game.EnterCity(Name, level, goods));

    static PlayWorld Begin(Func<ServerOptions, ServerOptions>? change, Action<PlayWorld> enter)
    {
        var game = new PlayWorld(change);
        try { enter(game); }
        catch
        {
            game.Dispose();
            throw;
        }
        return game;
    }

    public ScreenDriver Driver => _world.Driver;

    public override double Played => _played;

    /// <inheritdoc cref="GameWorld.Failures"/>
    public string Failures => _world.Failures;

    /// <inheritdoc cref="ErrorLog.Expect"/>
    public void Expect(string part) => _world.Expect(part);

    /// <summary>Ends client and server and starts both again. Who began in the city stands there again, all others at the login.</summary>
    public void Restart(bool otherMachine = false) => Restart(() => { }, otherMachine);

    /// <summary>Something happens to the machine while neither runs.</summary>
    public void Restart(Action<string> meanwhile) => Restart(() => meanwhile(_folder));

    void Restart(Action meanwhile, bool otherMachine = false)
    {
        Line.Disconnect();
        StopQuietly();
        meanwhile();
        _world.Restart(otherMachine);
        StartServer();
        Prepare();
        Enter();
    }

    /// <summary>From now on <see cref="GoBack"/> leads to this moment.</summary>
    public void Remember() => Restart(() =>
    {
        Copy(_folder, Remembered);
        _moment = Now;
    });

    /// <summary>Server, clock and machine are again as they were remembered.</summary>
    public void GoBack() => Restart(() =>
    {
        Copy(Remembered, _folder);
        _clock.Now = _moment;
    }, otherMachine: true);

    /// <summary>
    /// Logs out, and enters the city as another player without ending the program. A new one gets the level and the goods.
    /// </summary>
    public void SwitchTo(string name, int level = 1, params Goods[] goods)
    {
        Line.Send(MsgId.CCMD_LOGOFF);
        Until(() => SceneMgr.Instance is { SceneName: Scene.Login, IsLoadingScene: false });
        Wait(.1);
        EnterCity(name, level, goods);
    }

    /// <summary>From the login, to which he has logged out, back into his city.</summary>
    public void SignInAgain()
    {
        Wait(.1);
        Enter();
    }

    /// <summary>Lets much time go by at once, on both sides.</summary>
    public void Pass(TimeSpan time)
    {
        _clock.Now += time;
        Step();
    }

    /// <summary>Goes on until a question would be answered, but takes no time: whatever moves by itself stands still.</summary>
    public void StandStill()
    {
        Step(0);
        Step(0);
    }

    /// <summary>Plays on until an error with these words is in the log of either side.</summary>
    public void Await(string error)
    {
        Expect(error);
        Until(() => _world.Errors.All.Any(line => line.Contains(error)));
    }

    public void Dispose()
    {
        Line.Disconnect();
        StopQuietly();
        Directory.Delete(_folder, recursive: true);
        _world.Dispose();
    }

    static Client.Client Line => Client.Client.GetSiongleton();

    void Prepare()
    {
        _played = 0;
        TimeMgr.Device = _clock;
        Line.LoginServer = (Host, _port);
    }

    void EnterCity(string name, int level, Goods[] goods)
    {
        _inCity = name;
        if (!OnWorld(world => world.Players.Any(player => player.Role.Nickname == name))) Join(name, level, goods).Leave();
        Enter();
    }

    void Enter()
    {
        if (_inCity == null)
        {
            SceneMgr.Instance.LoadScene(Scene.Login);
            return;
        }
        Line.SetServer(new() { Serial = 1, Ip = Host, Port = (uint)_port, Name = "桃園結義" });
        Line.ServerNumber = OnWorld(world => world.Number);
        Line.SetLoginData(_inCity, Guest.Password, "");
        Line.ShouldLoginGameServer = true;
        Line.Login();
        Until(() => Line.IsLogin && Role.Instance.RoleName.Length > 0);
        (Line.UID, Role.Instance.isFirstLogin) = (Role.Instance.RoleId, true);
        SceneMgr.Instance.LoadScene(Scene.Main);
        WaitForScene(Scene.Main);
    }

    protected override void Step() => Step(ScreenDriver.FrameTime);

    void Step(double time)
    {
        CatchUp();
        Display.Frame(time);
        _played += time;
        _clock.Now += TimeSpan.FromSeconds(time);
        _world.Errors.Check();
    }
}
