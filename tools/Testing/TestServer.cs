using System.Collections.Concurrent;
using System.Net;
using Qingshi.Pack.Tables;
using Qingshi.Server;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Testing;

/// <summary>
/// A server with the game's rules on free ports, with seeded chance, a clock that tests set, and a folder that goes with it. An error
/// in its log fails the test at its end, unless the test expects it.
/// </summary>
public sealed class TestServer : IAsyncDisposable
{
    public const int Cloth = 60401;

    static readonly Lazy<TableSet> s_game = new(() => GameTables.Make());

    readonly MovedClock _clock = new();
    readonly ConcurrentQueue<string> _errors = [];
    readonly List<string> _expected = [];
    readonly ServerOptions _options;
    GameServer? _server;

    TestServer(Func<ServerOptions, ServerOptions>? change)
    {
        var options = Options(Folder) with { Clock = _clock, LogError = _errors.Enqueue };
        _options = change?.Invoke(options) ?? options;
    }

    public GameServer Server => _server!;

    public JsonMgr Tables => _options.Tables;

    public string Folder { get; } = Directory.CreateTempSubdirectory("qingshi").FullName;

    public IReadOnlyCollection<string> Errors => _errors;

    /// <summary>It is nine in the morning of 4 May 2030.</summary>
    public static async Task<TestServer> Start(Func<ServerOptions, ServerOptions>? change = null)
    {
        var test = new TestServer(change);
        await test.Restart();
        return test;
    }

    public static Task<TestServer> StartGame() => Start();

    /// <summary>Starts on the same folder again, with new ports.</summary>
    public async Task Restart(Func<ServerOptions, ServerOptions>? change = null)
    {
        await Stop();
        _server = await GameServer.Start(change?.Invoke(_options) ?? _options);
    }

    public async Task Stop()
    {
        if (_server != null) await _server.DisposeAsync();
        _server = null;
    }

    /// <summary>Errors that hold these words are meant to happen.</summary>
    public void Expect(string words) => _expected.Add(words);

    public void Pass(TimeSpan time) => _clock.Now += time;

    /// <summary>The server runs on for so many days.</summary>
    public async Task Live(int days)
    {
        for (int day = 0; day < days; day++)
        {
            Pass(TimeSpan.FromDays(1));
            await Tick();
        }
    }

    /// <summary>Does at once what the server does every second.</summary>
    public Task Tick() => Server.Tick();

    /// <summary>Reads or changes the server's state, like a request.</summary>
    public Task Look(Action<World> look) => Server.Look(look);

    public Task<T> Look<T>(Func<World, T> look) => Server.Look(look);

    public Task Look(TestClient client, Action<Player> look) => Look(world => look(world.Find(client.Role.Uid)!));

    public Task<T> Look<T>(TestClient client, Func<Player, T> look) => Look(world => look(world.Find(client.Role.Uid)!));

    /// <summary>Signs in, a new account with a role of its own name. <see cref="TestClient.Role"/> does not show the level.</summary>
    public async Task<TestClient> Enter(string name, int? level = null)
    {
        var client = await TestClient.Enter(Server.Game, name);
        if (level != null) await Look(client, player => player.Role.Level = level.Value);
        return client;
    }

    public static ServerOptions Options(string folder, TextSource? rules = null) => new()
    {
        DataFolder = folder,
        Tables = new JsonMgr(rules ?? s_game.Value.Read) { Log = _ => { } },
        Port = 0,
        UpdatePort = 0,
        GmCommands = true,
        Seed = 1,
        NewAccountsAtOnce = 1000,
        Log = _ => { },
    };

    /// <summary>The rules as a client of this server has them.</summary>
    /// <param name="login">Where he comes by.</param>
    /// <param name="host">The name by which he knows it.</param>
    public static TextSource Texts(EndPoint login, string? host = null) => table => table == "ClientCfg"
        ? $$"""{ "ip": "{{host ?? $"{((IPEndPoint)login).Address}"}}", "port": {{((IPEndPoint)login).Port}} }"""
        : s_game.Value.Read(table);

    /// <summary>Spares a server in another process the making of the tables.</summary>
    public static void WriteRules(string folder)
    {
        foreach (var (name, text) in s_game.Value.Texts) File.WriteAllText(Path.Combine(folder, name), text);
    }

    public static TextSource RulesIn(string folder) => name => File.ReadAllText(Path.Combine(folder, name));

    public async ValueTask DisposeAsync()
    {
        await Stop();
        Directory.Delete(Folder, true);
        string[] unexpected = [.. _errors.Where(line => !_expected.Any(line.Contains))];
        if (unexpected.Length > 0) throw new PlayException($"The server logged errors:\n{string.Join('\n', unexpected)}");
    }
}
