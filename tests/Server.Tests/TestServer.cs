using System.Collections.Concurrent;
using System.Net;
using JsonData;
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Server.Tests;

/// <summary>A server on free ports with a few rules of its own, a clock that tests set, and a folder that goes with it.</summary>
sealed class TestServer(string folder) : IAsyncDisposable
{
    public const int Cloth = 60401, ClothPrice = 3;

    readonly SettableClock _clock = new();
    readonly ConcurrentQueue<string> _log = [];

    public GameServer Server { get; private set; } = null!;

    public IReadOnlyCollection<string> Log => _log;

    public static async Task<TestServer> Start(Func<ServerOptions, ServerOptions>? change = null)
    {
        var test = new TestServer(Directory.CreateTempSubdirectory("qingshi").FullName);
        var options = Options(test.Folder) with { Clock = test._clock, Log = test._log.Enqueue };
        options = change?.Invoke(options) ?? options;
        test.Rules = options.Tables;
        test.Server = await GameServer.Start(options);
        return test;
    }

    /// <summary>A server with the game's own rules.</summary>
    public static Task<TestServer> StartGame() => Start(options => options with { Tables = s_game.Value });

    static readonly Lazy<JsonMgr> s_game = new(() => new(GameTables.Make().Read));

    public JsonMgr Rules { get; private set; } = null!;

    public string Folder => folder;

    public void Pass(TimeSpan time) => _clock.Now += time;

    public Task<TestClient> Enter(string name) => TestClient.Enter(Server.Game, name);

    public static ServerOptions Options(string folder) => new()
    {
        DataFolder = folder,
        Tables = new JsonMgr(Texts),
        LoginPort = 0,
        GamePort = 0,
        UpdatePort = 0,
        GmCommands = true,
        Log = _ => { },
    };

    /// <summary>The rules as a client of this server has them.</summary>
    public static TextSource Texts(EndPoint login) => table => table == "ClientCfg"
        ? $$"""{ "ip": "127.0.0.1", "port": {{((IPEndPoint)login).Port}} }"""
        : Texts(table);

    static string Texts(string table) => table switch
    {
        "ClientCfg" => "{}",
        "Vip" => TableText.Write([new Vip { powermax = 120, energymax = 60, powertimes = 2, powercost = [20, 40] }]),
        "Exp" => TableText.Write(Enumerable.Range(1, 10).Select(level => new Exp { ID = level, NeedRole = 100 * level, GivePower = 20 })),
        "Item" => TableText.Write([new ItemConfig { ID = Cloth, price = ClothPrice }]),
        "GlobalValue" => TableText.Write([new GlobalValue { ID = 2087, value = 60 }]),
        _ => """{ "Array": [] }""",
    };

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(folder, true);
    }

    sealed class SettableClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2030, 5, 4, 9, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }
}
