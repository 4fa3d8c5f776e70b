using System.Net.NetworkInformation;
using Qingshi.Client.Players;
using Qingshi.Engine;
using Qingshi.Engine.Assets;
using Qingshi.Protocol;
using Qingshi.Server;
using Qingshi.Tables;
using ServerPlayer = Qingshi.Server.Core.Player;
using ServerWorld = Qingshi.Server.Core.World;

namespace Qingshi.Playing;

// The server behind the game, its clock and its other players.
partial class PlayWorld
{
    const string Host = "127.0.0.1";
    const int FirstKingdom = 1;

    static readonly Lazy<JsonMgr> s_rules = new(() => new(new AssetBundle(Path.Combine(AppFolders.Package, "textasset.uab")).Load<string>));

    readonly string _folder = Directory.CreateTempSubdirectory("qingshi").FullName;
    readonly Func<ServerOptions, ServerOptions> _change;
    readonly MovedClock _clock = new();
    readonly List<Guest> _guests = [];
    GameServer? _server;
    /// <summary>Below those that the system hands out by itself, so that nobody takes them while the server is away.</summary>
    int _port = FreePort();
    Wire? _wire;

    /// <summary>The last line that has fallen silent.</summary>
    int _silentLine;
    long _lastTick;
    DateTimeOffset _moment;
    bool _serverHasSpoken;

    string Remembered => Path.Combine(_folder, "remembered");

    /// <summary>The time of both sides. It begins on Saturday, 4 May 2030, at nine in the morning.</summary>
    public DateTimeOffset Now => _clock.Now;

    /// <summary>Reads from the server's side of the player.</summary>
    public T OnServer<T>(Func<ServerPlayer, T> look) => OnWorld(world => look(world.Find(Role.Instance.RoleId)!));

    /// <summary>Changes the server's side of the player. What that sends to the client has arrived when this returns.</summary>
    public void OnServer(Action<ServerPlayer> change) => OnWorld(world => change(world.Find(Role.Instance.RoleId)!));

    public T OnWorld<T>(Func<ServerWorld, T> look)
    {
        T seen = default!;
        Finish(() => _server!.Look(world => seen = look(world)));
        _serverHasSpoken = true;
        return seen;
    }

    public void OnWorld(Action<ServerWorld> change)
    {
        Finish(() => _server!.Look(change));
        Hear();
    }

    /// <summary>Another player of the first kingdom signs in. He has no screen: the test sends his requests.</summary>
    public Guest Join(string name, int level = 1, params Goods[] goods)
    {
        var guest = new Guest(_server!.Game, name, Hear);
        _guests.Add(guest);
        guest.Ask(MsgId.CCMD_CHANGE_CAMP, MsgId.SCMD_RESP_CHANGE_CAMP, subId: FirstKingdom);
        OnWorld(world =>
        {
            var player = world.Find(guest.Id)!;
            player.Role.Level = level;
            foreach (var (item, count) in goods) player.Give(item, count);
        });
        return guest;
    }

    public bool Answers(MsgId request) => _server!.Answers(request);

    public void StartServer()
    {
        var options = _change(new()
        {
            DataFolder = _folder, Tables = s_rules.Value, Port = _port,
            GmCommands = true, Clock = _clock,
            Seed = 1, Lessons = false, Log = _ => { }, LogError = line => _world.Errors.Add($"Server: {line}"),
        });
        Finish(async () =>
        {
            try { _server = await GameServer.Start(options); }
            catch (IOException) { _server = await GameServer.Start(options with { Port = FreePort() }); } // another test was quicker
        });
        _port = _server!.Game.Port;
    }

    static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(Directory.CreateDirectory(to).FullName)) File.Delete(file);
        foreach (string file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    static int FreePort()
    {
        var used = IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(end => end.Port).ToHashSet();
        while (true)
            if (Random.Shared.Next(10_000, 32_000) is var port && !used.Contains(port)) return port;
    }

    /// <summary>
    /// The player's network is gone: his line stands, but nothing passes any more. Neither side notices for a while, and then the game
    /// makes a new one.
    /// </summary>
    /// <param name="answersOnly">The server still hears him.</param>
    public void LoseNetwork(bool answersOnly = false)
    {
        ExpectLostLine();
        if (_wire == null)
        {
            _wire = new(_port);
            Line.SelfPort = _wire.Port;
            Line.Login();
            Until(() => Line.IsLogin);
            Wait(.2);
        }
        _silentLine = Line.LineNumber;
        _wire.FallSilent(answersOnly);
    }

    /// <summary>Plays on until the game has noticed that its network was gone, and is back.</summary>
    public void AwaitNetwork()
    {
        Until(() => Line.LineNumber > _silentLine && Line.IsLogin, patience: 40);
        Wait(.2);
    }

    void ExpectLostLine()
    {
        foreach (string line in new[] { "SocketObj", "RemoteObj", "Socket send", "网络不通" }) Expect(line);
    }

    /// <summary>The server goes away under the player; that the line breaks is no error then.</summary>
    public void StopServer()
    {
        ExpectLostLine();
        StopQuietly();
        _serverHasSpoken = true;
    }

    void StopQuietly()
    {
        foreach (var guest in _guests) guest.Leave();
        _guests.Clear();
        _wire?.Dispose();
        _wire = null;
        Line.SelfPort = 0;
        if (_server is { } server) Finish(() => server.DisposeAsync().AsTask());
        _server = null;
    }

    /// <summary>The server has done something by another's will: the player gets to see it.</summary>
    void Hear()
    {
        _serverHasSpoken = true;
        Step();
    }

    /// <summary>Gives the server its work of each second, and waits until all that it has to say has arrived.</summary>
    void CatchUp()
    {
        Finish(() => Line.Looking);
        if (Line.Remote is { HasAsked: true }) AwaitAnswers();
        if (_server is { } server && _lastTick != Now.ToUnixTimeSeconds())
        {
            _lastTick = Now.ToUnixTimeSeconds();
            Finish(server.Tick);
            _serverHasSpoken = true;
        }
        if (_serverHasSpoken || Line.Remote is { IsCaughtUp: false }) AwaitAnswers();
        _serverHasSpoken = false;
    }

    void AwaitAnswers()
    {
        if (Line.LineNumber != _silentLine && Line.Remote is { } line && line.SendKeepAlive())
            Patience.Until(() => line.IsCaughtUp, "the server's answer");
    }

    internal static void Finish(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();
}
